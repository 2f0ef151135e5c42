// The row of a ranking in the forms that the melee gives it. The hero stories show the others.
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/GameMain/kit/Results/HeroStoryRank1.h"
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "tests/Game.h"

namespace {

struct MeleeRows : Game {
    MeleeRows() {
        for (CrossMeleeScoreRewardTableData& row : rows) CrossMeleeScoreRewardTableData::dataMap.index.insert(row.score, &row);
        role<RoleMelee>().entry = {.ownScore = 25, .rewardsTaken = {10}};
        row->setPosition(46, 500);
        mainScene().addChild(row, 9999);
    }
    ~MeleeRows() override { CrossMeleeScoreRewardTableData::dataMap.index.clear(); }

    std::vector<CrossMeleeScoreRewardTableData> rows{
        {.score = 10, .drop = 750051}, {.score = 20, .drop = 750051}, {.score = 30, .drop = 750051}};
    HeroStoryRank1* row = HeroStoryRank1::createInstance();
};

TEST_F(MeleeRows, AScoresRewardIsTakenOnceItIsReached) {
    std::vector<int> asked;
    server().answer([&](server::Player&, const STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD& ask, server::Answer& a) {
        asked.push_back(ask.id);
        a.empty();
    });
    for (const int score : {10, 20, 30}) {
        row->setRandomScoreData(score, 750051);
        EXPECT_EQ(play::shownText("rank_txt"), format("%d", score));
        EXPECT_EQ(shown("getTag1"), score == 10);
        if (score > 10) tap("get_btn");
    }
    EXPECT_EQ(asked, std::vector{20});
    EXPECT_TRUE(play::reads(textOf("CROSS_MELEE_SCORE_LESS")));
}

TEST_F(MeleeRows, PlacesHaveMedalsNumbersOrAnOpenEnd) {
    for (const auto& [from, to, medal, text] : {std::tuple{2, 2, "second", ""},
                                                {4, 4, "rank_txt", "4"},
                                                {1, 3, "rank_txt", "1-3"},
                                                {51, 999999, "rank_txt", "After 50"}}) {
        row->setRandomRewardData(from, to, {});
        EXPECT_TRUE(shown(medal)) << from;
        EXPECT_EQ(shown("rank_txt") ? play::shownText("rank_txt") : "", text);
    }
    row->setRandomRankData(4, {.level = 40, .name = "Dian Wei", .fights = 3, .wins = 2, .score = 12});
    EXPECT_EQ(play::shownText("rate_txt"), "66%");
    row->setRandomRankData(4, {});
    EXPECT_EQ(play::shownText("rate_txt"), "0%");
}

}    // namespace
