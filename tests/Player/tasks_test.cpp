// Tasks, as the task screen and the city show them, and as our server counts them.
#include "Classes/GameMain/Player/Reward/tasks.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/Page.h"
#include "Classes/public/names/TaskType.h"
#include "protocol/MessageId.h"
#include "protocol/gift.h"
#include "protocol/hero.h"
#include "server/Deeds.h"
#include "server/battles.h"
#include "server/heroes.h"
#include "server/tasks.h"
#include "tests/Hands.h"
#include "tests/Looks.h"
#include "tests/OnServer.h"
#include "tests/Signs.h"

using server::Deed;

namespace {

// Ids from the task table. The first two are daily tasks. The others form two chains, level five
// before ten and ten battles before fifty, where the later one has no record until the earlier is
// claimed.
constexpr int holdCourt = 1, winBattles = 2, levelFive = 101, levelTen = 102, tenBattles = 112, fiftyBattles = 113;

// Plays through the screens of the client, while the server behind them does the counting.
// TaskCounting below asks that server directly.
class Tasks : public Game {
protected:
    void does(Deed deed, int count = 1) {
        // The deed is counted on the server, and the short wait lets the client hear of it before
        // the screen is read.
        server().happen([&](server::Player& p, server::Answer& a) { server::did(p, deed, count, a); });
        play::wait(0.1f);
    }
    void finishDailyTasks() {
        // Walks over a copy, because the orders given inside the loop change the very records that
        // it would otherwise be walking through.
        for (const auto& [id, record] : std::map(role<RoleTasks>().achievements))
            if (AchievementTableData::getById(id)->group == TaskGroup::Daily) order(format("task %d 3", id));
    }
    void open(int tab) {
        mainScene().enterTaskLayer(false, tab);
        play::wait(0.5f);
    }
    void readGifts() {
        // Gift windows come with a delay and may follow one another, so it waits before each look
        // and stops when none has come. With no gift at all it merely costs a second.
        for (play::wait(1); shown("BagGiftOpenInfo"); play::wait(1.2f)) tap("BagGiftOpenInfo.OK");
    }
};

class TaskCounting : public OnServer {
protected:
    server::BareLine& comrade() { return line("comrade"); }
    // The subject says what the deed was done to or with, such as the hero who gained a level or
    // the kind of draw. Zero stands for a deed that needs none.
    void does(Deed deed, int count, int subject = 0) {
        comrade().happen([&](server::Player& p, server::Answer& a) { server::did(p, deed, count, a, subject); });
    }
    bool claim(uint16_t id) {
        return comrade().ask<STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE>(STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{id}).success;
    }
    // The list is taken as a whole or not at all: one bad entry refuses it, and the good ones in
    // it stay unclaimed.
    bool claimAll(const std::vector<int32_t>& ids) {
        const STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT ask{ids};
        return comrade().ask<STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT_RTN>(ask).success;
    }
    // Gives 0 for a box that opens, -1 for one that does not exist, -2 for one already opened and
    // -3 while the liveness is too low.
    int openBox(int box) { return comrade().ask<STRUCT_NS_TAKE_ACHIEVEMENT_BOX>(STRUCT_NC_TAKE_ACHIEVEMENT_BOX{box}).result; }
    int progress(uint16_t id) {    // -1 without a record
        // Reads the server's own record, not what the client was told. No record and a record at 0
        // are different things here: the first means that the task has not yet come to him.
        int found = -1;
        comrade().happen([&](server::Player& p, server::Answer&) {
            const auto& records = p.role().achievements.achievements;
            if (records.contains(id)) found = records.at(id).progress;
        });
        return found;
    }
};

}    // namespace

// ================================================================ The screen

TEST_F(Tasks, AClaimPaysAndItsLivenessFollowsTheIcon) {
    does(Deed::GateWon, 2);
    tap("jiangliBtn");
    EXPECT_EQ(play::shownText("RewardCCB.GiftInfo"), "Hold court today");
    EXPECT_EQ(play::shownText("RewardCCB.FinishCount", 2), "2/3");
    // The third win comes while the screen is already open, so tapping the tab has to show a task
    // that can now be claimed.
    does(Deed::GateWon);
    tap("DailyTasksBtn");

    // Both are read before the claim, as they rise with the answer itself, while the gift window
    // comes a second later.
    const int silver = value(RV_SILVER), experience = value(RV_EXP);
    tap("RewardCCB.TakeButton", 2);
    EXPECT_EQ(value(RV_SILVER), silver + 3000);
    EXPECT_EQ(value(RV_EXP), experience + 40);
    play::wait(1);
    for (int i = 1; const char* count : {"3000", "20", "40"}) EXPECT_EQ(play::shownText("BagGiftOpenInfoCCB.num", i++), count);
    EXPECT_FALSE(play::reads("Win 3 battles"));
    // The 20 points are already granted, but the bar still reads 0 behind the gift window. It
    // moves when that window has been closed.
    EXPECT_EQ(play::shownText("TaskLayer.percent"), "0/120");
    readGifts();
    EXPECT_EQ(play::shownText("TaskLayer.percent"), "20/120");
}

