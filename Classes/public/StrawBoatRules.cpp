/*
 * Finds what a straw boat gives and whether the running event has something for the player to do.
 * Both checks start from runningEvent() and answer false when it finds no row.
 */
#include "Classes/public/StrawBoatRules.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/names/EventType.h"

int strawBoats::dropOf(int size, int event) {
    const ActivityTableData* row = ActivityTableData::getById(event);
    // The event's prize names the group and the size picks the boat within it, so one size can
    // give different drops in different events.
    const auto* boat =
        row ? firstWhere<ShipTypeRewardTableData>([&](const auto& each) { return each.boat == size && each.group == row->prize; })
            : nullptr;
    return boat ? boat->dropId : 0;
}

static const ActivityTableData* runningEvent() {
    return ActivityTableData::getById(Role::self()->activities.getOpenActivityIdByType(EventType::StrawBoats));
}

bool strawBoats::isShowShovelGetRedPoint() {
    const ActivityTableData* event = runningEvent();
    return event && hasTaskToTake(event->tasks, tasksOfBoats);
}

bool strawBoats::waits() {
    const ActivityTableData* event = runningEvent();
    const Role& player = *Role::self();
    // The level comes first: below it, neither a straw man nor a finished task counts.
    return event && player.GetRoleValue(RV_LEVEL) >= event->level &&
           (player.GetItemCountByItemId(strawMan) > 0 || isShowShovelGetRedPoint());
}
