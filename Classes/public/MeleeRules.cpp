/*
 * Derives the melee's phase from the seconds since the season's start, and the state of score
 * rewards from the player's entry. Nothing is stored, so the phase moves on with the server's
 * clock.
 */
#include "Classes/public/MeleeRules.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/public/StaticData/CrossLadderTables.h"

#include <algorithm>

namespace melee {

int phaseAt(int64_t elapsed) {
    if (elapsed < 0) return BeforeMelee;
    // Days count from 0, so the last is 5. Second 85800 is Draw, 86400 is Fights, 517800 is
    // LastRest, and from 518400 on it is NoMelee.
    const int64_t number = elapsed / day, lastDay = length / day - 1;
    const bool rests = elapsed % day >= restBegins;
    if (number > lastDay) return NoMelee;
    if (number == 0) return rests ? Draw : SignUp;
    return !rests ? Fights : number == lastDay ? LastRest : Rest;
}

static int64_t sinceStart() { return TimeOffSetManager::getServerUTCSecond() - role<RoleMelee>().season.startTime; }

int64_t today() { return sinceStart() / day; }

int ExchangeTimeToState() { return role<RoleMelee>().season.startTime > 0 ? phaseAt(sinceStart()) : NoMelee; }

Reward rewardState(int score) {
    const auto& own = role<RoleMelee>().entry;
    if (!CrossMeleeScoreRewardTableData::getById(score)) return Reward::Ahead;
    // Taken goes before the score, or a claimed reward would show as Claimable again.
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
