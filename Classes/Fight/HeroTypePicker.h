// Around an empty slot: a button for each class, with the number of its heroes who are free. Any tap closes it.
#pragma once

#include "Classes/GameMain/kit/Dialogs/AutoHideMenu.h"
#include "Classes/GameMain/widgets/Screen.h"

class HeroTypePicker : public Screen<HeroTypePicker> {
public:
    static void describe(Spec&);
    void adjustPos(Point slotPoint, int slot);

private:
    void loaded() override;
    std::array<Label*, 4> counts() const { return {&*gongNum, &*faNum, &*junNum, &*paoNum}; }    // by battle class
    void showHeroPickerPanel(int battleClass);

    Point slotPoint_;
    int slot_ = 0;
    Color normalColor_;
    BIND(AutoHideMenu, menu)
    BIND(Label, gongNum, faNum, junNum, paoNum)
};
