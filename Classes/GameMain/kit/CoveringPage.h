// A page that needs the place of the bar at the top, or of the menu at the bottom. Whichever page follows has them again.
//
//     class CollectStoneLayer : public Screen<CollectStoneLayer, CoveringPage<Covers::BarAndMenu>> { ... };
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/NodeNameLayer.h"

enum class Covers { Bar, Menu, BarAndMenu };

template<Covers what, class Base = NodeNameLayer> class CoveringPage : public Base {
public:
    void setVisible(bool on) override {
        const bool leaves = !on && this->isVisible();
        Base::setVisible(on);
        if (!on && !leaves) return;
        if (what != Covers::Menu) mainScene().showBar(leaves);
        if (what != Covers::Bar) mainScene().showMenu(leaves);
    }
};
