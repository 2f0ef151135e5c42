// The hub of the cross-server modes: what is open and for how long, whether the player has qualified, and the ways into all of
// it.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/kit/Items/Purse.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/Page.h"
#include "protocol/role.h"

namespace {
// Draws the hub from one stored summary, role<RoleLadders>().hub, and turns taps into requests or
// into calls on the scene. Entering the page runs refresh(), which redraws all parts and starts a
// tick every two seconds to write the countdowns. When a countdown has run out, the tick stops and
// a new summary is requested; hubCame() then redraws, and that starts the tick again. The taps on
// the ladder and on the guesses read the same summary to choose between a toast and going on.
enum LadderState { NotScheduled, OpensLater };                 // else it is open
// Counting goes on from 0: the unnamed 1 lies before Answers, Buffer is 3 and Prizes is 4.
// refresh() compares with > and <=, so the order matters as well as the names.
enum GuessState { NoGuesses, Answers = 2, Buffer, Prizes };    // 1 announces the answers
}    // namespace

// A reference, not a copy: whoever calls it reads what the summary holds at that moment.
static const STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE& hubNow() { return role<RoleLadders>().hub; }

class PvpPeakLayer : public Screen<PvpPeakLayer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackScoreFight", &Self::menuCallbackScoreFight)
            .click("menuCallbackRankFight", &Self::menuCallbackRankFight)
            .click("guessBtn", &Self::pvpTopGuess)
            .click("menuCallbackShop", &Self::menuCallbackShop)
            .click("menuCallbackHistory", &Self::menuCallbackHistory)
            .click("menuCallbackGroup", &Self::menuCallbackGroup)
            .click("menuCallbackWorship", &Self::menuCallbackWorship)
            .click("menuCallbackHelp", &Self::menuCallbackHelp)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .hear(roleValueChanged, &Self::purseChanged)
            .reply(&Self::hubCame)
            .reply(&Self::historyCame)
            .reply(&Self::groupCame);
    }
    void refresh();
    void setBeginType(int entrance);

private:
    void RefreshRoleInfo();
    void showQualification();
    void tick();
    void showRest(Label&, int seconds);

    // The answers to this request and to the shop's are not among the replies that describe()
    // registers, so nothing in this class runs when they come. History and group do come back
    // here.
    void menuCallbackScoreFight() { request(STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_REQUEST{}, {.wait = true}); }
    void menuCallbackRankFight();
    void pvpTopGuess();
    void menuCallbackShop() { request(STRUCT_NCS_ROLE_PVPCS_EXCHANGE_DATA_REQUEST{}, {.wait = true}); }
    void menuCallbackHistory() { request(STRUCT_NCS_ROLE_PVPCS_HISTORY_REQUEST{}, {.wait = true}); }
    void menuCallbackGroup() { request(STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_REQUEST{}, {.wait = true}); }
    void menuCallbackWorship() { mainScene().enterPvpPeakRespect(); }
    void menuCallbackHelp() { mainScene().enterPvpPeakHelp(); }
    void menuCallbackClose() { mainScene().enterContestPvpChooseLayerRequest(); }

    void purseChanged(const std::optional<STRUCT_NS_ROLE_VALUE>&);
    bool hubCame(const STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE&);
    void historyCame(const STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE&);
    void groupCame(const STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_RESPONSE& r) { mainScene().enterPvpPeakGroup(r); }

    // Set by the countdown's own request and cleared by the next summary that arrives. A summary
    // that finds it false does not redraw the page from here.
    bool renews_ = false;    // what has changed comes without a tap
    Purse purse_{*this};
    BIND(Label, lblWuXun, lblDH)
    BIND(Label, lblBeClosedTIme, lblBeOpenTime, TopOpenTime, TopClosedTIme)
    BIND(Node, spOpen, nodeOpen, nodeClose, Ready, nodeTopOpen, nodeTopClose, entereffect)
    BIND(Label, get, lose, zige, now_zige, startRank, paiming)
};
SCREEN(PvpPeakLayer)

void GameMainScene::enterPvpPeakLayer(int beginType) {
    if (auto* s = page<PvpPeakLayer>()) {
        s->setVisible(true);
        s->refresh();
        setCurrentLayerState(Page::Peak);
        showBar(true);    // the score fights have hidden it
        // Comes last because it may send a request or show a toast at once, when the page has
        // already been drawn.
        s->setBeginType(beginType);
    }
}

// ---- How it draws itself

void PvpPeakLayer::refresh() {
    const auto& hub = hubNow();
    // Any state but the two named ones counts as open. Of Ready, nodeTopClose and nodeTopOpen,
    // therefore, exactly one is visible.
    const bool ladderOpen = hub.finalState != NotScheduled && hub.finalState != OpensLater;
    spOpen->setVisible(hub.scoreOpen);
    nodeOpen->setVisible(hub.scoreOpen);
    nodeClose->setVisible(!hub.scoreOpen);
    Ready->setVisible(hub.finalState == NotScheduled);
    nodeTopClose->setVisible(hub.finalState == OpensLater);
    nodeTopOpen->setVisible(ladderOpen);
    // True for the states 1 and 2. The effect blinks in both of them for everyone, in state 4 only
    // for a player who has guessed and not yet taken his reward, and not at all in states 0 and 3.
    const bool asked = hub.guessState > NoGuesses && hub.guessState <= Answers;
    showBlinking(*entereffect, asked || (hub.guessState == Prizes && hub.guessed && !hub.guessRewardTaken));
    showQualification();
    RefreshRoleInfo();
    // The timer is set before the first direct tick(). That tick may find a countdown already over
    // and call stop(), which must meet a timer that exists; the other way round the timer would go
    // on after the stop.
    every(2, &Self::tick);
    tick();
}

