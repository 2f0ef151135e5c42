/*
 * Judges from the status kept in RoleBosses, together with the server's clock, what the player can
 * do in this mode. IsCanFight and IsHaveFreeReliveTimes exclude each other: the first needs
 * somebody who isn't the holder of the seat, the second needs the holder.
 */
#include "Classes/public/GodKingRules.h"

#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/Building.h"

namespace crossMonster {

static constexpr int fighting = 3;
static const STRUCT_NS_CROSS_SHENWANG_STATUS& status() { return role<RoleBosses>().crossGodKingStatus; }

// The zone is compared as well, since the holder may come from another server.
static bool isHolder() {
    const auto& holder = role<RoleBosses>().crossGodKingBossName;
    return holder.roleId == Role::self()->roleId && holder.serverId == Servers::ownZone();
}

bool IsFunctionOpen() {
    // Without an opening time the mode is closed; otherwise a time of 0 would count as long past.
    return status().openTime > 0 && TimeOffSetManager::getServerUTCSecond() >= status().openTime &&
           FunctionInterface::isFunctionOpened(Building::GodKing, false);
}

int64_t fightsLeft() {
    constexpr int64_t free = 5;
    // With 2 bought and 6 used, 5 + 2 - 6 leaves 1. More used than granted gives 0.
    return std::max<int64_t>(free + status().boughtFightTimes - status().usedFightTimes, 0);
}

bool IsCanFight() { return status().state == fighting && !isHolder() && !status().autoFight && fightsLeft() > 0; }

// Only the first of them: he has to wait for each other one.
bool IsHaveFreeReliveTimes() {
    return status().state == fighting && isHolder() && status().usedAddHpTimes < 1 &&
           RoleAssist::getCrossShenWangFreeAddHpTimes() > 0;
}

}    // namespace crossMonster
