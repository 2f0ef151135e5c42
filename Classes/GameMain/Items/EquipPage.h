// What the full screens share on which a piece of equipment is promoted, forged or refined.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/ItemRef.h"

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
