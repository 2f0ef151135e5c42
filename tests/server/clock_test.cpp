// The server's time, and the orders that move it.
#include "server/Clock.h"

#include "Classes/public/MallRules.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/RoleAssist.h"
#include "base/Files.h"
#include "protocol/celebration.h"
#include "protocol/event.h"
#include "protocol/login.h"
#include "protocol/role.h"
#include "server/Store.h"
#include "server/goods.h"
#include "server/weaponscore.h"
#include "tests/Berlin.h"
#include "tests/FullDisk.h"
#include "tests/OnServer.h"
#include "tests/Travels.h"

#include <numeric>

namespace server {
namespace {

// Tests how the server's calendar follows a machine's clock that jumps, runs wrong, changes its
// time zone or meets a full disk. Hooks registered here note what happens in global lists, and in
// records that are saved with the world and its players. A test moves time with wait, restart or
// the order skip, and compares the notes with what was due. Since the globals outlive a test, the
// fixture clears the notes when it starts, and a test that uses hours or midnightsFail resets them
// itself.
constexpr int32_t hour = 3600, day = 24 * hour;

std::vector<std::string> happened;    // with the day and hour of the server's time, the test's Wednesday being day 0

// The hour is cut and not rounded, so 13:59 on the first day is noted as 0/13.
void note(const std::string& what) {
    constexpr int32_t wednesday = 737;
    happened.push_back(format("%s %d/%d", what, today() - wednesday, (now() - timeOn(today())) / hour));
}

// The phases count from Monday, 0:00: the fight begins on Wednesday at 20:00 and the rest on
// Friday at midnight. A test that starts on Wednesday at 10:00 therefore meets both within two
// days.
const Mode joust{"joust", Days(7), {{"signup", 0h, 1}, {"fight", Days(2) + 20h, 2}, {"rest", Days(4), 0}}};
constexpr int64_t unlucky = 13;
const Alarm herald{"herald", [](int64_t key, Answer&) {
                       // This throws before the note, so an unlucky alarm leaves a fault and no
                       // trace in the list.
                       if (key == unlucky) throw std::runtime_error("a bad omen");
                       note(format("alarm%d", key));
                   }};

// Counts the fights that ended. It is kept with the world, so a restart shows whether one was paid
// twice or lost.
struct Pay {
    int32_t fights{};
    FIELDS(fights)
};
KEPT(Pay, "pay")

void phaseChanged(const Period& ended, const Period& begun, Answer& a) {
    note(format("%s>%s", ended.name, begun.name));
    // Paid when the fight ends and not when it begins, so one that is still running counts
    // nothing.
    if (ended.is("fight")) a.world.kept<Pay>().fights++;
}

// A midnight is noted by the zone and by all its players; what happens at the blot never lasts.
struct Diary {
    std::vector<int32_t> days;
    FIELDS(days)
};
// The same record is kept twice, once for the world and once for each player, and the tests
// compare both with the calendar.
KEPT(Diary, "diary")
const Mode diary{"diary", 24h, {{"page", 0h}, {"blot", 13h + 7min}}};
void writeDiary(const Period&, const Period& begun, Answer& a) {
    a.world.kept<Diary>().days.push_back(today());
    for (Player* p : a.world.accounts()) p->kept<Diary>().days.push_back(today());
    // The day has been written by now, a second time after the page at midnight. undo has to take
    // it back from the world and from the players; otherwise each day would stand there twice.
    if (begun.is("blot")) a.undo();
}

std::vector<int32_t> hours;    // of the world

// Switches the failing hook on. A test that sets it has to clear it again, or later midnights fail
// too.
bool midnightsFail = false;
void failAtMidnight(Player& p, Answer& a) {
    if (!midnightsFail) return;
    // The goods are given before the throw, so that a test can see whether they are taken back.
    give(p, {silver(7), inBag(98, 7)}, a);
    throw std::runtime_error("a bad dream");
}

// The two repeating hooks differ in what they make up for: of several missed repeats only the
// latest is noted, while the hourly one runs for each hour, also for those when the server was
// off.
HOOKS(onNewDay(failAtMidnight), onPhase(joust, phaseChanged), onPhase(diary, writeDiary),
      everyWhileOn(6h, [](Answer&) { note("repeat"); }), everyAlsoWhileOff(1h, [](Answer&) { hours.push_back(now()); }),
      onNewDay([](Player&, Answer&) { note("day"); }), onNewWeek([](Player&, Answer&) { note("week"); }),
      onNewMonth([](Player&, Answer&) { note("month"); }), onZoneNewWeek([](Answer&) { note("zoneweek"); }),
      onLogout([](Player&, Answer&) { note("logout"); }))

struct Time : OnServer {
    using Notes = std::vector<std::string>;
    // Fetching the line creates the player, whose first day leaves notes. They are dropped, so
    // that a test sees only what it causes.
    Time() {
        line("comrade");
        happened.clear();
    }
    // Empties the list as well, so each comparison covers what happened since the last one.
    Notes take() { return std::exchange(happened, {}); }
    int32_t fightsPaid() {
        int32_t fights = 0;
        server().happen([&](Answer& a) { fights = a.world.kept<Pay>().fights; });
        return fights;
    }
};

TEST_F(Time, AJumpTellsEverythingInOrderAndTheTimeBeforeIt) {
    BareLine& player = line("comrade");
    const int32_t start = int32_t(nowSeconds());
    server().happen([](Answer& a) {
        herald.set(a.world, 1, now() + day + hour);
        herald.set(a.world, 2, now() + 5);
        // Setting a key again moves its alarm: number 2 rings at 13 o'clock, three hours after
        // ten, and not after five seconds. Number 3 is cancelled and must not appear below.
        herald.set(a.world, 2, now() + 3 * hour);
        herald.set(a.world, 3, now() + 5);
        herald.cancel(a.world, 3);
    });
    player.forget();
    order("skip 5d");
    EXPECT_EQ(take(), (Notes{"alarm2 0/13", "signup>fight 0/20", "day 1/0", "alarm1 1/11", "day 2/0", "fight>rest 2/0", "day 3/0",
                             "day 4/0", "zoneweek 5/0", "day 5/0", "week 5/0", "rest>signup 5/0", "repeat 5/8"}));
    // His game reckons with it what is told to be so many seconds away.
    int midnights = 0;
    const std::vector<uint32_t> ids = player.ids({STRUCT_NCS_ROLE_PFOOF_TIME_RESULT::message_id_, 5000474});
    const auto times = player.heard<STRUCT_NCS_ROLE_PFOOF_TIME_RESULT>();
    // Walks through both kinds of message in the order in which they came. At each midnight the
    // time told last must be that very midnight, the first being 14 hours after the start at ten.
    // If no time had been told yet, at() would throw.
    for (size_t i = 0, told = 0; i < ids.size(); ++i)
        if (ids[i] != 5000474) ++told;
        else EXPECT_EQ(times.at(told - 1).time, start + 14 * hour + midnights++ * day);
    EXPECT_EQ(midnights, 5);
    EXPECT_EQ(times.back().time, start + 5 * day);

    restart();    // the offset stays, and nothing that was paid happens again
    EXPECT_EQ(line("comrade").ask<STRUCT_NCS_ROLE_PFOOF_TIME_RESULT>(STRUCT_NCS_ROLE_PFOOF_TIME{}).time, start + 5 * day);
    EXPECT_EQ(fightsPaid(), 1);
}

TEST_F(Time, WhatFailsTakesNothingFromTheOthers) {
    const auto owned = [&] {
        int64_t sum = 0;
        line("comrade").happen([&](Player& p, Answer&) { sum = held(p, silver(0)) + held(p, inBag(98, 0)); });
        return sum;
    };
    const int64_t before = owned();
    server().happen([](Answer& a) { herald.set(a.world, unlucky, now() + hour); });
    midnightsFail = true;
    order("skip 2d");
    EXPECT_EQ(fightsPaid(), 1) << "on a midnight";
    EXPECT_EQ(owned(), before);
    // Two midnights and the unlucky alarm make three faults. Each is undone on its own, so the
    // fight that ended on one of these midnights is paid all the same.
    EXPECT_EQ(server().faults().size(), 3u);
    restart(day);
    EXPECT_GT(line("comrade").last<STRUCT_NS_ROLE_SELF_SYNC>().base.values.size(), 0u) << "he can still log in";
    EXPECT_EQ(owned(), before);
    // The restarted server counts from zero, and one new day has failed since.
    EXPECT_EQ(server().faults().size(), 1u);
    midnightsFail = false;
}

TEST_F(Time, WhatTheDiskRefusesFallsDueAgain) {
    {
        // The disk is full only inside these braces. The end of the fight can't be saved there, so
        // it has to happen again afterwards, and still count once.
        const FullDisk full;
        wait(5.0 * day);
    }
    EXPECT_TRUE(log.has("can't save"));
    EXPECT_EQ(fightsPaid(), 1);
}

TEST_F(Time, GoesOnWhenTheMachinesClockIsSetBack) {
    wait(2 * day);
    // The machine goes back two days but the calendar stays on day 2, so the next midnight is that
    // of day 3.
    restart(-2.0 * day);
    line("comrade");
    take();
    wait(day);
    EXPECT_EQ(take(), (Notes{"day 3/0", "repeat 3/8"}));
}

TEST_F(Time, EachHourOfTheWorldPassesOnce) {
    const int32_t start = int32_t(nowSeconds());
    hours.clear();
    Travels travels;
    for (const int zone : {8, 9, 0, 8}) {
        travels.to(zone);
        restart(10.0 * hour);
    }
    wait(5 * hour);
    order("skip 20h");
    std::vector<int32_t> each;
    // Four restarts of 10 hours, then 5 and 20, make 65 hours. The list starts one hour after the
    // start and ends with hour 65.
    for (int32_t time = start; time < start + 65 * hour;) each.push_back(time += hour);
    EXPECT_EQ(hours, each);
}

// At home it is Wednesday, 23:30.
TEST_F(Time, EachMidnightComesOnceOnAJourney) {
    const auto days = [&] {
        // Fetching the line after a restart brings the player back, which is when his new day
        // begins.
        line("comrade");
        const Notes notes = take();
        return std::ranges::count_if(notes, [](const std::string& note) { return note.starts_with("day "); });
    };
    wait(13.5 * hour);
    EXPECT_EQ(days(), 0);
    Travels travels;
    travels.to(9);
    restart();
    EXPECT_EQ(days(), 1) << "an hour further east Thursday has begun";
    travels.to(-5);
    restart();
    EXPECT_EQ(days(), 0) << "in New York it is Wednesday morning";
    // It was 10:30 on Wednesday there, so now it is 0:30 on Thursday. He has had that day in the
    // east, and it must not come again.
    wait(14.0 * hour);
    EXPECT_EQ(days(), 0) << "there Thursday begins, too";
    order("skip 10h");
    restart();
    // From 10:30 on Thursday this leads to 0:30 on Friday, a day that he hasn't had.
    wait(14.0 * hour);
    EXPECT_EQ(days(), 1);
    travels.to(8);
    restart();
    EXPECT_EQ(days(), 0);
    wait(12.0 * hour);
    EXPECT_EQ(days(), 1);
}

// He goes on before the calendar has moved again.
TEST_F(Time, AWandererMissesAndRepeatsNoDay) {
    Travels travels;
    for (const int zone : {-10, -12, 3, 14, -5, 9, 8}) {
        travels.to(zone);
        restart(7.0 * hour);
        line("comrade");
    }
    wait(2.0 * day);
    line("comrade").happen([](const Player& p, Answer&) {
        const std::vector<int32_t>& days = p.kept<Diary>().days;
        // The expected list counts up by one from his first day, so a missed day and a repeated
        // one both show as a difference.
        std::vector<int32_t> each(days.size());
        std::iota(each.begin(), each.end(), days.at(0));
        EXPECT_EQ(days, each);
        EXPECT_EQ(days.back(), today());
    });
}

// A clock that was a year ahead for a day, and that of a machine which woke up in the past.
TEST_F(Time, AWrongClockCostsNobodyHisFirstDays) {
    // The age is reckoned from the opening day that the player is told, and not from the calendar
    // alone, since a jump may move both.
    const auto age = [&] {
        int32_t days = 0;
        const int32_t opening = line("lady").last<STRUCT_NS_ROLE_OPEN_SERVER_TIME>().time;
        line("lady").happen([&](const Player&, Answer&) { days = today() - dayOf(opening); });
        return days;
    };
    const auto came = [&] { return line("lady").last<STRUCT_NS_ROLE_SELF_SYNC>().base.createTime; };
    wait(2 * day);
    const int32_t firstDay = came();
    EXPECT_EQ(age(), 0);
    wait(day);
    restart(365.0 * day);
    // The wrong year moves the calendar but not his age: he has seen one day pass and is on day 1,
    // not 366.
    EXPECT_EQ(age(), 1);
    wait(day);
    restart(-365.0 * day);
    EXPECT_EQ(age(), 2);
    wait(day);
    EXPECT_EQ(age(), 3);
    wait(-100.0 * day);    // while it runs
    take();
    wait(day);
    // The days are 2 + 1 + 365 + 1 + 1 + 1 = 371. The year ahead stays in the calendar, and the
    // two jumps back take nothing from it.
    EXPECT_EQ(take().front(), "day 371/0");
    EXPECT_EQ(age(), 4);

    restart(10.0 * day);    // he was really away
    EXPECT_EQ(age(), 14);
    EXPECT_EQ(came(), firstDay);
}

// The machine slept, or its clock was set right, while he played: his feast of the first days doesn't begin anew.
TEST_F(Time, NoGiftOfTheFirstDaysComesTwiceThroughAJump) {
    // Tries all seven days of the feast and counts those that give something, so it finds a gift
    // whichever day the server thinks it is.
    const auto gifts = [&] {
        size_t taken = 0;
        for (int32_t feastDay = 1; feastDay <= 7; ++feastDay) {
            using Reply = STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT_RTN;
            taken += !line("lady").ask<Reply>(STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT{feastDay}).rewards.empty();
        }
        return taken;
    };
    EXPECT_EQ(gifts(), 1u);
    take();
    wait(60.0 * day);
    EXPECT_EQ(gifts(), 0u);
    const auto isNewDay = [](const std::string& note) { return note.starts_with("day "); };
    EXPECT_EQ(std::ranges::count_if(take(), isNewDay), 1) << "as if he had been away";
    wait(day);
    // The feast goes on with its next gift, one for the next day, instead of starting again or
    // being over.
    EXPECT_EQ(gifts(), 1u);
}

// Whatever a date that was once far ahead makes up for, he has been away.
TEST_F(Time, SixWeeksAwayEndOnAnotherDay) {
    const auto date = [&] {
        int32_t found = 0;
        line("comrade").happen([&](const Player&, Answer&) { found = today(); });
        return found;
    };
    // The 20 hours on top lead from ten in the morning to six, so the calendar isn't ahead by
    // whole days.
    const double ahead = 365. * day + 20 * hour;
    restart(ahead);
    date();
    wait(-ahead);    // it is set right, and time goes on from there
    wait(hour);
    const int32_t before = date();
    // The calendar is ahead by far more than 42 days and could swallow them all. It must still
    // move on by a day at least.
    restart(42. * day);
    EXPECT_GT(date(), before);
}

TEST_F(Time, AClockThatWasDecadesBehindTakesNobodyToTheEndOfTheCalendar) {
    const auto date = [&] {
        int32_t found = 0;
        line("lady").happen([&](const Player&, Answer&) { found = today(); });
        return found;
    };
    const int32_t before = date();
    const double behind = double(nowSeconds());
    // Sets the machine to second 0 of its time. The calendar keeps its date and doesn't follow.
    restart(-behind);
    EXPECT_EQ(date(), before);
    wait(behind + 2.0 * day);
    EXPECT_EQ(date(), before + 2);
    restart(day);
    EXPECT_EQ(date(), before + 3);

    wait(3. * day);    // set by hand, to a date that is still to come
    restart(-1003. * day);
    // Two days, one and three have passed by now; the jump back by 1003 days adds none.
    EXPECT_EQ(date(), before + 6);
    wait(1000. * day);
    // The thousand days only bring the clock back to a date that the calendar has passed already,
    // so they count as a single new day.
    EXPECT_EQ(date(), before + 7);
}

// ---- A machine whose clock is wrong for the first hour, until the network sets it right.

struct Boot {
    // off is how long the machine was really off; ahead is how wrong its clock is when it starts,
    // below zero if it is behind.
    double off, ahead;    // hours
};

struct WrongClock {
    const char* name;
    std::vector<Boot> boots;
    double left;    // the hours that the calendar is ahead in the end
    // The default moves nothing, so that the test can give the order in any case.
    const char* order = "skip 0s";
};
// GoogleTest finds this by its name and prints a failing row by its name instead of its bytes.
void PrintTo(const WrongClock& clock, std::ostream* out) { *out << clock.name; }

// In the table below times are in hours, so days is 24 here, while hour and day above are in
// seconds.
constexpr double days = 24, decades = -490000, night = 10;
const std::vector<Boot> twenty(20, {night, -200 * days});

std::vector<Boot> after(std::vector<Boot> first, const std::vector<Boot>& then) {
    first.insert(first.end(), then.begin(), then.end());
    return first;
}

// A night of 10 hours absorbs the 8 that the calendar is ahead, and 0 are left; a pause of 5 is
// too short, and all 8 stay. Of 60 days away after a year ahead, one moves the calendar and 59 are
// absorbed: 365 - 59 = 306. What was skipped by order isn't absorbed: 5 days are 120 hours.
const WrongClock wrongClocks[] = {
    {"EightHoursAheadEachMorning", {{night, 8}, {night, 8}, {night, 8}}, 8},
    {"OnlyOnce", {{night, 8}, {night, 0}}, 0},
    {"AShortPause", {{night, 8}, {5, 0}}, 8},
    {"AShortPauseAndANight", {{night, 8}, {5, 0}, {night, 0}}, 0},
    {"MonthsBehindEachTime", twenty, 0},
    {"MonthsBehindAfterAYearAhead", after({{night, 365 * days}}, twenty), 365 * days},
    {"HoursBehindAfterHoursAhead", {{night, 8}, {1, -8}, {1, -8}}, 8},
    {"HoursAheadAfterAYearAhead", {{night, 365 * days}, {night, 8}, {night, 8}, {night, 0}}, 365 * days},
    {"MonthsAwayAfterAYearAhead", {{night, 365 * days}, {60 * days, 0}}, 306 * days},
    {"DecadesBehind", {{night, decades}, {night, decades}}, 0},
    {"DecadesBehindWhileItIsAhead", {{night, 8}, {1, decades}}, 8},
    {"AnImpossibleYear", {{night, 4000 * days}, {night, 4000 * days}, {night, 0}}, 0},
    {"TenYearsLater", {{night, 10 * 365 * days}}, 0},
    {"ACenturyLater", {{night, 100 * 365 * days}}, 0},
    {"AnImpossibleYearWhileItIsAhead", {{night, 8}, {1, 4000 * days}}, 7},
    {"WhatWasSkippedStays", {{night, 8}, {night, 4000 * days}, {night, decades}, {night, 0}}, 120, "skip 5d"},
};

class WrongClocks : public Time, public testing::WithParamInterface<WrongClock> {};

TEST_P(WrongClocks, ArePassingAndTimeAlwaysGoesOn) {
    int64_t last = 0;
    const auto time = [&] {
        line("comrade").happen([&](const Player&, Answer&) { last = now(); });
        return last;
    };
    order(GetParam().order);
    time();
    for (const Boot& boot : GetParam().boots) {
        int64_t before = last;
        // The machine wakes after off hours with a clock that is wrong by ahead hours. The
        // calendar may stand or jump, but not go back.
        restart((boot.off + boot.ahead) * hour);
        EXPECT_GE(time(), before);
        before = last;
        wait(hour);
        EXPECT_EQ(time(), before + hour);
        // The network corrects the clock while the server runs. After that as before, an hour of
        // waiting must move the calendar by exactly an hour.
        wait(-boot.ahead * hour);
        EXPECT_GE(time(), before + hour);
        before = last;
        wait(hour);
        EXPECT_EQ(time(), before + hour);
    }
    EXPECT_EQ(double(last - nowSeconds()) / hour, GetParam().left);
}
INSTANTIATE_TEST_SUITE_P(Each, WrongClocks, testing::ValuesIn(wrongClocks), [](const auto& each) { return each.param.name; });

// When nobody told what was skipped from what a wrong clock had left.
TEST_F(Time, AnOlderWorldThatIsAheadComesBackAfterANight) {
    // The server has to be gone before its store is written to from outside.
    running.reset();
    // The record holds only the 8 hours ahead and the last time seen. Nothing in it says that they
    // were skipped on purpose, so a night absorbs them and a single hour doesn't.
    const std::string saved = format("%d %d", 8 * hour, nowSeconds() + 8 * hour);
    Store(files::writablePath() + store + ".db").write({{"clock", {{"time", saved}}}});
    const auto aheadAfter = [&](double pause) {
        restart(pause);
        int64_t ahead = 0;
        line("comrade").happen([&](const Player&, Answer&) { ahead = now() - nowSeconds(); });
        return ahead;
    };
    EXPECT_EQ(aheadAfter(hour), 8 * hour);
    EXPECT_EQ(aheadAfter(10 * hour), 0);
}

TEST_F(Time, AWorldThatBeginsInAnImpossibleYearComesToThePresent) {
    running.reset();
    for (const int daysAhead : {4000, 3683}) {    // the second is what the network's time begins anew with
        passTime(double(daysAhead) * day);
        // Each round gets a store of its own, so that the second world begins anew as well.
        Server fresh({format("fresh%d", daysAhead)});
        const auto date = [&] {
            int32_t found = 0;
            fresh.bareLine("lady").happen([&](const Player&, Answer&) { found = today(); });
            return found;
        };
        // With such a clock the calendar waits at day 0. It takes the real date as soon as the
        // clock is right and keepTime has run.
        EXPECT_EQ(date(), 0);
        passTime(-double(daysAhead) * day);
        fresh.keepTime();
        EXPECT_EQ(date(), dayOf(nowSeconds()));
    }
}

TEST_F(Time, NoDayOfACardIsLostThroughAJump) {
    const auto daysLeft = [&] {
        std::vector<int32_t> left;
        line("comrade").happen([&](const Player& p, Answer&) {
            const ROLE_ACTIVITY_INFO& cards = p.role().activity;
            for (const CHONGZHI_TYPE card : {mall::weekCard.kind, mall::monthCard.kind, superCard::kind})
                left.push_back(RoleAssist::getChongzhiDailyLeftTimes(card, cards));
            left.push_back(mall::weaponCardDays - (today() - dayOf(p.kept<WeaponScore>().monthCardTime)));
        });
        return left;
    };
    for (const int kind : {0, 1, 1, 22, 34}) ASSERT_EQ(line("comrade").order(format("pay %d", kind)), "");
    // The month card was paid twice, so its 30 days add up to 60.
    EXPECT_EQ(daysLeft(), (std::vector{7, 60, 30, 30}));
    restart(40. * day);    // one login with a wrong clock
    const std::vector<int32_t> next{6, 59, 29, 29};
    // Forty days passed by the clock, yet each card loses one day. Setting the clock back neither
    // returns that day nor takes another.
    EXPECT_EQ(daysLeft(), next) << "today's gift is another than yesterday's";
    wait(-40. * day);
    EXPECT_EQ(daysLeft(), next);
    order("skip 1d");
    EXPECT_EQ(daysLeft(), (std::vector{5, 58, 28, 28}));
    {
        const FullDisk full;
        wait(100. * day);
        EXPECT_TRUE(log.has("can't save"));
    }
    // The jump of 100 days couldn't be saved while the disk was full. It is made up for now, and
    // again costs one day.
    EXPECT_EQ(daysLeft(), (std::vector{4, 57, 27, 27}));
}

// Each begins his day before he is answered, and the others don't wait for all of them.
TEST_F(Time, MidnightWithManyPlayersIsSpreadOverSeconds) {
    constexpr int many = 50;
    for (int i = 0; i < many; ++i) line(format("lord%d", i));
    // One second before midnight, so that the next wait brings the new day.
    wait(14 * hour - 1);
    take();
    const auto begun = [&] { return std::ranges::count_if(take(), [](const std::string& note) { return note == "day 1/0"; }); };
    wait(1);
    EXPECT_EQ(begun(), 20);
    line(format("lord%d", many - 1)).send(STRUCT_NCS_ROLE_PFOOF_TIME{});
    EXPECT_EQ(begun(), 1);
    for (int i = 0; i < 5; ++i) wait(1);
    // The 50 lords and comrade make 51. Twenty began in the first second and one by his own
    // message, so 30 are left for the seconds after.
    EXPECT_EQ(begun(), many + 1 - 21);    // comrade is there, too
}

TEST_F(Time, AYearAwayBringsItsFirstAndLastFiveWeeksAndOneNewDay) {
    server().happen([](Answer& a) { herald.set(a.world, 1, now() + hour); });
    restart(365.0 * day);
    line("comrade");
    const Notes notes = take();
    EXPECT_TRUE(notes.front().starts_with("alarm1"));
    EXPECT_EQ(Notes(notes.end() - 4, notes.end()), (Notes{"repeat 365/8", "day 365/10", "week 365/10", "month 365/10"}));
    // The alarm is one note. Each of the ten weeks brings four: two changes of phase, the zone's
    // new week and the return to signup. The last four are those compared above: 1 + 40 + 4 = 45.
    EXPECT_EQ(notes.size(), 1u + 10 * 4 + 4);
    EXPECT_EQ(fightsPaid(), 10);

    line("comrade").logIn();
    EXPECT_EQ(take(), Notes{"logout 365/10"});
    line("comrade").forget();
    order("skip 100d");
    // Unlike a time away, an order to skip passes through each midnight, and the player hears of
    // all 100.
    EXPECT_EQ(line("comrade").heard<STRUCT_NS_ROLE_SERVER_ZERO>().size(), 100u);
}

TEST_F(Time, WeeksAwayLeaveWhatSingleDaysLeave) {
    // Counted in days: 35 pass in one wait and 35 more one by one, so the diaries must hold 70
    // days without a gap.
    constexpr int weeks = 35;
    line("comrade").logOut();
    const int32_t first = dayOf(int64_t(nowSeconds())) + 1;
    wait(double(weeks) * day);
    for (int i = 0; i < weeks; ++i) wait(day);
    std::vector<int32_t> days(2 * weeks);
    std::iota(days.begin(), days.end(), first);
    // The second round reads the diaries from the store, which shows that they were saved and not
    // just remembered.
    for (const bool stored : {false, true}) {
        if (stored) restart();
        line("comrade").happen([&](const Player& p, Answer& a) {
            EXPECT_EQ(std::as_const(a.world).kept<Diary>().days, days);
            EXPECT_EQ(p.kept<Diary>().days, days);
        });
    }
}

TEST_F(Time, StaminaReturnsOnlineAndAway) {
    BareLine& player = line("comrade");
    ASSERT_EQ(player.order("value 5 100"), "");
    const auto pushedAfter = [&](int seconds) {
        wait(seconds);
        int32_t stamina = 0;
        for (const STRUCT_NS_ROLE_VALUE& pushed : player.heard<STRUCT_NS_ROLE_VALUE>())
            if (pushed.kind == RV_STAMINA) stamina = pushed.value;
        return stamina;
    };
    // A point returns every 300 seconds, so after 299 the last value that he was told is still the
    // 100 from the order.
    EXPECT_EQ(pushedAfter(299), 100);
    EXPECT_EQ(pushedAfter(1), 101);
    const auto after = [&](int seconds) {
        restart(seconds);
        return line("comrade").last<STRUCT_NS_ROLE_SELF_SYNC>().base.values[RV_STAMINA];
    };
    // 3899 seconds hold 12 full steps of 300, and 101 + 12 = 113. A whole day would bring 288, but
    // it stops at the limit of 120.
    EXPECT_EQ(after(hour + 299), 113);
    EXPECT_EQ(after(day), 120);
    ASSERT_EQ(line("comrade").order("value 5 150"), "");
    EXPECT_EQ(after(day), 150);    // what is above the limit stays
}

TEST(Phases, FollowEachOtherWhenTheClocksChange) {
    Berlin berlin;
    // b and c begin between two and three o'clock, the hour that is left out in spring and comes
    // twice in autumn.
    static const Mode night{"night", 24h, {{"a", 0h}, {"b", 2h + 10min}, {"c", 2h + 40min}, {"d", 3h + 20min}, {"noon", 12h}}};
    for (const int64_t change : {berlin.spring, berlin.autumn}) {
        for (int64_t time = change - 3 * hour; time < change + 3 * hour; time += 60) {
            const Period p = night.at(time);
            // Each minute around the change must lie in its period, whose end isn't part of it,
            // and the next period must begin just there, without gap or overlap.
            ASSERT_TRUE(p.start <= time && time < p.end) << time - change;
            ASSERT_EQ(night.at(p.end).start, p.end) << time - change;
        }
        std::tm noon{};
        berlin.local(night.next("noon", change), noon);
        EXPECT_EQ(noon.tm_hour, 12);
    }
}

TEST_F(Time, OrdersSayWhatIsWrongWithThem) {
    const std::pair<const char*, const char*> wrong[] = {
        {"dance", "phase MODE NAME"},
        {"", "skip "},
        {"skip -1d", "no number"},
        {"skip 1", "must end in"},
        {"skip 9999w", "calendar"},
        {"skip 1900d", "five years"},
        {"skip 1d 2h", "too many"},
        {"phase tilt x", " joust"},
        {"phase joust x", "signup fight rest"},
        {"level 121", "no such level"},
        {"give 98", "missing"},
        {"give 1234567 1", "no such item"},
    };
    // Only a part of each answer is compared, so the rest of its wording may change.
    for (const auto& [text, complaint] : wrong) EXPECT_NE(server().order(text).find(complaint), std::string::npos) << text;
    // None of the wrong orders may have moved the time, not even one whose beginning was right,
    // such as "skip 1d 2h".
    EXPECT_EQ(take(), Notes{});

    order("phase joust fight");
    order("phase joust fight");    // it is running
    // The first order leads from 10:00 to 20:00. The second finds the phase running and adds
    // nothing; otherwise it would go on to next week's fight.
    EXPECT_EQ(take(), (Notes{"signup>fight 0/20", "repeat 0/20"}));
}

}    // namespace
}    // namespace server
