// The holiday wheel: a spin a day for who was active enough, until each prize is won. Whoever recharges gets the day's again.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "protocol/holidayroll.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"
#include "server/tasks.h"

namespace server {

namespace {

struct HolidayWheel {
    std::vector<int32_t> won;    // places from 0, the latest last
    int32_t wonOn{};             // the day of the latest one
    bool again{};                // and it was taken twice
    int32_t paidOn{}, paid{};    // the day, and how much
    FIELDS(won, wonOn, again, paidOn, paid)

    bool wonToday() const { return !won.empty() && wonOn == today(); }
    int32_t paidToday() const { return paidOn == today() ? paid : 0; }
};

enum DayState : int32_t { MaySpin, HasSpun, IsOver };
constexpr int32_t refused = 1;

}    // namespace

KEPT(HolidayWheel, "holidayWheel")

// ---- The table has item, count and mark of each prize; and the activity that a spin needs, with the price of each second take.

static const ActivityTableData* eventOf(const Player& p) {
    return ActivityTableData::getById(runOf(p, EventType::HolidayRoll).event);
}
static int32_t needed(const ActivityTableData& event) { return event.values.empty() ? 0 : event.values[0]; }
static int32_t againCost(const ActivityTableData& event, size_t place) {
    return place + 1 < event.values.size() ? event.values[place + 1] : 0;
}
static Amount prizeAt(const ActivityTableData& event, int32_t place) {
    const auto& [item, count, mark] = event.holidayExchanges[size_t(place)].numbers;
    return items(item, count);
}

static DayState dayStateOf(const Player& p, const ActivityTableData& event) {
    const HolidayWheel& his = p.kept<HolidayWheel>();
    if (his.wonToday() && !his.again) return HasSpun;
    return his.wonToday() || his.won.size() >= event.holidayExchanges.size() ? IsOver : MaySpin;
}

// ---- Answers

static void open(const Player& p, const NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_REQUEST&, Answer& a) {
    const ActivityTableData* event = eventOf(p);
    if (!event) return a.reply(NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_RESPONSE{.result = refused});
    const HolidayWheel& his = p.kept<HolidayWheel>();
    NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_RESPONSE wheel{
        .dayState = dayStateOf(p, *event), .recharged = his.paidToday(), .spinCost = needed(*event)};
    for (const auto& [prize] : event->holidayExchanges)
        wheel.prizes.push_back({prize[0], prize[1], prize[2], 0, againCost(*event, wheel.prizes.size())});
    for (const int32_t place : his.won) wheel.prizes.at(size_t(place)).state = his.wonToday() && place == his.won.back() ? 2 : 1;
    a.reply(wheel);
}

static bool maySpin(const Player& p, const ActivityTableData& event) {
    return dayStateOf(p, event) == MaySpin && p.role().boxAchievements.liveness >= needed(event);
}

static void spin(Player& p, const NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_REQUEST&, Answer& a) {
    const ActivityTableData* event = eventOf(p);
    if (!event || !maySpin(p, *event)) return a.refuse(NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_RESPONSE{.result = refused});
    HolidayWheel& his = p.kept<HolidayWheel>();
    std::vector<int32_t> left;
    for (int32_t place = 0; place < std::ssize(event->holidayExchanges); ++place)
        if (!std::ranges::count(his.won, place)) left.push_back(place);
    const int32_t place = a.dice.oneOf(left);
    his.won.push_back(place);
    his.wonOn = today();
    his.again = false;
    a.reply(NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_RESPONSE{
        .position = place + 1, .rewards = give(p, {prizeAt(*event, place)}, a), .dayState = dayStateOf(p, *event)});
}

static void takeAgain(Player& p, const NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_REQUEST&, Answer& a) {
    const ActivityTableData* event = eventOf(p);
    HolidayWheel& his = p.kept<HolidayWheel>();
    if (!event || dayStateOf(p, *event) != HasSpun || his.paidToday() < againCost(*event, size_t(his.won.back())))
        return a.refuse(NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_RESPONSE{.result = refused});
    his.again = true;
    a.reply(NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_RESPONSE{.rewards = give(p, {prizeAt(*event, his.won.back())}, a),
                                                         .dayState = dayStateOf(p, *event)});
}

// ---- What it hears

static void begin(Player& p, const Run&, Answer&) { p.kept<HolidayWheel>() = {}; }

// The second take that he has paid for on the day of his last spin.
static void end(Player& p, const Run& run, Answer& a) {
    const ActivityTableData& event = *ActivityTableData::getById(run.event);
    HolidayWheel& his = p.kept<HolidayWheel>();
    if (his.won.empty() || his.again || his.paidOn != his.wonOn || his.paid < againCost(event, size_t(his.won.back()))) return;
    his.again = true;
    deliverRest(p, run, {prizeAt(event, his.won.back())}, a);
}
static void endDay(Player& p, Answer& a) {
    if (const Run run = runOf(p, EventType::HolidayRoll); run && !p.kept<HolidayWheel>().wonToday()) end(p, run, a);
}

// A payment can be reported while he is away, before the login that begins his new day.
static void count(Player& p, const Payment& payment, Answer& a) {
    endDay(p, a);
    HolidayWheel& his = p.kept<HolidayWheel>();
    his.paid = his.paidToday() + payment.money;
    his.paidOn = today();
}

static void tell(const Player& p, const Run&, Answer& a) {
    if (const ActivityTableData* event = eventOf(p)) a.push(NCS_ACTIVITY_HOLIDAY_ROLL_REDDOT_RESPONSE{maySpin(p, *event)});
}
static void tellNow(const Player& p, Answer& a) {
    if (const Run run = runOf(p, EventType::HolidayRoll)) tell(p, run, a);
}
static void beginDay(Player& p, Answer& a) {
    endDay(p, a);
    tellNow(p, a);
}
static void taskClaimed(Player& p, const AchievementTableData&, Answer& a) { tellNow(p, a); }    // he may have done enough now

ANSWERS(open, spin, takeAgain)
HOOKS(onRunBegins(EventType::HolidayRoll, begin), onRunEnds(EventType::HolidayRoll, end),
      afterNotice(EventType::HolidayRoll, tell), onNewDay(beginDay), onPaid(count), onTaskClaimed(taskClaimed))

}    // namespace server
