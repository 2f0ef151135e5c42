// The offer to buy back missed rewards, as the player has it.
#pragma once

#include "Classes/public/BuyBackRules.h"
#include "protocol/reward.h"

namespace buyBack {

const Counts& counts();
int unitsLeft(int kind);
int64_t end();    // a server second

std::vector<RewardItem> rewardsOf(int kind, int units);
void ask(int kind, int units);

void refreshPage();    // when it is up

}    // namespace buyBack
