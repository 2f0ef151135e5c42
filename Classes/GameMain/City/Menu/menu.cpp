#include "Classes/GameMain/City/Menu/menu.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/LaterRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/Building.h"

#include <algorithm>

static bool open(BuildingType feature) { return FunctionInterface::isFunctionOpened(feature, false); }

// ---- The hub of fights: each of its entries

namespace {

static const auto& isNew() { return role<RoleScreens>().firstVisit; }
}    // namespace

static bool contestWaits() { return Role::self()->GetRoleValue(RV_ENDURANCE) > 3 || role<RoleContest>().revengeList.news; }

static bool heroStoryWaits() {
    const STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE& story = role<RoleBosses>().heroStory;
    int64_t left = CMakeConfigInt::GetValueToInt("hero_story_challengeOneBossCount", 0) + int64_t(story.fightsBought);
    for (const auto& [id, boss] : story.bosses) left -= boss.fights;
    return left > 0;
}

static bool meleeWaits() {
    const RoleMelee& player = role<RoleMelee>();
    const int phase = melee::ExchangeTimeToState();
    return (phase == 2 && isNew().melee) || (phase == 4 && player.meleeEnter.joined && player.meleeValue < 3);
}

static bool worldBossWaits() {
    const STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN& boss = role<RoleBosses>().worldBoss;
    return Role::self()->isCanGetAchiReward() || (boss.bossPresent && boss.challengeCount > 0);
}

bool hubWaits() {
    constexpr int treasureRaidToken = 93;
    const int64_t now = TimeOffSetManager::getServerUTCSecond(), season = role<RoleEvents>().openServerTime;
    return (open(Building::Contest) && contestWaits()) || (open(Building::DivineWeapons) && heroStoryWaits()) ||
           (open(Building::TreasureRaid) && Role::self()->GetItemCountByItemId(treasureRaidToken) > 0) ||
           (open(Building::Championship) && isNew().championship && RoleAssist::GetCrossZhengBaOpenTimeDays(season, now) <= 0) ||
           (open(Building::Peak) && isNew().peak && canFightAtPeak() && RoleAssist::GetCrossPeakTimeDays(season, now) <= 0) ||
           (open(Building::Melee) && meleeWaits()) || (open(Building::WorldBoss) && worldBossWaits()) ||
           (crossMonster::IsFunctionOpen() && (crossMonster::IsCanFight() || crossMonster::IsHaveFreeReliveTimes()));
}

// ---- Divine artifacts

bool canMakeArtifact(int id) {
    const ShenQiTableData* artifact = ShenQiTableData::getById(id);
    if (!artifact || !open(Building::Artifacts)) return false;
    const Role& player = *Role::self();
    return std::ranges::all_of(artifact->tasks, [&](int task) { return player.isAchievementFinished(task); }) &&
           std::ranges::any_of(artifact->tasks, [](int task) {
               const RoleAchievement* record = achievementRecord(task);
               return !record || !record->taken;
           });
}
