// The arithmetic of a battle, and its gate files.
#include "Classes/Fight/Field/rules.h"

#include "Classes/GameMain/widgets/Direction.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/GateFile.h"

#include <tinyxml2.h>

namespace {

using stage::Point;

// Checks the arithmetic of a battle without running one: damage, stars, targets, roads, directions
// and the reading of a gate file. Each test calls functions with small values that can be followed
// by hand. The functions that choose a target return its index in the span they were given, or
// nothing if nobody fits.
TEST(BattleRules, DamageIsCutToWholePoints) {
    // 100 * 1.5 * (1 - 0.25) is 112.5, cut to 112. A defence above 1 turns the sign, as in the
    // next line.
    EXPECT_EQ(damageOf(100, 1.5f, 0.25f), 112);
    EXPECT_EQ(damageOf(100, 1, 1.5f), -50);    // he is healed
    EXPECT_EQ(withWarBook(10, seniorWarBook), 11);
    // A tenth more would be 9.9, which is cut back to 9; the junior book adds a twentieth, 40 to
    // 42.
    EXPECT_EQ(withWarBook(9, seniorWarBook), 9);
    EXPECT_EQ(withWarBook(40, juniorWarBook), 42);
    EXPECT_EQ(withWarBook(40, 1), 40);
    EXPECT_EQ(lordDamageOf(3000, 1, 3, 3), 360);
    EXPECT_GT(lordDamageOf(3000, 1, 0, 0), 0);    // nothing is divided by zero
    // Four times INT_MAX doesn't fit an int, so the result stops at the greatest one.
    EXPECT_EQ(damageOf(INT_MAX, 4, 0), INT_MAX);
}

TEST(BattleRules, StarsFollowTheGranary) {
    // Three stars need a full granary. Two need half of it in whole numbers: 7 / 2 is 3, so 3 of 7
    // is enough and 2 of 7 isn't.
    const int cases[][3] = {{10, 10, 3}, {9, 10, 2}, {5, 10, 2}, {4, 10, 1}, {3, 7, 2}, {2, 7, 1}};
    for (const auto& [left, atStart, stars] : cases) EXPECT_EQ(starsFor(left, atStart), stars) << left << " of " << atStart;
}

TEST(BattleRules, AnAttackGoesToTheForemostWhomItCanHit) {
    const Target targets[] = {{.wayLeft = 300},
                              {.wayLeft = 50, .stealthed = true},
                              {.wayLeft = 100, .mounted = true},
                              {.wayLeft = 200},
                              {.wayLeft = 200}};
    // Index 1 has less way left but is stealthed. The flag admits the mounted one at 100; without
    // it two are equal at 200 and the earlier wins.
    EXPECT_EQ(foremostTarget(targets, true), 2u);
    EXPECT_EQ(foremostTarget(targets, false), 3u);
    EXPECT_FALSE(foremostTarget(std::span(targets).subspan(1, 2), false));
}

TEST(BattleRules, ASkillGoesWhereTheWeightsAreGreatest) {
    Target targets[] = {{.at = {-200, 0}, .weight = 3},
                        {.at = {100, 100}, .weight = 2, .stealthed = true},    // counts, but isn't chosen
                        {.at = {200, 200}, .weight = 2}};
    // The last two are exactly 100 apart on both axes, about 141 in a straight line. Together they
    // weigh 4 against 3; at 99 each counts alone and the 3 wins.
    EXPECT_EQ(mostCrowdedTarget(targets, 100), 2u);    // in a square, not a circle
    EXPECT_EQ(mostCrowdedTarget(targets, 99), 0u);
    for (Target& target : targets) target.weight = 0;
    EXPECT_FALSE(mostCrowdedTarget(targets, 100));
}

TEST(BattleRules, WhoIsSplitOffWalksTheRestOfTheRoad) {
    using Path = std::vector<Point>;
    const Path road{{0, 0}, {100, 0}, {100, 100}, {200, 100}};
    EXPECT_EQ(restOfPath(road, {40, 0}, 40), (Path{{40, 0}, {100, 0}, {100, 100}, {200, 100}}));
    // The last argument is the way already walked: 150 is past the first 100, so the corner at
    // (100, 0) is left out.
    EXPECT_EQ(restOfPath(road, {100, 50}, 150), (Path{{100, 50}, {100, 100}, {200, 100}}));
    // More than the whole road of 300 still leaves its end as a goal.
    EXPECT_EQ(restOfPath(road, {190, 100}, 999), (Path{{190, 100}, {200, 100}}));
    EXPECT_EQ(restOfPath({}, {1, 1}, 0).size(), 1u);
}

TEST(BattleRules, ArrowsAndFiguresFindTheirDirection) {
    // Straight right is row 6, and one point lower already row 5. Two equal points have no
    // direction and give -1.
    const std::pair<Point, int> arrows[] = {{{0, 9}, 7},  {{9, 0}, 6},  {{9, -1}, 5}, {{0, -9}, 4},
                                            {{-9, 0}, 2}, {{-1, 9}, 0}, {{}, -1}};
    for (const auto& [way, row] : arrows) EXPECT_EQ(getArrowDir({}, way, 8), row) << way.x << ' ' << way.y;

    const auto digits = [](const Directions& list) {
        std::string text;
        for (const Direction direction : list) text += char('0' + int(direction));
        return text;
    };
    // Each of these lists holds all nine directions once, the best first. A slight slope, as in
    // (100, 10), changes nothing.
    EXPECT_EQ(digits(calcDirection({1, 0})), "071625348");
    EXPECT_EQ(digits(calcDirection({1, -1})), "102736458");
    EXPECT_EQ(digits(calcDirection({-0.4f, 0.4f})), "071625348");
    EXPECT_EQ(digits(calcDirection({100, 10})), "071625348");
    EXPECT_EQ(calcDirection({0, 1}).front(), Direction::Up);
    EXPECT_EQ(digits(calcMirroredDirection({-5, 0})), "400000008");
}

TEST(BattleRules, AGateFileKeepsTheFirstRoadAndTheLastWavesOfAnId) {
    tinyxml2::XMLDocument document;
    // Both ids appear twice: the first path stays, the second wave list wins. The unreadable y
    // becomes 0, and the entry of type 2 at 20 doesn't count as a release, so the last one is at
    // 9.
    document.Parse(R"(<Gate>
        <PathInfo><Path id="1"><Point x="1" y="nan"/></Path><Path id="1"/></PathInfo>
        <GateLvInfo>
          <GateLv id="2"><TimeLine time="1" type="1" enemyid="5"/></GateLv>
          <GateLv id="2"><TimeLine time="9" type="1" enemyid="6"/><TimeLine time="20" type="2"/><TimeLine time="3" type="1"/></GateLv>
        </GateLvInfo></Gate>)");
    const GateFile file = GateFile::parse(document.RootElement());
    EXPECT_EQ(file.paths->at(1), (std::vector<Point>{{1, 0}}));
    EXPECT_EQ(file.releases(2)->front().enemyId, 6);
    EXPECT_EQ(lastReleaseTime(*file.releases(2)), 9);
    EXPECT_FALSE(file.releases(1) || file.slots || file.barn || file.background);
}

}    // namespace
