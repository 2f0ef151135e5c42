/*
 * Works out the damage of one hit and applies it: the hit is noted, the buff laid on, the life
 * taken, and the lord's share reported to the field. Skill and SlideSkill both come through here.
 */
#include "Classes/Fight/Field/HarmInterface.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Fight/Field/Battlefield.h"
#include "Classes/Fight/Field/Buff.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/Skill.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Whole.h"

static bool inCityFight() { return role<RoleCityFight>().newPveId > 0 || role<RoleCityFight>().fightPveCityId > 0; }

// The kinds of skill C whose damage is scaled and counted.
static bool isBeamOrStorm(int skillId) {
    constexpr int beam = 2, storm = 5;
    int group = 0;
    // GetRoleSkill fills in group, so it has to run before the comparisons.
    return skillId == Role::self()->skillCId && Role::self()->GetRoleSkill(skillId, &group) && (group == beam || group == storm);
}

static int lordsDamage(const GameObjAttr& skill) {
    constexpr int inCities = 500, guildAsCampaign = 100;
    if (inCityFight()) return inCities;
    // A guild gate counts as campaign 100 in the formula, whatever campaign is set.
    const int campaign = role<RoleGuild>().guildPveGate > 0 ? guildAsCampaign : role<RoleCampaign>().pveCampaignId;
    return lordDamageOf(skill.attack.read(), skill.damageFactor, int(Role::self()->getChosedHeroArray().size()), campaign);
}

static int plainDamage(const GameObjAttr& skill, const GameObjAttr& enemy) {
    // Damage of any other kind meets no resistance.
    const float resistance = skill.damageKind == DamageKind::Physical  ? enemy.resist0
                             : skill.damageKind == DamageKind::Magical ? enemy.resist1
                                                                       : 0;
    return damageOf(skill.attack.read(), skill.damageFactor, resistance);
}

void HarmInterface::attckTarget(const Skill& skill, Enemy& enemy) {
    if (!enemy.isAlive()) return;
    enemy.noteHit(skill.attr.damageKind);

    constexpr int skillBInCities = 200;
    const int skillId = skill.row().id;
    const bool counted = isBeamOrStorm(skillId);
    int damage = counted ? lordsDamage(skill.attr) : plainDamage(skill.attr, enemy.attr);
    // In a city fight attack and resistance don't matter for the lord: a beam or storm takes 500,
    // skill B 200.
    if (inCityFight() && skillId == Role::self()->getSkillbId()) damage = skillBInCities;

    Buff::createBuff(skill.row().onHitBuffId, damage, enemy, true, skillId);
    // Negated as a double, where even the least int has its opposite.
    enemy.changeHp(toInt(-double(damage)));
    // Reports the full damage: 500 counts as 500 even if the enemy had 30 left.
    if (counted && skill.field()) skill.field()->onLordDamage(damage);
}
