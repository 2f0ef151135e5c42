// A hand that taps at a place, again and again.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class WeaponSoulGuide : public Screen<WeaponSoulGuide> {
public:
    void setdata(float x, float y, bool flip);

private:
    BIND(Sprite, sphand)
};
