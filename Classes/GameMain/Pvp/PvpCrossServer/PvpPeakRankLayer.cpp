// The ranking of the score fights, ten lords to a page, with the first three on their stands. It can also show the final
// ladder's, which has a dialog of its own: no button leads to that form.
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/PvpPeakRank2.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/Pvp/rankPages.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/calls/Pvp.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "protocol/crossscore.h"
#include "protocol/finalladder.h"

// Builds a paged list from a complete vector of lords: one cell with three stands for the first
// places, then a row for each lord after them. Both entry functions set the score first and the
// data second, because setData() draws the first page at once and the rows read scores_ while they
// are filled. showRankPage() does the paging and is given two callbacks, one that adds a range of
// places and one that turns the page. The row class also serves past seasons, through its second
// setData().
constexpr size_t onStands = 3;

// ---- The first three

class PvpPeakRank1NEW : public Screen<PvpPeakRank1NEW> {
public:
    static void describe(Spec& s) { s.clickEach("click%d", 1, 3, &Self::sendRoleDetails); }
    void setData(int place, const PVPCSScoreRank&);

private:
    // All stands start hidden because setData() is called only for places that exist: with two
    // lords the third stand stays empty.
    void loaded() override {
        for (const auto& stand : stands) stand->setVisible(false);
    }
    void sendRoleDetails(int place);

    // Kept by value so that a later tap can find the server and role that belong to a place.
    PVPCSScoreRank lords_[onStands];
    BoundList<Node> stands{*this, "node%d", 1, 3}, NodeQ{*this, "NodeQ%d", 1, 3}, NodeKing{*this, "NodeKing%d", 1, 3},
        NodeTitle{*this, "NodeTitle%d", 1, 3}, selfNode{*this, "selfNode%d", 1, 3};
    BoundList<Label> level{*this, "playerplayerLevel%d", 1, 3}, lblName{*this, "lblName%d", 1, 3},
        lblServer{*this, "lblLevel%d", 1, 3};
    BoundList<BitmapLabel> power{*this, "lblFightPoint%d", 1, 3};
};
SCREEN(PvpPeakRank1NEW, "PvpPeakRank1New")

void PvpPeakRank1NEW::setData(int place, const PVPCSScoreRank& lord) {
    // Places count from 1 and the arrays from 0, so place 3 fills index 2. Nothing is checked
    // here: the caller must pass 1 to 3.
    const int i = place - 1;
    lords_[i] = lord;
    stands[i]->setVisible(true);
    selfNode[i]->setVisible(lord.roleId == AccountData::s_iRoleID);
    showRoleSpineByHeadId(NodeQ[i].get(), NodeKing[i].get(), lord.headId);
    showTitleById(*NodeTitle[i], lord.titleId);
    level[i]->setString("%d", lord.level);
    lblName[i]->setString(lord.name);
    lblServer[i]->setString(lord.serverName);
    power[i]->setString("%d", lord.power);
}

void PvpPeakRank1NEW::sendRoleDetails(int place) {
    const PVPCSScoreRank& lord = lords_[place - 1];
    calls::askForCrossPlayer(lord.zoneId, lord.roleId, 2);
}

// ---- All others

SCREEN(PvpPeakRank2)

void PvpPeakRank2::show(int rank, bool own, bool ranking) {
    // Both forms of setData() go through here. Own and other exclude each other, and so do ranking
    // and history, so each call settles all four nodes.
    lblRank->setString("%d", rank);
    selfNode->setVisible(own);
    other->setVisible(!own);
    nodeRank->setVisible(ranking);
    nodeHistory->setVisible(!ranking);
}

void PvpPeakRank2::setData(int rank, const PVPCSScoreRank& lord, bool scores) {
    zoneId_ = lord.zoneId;
    roleId_ = lord.roleId;
    show(rank, ladder::isOwn(lord.zoneId, lord.roleId), true);
    lblPlayer1->setString(lord.name);
    lblServer1->setString(lord.serverName);
    lblLevel->setString("%d", lord.level);
    lblFightPoint->setString("%d", lord.power);
    lblScore->setString("%d", lord.score);
    lblScore->setVisible(scores);
    lblScoreTxt->setVisible(scores);
    showHeadById(*playerplayerIcon, lord.headId, lord.headFrameId);
}

void PvpPeakRank2::setData(int rank, const PVPCSHistory& lord) {
    show(rank, ladder::isOwn(lord.zoneId, lord.roleId), false);
    lblPlayer2->setString(lord.name);
    lblServer2->setString(lord.serverName);
    lblFamilyName->setString(lord.guildName);
}

