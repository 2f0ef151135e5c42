// The best of each season of rank fights between servers. No button leads here.
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/MessageId.h"
#include "protocol/crossscore.h"
#include "protocol/rankfight.h"

namespace {

// What both kinds of rows do.
struct HistoryRow {
    void show(const CrossRankCSHistory&, Sprite& division);
    void askForDetails() const;

    int32_t zoneId = 0, roleId = 0;
};

}    // namespace

class PvpRankHistory1 : public Screen<PvpRankHistory1> {
public:
    static void describe(Spec& s) { s.click("menuCallbackDetail", &Self::menuCallbackDetail); }
    void setData(int rank, const CrossRankCSHistory&);

private:
    void menuCallbackDetail() { row_.askForDetails(); }

    HistoryRow row_;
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
    void menuCallbackDetail() { row_.askForDetails(); }

    HistoryRow row_;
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
            .reply(&Self::arrived)
            .reply(&Self::detailsArrived, MessageId::CrossPlayerHeroes);
    }
    void setData(const STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE&);

private:
    void getHistoryData(int step);
    void backBtnClick() { mainScene().enterPvpRank(); }
    void arrived(const STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE&);
    void detailsArrived(const STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_RESPONSE&);

    int season_ = 0, lastSeason_ = 0;
    BIND(Label, Times)
    BIND(NewScrollViewV2, list)
    BIND(MenuItemImage, miPrev, miNext)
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
    constexpr int withMedals = 3;
    season_ = history.season;
    lastSeason_ = std::max(lastSeason_, season_);
    list->clearItem();
    for (int rank = 1; const CrossRankCSHistory& player : history.players) {
        if (rank <= withMedals) addCell<PvpRankHistory1>(*list).setData(rank, player);
        else addCell<PvpRankHistory2>(*list).setData(rank, player);
        ++rank;
    }
    list->align({});
    Times->setString("%d", season_);
    miPrev->setEnabled(season_ > 1);
    miNext->setEnabled(season_ < lastSeason_);
}

void HistoryRow::show(const CrossRankCSHistory& player, Sprite& division) {
    zoneId = player.zoneId;
    roleId = player.roleId;
    if (const auto* row = RoleAssist::getDuanWeiTableDataByScore(player.score)) division.initWithFile(row->icon);
}

void PvpRankHistory1::setData(int rank, const CrossRankCSHistory& player) {
    row_.show(player, *spRank);
    for (int place = 1; Node * medal : {&*spFirst, &*spSecond, &*spThird}) medal->setVisible(place++ == rank);
    nodeOther->setVisible(!ladder::isOwn(player.zoneId, player.roleId));
    lblPlayerName->setString(player.name);
    server->setString(player.serverName);
    Guild->setString(player.guildName);
    ladder::showHead(*spHead, player.headId);
}

void PvpRankHistory2::setData(int rank, const CrossRankCSHistory& player) {
    row_.show(player, *spRank);
    spSelf->setVisible(ladder::isOwn(player.zoneId, player.roleId));
    spOther->setVisible(!spSelf->isVisible());
    lblRank->setString("%d", rank);
    lblPlayer1->setString(player.name);
    lblServer1->setString(player.serverName);
    lblGuild->setString(player.guildName);
}

// ---- What each tap does

void HistoryRow::askForDetails() const {
    if (zoneId || roleId)
        mainScene().request(STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_REQUEST{.zoneId = zoneId, .roleId = roleId},
                            {.wait = true, .id = MessageId::CrossPlayerHeroes});
}

void PvpRankHistory::getHistoryData(int step) {
    request(STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE{.season = season_ + step}, {.wait = true});
}

// ---- What each reply does

void PvpRankHistory::arrived(const STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE& r) {
    if (r.season > 0) return setData(r);
    miPrev->setEnabled(false);
    miNext->setEnabled(false);
    Times->setString("1");
    toast("PVP_RANK_History_NO_DATA");
}

void PvpRankHistory::detailsArrived(const STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_RESPONSE& r) {
    if (r.success) mainScene().enterOtherHeroInfo(r.details, Page::LadderHistory);
    else toast("PVP_RANK_NO_DATA");
}
