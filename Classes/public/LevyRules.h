// The farm's levy, and the workers whom players send to each other's farms.
#pragma once

#include "Classes/public/StaticData/LordTables.h"
#include "base/CountOn.h"
#include "protocol/levy.h"

namespace levy {

inline constexpr int workers = 5, sendsPerDay = 10, workSeconds = 8 * 3600;
inline constexpr int bubbles = 5, placesOfFarm = 5;
inline constexpr int32_t builtInFarm = 1;    // a role id that no player has

inline bool canSendWorker(const protocol::RoleZhengShou& state) {
    return state.workUsesToday < sendsPerDay && state.idleWorkers > 0;
}

// What the next forced levy of the day costs and brings. After the last one that is shown on.
inline const ZhengShouTableData* nextForced(int doneToday) {
    return ZhengShouTableData::getById(doneToday == int(ZhengShouTableData::dataMap.size()) ? doneToday : plus(doneToday, 1));
}

}    // namespace levy
