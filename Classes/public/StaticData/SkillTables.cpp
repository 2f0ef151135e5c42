/*
 * Binds the columns of the tower defence skills, skeletal animations and sounds to their fields;
 * every field here takes one column, so the numbers run without gaps.
 */
#include "Classes/public/StaticData/SkillTables.h"

TABLE(SkillTableData)
void SkillTableData::columns(csv::Columns& c) {
    c(1, id)(2, flyAvatarId)(3, unused3)(4, name)(5, icon)(6, description)(7, targetKind)(8, prepareDelay)(9, castEffectId);
    c(10, flyKind)(11, flyTime)(12, hitEffectId)(13, hitEffectDelay)(14, hitEffectDuration)(15, hitEffect2Id);
    c(16, shakeTimes)(17, targetEffectId)(18, targetEffectDuration)(19, damageDuration)(20, radius)(21, maxTargets);
    c(22, damageFactor)(23, damageInterval)(24, damageKind)(25, onHitBuffId)(26, castSound)(27, hitSound)(28, energyCost);
    c(29, bannerAnimation)(30, arrowFile)(31, unused31);
}

TABLE(SpineTableData)
void SpineTableData::columns(csv::Columns& c) {
    c(1, id)(2, atlas)(3, skeleton)(4, loadScale)(5, x)(6, y)(7, height)(8, towerScale)(9, scale);
}

// The first column is a file name, so the key is the row's place among those stored, not an id.
TABLE(SoundTableData, TableKey::RowNumber)
void SoundTableData::columns(csv::Columns& c) { c(1, file)(2, use); }
