/*
 * Turns the pet buffs on a fighter into changes to the numbers of one blow, or to the fighter
 * himself. The functions for a blow read the owner's buffs and write into the BlowValues passed
 * in, so a change by percentage depends on what was applied before it. petInfluenceAttrOutPvpFight
 * takes a bare skill instead and writes into the fighter's own attributes. The parameters of a
 * skill's row say both which value changes and by how much.
 */
#include "Classes/public/PetInfluence.h"

#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/PVPServerInterface.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/names/PetSkillKind.h"
#include "base/CountOn.h"
#include "base/Whole.h"

// A parameter grows with the skill's level. Parameters count from 1.
static int grown(const PVPPetBuff& buff, int base, int mode) {
    // With base 5 this reads p[4] and p[5], as the row itself counts from 0. The row is used
    // without a check, so it has to exist.
    const auto& p = buff.row->parameters;
    return PVPPetBuff::getValueByLevel(p[base - 1], buff.skill.level, p[base], mode);
}

// The percentage is taken of the current value: an attack of 200 becomes 230 at 15 and 170 at -15.
// Kinds without a case leave everything unchanged.
static void changeByPercent(BlowValues& values, int kind, int percent) {
    const auto change = [percent](float value) { return value + value * percent / 100; };
    switch (kind) {
        case 0: values.attack = toInt(change(values.attack)); break;
        case 1: values.armor = toInt(change(values.armor)); break;
        case 4: values.penetration = toInt(change(values.penetration)); break;
        case 6: values.dodge = change(values.dodge); break;
        case 8: values.skill = change(values.skill); break;
        case 9: values.critical = change(values.critical); break;
    }
}

// The row is tested first because grown reads it. The share of HP must be strictly below the
// threshold, so a fighter exactly at it gets nothing.
bool meiYingActs(const PVPFightAttr& owner) {
    const PVPPetBuff buff = owner.getFirstPetSkillIdByPetBuffType(PetSkillKind::Phantom);
    return buff.row && float(owner.m_hp) * 100 / float(owner.m_maxHp) < grown(buff, 1, 1);
}

void petInfluenceMeiYing(const PVPFightAttr& owner, BlowValues& values) {
    if (!meiYingActs(owner)) return;
    // The early return has already proved that this row exists.
    const PVPPetBuff buff = owner.getFirstPetSkillIdByPetBuffType(PetSkillKind::Phantom);
    changeByPercent(values, buff.row->parameters[2], grown(buff, 5, 1));
}

void petInfluenceBaGua(const PVPFightAttr& owner, const PVPFightAttr& other, BlowValues& values) {
    const PVPPetBuff buff = owner.getFirstPetSkillIdByPetBuffType(PetSkillKind::EightTrigrams);
    if (!buff.row) return;
    const auto left = [](const PVPFightAttr& fighter) { return float(fighter.m_hp) / float(fighter.m_maxHp); };
    // Equal shares count as not behind. The second group of parameters lies four further on, so
    // its kind is the fifth and its amount starts at the seventh.
    const int first = left(owner) < left(other) ? 1 : 5;    // behind, or not
    changeByPercent(values, buff.row->parameters[first - 1], grown(buff, first + 2, 1));
}

template<class F> static void forEachBuff(const PVPFightAttr& owner, std::initializer_list<int> kinds, F f) {
    for (int kind : kinds)
        if (const auto buffs = owner.m_petBuffs.find(kind); buffs != owner.m_petBuffs.end())
            for (const PVPPetBuff& buff : buffs->second) f(buff);
}

void petInfluenceAttrInPvpFight(const PVPFightAttr& owner, BlowValues& values) {
    forEachBuff(owner, {PetSkillKind::Attributes, PetSkillKind::MoreAttributes}, [&](const PVPPetBuff& buff) {
        for (int first : {1, 5}) {
            // The product is formed in 64 bits, so that a large count cannot overflow an int.
            const float value = float(int64_t(grown(buff, first + 2, 2)) * buff.count);
            switch (buff.row->parameters[first - 1]) {
                // These are added, not taken as a percentage. A grown value of 50 with a count of
                // 2 makes 100, which adds 0.1 to dodge or hit, but 10 to skill or critical.
                case 6: values.dodge += value / 1000; break;
                case 7: values.hit += value / 1000; break;
                case 8: values.skill += value / 10; break;
                case 9: values.critical += value / 10; break;
            }
        }
    });
}

void petInfluenceBaseAttrInPvpFight(const PVPFightAttr& owner, int sign, BlowValues& values) {
    // Several buffs compound, since each works on the result of the last: two of 10 per cent raise
    // an attack of 100 to 110, then to 121.
    forEachBuff(owner, {sign < 0 ? PetSkillKind::Weaker : PetSkillKind::Stronger}, [&](const PVPPetBuff& buff) {
        const int kind = buff.row->parameters[4];
        if (kind == 0 || kind == 1) changeByPercent(values, kind, product(sign, grown(buff, 3, 1)));
    });
}

// The changes stay on the fighter, so a second call with the same skill adds them again. Kinds 6
// to 9 have no case here, as petInfluenceAttrInPvpFight applies those to each blow.
void PVPServerInterface::petInfluenceAttrOutPvpFight(const SPetSkill& skill, PVPFightAttr& fighter) {
    const PVPPetBuff buff{skill, PvpPetSkillTableData::getById(skill.skillId)};
    if (!buff.row || !PetSkillKind::addsAttributes(buff.row->kind)) return;
    for (int first : {1, 5}) {
        const float value = grown(buff, first + 2, 2) / 1000.f;
        switch (buff.row->parameters[first - 1]) {
            case 0: addFraction(fighter.m_attack, value); break;
            case 1: addFraction(fighter.m_armor, value); break;
            case 2: addFraction(fighter.m_maxHp, value); break;
            // Speed takes the value itself, while the other attributes go through addFraction.
            case 3: fighter.m_speed += value; break;
            case 4: addFraction(fighter.m_penetration, value); break;
            case 5: addFraction(fighter.m_penetrationResist, value); break;
        }
    }
}
