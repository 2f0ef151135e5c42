// The row of a ranking in the forms that the melee gives it. The hero stories show the others.
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/GameMain/kit/Results/HeroStoryRank1.h"
#include "Classes/GameMain/kit/Results/rankBands.h"
#include "tests/Game.h"

namespace {

// Checks the reward bands that rankBands() derives from a prize table, and the row of the melee's
// rankings in each use: score reward, place reward and player. Prize has the members that
// rankBands() reads. The row tests fill the same row several times, so each filling has to replace
// what the one before left.
struct Prize {
    int lastRank;
    std::vector<DROPITEM> rewards;
    static const std::map<int, const Prize*> dataMap;
};
// Only a band's last rank is given; its first follows from the row before: 1 to 1, 1 + 1 = 2 to 3,
// 3 + 1 = 4 to 10.
const Prize first{1, {{5, 98, 9}}}, second{3, {{5, 98, 5}}}, third{10, {{5, 98, 1}}};
const std::map<int, const Prize*> Prize::dataMap{{1, &first}, {2, &second}, {3, &third}};

TEST(RankBands, HoldForTheRanksBehindThoseOfTheBandBefore) {
    const std::vector<RankBand> bands = rankBands<Prize>();
    ASSERT_EQ(bands.size(), 3u);
    EXPECT_EQ(std::pair(bands[0].from, bands[0].to), std::pair(1, 1));
    EXPECT_EQ(std::pair(bands[1].from, bands[1].to), std::pair(2, 3));
    EXPECT_EQ(std::pair(bands[2].from, bands[2].to), std::pair(4, 10));
    for (const auto& [rank, count] : {std::pair(1, 9), {2, 5}, {3, 5}, {4, 1}, {10, 1}}) {
        const std::vector<protocol::RewardItem> rewards = rewardsOfRank(bands, rank);
        ASSERT_EQ(rewards.size(), 1u) << rank;
        EXPECT_EQ(rewards[0].count, count) << rank;
    }
    // Outside the ranks 1 to 10 there is no reward, not even the nearest band's.
    for (const int rank : {-1, 0, 11}) EXPECT_TRUE(rewardsOfRank(bands, rank).empty()) << rank;
}

struct MeleeRows : Game {
    MeleeRows() {
        role<RoleMelee>().entry = {.ownScore = 300, .rewardsTaken = {100}};
        row->setPosition(46, 500);
        mainScene().addChild(row, 9999);
    }
    HeroStoryRank1* row = HeroStoryRank1::createInstance();
};

TEST_F(MeleeRows, AScoresRewardIsTakenOnceItIsReached) {
    std::vector<int> asked;
    server().answer([&](server::Player&, const STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD& ask, server::Answer& a) {
        asked.push_back(ask.id);
        a.empty();
    });
    // With a score of 300 and reward 100 taken, 100 shows its tag, 250 is asked of the server, and
    // 500 brings the message and no request.
    for (const int score : {100, 250, 500}) {
        row->setRandomScoreData(score, 750051);
        EXPECT_EQ(play::shownText("rank_txt"), format("%d", score));
        EXPECT_EQ(shown("getTag1"), score == 100);
        if (score > 100) tap("get_btn");
    }
    EXPECT_EQ(asked, std::vector{250});
    EXPECT_TRUE(play::reads(textOf("CROSS_MELEE_SCORE_LESS")));
}

TEST_F(MeleeRows, PlacesHaveMedalsNumbersOrAnOpenEnd) {
    // The range from 51 to 999999 counts as open and is named after the rank before it, 51 - 1 =
    // 50.
    for (const auto& [from, to, medal, text] : {std::tuple{2, 2, "second", ""},
                                                {4, 4, "rank_txt", "4"},
                                                {1, 3, "rank_txt", "1-3"},
                                                {51, 999999, "rank_txt", "After 50"}}) {
        row->setRandomRewardData(from, to, {});
        EXPECT_TRUE(shown(medal)) << from;
        EXPECT_EQ(shown("rank_txt") ? play::shownText("rank_txt") : "", text);
    }
    row->setRandomRankData(4, {.level = 40, .name = "Dian Wei", .fights = 3, .wins = 2, .score = 12});
    // 2 of 3 is 66.67 percent, which is cut and not rounded.
    EXPECT_EQ(play::shownText("rate_txt"), "66%");
    row->setRandomRankData(4, {});
    // No fights must give 0 and not a division by zero.
    EXPECT_EQ(play::shownText("rate_txt"), "0%");
}

}    // namespace
