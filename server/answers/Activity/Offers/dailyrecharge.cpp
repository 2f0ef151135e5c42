/*
 * Rewards each day on which a player's payments reach the event's goal, and adds a box after seven
 * such days. count adds payments to the day's sum, the two take functions pay on request, and end
 * delivers what was earned but left. The record moves to a new day through followDay, which
 * settles the old day first and so has to run before a payment is added.
 */
#include "server/answers/Activity/Offers/dailyrecharge.h"

#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "protocol/MessageId.h"
#include "protocol/rechargegifts.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"
#include "server/preview.h"

namespace server {

namespace {

// days and boxTaken last for the whole run, while sum, recharged and taken start anew in followDay
// whenever the day changes.
struct DailyRecharge {
    int32_t days{}, sum{};    // the sum is today's
    bool recharged{}, taken{}, boxTaken{};
    int32_t today{};    // which day of the run
    FIELDS(days, sum, recharged, taken, boxTaken, today)
};
constexpr int32_t daysForTheBox = 7;

}    // namespace

KEPT(DailyRecharge, "dailyRecharge")

static const ActivityTableData* eventOf(const Player& p) {
    return ActivityTableData::getById(runOf(p, EventType::DailyFirstRecharge).event);
}

// The rewards of the run's days follow each other.
static int32_t dropOf(const ActivityTableData* event, int32_t day) {
    // The list repeats when the run is longer: with three drops, day 2 takes index 2 and day 3
    // index 0 again. Without an event or drops the result is 0.
    return event && !event->timeHeroGift.empty() ? event->timeHeroGift[size_t(day) % event->timeHeroGift.size()] : 0;
}
static int32_t dropOfToday(const Player& p) { return dropOf(eventOf(p), runOf(p, EventType::DailyFirstRecharge).day()); }

static void tell(const Player& p, Answer& a) {
    if (!eventOf(p)) return;
    const DailyRecharge& his = p.kept<DailyRecharge>();
    STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_SEND_DATA state{
        .days = his.days, .recharged = his.recharged, .taken = his.taken, .rechargeSum = his.sum};
    state.boxTaken[0] = his.boxTaken;
    state.rewards = previewOf(dropOfToday(p));
    a.push(state);
    a.push(STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_SEND_BOXDATA{{eventOf(p)->prize}});
}
static void tellAtNotice(const Player& p, const Run&, Answer& a) { tell(p, a); }

static void begin(Player& p, const Run&, Answer&) { p.kept<DailyRecharge>() = {}; }

// Pays for his.today, the day the record stands at, because the run may have moved on by the time
// this is called.
static void endDay(Player& p, const Run& run, Answer& a) {
    DailyRecharge& his = p.kept<DailyRecharge>();
    if (his.recharged && !std::exchange(his.taken, true))
        deliverRest(p, run, {dropOf(ActivityTableData::getById(run.event), his.today)}, a);
}

static void end(Player& p, const Run& run, Answer& a) {
    endDay(p, run, a);
    DailyRecharge& his = p.kept<DailyRecharge>();
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    // The exchange comes last, so boxTaken is set only when the box is really due and sent.
    if (event && his.days >= daysForTheBox && !std::exchange(his.boxTaken, true)) deliverRest(p, run, {event->prize}, a);
}

// A payment can be reported while he is away, before the login that begins his new day.
static DailyRecharge& followDay(Player& p, Answer& a) {
    DailyRecharge& his = p.kept<DailyRecharge>();
    const Run run = runOf(p, EventType::DailyFirstRecharge);
    // A second call on the same day changes nothing, so a payment and the login may both come
    // through here.
    if (!run || his.today == run.day()) return his;
    // This must precede the resets below: endDay reads the old day and its flags, and an unclaimed
    // reward would be lost.
    endDay(p, run, a);
    his.today = run.day();
    his.sum = 0;
    his.recharged = his.taken = false;
    return his;
}
static void beginDay(Player& p, Answer& a) {
    followDay(p, a);
    tell(p, a);
}

// The game counts the day by itself when it hears of it.
static void count(Player& p, const Payment& payment, Answer& a) {
    const ActivityTableData* event = eventOf(p);
    if (!event) return;
    DailyRecharge& his = followDay(p, a);
    his.sum += payment.money;
    // Sent before recharged and days change. The game adds the day itself on FirstRechargeMade, so
    // a state that already included it would count it twice.
    tell(p, a);
    // With a goal of 60, payments of 30 and 40 make 30 and then 70: the second one counts the day,
    // and a third only raises the sum.
    if (his.recharged || his.sum < event->rechargeGoal) return;
    his.recharged = true;
    ++his.days;
    a.push(MessageId::FirstRechargeMade, None{});
}

void takeDailyRecharge(Player& p, Answer& a) {
    constexpr int32_t refused = 1;
    DailyRecharge& his = p.kept<DailyRecharge>();
    if (!eventOf(p) || !his.recharged || his.taken) return a.refuse(STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKE{refused});
    his.taken = true;
    giveDrop(p, dropOfToday(p), a);
    a.reply(STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKE{});
}

static void takeBox(Player& p, const STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOX& ask, Answer& a) {
    // There is a single box, number 0, the same that tell reports in boxTaken[0].
    constexpr int32_t refused = 1, lastBox = 0;
    DailyRecharge& his = p.kept<DailyRecharge>();
    if (!eventOf(p) || ask.box != lastBox || his.days < daysForTheBox || his.boxTaken)
        return a.refuse(STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOXRESULT{refused, ask.box});
    his.boxTaken = true;
    a.reply(STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOXRESULT{0, ask.box, giveDrop(p, eventOf(p)->prize, a)});
}

ANSWERS(takeBox)
HOOKS(onRunBegins(EventType::DailyFirstRecharge, begin), onRunEnds(EventType::DailyFirstRecharge, end),
      afterNotice(EventType::DailyFirstRecharge, tellAtNotice), onNewDay(beginDay), onPaid(count))

}    // namespace server
