// The calendar of our server: who hears of a run, when, and in which order.
#include "tests/OnServer.h"
#include "tests/Travels.h"

#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "base/Files.h"
#include "base/Machine.h"
#include "protocol/MessageId.h"
#include "protocol/activity.h"
#include "protocol/celebration.h"
#include "protocol/eventstate.h"
#include "protocol/logingifts.h"
#include "server/Store.h"
#include "server/answers/Activity/calendar.h"

#include <regex>

using namespace server;

namespace {

// Tests the server's calendar of events through hooks that write down each begin, end and phase,
// and through the messages that bare client lines hear. The tests open runs by order or switch on
// the whole calendar, then move the clock, restart the server, change the time zone or edit the
// store, and check that nothing begins twice or goes missing. The later tests read the calendar's
// own lines and check its rules for types, levels and days. The log of calls is shared by the
// hooks and emptied whenever it is read.
constexpr int discount = 252, day = 86400;    // an event for which the server has no rules

// The hooks are plain functions without access to a fixture, so they write to this common list, in
// the order in which they are called.
std::vector<std::string> calls;
void playerBegins(Player& p, const Run&, Answer&) { calls.push_back(p.account() + " begins"); }
void playerEnds(Player& p, const Run&, Answer&) { calls.push_back(p.account() + " ends"); }
void zoneBegins(const Run&, Answer&) { calls.push_back("zone begins"); }
void zoneEnds(const Run&, Answer&) { calls.push_back("zone ends"); }
// Registered for 24 hours after the begin. Days count from 0, so it writes "phase on day 1".
void secondDay(const Run& run, Answer&) { calls.push_back(format("phase on day %d", run.day())); }
// Any message that is sent nowhere else in these tests would do; it marks the place where an
// event's data goes out.
void tell(const Player&, const Run&, Answer& a) { a.push(STRUCT_NCS_ACTIVITY_GET_HAMMER_INFO{}); }

int merchants = 0;
void merchantComes(Player&, const Run&, Answer&) { ++merchants; }

// Hooks belong to a type, while the orders below name an event: 252 is of the type GoldPalace, so
// opening it calls these. The merchant has a counter of his own and stays out of the list.
HOOKS(onRunBegins(EventType::OldMerchant, merchantComes), onRunBegins(EventType::GoldPalace, playerBegins),
      onRunEnds(EventType::GoldPalace, playerEnds), onZoneRunBegins(EventType::GoldPalace, zoneBegins),
      onZoneRunEnds(EventType::GoldPalace, zoneEnds), onRunPhase(EventType::GoldPalace, 24h, secondDay),
      afterNotice(EventType::GoldPalace, tell))

class Calendar : public OnServer {
protected:
    Calendar() { calls.clear(); }
    using Calls = std::vector<std::string>;
    // Returns the list and leaves it empty, so each expectation sees only what has happened since
    // the one before.
    static Calls taken() { return std::exchange(calls, {}); }
    int32_t passExp() {
        int32_t exp = 0;
        line("comrade").happen([&](const Player& p, Answer&) { exp = p.role().activity.mission.exp; });
        return exp;
    }
    // The open flags of event 252 alone, in the order heard: true for a begin, false for an end. A
    // login starts the list anew.
    static std::vector<bool> notices(const BareLine& line) {
        std::vector<bool> open;
        for (const auto& notice : line.heard<STRUCT_NS_ACTIVITY_REFRESH>())
            if (notice.activityId == discount) open.push_back(notice.open);
        return open;
    }
};

}    // namespace

TEST_F(Calendar, EverybodyHearsOfARunOnce) {
    line("comrade").logOut();
    order("event open 252 3d");
    // The comrade is logged out but known to the server, so the run begins for him too, after the
    // zone.
    EXPECT_EQ(taken(), (Calls{"zone begins", "comrade begins"}));
    line("veteran");
    line("comrade").logIn();
    // The veteran first comes during the run and begins then. The comrade's login must not begin
    // it a second time.
    EXPECT_EQ(taken(), Calls{"veteran begins"});
    restart(4 * day);
    line("veteran");
    // The three days ran out while the server was down. It makes up for the phase first and then
    // for the ends.
    EXPECT_EQ(taken(), (Calls{"phase on day 1", "zone ends", "comrade ends", "veteran ends"}));
}

