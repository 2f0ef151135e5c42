// Two panels about a hero under their tabs: his promotion and his transformation. No page embeds it.
#pragma once

#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/ItemRef.h"

class HeroTransformLayer;

class HeroLayer : public Screen<HeroLayer> {
public:
    enum HeroLayerState { Job, Transform };
    enum class Return { City, LineUp, Bag = 3 };

    static void describe(Spec&);
    void setState(HeroLayerState);
    void setData(HeroLayerState, int64_t hero);
    void defaultHeroLevelupLayer(int tab);    // chooses it, and hides those that aren't open yet

    Return returnTarget = Return::City;

private:
    void loaded() override;
    void choose(int state) { setData(HeroLayerState(state), hero_.uuid); }
    void leave();

    HeroRef hero_;
    Weak<HeroTransformLayer> transform_;
    BIND(MenuBiaoQian, tabs)
    BIND(MenuItem, LevelupButton, JopButton, TransformButton)
    BIND(Node, HeroJobUp, HeroTransfrom)
};
