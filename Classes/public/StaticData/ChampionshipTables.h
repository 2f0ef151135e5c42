// Championships across servers: the final ladder, the knock-out rounds and the arena tournament.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

// Rewards of the final ladder.
struct CrossFinalRankRewardTableData : RankDrop, Row<CrossFinalRankRewardTableData> {};

struct CrossFinalBeforeThreeRewardTableData : RankPrize, Row<CrossFinalBeforeThreeRewardTableData> {};

struct CrossZhengBaRankRewardTableData : RankDrop, Row<CrossZhengBaRankRewardTableData> {};

// Guesses in a knock-out round.
struct CrossZhengBaRoundTableData : Row<CrossZhengBaRoundTableData> {
    int round{}, drop{};
    int stake{};    // in silver
    int rightReward{}, wrongReward{};
    std::string unused6;
    void columns(csv::Columns&);
};

// What the winner of a zone gets besides.
struct CrossZhengBaSaiQuTableData : Row<CrossZhengBaSaiQuTableData> {
    int zone{};
    std::array<int, 2> prizes{};
    std::string unused4;
    void columns(csv::Columns&);
};

// What is open in each state of the tournament.
struct CrossLeitaiBtnTypeTableData : Row<CrossLeitaiBtnTypeTableData> {
    int id{};
    std::string status;
    bool fourSeasOpen{};
    std::string bracketStatus;
    bool eightWildsOpen{};
    std::string subtitle;
    void columns(csv::Columns&);
};

// Rounds of the tournament: 1 to 4 of its first stage, 11 to 14 of its second.
struct CrossLeiTaiRoundTableData : Row<CrossLeiTaiRoundTableData> {
    int id{};
    std::vector<DROPITEM> winRewards, loseRewards;
    std::vector<int> bets;    // rows of CrossLeiTaiGuessTableData, by stake
    std::string winText, loseText;
    std::vector<DROPITEM> unused7, unused8;
    void columns(csv::Columns&);
};

// Bets in the tournament.
struct CrossLeiTaiGuessTableData : Row<CrossLeiTaiGuessTableData> {
    int id{}, unused2{}, cost{}, reward{};
    std::vector<DROPITEM> rewards;    // half of each when the bet is lost
    void columns(csv::Columns&);
};
