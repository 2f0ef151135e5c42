// What our server allows in the arena, whatever a game asks.
#include "tests/OnServer.h"

#include "Classes/public/names/FightType.h"
#include "protocol/arena.h"
#include "server/Fight.h"
#include "server/Player.h"
#include "server/Rivals.h"

namespace {

// Sends arena requests straight to the server and judges it by its replies. A refusal shows as an
// empty timeline, empty booties or empty rewards. Fights and sweeps that are asked for use up
// challenges and can meet the cool-down, so their order within a test matters. To measure
// strength, climb calls server::fight directly instead of sending challenges.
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
    // A fight against each of those who stand above him in his list: with his own heroes, or with these.
    std::vector<PVPFightInfo> climb(const std::string& account, const std::vector<server::TableHero>& heroes = {}) {
        const List offered = list(account);
        std::vector<PVPFightInfo> all;
        line(account).happen([&](server::Player& p, server::Answer&) {
            const server::Side own = heroes.empty() ? server::sideOf(p) : server::sideOf(account, heroes);
            // A smaller number is a better rank: from 25, an entry at 20 is fought and one at 30
            // is left out. The lambda fills all by reference, so it has to run before climb
            // returns.
            for (const PVP_LIST_INFO& entry : offered.targets)
                if (entry.rank < offered.ownRank)
                    all.push_back(server::fight(own, server::sideOf(*p.world.player(entry.roleId)), FightType::Arena, 1));
        });
        return all;
    }
    static long wins(const std::vector<PVPFightInfo>& fights) { return std::ranges::count(fights, true, &PVPFightInfo::isWin); }
};

}    // namespace

TEST_F(ArenaServer, PlayersStandAmongThoseWhomTheyCanBeat) {
    EXPECT_EQ(list("veteran").ownRank, 25);
    EXPECT_GE(wins(climb("veteran")), 2);
    EXPECT_EQ(line("veteran").order("arenarank 4"), "");
    EXPECT_EQ(wins(climb("veteran")), 0);

    EXPECT_EQ(list("Xu Shu").ownRank, 0);    // it is closed to him
    EXPECT_EQ(line("Xu Shu").order("level 10"), "");
    EXPECT_EQ(list("Xu Shu").ownRank, 202);
    EXPECT_GE(wins(climb("Xu Shu", {{25004, 10}, {25006, 10}, {25008, 8}, {25011, 8}})), 2);
}

// A share that the tables give as a percentage makes a hero unbeatable.
TEST_F(ArenaServer, NoSkillOrBonusOfTheSampleDecidesAnEvenFightAlone) {
    for (const PVPFightInfo& fight : climb("veteran")) {
        constexpr uint8_t missed = 2;
        const uint32_t mostHp = std::ranges::max(fight.ownHeroes, {}, &PvpFightHeroInfo::maxHp).maxHp;
        EXPECT_LT(std::ranges::max(fight.timeline, {}, &PvpTimeline::damage).damage, 2 * mostHp);
        // This is an integer division: 14 events allow a single miss, as 14 / 5 is 2 and the count
        // must stay below it. Fewer than five events fail even without a miss.
        EXPECT_LT(std::ranges::count_if(fight.timeline, [](const PvpTimeline& blow) { return blow.flags & missed; }),
                  std::ssize(fight.timeline) / 5);
    }
}

TEST_F(ArenaServer, AVictoryOverSomebodyBelowCostsNoRank) {
    const List before = list("veteran");
    // The greatest rank number is the lowest place. If he didn't stand below the veteran, an
    // unchanged rank after the victory would prove nothing.
    const auto below = std::ranges::max_element(before.targets, {}, &PVP_LIST_INFO::rank);
    ASSERT_GT(below->rank, before.ownRank);
    line("veteran").happen([&](server::Player& p, server::Answer&) {    // whose heroes are beginners again
        server::Player& rival = *p.world.player(below->roleId);
        // A copy is walked, so that nothing change does to the rival's items can upset the loop.
        for (const auto& [uuid, thing] : std::map(rival.items())) rival.change(uuid)->level = 1;
    });
    const auto won = line("veteran").ask<STRUCT_NCS_PVP_START_RESPONSE>(STRUCT_NCS_PVP_START_REQUEST{below->roleId});
    EXPECT_TRUE(won.fight.isWin);
    EXPECT_EQ(list("veteran").ownRank, before.ownRank);
}

