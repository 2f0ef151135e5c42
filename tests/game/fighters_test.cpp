// Replays take the own heroes from the game's model and the blows from the server: both must mean the same fighters.
// When this fails, a feature strengthens heroes by a push that afterRoleSync doesn't send, or whose row doesn't stand in
// Classes/Core/role.
#include "server/Fight.h"
#include "server/Profile.h"
#include "tests/Game.h"

namespace {
struct Fighters : Game {
    Fighters() : Game(false) {}
};
}    // namespace

TEST_F(Fighters, OfTheServerAreThoseOfTheGame) {
    enter("veteran");
    server::Side side;
    int32_t shownPower = 0;
    server().happen([&](server::Player& p, server::Answer&) {
        side = server::sideOf(p);
        shownPower = server::powerOf(p);
    });
    ASSERT_EQ(side.fighters.size(), 8u);
    EXPECT_EQ(wire::print(side.fighters), wire::print(Role::self()->getPvpFightAttr()));
    EXPECT_EQ(side.power, Role::self()->getFightPoint());
    EXPECT_EQ(shownPower, side.power);
}
