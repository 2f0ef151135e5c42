// What our server allows in the arena, whatever a game asks.
#include "tests/OnServer.h"

#include "protocol/arena.h"
#include "server/Fight.h"
#include "server/Player.h"
#include "server/Rivals.h"

namespace {

class ArenaServer : public OnServer {
protected:
    using List = STRUCT_NCS_PVP_LIST_INFO_RESPONSE;
    List list(const std::string& account) { return line(account).ask<List>(STRUCT_NCS_PVP_LIST_INFO_REQUEST{}); }
    bool fights(int32_t roleId) {
        return !line("veteran").ask<STRUCT_NCS_PVP_START_RESPONSE>(STRUCT_NCS_PVP_START_REQUEST{roleId}).fight.timeline.empty();
    }
    bool sweeps(int32_t roleId) {
        return !line("veteran").ask<STRUCT_NCS_ROLE_PVP_SWEEP_RTN>(STRUCT_NCS_ROLE_PVP_SWEEP{roleId}).booties.empty();
    }
    // Of ten fights against each of those whom his list offers.
    int percentWon(const std::string& account) {
        const List offered = list(account);
        int won = 0, fought = 0;
        line(account).happen([&](server::Player& p, server::Answer&) {
            for (const PVP_LIST_INFO& entry : offered.targets)
                for (int seed = 0; seed < 10 && entry.roleId != p.id; ++seed, ++fought)
                    won += server::fight(server::sideOf(p), server::sideOf(*p.world.player(entry.roleId)), 1, seed).isWin;
        });
        return 100 * won / std::max(fought, 1);
    }
};

}    // namespace

TEST_F(ArenaServer, PlayersStandAmongThoseWhomTheyCanBeat) {
    EXPECT_EQ(list("veteran").ownRank, 25);
    EXPECT_NEAR(percentWon("veteran"), 55, 35);

    EXPECT_EQ(list("Xu Shu").ownRank, 0);    // it is closed to him
    EXPECT_EQ(line("Xu Shu").order("level 10"), "");
    EXPECT_EQ(list("Xu Shu").ownRank, 202);
    EXPECT_GE(percentWon("Xu Shu"), 25);
}

TEST_F(ArenaServer, RefusesWhatTheListDoesNotOffer) {
    EXPECT_EQ(line("veteran").order("value 6 0"), "");
    const List offered = list("veteran");
    ASSERT_EQ(offered.targets.size(), 10u);
    const int32_t above = offered.targets.front().roleId, below = offered.targets.back().roleId;
    const int32_t best =
        line("veteran").ask<STRUCT_NCS_PVP_AENA_RANK_LIST_RESPONSE>(STRUCT_NCS_PVP_AENA_RANK_LIST_REQUEST{0}).players.at(0).roleId;
    EXPECT_FALSE(fights(best) || fights(line("veteran").roleId()) || fights(-1) || sweeps(above));
    EXPECT_TRUE(sweeps(below) && fights(below));
    EXPECT_FALSE(fights(below) || sweeps(below));    // the cool-down

    restart(300);
    EXPECT_TRUE(sweeps(below) && sweeps(below) && sweeps(below));
    EXPECT_FALSE(sweeps(below));
    const auto opens = [&](int32_t box) {
        return !line("veteran").ask<STRUCT_NCS_ROLE_ARENA_GETBOXGIFT_RTN>(STRUCT_NCS_ROLE_ARENA_GETBOXGIFT{box}).rewards.empty();
    };
    EXPECT_TRUE(opens(0));
    EXPECT_FALSE(opens(0) || opens(1) || opens(-1) || opens(5));
}
