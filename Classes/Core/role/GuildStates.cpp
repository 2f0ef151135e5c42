/*
 * Applies ROLE_STATE once to each of the role's state types for guilds, friends and the wars
 * around them. Each type comes with its own header above, so the includes and the list below have
 * to change together.
 */
#include "Classes/Core/role/RoleStateOf.h"

#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/Core/role/RoleCityWar.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleGuildBeast.h"
#include "Classes/Core/role/RoleGuildRank.h"
#include "Classes/Core/role/RoleGuildWar.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/Core/role/RoleSiege.h"
#include "Classes/Core/role/RoleTreasureMap.h"

ROLE_STATE(RoleBrotherhood)
ROLE_STATE(RoleCityWar)
ROLE_STATE(RoleFriends)
ROLE_STATE(RoleGuild)
ROLE_STATE(RoleGuildBeast)
ROLE_STATE(RoleGuildRank)
ROLE_STATE(RoleGuildWar)
ROLE_STATE(RoleLevy)
ROLE_STATE(RoleMansion)
ROLE_STATE(RoleSiege)
ROLE_STATE(RoleTreasureMap)
