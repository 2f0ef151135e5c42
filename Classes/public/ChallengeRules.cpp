/*
 * Decides for each mode whether something waits, by combining the player's data with the rules of
 * that mode. The functions don't depend on each other. Some look for things to spend or claim,
 * such as endurance, tokens or boxes; others rely on the first-visit flags of RoleScreens.
 */
#include "Classes/public/ChallengeRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleCityWar.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/ContestRules.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/GodKingRules.h"
#include "Classes/public/HeroStoryRules.h"
#include "Classes/public/MeleeRules.h"

namespace challenges {

static const auto& isNew() { return role<RoleScreens>().firstVisit; }

bool contestWaits() {
    // Any one of three reasons is enough: endurance for one fight, news in the revenge list, or a
    // box for the progress made.
    const Role& player = *Role::self();
    return player.GetRoleValue(RV_ENDURANCE) >= contest::fightCost || role<RoleContest>().revengeList.news ||
           boxWaits(contest::boxes(), player.GetRoleValue(RV_CONTEST_PROGRESS), role<RoleContest>().contestList);
}

bool heroStoryWaits() { return stories::challengesLeft() > 0; }

bool raidWaits() {
    constexpr int token = 93;
    return Role::self()->GetItemCountByItemId(token) > 0;
}

bool championshipWaits() { return isNew().championship; }
bool peakWaits() { return isNew().peak && canFightOnFinalLadder(); }

bool worldBossWaits() {
    const STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN& boss = role<RoleBosses>().worldBoss;
    // A reward counts even while no boss is present; challenges that are left count only when one
    // is.
    return Role::self()->isCanGetAchiReward() || (boss.bossPresent && boss.challengeCount > 0);
}

bool meleeWaits() {
    const RoleMelee& player = role<RoleMelee>();
    const int phase = melee::ExchangeTimeToState();
    // The phase chooses the condition. During sign-up only the first-visit flag matters; during
    // the fights only a player who has joined and has attacks left gets a yes. Other phases give
    // false.
    return (phase == melee::SignUp && isNew().melee) ||
           (phase == melee::Fights && player.entry.joined && player.attacksToday < melee::fightsADay);
}

bool cityWarWaits() {
    const RoleCityWar& war = role<RoleCityWar>();
    // Without a guild the id is 0, and the two tips are ignored.
    return role<RoleGuild>().guild.common.guildId != 0 && (war.cityFightTitleAwardTip || war.cityFightTaskTip);
}

bool godKingWaits() { return crossMonster::IsCanFight() || crossMonster::IsHaveFreeReliveTimes(); }

}    // namespace challenges
