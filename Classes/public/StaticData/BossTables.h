// Bosses that all fight together, and the mines shared by several servers.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

struct BossGuildReward {
    int lastRank{};
    std::vector<DROPITEM> rewards;
    void columns(csv::Columns&);
};

// Each for all ranks after the row before.
struct BossRankDrop {
    int id{}, lastRank{}, drop{};
    void columns(csv::Columns&);
};

struct BossSteps {
    int id{};
    int bonus{};    // in percent, after so many cheers
    int price{};    // of the cheer
    int unused4{}, guildPrice{}, unused6{}, hpBars{}, hpPrice{}, unused9{};
    void columns(csv::Columns&);
};

// Steps of cheering on and of adding HP to the world boss.
struct BossFightTableData : BossSteps, Row<BossFightTableData> {};

// The same for the boss of several servers.
struct CrossShenWangTableData : BossSteps, Row<CrossShenWangTableData> {};

// Steps of cheering in the fight against the pet boss.
struct CrossMonsterTableData : Row<CrossMonsterTableData> {
    int id{}, bonus{}, price{}, unused4{}, guildPrice{}, unused6{};
    void columns(csv::Columns&);
};

struct BossFightRewardTableData : BossRankDrop, Row<BossFightRewardTableData> {};

struct CrossShenWangRewardTableData : BossRankDrop, Row<CrossShenWangRewardTableData> {};

struct BossFightFamilyRewardTableData : BossGuildReward, Row<BossFightFamilyRewardTableData> {};

struct CrossShenWangFamilyRewardTableData : BossGuildReward, Row<CrossShenWangFamilyRewardTableData> {};

// The mines.
struct CrossMiningTableData : Row<CrossMiningTableData> {
    int id{};
    std::string name;
    int unused3{}, time{};
    std::vector<DROPITEM> output;
    float unused6{};
    int unused7{};
    std::string picture;
    int refreshPrice{};
    void columns(csv::Columns&);
};

// What the mining shop sells.
struct CrossMiningMallItemTableData : Row<CrossMiningMallItemTableData> {
    int id{}, itemId{}, count{}, unused4{}, unused5{};
    int currency{};    // 0 ingots, 1 silver, 2 mining coins
    int price{};
    void columns(csv::Columns&);
};

// Prices of new goods.
struct CrossMiningMallRefreshTableData : Row<CrossMiningMallRefreshTableData> {
    int id{}, price{};
    void columns(csv::Columns&);
};

// Luck gained by purchases.
struct CrossMiningMallBuyTableData : Row<CrossMiningMallBuyTableData> {
    int id{}, luck{};
    void columns(csv::Columns&);
};
