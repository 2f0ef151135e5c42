// Fights across servers: the ladder with its divisions, the score fights and the melee.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

// Divisions of the ladder.
struct CrossRankDuanWeiTableData : Row<CrossRankDuanWeiTableData> {
    int id{};
    std::string name;
    int score{};    // at which it starts
    float unused4{};
    std::vector<DROPITEM> rewards;
    std::string icon, picture;
    void columns(csv::Columns&);
};

// Rewards for wins on one day.
struct CrossRankDailyWinNumTableData : Row<CrossRankDailyWinNumTableData> {
    int wins{};
    std::vector<DROPITEM> rewards;
    void columns(csv::Columns&);
};

// Rewards of a season.
struct CrossRankRankRewardTableData : RankDrop, Row<CrossRankRankRewardTableData> {};

struct CrossRankBeforeThreeRewardTableData : RankPrize, Row<CrossRankBeforeThreeRewardTableData> {};

// Further challenges on the ladder, by their number.
struct CrossRankBuyCountTableData : Row<CrossRankBuyCountTableData> {
    int id{}, vipLevel{}, price{};
    void columns(csv::Columns&);
};

// Opponents turned down on a day.
struct CrossRankGiveUpTableData : Row<CrossRankGiveUpTableData> {
    int id{};
    int price{};    // 0 is free
    void columns(csv::Columns&);
};

// Further score fights, by their number.
struct BuyCrossTableData : Row<BuyCrossTableData> {
    int number{}, vipLevel{}, price{}, unused4{};
    void columns(csv::Columns&);
};

// Ways to worship the leaders.
struct CrossWorshipTableData : Row<CrossWorshipTableData> {
    int level{}, unused2{}, cost{}, gain{};
    void columns(csv::Columns&);
};

// Rewards of the score fights.
struct CrossPvpRankRewardTableData : RankDrop, Row<CrossPvpRankRewardTableData> {};

struct CrossPvpBeforeThreeRewardTableData : RankPrize, Row<CrossPvpBeforeThreeRewardTableData> {};

// Rewards of the melee.
struct CrossMeleeRankRewardTableData : RankDrop, Row<CrossMeleeRankRewardTableData> {};

struct CrossMeleeScoreRewardTableData : Row<CrossMeleeScoreRewardTableData> {
    int score{}, drop{};
    void columns(csv::Columns&);
};
