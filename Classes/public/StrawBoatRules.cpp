#include "Classes/public/StrawBoatRules.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/names/EventType.h"

int strawBoats::dropOf(int size, int event) {
    const ActivityTableData* row = ActivityTableData::getById(event);
    const auto* boat =
        row ? firstWhere<ShipTypeRewardTableData>([&](const auto& each) { return each.boat == size && each.group == row->prize; })
            : nullptr;
    return boat ? boat->dropId : 0;
}

bool strawBoats::isShowShovelGetRedPoint() {
    const auto* event = ActivityTableData::getById(Role::self()->activities.getOpenActivityIdByType(EventType::StrawBoats));
    return event && hasTaskToTake(event->tasks, tasksOfBoats);
}
