// What ranks against the demon god earn: the player's own, his guild's, and all bands.
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Results/Medals.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/kit/Results/rankBands.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/BossTables.h"
#include "protocol/demongod.h"

// One line of the list: a band of ranks with up to three rewards.
class MonsterRankCCB : public Screen<MonsterRankCCB> {
public:
    void setRankData(const RankBand&);

private:
    BIND(Label, rank_txt)
    Medals medals_{*this};
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 1, 3};
};
SCREEN(MonsterRankCCB)

class MonsterRankLayer : public Screen<MonsterRankLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeClick", &Self::close)
            .click("OnPrivateBtnClick", &Self::setDataByType, "private_btn", OfPlayers)
            .click("OnPublicBtnClick", &Self::setDataByType, "public_btn", OfGuilds);
    }
    void show(const STRUCT_NS_ACTIVITY_MOSHEN_INFO&);

private:
    // These values travel as the last argument of the clicks in describe and come back as the tab
    // of setDataByType.
    enum Tab { OfPlayers, OfGuilds };

    void loaded() override { setOperatorState(); }
    void setDataByType(int tab);
    void close() { dismiss(); }

    // A copy, because the page that opens this one replaces its own info_ with each reply, and the
    // tabs here read the data long after show has returned.
    STRUCT_NS_ACTIVITY_MOSHEN_INFO info_;
    BIND(MenuBiaoQian, tabs)
    BIND(Node, private_node, public_node)
    BIND(Label, playerRank, grouprank_txt, outofrank_txt)
    BoundList<CommItemCCB> rankReward{*this, "rankReward%d", 1, 3};
    BIND(NewScrollViewV2, rank_scrollView)
};
SCREEN(MonsterRankLayer)

void GameMainScene::enterMonsterRankLayer(const STRUCT_NS_ACTIVITY_MOSHEN_INFO& reply) {
    if (auto* s = pop<MonsterRankLayer>(1)) {
        s->show(reply);
        s->setVisible(true);
    }
}

void MonsterRankLayer::show(const STRUCT_NS_ACTIVITY_MOSHEN_INFO& info) {
    info_ = info;
    // Each opening starts with the players' tab, whichever was chosen before.
    tabs->defaultSelect(OfPlayers, true);
}

void MonsterRankLayer::setDataByType(int tab) {
    // The rewards go by the rank over the whole time, not by today's. For both ranks, 0 means
    // none.
    const int rank = info_.myTotal.rank, guildRank = info_.myGuild.rank;
    private_node->setVisible(tab == OfPlayers);
    public_node->setVisible(tab == OfGuilds);
    playerRank->setString(rankText(rank));
    // Both texts are set on either tab; the parent nodes above decide which is seen. A guild rank
    // of 0 hides the number and shows the other label in its place.
    grouprank_txt->setString("%d", guildRank);
    grouprank_txt->setVisible(guildRank != 0);
    outofrank_txt->setVisible(guildRank == 0);
    // Read once and used twice: for the reward of the own rank and for the whole list, so the two
    // can't disagree.
    const std::vector<RankBand> bands =
        tab == OfPlayers ? rankBands<BossFightRewardTableData>() : rankBands<BossFightFamilyRewardTableData>();
    showInCells(rankReward, rewardsOfRank(bands, tab == OfPlayers ? rank : guildRank));
    fillList<MonsterRankCCB>(*rank_scrollView, bands, &MonsterRankCCB::setRankData);
}

void MonsterRankCCB::setRankData(const RankBand& band) {
    // The last rank of the band decides about the medal: a band from 1 to 1 counts as 1, but one
    // from 1 to 3 counts as 3.
    medals_.show(band.to);
    rank_txt->setString(bandText(band.from, band.to));
    showInCells(BotItem, band.rewards);
}