void PvpPeakLayer::showQualification() {
    const auto& hub = hubNow();
    get->setVisible(hub.qualified);
    lose->setVisible(!hub.qualified);
    zige->setVisible(hub.finalState == NotScheduled);
    now_zige->setVisible(hub.finalState != NotScheduled);
    // Only a qualified player sees his place, and only while the ladder is still to open. A
    // startRank of 0 hides the number but leaves paiming visible.
    const bool hasPlace = hub.finalState == OpensLater && hub.qualified;
    paiming->setVisible(hasPlace);
    startRank->setVisible(hasPlace && hub.startRank != 0);
    startRank->setString("%d", hub.startRank);
}

// Reads the current values of the role and not those of a message, so refresh() and purseChanged()
// can both call it.
void PvpPeakLayer::RefreshRoleInfo() {
    const Role& player = *Role::self();
    purse_.show();
    lblWuXun->setString("%d", player.GetRoleValue(RV_MERIT));
    lblDH->setString("%d", player.GetRoleValue(RV_PEAK_COINS));
}

// Writes one label for the score fights and at most one for the ladder, which has no countdown
// while it is not scheduled. If both run out in the same tick, renews_ keeps the second from
// sending another request.
void PvpPeakLayer::tick() {
    const auto& hub = hubNow();
    if (hub.scoreOpen) showRest(*lblBeClosedTIme, hub.scoreCloseSeconds);
    else showRest(*lblBeOpenTime, hub.scoreOpenSeconds);
    if (hub.finalState == OpensLater) showRest(*TopOpenTime, hub.finalOpenSeconds);
    else if (hub.finalState != NotScheduled) showRest(*TopClosedTIme, hub.finalCloseSeconds);
}

// The first countdown that ends stops them all, until the server has told what begins then.
void PvpPeakLayer::showRest(Label& label, int seconds) {
    constexpr int margin = 3;
    // Zero or less means that there is nothing to count. Without this return such a value would be
    // over after the margin and would ask for a new summary.
    if (seconds <= 0) return;
    // The seconds count from hubTime, not from now, so repeated ticks do not push the end away.
    // With hubTime 1000 and 60 seconds, the label shows 53 at 1010, and the countdown is over at
    // 1063, three seconds after the announced end.
    const int64_t rest = role<RoleLadders>().hubTime + seconds + margin - TimeOffSetManager::getServerUTCSecond();
    label.setString(crossServer::timeLeft(rest));
    if (rest > 0) return;
    // Overwrites the way in before the summary is asked for, so that an earlier entrance is gone
    // by the time the reply comes.
    role<RoleLadders>().peakEnterType = crossServer::HubAlone;
    stop(&Self::tick);
    if (!renews_) renews_ = request(STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_REQUEST{}, {.wait = true});
}

// ---- What each tap does

void PvpPeakLayer::setBeginType(int entrance) {
    // Any entrance but these two leaves the player on the hub, without a request.
    if (entrance == crossServer::ScoreFights) menuCallbackScoreFight();
    if (entrance == crossServer::FinalLadder) menuCallbackRankFight();
}

void PvpPeakLayer::menuCallbackRankFight() {
    const auto& hub = hubNow();
    // The schedule is checked before the player: whether he has qualified is mentioned only once
    // the ladder is open.
    if (hub.finalState == NotScheduled) toast("PVPCS_TOP_NOT_OPEN");
    else if (hub.finalState == OpensLater) toast("PVP_TOP_NEXT_NOT_READY");
    else if (!hub.qualified) toast("PVP_TOP_CANOT_FIGHT");
    else mainScene().GetPvpPeakInfo(0);
}

void PvpPeakLayer::pvpTopGuess() {
    const auto& hub = hubNow();
    // A player who has guessed gets through in every state. One who has not is turned away in the
    // states 0 and 3 only.
    if (!hub.guessed && hub.guessState == NoGuesses) toast("PVP_TOP_WAITING_NEXT_GUESS");
    else if (!hub.guessed && hub.guessState == Buffer) toast("PVP_TOP_HUANCHONGQI");
    else request(STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_REQUEST{.page = 1}, {.wait = true});
}

// ---- What each message does

void PvpPeakLayer::purseChanged(const std::optional<STRUCT_NS_ROLE_VALUE>& change) {
    constexpr int shown[] = {RV_SILVER, RV_YUANBAO, RV_STAMINA, RV_MERIT};
    if (change && std::ranges::count(shown, int(change->kind))) RefreshRoleInfo();
}

// His dialogs stay. Whoever comes back to the hub opens it anew.
bool PvpPeakLayer::hubCame(const STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE& r) {
    // The exchange stands first so that a failed reply clears the flag too; otherwise it would
    // stay set and block the next request in showRest(). True is returned only when the page has
    // been redrawn.
    if (!std::exchange(renews_, false) || !r.success) return false;
    refresh();
    return true;
}

void PvpPeakLayer::historyCame(const STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE& r) {
    // A season of 0 or less means that there is no past season to show.
    if (r.season > 0) mainScene().enterPvpPeakHistory(r);
    else toast("PVPCS_SCORE_FIGHT_NO_HISTORY");
}
