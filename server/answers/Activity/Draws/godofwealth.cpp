// The god of wealth: an offering in each turn, and more ingots in return. Of his three editions only one runs at a time, since
// the game knows one turn for all.
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/eventstate.h"
#include "server/events.h"
#include "server/payments.h"

namespace server {

namespace {

// One record serves all three editions, and the start of any of them resets it.
struct WealthTurns {
    int32_t turn = 1;
    int32_t recharged{};    // since the event began
    FIELDS(turn, recharged)
};

// The common form of a row, whichever of the three tables it comes from.
struct Turn {
    int32_t price, lowest, highest, vipLevel, recharge;
};

}    // namespace

KEPT(WealthTurns, "wealthTurns")

static void tell(const Player& p, const Run&, Answer& a) {
    const WealthTurns& his = p.kept<WealthTurns>();
    a.push(STRUCT_NS_ACTIVITY_GET_YAOCAISHEN_INFO{.turn = his.turn, .recharged = his.recharged});
}

// Empty when the table has no row for the turn, which is how the offerings come to an end after
// the last one.
template<class Row> static std::optional<Turn> turnIn(int32_t number) {
    const Row* row = Row::getById(number);
    if (!row) return {};
    Turn turn{row->price, row->lowerReturn, row->highestReturn, row->vipLevel, 0};
    // Not each table has a recharge column. Where it is missing the demand stays 0, which his
    // recharge meets from the start.
    if constexpr (requires { row->recharge; }) turn.recharge = row->recharge;
    return turn;
}

static std::optional<Turn> turnOf(const Player& p, int32_t event) {
    const int32_t turn = p.kept<WealthTurns>().turn;
    // Zero is turned away first, so that it cannot match an edition whose run has no event.
    if (event == 0) return {};
    if (event == runOf(p, EventType::GodOfWealth).event) return turnIn<CaiShenLaiLeTableData>(turn);
    if (event == runOf(p, EventType::GodOfWealthOpening).event) return turnIn<CaiShenLaiLeKaiFuTableData>(turn);
    if (event == runOf(p, EventType::GodOfWealthLimit).event) return turnIn<CaiShenLaiLeCostLimitTableData>(turn);
    return {};
}

static void offer(Player& p, const STRUCT_NCS_ACTIVITY_YAOCAISHEN& ask, Answer& a) {
    constexpr int32_t reels = 99999;
    const std::optional<Turn> turn = turnOf(p, ask.activityId);
    WealthTurns& his = p.kept<WealthTurns>();
    // The turn asked for must be the current one, so a request sent twice is refused the second
    // time: the first has already moved the turn on. Payment comes last, and a refusal costs
    // nothing.
    if (!turn || ask.turn != his.turn || p.value(RV_VIP) < turn->vipLevel || his.recharged < turn->recharge ||
        !pay(p, {ingots(turn->price)}, a))
        return a.refuse(STRUCT_NCS_ACTIVITY_YAOCAISHEN_RESULT{});
    // The return is held to 99999, however high the row goes.
    const int32_t amount = std::min(a.dice.between(turn->lowest, turn->highest), reels);
    // Raised before tell, so that the player is told the next turn and not the one just used.
    ++his.turn;
    give(p, {ingots(amount)}, a);
    tell(p, {}, a);
    a.reply(STRUCT_NCS_ACTIVITY_YAOCAISHEN_RESULT{amount});
}

static void begin(Player& p, const Run&, Answer&) { p.kept<WealthTurns>() = {}; }

static void countPayment(Player& p, const Payment& payment, Answer& a) {
    // Only the edition with a limit counts recharges. Payments during the other two leave the sum
    // as it is.
    if (!eventRuns(p, EventType::GodOfWealthLimit)) return;
    p.kept<WealthTurns>().recharged += payment.money;
    tell(p, {}, a);
}

ANSWERS(offer)
HOOKS(onRunBegins(EventType::GodOfWealth, begin), onRunBegins(EventType::GodOfWealthOpening, begin),
      onRunBegins(EventType::GodOfWealthLimit, begin), afterNotice(EventType::GodOfWealth, tell),
      afterNotice(EventType::GodOfWealthOpening, tell), afterNotice(EventType::GodOfWealthLimit, tell), onPaid(countPayment))

}    // namespace server
