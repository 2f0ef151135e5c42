/*
 * Answers two questions for the signs of the menu: whether something waits behind the challenge
 * hub, and whether a divine artifact can be made. Both only read the role's state and the rules
 * and change nothing here, so they can be asked at each refresh.
 */
#include "Classes/GameMain/City/Menu/menu.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/ChallengeRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/GodKingRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/Building.h"

#include <algorithm>

static bool open(BuildingType feature) { return FunctionInterface::isFunctionOpened(feature, false); }

bool hubWaits() {
    using namespace challenges;
    const int64_t now = TimeOffSetManager::getServerUTCSecond(), season = role<RoleEvents>().openServerTime;
    // The first thing that waits settles the answer. Nearly every one counts only while its
    // feature is open; cityWarWaits() is asked without a gate here. Championship and Peak also
    // need a day count of zero or less, reckoned from the server's opening and its present time.
    return (open(Building::Contest) && contestWaits()) || (open(Building::DivineWeapons) && heroStoryWaits()) ||
           (open(Building::TreasureRaid) && raidWaits()) ||
           (open(Building::Championship) && championshipWaits() && RoleAssist::GetCrossZhengBaOpenTimeDays(season, now) <= 0) ||
           (open(Building::Peak) && peakWaits() && RoleAssist::GetCrossPeakTimeDays(season, now) <= 0) ||
           (open(Building::Melee) && meleeWaits()) || (open(Building::WorldBoss) && worldBossWaits()) ||
           (crossMonster::IsFunctionOpen() && godKingWaits()) || cityWarWaits();
}

// ---- Divine artifacts

bool canMakeArtifact(int id) {
    const ShenQiTableData* artifact = ShenQiTableData::getById(id);
    if (!artifact || !open(Building::Artifacts)) return false;
    const Role& player = *Role::self();
    // Every task must be finished and at least one not yet taken. With three finished and two
    // taken it is true, with all three taken false. An empty list gives false, because any_of
    // finds nothing in it.
    return std::ranges::all_of(artifact->tasks, [&](int task) { return player.isAchievementFinished(task); }) &&
           std::ranges::any_of(artifact->tasks, [](int task) { return !isAchievementTaken(task); });
}
