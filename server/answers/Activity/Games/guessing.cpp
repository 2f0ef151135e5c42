// Rock, paper and scissors against heroes. Half of the games are won, and none is drawn. Each day everything begins anew.
#include "protocol/guessing.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/GuessingRules.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/names/Building.h"
#include "protocol/event.h"
#include "server/AsRole.h"
#include "server/goods.h"

namespace server {

namespace {

// The day's counters are kept in the very message that is sent, so tell can push them as they are.
struct Guessing {
    STRUCT_NS_ACTIVITY_CAIQUAN_INFO today;
    FIELDS(today)
};

// These numbers go to the game as they stand, so their values must not change.
enum Outcome : int32_t { Lost, Won };
constexpr int32_t refused = 1;

}    // namespace

KEPT(Guessing, "guessing")

// He has had that hero, and can come to the courtyard.
static const CaiQuanXiaoHaoTableData* opponentOf(const Player& p, int32_t id) {
    // Gives null for an unknown opponent, a closed building or a hero he has not had, so callers
    // need just one check.
    const CaiQuanXiaoHaoTableData* row = CaiQuanXiaoHaoTableData::getById(id);
    if (!row) return nullptr;
    // Not used by name below, but it must live until the end: role<>() and FunctionInterface take
    // no player and have to be asked about this one.
    const AsRole model = asRole(p);
    const auto& met = role<RoleHandbook>().handbookActiveHeroes;
    return FunctionInterface::isBuildingOpen(Building::GuessingGame, false) && std::ranges::count(met, row->hero) ? row : nullptr;
}

// What they have brought is given by then.
static std::vector<CAIQUAN_RESULT> play(Player& p, int32_t opponent, int32_t hand, int32_t games, Answer& a) {
    STRUCT_NS_ACTIVITY_CAIQUAN_INFO& today = p.kept<Guessing>().today;
    const CaiQuanXiaoHaoTableData* row = opponentOf(p, opponent);
    // An empty result means refused. As at least one game is demanded here, a played round is
    // never empty, and the callers rely on that.
    if (!row || hand < guessGame::Paper || hand > guessGame::SureWin || games < 1 || games > guessGame::gamesLeft(today))
        return {};
    const bool sure = hand == guessGame::SureWin;
    // Only the sure win costs ingots, for every game in the round. It is paid after all the checks
    // and before any game is counted.
    if (sure && !pay(p, {ingots(int64_t(games) * row->sureWinPrice)}, a)) return {};

    std::vector<CAIQUAN_RESULT> results;
    for (int32_t i = 0; i < games; ++i) {
        // The outcome is drawn first and the hands are then made to fit it, which is why no game
        // is a draw.
        const bool won = sure || a.dice.below(2);
        const guessGame::Hands hands = guessGame::handsOf(hand, won);
        results.push_back({won ? Won : Lost, hands.player, hands.opponent});
    }
    const auto wins = int32_t(std::ranges::count(results, Won, &CAIQUAN_RESULT::outcome));
    // Sure wins use up games and count towards the boxes like the others.
    today.gamesPlayed += games;
    today.wins += wins;
    // One call for all wins and one for all losses: of five games with three won, winDrop is given
    // three times and loseDrop twice. A side with no games is left out.
    if (wins > 0) giveDrop(p, row->winDrop, a, wins);
    if (wins < games) giveDrop(p, row->loseDrop, a, games - wins);
    return results;
}

static void playOne(Player& p, const STRUCT_NC_CAIQUAN_GAMESTART& ask, Answer& a) {
    const std::vector<CAIQUAN_RESULT> games = play(p, ask.opponentId, ask.hand, 1, a);
    // A refusal also carries Lost, so it is the second number that tells it from a lost game.
    if (games.empty()) a.refuse(STRUCT_NS_CAIQUAN_RESULT{Lost, refused});
    else a.reply(STRUCT_NS_CAIQUAN_RESULT{games[0].outcome});
}

static void playSeveral(Player& p, const STRUCT_NCS_ACTIVITY_CAIQUAN_GAMEMORE& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_CAIQUAN_GAMEMORE_RESULT;
    // The count is passed on as the game sent it, and play holds it to the games that are left.
    const std::vector<CAIQUAN_RESULT> games = play(p, ask.opponentId, ask.hand, ask.count, a);
    if (games.empty()) a.refuse(Reply{.opponentId = ask.opponentId, .result = refused});
    else a.reply(Reply{.games = games, .opponentId = ask.opponentId});
}

// All opponents ask the same for more games.
static void buyGames(Player& p, const STRUCT_NC_ACTIVITY_CAIQUAN_BUYTIME&, Answer& a) {
    using Reply = STRUCT_NS_CAIQUAN_BUYTIMES_RESULT;
    STRUCT_NS_ACTIVITY_CAIQUAN_INFO& today = p.kept<Guessing>().today;
    const auto& opponents = CaiQuanXiaoHaoTableData::dataMap;
    // The price is read from the first row, so the empty table must be ruled out first. How many
    // purchases a day allows depends on his VIP level.
    if (opponents.empty() || today.purchases >= guessGame::purchasesPerDay(p.value(RV_VIP)) ||
        !pay(p, {ingots((*opponents.begin()).second->buyPrice)}, a))
        return a.refuse(Reply{.result = refused});
    // Raised only after the payment, and the reply carries the new number.
    a.reply(Reply{.purchases = ++today.purchases});
}

static void openBox(Player& p, const STRUCT_NCS_ROLE_CAIQUAN_GETBOXGIFT& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CAIQUAN_GETBOXGIFT_RTN;
    STRUCT_NS_ACTIVITY_CAIQUAN_INFO& today = p.kept<Guessing>().today;
    const CaiQuanBoxTableData* box = CaiQuanBoxTableData::getById(ask.box);
    // Wins are not spent by a box. With enough of them he can open several, each once until the
    // day is renewed.
    if (!box || today.wins < box->wins || std::ranges::count(today.claimedBoxes, ask.box)) return a.refuse(Reply{ask.box});
    today.claimedBoxes.push_back(ask.box);
    a.reply(Reply{ask.box, giveDrop(p, box->drop, a)});
}

static void open(Player&, const STRUCT_NC_OPENSHENJIANG_UI&, Answer& a) { a.reply(STRUCT_NS_OPENSHENJIANG{}); }

// The game counts by itself, until the next login or midnight.
static void tell(const Player& p, Answer& a) { a.push(p.kept<Guessing>().today); }
// Games, wins, purchases and opened boxes all go back to the start, and only then is the game
// told.
static void renew(Player& p, Answer& a) {
    p.kept<Guessing>() = {};
    tell(p, a);
}

ANSWERS(open, playOne, playSeveral, buyGames, openBox)
HOOKS(afterRoleSync(tell), onNewDay(renew))

}    // namespace server
