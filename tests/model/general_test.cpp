/*
 * Checks RoleAssist's helpers for text, page counts, stage ids, local dates, event countdowns and
 * table lookups by score or experience. Time-based cases are offsets from the test device's clock,
 * whose starting second is treated as a local midnight. Helpers that depend on configuration read
 * rows which the test must fill through row<T>(id) before the call.
 */
#include "tests/model/Model.h"

#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/TowerTables.h"

namespace {
struct General : Model {};
using Pairs = std::vector<std::pair<int, int>>;
constexpr int day = 86400;
}    // namespace

TEST_F(General, TextsAndNumbers) {
    using Texts = std::vector<std::string>;
    // Empty pieces are kept, including the one after a trailing delimiter, so positions in the
    // result match positions in the text.
    EXPECT_EQ(RoleAssist::split("a,,b", ","), (Texts{"a", "", "b"}));
    EXPECT_EQ(RoleAssist::split("a--b--", "--"), (Texts{"a", "b", ""}));
    EXPECT_EQ(RoleAssist::split("", ","), Texts{""});
    EXPECT_EQ(RoleAssist::split("a,b", ""), Texts{"a,b"});
    // Number parsing stops at the first non-digit, so "30x" gives 30, and the empty last piece
    // gives 0.
    EXPECT_EQ(RoleAssist::splitStrToVecInt("1_30x_", "_"), (std::vector<int>{1, 30, 0}));
    const std::pair<float, const char*> percents[] = {{1, "100%"}, {1.25f, "125%"}, {0.5f, "51%"}};
    for (const auto& [x, text] : percents) EXPECT_EQ(RoleAssist::convertFloatToPercentInt(x), text);
    // Pages round up but never drop below 1: 11 items at 10 per page need 2, and 0 items still
    // show 1.
    for (const auto& [count, pages] : Pairs{{0, 1}, {10, 1}, {11, 2}}) EXPECT_EQ(RoleAssist::getMaxPageNum(count, 10), pages);
    EXPECT_EQ(RoleAssist::getMaxPageNum(5, 0), 1);

    // 1000305 is 1000000 for elite, plus 3 * 100 for the campaign, plus 5 for the gate.
    EXPECT_EQ(RoleAssist::encodePveCamGate(3, 5, true), 1000305);
    int campaign = 0, gate = 0;
    bool elite = false;
    RoleAssist::decodePveGamGate(1000305, campaign, gate, elite);
    EXPECT_EQ(std::make_tuple(campaign, gate, elite), std::make_tuple(3, 5, true));
    EXPECT_GE(RoleAssist::MD5_KEY().size(), 16u);
}

TEST_F(General, DaysAreLocalDatesEvenWhenTheClocksChange) {
    struct : TestMachine {
        // From the change onwards local time runs an hour ahead, so the next local midnight
        // arrives after 23 real hours. Dividing elapsed seconds by 86400 would give 0 days there
        // instead of 1.
        bool local(int64_t s, std::tm& out) override { return TestMachine::local(s < change ? s : s + 3600, out); }
        int64_t change = second + 2 * 3600;    // the first of January has 23 hours
    } summer;
    const int64_t midnight = summer.second;
    EXPECT_EQ(RoleAssist::getSpanDays(midnight + 23 * 3600, midnight), 1);
    EXPECT_EQ(RoleAssist::getSpanDays(midnight + 23 * 3600 - 1, midnight), 0);
    EXPECT_EQ(RoleAssist::getSpanDays(midnight - 1, midnight), -1);
}