TEST_F(Tasks, WhoHasDoneAllMainOnesReadsSo) {
    open(1);
    EXPECT_FALSE(shown("allDone"));
    // Takes the records from the client alone and leaves the daily ones. The screen that is open
    // does not follow by itself, so it is entered again.
    std::erase_if(role<RoleTasks>().achievements,
                  [](const auto& task) { return AchievementTableData::getById(task.first)->group != TaskGroup::Daily; });
    open(1);
    EXPECT_TRUE(shown("allDone"));
}

TEST_F(Tasks, AllAtOnceFillTheBoxesUntilTheNextDay) {
    open(2);
    tap("Box04.boxicon");
    EXPECT_TRUE(play::reads("Gold Box")) << "the preview";
    mainScene().enterMainPage();

    finishDailyTasks();
    open(2);
    tap("OnOneKeyBtnClick");
    readGifts();
    EXPECT_TRUE(shown("PlayerLevelUp"));
    // The rewards of all daily tasks together raise his level. That notice lies on top and has to
    // be closed before the task screen is opened again.
    tap("PlayerLevelUp.closeBtn");
    open(2);
    EXPECT_EQ(play::shownText("TaskLayer.percent"), "120/120");
    EXPECT_FALSE(shown("RewardCCB"));
    // Nothing is left to claim, but the boxes are still full, so the same button now points to
    // them instead of opening them.
    tap("OnOneKeyBtnClick");
    EXPECT_TRUE(play::reads(textOf("ACHIEVEMENT_BOX_SHINES")));

    tap("Box04.boxicon");
    readGifts();
    constexpr int goldBox = 7, goldKey = 4;
    EXPECT_EQ(Role::self()->GetItemCountByItemId(goldBox), 1);
    EXPECT_EQ(Role::self()->GetItemCountByItemId(goldKey), 1);
    EXPECT_TRUE(shown("Box04.yilingqu"));
    // Box 3 could be opened too, since the bar is full, but opening one box takes none of the
    // others.
    EXPECT_FALSE(shown("Box03.yilingqu"));

    // On the next day bar and boxes begin anew without his leaving the screen. The first task is
    // done at once because he is there, and the battles start again from 0.
    order("skip 1d");
    EXPECT_EQ(play::shownText("TaskLayer.percent"), "0/120");
    EXPECT_FALSE(shown("Box04.yilingqu"));
    EXPECT_EQ(play::shownText("RewardCCB.FinishCount", 1), "1/1") << "he has come on another day";
    EXPECT_EQ(play::shownText("RewardCCB.FinishCount", 2), "0/3");
}

TEST_F(Tasks, NoneIsAskedOfHimThatHeCannotDo) {
    const auto asks = [](int id) { return std::ranges::count(getShallShowAchievementId(TaskList::Daily), id) > 0; };
    constexpr int arena = 4, strengthen = 6, secretPath = 43200;
    EXPECT_FALSE(asks(arena) || asks(secretPath));
    // A level and a won gate are given together, so the test shows that both tasks appear once he
    // has the two, not which of them needs what.
    order("level 35");
    order("won 3 4");
    EXPECT_TRUE(asks(arena) && asks(secretPath));

    // Strengthening is asked for only while he owns something that can still rise. One piece
    // brings the task, and raising it to 200 takes it away.
    order("give 10001 1");
    play::wait(0.2f);
    EXPECT_TRUE(asks(strengthen));
    server().happen([](server::Player& p, server::Answer&) {
        for (const auto& [uuid, thing] : p.items())
            if (thing.itemId == 10001) p.change(uuid)->level = 200;
    });
    play::wait(0.2f);
    EXPECT_FALSE(asks(strengthen)) << "all is at its limit";
}

TEST_F(Tasks, GoLeadsToWhereTheDeedIsDone) {
    enter("veteran");
    open(2);
    ASSERT_EQ(play::shownText("RewardCCB.GiftInfo", 4), "Fight twice in the arena");
    // The fourth task has the third of these buttons, since the finished first one offers a claim
    // in place of a way to go. The line above stops the test if the order of the tasks is another.
    tap("RewardCCB.chongzhiBtn", 3);    // the first task is done
    EXPECT_TRUE(play::reads("Opponents"));
}

