/*
 * Tells from the player's achievements and the server's opening time how many step hero goals are
 * met, whether the gifts are taken, and when the time for them ends.
 */
#include "Classes/public/StepHeroRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/RoleAssist.h"

int stepHero::goalsDone() {
    return int(std::ranges::count_if(goals, [](int goal) {
        int progress = 0, target = 0;
        return Role::self()->getAchievementProgress(goal, progress, target);
    }));
}

int64_t stepHero::endTime() {
    constexpr int64_t day = 86400, week = 7 * day;
    int number = 0, begin = 0;
    RoleAssist::getKaiFuQingDianTime(role<RoleEvents>().openServerTime, number, begin);
    // Goes back to the begin of week 1 and adds two days: number 3 gives begin - 14 days + 2 days.
    return begin - (number - 1) * week + 2 * day;
}

bool stepHero::isAllTakeGift() {
    // A goal without a record does not hold this back.
    return std::ranges::all_of(goals, [](int goal) { return !achievementRecord(goal) || isAchievementTaken(goal); }) &&
           role<RoleEvents>().activityBlock.stepGift == lastGiftTaken;
}
