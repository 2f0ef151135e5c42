// What all ranks earn, by a table whose rows each hold for all ranks after the row before.
#pragma once

#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/RoleAssist.h"
#include "protocol/reward.h"

struct RankBand {
    int from = 0, to = 0;
    std::vector<protocol::RewardItem> rewards;
};

// A row has a drop, or a list of its own.
template<class Row> std::vector<protocol::RewardItem> rewardsOf(const Row& row) {
    if constexpr (requires { row.drop; }) {
        return drops(row.drop);
    } else {
        std::vector<protocol::RewardItem> rewards;
        for (const auto& each : row.rewards) RoleAssist::dropItemToRewardItem(each, rewards.emplace_back());
        return rewards;
    }
}

template<class Table> std::vector<RankBand> rankBands() {
    std::vector<RankBand> bands;
    for (int from = 1; const auto& [id, row] : Table::dataMap)
        bands.push_back({std::exchange(from, row->lastRank + 1), row->lastRank, rewardsOf(*row)});
    return bands;
}

// None for who has no rank, and beyond the last band.
inline std::vector<protocol::RewardItem> rewardsOfRank(const std::vector<RankBand>& bands, int rank) {
    const auto band = std::ranges::lower_bound(bands, rank, {}, &RankBand::to);
    return rank < 1 || band == bands.end() ? std::vector<protocol::RewardItem>() : band->rewards;
}
