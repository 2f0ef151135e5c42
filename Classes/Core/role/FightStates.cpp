/*
 * Applies ROLE_STATE once to each of the role's state types for fights, from the arena to the
 * tower climb. Every type named below has its own header among the includes, so adding a state
 * takes a line in both lists, and removing one takes both away.
 */
#include "Classes/Core/role/RoleStateOf.h"

#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/Core/role/RoleRaid.h"
#include "Classes/Core/role/RoleTournament.h"
#include "Classes/Core/role/RoleTowerClimb.h"

ROLE_STATE(RoleArena)
ROLE_STATE(RoleBosses)
ROLE_STATE(RoleCampaign)
ROLE_STATE(RoleChampionship)
ROLE_STATE(RoleCityFight)
ROLE_STATE(RoleContest)
ROLE_STATE(RoleDailyDungeon)
ROLE_STATE(RoleLadders)
ROLE_STATE(RoleMelee)
ROLE_STATE(RolePvp)
ROLE_STATE(RoleRaid)
ROLE_STATE(RoleTournament)
ROLE_STATE(RoleTowerClimb)
