// What rank fights between servers earn: by wins of the day, by division, and by the season's rank. No button leads here.
#pragma once

#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/rankfight.h"
#include "protocol/reward.h"

// The values travel through the buttons as plain numbers, starting at 1, and refreshRewardList
// casts them back. A new kind needs a button in describe and a case there.
enum class RankRewards { ByWins = 1, ByDivision, BySeason };

// Serves in two roles: as a holder of the summary for whoever opens it, and as the screen that is
// shown.
class PvpRankRewardLayer : public Screen<PvpRankRewardLayer, PopLayerInterface> {
public:
    using Summary = STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE;

    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::menuCallbackClose)
            .click("everyday", &Self::refreshRewardList, {}, int(RankRewards::ByWins))
            .click("lvup", &Self::refreshRewardList, {}, int(RankRewards::ByDivision))
            .click("season", &Self::refreshRewardList, {}, int(RankRewards::BySeason))
            .reply(&Self::winsPaid)
            .reply(&Self::divisionPaid);
    }
    // Has to come before defaultSelect, since the tabs are built from the summary.
    void setData(const Summary&);
    void defaultSelect() { menuBiaoQian->defaultSelect(0, true); }
    // Lets enterPvpRankReward take the data out of the filled layer.
    const Summary& summary() const { return summary_; }

private:
    void loaded() override { setOperatorState(); }
    void menuCallbackClose() { dismiss(); }
    void refreshRewardList(int tab);
    void showSeason();
    void showSelfReward(const std::vector<RewardItem>&);
    void winsPaid(const STRUCT_NCS_ROLE_CROSS_RANK_GET_WINNUM_REWARD_RESPONSE&);
    void divisionPaid(const STRUCT_NCS_ROLE_CROSS_RANK_GET_DUANWEI_REWARD_RESPONSE&);

    // Starts as the server's answer and then grows by each id paid while the screen is open.
    Summary summary_;
    BIND(Node, everydayNode, lvupNode, seasonNode, NodeFirst, Node4th)
    BIND(Label, everyCount, sesonCount, num2, num3, num4)
    BIND(Sprite, lvupCount, icon1, icon2, icon3, icon4)
    BIND(MenuBiaoQian, menuBiaoQian)
    BIND(NewScrollViewV2, svItem)
};
