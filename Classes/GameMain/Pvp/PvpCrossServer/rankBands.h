// What the ranks of a season earn, in bands. In some modes the first three have prizes besides.
#pragma once

#include "Classes/GameMain/widgets/Lists.h"
#include "protocol/reward.h"

struct RankBand {
    int from = 0, to = 0;
    int dropId = 0;
    std::vector<protocol::RewardItem> prizes;    // of the first three, besides
    int title = 0;                               // an item, the first of these
};

template<class Drops, class Prizes = void> std::vector<RankBand> rankBands() {
    [[maybe_unused]] constexpr uint8_t item = 5;
    std::vector<RankBand> bands;
    for (int from = 1; const auto& [last, row] : Drops::dataMap) {
        bands.push_back({.from = std::exchange(from, last + 1), .to = last, .dropId = row->drop});
        RankBand& band = bands.back();
        if constexpr (!std::is_void_v<Prizes>)
            if (const Prizes* prize = Prizes::getById(last)) {
                band.title = prize->item;
                for (const int id : {prize->secondItem, prize->item})
                    if (id > 0) band.prizes.push_back({.kind = item, .id = id, .count = 1});
            }
    }
    return bands;
}

inline std::vector<protocol::RewardItem> rewardsOf(const RankBand& band) {
    std::vector<protocol::RewardItem> all = drops(band.dropId);
    all.insert(all.end(), band.prizes.begin(), band.prizes.end());
    return all;
}

// None for who has no rank, and beyond the last band.
inline std::vector<protocol::RewardItem> rewardsOf(const std::vector<RankBand>& bands, int rank) {
    const auto band = std::ranges::lower_bound(bands, rank, {}, &RankBand::to);
    return rank < 1 || band == bands.end() ? std::vector<protocol::RewardItem>() : rewardsOf(*band);
}
