/*
 * Decides which tasks are listed, and keeps the player's tasks and boxes in step with the server.
 * One filter, anyListed(), serves both the lists and the red dots, so a dot can't point to a task
 * that its list leaves out. Messages are first written into the role's data and then broadcast, so
 * listeners read the new state. A claim notes the level beforehand, and a refusal takes that note
 * back.
 */
#include "Classes/GameMain/Player/Reward/tasks.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/kit/Dialogs/taskBanner.h"
#include "Classes/GameMain/kit/Gifts/newLevel.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/Equip.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/TaskType.h"
#include "base/Machine.h"
#include "platform/Analytics.h"
#include "protocol/gift.h"

// ---- The lists

static bool isFinished(int id) { return Role::self()->isAchievementFinished(id); }

// The main tab holds two groups, ordinary tasks as well as main ones.
static bool belongsTo(TaskList list, const AchievementTableData& task) {
    if (list == TaskList::Daily) return task.group == TaskGroup::Daily;
    return task.group == TaskGroup::Ordinary || task.group == TaskGroup::Main;
}

// A daily one that he can't do yet, or no more, isn't asked of him.
static bool canBeDone(const AchievementTableData& task) {
    // Raising equipment is judged by the player's own pieces: one that can still be strengthened
    // at his level is enough.
    const Role& player = *Role::self();
    if (task.type != TaskType::EquipLevelUps) return calls::isTaskOpen(task);
    return std::ranges::any_of(player.getAllEquip(), [&](const auto& equip) {
        return nextStrengthening(equip.second->info, player.GetRoleValue(RV_LEVEL));
    });
}

// Stops at the first listed task for which `test` holds. Red dots ask it, so it builds no list.
template<class F> static bool anyListed(TaskList list, F test) {
    bool hadOne = false;
    for (const auto& [id, record] : role<RoleTasks>().achievements) {
        const AchievementTableData* task = AchievementTableData::getById(id);
        if (!task || record.taken || hasOwnScreen(*task) || !belongsTo(list, *task)) continue;
        // Of the stage tasks just the first counts. This comes after the filters above, so a stage
        // already taken doesn't use up the place.
        if (task->type == TaskType::Stage && std::exchange(hadOne, true)) continue;
        // A finished task stays even when it could no longer be done, or its reward would be out
        // of reach.
        if (list == TaskList::Daily && !isFinished(id) && !canBeDone(*task)) continue;
        if (test(id)) return true;
    }
    return false;
}

bool calls::isCanTakeTask() { return anyListed(TaskList::Main, isFinished); }
bool calls::isCanTakeRiChang() { return anyListed(TaskList::Daily, isFinished); }

std::vector<int> getShallShowAchievementId(TaskList list) {
    std::vector<int> ids;
    // The test says no each time, so the walk goes to the end and collects every id.
    anyListed(list, [&](int id) {
        ids.push_back(id);
        return false;
    });
    return ids;
}

std::vector<int> tasksInOrder(TaskList list) {
    // Sorted from high to low: finished ones first, then by showLevel. A finished task of 5 stands
    // before an unfinished one of 30. Equal weights keep the order in which they were put in.
    std::multimap<std::pair<bool, int>, int, std::greater<>> byWeight;
    for (const int id : getShallShowAchievementId(list))
        byWeight.insert({{isFinished(id), AchievementTableData::getById(id)->showLevel}, id});
    std::vector<int> ids;
    for (const auto& [weight, id] : byWeight) ids.push_back(id);
    return ids;
}

bool prepareClaim() {
    // Asked first, so a claim that stops here leaves no level noted.
    if (!bagRoom(1)) return false;
    noteLevelBeforeRewards(Role::self()->GetRoleValue(RV_LEVEL));
    return true;
}

// ---- What the server says. The rewards of a claim are shown by the screen that made it.

static void tasksCame(const STRUCT_NS_ROLE_ACHIEVEMENT& r) {
    auto& records = role<RoleTasks>().achievements;
    // Removal goes first, so an id found in both lists ends up present.
    for (const uint16_t id : r.removed) records.erase(id);
    for (const RoleAchievement& record : r.changed) {
        // Must be asked before the next line, which creates the record.
        if (!records.contains(record.id)) taskBanner::addNewTask(record.id);
        records[record.id] = record;
        if (!record.taken) taskBanner::addNewTask(record.id);    // a daily one begins anew after the news of the new day
    }
    broadcast(tasksChanged);
}

static void boxesCame(const STRUCT_NS_REFRESH_ACHIEVEMENT_BOX& r) {
    role<RoleTasks>().boxAchievements = r.boxes;
    broadcast(livenessChanged);
}

// Unless a cut line has left the notice of a level unread.
static void claimRefused() {
    int& before = role<RoleScreens>().levelBeforeRewards;
    // A level still equal to the noted one means that nothing is pending, and the note goes. Noted
    // 12 and now 13, it stays, for that rise hasn't been shown.
    if (before >= Role::self()->GetRoleValue(RV_LEVEL)) before = 0;
}

static void claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    if (!r.success) return claimRefused();
    // The two digits are a minimum: task 10001 becomes Achievement_10001.
    const std::string mission = format("Achievement_%02d", r.achievementId);
    logInfo("tasks", "TalkingData: %s", mission);
    TDCCMission::onBegin(mission);
    TDCCMission::onCompleted(mission);
}

static void claimedAll(const STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT_RTN& r) {
    if (!r.success) claimRefused();
}

static const ModelRows stored{tasksCame, boxesCame, claimed, claimedAll};
