// The ranking of the final ladder, ten lords to a page, and a tab with what each rank earns.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/finalladder.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/rankBands.h"
#include "Classes/GameMain/Pvp/rankPages.h"
#include "Classes/GameMain/Pvp/self.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ChampionshipTables.h"
#include "protocol/finalladder.h"

static std::vector<RankBand> bands() { return rankBands<CrossFinalRankRewardTableData, CrossFinalBeforeThreeRewardTableData>(); }

// A lord, or what a band of ranks earns.
template<class Base> class TopRankRow : public Base {
public:
    void setRankData(const PVPCSScoreRank& lord, int rank, bool own) {
        this->showPlayer({.rank = rank,
                          .headId = lord.headId,
                          .headFrameId = lord.headFrameId,
                          .titleId = lord.titleId,
                          .level = lord.level,
                          .power = lord.power,
                          .name = lord.name});
        this->selfNode->setVisible(own);
        crossServer::showZone(*lblSev, lord.zoneId, "[%s]");
        lblBang->setString(lord.guildName.empty() ? "" : textOf("PANGHANGBANG_GONGHUI") + lord.guildName);
    }

protected:
    TopRankRow() : Base(nullptr) {}
    void showRewards(const RankBand& band) {
        this->showPart(*this->NodeGift);
        showInCells(BotItem, rewardsOf(band));
    }

    BIND(Label, lblBang, lblSev)
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 1, 4};
};

class PvpTopRank1 : public Screen<PvpTopRank1, TopRankRow<MedalRow>> {
public:
    void setRankData(const PVPCSScoreRank& lord, int rank, bool own) {
        TopRankRow::setRankData(lord, rank, own);
        showMedal(rank);
    }
    void setRewardData(const RankBand& band) {
        showRewards(band);
        showMedal(band.to);
    }
};
SCREEN(PvpTopRank1)

class PvpTopRank2 : public Screen<PvpTopRank2, TopRankRow<NumberRow>> {
public:
    void setRankData(const PVPCSScoreRank& lord, int rank, bool own) {
        TopRankRow::setRankData(lord, rank, own);
        playerRank->setString("%d", rank);
    }
    void setRewardData(const RankBand& band) {
        showRewards(band);
        lblGiftRank->setString(band.from == band.to ? format("%d", band.to) : bandText(band.from, band.to));
    }
};
SCREEN(PvpTopRank2)

class PvpTopRankLayer : public Screen<PvpTopRankLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeClick", &Self::closeClick, "close")
            .click("togetherClick", &Self::choose, "togetherBtn", Ranking)
            .click("logClick", &Self::choose, {}, Rewards)
            .reply(&Self::refreshInfo);
    }
    void setData();

private:
    enum Tab { Ranking, Rewards };

    void loaded() override { setOperatorState(); }
    void closeClick() { dismiss(); }
    void choose(int tab);
    void turn(int by) { setPage(page_ + by); }
    void setPage(int page);
    void showGift();
    void showSelf();
    void refreshInfo(const STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE&);

    STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE ranking_;
    int page_ = 1, tab_ = Ranking;
    BIND(NewScrollViewV2, list)
    BIND(Label, NullTip, lblRankClick, lblRankClick_1, lblGiftClick, lblGiftClick_1)
    BIND(Node, NodeRank, NodeGift, nodeMyRank)
    BIND(Label, playerRank, lblGiftRank, lblPower, lblBang)
    OwnEntry own{{*this, "myName"}, {*this, "playerLevelLabel"}, {*this, "lblSev"}, {*this, "myPic"}, {*this, "NodeTitle"}};
    BIND(MenuBiaoQian, biaoqian)
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 1, 4};
};
SCREEN(PvpTopRankLayer)

void GameMainScene::enterPvpTopRankLayer() {
    if (auto* s = pop<PvpTopRankLayer>(1, -1)) {
        s->setVisible(true);
        s->setData();
    }
}

// ---- How it draws itself

void PvpTopRankLayer::setData() {
    nodeMyRank->setVisible(false);    // until the server has answered
    NullTip->setVisible(false);
    biaoqian->defaultSelect(Ranking, true);
    mainScene().GetPvpTopRank();
}

void PvpTopRankLayer::choose(int tab) {
    tab_ = tab;
    lblRankClick->setVisible(tab != Ranking);
    lblRankClick_1->setVisible(tab == Ranking);
    lblGiftClick->setVisible(tab != Rewards);
    lblGiftClick_1->setVisible(tab == Rewards);
    NodeRank->setVisible(tab == Ranking);
    NodeGift->setVisible(tab == Rewards);
    if (tab == Ranking) setPage(1);
    else showGift();
}

void PvpTopRankLayer::setPage(int page) {
    const auto addPlaces = [this](size_t from, size_t end) {
        constexpr size_t withMedals = 3;
        for (size_t i = from; i < end; ++i) {
            const int rank = int(i) + 1;
            const PVPCSScoreRank& lord = ranking_.players[i];
            if (i < withMedals) addCell<PvpTopRank1>(*list).setRankData(lord, rank, rank == ranking_.ownRank);
            else addCell<PvpTopRank2>(*list).setRankData(lord, rank, rank == ranking_.ownRank);
        }
    };
    if (!showRankPage(*list, page, ranking_.players.size(), addPlaces, {this, &Self::turn})) return;
    page_ = page;
    NullTip->setVisible(nodeMyRank->isVisible() && ranking_.players.empty());
}

void PvpTopRankLayer::showGift() {
    NullTip->setVisible(false);
    list->clearItem();
    for (const RankBand& band : bands()) {
        if (band.to <= 3) addCell<PvpTopRank1>(*list).setRewardData(band);
        else addCell<PvpTopRank2>(*list).setRewardData(band);
    }
    list->align({});
}

void PvpTopRankLayer::showSelf() {
    own.show();
    playerRank->setString(rankText(ranking_.ownRank));
    lblGiftRank->setString(rankText(ranking_.ownRank));
    lblPower->setString("%d", Role::self()->getFightPoint());
    if (role<RoleGuild>().guild.common.guildId) lblBang->setString(role<RoleGuild>().guild.common.name);
    const std::vector<RankBand> all = bands();
    const RankBand* mine = bandOf(all, ranking_.ownRank);
    showInCells(BotItem, mine ? rewardsOf(*mine) : std::vector<RewardItem>());
}

// ---- What the reply does

void PvpTopRankLayer::refreshInfo(const STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE& r) {
    if (r.result != 0) return finalLadder::refused(r.result);
    ranking_ = r;
    nodeMyRank->setVisible(true);
    showSelf();
    if (tab_ == Ranking) setPage(1);
}
