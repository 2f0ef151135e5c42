// Events that raise what a mode pays. Every mode asks here:
//
//     const Rewards rewards = giveDrop(p, dropId, a, paysDouble(p, Doubled::Dungeons) ? 2 : 1);
#pragma once

#include "Classes/public/DoubledModes.h"
#include "base/Whole.h"
#include "server/events.h"

namespace server {

enum class Doubled { Levy, Campaign, Arena, Contest, Dungeons };

inline bool paysDouble(const Player& p, Doubled mode) {
    using namespace EventType;
    const auto runs = [&](ActivityType type) { return eventRuns(p, type); };
    switch (mode) {
        case Doubled::Levy: return runs(DoubleMoneyTree);
        case Doubled::Campaign: return runs(DoubleCampaign);
        case Doubled::Arena: return std::ranges::any_of(doublesArena, runs);
        case Doubled::Contest: return std::ranges::any_of(doublesContest, runs);
        case Doubled::Dungeons: return runs(DoubleThieves);
    }
    return false;
}

// Of the campaign, for players who have come back.
inline int32_t withReturnBonus(const Player& p, int32_t exp) {
    return eventRuns(p, EventType::HeroesReturn) ? toInt(double(exp) * 1.5) : exp;
}

}    // namespace server
