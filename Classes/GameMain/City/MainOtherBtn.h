// The side panel of the city: mail, friends, handbook and what to do next. It folds.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class MainOtherBtn : public Screen<MainOtherBtn> {
public:
    static void describe(Spec&);
    void show();    // unfolded
    void refreshTip();

    BIND(MenuItemImage, qiehuanBtn, miMail, firend, MJL)

private:
    void qiehuanBtnClick();
    void mailClick();
    void firendClick();
    void MJLClick();
    void RecommendClick();

    bool unfolded_ = true;
    BIND(Node, TipMail, Tip_friend, Tip_MJL, Tip_Arrow)
};
