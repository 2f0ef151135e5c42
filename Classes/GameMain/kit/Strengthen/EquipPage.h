// What the full screens share on which a piece of equipment is promoted, forged or refined.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/ItemRef.h"

// The player's level, power and purse, in the place of his bar: <include file="UI/LordValues" at="0 1078" z="1"/>.
class LordValues : public Screen<LordValues> {
public:
    static void describe(Spec&);

private:
    void loaded() override { refresh(); }
    void refresh();

    BIND(Label, zhugongdengji, HeroAbility, lblGold, lblYuanbao)
};

class EquipPage : public NodeNameLayer {
public:
    template<class S> static S* open(int64_t equip, GameMainLayerState state) {
        S* s = ItemRef<Equip>(equip) ? mainScene().page<S>() : nullptr;
        if (s) s->begin(equip, state);
        return s;
    }

protected:
    void leave();    // to the bag, or to the hero who wears it
    void leaveFor(int64_t wearer);

    ItemRef<Equip> equip_;

private:
    void begin(int64_t equip, GameMainLayerState);

    GameMainLayerState openedOn_;
};
