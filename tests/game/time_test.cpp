// The game follows our server's clock.
#include "Classes/Core/role/RoleDrawEvents.h"
#include "base/Machine.h"
#include "server/BareLine.h"
#include "server/goods.h"
#include "tests/Game.h"

TEST_F(Game, FollowsAJumpOfTheServersClock) {
    EXPECT_EQ(TimeOffSetManager::getWeekday(), 3);
    EXPECT_EQ(TimeOffSetManager::getHour(), 10);
    order("value 5 0");
    order("skip 2h");
    EXPECT_EQ(TimeOffSetManager::getHour(), 12);
    EXPECT_EQ(Role::self()->GetRoleValue(RV_STAMINA), 24);

    passTime(300);    // no request is needed: what falls due arrives with the frame
    play::nextFrame();
    play::nextFrame();
    EXPECT_EQ(Role::self()->GetRoleValue(RV_STAMINA), 25);
}

TEST_F(Game, HearsWhatAnotherPlayerDoesToHim) {
    server().bareLine("comrade").happen(
        [](server::Player&, server::Answer& a) { server::give(*a.world.playerNamed("Zhao Yun"), {server::items(99, 4)}, a); });
    play::wait(0.1f);
    EXPECT_EQ(Role::self()->GetItemCountByItemId(99), 4);
    EXPECT_TRUE(server().bareLine("comrade").heard<STRUCT_NS_ROLE_ITEM_ADD>().empty());
}

// What came at midnight waits in the line until he wakes the device in the morning.
TEST_F(Game, CountsFromWhenItWasToldAfterASleep) {
    constexpr int hour = 3600;
    order("event open 753038 3d");    // its merchant tells each midnight how long he stays
    const int end = role<RoleDrawEvents>().walkShopEndTime;
    EXPECT_EQ(end, nowSeconds() + 72 * hour);
    for (const double slept : {14.0 * hour, 6.0 * hour}) {
        passTime(slept);
        server().keepTime();
    }
    play::wait(0.1f);
    EXPECT_EQ(role<RoleDrawEvents>().walkShopEndTime, end);
    EXPECT_EQ(TimeOffSetManager::getServerUTCSecond(), nowSeconds());
}
