// The buttons of events in the city, the goal cell, and what midnight resets.
#include "tests/Activity/Events.h"

#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/Activity/Goals/StandardLayerCCB.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/EventType.h"
#include "app/play/Eye.h"
#include "server/tasks.h"
#include "tests/Signs.h"

using namespace signs;

namespace {

// Checks the event buttons in the city, then a goal cell and the reset at midnight. EventButtons
// writes events, offers and times straight into the client's role and tables, rebuilds the city's
// buttons with refresh(), and reads the labels, dots and pages that result. Countdowns are read
// through clockOf, which lets a second pass first, so the expected times are one second below the
// times that were set. The goal cell and the midnight test use the plain Events fixture and also
// let the server act.
class EventButtons : public Signs {
protected:
    EventButtons() {
        mainScene().enterMainPage(false, true);    // without what a login pops up
        nobody();
        value(RV_REGISTRATION, -1);
    }

    // Gives the row that stands for this type the type itself, then starts its run now. Negative
    // seconds make a run that is marked open although its end has passed. Calling it again begins
    // a new run, which the trial's dot depends on.
    static void runsFor(ActivityType type, int seconds) {
        row<ActivityTableData>(eventOf(type)).type = type;
        player().activities.refreshActivityCommonInfo(eventOf(type), true, now(), seconds);
        refresh();
    }
    // Waits before it reads, so a countdown set to n seconds shows n - 1.
    static std::string clockOf(const std::string& button) {
        play::wait(1);
        return play::shownText(button + ".daojishi");
    }
    // Puts a single button in front of the city, with a touch priority of -300 so that it gets
    // taps before what lies under it. The scene owns the button; the reference is good only until
    // it is removed.
    static Node& placeAlone(const std::string& layout) {
        Node* button = stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read(layout);
        button->setPosition(300, 400);
        mainScene().addChild(button, 1000);
        PopNodeLayer::setSonTouchPriority(button, -300);
        return *button;
    }
};

}    // namespace

TEST_F(EventButtons, EachCountdownEndsInItsOwnWay) {
    runsFor(EventType::Carnival, day + 1);
    // One second of day + 1 has passed, so exactly a day is left. A second later the part with the
    // days disappears.
    EXPECT_EQ(clockOf("HolidayBtn"), "1d 00:00:00");
    EXPECT_EQ(clockOf("HolidayBtn"), "23:59:59");
    runsFor(EventType::Carnival, -4);
    // The run ended 4 seconds ago and clockOf adds one. This button counts on below zero, while
    // the rebate's below stops at 00:00:00.
    EXPECT_EQ(clockOf("HolidayBtn"), "00:00:-5");
    runsFor(EventType::DailyRebate, -4);
    EXPECT_EQ(clockOf("AmassRechargeBtn"), "00:00:00");

    // The offer lasts two days from offerTime, so 2 seconds of it are left here.
    role<RoleShops>().monthCard.offerTime = now() - 2 * day + 2;
    refresh();
    EXPECT_EQ(clockOf("SuperMonthBtn"), "00:00:01");
    play::wait(3);
    EXPECT_EQ(clockOf("SuperMonthBtn"), "00:00:00");

    // 90062 - 1 = 86400 + 3600 + 60 + 1, which puts a 1 in each place of the clock.
    value(RV_REGISTRATION, now() + 90062);
    refresh();
    EXPECT_EQ(clockOf("zhenjiBtn"), "1d 01:01:01");
    // When the time is up only the countdown goes; the button stays.
    value(RV_REGISTRATION, now());
    play::wait(1);
    EXPECT_TRUE(shown("zhenjiBtn") && !shown("zhenjiBtn.daojishi"));
}

// A button leaves the city, opens a dialog, or asks the server.
TEST_F(EventButtons, EachLeadsToItsEvent) {
    runsFor(EventType::LuckyRun, day);    // its page leaves when it doesn't run
    for (const char* name : {"Activity_Holiday_btn", "Activity_LoveGod_btn", "Activity_LuckyRun_btn", "Activity_MonsterCross_btn",
                             "Activity_StepHero_btn", "Activity_PvpTB_btn", "Activity_zhenji_btn", "BirthdayBtn"}) {
        // The button before may have left the city or opened a dialog, so each one starts from a
        // fresh page.
        mainScene().enterMainPage(false, true);
        Node& button = placeAlone(format("UI/%s", name));
        // Cleared so that a message sent by this button can be told from an earlier one.
        ClientNetwork::lastSendPtl = 0;
        dynamic_cast<MenuItem&>(*play::buttons(button).front()).activate();
        EXPECT_TRUE(!shown("GameMainLayer") || calls::isPopUpOpen() || ClientNetwork::lastSendPtl != 0) << name;
        button.removeFromParent();
    }
}

