// What game and server must agree on about the guild's campaign.
#pragma once

#include <cstdint>

namespace guilds {

inline constexpr int coinsForAFight = 400;                             // in guild coins, for each result that counts
inline constexpr int vipForMoreFights = 9, priceOfMoreFights = 200;    // one more on each day, in ingots

// A member's fights of today, as his role value has them. Whoever buys one more gets back one that he has used.
struct FightsToday {
    explicit FightsToday(int32_t value) : used(value & 0xffff), bought(value >> 16) {}
    int32_t value() const { return bought << 16 | used; }

    int32_t used, bought;
};

}    // namespace guilds