TEST_F(Tasks, OpenOnTheTabWhereSomethingWaits) {
    // Enters with no tab chosen, so the screen picks one itself. The progress bar is found on the
    // daily tab alone and tells which it was. The steps below build on one another, so their order
    // matters.
    const auto opensOnDaily = [] {
        mainScene().enterMainPage();
        play::wait(0.5f);
        mainScene().enterTaskLayer(true, 0);
        return shown("jinduNode");
    };
    order("level 5");
    EXPECT_TRUE(opensOnDaily()) << "both have something";
    role<RoleTasks>().achievements[holdCourt].taken = true;
    EXPECT_FALSE(opensOnDaily());
    role<RoleTasks>().boxAchievements.liveness = 30;
    EXPECT_TRUE(opensOnDaily()) << "a box";
    role<RoleTasks>().boxAchievements.liveness = 0;
    role<RoleTasks>().achievements[levelFive].taken = true;
    EXPECT_TRUE(opensOnDaily()) << "neither has anything";
}

TEST_F(Signs, OfTheTasksAndTheirOrder) {
    using namespace signs;
    // Writes both the table row and his record. The target is 1, so a progress of 1 means done and
    // 0 means still open.
    static const auto task = [](uint16_t id, int group, int type, int weight, int progress) {
        row<AchievementTableData>(id) = {.id = id, .showLevel = weight, .type = type, .group = group, .target = 1};
        role<RoleTasks>().achievements[id] = {.id = id, .progress = progress};
    };
    constexpr int counted = 13;
    expect({{"GameMainLayer.Tip",
             33,
             [] { task(900, TaskGroup::Daily, counted, 0, 1); },
             {[] { task(900, TaskGroup::Daily, counted, 0, 0); }, [] { role<RoleTasks>().achievements[900].taken = true; }}},
            {"GameMainLayer.Tip", 33, [] { task(900, TaskGroup::Main, counted, 0, 1); }, {[] {
                 task(900, TaskGroup::MainBar, counted, 0, 1);
             }}}});

    nobody();
    task(901, TaskGroup::Main, counted, 9, 0);
    task(902, TaskGroup::Ordinary, counted, 5, 1);
    task(903, TaskGroup::Main, counted, 9, 1);
    task(904, TaskGroup::Main, counted, 9, 1);
    task(905, TaskGroup::Main, 0, 1, 0);
    task(906, TaskGroup::Main, 0, 9, 1);           // only the first of this type is listed
    task(907, TaskGroup::Main, 22, 9, 1);          // a card's gift
    task(1500, TaskGroup::Main, counted, 9, 1);    // a gift for logging in
    task(908, TaskGroup::Daily, counted, 9, 1);
    // Finished ones come first, then the greater weight, then the smaller id: 903 and 904 weigh 9,
    // 902 only 5. The open 901 and 905 follow with 9 and 1. Though finished, 906 is left out, as
    // 905 already stands for their type.
    EXPECT_EQ(tasksInOrder(TaskList::Main), (std::vector{903, 904, 902, 901, 905}));
}

// ================================================================ In the city

TEST_F(Tasks, TheMainBarClaimsAndANewLevelFollows) {
    EXPECT_EQ(play::shownText("task_process"), "0/1");
    server().happen([](server::Player& p, server::Answer&) { p.role().campaigns[1].stars[1] = 1; });
    // The star is set on both sides by hand, since changing the server's record here does not tell
    // the client.
    Role::self()->campaigns[1].stars[1] = 1;
    order("give 15 30");
    mainScene().enterMainPage();
    EXPECT_TRUE(shown("MainUI_task.bg1"));

    tap("MainUI_task.Btn");
    EXPECT_EQ(play::shownText("task_Title"), "Free Zhuo County");
    EXPECT_EQ(play::shownText("RewardItemInfo.lblCount"), "100");
    // The reward window comes first, and closing it brings the notice of the new level. Claiming
    // from the bar thus takes the same two steps as from the list.
    play::tap({20, 20});
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("PlayerLevelUp.newLv"), "2");
}

TEST_F(Tasks, AfterItsLastTaskTheMainBarNamesThoseOfTheList) {
    auto& records = role<RoleTasks>().achievements;
    for (const auto [id, task] : AchievementTableData::dataMap)
        if (task->group == TaskGroup::MainBar) records[uint16_t(id)] = {uint16_t(id), 1, true};
    mainScene().enterMainPage();
    EXPECT_EQ(play::shownText("task_Title"), "Reach level 5");
    EXPECT_EQ(play::shownText("task_gift"), "Reward: Ingots x50");
    order("level 5");
    mainScene().enterMainPage();
    tap("MainUI_task.Btn");
    EXPECT_EQ(play::shownText("task_Title"), "Reach level 10");
}