TEST_F(EventButtons, ATrialHasItsDotUntilItIsOpenedInThisRun) {
    expectError("HeroTrialLayer");    // this one has no gates
    runsFor(EventType::HeroTrial2, day);
    play::wait(1);
    EXPECT_TRUE(shown("nezha_btn") && !shown("houyi_btn"));
    EXPECT_TRUE(shown("herotrial_btn2.tips"));
    tap("nezha_btn");
    mainScene().enterMainPage(false, true);
    play::wait(1);
    EXPECT_FALSE(shown("herotrial_btn2.tips"));
    // The same event with a new begin: having opened the earlier run no longer counts, and the dot
    // returns.
    runsFor(EventType::HeroTrial2, day);
    play::wait(1);
    EXPECT_TRUE(shown("herotrial_btn2.tips"));
}

TEST_F(EventButtons, TheHolidayWheelFollowsTheServerOnceItIsSeen) {
    runsFor(EventType::HolidayRoll, day);
    EXPECT_TRUE(shines("HolidayRollBtn.dot"));
    tap("HolidayRun");
    EXPECT_FALSE(shines("HolidayRollBtn.dot"));
    // The tap has put out the dot that marked the wheel as unseen; from then on this flag alone
    // lights it.
    role<RoleDrawEvents>().holidayWheelDot = true;
    EXPECT_TRUE(shines("HolidayRollBtn.dot"));
}

TEST_F(EventButtons, TheChampionshipShowsItsMostUrgentMark) {
    RoleChampionship& championship = role<RoleChampionship>();
    championship.status = 3;
    // Both marks apply at once, but there is room for one, and the update goes before the bet.
    championship.news = {.update = true, .bet = true};
    refresh();
    play::wait(1);
    EXPECT_TRUE(shown("NodeMark_Update") && !shown("NodeMark_Guess") && !shown("NodeMark_canCheck"));
}

TEST_F(EventButtons, TheDemonGodsButtonTellsTheDays) {
    role<RoleBosses>().demonGodStatus.openTime = now() + 2 * day;
    placeAlone("UI/Activity_Monster_btn");
    // This clock doesn't split off days: two days less a second are 47:59:59. The message after
    // the tap still speaks of 2 days.
    EXPECT_EQ(clockOf("Activity_Monster_btn"), "47:59:59");
    tap("Activity_Monster_btn.click");
    EXPECT_TRUE(play::reads(textOf("MOSHEN_WILL_OPEN_IN_DAYS", 2)));
    EXPECT_TRUE(shown("GameMainLayer"));
}

// The first two days of a server have offers of their own, and its second week has the final ladder.
TEST_F(EventButtons, NoneCoversAnotherWhenAllAreThere) {
    weekIs(friday, 12);
    // Nearly 14 days give countdowns with two digits for the days, so the labels are tested at a
    // greater width than "1d" would need.
    for (int type = 1; type <= EventType::HolidayRoll; ++type) runsFor(ActivityType{type}, 13 * day + 20 * hour);
    role<RoleShops>().monthCard.offerTime = role<RoleShops>().lifeCard.offerTime = now();
    value(RV_REGISTRATION, now() + day);
    for (const int pack : {101, 201, 301, 401}) role<RoleShops>().limitTimeGifts[pack] = {pack, now() + 2 * hour};
    role<RoleBosses>().crossGodKingStatus = {.state = 2, .openTime = 1};
    role<RoleChampionship>().status = 2;
    role<RoleHeroEvents>().heroRushes[eventOf(70)] = role<RoleHeroEvents>().weaponRushes[eventOf(71)] = {};
    // StepHeroBtn belongs to a server opened today and PeakBtn to one opened ten days ago, so they
    // can't be tested in one pass.
    for (const auto& [age, itsOwn] : {std::pair{0, "StepHeroBtn"}, {10, "PeakBtn"}}) {
        role<RoleEvents>().openServerTime = now() - age * day;
        refresh();
        for (const char* button : {"AmassRechargeBtn", "HolidayBtn", "SuperMonthBtn", "LuckyRollBtn", "CaochuanBtn",
                                   "GrowthPackBtn", "zhenjiBtn", "ActOpenBtn", "MonsterCrossBtn", itsOwn})
            EXPECT_TRUE(shown(button)) << button;
        play::wait(1);
        // An empty string means that nothing is misplaced; otherwise the text tells what is.
        EXPECT_EQ(play::misplaced(play::find("GameMainLayer")), "") << itsOwn;
    }
}

