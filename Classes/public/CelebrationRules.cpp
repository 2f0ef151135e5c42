/*
 * Works out the current day of the opening celebration and what the player can claim on it. The
 * opening time of the server gives the period and its beginning; rowOf() joins that period with a
 * day to find the table row, and the questions about tasks, score and gifts start from this row.
 * Nothing is stored here except by countTier(), which extends the day's data that it is given.
 */
#include "Classes/public/CelebrationRules.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "base/Lookup.h"

namespace celebration {

using Day = ActivityKaiFuQingDianTableData;
// Pointers to members let one loop or function serve all three lists. The task questions below
// pick a track by its index, so the order matters.
static constexpr std::vector<int> Day::* tracks[] = {&Day::tasks, &Day::newcomerTasks, &Day::advancedTasks};

static std::pair<int, int> current() {
    int period = 0, begin = 0;
    RoleAssist::getKaiFuQingDianTime(role<RoleEvents>().openServerTime, period, begin);
    return {period, begin};
}

int period() { return current().first; }

int getOpenDays() {
    const int passed = RoleAssist::getSpanDays(TimeOffSetManager::getServerUTCSecond(), current().second);
    // Passed days are capped before 1 is added: 0 gives day 1, 6 gives day 7, and 7 or more give
    // 8. today() cuts that 8 back to 7, so finalGifts() still has a row to look for when the
    // period is over.
    return std::min(passed, daysOfPeriod) + 1;
}
int today() { return std::min(getOpenDays(), daysOfPeriod); }

int getMaxQiShu() {
    int last = 0;
    // The last row decides, not the greatest number, so this relies on the rows coming with rising
    // periods.
    for (const auto& [id, row] : Day::dataMap) last = row->period;
    return last;
}

const Day* rowOf(int day) {
    const int now = period();
    return firstWhere<Day>([=](const Day& row) { return row.period == now && row.day == day; });
}

// ---- What can be claimed

static bool taskWaits(int day, std::vector<int> Day::* track) {
    const Day* row = rowOf(day);
    return row && std::ranges::any_of(row->*track, [](int id) { return Role::self()->canTakeAchievementReward(id); });
}
bool taskIsCanTake(int day) { return taskWaits(day, tracks[0]); }
bool taskXinRenIsCanTake(int day) { return taskWaits(day, tracks[1]); }
bool taskJinJieIsCanTake(int day) { return taskWaits(day, tracks[2]); }

bool freeGiftWaits(int day) {
    const auto* record = findIn(role<RoleEvents>().openCelebration, day);
    return rowOf(day) && day >= getOpenDays() && !(record && record->freeTaken);
}
bool waits(int day) { return freeGiftWaits(day) || taskIsCanTake(day) || taskXinRenIsCanTake(day) || taskJinJieIsCanTake(day); }

// ---- The score

int score() {
    int sum = 0;
    for (int day = 1; day <= daysOfPeriod; ++day) {
        const Day* row = rowOf(day);
        // Gives up at once, since a sum without one of the days would look like a real score.
        if (!row) return -1;
        for (const auto track : tracks)
            for (const int id : row->*track)
                if (const AchievementTableData* task = AchievementTableData::getById(id); task && isAchievementTaken(id))
                    sum += task->exp;
    }
    return sum;
}

std::vector<QingDianScoreGiftData> finalGifts() {
    const Day* row = rowOf(today());
    // The list is copied, so sorting leaves the table as it is. Gifts with equal scores keep their
    // order there.
    std::vector<QingDianScoreGiftData> gifts = row ? row->scoreGifts : std::vector<QingDianScoreGiftData>();
    std::ranges::stable_sort(gifts, {}, &QingDianScoreGiftData::score);
    return gifts;
}
bool isFinalTaken(int place) { return std::ranges::count(role<RoleEvents>().openCelebrationList, place) > 0; }

void countTier(KaiFuQingDianData& day, int tier) {
    // The size is the tier due next: with 0 and 1 stored, 2 is added, while 1 or 3 change nothing.
    if (tier == std::ssize(day.rechargeGifts)) day.rechargeGifts.push_back(tier);
}

}    // namespace celebration