TEST_F(Tasks, TheMainBarHintsAfterFiveIdleSeconds) {
    // The hint is recognised by its z-order of 10 and by being the child added last to the bar.
    const auto hints = [] { return play::find("Main_Task").getChildren().back()->getZOrder() == 10; };
    play::wait(7);
    EXPECT_FALSE(hints()) << "below the first level that hints";
    order("level 2");
    // Four seconds are too short and six are enough. The seven spent at level 1 do not count
    // towards them, a tap begins the count anew, and at level 20 no hint comes any more.
    play::wait(4);
    EXPECT_FALSE(hints());
    play::wait(2);
    EXPECT_TRUE(hints());
    play::tap({320, 1120});
    play::wait(1);
    EXPECT_FALSE(hints());
    order("level 20");
    play::wait(7);
    EXPECT_FALSE(hints());
}

TEST_F(Tasks, TheStepBarCountsDownToItsHero) {
    EXPECT_EQ(play::shownText("TaskStep_count"), "3");
    order("level 5");
    mainScene().enterMainPage();
    tap("BtnGetStep");
    EXPECT_TRUE(Role::self()->getHeroByStaticId(25025));
    mainScene().enterMainPage();
    // The 3 is the same number as at the start, but of the next step: the second picture has taken
    // the place of the first.
    EXPECT_EQ(play::shownText("TaskStep_count"), "3");
    EXPECT_TRUE(shown("TaskStep_itemPic2"));
    EXPECT_FALSE(shown("TaskStep_itemPic1"));
}

TEST_F(Looks, OfEveryTask) {
    // Gives him a record of every task in the table with nothing done, so that each text and icon
    // has to find its place on the two tabs.
    for (const auto [id, task] : AchievementTableData::dataMap) role<RoleTasks>().achievements[uint16_t(id)] = {uint16_t(id)};
    for (const int tab : {1, 2}) {
        mainScene().enterTaskLayer(false, tab);
        look("TaskLayer");
    }
    // Marking a task as taken after each round brings the next one of the bar, and a negative id
    // ends the loop. Without that mark the same task would come back for ever.
    for (int id; (id = getTaskId(TaskGroup::MainBar)) >= 0; role<RoleTasks>().achievements[uint16_t(id)].taken = true) {
        mainScene().enterMainPage(false);
        EXPECT_LE(play::find("MainUI_task.NodeTitle").boundingBox().right(), play::find("Main_Task").getContentSize().width)
            << id;
    }
}

// ================================================================ Our server

TEST_F(TaskCounting, AChainComesOneAtATimeAndIsPaidOnce) {
    EXPECT_EQ(progress(fiftyBattles), -1);
    // Eight wins and an elite one make 9, one short of the ten. Four more make 13, and the task of
    // fifty, which had no record before, begins with that 13 and not with 0.
    does(Deed::GateWon, 8);
    does(Deed::EliteGateWon, 1);
    EXPECT_FALSE(claim(tenBattles));
    does(Deed::GateWon, 4);
    EXPECT_TRUE(claim(tenBattles));
    // The changed records are sent before the answer to the claim, so the client already knows the
    // next task when it handles the answer.
    EXPECT_EQ(comrade().ids({MessageId::Achievements, MessageId::AchievementTake}).back(), MessageId::AchievementTake);
    restart();
    EXPECT_FALSE(claim(tenBattles));
    EXPECT_EQ(progress(fiftyBattles), 13) << "with those that he won before he claimed";

    EXPECT_FALSE(claim(levelTen)) << "he has the level, but not yet the task";
    EXPECT_TRUE(claim(levelFive));
    EXPECT_TRUE(claim(levelTen));
    EXPECT_FALSE(claim(40000));
}

TEST_F(TaskCounting, TheLessonAboutScrollsDoesNotEndInABattle) {
    constexpr int lesson = 43509;
    // Nine trainings in battle leave the lesson at 0, while a single level gained by a hero
    // outside of it counts.
    does(Deed::BattleTrain, 9);
    EXPECT_EQ(progress(lesson), 0);
    does(Deed::HeroLevel, 1, 25001);
    EXPECT_EQ(progress(lesson), 1);
}

