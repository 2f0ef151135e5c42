/*
 * Applies ROLE_STATE to the role's bag, equipment, handbook, hero, pet and recruit states, with
 * the header of each included for it.
 */
#include "Classes/Core/role/RoleStateOf.h"

#include "Classes/Core/role/RoleBag.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RolePets.h"
#include "Classes/Core/role/RoleRecruit.h"

ROLE_STATE(RoleBag)
ROLE_STATE(RoleEquipment)
ROLE_STATE(RoleHandbook)
ROLE_STATE(RoleHeroes)
ROLE_STATE(RolePets)
ROLE_STATE(RoleRecruit)
