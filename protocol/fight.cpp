/*
 * Lists for each record of a fight which fields travel and in which order. Some records have
 * optional fields, and the value that decides on them is walked first, so that a reader knows
 * whether the next field is there.
 */
#include "protocol/fight.h"

#include "protocol/Catalogue.h"

namespace {

bool hasTypeValues(int32_t fightType) { return fightType == 4 || (fightType >= 12 && fightType <= 14); }
bool hasOwnFlags(int32_t fightType) {
    return hasTypeValues(fightType) || fightType == 5 || fightType == 10 || fightType == 21 || fightType == 22;
}

}        // namespace

WALK(PVEHeroInfo) { w(uuid, form); }
WALK(SPetSkill) { w(skillId, level, value1, locked); }

WALK(PvpFightHeroInfo) {
    w(heroId, level, curHp, maxHp, petId, jueXingLevel);
    // Without a pet the list is left out altogether, not sent empty.
    if (petId > 0) w(petSkills);
    w(flyUpSkills, fightHeroId, speed);
}

WALK(PetSkillTimeLineInfo) { w(petSkillId, effectKind); if (effectKind != 0) w(value); }
WALK(PetSkillTimeLineInfoNewClient) { w(petSkillId, effectKind); if (effectKind != 0) w(value); }

WALK(PvpTimeline) {
    w(flags, kind);
    if (kind == 1 || kind == 3) w(heal);
    if (kind == 2) w(counterDamage);
    w(damage, delay, hasPetSkills);
    if (hasPetSkills == 1) w(attackerPetSkill, targetPetSkill, attackerPetEffects, targetPetEffects);
}

// fightType comes before the fields it decides on: type 4 brings ownFlags and typeValues, type 5
// only ownFlags, type 2 only crazyFromEvent.
WALK(PVPFightInfo) {
    w(enemyHeroes, enemyFlags, timeline, booties, extraBooties, winnerHpLeft, isWin, fightType, ownHeroes, ownPower, enemyLevel);
    w(enemyName, enemyPower, ownName, ownLevel);
    if (hasOwnFlags(fightType)) w(ownFlags);
    if (hasTypeValues(fightType)) w(typeValues);
    w(battleValues, extraValues);
    if (fightType == 2) w(crazyFromEvent);
}
