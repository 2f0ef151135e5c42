// A division while it qualifies: the time line of its two stages, the player's pair, and a report of each fight.
#pragma once

#include "Classes/GameMain/Pvp/Championship/championship.h"
#include "Classes/GameMain/kit/Heroes/PVPHeroContrastListItem.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "protocol/championship.h"

class PvpTopBattleLayer_junior : public Screen<PvpTopBattleLayer_junior> {
public:
    static void describe(Spec&);
    void setData(const STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_RESPONSE&);
    void refreshHero();

private:
    using Reports = std::map<int32_t, CrossZhengBaChangFightInfoClient>;    // by the number of the fight
    enum Stage { First, Second };

    void loaded() override;
    void showStep();
    void showTab(int stage);
    void showRows();
    void showScores();
    void updateTime();
    void arrived(const STRUCT_NCS_ROLE_ZHENGBA_GET_FIGHT_REPORT_RESPONSE&);

    bool isLive(int stage) const;    // its fights run
    int fightsDue() const;           // of the stage that is shown
    int missingReport() const;       // the number of the first that is due; 0: none

    void rankBtnClick();
    void openLineUps(int update);

    int division_ = 0, status_ = 0;    // that are shown
    int rank_ = 0, shownFights_ = 0;
    Stage tab_ = First;
    int scores_[2] = {};
    Reports reports_[2];
    BIND(Node, ING_bg1, ING_bg2, ING_bg4, ING_bg5, NodeTimeline, NodeRelax, Node_loginBtn, Node_updateBtn, Node_fighting,
         Node_standby, NodeForbidden, NodeAhead, NodeRecord, NodeRecordNULL, NodeSecondNULL, lblRecordEmpty, NodeRoleSpine,
         NodeEmptySit)
    BIND(NewScrollViewV2, ScrollView)
    BoundList<PVPHeroContrastListItem> hero{*this, "hero%d", 1, heroesOfPair_};
    BoundList<Label> lblScore{*this, "lblScore%d", 1, 2};
    BIND(Label, lblRank)
    BIND(MenuBiaoQian, tabs)

    static constexpr int heroesOfPair_ = championship::heroesOfPair;
};
