// How the lucky run and the lucky wheel choose: by weight, and after so many draws without a rare prize surely one.
#pragma once

#include "base/Table.h"
#include "protocol/luckywheel.h"
#include "server/rarewins.h"

namespace server {

inline constexpr int32_t rareMark = 2;

// `sinceRare` counts the draws since the last rare prize. The pool must not be empty.
template<class Row> const Row& drawFrom(std::vector<const Row*> pool, int32_t& sinceRare, int32_t rareAfter, Dice& dice) {
    const auto isCommon = [](const Row* prize) { return prize->mark != rareMark; };
    if (++sinceRare >= rareAfter && !std::ranges::all_of(pool, isCommon)) std::erase_if(pool, isCommon);
    int32_t weights = 0;
    for (const Row* prize : pool) weights += prize->weight;
    int32_t lot = dice.below(weights);
    const auto won = std::ranges::find_if(pool, [&](const Row* prize) { return (lot -= prize->weight) < 0; });
    const Row& prize = **(won == pool.end() ? pool.begin() : won);
    if (prize.mark == rareMark) sinceRare = 0;
    return prize;
}

// ---- The game knows the prizes of winners by the rows of the pool's table

template<class Row> const Row* anyRare(Dice& dice) {    // for a rival; null: there is none
    std::vector<const Row*> rare;
    for (const auto& [id, row] : Row::dataMap)
        if (row->mark == rareMark) rare.push_back(row);
    return rare.empty() ? nullptr : dice.oneOf(rare);
}

template<class Row> std::vector<luckyrun_log> winnersOf(const RareWins& wins) {
    std::vector<luckyrun_log> log;
    for (const auto& win : wins)
        if (const Row* row = firstWhere<Row>([&](const Row& prize) {
                return prize.mark == rareMark && prize.itemId == win.reward.id && prize.count == win.reward.count;
            }))
            log.push_back({win.name, row->id, win.time});
    return log;
}

}    // namespace server
