// The hub of limited events, when all of them are open.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "platform/Driver.h"
#include "tools/programs/bench/Bench.h"

namespace {

// Opens one event of each type from 1 to HolidayRoll, all on the client's side, and times the
// hub's screen with them. The rows must be in the table and the flags set before the screen is
// opened, as it is timed just once.
double openHub() {
    enterCity();
    for (int type = 1; type <= EventType::HolidayRoll; ++type) {
        auto* event = new ActivityTableData;
        // One made-up row for each type, with an id of its own: type 7 becomes 900007.
        event->id = 900000 + type, event->type = type;
        ActivityTableData::dataMap.index.insert(event->id, event);
        Role::self()->activities.refreshActivityCommonInfo(event->id, true, 1, 1);
        role<RoleEvents>().openFlags[type] = true;
    }
    const double took = opening([] { mainScene().enterActivityLayer_limit(); });
    play::wait(1);
    play::find("svMenu.activityTime", 25);
    return took;
}

const Bench rows[] = {{"the hub with 25 events", 50, openHub}};

}    // namespace
