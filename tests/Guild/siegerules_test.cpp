// The battle for a city without players: its ground, and how a round goes.
#include "Classes/public/SiegeRules.h"
#include "Classes/GameMain/Guild/SiegeBattle/roads.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "server/answers/Guild/SiegeBattle/fights.h"
#include "tests/Game.h"

using namespace server;

namespace {

// These tests drive a Siege directly, step by step: orders, clashes on the roads, clashes at the
// strongholds, strongholds taken, end of the round. None of them needs a player on a screen.
struct SiegeRules : Game {
    SiegeRules() : Game(false) {}

    // The troops must be in place before beginRound, so that the first round opens with them. A
    // test can give its orders at once.
    static Siege with(const std::map<int32_t, Troop>& troops, bool great = false) {
        Siege siege(great);
        siege.troops = troops;
        siege.beginRound();
        return siege;
    }
};

constexpr int attacker = 1, defender = 2;

}    // namespace

TEST_F(SiegeRules, EveryRoadLeadsFromStrongholdToStronghold) {
    for (const bool great : {false, true}) {
        const SiegeGround field(great, {1600, 1100}, false);
        // The table is walked whole for both maps; a stronghold from which no road leads on the
        // map at hand adds no checks.
        for (const auto [id, row] : CityFightAtlasTableData::dataMap)
            for (const int32_t to : ground::roadsFrom(id, great)) {
                SCOPED_TRACE(format("%d to %d on map %d", id, to, great ? 2 : 1));
                const std::vector<stage::Point> road = field.road(id, to);
                const stage::Point *from = field.spotOf(id), *goal = field.spotOf(to);
                // Both pointers are followed below, so a missing spot has to end the test here,
                // which an EXPECT would not do.
                ASSERT_TRUE(from && goal);
                ASSERT_GT(road.size(), 3u);
                // A road may begin and end a little beside its strongholds: 59 off to one side
                // passes, 60 does not.
                EXPECT_LT(length(road.front() - *from), 60);
                EXPECT_LT(length(road.back() - *goal), 60);
            }
        EXPECT_EQ(ground::marchesToKeep(ground::attackersCamp, great), great ? 7 : 6);
    }
}

TEST_F(SiegeRules, EnemiesOnOneRoadMeetHalfway) {
    // The roads 4 to 6 and 6 to 4 are one road walked from both ends. The third man comes to 6
    // from 5 and meets nobody, so there is one clash and not two.
    Siege siege = with({{attacker, {.at = 4}}, {defender, {.defends = true, .at = 6}}, {3, {.at = 5}}});
    siege.order(attacker, 6);
    siege.order(defender, 4);
    siege.order(3, 6);
    const std::vector<Clash> clashes = siege.clashesOnRoads();
    ASSERT_EQ(clashes.size(), 1u);
    EXPECT_EQ(clashes[0].attackers, std::vector{attacker});
    EXPECT_EQ(clashes[0].defenders, std::vector{defender});
    siege.fall(defender);
    EXPECT_TRUE(siege.clashesAtStrongholds().empty()) << "nobody is left at the gate";
    // Two attackers head for 6, yet it appears once in the result.
    EXPECT_EQ(siege.takeStrongholds(), (std::map<int32_t, bool>{{6, true}}));
    siege.endRound();
    EXPECT_EQ(siege.troops.at(attacker).at, 6);
}

TEST_F(SiegeRules, WhoFallsMissesARound) {
    Siege siege = with({{attacker, {.at = 4}}, {defender, {.defends = true, .at = 9}}});
    siege.fall(attacker);
    siege.fall(defender);
    // endRound names those whose missed round is over. Nobody is named in the round of the fall;
    // both are named, in this order, when the next round ends.
    EXPECT_TRUE(siege.endRound().empty());
    EXPECT_EQ(siege.troops.at(attacker).at, ground::attackersCamp);
    EXPECT_EQ(siege.troops.at(defender).at, ground::defendersCamp);
    siege.beginRound();
    EXPECT_TRUE(siege.clashesAtStrongholds().empty());
    EXPECT_EQ(siege.endRound(), (std::vector{attacker, defender}));
}

TEST_F(SiegeRules, AnEngineIsSpentInADuelAlone) {
    constexpr int32_t ram = 2, behindHim = 3;
    // The duel tells only who won. The first in line counts as its fighter, and the man behind him
    // keeps his ram because the only defender is already beaten.
    const SiegeFight fight{.attackers = {{.roleId = attacker, .engine = ram}, {.roleId = behindHim, .engine = ram}},
                           .defenders = {{.roleId = defender}},
                           .duels = {{.attackerWon = true}}};
    EXPECT_EQ(enginesSpentBy(attacker, {fight}), 1);
    EXPECT_EQ(enginesSpentBy(behindHim, {fight}), 0);
}

TEST_F(SiegeRules, TheKeepDecidesOrTheTwelfthRound) {
    Siege taken = with({{attacker, {.at = 9}}});
    taken.order(attacker, ground::keep);
    taken.takeStrongholds();
    taken.endRound();
    EXPECT_EQ(taken.outcome, CityTaken);

    Siege held = with({{attacker, {.at = 9}}, {defender, {.defends = true, .at = ground::keep}}});
    // The first round is already open, so each pass ends one and opens the next. With twelve
    // rounds that makes eleven passes, and the twelfth is still open after the loop.
    for (int round = 1; round < siege::lastRound; ++round) {
        held.endRound();
        ASSERT_EQ(held.outcome, Undecided) << round;
        held.beginRound();
    }
    held.endRound();
    EXPECT_EQ(held.outcome, CityHeld);
}

TEST_F(SiegeRules, PlacesFillUpAndThenTheCampTakesAll) {
    Siege siege(false);
    for (int id = 1; id <= 100; ++id) siege.place(id, false);
    int standing = 0;
    for (int id = 1; id <= ground::lastOfAttackers; ++id)
        for (const int32_t member : siege.membersAt(id)) standing += member != 0;
    // All hundred are found again, so nobody was turned away when the strongholds were full.
    EXPECT_EQ(standing, 100);
    EXPECT_EQ(siege.freePlaceAt(2), -1);
}
