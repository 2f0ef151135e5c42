// What waits for a goal is there as soon as the goal is reached, and not before.
#include "protocol/contest.h"
#include "protocol/crossladder.h"
#include "protocol/crossscore.h"
#include "protocol/event.h"
#include "protocol/luckywheel.h"
#include "protocol/mail.h"
#include "protocol/offer.h"
#include "protocol/timehero.h"
#include "protocol/treasurehunt.h"
#include "server/Deeds.h"
#include "server/payments.h"
#include "tests/Berlin.h"
#include "tests/server/Claims.h"

namespace server {
namespace {

// A row is tried at goal - 1, where take must fail, and then at goal, where the same take must
// succeed. reached needs exactly one %d, which format fills with either number.
struct Goal {
    const char* what;
    const char* opens;      // an order, or null
    const char* reached;    // one that says how far he is
    int32_t goal;
    bool (*take)(Seasons&);
};

// The rows run on one player in this order, so the second box finds him at liveness 30 and moves
// him to 59, then 60.
const Goal goals[] = {
    {"first box of the day", nullptr, "liveness %d", 30, take<STRUCT_NC_TAKE_ACHIEVEMENT_BOX{1}>},
    {"second box of the day", nullptr, "liveness %d", 60, take<STRUCT_NC_TAKE_ACHIEVEMENT_BOX{2}>},
    {"contest", nullptr, "value 18 %d", 5, take<STRUCT_NCS_ROLE_LEITAI_BOX_GIFT{1}>},
    {"ladder", nullptr, "ladderwins %d", 10, take<STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD{}>},
    {"fights for points", "phase peak scores", "scorewins %d", 3, take<STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_REQUEST{3}>},
    {"level rush", "event open 753067 1d", "level %d", 35, take<STRUCT_NCS_ROLE_GET_LIMITLEVEL_GIFT{3}>},
    {"rebate of the opening", "event open 729005 1d", "value 34 %d", 300,
     take<STRUCT_NCS_ROLE_ACTIVITY_GET_CHONGZHI_CHENGZHANGJIHUA_REWARD_REQUEST{3}>},
    {"treasure hunt", "event open 753033 1d", "huntlaps %d", 5, take<STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_BOX{2}>},
};

// ---- What he has reached in an event, and left there

template<int32_t key> void spin(Seasons& s, int32_t times) {
    // He gets as many keys as he will spin, and the spins go out singly, so that exactly times
    // spins are made: 4 in the first round of its row, 5 in the second.
    s.command(format("give %d %d", key, times));
    for (int32_t i = 0; i < times; ++i) s.player().send(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START{.count = 1});
}
void call(Seasons& s, int32_t heroes) {
    s.command(format("give 133 %d", heroes));
    for (int32_t i = 0; i < heroes; ++i) s.player().send(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO{301});
}
void shoot(Seasons& s, int32_t balloons) {
    s.command("value 3 100000");
    for (int32_t i = 1; i <= balloons; ++i) s.player().send(STRUCT_NC_ACTIVITY_SHOOTBALL_SHOOT{i});
}
// Sets the balance to the sum instead of raising it, so that the payment finds just enough,
// whatever an earlier row has left him.
void spend(Seasons& s, int32_t sum) {
    s.player().happen([&](Player& p, Answer& a) {
        p.value(RV_YUANBAO) = sum;
        EXPECT_TRUE(pay(p, {ingots(sum)}, a));
    });
}
// Runs the payment hooks directly, not through the command that pays, so that a row can choose any
// sum, such as 29 and then 30. The total is raised before the hooks run, as it would otherwise
// lack this payment when they read it.
void recharge(Seasons& s, int32_t money) {
    s.player().happen([&](Player& p, Answer& a) {
        p.value(RV_RECHARGED) += money;
        onPaid.run(p, {CHONGZHI_TYPE(6), money}, a);
    });
}
// The test has opened the event for one day, too short for this goal, so it is opened again for
// nine. A day goes by after each payment: seven payments take seven days, and the event still runs
// when the test closes it.
void rechargeDaily(Seasons& s, int32_t days) {
    s.order("event open 751019 9d");
    for (int32_t i = 0; i < days; ++i, s.wait(86400)) s.command("pay 6");
}
void finishGoals(Seasons& s, int32_t goals) { finishTasks(s, 45101, 45100 + goals); }
void walk(Seasons& s, int32_t laps) { s.command(format("huntlaps %d", laps)); }
void share(Seasons& s, int32_t times) {
    s.player().happen([&](Player& p, Answer&) { p.role().activity.shareCount = times; });
}
void pass(Seasons& s, int32_t points) {
    s.player().happen([&](Player& p, Answer&) { p.role().activity.mission.exp = points; });
}

// Event 301 stands here twice because it has two separate goals, ten calls and three tasks. A
// reach function finds its event already open.
const struct {
    int32_t event, goal;
    void (*reach)(Seasons&, int32_t);
} leftovers[] = {{756083, 5, spin<756004>}, {301, 10, call},        {755050, 5, shoot},         {753060, 100, spend},
                 {754048, 100, spend},      {729013, 30, recharge}, {729079, 6, recharge},      {755084, 30, recharge},
                 {729047, 6, recharge},     {753033, 2, walk},      {751019, 7, rechargeDaily}, {301, 3, finishGoals},
                 {752055, 1, share},        {364, 300, pass}};

}    // namespace

// The first time he is one short of it. Calling heroes also finishes tasks, whose rewards come the same way.
TEST_F(Seasons, WhatWasReachedAndNotTakenComesByMail) {
    account = comrade;
    for (const auto& [event, goal, reach] : leftovers) {
        int64_t things[2] = {};
        for (const bool reached : {false, true}) {
            order(format("event open %d 1d", event));
            reach(*this, goal - !reached);
            // Drops what came while he was playing, so that the letters counted are those that the
            // closing sends.
            player().forget();
            order(format("event close %d", event));
            for (const auto& letter : player().heard<STRUCT_NS_ROLE_MAIL_ADD>())
                if (letter.mail.content.starts_with("You had earned"))
                    for (const MailAnnexClient& thing : letter.mail.annexes) things[reached] += thing.count;
        }
        // The two sums are compared, and the first is not required to be zero, since other letters
        // may come in both rounds.
        EXPECT_LT(things[0], things[1]) << event;
    }
}

// The first week he is one task short of the least score that has a gift.
TEST_F(Seasons, TheScoreOfAnOpeningFeastThatEndsIsPaidByMail) {
    account = comrade;
    player();    // the feast begins when the first player comes
    for (const int32_t firstTask : {45135, 45134}) {
        // Six days on it is the seventh day of the feast, and the wait below crosses the midnight
        // that ends it.
        wait(6 * 86400);
        finishTasks(*this, firstTask, 45147);
        player().forget();
        wait(secondsTo("midnight") + 60);
        const auto letters = player().heard<STRUCT_NS_ROLE_MAIL_ADD>();
        // The comparison stands for the number of letters wanted: 0 when the tasks start at 45135,
        // 1 when they start at 45134.
        EXPECT_EQ(std::ranges::count(letters, "The Opening Feast", [](const auto& r) { return r.mail.title; }),
                  firstTask == 45134);
    }
}

TEST_F(Seasons, AGoalPaysAsSoonAsItIsReached) {
    account = comrade;
    for (const Goal& each : goals) {
        SCOPED_TRACE(each.what);
        if (each.opens) order(each.opens);
        // The contest, for example, must refuse at value 18 4 and pay at value 18 5. The refused
        // attempt must also leave the gift there for the second one.
        command(format(each.reached, each.goal - 1));
        EXPECT_FALSE(each.take(*this));
        command(format(each.reached, each.goal));
        EXPECT_TRUE(each.take(*this));
    }
}

// He begins at level 30, and the next gift waits at 35.
TEST_F(Seasons, TheLevelReachedOnTheLastDayIsPaidByMail) {
    account = comrade;
    for (const int32_t level : {34, 35}) {
        command("level 30");
        order("event open 753067 1d");
        command(format("level %d", level));
        player().forget();
        order("event close 753067");
        EXPECT_EQ(player().heard<STRUCT_NS_ROLE_MAIL_ADD>().size(), level == 35) << level;
    }
}

TEST_F(Seasons, TheSecondDaysGiftWaitsForTheSecondDay) {
    constexpr uint16_t first = 10001, second = 10002;
    account = "early";
    player().happen([](Player& p, Answer& a) {
        // The deeds are done before either gift is asked for. Between the refusal of the second
        // gift and its success there is nothing but a day's wait, so the day alone makes the
        // difference.
        for (const Deed busy : {Deed::Levy, Deed::Buy, Deed::GateWon}) did(p, busy, 1, a);
    });
    EXPECT_TRUE(brings(*this, STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{first}));
    EXPECT_FALSE(brings(*this, STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{second}));
    wait(24 * 3600);
    EXPECT_TRUE(brings(*this, STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{second}));
}

// By the clock on the wall, also on the day on which summer time begins.
TEST_F(Seasons, EachMealIsServedInItsHours) {
    using Hours = std::vector<int32_t>;
    account = comrade;
    const Berlin berlin;
    // The clocks go from 2 to 3 at Berlin::spring, so the day begins two hours before it.
    restart(double(Berlin::spring - 2 * 3600 - nowSeconds()));    // midnight
    std::array<Hours, 3> served;
    for (int32_t clock = 0; clock < 24; ++clock, wait(3600)) {
        // This day has no hour 2: an hour after 1 the wall shows 3. The loop runs 23 times and
        // clock stays in step with the wall.
        clock += clock == 2;
        // Forgets the meals he has had, or the one taken at 11 could keep him from getting it at
        // 12.
        player().happen([](Player& p, Answer&) { p.role().activity.buns = {}; });
        for (int32_t meal = 1; meal <= 3; ++meal)
            if (brings(*this, STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_REQUEST{meal})) served[size_t(meal) - 1].push_back(clock);
    }
    // He asks on the hour, so a last entry of 14 means served at 14:00 and refused at 15:00.
    EXPECT_EQ(served, (std::array{Hours{11, 12, 13, 14}, Hours{17, 18, 19}, Hours{21, 22, 23}}));
}

// He pays 98 each time.
TEST_F(Seasons, TheLastCoinBringsTheVipLevelAndTheGiftsForAHundred) {
    constexpr int32_t pays98 = 6;
    // Each total is tried one coin short of its mark and right on it. 201 + 98 = 299 leaves VIP
    // level 2 and 202 + 98 = 300 brings 3; 1 + 98 = 99 brings no gift and 2 + 98 = 100 does. The
    // second row also shows that a VIP total of 300 does not open the gift for a hundred.
    const struct {
        ROLE_ATTR_VALUES paid;
        int32_t before, vip;
        bool hundred;
    } cases[] = {{RV_VIP_RECHARGED, 201, 2, false},
                 {RV_VIP_RECHARGED, 202, 3, false},
                 {RV_RECHARGED, 1, 1, false},
                 {RV_RECHARGED, 2, 1, true}};
    for (int32_t i = 0; const auto& c : cases) {
        // An account for each case keeps the payments of the others out of its totals.
        account = format("payer%d", ++i);
        player().happen([&](Player& p, Answer&) { p.value(c.paid) = c.before; });
        command(format("pay %d", pays98));
        player().happen([&](const Player& p, Answer&) { EXPECT_EQ(p.value(RV_VIP), c.vip) << c.before; });
        EXPECT_EQ(brings(*this, STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT{1}), c.hundred) << c.before;
    }
}

}    // namespace server
