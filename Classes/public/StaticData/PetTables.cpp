/*
 * Sets out the columns of the pet tables, from the pets themselves to levels, training, skills and
 * collections. Several fields are fixed arrays spread over neighbouring columns, so changing an
 * array's size in the header means renumbering what follows it here.
 */
#include "Classes/public/StaticData/PetTables.h"

TABLE(PetTableData)
void PetTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, type)(4, unused4)(5, animation)(6, unused6)(7, unused7)(8, unused8)(9, silhouette);
    // base fills columns 14 to 19 and growth 20 to 25 in the same order, so HP is column 16 and
    // its growth column 22. levelItems then takes 26 and 27, evolutionCosts 28 to 32.
    c(10, smallSilhouette)(11, unused11)(12, pieceItem)(13, description)(14, base)(20, growth)(26, levelItems);
    c(28, evolutionCosts)(33, skillId)(34, skills)(35, slotLevels)(36, otherForm)(37, element)(38, icon);
}

TABLE(PetLvTableData)
void PetLvTableData::columns(csv::Columns& c) {
    c(1, id)(2, level)(3, type)(4, itemCounts)(6, skillCount)(7, skillLevelCap)(8, trainingWays);
}

TABLE(PetTrainTableData)
void PetTrainTableData::columns(csv::Columns& c) { c(1, id)(2, name)(3, price)(4, gain)(5, level); }

TABLE(PetSkillLvTableData)
void PetSkillLvTableData::columns(csv::Columns& c) { c(1, id)(2, count); }

TABLE(PetSkillLockTableData)
void PetSkillLockTableData::columns(csv::Columns& c) { c(1, id)(2, cost); }

// Each of the three pairs is a list in a column of its own, 2 to 4.
TABLE(PetCollectTableData)
void PetCollectTableData::columns(csv::Columns& c) { c(1, id)(2, pairs)(5, firstBonus)(6, secondBonus); }

TABLE(PetGetSkillAdultTableData)
void PetGetSkillAdultTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(PetGetSkillYouthTableData)
void PetGetSkillYouthTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(PetGetSkillProbabilityTableData)
void PetGetSkillProbabilityTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(PetGetSkillInterventionTableData)
void PetGetSkillInterventionTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4); }
