// The common fund: for a week everybody's recharges fill one pot, and each buys shares. The fuller the pot, the more a share is
// worth. In the four weeks after it, each Monday brings a quarter of what the shares have become.
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FundRules.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/fund.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

namespace {

// Of a zone.
struct FundPot {
    int32_t paid{};      // by players
    int32_t closed{};    // all that was in it at the end of its week
    FIELDS(paid, closed)
};

struct FundShares {
    int32_t money{};
    int32_t level{};    // the last whose free shares he took
    FIELDS(money, level)
};

struct FundClaims {
    int32_t worth{}, taken{};
    FIELDS(worth, taken)
};

}    // namespace

KEPT(FundPot, "fundPot")
KEPT(FundShares, "fundShares")
KEPT(FundClaims, "fundClaims")

static constexpr int32_t weeks = 4, refused = 1;

// ---- The pot. Rivals add to it every few seconds, so that it passes its last level on the last day.

static int32_t potAt(const World& world, const Run& run, int32_t time) {
    constexpr int32_t pause = 5, byRivals = 38;
    // What the rivals add is worked out from the time and isn't stored. With 1000 paid by players,
    // 12 seconds after the beginning make 12 / 5 = 2 whole steps, so the pot is 1000 + 2 * 38 =
    // 1076. The max keeps a time before the beginning from taking anything away.
    return world.kept<FundPot>().paid + std::max(time - run.begin, 0) / pause * byRivals;
}

static int32_t potOf(const World& world) {
    const Run run = runOf(world, EventType::Fund);
    // Once the run is over the pot must stand still, since beginClaims values the shares by it; so
    // the stored sum takes the place of the clock.
    return run ? potAt(world, run, now()) : world.kept<FundPot>().closed;
}

static void beginPot(const Run&, Answer& a) { a.world.kept<FundPot>() = {}; }
static void closePot(const Run& run, Answer& a) {
    // The end may be handled late. The min stops the rivals at the end of the run all the same.
    a.world.kept<FundPot>().closed = potAt(a.world, run, std::min(now(), run.end()));
}

// ---- Shares

static int32_t bought(const FundShares& his) {
    // At least 1, because a setting of 0 would divide by zero below.
    const int32_t price = std::max(CMakeConfigInt::GetValueToInt("activity_jijin_chongzhi_ratio"), 1);
    // The whole sum is divided, so small payments add up: at a price of 10, payments of 25 and
    // then 5 make 2 shares and then 3. Money beyond the cap still goes into the pot.
    return std::min(his.money / price, CMakeConfigInt::GetValueToInt("activity_jijin_chongzhi_max_jijin_count"));
}

static void beginShares(Player& p, const Run&, Answer&) { p.kept<FundShares>() = {}; }

static void count(Player& p, const Payment& payment, Answer&) {
    if (!eventRuns(p, EventType::Fund)) return;
    p.kept<FundShares>().money += payment.money;
    p.worldToChange().kept<FundPot>().paid += payment.money;
}

static STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_REQ_TOTLE_JIJIN_RESPONSE stateOf(const Player& p) {
    const FundShares& his = p.kept<FundShares>();
    return {0, potOf(p.world), bought(his), his.level};
}

static void tell(const Player& p, const STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_REQ_TOTLE_JIJIN_REQUEST&, Answer& a) {
    if (!eventRuns(p, EventType::Fund)) return a.refuse(STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_REQ_TOTLE_JIJIN_RESPONSE{refused});
    a.reply(stateOf(p));
}
static void tellAtNotice(const Player& p, const Run&, Answer& a) { a.push(stateOf(p)); }

// His game doesn't see the pot grow: it hears when new free shares wait.
static void tellFreeShares(Answer& a) {
    const int32_t level = getJijinFreeTableDataByJijinNum(potOf(a.world)).id;
    // Nobody is marked as told, so the push comes again with each call until he has taken the
    // levels that the pot has reached.
    for (const Player* p : a.world.online())
        if (eventRuns(*p, EventType::Fund) && level > p->kept<FundShares>().level) a.to(*p).push(stateOf(*p));
}

