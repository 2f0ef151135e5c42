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

class PvpRankHistory1 : public Screen<PvpRankHistory1> {
public:
    static void describe(Spec& s) { s.click("menuCallbackDetail", &Self::menuCallbackDetail); }
    void setData(int rank, const CrossRankCSHistory&);

private:
    void menuCallbackDetail() { ladder::askForHeroes(player_.zoneId, player_.roleId); }

    CrossRankCSHistory player_;
    BIND(Node, spFirst, spSecond, spThird, nodeOther)
    BIND(Label, lblPlayerName, server, Guild)
    BIND(Sprite, spHead, spRank)
};
SCREEN(PvpRankHistory1)

class PvpRankHistory2 : public Screen<PvpRankHistory2> {
public:
    static void describe(Spec& s) { s.click("menuCallbackDetail", &Self::menuCallbackDetail); }
    void setData(int rank, const CrossRankCSHistory&);

private:
    void menuCallbackDetail() { ladder::askForHeroes(player_.zoneId, player_.roleId); }

    CrossRankCSHistory player_;
    BIND(Node, spSelf, spOther)
    BIND(Label, lblRank, lblPlayer1, lblServer1, lblGuild)
    BIND(Sprite, spRank)
};
SCREEN(PvpRankHistory2)

class PvpRankHistory : public Screen<PvpRankHistory> {
public:
    static void describe(Spec& s) {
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
    list->clearItem();
    for (int rank = 1; const CrossRankCSHistory& player : history.players) {
        addRanked<PvpRankHistory1, PvpRankHistory2>(*list, rank, [&](auto& row) { row.setData(rank, player); });
        ++rank;
    }
    list->align({});
    seasons.show(history.season);
}

static void showDivision(Sprite& shield, int score) {
    if (const auto* row = RoleAssist::getDuanWeiTableDataByScore(score)) shield.initWithFile(row->icon);
}

void PvpRankHistory1::setData(int rank, const CrossRankCSHistory& player) {
    player_ = player;
    showDivision(*spRank, player.score);
    for (int place = 1; Node * medal : {&*spFirst, &*spSecond, &*spThird}) medal->setVisible(place++ == rank);
    nodeOther->setVisible(!ladder::isOwn(player.zoneId, player.roleId));
    lblPlayerName->setString(player.name);
    server->setString(player.serverName);
    Guild->setString(player.guildName);
    ladder::showHead(*spHead, player.headId);
}

void PvpRankHistory2::setData(int rank, const CrossRankCSHistory& player) {
    player_ = player;
    showDivision(*spRank, player.score);
    spSelf->setVisible(ladder::isOwn(player.zoneId, player.roleId));
    spOther->setVisible(!spSelf->isVisible());
    lblRank->setString("%d", rank);
    lblPlayer1->setString(player.name);
    lblServer1->setString(player.serverName);
    lblGuild->setString(player.guildName);
}

// ---- What each tap does

void PvpRankHistory::getHistoryData(int step) {
    request(STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE{.season = seasons.shown + step}, {.wait = true});
}

// ---- What each reply does

void PvpRankHistory::arrived(const STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE& r) {
    if (r.season > 0) return setData(r);
    seasons.previous->setEnabled(false);
    seasons.next->setEnabled(false);
    seasons.number->setString("1");
    toast("PVP_RANK_History_NO_DATA");
}
