// The ladder's leaderboard, ten players to a page.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/Pvp/rankPages.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "protocol/crossladder.h"

// A plain row of the leaderboard, and the base of the medal row, which reuses its bindings and its
// setData.
class PvpRankPHB2 : public Screen<PvpRankPHB2> {
public:
    static void describe(Spec& s) { s.click("menuCallbackDetail", &Self::menuCallbackDetail); }
    void setData(int rank, const TianTiScoreRankPlayerInfo&);

private:
    // Asks by zone and role together, the same pair by which setData recognises the player's own
    // row.
    void menuCallbackDetail() { ladder::askForHeroes(player_.zoneId, player_.roleId); }

    // A copy of the row's data, since the tap on the detail button comes long after setData has
    // returned.
    TianTiScoreRankPlayerInfo player_;
    BIND(Node, spSelf, spOther)
    BIND(BitmapLabel, lblRank)
    BIND(Label, lblServer1, lblPlayer1, lblLevel, lblScore, lblFightPoint)
    BIND(Sprite, spRank, pvpplayericon)
};
SCREEN(PvpRankPHB2)

// One of the first three: a medal takes the place of the number.
class PvpRankPHB1 : public Screen<PvpRankPHB1, PvpRankPHB2> {
public:
    void setData(int rank, const TianTiScoreRankPlayerInfo& player) {
        PvpRankPHB2::setData(rank, player);
        // Places count from 1 like ranks. Rank 2 hides the first medal, shows the second and hides
        // the third.
        for (int place = 1; const auto& medal : medals) medal->setVisible(place++ == rank);
    }

private:
    Bound<Node> medals[3] = {{*this, "first"}, {*this, "second"}, {*this, "third"}};
};
SCREEN(PvpRankPHB1)

class PvpRankPHB : public Screen<PvpRankPHB, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("backBtnClick", &Self::backBtnClick, "backBtn").click("jumpToSelfClick", &Self::jumpToSelfClick, "jumpToSelf");
    }
    void setData(const STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN&, int score);

private:
    void loaded() override { setOperatorState(); }
    void setPage(int page, int soughtRank = 0);
    // The step is relative: from page 2, a step of -1 asks for page 1. No rank is sought, so the
    // list does not move to a row.
    void turn(int by) { setPage(page_ + by); }
    void backBtnClick() { dismiss(); }
    void jumpToSelfClick() {
        // A rank of 0 or less means that the player has no place, and then there is no page to
        // jump to.
        ranking_.ownRank > 0 ? setPage(rankPageOf(ranking_.ownRank), ranking_.ownRank) : toast("RANK_NONE_YET");
    }

    // The whole ranking is kept, so turning a page or jumping to the own row needs no new request.
    STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN ranking_;
    // The page now shown, counted from 1. Only setPage changes it, and only after the page has
    // really been drawn.
    int page_ = 1;
    BIND(BitmapLabel, rankLabel)
    BIND(Label, Rankpoint, level, playername)
    BIND(Sprite, spRank, pvpplayericon)
    BIND(NewScrollViewV2, list)
};
SCREEN(PvpRankPHB)

void GameMainScene::enterPvpRankPHB(const STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN& ranking, int score) {
    if (auto* s = pop<PvpRankPHB>(1)) {
        s->setVisible(true);
        s->setData(ranking, score);
    }
}

// ---- How it draws itself

void PvpRankPHB::setData(const STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN& ranking, int score) {
    // Has to come before setPage, which takes its rows and their number from ranking_.
    ranking_ = ranking;
    const Role& player = *Role::self();
    rankLabel->setString(rankText(ranking.ownRank));
    Rankpoint->setString("%d", score);
    level->setString("%d", player.GetRoleValue(RV_LEVEL));
    playername->setString(player.name);
    ladder::showHead(*pvpplayericon, player.GetRoleValue(RV_HEAD));
    ladder::showDivision(&*spRank, nullptr, score);
    setPage(1);
}

// Draws one page of the ranking. A soughtRank above 0 also brings that player's row into view,
// provided it lies on this page.
void PvpRankPHB::setPage(int page, int soughtRank) {
    // Receives positions in the list, which start at 0, and a position plus one is the rank:
    // position 10 holds rank 11. The players must therefore already be in the order of their rank.
    const auto addPlaces = [&](size_t from, size_t end) {
        for (size_t i = from; i < end; ++i)
            addRanked<PvpRankPHB1, PvpRankPHB2>(*list, int(i) + 1, [&](auto& row) {
                row.setData(int(i) + 1, ranking_.players[i]);
                // The default soughtRank of 0 matches no row, since ranks start at 1.
                if (int(i) + 1 == soughtRank) list->showItem(row);
            });
    };
    // If showRankPage refuses the page, page_ stays, and the next turn still counts from the page
    // in view.
    if (showRankPage(*list, page, ranking_.players.size(), addPlaces, {this, &Self::turn})) page_ = page;
}

void PvpRankPHB2::setData(int rank, const TianTiScoreRankPlayerInfo& player) {
    player_ = player;
    // Compares zone and role id together, and the result picks one of two backgrounds, so exactly
    // one of spSelf and spOther is visible.
    const bool own = ladder::isOwn(player.zoneId, player.roleId);
    spSelf->setVisible(own);
    spOther->setVisible(!own);
    lblRank->setString("%d", rank);
    lblServer1->setString(player.serverName);
    lblPlayer1->setString(player.name);
    lblLevel->setString("%d", player.level);
    lblScore->setString("%d", player.score);
    lblFightPoint->setString("%d", player.power);
    // The division is not part of the row's data but is worked out from the score.
    ladder::showDivision(&*spRank, nullptr, player.score);
    ladder::showHead(*pvpplayericon, player.headId);
}
