#include "Classes/public/MeleeRules.h"

#include "Classes/Core/role/RoleMelee.h"
#include "Classes/public/StaticData/CrossLadderTables.h"

#include <algorithm>

melee::Reward melee::rewardState(int score) {
    const auto& own = role<RoleMelee>().meleeEnter;
    if (!CrossMeleeScoreRewardTableData::getById(score)) return Reward::Ahead;
    if (std::ranges::count(own.rewardsTaken, score)) return Reward::Taken;
    return own.ownScore >= score ? Reward::Claimable : Reward::Ahead;
}
