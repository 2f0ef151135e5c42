// What game and server must agree on about the guild's campaign.
#pragma once

namespace guilds {

inline constexpr int coinsForAFight = 400;    // in guild coins, for each result that counts

}    // namespace guilds
