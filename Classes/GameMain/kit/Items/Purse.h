// The player's power, silver and ingots at the top of a page, as a member of it:
//
//     Purse purse_{*this};
//     purse_.show();
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class Purse {
public:
    explicit Purse(ScreenCore& page) : power_(page, "HeroAbility"), silver_(page, "lblGold"), ingots_(page, "lblYuanbao") {}
    void show() const;

private:
    Bound<Label> power_, silver_, ingots_;
};