TEST_F(Calendar, TheDataFollowsItsNotice) {
    constexpr uint32_t notice = STRUCT_NS_ACTIVITY_REFRESH::message_id_, data = STRUCT_NCS_ACTIVITY_GET_HAMMER_INFO::message_id_,
                       info = STRUCT_NS_ROLE_ACTIVITY_UPDATE::message_id_, sync = STRUCT_NS_ROLE_SELF_SYNC::message_id_,
                       complete = MessageId::RoleComplete;
    BareLine& his = line("comrade");
    EXPECT_TRUE(his.ids({notice}).empty());
    // Forgets what the login brought, so that only the messages of the opening are compared.
    his.forget();
    order("event open 252");
    EXPECT_EQ(his.ids({notice, data, info}), (std::vector{notice, data, info}));
    his.logIn();
    // At login the same three messages keep their order, and they lie between the role's own data
    // and the message that completes it.
    EXPECT_EQ(his.ids({sync, notice, data, info, complete}), (std::vector{sync, notice, data, info, complete}));
}

TEST_F(Calendar, TheNextLoginTellsOfAnEnd) {
    BareLine& his = line("comrade");
    order("event open 252");
    his.logOut();
    order("event close 252");
    his.logIn();
    EXPECT_EQ(notices(his), std::vector{false});
    his.logIn();
    // The end is told once; a further login has nothing to say about it.
    EXPECT_EQ(notices(his), std::vector<bool>());
}

TEST_F(Calendar, RunsComeRound) {
    BareLine& his = line("comrade");
    order("calendar");
    ASSERT_EQ(notices(his), std::vector{true});
    order("event close 252");
    order("skip 4w");
    // Closing by hand holds only until the calendar's next begin: open, closed by hand, then open,
    // closed and open again within the four weeks.
    EXPECT_EQ(notices(his), (std::vector{true, false, true, false, true}));
}

// The veteran of a mission pass sees the world: an hour east, to New York and back.
TEST_F(Calendar, WhatHasBegunGoesOnInEachTimeZone) {
    constexpr int exp = 3300;
    order("calendar");
    line("comrade").happen([](Player& p, Answer&) { p.role().activity.mission.exp = exp; });
    EXPECT_EQ(taken().back(), "comrade begins");
    Travels travels;
    // Each zone moves the local midnight and with it the moment when the run should have begun.
    // The server must still know it as the same run, or a second begin would show in the list and
    // could cost the pass its points.
    for (const int zone : {9, -5, 8, 14}) {
        travels.to(zone);
        restart(3600);
        EXPECT_EQ(passExp(), exp) << zone;
        EXPECT_EQ(taken(), Calls()) << zone;
        for (const auto& notice : line("comrade").heard<STRUCT_NS_ACTIVITY_REFRESH>()) {
            std::tm begin{};
            machine->local(notice.beginTime, begin);
            // The notice has to give a begin that is midnight where the player is now.
            EXPECT_EQ(begin.tm_hour, 0) << notice.activityId << " in " << zone;
        }
    }
}

// While he is away, the second day of another event begins at the midnight of where he has been.
TEST_F(Calendar, WhatHasBegunTodayGoesOnOverTwoJourneys) {
    order("calendar");
    // Some twenty minutes past midnight: one zone further west it is still the evening before, and
    // the run seems not to have begun.
    wait(14 * day - 10 * 3600 + 1200);    // to the next merchant's first midnight
    line("comrade");
    // The merchant has rightly come by now; only a further begin during the journeys would count.
    merchants = 0;
    Travels travels;
    travels.to(7);
    restart();
    line("comrade");
    travels.to(8);
    restart(2 * 3600);
    line("comrade");
    EXPECT_EQ(merchants, 0);
}

