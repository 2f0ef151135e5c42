// What a player of the melee between servers has earned.
#pragma once

namespace melee {

enum class Reward { Ahead, Claimable, Taken };
Reward rewardState(int score);    // of a row of CrossMeleeScoreRewardTableData

}    // namespace melee
