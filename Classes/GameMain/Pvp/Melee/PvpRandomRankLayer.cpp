// What the player's score and the ranks of the melee earn, and the ranking itself.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/GameMain/Pvp/rankPages.h"
#include "Classes/GameMain/Pvp/self.h"
#include "Classes/GameMain/kit/Results/HeroStoryRank1.h"
#include "Classes/GameMain/kit/Results/rankBands.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/MeleeRules.h"
#include "Classes/public/StaticData/CrossLadderTables.h"

// Shows three tabs over one scroll view: the rewards for score, the rewards for rank, and the
// ranking. Every change of tab goes through choose, which first clears what the tabs share and
// then fills the chosen one. The reward tabs are drawn at once from tables, while the ranking
// sends a request and is drawn by refreshInfo when the reply comes. Pages count from 1 here and
// from 0 in the messages. A reward that was taken is noted in the role's entry before the score
// tab is drawn again.
class PvpRandomRankLayer : public Screen<PvpRandomRankLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OnScoreReward_btnClick", &Self::choose, {}, ScoreRewards)
            .click("OnRankReward_btnClick", &Self::choose, "rankReward_btn", RankRewards)
            .click("OnRank_btnClick", &Self::choose, "rank_btn", Ranking)
            .click("closeClick", &Self::closeClick, "close")
            .reply(&Self::refreshInfo)
            .reply(&Self::rewarded);
    }
    void open();

private:
    // The same numbers come with the taps and go to defaultSelect, so their order has to fit the
    // tab menu.
    enum Tab { ScoreRewards, RankRewards, Ranking };

    void loaded() override { setOperatorState(); }
    void closeClick() { dismiss(); }
    void choose(int tab);
    // The page bar calls this with a step; jumpToPage drops a step that leads outside the known
    // pages.
    void turn(int by) { jumpToPage(page_ + by); }
    void jumpToPage(int page);
    void showScoreReward();
    void showRankReward();
    void refreshInfo(const STRUCT_ROLE_CROSS_MELEE_SCORE_RANK_RTN&);
    void rewarded(const STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD_RTN&);

    // pages_ starts at 1 and not 0, since jumpToPage would otherwise refuse even the first page.
    int tab_ = ScoreRewards, page_ = 1, pages_ = 1;
    BIND(NewScrollViewV2, rank_scrollView)
    BIND(Node, NullTip, NodeScore, nodeMyRank, playerinfo_node, redpoint)
    BIND(Label, ownScore, playerRank, playerWin_txt, playerRate_txt, playerScore_txt)
    BIND(MenuBiaoQian, tabs)
    BoundList<CommItemCCB> rankReward{*this, "rankReward%d", 1, 4};
    OwnEntry own{
        {*this, "playerName"}, {*this, "playerLv_txt"}, {*this, "playerServer"}, {*this, "playerHead"}, {*this, "playerTitle"}};
};
SCREEN(PvpRandomRankLayer)

void GameMainScene::enterPvpRandomRankLayer() {
    if (auto* s = pop<PvpRandomRankLayer>(1)) {
        s->setVisible(true);
        s->open();
    }
}

// ---- How it draws itself

void PvpRandomRankLayer::open() {
    choose(ScoreRewards);
    // Has to follow choose, which has just put out the dot for the score tab. So the dot can still
    // be seen when the layer opens.
    redpoint->setVisible(melee::rewardWaits());
}

// Whoever taps on the scores has seen what waits there.
void PvpRandomRankLayer::choose(int tab) {
    tab_ = tab;
    redpoint->setVisible(tab != ScoreRewards && melee::rewardWaits());
    tabs->defaultSelect(tab, false);
    rank_scrollView->clearItem();
    NullTip->setVisible(false);
    NodeScore->setVisible(tab == ScoreRewards);
    nodeMyRank->setVisible(tab == RankRewards);
    // The cells belong to the rank rewards alone, so they get an empty list here and
    // showRankReward fills them again.
    showInCells(rankReward, {});
    playerinfo_node->setVisible(tab == Ranking);
    if (tab == ScoreRewards) showScoreReward();
    if (tab == RankRewards) showRankReward();
    // Until a reply tells the number of pages, only page 1 can be asked for.
    pages_ = 1;
    if (tab == Ranking) jumpToPage(1);
}