// He comes back to a program whose calendar has another day for it.
TEST_F(Calendar, WhatHasBegunGoesOnByANewCalendar) {
    order("calendar");
    line("comrade");
    taken();
    // The server must be stopped before its store is changed behind its back; the block below
    // closes the file again before the restart.
    running.reset();
    {
        Store file(files::writablePath() + store + ".db");
        // Finds event 252 followed by its begin, a time of ten digits. The groups around it keep
        // the rest of the text as it was.
        const std::regex run("([{ ]252 )([0-9]{10})( )");
        int moved = 0;
        for (const auto& [keeper, rows] : file.readAll())
            for (const auto& [name, text] : rows)
                if (std::smatch found; std::regex_search(text, found, run)) {
                    const std::string begin = std::to_string(std::stoi(found[2]) - day);
                    // The group numbers need two digits: after "$1" the first digit of the time
                    // would be read as part of the number.
                    moved += file.write({{keeper, {{name, std::regex_replace(text, run, "$01" + begin + "$03")}}}});
                }
        EXPECT_EQ(moved, 2) << "the zone's and his";
    }
    restart();
    line("comrade");
    EXPECT_EQ(taken(), Calls());
    order("skip 2w");
    // The zone and the comrade have an end and a begin each, 2 * 2, and the phase belongs to the
    // zone alone, which makes 5.
    EXPECT_EQ(taken().size(), 2u * 2 + 1) << "its end, the next begin and a phase";
}

TEST_F(Calendar, ReadsItsLines) {
    // Two of the lines are good. The others are left out: 3 follows an unknown event, 4 lasts
    // longer than its period, the second 1 is a duplicate and 5 is incomplete.
    const auto lines =
        calendar::read("1 34h 2d 1w  # from Tuesday, 10:00\n\n2 after 1 3d\n3 after 9 1d\n4 0d 8d 7d\n1 0d 1d 1d\n5 0d\n");
    ASSERT_EQ(lines.size(), 2u);
    // Weeks begin on Monday, so day 701 = 7 * 100 + 1 is a Tuesday, and 34h is its 10:00.
    const int32_t tuesday = timeOn(7 * 100 + 1, 10h), thursday = tuesday + 2 * day;
    EXPECT_EQ(lines[0].lastBegun(tuesday), (server::Run{1, tuesday, 2 * day}));
    // A begin counts from its very second; one second earlier the last run is that of the week
    // before.
    EXPECT_EQ(lines[0].lastBegun(tuesday - 1).begin, tuesday - 7 * day);
    EXPECT_EQ(lines[0].nextChange(tuesday), thursday);
    EXPECT_EQ(lines[0].nextChange(thursday), tuesday + 7 * day);
    // Event 2 begins where event 1 ends and takes over its weekly period.
    EXPECT_EQ(lines[1].lastBegun(thursday), (server::Run{2, thursday, 3 * day}));
}

// The game asks only the first event of a type.
TEST_F(Calendar, EventsOfOneTypeRunTogether) {
    std::map<int, calendar::Line> first;
    ASSERT_FALSE(calendar::lines().empty());
    for (const calendar::Line& line : calendar::lines()) {
        const ActivityTableData* row = ActivityTableData::getById(line.event);
        ASSERT_TRUE(row) << line.event;
        // emplace keeps the line that came first for a type, so every later one is compared with
        // that.
        const calendar::Line& other = first.emplace(row->type, line).first->second;
        EXPECT_TRUE(other.begin == line.begin && other.length == line.length && other.every == line.every) << line.event;
    }
}

