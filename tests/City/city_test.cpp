// The city: its events, what waits in it, and the building that opens with a level.
#include "tests/Allocations.h"
#include "tests/Game.h"
#include "tests/Hands.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/scene/calls/City.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/Page.h"
#include "base/UserDefaults.h"
#include "protocol/achievement.h"
#include "protocol/eventstate.h"
#include "stage/Menu.h"
#include "stage/ScrollView.h"

namespace {

constexpr int eventBegin = 1000;

// Game's constructor and the scene member come first, so the player already exists when his level
// is set. The level is written straight into the client's role and the server is not told; tests
// about openings lower it again themselves.
class City : public Game {
protected:
    City() { Role::self()->SetRoleValue(RV_LEVEL, 100); }

    // The push only queues the message. A frame has to run before the city shows the change, hence
    // the wait.
    void event(int id, bool open) {
        server().push(STRUCT_NS_ACTIVITY_REFRESH{id, open, eventBegin, 1 << 30});
        play::wait(0.2f);
    }
    // The point counts within the button's parent, so only buttons of the same parent compare. It
    // is a copy and keeps the old place when the button moves on.
    static stage::Point placeOf(const char* name) { return play::find(name).getPosition(); }
    // 0 means the left end of the city is in view, and the number falls as the view moves right.
    // The cast to a reference throws if the node is no scroll view.
    static float scrolled() { return dynamic_cast<stage::ScrollView&>(play::find("moveScroll")).getContentOffset().x; }
    GameMainScene& scene = mainScene();
};

constexpr int limitedHero = 301, risingHeroes = 370, risingBlades = 371;

}    // namespace

TEST_F(City, EventsCloseUpWhenOneOfThemEnds) {
    EXPECT_FALSE(shown("ClubSSR"));
    event(limitedHero, true);
    tap("ClubSSR");    // our server answers
    EXPECT_FALSE(scene.isWaittingLayerOn());
    // Alone in its row, the button stands at the head. The two events that follow push it away
    // from there, and when the head one ends the next moves up to this same point.
    const stage::Point first = placeOf("ClubSSR");
    event(risingHeroes, true);
    event(risingBlades, true);
    EXPECT_EQ(placeOf("weapondevelop_btn"), first);
    EXPECT_LT(placeOf("herodevelop_btn").x, placeOf("ClubSSR").x);
    event(risingBlades, false);
    EXPECT_FALSE(shown("weapondevelop_btn"));
    EXPECT_EQ(placeOf("herodevelop_btn"), first);
}

TEST_F(City, ABarWithoutATaskShowsTheOneThatComes) {
    const AchievementTableData* next = nullptr;
    // The last task of the group in the table's order is kept, and any of them would do, since all
    // are taken away before it is sent.
    for (auto [id, task] : AchievementTableData::dataMap)
        if (task->group == TaskGroup::MainBar) next = task;
    // getTaskId turns negative when the group has no task left. Each round removes the one on
    // show, and the wait lets that message arrive before the id is asked for again.
    for (int task; (task = getTaskId(TaskGroup::MainBar)) >= 0; play::wait(0.1f))
        server().push(STRUCT_NS_ROLE_ACHIEVEMENT{.removed = {uint16_t(task)}});
    EXPECT_FALSE(shown("Main_Task"));
    server().push(STRUCT_NS_ROLE_ACHIEVEMENT{.changed = {{.id = uint16_t(next->id)}}});
    play::wait(0.2f);
    EXPECT_EQ(play::shownText("Main_Task.task_Title"), next->title);
}

// It happens after nearly every message.
TEST_F(City, LooksRoundWithoutAllocatingOrAsking) {
    scene.dealLoginOut();
    enter("veteran");
    for (const int id : {limitedHero, risingHeroes, risingBlades}) event(id, true);
    // The first round may allocate for what it keeps, so it runs before the counting.
    scene.refreshCityTips();
    // -5 serves as a marker in place of the last message sent. If it is still there after the
    // refresh, nothing was sent, and the old value is put back.
    const int asked = ClientNetwork::lastSendPtl.exchange(-5);
    EXPECT_EQ(allocationsOf([&] { scene.refreshCityTips(); }), 0u);
    EXPECT_EQ(ClientNetwork::lastSendPtl.exchange(asked), -5);
}

// Panels lie over buildings, and shortcuts over people.
TEST_F(City, ATapIsForOneButtonOnly) {
    scene.refreshMenuTips();
    const auto buttons = play::buttons("GameMainScene");
    // With an empty list the loop below would pass without testing anything.
    EXPECT_GT(buttons.size(), 20u);
    for (const stage::Node* button : buttons) {
        const stage::Size size = button->getContentSize();
        stage::touches().began(0, button->convertToWorldSpace({size.width / 2, size.height / 2}));
        const auto claimers = stage::touches().claimers(0);
        // A menu claims the finger on behalf of its buttons, so two menus here would mean two
        // buttons under one point. Other claimers, such as the scroll view, do not count.
        EXPECT_LE(std::ranges::count_if(claimers, [](auto* c) { return dynamic_cast<stage::Menu*>(c) != nullptr; }), 1)
            << play::nameOf(*button);
        // Cancelling frees finger 0 for the next button without pressing this one, which could
        // open another page.
        stage::touches().cancelled(0);
    }
}