void PvpRandomRankLayer::showScoreReward() {
    ownScore->setString("%d", role<RoleMelee>().entry.ownScore);
    for (const auto& [score, row] : CrossMeleeScoreRewardTableData::dataMap)
        addCell<HeroStoryRank1>(*rank_scrollView).setRandomScoreData(score, row->drop);
    rank_scrollView->align({});
}

void PvpRandomRankLayer::showRankReward() {
    // The bands are built once and used twice, for the list and for the player's own reward, so
    // both agree.
    const std::vector<RankBand> all = rankBands<CrossMeleeRankRewardTableData>();
    for (const RankBand& band : all)
        addCell<HeroStoryRank1>(*rank_scrollView).setRandomRewardData(band.from, band.to, band.rewards);
    rank_scrollView->align({});
    const int rank = role<RoleMelee>().entry.ownRank;
    playerRank->setString(rankText(rank));
    showInCells(rankReward, rewardsOfRank(all, rank));
}

void PvpRandomRankLayer::jumpToPage(int page) {
    // With three pages, 0 and 4 are dropped without a request, and page 3 goes out as 2.
    if (page >= 1 && page <= pages_) request(STRUCT_ROLE_CROSS_MELEE_SCORE_RANK{page - 1}, {.wait = true});
}

// ---- What each reply does

// A late page may come after another tab was chosen.
void PvpRandomRankLayer::refreshInfo(const STRUCT_ROLE_CROSS_MELEE_SCORE_RANK_RTN& r) {
    if (tab_ != Ranking) return;
    rank_scrollView->clearItem();
    // choose hides this node for the ranking; it comes back only with a good reply. After a failed
    // one the list stays empty and page_ and pages_ keep their values.
    nodeMyRank->setVisible(r.result == 0);
    if (r.result != 0) return;
    // The clamp comes before the + 1, so the largest number cannot overflow and a negative one
    // becomes page 1. A reply with page 2 gives 3.
    page_ = std::clamp(r.page, 0, INT32_MAX - 1) + 1;
    pages_ = std::clamp(r.lastPage, 0, INT32_MAX - 1) + 1;
    // Holds the rank before the first row: 0 on page 1, ranksPerPage on page 2. Each row adds one
    // before it is drawn.
    int64_t rank = int64_t{page_ - 1} * ranksPerPage;
    for (const CrossMeleeRoleRankInfo& lord : r.players) {
        auto& row = addCell<HeroStoryRank1>(*rank_scrollView);
        row.setRandomRankData(int(++rank), lord);
        // Compares the rank already raised for this row. The own row is found by its rank, not by
        // a role id.
        row.setShowSelf(rank == r.ownRank);
    }
    NullTip->setVisible(r.players.empty());
    addPageBar(*rank_scrollView, page_, pages_, {this, &Self::turn});
    rank_scrollView->align({});

    const STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN& entry = role<RoleMelee>().entry;
    own.show();
    playerRank->setString(rankText(r.ownRank));
    // Wins, rate and score come from the stored enter reply, while the rank above is the one sent
    // with this page.
    playerWin_txt->setString("%d", entry.wins);
    playerRate_txt->setString("%d%%", melee::winRate(entry.wins, entry.fights));
    playerScore_txt->setString("%d", entry.ownScore);
}

void PvpRandomRankLayer::rewarded(const STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD_RTN& r) {
    if (r.result != 0) return toast("OPERATION_FAILED");
    // No new entry is asked for here, so the id is added by hand, and before the redraw below.
    role<RoleMelee>().entry.rewardsTaken.push_back(r.id);
    mainScene().enterGiftBagPrompt(r.rewards);
    // Only redraws the tab if it is still open; otherwise a late reply would pull the player away
    // from the tab he has chosen since.
    if (tab_ == ScoreRewards) choose(ScoreRewards);
}
