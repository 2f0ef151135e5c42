// Who stood where in past seasons: of the score fights, or of the final ladder.
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/PvpPeakRank2.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/Pvp/rankPages.h"
#include "Classes/GameMain/kit/Results/Seasons.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/Page.h"
#include "protocol/crossscore.h"

// One of the first three.
class PvpPeakRank1 : public Screen<PvpPeakRank1> {
public:
    void setData(int place, const PVPCSHistory&);

private:
    BIND(Label, lblPlayerName, lblServer2, lblFamilyName)
    BIND(Node, nodeSelf, nodeOther, spFirst, spSecond, spThird)
    BIND(Sprite, spHead)
};
SCREEN(PvpPeakRank1)

class PvpPeakHistory : public Screen<PvpPeakHistory> {
public:
    // The two arrows share one handler and differ in their step. The two tabs share choose, which
    // gets the kind of season.
    static void describe(Spec& s) {
        s.click("menuCallbackScoreFight", &Self::choose, {}, ScoreFights)
            .click("menuCallbackRankFight", &Self::choose, {}, FinalLadder)
            .click("menuCallbackPrev", &Self::turn, "miPrev", -1)
            .click("menuCallbackNext", &Self::turn, "miNext", 1)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .reply(&Self::arrived);
    }
    void open(const STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE&);

private:
    // These values do double duty: they go into the request as the kind, and they are the index of
    // the tab in showKind. Changing their order would break both.
    enum Kind { ScoreFights, FinalLadder };

    void setData(const STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE&);
    void showKind(int kind);
    void choose(int kind);
    // Counted from the season on show, so that paging goes on from where the list stands.
    void turn(int by) { getHistoryData(seasons.shown + by); }
    // Takes the kind from kind_, which must therefore be set before the call, as choose does.
    void getHistoryData(int season) { request(STRUCT_NCS_ROLE_PVPCS_HISTORY_REQUEST{0, kind_, season}, {.wait = true}); }
    void menuCallbackClose() { crossServer::askForHub(); }
    void arrived(const STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE&);

    int kind_ = ScoreFights, listed_ = ScoreFights;    // the one that is asked for, and the one that the list shows
    Seasons seasons{{*this, "lblSession"}, {*this, "miPrev"}, {*this, "miNext"}};
    BIND(MenuBiaoQian, biaoqian)
    BIND(Node, lblPvppeak, lblPvptop)
    BIND(NewScrollViewV2, list)
};
SCREEN(PvpPeakHistory)

void GameMainScene::enterPvpPeakHistory(const STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE& history) {
    if (auto* s = page<PvpPeakHistory>()) {
        setCurrentLayerState(Page::PeakHistory);
        s->open(history);
        s->setVisible(true);
    }
}

// ---- How it draws itself

void PvpPeakHistory::open(const STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE& history) {
    // Forgets the newest season known from an earlier visit. This comes before setData, where the
    // seasons are shown anew.
    seasons.newest = 0;
    // The page opens with the score fights, so both kinds are brought to the same value before the
    // list is filled.
    listed_ = ScoreFights;
    showKind(ScoreFights);
    setData(history);
}

void PvpPeakHistory::showKind(int kind) {
    kind_ = kind;
    // With false the tab is only marked. Selecting it with true would run choose and ask the
    // server again for what has just arrived.
    biaoqian->defaultSelect(kind, false);
    lblPvppeak->setVisible(kind == ScoreFights);
    lblPvptop->setVisible(kind == FinalLadder);
}

void PvpPeakHistory::setData(const STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE& history) {
    seasons.show(history.season);
    // The rows of the former season go first; a season without champions leaves the list empty.
    list->clearItem();
    // The rank is the position in the reply, starting at 1, so the order in which the server sends
    // the champions matters.
    for (int rank = 1; const PVPCSHistory& lord : history.champions) {
        // The lambda takes its row as auto because the two kinds of row are different classes;
        // each needs a setData that accepts a rank and a champion.
        addRanked<PvpPeakRank1, PvpPeakRank2>(*list, rank, [&](auto& row) { row.setData(rank, lord); });
        ++rank;
    }
    list->align({});
}

void PvpPeakRank1::setData(int place, const PVPCSHistory& lord) {
    // Zone and role are compared together, and the result picks one of two backgrounds.
    const bool own = ladder::isOwn(lord.zoneId, lord.roleId);
    nodeSelf->setVisible(own);
    nodeOther->setVisible(!own);
    // medal is compared and then raised, so the nodes are tested as 1, 2 and 3. Place 2 shows
    // spSecond alone, and a place beyond 3 shows no medal.
    for (int medal = 1; Node * node : {&*spFirst, &*spSecond, &*spThird}) node->setVisible(medal++ == place);
    lblPlayerName->setString(lord.name);
    lblServer2->setString(lord.serverName);
    lblFamilyName->setString(lord.guildName);
    ladder::showHead(*spHead, lord.headId);
}

// ---- What each tap does

void PvpPeakHistory::choose(int kind) {
    // Asks for season 0, which stands for the latest; the number of the season shown is then taken
    // from the reply.
    constexpr int latest = 0;
    // Only the kind asked for changes here. Tabs and list follow in arrived, once there is
    // something to show.
    kind_ = kind;
    getHistoryData(latest);
}

// ---- What the reply does

void PvpPeakHistory::arrived(const STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE& r) {
    // A season of 0 or less in the reply means that there is no history of the kind asked for.
    if (r.season > 0) {
        // exchange stores the new kind and returns the former one. Going from score fights to
        // final ladder gives 0 against 1, so newest is reset: the two kinds number their seasons
        // apart. It must happen before setData shows the season.
        if (std::exchange(listed_, kind_) != kind_) seasons.newest = 0;
        showKind(kind_);
        return setData(r);
    }
    // With the score fights there is no other kind to fall back to, so the page stays as it is.
    if (kind_ != FinalLadder) return;
    toast("PVPDF_SCORE_FIGHT_NO_HISTORY");
    showKind(ScoreFights);    // whose seasons the list still shows
}