TEST_F(City, ScrollsFromEndToEnd) {
    const float start = scrolled();
    EXPECT_LT(start, 0);
    play::drag({320, 200}, {600, 0});
    play::wait(2);
    EXPECT_EQ(scrolled(), 0);
    // Three drags of 550 ask for 1650, well over the 632 there are, so the end is reached wherever
    // the glide stops between them.
    for (int i = 0; i < 3; ++i) play::drag({600, 200}, {-550, 0});
    play::wait(2);
    // The screen is 640 wide and the city 1272, which leaves -632 as the furthest offset.
    EXPECT_EQ(scrolled(), 640 - 1272);

    constexpr float nameWidth = 124;
    // The view is at its right end and can go no further, so a name that reaches beyond the left
    // edge of this button stays covered. The name is centred on its building and takes 62 to each
    // side.
    const float buttons = play::find("gemstoneBagBtn").convertToWorldSpace({}).x;
    for (const char* last : {"TOPPvpBtn", "thief", "PeachGardenBtn"}) {
        const Node& building = play::find(last);
        const float middle = building.convertToWorldSpace({building.getContentSize().width / 2, 0}).x;
        EXPECT_LE(middle + nameWidth / 2, buttons) << last << "'s name can never be read";
    }
}

// The animation holds all touches. Then the building stands in the middle, and the player can go on.
TEST_F(City, ShowsTheBuildingThatOpensWithALevel) {
    Role::self()->SetRoleValue(RV_LEVEL, 10);    // the arena's
    scene.setMoveScroll();
    EXPECT_TRUE(scene.checkLevelOpenAction());
    EXPECT_TRUE(stage::TouchLock::any());
    EXPECT_TRUE(play::reads("Now open: Arena"));
    play::wait(3);
    EXPECT_FALSE(stage::TouchLock::any());
    // The offset brings the building to 320, half the screen. One at 700 would need -380.
    EXPECT_EQ(scrolled(), 320 - placeOf("arena").x);

    scene.checkLevelOpenAction();
    scene.setHeroNodeHide();    // another screen takes the city's place meanwhile
    // Hiding the city has to release the lock even in the middle of the animation, or the next
    // screen would get no touches.
    EXPECT_FALSE(stage::TouchLock::any());
}

TEST_F(City, BuildingsThatOpenTogetherShowThemselvesOneAfterTheOther) {
    EXPECT_EQ(server().order("won 2 4"), "");
    // The won gate and this level open two buildings at once. The first shows itself now, the
    // second when the player comes back to the main page.
    Role::self()->SetRoleValue(RV_LEVEL, 12);
    EXPECT_TRUE(scene.checkLevelOpenAction());
    EXPECT_TRUE(play::reads("Now open: Tower"));
    play::wait(3);
    press("guideRing", 1, 2);
    EXPECT_EQ(scene.m_nLayerState, Page::Towers);
    scene.enterMainPage();
    EXPECT_TRUE(play::reads("Now open: Elite campaign"));
    play::wait(3);
    press("guideRing", 1, 2);
    EXPECT_EQ(scene.m_nLayerState, Page::Campaign);
    scene.enterMainPage();
    EXPECT_FALSE(stage::TouchLock::any()) << "a third one shows itself";
}

TEST_F(City, NobodyIsShownWhatHeHasFoundByHimself) {
    EXPECT_EQ(server().order("won 2 4"), "");
    Role::self()->SetRoleValue(RV_LEVEL, 12);
    EXPECT_TRUE(scene.checkLevelOpenAction());
    play::wait(3);
    press("guideRing", 1, 2);
    // He walks into the campaign by himself, so its turn to be shown is dropped when he returns.
    scene.enterPveLayer(true);
    scene.enterMainPage();
    EXPECT_FALSE(stage::TouchLock::any());

    Role::self()->SetRoleValue(RV_LEVEL, 13);
    // Notes what opens at level 13 without starting the animation, so his own tap comes before the
    // city can show it.
    calls::noteOpenings(13);
    tap("HorseBtn");    // his lesson may lead him there first
    play::wait(1);
    scene.enterMainPage();
    EXPECT_FALSE(stage::TouchLock::any());
}

TEST_F(City, PointsAtOnceWhereNoAnimationBelongs) {
    // Only the button is named, so there is nothing to play. The city still scrolls to it, but
    // takes no lock.
    scene.playOpenSpine({.button = "arena"});
    EXPECT_FALSE(stage::TouchLock::any());
    EXPECT_EQ(scrolled(), 320 - placeOf("arena").x);
}
