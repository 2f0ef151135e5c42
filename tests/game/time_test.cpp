// The game follows our server's clock.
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