// Its page has a button for each of them.
TEST_F(Calendar, TheBirthdayHasItsEventsOnEachDay) {
    const auto runs = [](ActivityType type, int32_t time) {
        return std::ranges::any_of(calendar::lines(), [&](const calendar::Line& line) {
            // The end itself no longer belongs to the run, hence > and not >=.
            return ActivityTableData::getById(line.event)->type == type && line.lastBegun(time).end() > time;
        });
    };
    int birthdays = 0;
    for (int32_t each = 0; each < 2 * 365; ++each) {
        const int32_t time = timeOn(each, 12h);
        if (!runs(EventType::Anniversary, time)) continue;
        ++birthdays;
        for (const ActivityType type :
             {EventType::Balloons, EventType::Fund, EventType::ContinuousLogin, EventType::BirthdayGift})
            EXPECT_TRUE(runs(type, time)) << int(type) << " on day " << each;
    }
    // Without a single birthday in the two years the loop would have checked nothing.
    EXPECT_GT(birthdays, 0);
}

TEST_F(Calendar, EventsBeginForALordAsHeRises) {
    order("calendar");
    BareLine& his = line("early");
    const auto opened = [&] {
        const auto notices = his.heard<STRUCT_NS_ACTIVITY_REFRESH>();
        return std::ranges::count_if(notices, &STRUCT_NS_ACTIVITY_REFRESH::open);
    };
    EXPECT_LE(opened(), 3);
    const int discountLevel = ActivityTableData::getById(discount)->level;
    // One level short of the discount many events have opened, but not this one; the next order
    // shows that its level itself is enough.
    EXPECT_EQ(his.order(format("level %d", discountLevel - 1)), "");
    EXPECT_EQ(notices(his), std::vector<bool>());
    EXPECT_GT(opened(), 20);
    EXPECT_EQ(his.order(format("level %d", discountLevel)), "");
    EXPECT_EQ(notices(his), std::vector{true});
}

// On whatever day he comes: the first hour leads to level 13, and some three days to level 20.
TEST_F(Calendar, FewEventsBeginTogetherInALordsFirstDays) {
    constexpr int firstHour = 13, firstDays = 20;
    for (int32_t each = 0; each < 84; ++each) {
        std::map<int, std::set<int>> begin;    // types by level
        size_t inFirstHour = 0;
        for (const calendar::Line& line : calendar::lines()) {
            const ActivityTableData& event = *ActivityTableData::getById(line.event);
            const int32_t noon = timeOn(each, 12h);
            // Counts a type once per level, however many of its events run on that day.
            if (line.lastBegun(noon).end() > noon && begin[event.level].insert(event.type).second)
                inFirstHour += event.level <= firstHour;
        }
        EXPECT_LE(inFirstHour, 10u) << "on day " << each;
        for (int level = 1; level <= firstDays; ++level) EXPECT_LE(begin[level].size(), 5u) << "at level " << level;
    }
}

TEST_F(Calendar, OnlyTheFirstLoginOfADayIsTold) {
    BareLine& his = line("comrade");
    EXPECT_EQ(his.bodies(MessageId::FirstLogin), std::vector<std::string>{"\1\1"});
    his.logIn();
    EXPECT_TRUE(his.bodies(MessageId::FirstLogin).empty());
    order("skip 1d");
    his.logIn();
    EXPECT_EQ(his.bodies(MessageId::FirstLogin).size(), 1u);
}

TEST_F(Calendar, EachPlayerKeepsHisOpeningDay) {
    const auto opened = [&](const char* account) {
        line(account).logIn();
        return line(account).last<STRUCT_NS_ROLE_OPEN_SERVER_TIME>().time;
    };
    const int32_t first = opened("early");
    EXPECT_EQ(first, nowSeconds());
    // The veteran's opening day lies 28 days back, although both log in at the same moment.
    EXPECT_EQ(opened("veteran"), first - 28 * day);
    restart(3 * day);
    EXPECT_EQ(opened("early"), first);
    // A player who first comes after the restart gets the day of his own arrival.
    EXPECT_EQ(opened("late"), first + 3 * day);
}
