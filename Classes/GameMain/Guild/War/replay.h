// How a fight of the guild war is told again: as a list of steps, which the screen plays one after the other.
#pragma once

#include "Classes/public/GuildWarRules.h"

namespace guildwar {

enum class Act : uint8_t {
    Enter,     // all cards come in
    Open,      // the banner
    Meet,      // two fly to the middle
    Clash,     // their bars drain
    Win,       // the winner alone
    Back,      // both fly back to their rows, but not in the vanguard
    Settle,    // and are shown there as winner and loser
    End        // with all duels told before this one
};
struct Step {
    Act act;
    size_t duel = 0;
    float seconds = 0;
};
std::vector<Step> replayOf(int kind, const std::vector<Duel>&);

// Two bars go from 100 to their ends in eight even steps. After each, one of them takes a hit.
struct DuelBars {
    static constexpr int steps = 8;
    struct Side {
        float end = 0, step = 0, hit = 0;
    };
    Side left, right;
    std::vector<bool> hitsLeft;    // by step: whose bar is hit
};
DuelBars barsOf(const Duel&);

}    // namespace guildwar