static void takeFreeShares(Player& p, const STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_GET_JIJIN_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_GET_JIJIN_RESPONSE;
    FundShares& his = p.kept<FundShares>();
    const auto* level = JiJinChongZhiFreeTableData::getById(ask.level);
    // Levels are taken one by one: after level 2 only 3 is accepted, so none is skipped or taken
    // twice. The row must be tested before its fund is read.
    if (!eventRuns(p, EventType::Fund) || !level || ask.level != his.level + 1 || potOf(p.world) < level->fund)
        return a.refuse(Reply{refused});
    his.level = ask.level;
    a.reply(Reply{0, his.level});
}

// ---- The weeks after it

static bool isOwed(const Player& p) {
    const FundShares& shares = p.kept<FundShares>();
    const FundClaims& claims = p.kept<FundClaims>();
    // He is owed something at two stages: while beginClaims hasn't yet turned his shares into a
    // worth, and after that until the worth is paid out.
    return bought(shares) + freeFundShares(shares.level) > 0 || claims.worth > claims.taken;
}

static void beginClaims(Player& p, const Run&, Answer&) {
    // The shares are emptied as they are read, so they can't be turned into a worth twice.
    const FundShares his = std::exchange(p.kept<FundShares>(), {});
    const int32_t multiplier = std::max(getJijinFreeTableDataByJijinNum(potOf(p.world)).multiplier, 1);
    // With 10 shares bought, 5 free and a multiplier of 3 the worth is 45. What he has taken isn't
    // named and starts at 0.
    p.kept<FundClaims>() = {(bought(his) + freeFundShares(his.level)) * multiplier};
}

// The week in which the run begins counts as the first, and after the fourth the number stays at
// 4.
static int32_t weeksBegun(const Run& run) { return std::clamp(weekOf(now()) - weekOf(run.begin) + 1, 0, weeks); }

static STRUCT_NS_ACTIVITY_JIJIN_LINGQU_PUSH_DATA claimsOf(const Player& p, const Run& run) {
    const FundClaims& his = p.kept<FundClaims>();
    const int32_t begun = weeksBegun(run);
    // The first number is all that is due so far less what he took, so missed weeks add up. A
    // worth of 45 comes to 11, 22, 33 and 45 over the weeks; multiplying before dividing puts the
    // rounded-off rest into the last one.
    return {his.worth * begun / weeks - his.taken, his.worth / weeks, weeks - begun};
}

static void tellClaims(const Player& p, const Run& run, Answer& a) { a.push(claimsOf(p, run)); }
static void beginWeek(Player& p, Answer& a) {
    if (const Run run = runOf(p, EventType::FundClaim)) tellClaims(p, run, a);
}

static void takeWeek(Player& p, const STRUCT_NCS_ACTIVITY_JIJIN_LINGQU_GET_JIJIN_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_JIJIN_LINGQU_GET_JIJIN_RESPONSE;
    const Run run = runOf(p, EventType::FundClaim);
    const int32_t due = run ? claimsOf(p, run).claimable : 0;
    if (due <= 0) return a.refuse(Reply{refused});
    p.kept<FundClaims>().taken += due;
    give(p, {ingots(due)}, a);
    a.reply(Reply{});
}

static void endClaims(Player& p, const Run& run, Answer& a) {
    FundClaims& his = p.kept<FundClaims>();
    // The exchange returns the old taken and sets it to the worth: 45 with 22 taken leaves 23, and
    // after that no claim is open.
    deliverRest(p, run, {ingots(his.worth - std::exchange(his.taken, his.worth))}, a);
}

ANSWERS(tell, takeFreeShares, takeWeek)
HOOKS(onZoneRunBegins(EventType::Fund, beginPot), onZoneRunEnds(EventType::Fund, closePot),
      onRunBegins(EventType::Fund, beginShares), afterNotice(EventType::Fund, tellAtNotice), onPaid(count),
      onRunBegins(EventType::FundClaim, beginClaims), onRunEnds(EventType::FundClaim, endClaims),
      afterNotice(EventType::FundClaim, tellClaims), onlyFor(EventType::FundClaim, isOwed), onNewWeek(beginWeek),
      everyWhileOn(10min, tellFreeShares))

}    // namespace server
