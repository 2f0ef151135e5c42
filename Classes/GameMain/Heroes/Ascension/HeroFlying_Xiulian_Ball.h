// The gauge of one trained value: a ball that fills with each step, and shows what a roll would change.
#pragma once

#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/AscensionRules.h"

class HeroFlying_Xiulian_Ball : public Screen<HeroFlying_Xiulian_Ball> {
public:
    void initData(ascension::Value);
    void setData(int total, std::optional<int> change);    // it blinks when the change reaches a new step

private:
    void showLevel(int progress, int span, bool atTop);
    void showChange(std::optional<int> change);
    void setBlinking(bool);

    ascension::Value kind_ = ascension::Attack;
    Gauge fill_;
    BoundList<Node> balls_{*this, "Ball%d", 1, 4};
    BoundList<Sprite> fillings_{*this, "Full%d", 1, 4};
    BIND(Node, surface, add, arrowgo1, arrowgo2, num3, zero)
    BIND(Label, jieji, jieji2, num1)
};