TEST_F(ArenaServer, ADefeatPaysInOneSumAsItsPageHasOnePlace) {
    const List before = list("veteran");
    line("veteran").happen([](server::Player& p, server::Answer&) {
        p.role().activity.foreverCard = 1;
        for (const auto& [uuid, thing] : std::map(p.items())) p.change(uuid)->level = 1;
    });
    const auto lost =
        line("veteran").ask<STRUCT_NCS_PVP_START_RESPONSE>(STRUCT_NCS_PVP_START_REQUEST{before.targets.front().roleId});
    ASSERT_FALSE(lost.fight.isWin);
    ASSERT_EQ(lost.fight.booties.size(), 1u);
    // With foreverCard set, the sum is twice the 10 coins of the defeat in arena_test.cpp, and it
    // must arrive as one entry and not as two.
    EXPECT_EQ(lost.fight.booties[0].count, 20);
}

TEST_F(ArenaServer, RefusesWhatTheListDoesNotOffer) {
    EXPECT_EQ(line("veteran").order("value 6 0"), "");
    const List offered = list("veteran");
    ASSERT_EQ(offered.targets.size(), 10u);
    const int32_t above = offered.targets.front().roleId, below = offered.targets.back().roleId;
    const int32_t best = line("veteran")
                             .ask<STRUCT_NCS_PVP_AENA_RANK_LIST_RESPONSE>(STRUCT_NCS_PVP_AENA_RANK_LIST_REQUEST{0})
                             .players.at(0)
                             .roleId;
    // The chain of || stops at the first success, so this passes only after all four requests were
    // sent and refused.
    EXPECT_FALSE(fights(best) || fights(line("veteran").roleId()) || fights(-1) || sweeps(above));
    // The sweep comes first because it starts no cool-down. The fight does, and after it both are
    // refused.
    EXPECT_TRUE(sweeps(below) && fights(below));
    EXPECT_FALSE(fights(below) || sweeps(below));    // the cool-down

    restart(300);
    // One sweep and one fight came before the restart, so these three use up the five challenges
    // and the next finds none left.
    EXPECT_TRUE(sweeps(below) && sweeps(below) && sweeps(below));
    EXPECT_FALSE(sweeps(below));
    const auto opens = [&](int32_t box) {
        return !line("veteran").ask<STRUCT_NCS_ROLE_ARENA_GETBOXGIFT_RTN>(STRUCT_NCS_ROLE_ARENA_GETBOXGIFT{box}).rewards.empty();
    };
    EXPECT_TRUE(opens(0));
    EXPECT_FALSE(opens(0) || opens(1) || opens(-1) || opens(5));
}

TEST_F(ArenaServer, TheBestWearTheirTitles) {
    const auto page = line("veteran").ask<STRUCT_NCS_PVP_AENA_RANK_LIST_RESPONSE>(STRUCT_NCS_PVP_AENA_RANK_LIST_REQUEST{0});
    // Up to four players on the page may go without a title.
    EXPECT_LT(std::ranges::count(page.players, 0, &PVP_LIST_INFO::rankTitleId), 5);
}

TEST_F(ArenaServer, ItsEventDoublesTheCoinsWhileItRuns) {
    EXPECT_EQ(line("veteran").order("value 6 0"), "");
    const STRUCT_NCS_ROLE_PVP_SWEEP sweep{list("veteran").targets.back().roleId};
    // Each call is a real sweep and costs a challenge, three in this test. If one is refused,
    // at(0) throws and the test fails.
    const auto coins = [&] { return line("veteran").ask<STRUCT_NCS_ROLE_PVP_SWEEP_RTN>(sweep).booties.at(0).count; };
    const auto usual = coins();
    // Without this, a usual sum of 0 would pass as doubled too.
    EXPECT_GT(usual, 0);
    EXPECT_EQ(line("veteran").order("event open 351"), "");
    EXPECT_EQ(coins(), 2 * usual);
    EXPECT_EQ(line("veteran").order("event close 351"), "");
    EXPECT_EQ(coins(), usual);
}
