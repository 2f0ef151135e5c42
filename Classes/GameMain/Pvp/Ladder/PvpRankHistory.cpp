// The best of each season of rank fights between servers. No button leads here.
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/Pvp/rankPages.h"
#include "Classes/GameMain/kit/Results/Seasons.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/rankfight.h"

// One of them. A tap shows his heroes.
class HistoryRow : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec& s) { s.click("menuCallbackDetail", &HistoryRow::menuCallbackDetail); }

protected:
    void show(const CrossRankCSHistory&);
    // Holds once show has run, since it compares the ids stored there.
    bool isOwn() const { return ladder::isOwn(zoneId_, roleId_); }

private:
    void menuCallbackDetail() { ladder::askForHeroes(zoneId_, roleId_); }

    // Passed together as one player's identity, both to recognise the player himself and to ask
    // for someone's heroes.
    int zoneId_ = 0, roleId_ = 0;
    BIND(Sprite, spRank)
};

class PvpRankHistory1 : public Screen<PvpRankHistory1, HistoryRow> {
public:
    void setData(int rank, const CrossRankCSHistory&);

private:
    BIND(Node, spFirst, spSecond, spThird, nodeOther)
    BIND(Label, lblPlayerName, server, Guild)
    BIND(Sprite, spHead)
};
SCREEN(PvpRankHistory1)

class PvpRankHistory2 : public Screen<PvpRankHistory2, HistoryRow> {
public:
    void setData(int rank, const CrossRankCSHistory&);

private:
    BIND(Node, spSelf, spOther)
    BIND(Label, lblRank, lblPlayer1, lblServer1, lblGuild)
};
SCREEN(PvpRankHistory2)

class PvpRankHistory : public Screen<PvpRankHistory> {
public:
    static void describe(Spec& s) {
        // The last argument reaches getHistoryData as step: -1 for the previous season, 1 for the
        // next.
        s.click("menuCallbackPrev", &Self::getHistoryData, "miPrev", -1)
            .click("menuCallbackNext", &Self::getHistoryData, "miNext", 1)
            .click("backBtnClick", &Self::backBtnClick, "backBtn")
            .reply(&Self::arrived);
    }
    void setData(const STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE&);

private:
    void getHistoryData(int step);
    void backBtnClick() { mainScene().enterPvpRank(); }
    void arrived(const STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE&);

    Seasons seasons{{*this, "Times"}, {*this, "miPrev"}, {*this, "miNext"}};
    BIND(NewScrollViewV2, list)
};
SCREEN(PvpRankHistory)

void GameMainScene::enterPvpRankHistory(const STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE& history) {
    if (auto* s = page<PvpRankHistory>()) {
        setCurrentLayerState(Page::LadderHistory);
        s->setData(history);
        s->setVisible(true);
    }
}

// ---- How it draws itself

void PvpRankHistory::setData(const STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE& history) {
    seasons.show(history.season);
    // Emptied first, as the same page shows one season after another.
    list->clearItem();
    // Rank is the position in the reply, counted from 1.
    for (int rank = 1; const CrossRankCSHistory& player : history.players) {
        // addRanked settles which of the two row classes is made. The generic lambda fits both,
        // because their setData takes the same arguments.
        addRanked<PvpRankHistory1, PvpRankHistory2>(*list, rank, [&](auto& row) { row.setData(rank, player); });
        ++rank;
    }
    list->align({});
}

void HistoryRow::show(const CrossRankCSHistory& player) {
    zoneId_ = player.zoneId;
    roleId_ = player.roleId;
    // A score without a division leaves spRank with the picture it had.
    if (const auto* row = RoleAssist::getDuanWeiTableDataByScore(player.score)) spRank->initWithFile(row->icon);
}

void PvpRankHistory1::setData(int rank, const CrossRankCSHistory& player) {
    // Has to go first, because isOwn below relies on the ids of this player.
    show(player);
    // Place counts 1, 2, 3 along the medals, so rank 2 shows spSecond alone and a rank from 4 on
    // shows none.
    for (int place = 1; Node * medal : {&*spFirst, &*spSecond, &*spThird}) medal->setVisible(place++ == rank);
    nodeOther->setVisible(!isOwn());
    lblPlayerName->setString(player.name);
    server->setString(player.serverName);
    Guild->setString(player.guildName);
    ladder::showHead(*spHead, player.headId);
}

void PvpRankHistory2::setData(int rank, const CrossRankCSHistory& player) {
    show(player);
    spSelf->setVisible(isOwn());
    // Reads back what was just set, so exactly one of the two is switched on.
    spOther->setVisible(!spSelf->isVisible());
    lblRank->setString("%d", rank);
    lblPlayer1->setString(player.name);
    lblServer1->setString(player.serverName);
    lblGuild->setString(player.guildName);
}

// ---- What each tap does

void PvpRankHistory::getHistoryData(int step) {
    // Asks for a season relative to the one on display: with 4 shown, a step of -1 asks for 3. The
    // page keeps its rows until arrived gets the reply.
    request(STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE{.season = seasons.shown + step}, {.wait = true});
}

// ---- What each reply does

void PvpRankHistory::arrived(const STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE& r) {
    // A season of 0 or less stands for no data. Then both buttons go off and the number becomes 1,
    // while rows already in the list stay untouched.
    if (r.season > 0) return setData(r);
    seasons.previous->setEnabled(false);
    seasons.next->setEnabled(false);
    seasons.number->setString("1");
    toast("PVP_RANK_History_NO_DATA");
}
