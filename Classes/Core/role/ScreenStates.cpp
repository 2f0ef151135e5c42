/*
 * Applies ROLE_STATE once to each of seven role state structs; a further one needs its header here
 * as well as its own line.
 */
#include "Classes/Core/role/RoleStateOf.h"

#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/Core/role/RoleChat.h"
#include "Classes/Core/role/RoleGuides.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/Core/role/RoleTutorial.h"

ROLE_STATE(RoleAppearance)
ROLE_STATE(RoleChat)
ROLE_STATE(RoleGuides)
ROLE_STATE(RoleScreens)
ROLE_STATE(RoleShops)
ROLE_STATE(RoleTasks)
ROLE_STATE(RoleTutorial)
