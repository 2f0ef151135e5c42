#include "Classes/public/MeleeRules.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/public/LaterRules.h"
#include "Classes/public/StaticData/CrossLadderTables.h"

#include <algorithm>

namespace melee {

int phaseAt(int64_t elapsed) {
    if (elapsed < 0) return BeforeMelee;
    const int64_t today = elapsed / day, lastDay = length / day - 1;
    const bool rests = elapsed % day >= restBegins;
    if (today > lastDay) return NoMelee;
    if (today == 0) return rests ? Draw : SignUp;
    return !rests ? Fights : today == lastDay ? LastRest : Rest;
}

int ExchangeTimeToState() {
    const int64_t start = role<RoleMelee>().season.startTime;
    return start > 0 ? phaseAt(TimeOffSetManager::getServerUTCSecond() - start) : NoMelee;
}

Reward rewardState(int score) {
    const auto& own = role<RoleMelee>().entry;
    if (!CrossMeleeScoreRewardTableData::getById(score)) return Reward::Ahead;
    if (std::ranges::count(own.rewardsTaken, score)) return Reward::Taken;
    return own.ownScore >= score ? Reward::Claimable : Reward::Ahead;
}

bool rewardWaits() {
    for (const auto& [score, row] : CrossMeleeScoreRewardTableData::dataMap)
        if (rewardState(score) == Reward::Claimable) return true;
    return false;
}

bool logIsNew() { return role<RoleMelee>().newLog; }

}    // namespace melee
