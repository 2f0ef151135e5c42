// The last rare wins of each event that lists them, anew with each run. Rivals win too, as long as it lasts:
//
//     static Amount rivalsPrize(Dice& dice) { return dice.oneOf(rarePrizes()); }
//     HOOKS(rivalsWin(EventType::LimitedBoxes, rivalsPrize))
#pragma once

#include "protocol/limitedevents.h"
#include "server/events.h"
#include "server/goods.h"

namespace server {

// As a reply names a prize that has no uuid.
RewardItem rewardOf(const Amount& prize);

using RareWins = std::vector<xianshichoujiang_log>;    // the latest last

const RareWins& rareWinsOf(const World&, ActivityType);
void noteRareWin(const Player&, ActivityType, const Amount& prize, Answer&);

Hooked rivalsWin(ActivityType, Amount (*prize)(Dice&), std::string_view file = __builtin_FILE());

}    // namespace server
