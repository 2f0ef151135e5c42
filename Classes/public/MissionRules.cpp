/*
 * Finds the mission pass that is open and tells which of its levels and tasks belong to it, what
 * the player may take and when dots show. Event() is the gate: without a running pass the lists
 * are empty and both dots stay dark. The player's side, his experience and the rewards taken,
 * comes from the role's activity block.
 */
#include "Classes/public/MissionRules.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/EventType.h"

namespace mission {

// A track names its fields by pointers to members, so isTaken and canTake serve both tracks with
// the same code.
const Track freeTrack{&ActivityMissionTableData::drop, &MissionData::freeTaken, false};
const Track advancedTrack{&ActivityMissionTableData::advancedDrop, &MissionData::advancedTaken, true};

static const MissionData& state() { return role<RoleEvents>().activityBlock.mission; }

const ActivityTableData* event() {
    return ActivityTableData::getById(Role::self()->activities.getOpenActivityIdByType(EventType::Mission));
}

std::vector<const ActivityMissionTableData*> levels() {
    std::vector<const ActivityMissionTableData*> rows;
    const ActivityTableData* pass = event();
    for (const auto& [id, row] : ActivityMissionTableData::dataMap)
        if (pass && row->activity == pass->id) rows.push_back(row);
    return rows;
}

static bool isIn(int tab, int id) {
    const AchievementTableData* task = AchievementTableData::getById(id);
    // Ids without a row, or of another group, belong to no tab. Both the list of tasks and the red
    // dot rely on this check.
    return task && task->group == tasksOfPass && task->tab == tab;
}

std::vector<int> tasks(int tab) {
    std::vector<int> ids = event() ? event()->tasks : std::vector<int>();
    std::erase_if(ids, [=](int id) { return !isIn(tab, id); });
    return ids;
}

int level() { return RoleAssist::getMissionLevelByExp(state().exp); }
// The track counts as bought as soon as the list is not empty; what stands in it doesn't matter
// here.
bool hasAdvancedTrack() { return !state().advanced.empty(); }

bool isTaken(const ActivityMissionTableData& row, const Track& track) {
    return std::ranges::count(state().*track.taken, row.id) > 0;
}
bool canTake(const ActivityMissionTableData& row, const Track& track) {
    // The level must be reached, a sold track must be owned, and the reward must not be taken yet.
    return level() >= row.level && (!track.isSold || hasAdvancedTrack()) && !isTaken(row, track);
}

// ---- Red dots

bool updateTaskRedPoint(int tab) {
    const ActivityTableData* pass = event();
    return pass &&
           std::ranges::any_of(pass->tasks, [=](int id) { return isIn(tab, id) && Role::self()->canTakeAchievementReward(id); });
}

// The numbers of rewards count, not which they are.
bool getGiftRed() {
    const ActivityTableData* pass = event();
    if (!pass) return false;
    int count = 0;
    for (const auto& [id, row] : ActivityMissionTableData::dataMap) count += row->activity == pass->id;
    // Experience may lead past the last row. At level 12 of a pass with 10 rows, 10 rewards are
    // within reach, so 9 taken light the dot and 10 don't.
    const int reached = std::min(level(), count);
    return int(state().freeTaken.size()) < reached || (hasAdvancedTrack() && int(state().advancedTaken.size()) < reached);
}

}    // namespace mission
