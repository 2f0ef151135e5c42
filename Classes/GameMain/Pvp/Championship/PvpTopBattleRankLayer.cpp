// Who has scored most while a division qualified, and what the ranks earn.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/BandRanking.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/StaticData/ChampionshipTables.h"
#include "protocol/championship.h"

// A lord, or what a band of ranks earns.
template<class Base> class ScoreRow : public Base {
public:
    // A lord's row shows a band of just one rank, so showRanks gets the same number twice.
    void setRankData(const CrossZhengBaScoreRank& lord, int rank, bool own) {
        this->showPlayer(rankedPlayer(lord, rank, 0, lord.score));
        this->showRanks(rank, rank);
        this->selfNode->setVisible(own);
        crossServer::showZone(*lblSever, lord.zoneId, "[%s]");
    }
    void setRewardData(const RankBand& band) {
        this->showPart(*this->NodeGift);
        this->showRanks(band.from, band.to);
        showInCells(BotItem, band.rewards);
    }

protected:
    ScoreRow() : Base("lblDamage", nullptr) {}

private:
    BIND(Label, lblSever)
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 2, 4};
};
class PvpTopBattleRank1 : public Screen<PvpTopBattleRank1, ScoreRow<MedalRow>> {};
class PvpTopBattleRank2 : public Screen<PvpTopBattleRank2, ScoreRow<NumberRow>> {};
SCREEN(PvpTopBattleRank1)
SCREEN(PvpTopBattleRank2)

class PvpTopBattleRankLayer : public Screen<PvpTopBattleRankLayer, BandRanking<PvpTopBattleRank1, PvpTopBattleRank2>> {
public:
    static void describe(Spec& s) {
        // The base has to describe itself too, or its own handlers would be lost to this screen.
        BandRanking::describe(s);
        s.reply(&Self::refreshInfo);
    }
    void setData(int division);

private:
    std::vector<RankBand> bands() const override { return rankBands<CrossZhengBaRankRewardTableData>(); }
    void showRanking() override;
    // The page bar hands over a step, not a page; jumpToPage ignores one that leads outside 1 to
    // pages_.
    void turn(int by) { jumpToPage(page_ + by); }
    void jumpToPage(int page);
    void refreshInfo(const STRUCT_NCS_ROLE_ZHENGBA_SCORE_RANK_RESPONSE&);

    // Pages count from 1 here but from 0 in the protocol; jumpToPage and refreshInfo convert.
    int division_ = 1, page_ = 1, pages_ = 1;
    BIND(Label, playerFightPoint)
    BIND(Node, earns)
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 2, 4};
    OwnEntry own{{*this, "myName"}, {*this, "playerLevelLabel"}, {*this, "lblServer"}, {*this, "myPic"}, {*this, "NodeTitle"}};
};
SCREEN(PvpTopBattleRankLayer)

void GameMainScene::enterPvpTopBattleRankLayer(int division) {
    if (auto* s = pop<PvpTopBattleRankLayer>(1)) {
        s->setVisible(true);
        s->setData(division);
    }
}

void PvpTopBattleRankLayer::setData(int division) {
    // Stored before the tab is chosen, as requests carry division_ and refreshInfo compares
    // answers with it.
    division_ = division;
    nodeMyRank->setVisible(false);    // until the server has answered
    choose(Ranking);
}

void PvpTopBattleRankLayer::showRanking() {
    // The old count may belong to another division. Until an answer brings the new one, only page
    // 1 can be asked for.
    pages_ = 1;
    jumpToPage(1);
}

void PvpTopBattleRankLayer::jumpToPage(int page) {
    if (page >= 1 && page <= pages_) request(STRUCT_NCS_ROLE_ZHENGBA_SCORE_RANK_REQUEST{.area = division_, .page = page - 1});
}

// A late page may come after the other tab was chosen.
void PvpTopBattleRankLayer::refreshInfo(const STRUCT_NCS_ROLE_ZHENGBA_SCORE_RANK_RESPONSE& r) {
    // The player may have opened another division while this answer was under way.
    if (r.area != division_) return;
    // The player's own entry is filled before the tab is looked at, so it is brought up to date
    // even while the rewards are shown.
    showSelf(r.ownRank, own, BotItem);
    earns->setVisible(BotItem[0]->isVisible());
    playerFightPoint->setString("%d", r.ownScore);
    if (tab_ != Ranking) return;
    // Page 0 becomes 1, and so does a negative one. The upper limit leaves room for the + 1, which
    // would otherwise overflow.
    page_ = std::clamp(r.page, 0, INT32_MAX - 1) + 1;
    pages_ = std::clamp(r.lastPage, 0, INT32_MAX - 1) + 1;
    list->clearItem();
    // Ranks go on from the pages before: if a page held 10, page 3 would start from 20 and its
    // first lord be 21st. The product is taken in 64 bits because a high page could exceed an int.
    int64_t rank = int64_t{page_ - 1} * ranksPerPage;
    for (const CrossZhengBaScoreRank& lord : r.players) {
        ++rank;
        addRow(int(rank), [&](auto& row) { row.setRankData(lord, int(rank), rank == r.ownRank); });
    }
    NullTip->setVisible(r.players.empty());
    addPageBar(*list, page_, pages_, {this, &Self::turn});
    list->align({});
}
