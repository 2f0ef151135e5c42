// What the game tells by itself: finished tasks, new bonds, a shopkeeper's talk.
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/kit/Dialogs/CommNPCBubble.h"
#include "Classes/GameMain/kit/Dialogs/taskBanner.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "tests/Game.h"
#include "tests/kit/OwnRows.h"

namespace {

// Checks that news reaches the player by itself and at the right time. Tests add tasks that a
// level finishes, let taskBanner::initNeedTaskId() choose which to watch, and only then raise the
// level, let game time pass and read the banner. Where bonds or daily tasks are needed, they enter
// as the "veteran" player instead.
class News : public Game {
protected:
    // The body runs before the members are destroyed, so the server has stopped by the time
    // `tasks` goes.
    ~News() override { OwnServer::stop(); }    // it reads the rows

    // One that the player's level finishes.
    void task(int id, int group, const char* title) {
        AchievementTableData& row = tasks.add(id);
        row.type = 4;
        row.group = group;
        // Both tests that use this set RV_LEVEL to the same 90, which finishes all their tasks at
        // once.
        row.target = row.parameter1 = 90;
        row.title = title;
        role<RoleTasks>().achievements[uint16_t(id)].id = uint16_t(id);
    }
    static std::string banner() { return shown("CommTaskPushLayer") ? play::shownText("lblInfo") : ""; }

    OwnRows<AchievementTableData> tasks;
};

}    // namespace

TEST_F(News, FinishedTasksSlideInOneAtATimeAndNeverInABattle) {
    task(5, 0, "First");
    task(6, 4, "Of the task bar");
    task(1500, 0, "Silent");
    task(2000, 0, "Never told");
    task(2001, 1, "Daily");
    taskBanner::initNeedTaskId();
    // Set before the level rises, so that the tasks finish during the battle and their banners
    // have to wait for its end.
    mainScene().bFighting = true;
    Role::self()->SetRoleValue(RV_LEVEL, 90);
    play::wait(2);
    EXPECT_EQ(banner(), "");

    mainScene().bFighting = false;
    std::vector<std::string> seen{""};
    for (int i = 0; i < 40; ++i) {
        play::wait(0.4f);
        if (!banner().empty() && banner() != seen.back()) seen.push_back(banner());
        if (!banner().empty()) EXPECT_EQ(shown("Title2"), banner() == "Daily");
    }
    EXPECT_EQ(seen, (std::vector<std::string>{"", "First", "Daily"}));
}

TEST_F(News, WhatThePlayerHasSeenInHisTasksGetsNoBanner) {
    task(5, 0, "First");
    taskBanner::initNeedTaskId();
    ASSERT_EQ(role<RoleTasks>().watched.size(), 1u);
    Role::self()->SetRoleValue(RV_LEVEL, 90);
    // Follows the level without a wait, so the finished task is dropped before its banner can
    // slide in.
    taskBanner::clearTask();
    play::wait(2);
    EXPECT_EQ(banner(), "");
}

TEST_F(Game, YesterdaysDailyTaskGetsItsBannerAgain) {
    enter("veteran");
    for (int day = 0; day < 2; ++day) {
        play::wait(6);    // the day's first task is to come at all
        order("task 2 3");
        play::wait(1.5f);
        ASSERT_TRUE(shown("CommTaskPushLayer")) << "day " << day;
        EXPECT_EQ(play::shownText("CommTaskPushLayer.lblInfo"), "Win 3 battles");
        tap("PushBtn");
        EXPECT_TRUE(shown("TaskLayer") && !shown("CommTaskPushLayer"));
        mainScene().enterMainPage();    // whoever sees his tasks needs no banner
        order("skip 1d");
    }
}

TEST_F(News, ANewBondIsToldOnce) {
    enter("veteran");
    auto& seen = role<RoleHeroes>().relationUnlockSeen;
    ASSERT_FALSE(seen.empty());
    const RelationTableData& bond = *RelationTableData::getById(seen.begin()->first);
    const std::string tip = textOf("UNLOCK_RELATION_TIP", HeroTableData::getById(bond.heroId)->name, bond.name);
    // With its entry gone, an unlocked bond counts as new again. `bond` is looked up before this,
    // as begin() names another entry afterwards.
    seen.erase(seen.begin());
    for (const bool told : {true, false}) {
        mainScene().popTipsAfterUnlockRelation();
        play::wait(1);
        EXPECT_EQ(play::reads(tip), told);
        // Lets the first tip vanish, or the second round would still read it.
        play::wait(3);
    }
}

TEST_F(News, AShopkeeperSaysHisLinesInTurn) {
    OwnRows<CommonBubbleTipTableData> tips;
    tips.add(1).tips = {"one", "two"};
    auto* bubble = CommNPCBubble::createInstance();
    mainScene().addChild(bubble, 200);
    bubble->setBubbleData(1);
    std::string heard;
    bool spoke = false;
    // std::exchange() hands back the previous sample and stores the new one, so a line is added
    // only when the bubble has just reached full size. "onetwoone" has 9 letters, which ends the
    // loop; 100 rounds of half a second are the limit.
    for (int i = 0; i < 100 && heard.size() < 9; ++i, play::wait(0.5f))
        if (!std::exchange(spoke, bubble->getScale() == 1) && spoke) heard += play::shownText("lblWords");
    EXPECT_EQ(heard, "onetwoone");
}
