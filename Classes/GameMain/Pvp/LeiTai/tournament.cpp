/*
 * Connects the tournament's messages with the model and the screens. The ask functions send
 * requests. The note handlers, gathered in stored, write replies and pushes into RoleTournament;
 * the show and follow handlers, gathered in shown, open dialogs or broadcast that a bracket has
 * changed. Several messages have a handler in both lists, and the second one reads what the first
 * has written, so storing has to come before showing. Screens that hear a broadcast fetch the new
 * data from the model themselves.
 */
#include "Classes/GameMain/Pvp/LeiTai/tournament.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTournament.h"
#include "Classes/GameMain/Pvp/LeiTai/bracket.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ChampionshipTables.h"

namespace tournament {

static RoleTournament& model() { return role<RoleTournament>(); }

const CrossLeitaiBtnTypeTableData* captionsNow() {
    // Row 0 means that the state has no caption.
    return CrossLeitaiBtnTypeTableData::getById(captionRowFor(model().leiTaiState, model().leiTaiRound, model().leiTaiEdition));
}

void askForLineUp(int32_t roleId) {
    mainScene().request(STRUCT_NCS_ROLE_LEITAI_LOOK_ROLE_LINEUP_REQUEST{roleId}, {.wait = true});
}

void askForTeam(int32_t teamId) {
    mainScene().request(STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_LINEUP_REQUEST{Role::self()->roleId, teamId}, {.wait = true});
}

void askForHistory(Stage stage, int edition) {
    // The message counts the stages one higher than Stage does.
    mainScene().request(STRUCT_NCS_ROLE_LEITAI_HISTORY_REQUEST{Role::self()->roleId, stage + 1, edition}, {.wait = true});
}

// ---- What is stored

static void noteState(const auto& r) {
    model().leiTaiState = r.state;
    // One step beyond the last round is let through: with four rounds, a 9 from the server is
    // stored as 5.
    model().leiTaiRound = std::clamp(r.round, 0, rounds + 1);    // the screens count with it
}

static void noteTimes(const STRUCT_NS_ROLE_LEITAI_PUSH_TIME_STATUS& r) {
    // Compares with the state still stored, so it has to run before noteState overwrites it.
    if (model().leiTaiState == Over && r.state == SignUp) model().leiTaiSignedUp = false;    // a new edition
    noteState(r);
}

static void noteSummary(const STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_RESPONSE& r) {
    // A failed reply leaves the whole model as it was, as in the other handlers that check a
    // result.
    if (r.result != 0) return;
    model().leiTaiEdition = r.edition;
    noteState(r);
    model().leiTaiSignupCount = r.signUps;
    model().leiTaiSignedUp = r.signedUp;
    model().leiTaiCanUpdateLineup = r.canUpdateLineUp;
    model().leiTaiChampion = r.champion;
}

// Shared by the reply and the push, which both carry state, round and players. The push has no
// result to check.
static void notePlayers(const auto& r) {
    noteState(r);
    model().leiTaiSihaiPlayers = r.players;
}
static void notePlayersAsked(const STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_RESPONSE& r) {
    if (r.result == 0) notePlayers(r);
}
static void notePlayersPushed(const STRUCT_NS_ROLE_LEITAI_SIHAI_PUSH_FIGHT_RESULT& r) { notePlayers(r); }

// In these two states a reply can succeed and still bring no bracket. Storing and showing both ask
// here, so they agree on it.
static bool hasTeams(const STRUCT_NCS_ROLE_LEITAI_ENTER_BAHUANG_LEITAI_RESPONSE& r) {
    return r.state != NotYet && r.state != Closed;
}
static void noteTeamsAsked(const STRUCT_NCS_ROLE_LEITAI_ENTER_BAHUANG_LEITAI_RESPONSE& r) {
    if (r.result != 0 || !hasTeams(r)) return;
    // Sets the state alone, not through noteState, so the round keeps the value from the last time
    // status, summary or player message.
    model().leiTaiState = r.state;
    model().leiTaiMyTeamId = r.ownTeamId;
    model().leiTaiBahuangFlag = r.canManage;
    model().leiTaiBahuangTeams = r.teams;
}
// Brings nothing but the teams. The own team and the right to manage it stay from the last reply.
static void noteTeamsPushed(const STRUCT_NS_ROLE_LEITAI_BAHUANG_PUSH_FIGHT_RESULT& r) { model().leiTaiBahuangTeams = r.teams; }

static void noteSignUp(const STRUCT_NCS_ROLE_LEITAI_JION_RESPONSE& r) {
    if (r.result != 0) return;
    model().leiTaiSignedUp = true;
    // Counted up here, so the number is right without asking for a new summary.
    ++model().leiTaiSignupCount;
}

static void noteOwnLineUp(const STRUCT_NCS_ROLE_LEITAI_LOOK_SELF_LINEUP_RESPONSE& r) {
    if (r.result != 0) return;
    model().leiTaiMyLineup = r.heroes;
    model().leiTaiMyFormation = r.formationId;
    model().leiTaiMyFightPoint = r.power;
}

static void noteTeamName(const STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_NAME_RESPONSE& r) {
    if (r.result != 0) return;
    // The name is changed in the stored list, so a bracket built from it later shows the new one.
    for (CrossLeiTaiTeamInfoClient& team : model().leiTaiBahuangTeams)
        if (team.teamId == model().leiTaiMyTeamId) team.teamName = r.teamName;
}

static void noteTips(const STRUCT_NS_ROLE_PUSH_LEITAI_INFO& r) {
    model().leiTaiTips = r;
    // Sent from the storing side, after the tips are in place, so there is no matching handler
    // among those that show.
    broadcast(tipsChanged);
}

// The parameter of each handler decides which message it gets, so a new one only has to be added
// to the list.
static const ModelRows stored{noteTimes,       noteSummary, notePlayersAsked, notePlayersPushed, noteTeamsAsked,
                              noteTeamsPushed, noteSignUp,  noteOwnLineUp,    noteTeamName,      noteTips};

// ---- What is shown

static void showTimes(const STRUCT_NS_ROLE_LEITAI_PUSH_TIME_STATUS&) {
    // A new state or round can alter both brackets and close dialogs such as LT_stake, so all
    // three are told. The hub asks the server again, but only if it is open.
    broadcast(fourSeasChanged);
    broadcast(eightWildsChanged);
    broadcast(tournamentChanged);
    if (mainScene().getLeiTaiLayer()) mainScene().sendLT_enterMsg();
}

static void showHub(const STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_RESPONSE& r) {
    if (passed(r.result)) mainScene().enterLT_mainLayer(r.state);
}

// Success opens the bracket of the stage. A failure leads to the hub, drawn from the stored state,
// and then names the error.
static void openBracket(Stage stage, int result) {
    if (result == 0) return mainScene().enterLeiTai(stage);
    mainScene().enterLT_mainLayer(model().leiTaiState);
    toastError(result);
}
static void showPlayers(const STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_RESPONSE& r) { openBracket(FourSeas, r.result); }
static void showTeams(const STRUCT_NCS_ROLE_LEITAI_ENTER_BAHUANG_LEITAI_RESPONSE& r) {
    // The reply was fine but brought no teams and noteTeamsAsked stored nothing, so there is a
    // message and no bracket.
    if (r.result == 0 && !hasTeams(r)) toast("EQUIP_LVUP_GOLD_UNKNOWN");
    else openBracket(EightWilds, r.result);
}
static void followPlayers(const STRUCT_NS_ROLE_LEITAI_SIHAI_PUSH_FIGHT_RESULT&) { broadcast(fourSeasChanged); }
static void followTeams(const STRUCT_NS_ROLE_LEITAI_BAHUANG_PUSH_FIGHT_RESULT&) { broadcast(eightWildsChanged); }

static void showBets(const STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_RESPONSE& r) {
    if (!passed(r.result)) return;
    // Players and teams come in separate lists, and only when both are empty is there no history
    // to open.
    if (r.playerFights.empty() && r.teamFights.empty()) toast("LEITAI_MY_BET_HISTORY_EMPTY");
    else mainScene().enterLeiTaiBetHistory(r);
}
static void showFights(const STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_RESPONSE& r) {
    if (!passed(r.result)) return;
    if (r.playerFights.empty() && r.teamFights.empty()) toast("LEITAI_MY_BATTLE_HISTORY_EMPTY");
    else mainScene().enterLeiTaiFightHistory(r);
}

static void showChampions(const STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE& r) {
    // The first edition has no champions until it is over. From the second on there is always an
    // earlier one to show.
    if (model().leiTaiEdition > 1 || model().leiTaiState >= Over) mainScene().enterLeiTaiRank(r);
    else toast("LEITAI_RANK_EMPTY");
}

static void showBetPlaced(const STRUCT_NCS_ROLE_LEITAI_GUESS_RESPONSE& r) {
    if (passed(r.result)) toast("LEITAI_BATTLE_BATTLE_GUESS_SUCCESS");
}

static void showReplay(const STRUCT_NCS_ROLE_LEITAI_SIHAI_WATCH_FIGHT_RESPONSE& r) {
    if (!passed(r.result)) return;
    // Clears the last fight before storing the new one, and starts only when the result is in
    // place.
    Role::self()->resetPvp();
    Role::self()->setPvpResult(r.fight);
    mainScene().startPvp();
}
static void showTeamFight(const STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_FIGHT_DETAILS_RESPONSE& r) {
    // A failure is passed over here without the check through passed that the other replies get.
    if (r.result == 0) mainScene().enterLeiTaiTeamFightDetail(r.fight);
}

static void showOwnLineUp(const STRUCT_NCS_ROLE_LEITAI_LOOK_SELF_LINEUP_RESPONSE& r) {
    constexpr int update = 2;
    if (passed(r.result)) mainScene().enterLT_ZhenRong(update, r.formationId);
}
static void showLineUp(const STRUCT_NCS_ROLE_LEITAI_LOOK_ROLE_LINEUP_RESPONSE& r) {
    if (passed(r.result)) mainScene().enterLeiTaiArrayOne(r.name, r.heroes, r.formationId);
}
static void showTeamLineUps(const STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_LINEUP_RESPONSE& r) {
    if (passed(r.result)) mainScene().enterLeiTaiArrayTeam(r.members);
}
static void showOwnTeam(const STRUCT_NCS_ROLE_LEITAI_LOOK_MY_TEAM_MEMBER_FIGHT_POS_RESPONSE& r) {
    if (passed(r.result)) mainScene().enterLeiTaiTeamManager(r.renamed, r.teamName, r.members);
}

static const SceneRows shown{showTimes,     showHub,    showPlayers,     showTeams,     followPlayers, followTeams,
                             showBets,      showFights, showChampions,   showBetPlaced, showReplay,    showTeamFight,
                             showOwnLineUp, showLineUp, showTeamLineUps, showOwnTeam};

}    // namespace tournament
