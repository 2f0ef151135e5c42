// Happy points: a score that grows by the day and by recharging, and buys things; and socks with three gifts in each.
#include "protocol/happypoints.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/EventType.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

static constexpr int32_t moneyForASock = 30, sockDrop = 753150, refused = 1;

namespace {

struct HappyPoints {
    // Stays between 1 and 30: a full 30 means that nothing has been paid towards the next sock
    // yet.
    Activity_ScoreSocks state{.sockNumber = moneyForASock};    // that number is what the next sock lacks
    FIELDS(state)
};

}    // namespace

KEPT(HappyPoints, "happyPoints")

static int32_t setting(const char* name) { return CMakeConfigInt::GetValueToInt(name, 1); }

static void begin(Player& p, const Run&, Answer&) { p.kept<HappyPoints>() = {}; }

// Socks come for recharges, and so aren't lost.
static void end(Player& p, const Run& run, Answer& a) {
    // Makes a list with the sock's drop once for each unopened sock: three socks give three
    // entries. The parentheses matter, as braces would make a list of two numbers. The exchange
    // sets the count to 0, so that the same socks can't be opened later.
    deliverRest(p, run, std::vector<int32_t>(size_t(std::exchange(p.kept<HappyPoints>().state.socks, 0)), sockDrop), a);
}

static void tell(const Player& p, const Run&, Answer& a) {
    a.push(STRUCT_NS_ACTIVITY_SCORESOCKS_DATA{p.kept<HappyPoints>().state});
}

static void beginDay(Player& p, Answer& a) {
    const Run run = runOf(p, EventType::HappyPoints);
    if (!run) return;
    // Only the free score comes back each day. Score, socks and the counts of things taken last
    // for the whole run.
    p.kept<HappyPoints>().state.claimed = false;
    tell(p, run, a);
}

static void count(Player& p, const Payment& payment, Answer& a) {
    const Run run = runOf(p, EventType::HappyPoints);
    if (!run) return;
    Activity_ScoreSocks& his = p.kept<HappyPoints>().state;
    // What was already paid towards the next sock, plus this payment. If 10 were lacking and he
    // pays 50, this is 20 + 50 = 70: two socks, 10 left over, and 20 lacking for the next. An
    // exact multiple leaves 30 lacking, not 0.
    const int32_t money = moneyForASock - his.sockNumber + payment.money;
    his.score += payment.money * setting("SCORE_CHONGZHI_BASE");
    his.socks += money / moneyForASock;
    his.sockNumber = moneyForASock - money % moneyForASock;
    tell(p, run, a);
}

static void claim(Player& p, const STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE&, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE_RESULT;
    Activity_ScoreSocks& his = p.kept<HappyPoints>().state;
    // The event is tested first, so the flag isn't touched while nothing runs. The exchange tests
    // and sets it in one step: the first claim of a day finds false and goes on, the next finds
    // true and is refused.
    if (!eventRuns(p, EventType::HappyPoints) || std::exchange(his.claimed, true)) return a.refuse(Reply{refused});
    his.score += setting("SCORE_FREE");
    a.reply(Reply{0, his});
}

static void openSock(Player& p, const STRUCT_NCS_ACTIVITY_SCORESOCKS_OPENSOCKS&, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_SCORESOCKS_OPENSOCKS_RESULT;
    Activity_ScoreSocks& his = p.kept<HappyPoints>().state;
    if (!eventRuns(p, EventType::HappyPoints) || his.socks < 1) return a.refuse(Reply{refused});
    // The sock is gone before its gifts are drawn, and the reply below already shows the lower
    // number.
    --his.socks;
    const Rewards gifts = giveDrop(p, sockDrop, a);
    a.reply(Reply{0, his, gifts});
}

static void exchange(Player& p, const STRUCT_NCS_ACTIVITY_SCORESOCKS_EXCHANGE& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_SCORESOCKS_EXCHANGE_RESULT;
    Activity_ScoreSocks& his = p.kept<HappyPoints>().state;
    const auto* row = ActivityChongZhiScoreTableData::getById(ask.entryId);
    // The row is tested before its fields are used. Each request buys one entry, so both score and
    // limit are compared for a single purchase.
    if (!eventRuns(p, EventType::HappyPoints) || !row || his.score < row->cost || his.taken[row->id] >= row->limit)
        return a.refuse(Reply{refused});
    his.score -= row->cost;
    ++his.taken[row->id];
    give(p, {items(row->item, row->count)}, a);
    a.reply(Reply{0, row->id, 0, his});
}

ANSWERS(claim, openSock, exchange)
HOOKS(onRunBegins(EventType::HappyPoints, begin), onRunEnds(EventType::HappyPoints, end),
      afterNotice(EventType::HappyPoints, tell), onNewDay(beginDay), onPaid(count))

}    // namespace server
