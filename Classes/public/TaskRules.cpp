/*
 * Works out what tasks and liveness boxes give, and whether something there is waiting for the
 * player. Task functions start from a row of AchievementTableData and let RoleAssist turn its gift
 * data into reward items. Box functions compare rows of their own tables with what the player's
 * role holds at the moment. Nothing here changes the player's state, and an unknown task id adds
 * nothing to a result.
 */
#include "Classes/public/TaskRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Whole.h"
#include "protocol/reward.h"

bool hasOwnScreen(const AchievementTableData& task) {
    // Two ranges of ids, both ends included: 1000 to 1999 and 10001 to 10007. So 10000 is outside.
    const bool loginGift = (task.id >= 1000 && task.id <= 1999) || (task.id >= 10001 && task.id <= 10007);
    return loginGift || mall::cardOfTask(task.type);
}

int firstRewardCount(const AchievementTableData& task) {
    RewardItem reward;
    // front() of an empty list is undefined, so a task without rewards leaves the item as it was
    // constructed.
    if (!task.rewards.empty()) RoleAssist::getRewardItemFromGiftData(task.rewards.front(), reward);
    return reward.count;
}

std::vector<RewardItem> rewardsOfTask(int taskId) {
    std::vector<RewardItem> rewards;
    // An unknown id skips the loop and gives an empty list. emplace_back returns the new element,
    // which is then filled in place.
    if (const AchievementTableData* task = AchievementTableData::getById(taskId))
        for (const giftData& gift : task->rewards) RoleAssist::getRewardItemFromGiftData(gift, rewards.emplace_back());
    return rewards;
}

std::vector<RewardItem> rewardsShownFor(const std::vector<int>& taskIds) {
    constexpr int livenessItem = 135, experienceItem = 15;
    // Keyed by the icon, so the rewards come out in ascending order of displayItem, whatever the
    // order of the ids.
    std::map<int, RewardItem> byIcon;
    // Summed as double, so that many large values can't overflow an int on the way. They are
    // converted once at the end.
    double liveness = 0, experience = 0;
    for (const int id : taskIds) {
        const AchievementTableData* task = AchievementTableData::getById(id);
        if (!task) continue;
        if (!task->rewards.empty()) {
            const RewardItem none{.kind = uint8_t(task->rewards.front().type), .id = task->displayItem};
            // emplace leaves an existing entry alone, so the first task with an icon decides the
            // kind, and later ones just add their count. Two tasks under icon 7 that give 10 and
            // 20 end as one entry of 30.
            RewardItem& sum = byIcon.emplace(task->displayItem, none).first->second;
            countOn(sum.count, firstRewardCount(*task));
        }
        // Comes after the reward above: tasks of other groups still show their reward, but bring
        // no liveness or experience. A daily task without a reward still gets here.
        if (task->group != TaskGroup::Daily) continue;
        // Negative points count as 0 and can't reduce what the other tasks give.
        liveness += std::max(task->points, 0);
        experience += task->exp;
    }

    std::vector<RewardItem> rewards;
    for (const auto& [icon, reward] : byIcon) rewards.push_back(reward);
    if (liveness > 0) rewards.push_back({.kind = DropKind::Liveness, .id = livenessItem, .count = toInt(liveness)});
    if (experience > 0) rewards.push_back({.kind = DropKind::Experience, .id = experienceItem, .count = toInt(experience)});
    return rewards;
}

int livenessDrop(const AchievementBoxTableData& box, int level, int weekday) {
    // The first band that reaches the level counts, so the bands must stand in ascending order of
    // maxLevel. With bands up to 30 and 60, level 45 takes the second. If that band has no drop
    // for the weekday the result is 0, and later bands aren't tried. A negative weekday becomes a
    // huge size_t and fails the same test.
    for (const REWARDITEM& band : box.previews)
        if (band.maxLevel >= level) return size_t(weekday) < band.drops.size() ? band.drops[size_t(weekday)] : 0;
    return 0;
}

bool needsStarDust() {
    // Looks for a chapter with fewer lit stars than its row lists. Finding one is enough.
    return firstWhere<PveSkillStarTableData>(
        [](const auto& chapter) { return valueIn(Role::self()->bag.skillStars, uint16_t(chapter.id)) < chapter.stars.size(); });
}

// A place beyond the end of the list counts as not taken, so a short or empty list is fine.
bool isBoxTaken(const BoxAchievement& boxes, size_t place) { return place < boxes.taken.size() && boxes.taken[place]; }

bool livenessBoxWaits() {
    const BoxAchievement& boxes = role<RoleTasks>().boxAchievements;
    // The rows don't carry their place, so it is counted along while the table is walked.
    size_t place = 0;
    return firstWhere<AchievementBoxTableData>(
        [&](const auto& box) { return !isBoxTaken(boxes, place++) && boxes.liveness >= box.points; });
}