void PvpPeakRank2::menuCallbackDetail() {
    // A row filled from a past season leaves both ids at 0, and a tap on it asks for nothing. One
    // id other than 0 is enough to send the question.
    if (zoneId_ || roleId_) calls::askForCrossPlayer(zoneId_, roleId_, 2);
}

// ---- The ranking

class PvpPeakRankLayer : public Screen<PvpPeakRankLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackBack", &Self::menuCallbackBack).click("menuCallbackSelf", &Self::menuCallbackSelf);
    }
    void setData(const std::vector<PVPCSScoreRank>&, int ownRank);
    void setScore(std::optional<int> score);    // none on the final ladder

private:
    void loaded() override { setOperatorState(); }
    void showSelf();
    // A soughtRank of 0 means that no row is to be scrolled to, since ranks begin at 1.
    void setPage(int page, int soughtRank = 0);
    void turn(int by) { setPage(page_ + by); }
    void menuCallbackBack() { dismiss(); }
    // A rank of 0 or less means that the player is not in the ranking. Otherwise the page with his
    // rank is opened, and the rank goes along so that setPage() can scroll to his row.
    void menuCallbackSelf() { ownRank_ > 0 ? setPage(rankPageOf(ownRank_), ownRank_) : toast("RANK_NONE_YET"); }

    std::vector<PVPCSScoreRank> lords_;
    int ownRank_ = 0, page_ = 1;
    bool scores_ = true;
    BIND(NewScrollViewV2, svList)
    BIND(BitmapLabel, lblRank, lblFightPoint)
    BIND(Label, lblScore, lblLv, pvpplayername, lblServer)
    BIND(Node, lblScoreTxt)
    BIND(Sprite, pvpplayericon)
};
SCREEN(PvpPeakRankLayer)

void GameMainScene::enterPvpPeakRankLayer(const STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_RESPONSE& ranking) {
    if (auto* s = pop<PvpPeakRankLayer>(1)) {
        s->setScore(ranking.ownScore);
        s->setData(ranking.players, ranking.ownRank);
        s->setVisible(true);
    }
}
void calls::showFinalRanking(const STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE& ranking) {
    if (auto* s = mainScene().pop<PvpPeakRankLayer>(1)) {
        // An empty score hides the player's own score and, through scores_, the score in each row.
        s->setScore({});
        s->setData(ranking.players, ranking.ownRank);
        s->setVisible(true);
    }
}

void PvpPeakRankLayer::setScore(std::optional<int> score) {
    scores_ = score.has_value();
    // The 0 written for a missing score is not seen, because the label is hidden right after.
    lblScore->setString("%d", score.value_or(0));
    lblScore->setVisible(scores_);
    lblScoreTxt->setVisible(scores_);
}

void PvpPeakRankLayer::setData(const std::vector<PVPCSScoreRank>& lords, int ownRank) {
    // Copied because every turn of the page draws from this list, long after the reply has been
    // dealt with.
    lords_ = lords;
    ownRank_ = ownRank;
    showSelf();
    setPage(1);
}

void PvpPeakRankLayer::showSelf() {
    const Role& player = *Role::self();
    lblRank->setString(rankText(ownRank_));
    lblLv->setString("%d", player.GetRoleValue(RV_LEVEL));
    lblFightPoint->setString("%d", player.getFightPoint());
    showHeadById(*pvpplayericon, player.GetRoleValue(RV_HEAD), player.getUsedHeadFrame());
    pvpplayername->setString(player.name);
    lblServer->setString(ladder::ownServer());
}

void PvpPeakRankLayer::setPage(int page, int soughtRank) {
    const auto addPlaces = [&](size_t from, size_t end) {
        // The range counts from 0 and excludes its end. For 0 to 10 the stands take the indexes 0
        // to 2, and the loop below goes on with 3 to 9, the ranks 4 to 10. With two lords the
        // stands take both and no row follows. An empty ranking gets no cell at all.
        if (from == 0 && end > 0) {
            PvpPeakRank1NEW& best = addCell<PvpPeakRank1NEW>(*svList);
            for (; from < std::min(onStands, end); ++from) best.setData(int(from) + 1, lords_[from]);
        }
        for (; from < end; ++from) {
            PvpPeakRank2& row = addCell<PvpPeakRank2>(*svList);
            row.setData(int(from) + 1, lords_[from], scores_);
            // Only rows are compared. The first three share one cell, which is added before the
            // rows.
            if (int(from) + 1 == soughtRank) svList->showItem(row);
        }
    };
    // turn() passes page_ + by without a check, so a number outside the list can arrive here.
    // page_ moves only when showRankPage() returns true.
    if (showRankPage(*svList, page, lords_.size(), addPlaces, {this, &Self::turn}, onStands)) page_ = page;
}
