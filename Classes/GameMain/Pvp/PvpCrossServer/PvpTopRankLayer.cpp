// The ranking of the final ladder, ten lords to a page, and a tab with what each rank earns.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/BandRanking.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/finalladder.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ChampionshipTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/finalladder.h"

// A lord, or what a band of ranks earns.
template<class Base> class TopRankRow : public Base {
public:
    void setRankData(const PVPCSScoreRank& lord, int rank, bool own) {
        this->showPlayer(rankedPlayer(lord, rank, lord.power, 0));
        // A lord is a band of one rank, so both ends are the same.
        this->showRanks(rank, rank);
        this->selfNode->setVisible(own);
        crossServer::showZone(*lblSev, lord.zoneId, "[%s]");
        // The guild's caption is put in front only if there is a guild; otherwise the label is
        // emptied, since a caption alone would tell nothing.
        lblBang->setString(lord.guildName.empty() ? "" : textOf("PANGHANGBANG_GONGHUI") + lord.guildName);
    }
    void setRewardData(const RankBand& band) {
        this->showPart(*this->NodeGift);
        this->showRanks(band.from, band.to);
        showInCells(BotItem, band.rewards);
    }

protected:
    TopRankRow() : Base(nullptr) {}

private:
    BIND(Label, lblBang, lblSev)
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 1, 5};
};
class PvpTopRank1 : public Screen<PvpTopRank1, TopRankRow<MedalRow>> {};
class PvpTopRank2 : public Screen<PvpTopRank2, TopRankRow<NumberRow>> {};
SCREEN(PvpTopRank1)
SCREEN(PvpTopRank2)

class PvpTopRankLayer : public Screen<PvpTopRankLayer, BandRanking<PvpTopRank1, PvpTopRank2>> {
public:
    static void describe(Spec& s) {
        BandRanking::describe(s);
        s.reply(&Self::refreshInfo);
    }
    void setData();

private:
    std::vector<RankBand> bands() const override;
    void showRanking() override { setPage(1); }
    void turn(int by) { setPage(page_ + by); }
    void setPage(int page);
    void refreshInfo(const STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE&);

    // The whole ranking as it was last received. Pages are cut from it, so turning them needs no
    // further request.
    STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE ranking_;
    int page_ = 1;
    BIND(Label, lblPower, lblBang)
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 1, 5};
    OwnEntry own{{*this, "myName"}, {*this, "playerLevelLabel"}, {*this, "lblSev"}, {*this, "myPic"}, {*this, "NodeTitle"}};
};
SCREEN(PvpTopRankLayer)

void GameMainScene::enterPvpTopRankLayer() {
    if (auto* s = pop<PvpTopRankLayer>(1)) {
        s->setVisible(true);
        s->setData();
    }
}

// ---- How it draws itself

void PvpTopRankLayer::setData() {
    // setPage looks at this node too: while it is hidden, NullTip stays hidden, and an empty list
    // isn't taken for an empty ranking.
    nodeMyRank->setVisible(false);    // until the server has answered
    choose(Ranking);
    mainScene().GetPvpTopRank();
}

// The first three have prizes besides.
std::vector<RankBand> PvpTopRankLayer::bands() const {
    std::vector<RankBand> all = rankBands<CrossFinalRankRewardTableData>();
    // The prize is looked up by the last rank of the band. A band without one stays as it is, and
    // an item id of 0 or less is passed over.
    for (RankBand& band : all)
        if (const auto* prize = CrossFinalBeforeThreeRewardTableData::getById(band.to))
            for (const int id : {prize->secondItem, prize->item})
                if (id > 0) band.rewards.push_back({.kind = uint8_t(DropKind::Item), .id = id, .count = 1});
    return all;
}

void PvpTopRankLayer::setPage(int page) {
    // from and end are indexes, end not included: 10 and 20 give the ranks 11 to 20.
    const auto addPlaces = [this](size_t from, size_t end) {
        for (size_t i = from; i < end; ++i) {
            const int rank = int(i) + 1;
            addRow(rank, [&](auto& row) { row.setRankData(ranking_.players[i], rank, rank == ranking_.ownRank); });
        }
    };
    // If the page isn't shown, page_ keeps its value, and the next turn counts from the page that
    // is still there.
    if (!showRankPage(*list, page, ranking_.players.size(), addPlaces, {this, &Self::turn})) return;
    page_ = page;
    NullTip->setVisible(nodeMyRank->isVisible() && ranking_.players.empty());
}

// ---- What the reply does

void PvpTopRankLayer::refreshInfo(const STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE& r) {
    // A refusal leaves the former ranking and the list untouched.
    if (r.result != 0) return finalLadder::refused(r.result);
    ranking_ = r;
    showSelf(r.ownRank, own, BotItem);
    // The player's power comes from his own role, not from the reply.
    lblPower->setString("%d", Role::self()->getFightPoint());
    if (role<RoleGuild>().guild.common.guildId) lblBang->setString(role<RoleGuild>().guild.common.name);
    // If the player has gone to the rewards meanwhile, the reply is kept but mustn't be drawn over
    // them.
    if (tab_ == Ranking) setPage(1);
}
