// Before the fight: a war book lets the heroes strike harder at this gate, until it is won.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

enum class BookUse;

class WarBooks : public Screen<WarBooks> {
public:
    static void describe(Spec&);
    void show(int bookInUse, const Callback<int>& chosen);
    static void refuse(BookUse why, int book);

private:
    void choose(int book);
    void menuCallbackBookClose() { setVisible(false); }

    int bookInUse_ = 0;
    Callback<int> chosen_;
    BIND(Label, lblJuniorCount, lblJuniorTimes, lblSeniorCount, lblSeniorTimes)
    BIND(Sprite, spJunior, spSenior)
    BIND(Node, lblFreeTip)
};
