// What ranks against a seat earn, by a table of BossTables.h: the band of one rank, and all bands.
#pragma once

#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/BossTables.h"
#include "protocol/reward.h"

struct RewardBand {
    int from = 0, to = 0;
    std::vector<RewardItem> rewards;
};

inline std::vector<RewardItem> rewardsOf(const BossRankDrop& band) { return drops(band.drop); }
// The overload for guilds, whose table lists its items directly instead of naming a drop. With
// both overloads the templates below serve either table.
inline std::vector<RewardItem> rewardsOf(const BossGuildReward& band) {
    std::vector<RewardItem> rewards;
    for (const DROPITEM& item : band.rewards) rewards.push_back({.kind = uint8_t(item.type), .id = item.id, .count = item.count});
    return rewards;
}

template<class Bands> std::vector<RewardItem> rewardsOfRank(int rank) {
    const Bands* band = bandOf<Bands>(rank);
    // A rank outside the bands earns an empty list, not an error.
    return band ? rewardsOf(*band) : std::vector<RewardItem>();
}

template<class Bands> std::vector<RewardBand> allBands() {
    std::vector<RewardBand> bands;
    // The table has just the last rank of each band, so the first follows from the band before:
    // last ranks 1, 3 and 10 give 1 to 1, 2 to 3 and 4 to 10. This needs dataMap to run in the
    // order of the ranks.
    int from = 1;
    for (const auto& [id, band] : Bands::dataMap) {
        bands.push_back({from, band->lastRank, rewardsOf(*band)});
        from = band->lastRank + 1;
    }
    return bands;
}
