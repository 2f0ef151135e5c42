// An opponent as a card, with the first heroes of his line-up. The ring has taken its place, and no screen shows it.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Star.h"
#include "protocol/contest.h"

class ContestPvpPlayerCCB : public Screen<ContestPvpPlayerCCB> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackFight", &Self::menuCallbackFight, "miFight")
            .click("menuCallbackInfo", &Self::menuCallbackInfo, "Icon");
    }
    void setEnemyData(const CONTEST_ENEMY_DATA&);
    void setEnemyData(const PVP_LIST_INFO&);    // one to take revenge on
    void setDefeat() { miFight->setVisible(false); }

    Callback<int> fight;    // with his role id

private:
    void menuCallbackFight();
    void menuCallbackInfo();

    PVP_LIST_INFO entry_;
    BIND(Label, lblPlayerName, lblPlayerLv, lblFightPoint, lblJuntuanName)
    BIND(MenuItemImage, Icon, miFight)
    BoundList<Sprite> spHeroIcon{*this, "spHeroIcon", 2};
    BoundList<Star> stars{*this, "xingxing%d", 1, 2};
};
