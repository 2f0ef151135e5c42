/*
 * Packs the player's formation and the number of heroes it counts into one int, or 0 without one.
 */
#include "Classes/public/FormationRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PveFightTables.h"

int packedFormationOf(const Role& player) {
    const FormationTableData* row = FormationTableData::getById(player.GetRoleValue(RV_FORMATION));
    if (!row || player.GetRoleValue(RV_LEVEL) < formationLevel) return 0;
    const auto counts = [row](const Hero* hero) { return hero->row && hero->row->battleClass == row->countedType; };
    // Formation 3 with 2 matching heroes gives 2 * 65536 + 3 = 131075.
    return row->id | int(std::ranges::count_if(player.getRelationHeroList(), counts)) << 16;
}
