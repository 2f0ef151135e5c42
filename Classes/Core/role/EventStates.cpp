/*
 * Expands ROLE_STATE once for each role state about events, such as draws, logins and the quiz,
 * with the header of each type included above.
 */
#include "Classes/Core/role/RoleStateOf.h"

#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleQuiz.h"
#include "Classes/Core/role/RoleRechargeEvents.h"

ROLE_STATE(RoleDrawEvents)
ROLE_STATE(RoleEvents)
ROLE_STATE(RoleGameEvents)
ROLE_STATE(RoleHeroEvents)
ROLE_STATE(RoleLoginEvents)
ROLE_STATE(RoleQuiz)
ROLE_STATE(RoleRechargeEvents)