TEST_F(General, CountdownsAndMeals) {
    const int64_t thursday = device.second;
    const struct {
        // Start and now are day offsets, contest and peak the expected days left. Starting on day
        // 0, the contest falls on day 4 (0 + 4, 3 + 1) and the peak on day 16; by day 9 the
        // contest countdown rests at 0. Starting on day 2 moves the contest to day 11, and
        // starting on day 3 also moves the peak to day 23.
        int start, now, contest, peak;
    } cases[] = {{0, 0, 4, 16}, {0, 3, 1, 13}, {0, 9, 0, 7}, {2, 2, 9, 14}, {3, 3, 8, 20}, {4, 4, 7, 19}};
    for (const auto& c : cases) {
        const int64_t start = thursday + c.start * day + 3600, now = thursday + c.now * day;
        EXPECT_EQ(RoleAssist::GetCrossZhengBaOpenTimeDays(start, now), c.contest) << c.start << " " << c.now;
        EXPECT_EQ(RoleAssist::GetCrossPeakTimeDays(start, now), c.peak) << c.start << " " << c.now;
    }

    int week = -1, start = -1;
    RoleAssist::getKaiFuQingDianTime(int(thursday + day), week, start);    // not yet
    EXPECT_EQ(week, -1);
    // Weeks count from the launch date's midnight: six days on is still week 1, seven is week 2.
    // The extra 7 seconds must not show up in the returned start.
    RoleAssist::getKaiFuQingDianTime(int(thursday - 6 * day + 7), week, start);
    EXPECT_EQ(week, 1);
    RoleAssist::getKaiFuQingDianTime(int(thursday - 7 * day + 7), week, start);
    EXPECT_EQ(week, 2);
    EXPECT_EQ(start, thursday);
    RoleAssist::getKaiFuQingDianTime(INT_MIN, week, start);    // its midnight lies below every int
    EXPECT_GT(start, thursday - 7 * day);

    const std::pair<const char*, const char*> settings[] = {{"chibaozi_startTime", "11,17,21"}, {"chibaozi_endTime", "14,19,23"}};
    // The comma operator finishes the name assignment before id++ runs, so name and value land in
    // the same row.
    for (int id = 1; const auto& [name, value] : settings)
        row<ConfigIntTableData>(id).name = name, row<ConfigIntTableData>(id++).value = value;
    // Asking for 0 accepts whichever meal is open, while another number matches only that meal.
    // The closing hour itself still counts, as 14 and 23 show.
    const struct {
        int hour, asked, meal;
    } meals[] = {{10, 0, 0}, {11, 0, 1}, {14, 0, 1}, {15, 0, 0}, {23, 0, 3}, {18, 2, 2}, {18, 1, 0}, {18, 4, 0}};
    for (const auto& m : meals)
        EXPECT_EQ(RoleAssist::isInChibaoziTime(thursday + m.hour * 3600, m.asked), m.meal) << m.hour << " " << m.asked;
}

TEST_F(General, LevelsOfBrotherhoodAndLadders) {
    // A row's exp is the total that completes its level, so 10 already gives level 2, and totals
    // past the last row stay at 3.
    for (const auto& [id, exp] : Pairs{{1, 10}, {2, 30}, {3, 60}}) row<PeachGardenLvTableData>(id).exp = exp;
    for (const auto& [exp, level] : Pairs{{9, 1}, {10, 2}, {30, 3}, {99, 3}})
        EXPECT_EQ(RoleAssist::getPeachGardenJieYiLv(exp), level) << exp;
    row<PeachGardenLvTableData>(2).renownBonus = 12.5f;
    row<PeachGardenMyLvTableData>(1).renownBonus = 10;
    // The two percentages are added before use: 50 * (1 + 22.5 / 100). Levels without a row, as
    // below, add nothing.
    EXPECT_EQ(RoleAssist::getAddMingWangbyLv(50, 2, 1), 61);    // 61.25
    EXPECT_EQ(RoleAssist::getAddMingWangbyLv(50, 9, 9), 50);

    for (const auto& [id, score] : Pairs{{2, 100}, {3, 200}, {4, 300}}) {
        row<CrossRankDuanWeiTableData>(id).score = score;
        row<TianTiDuanWeiTableData>(id).score = score;
    }
    // The same thresholds are read in opposite ways. Cross takes the highest row whose score is
    // reached, or the lowest row if none is; ladder takes the first row whose score is not
    // exceeded, or 1 past the last. Hence 299 gives 3 and 4.
    const struct {
        int score, cross, ladder;
    } cases[] = {{50, 2, 2}, {100, 2, 2}, {200, 3, 3}, {299, 3, 4}, {301, 4, 1}};
    for (const auto& c : cases) {
        EXPECT_EQ(RoleAssist::getDuanWeiTableDataByScore(c.score)->id, c.cross) << c.score;
        EXPECT_EQ(RoleAssist::getTianTiDuanWei(c.score), c.ladder) << c.score;
    }
}
