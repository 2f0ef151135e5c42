/*
 * Derives the phase of the final ladder from the server's clock, the days still to wait and the
 * player's level.
 */
#include "Classes/public/FinalLadderRules.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/names/Building.h"
#include "base/Machine.h"

int finalLadder::CheckTopPeakState() {
    constexpr int sunday = 0, friday = 5, saturday = 6;
    const BuildingOpenTableData* row = BuildingOpenTableData::getById(int(Building::Peak));
    if (!row) return Unset;

    const int64_t now = TimeOffSetManager::getServerUTCSecond();
    std::tm time{};
    machine->local(now, time);
    const int daysToWait = RoleAssist::GetCrossZhengBaOpenTimeDays(role<RoleEvents>().openServerTime, now);
    // Stands before the test of the level, so Friday from noon is Eve for low levels too, even
    // with a day still to wait.
    if (daysToWait <= 1 && time.tm_wday == friday && time.tm_hour >= 12) return Eve;
    if (daysToWait != 0 || Role::self()->GetRoleValue(RV_LEVEL) < row->level) return Closed;
    if (time.tm_wday == saturday || (time.tm_wday == sunday && time.tm_hour < 22)) return Fights;
    // Sunday 22:00 to 22:04 is Worship; from 22:05 it is Over.
    return time.tm_wday == sunday && time.tm_hour == 22 && time.tm_min < 5 ? Worship : Over;
}