// ================================================================ The goal cell

TEST_F(Events, AGoalIsClaimedOrLeadsToItsTask) {
    constexpr int recruits = 12;
    // Looks for a recruiting task that has a record, isn't reached yet and has rewards, so that
    // the cell can be taken through all its states: to do, claimable and claimed.
    const AchievementTableData* task = firstWhere<AchievementTableData>([](const AchievementTableData& row) {
        int done = 0, target = 0;
        return row.type == recruits && achievementRecord(row.id) && !Role::self()->getAchievementProgress(row.id, done, target) &&
               !row.rewards.empty();
    });
    ASSERT_TRUE(task);
    const Ref<StandardLayerCCB> cell = StandardLayerCCB::createInstance();
    cell->setPosition(40, 400);
    mainScene().addChild(cell.get(), 1000);
    PopNodeLayer::setSonTouchPriority(cell.get(), -300);
    // Shown for the lucky roll the cell has no score; the same task shown among the goals below
    // has one.
    cell->showByAchiId(StandardCCBType::LuckyRoll, task->id);
    EXPECT_TRUE(!shown("StandardLayerCCB.lingquBtn") && !shown("NodeScore"));
    tap("StandardLayerCCB.qianwangBtn");
    EXPECT_TRUE(cameTo("BagHeroLayer"));
    mainScene().enterMainPage(false, true);

    server().happen(
        [&](server::Player& p, server::Answer& a) { advanceTasks(p, task->type, task->target, a, task->parameter1); });
    play::wait(4);
    // The cell is filled again after each change of the task, here and after the claim.
    cell->showByAchiId(StandardCCBType::Goals, task->id);
    EXPECT_EQ(text("StandardLayerCCB.progress"), format("%d/%d", task->target, task->target));
    EXPECT_TRUE(shown("NodeScore") && !shown("StandardLayerCCB.qianwangBtn"));
    tap("StandardLayerCCB.lingquBtn");
    settle();
    cell->showByAchiId(StandardCCBType::Goals, task->id);
    // A claimed goal keeps its button, but disabled, beside the label that says so.
    EXPECT_TRUE(shown("StandardLayerCCB.yilingquLabel") && !enabled("StandardLayerCCB.lingquBtn"));
}

// ================================================================ Midnight

TEST_F(Events, MidnightResetsWhatNoMessageDoes) {
    // From here on the role gets leftovers of a day that has passed, each different from what
    // midnight must leave behind.
    role<RoleContest>().contestList = {1};
    role<RoleBosses>().crossGodKingStatus = {.supported = true, .usedFightTimes = 5};
    role<RoleHeroEvents>().weaponRushes[7].unlocked = 1;
    role<RoleMelee>().attacksToday = 3;
    order("skip 2d");
    EXPECT_EQ(role<RoleMelee>().attacksToday, 0);
    EXPECT_FALSE(role<RoleMelee>().entry.joined) << "midnight signs nobody up";
    EXPECT_GT(role<RoleBosses>().worldBoss.challengeCount, 0);
    EXPECT_TRUE(role<RoleContest>().contestList.empty());
    EXPECT_FALSE(role<RoleBosses>().crossGodKingStatus.supported);
    EXPECT_EQ(role<RoleBosses>().crossGodKingStatus.usedFightTimes, 0);
    // Not everything goes back to zero: the unlocked count returns to 3.
    EXPECT_EQ(role<RoleHeroEvents>().weaponRushes[7].unlocked, 3);
}