TEST_F(Tasks, ABoxShowsWhatItHoldsForHim) {
    order("level 60");
    const auto silver = [&] {
        open(2);
        tap("Box02.boxicon");
        play::wait(0.5f);
        return play::reads("6000");
    };
    EXPECT_FALSE(silver());
    // With the stars of each chapter full there is no use for the dust, and the box promises
    // silver instead: 6000 for 60 grains, or 100 a grain. Before that, the number must not be
    // seen.
    for (const auto& [id, chapter] : PveSkillStarTableData::dataMap)
        Role::self()->bag.skillStars[uint16_t(id)] = uint8_t(chapter->stars.size());
    EXPECT_TRUE(silver()) << "for sixty grains of dust";
}

TEST_F(TaskCounting, BoxesPaySilverForDustThatNothingTakes) {
    const auto dust = [&](const char* who) {
        EXPECT_EQ(line(who).order("liveness 120"), "");
        const auto opened = line(who).ask<STRUCT_NS_TAKE_ACHIEVEMENT_BOX>(STRUCT_NC_TAKE_ACHIEVEMENT_BOX{4});
        EXPECT_EQ(opened.result, 0);
        // Counts the rewards of one kind, so the same box gives 1 to the lady and 0 to the
        // comrade, whose chapters are filled first.
        return std::ranges::count(opened.rewards, int(DropKind::SkillStars), &RewardItem::kind);
    };
    EXPECT_EQ(dust("lady"), 1);
    comrade().happen([](server::Player& p, server::Answer&) {
        for (const auto& [id, chapter] : PveSkillStarTableData::dataMap)
            p.role().skillStars[uint16_t(id)] = uint8_t(chapter->stars.size());
    });
    EXPECT_EQ(dust("comrade"), 0);
}

TEST_F(TaskCounting, DailyClaimsAndBoxesAreChecked) {
    does(Deed::GateWon, 3);
    // In turn an empty list, one task twice, one not yet done, one that is not daily, and an id
    // that cannot exist. The good claim further down still works, so none of these paid for
    // holding court.
    for (const std::vector<int32_t>& ids :
         {std::vector<int32_t>{}, {holdCourt, holdCourt}, {holdCourt, 3}, {holdCourt, levelFive}, {-1}})
        EXPECT_FALSE(claimAll(ids));
    EXPECT_EQ(openBox(1), -3);
    EXPECT_TRUE(claimAll({holdCourt, winBattles}));
    EXPECT_EQ(openBox(1), 0);
    EXPECT_EQ(openBox(1), -2);
    EXPECT_EQ(openBox(2), -3);
    EXPECT_EQ(openBox(9), -1);

    // A day later the daily count is back at 0, but the task of ten battles keeps its 3 wins.
    // Holding court can be claimed again.
    restart(86400);
    EXPECT_EQ(progress(winBattles), 0);
    EXPECT_EQ(progress(tenBattles), 3);
    EXPECT_TRUE(claim(holdCourt));
}

TEST_F(TaskCounting, AFeaturesGroupHasItsOwnRules) {
    constexpr int group = 99, type = 999, id = 42499, kindOfDraw = 2;
    // Static, because the rules handed to the server are lambdas without captures and can still be
    // called after this test has ended. They are set again below in case the test runs twice.
    static bool runs, claimable;
    runs = claimable = false;
    signs::row<AchievementTableData>(id) = {.id = id, .type = type, .group = group, .target = 2, .parameter1 = kindOfDraw};
    server::taskGroup(group, {.runs = [](const server::Player&, const AchievementTableData&) { return runs; },
                              .claimable = [](const server::Player&, const AchievementTableData&) { return claimable; }});
    server::tasksCount(type, Deed::Recruit);

    // The first draw comes before the group runs, and the second is of kind 3 where the row asks
    // for 2. Neither may count, so the progress is still 0.
    does(Deed::Recruit, 1, kindOfDraw);
    runs = true;
    does(Deed::Recruit, 1, kindOfDraw + 1);
    EXPECT_EQ(progress(id), 0);
    // Five draws pass the target of 2, yet the claim waits for the group's own rule as well.
    does(Deed::Recruit, 5, kindOfDraw);
    EXPECT_FALSE(claim(id));
    claimable = true;
    EXPECT_TRUE(claim(id));

    comrade().happen([](server::Player& p, server::Answer& a) {
        // Only tasks that the condition picks begin anew. Holding court belongs to another group
        // and keeps its 1.
        server::restartTasks(p, [](const AchievementTableData& task) { return task.group == group; }, a);
    });
    EXPECT_EQ(progress(id), 0);
    EXPECT_EQ(progress(holdCourt), 1);
}
