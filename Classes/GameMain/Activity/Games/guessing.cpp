// Guessing against heroes: what the server says about it, and which screen shows that.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/CountOn.h"
#include "protocol/MessageId.h"
#include "protocol/event.h"

// A reference into the role, so what the functions below change is the stored state itself.
static STRUCT_NS_ACTIVITY_CAIQUAN_INFO& today() { return role<RoleGameEvents>().guessGame; }

static void count(int games, int wins) {
    countOn(today().gamesPlayed, games);
    countOn(today().wins, wins);
}

// The reply tells the outcome, the hand comes from the request it answers. A refused game, with
// any result but 0, counts for nothing and leaves the last hand alone.
static void played(const STRUCT_NS_CAIQUAN_RESULT& r, const STRUCT_NC_CAIQUAN_GAMESTART& asked) {
    constexpr int won = 1;
    if (r.result != 0) return;
    count(1, r.outcome == won);
    role<RoleGameEvents>().lastHand = asked.hand;
}

static void playedMore(const STRUCT_NCS_ACTIVITY_CAIQUAN_GAMEMORE_RESULT& r) {
    constexpr int won = 1;
    if (r.result != 0) return;
    // Five games with outcomes 1, 0, 1, 1, 0 count as 5 played and 3 won.
    count(int(r.games.size()), int(std::ranges::count(r.games, won, &CAIQUAN_RESULT::outcome)));
}

static void bought(const STRUCT_NS_CAIQUAN_BUYTIMES_RESULT& r) {
    // The server sends the new total, so it replaces the old one and is not added.
    if (r.result == 0) today().purchases = r.purchases;
}

static void boxOpened(const STRUCT_NCS_ROLE_CAIQUAN_GETBOXGIFT_RTN& r) {
    // No rewards means that the box was not opened, and it must not be marked as claimed.
    if (!r.rewards.empty()) today().claimedBoxes.push_back(r.box);
}

static void logCame(const STRUCT_NS_ACTIVITY_CAIQUAN_LOG& r) { role<RoleGameEvents>().guessGameLog = r; }

static const ModelRows stored{played, playedMore, bought, boxOpened, logCame};

// ---- What it opens

static void open(const STRUCT_NS_OPENSHENJIANG&) { mainScene().enterCaiQuan(); }

// The hands can be chosen anew.
static bool accepted(int result) {
    // After a refusal no result screen opens whose closing would send this, so it is sent here.
    // Otherwise whoever waits for the end of the game would wait on.
    if (result != 0) broadcast(guessingResultClosed);
    return passed(result, {otherwise("OPERATION_FAILED")});
}
static void showGame(const STRUCT_NS_CAIQUAN_RESULT& r) {
    constexpr int won = 1;
    if (accepted(r.result)) mainScene().enterCaiQuanAnimation(r.outcome == won);
}
static void showGames(const STRUCT_NCS_ACTIVITY_CAIQUAN_GAMEMORE_RESULT& r) {
    if (accepted(r.result)) mainScene().enterCaiQuanMore(r.games, r.opponentId);
}
static void showLog(const STRUCT_NS_ACTIVITY_CAIQUAN_LOG&) { mainScene().enterCaiQuanLog(); }

static void asked(const STRUCT_ASK_CLIENT_GAME_COUNT&) {}    // the server counts the games itself

// The same replies stand in both lists: those above keep the numbers, these open the screens that
// read them.
static const SceneRows shown{open, showGame, showGames, showLog, asked};
