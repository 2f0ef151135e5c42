// What a fighter is worth at this moment, and what happens to him.
#include "Classes/public/PVPFightAttr.h"

#include "Classes/public/HeroRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/names/HeroClass.h"
#include "Classes/public/names/PetSkillKind.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Whole.h"

#include <cmath>

// A kind that isn't there counts 0, so the getters can add up shares without asking first.
float PVPFightAttr::getBuffValue(PVPFightBuff_Type kind) const {
    const auto found = m_buffs.find(kind);
    return found == m_buffs.end() ? 0 : found->second.value;
}

// Shares are added before they multiply, so they don't compound: 1000 with BuffAttack 0.5 and
// BuffLessAttack 0.25 gives 1000 * 1.25 = 1250.
int PVPFightAttr::getAttack() const {
    const float factor = 1 + getBuffValue(BuffAttack) + valueIn(m_flyUpAttr, BuffAttack) + getBuffValue(BuffAttack2) +
                         getBuffValue(BuffInspired) + getBuffValue(BuffLineupAttack) - getBuffValue(BuffLessAttack);
    return toInt(plus(m_attack, valueIn(m_specialAddition, 4)) * factor);
}

int PVPFightAttr::getArmor() const {
    const float linked = m_pLink ? m_pLink->getBuffValue(BuffLinkedArmor) : 0;
    const float sum = getBuffValue(BuffArmor) + valueIn(m_flyUpAttr, BuffArmor) + getBuffValue(BuffArmor2) + linked -
                      getBuffValue(BuffLessArmor);
    // The sum of shares stops at -1: at -1.3 the armour falls to 0 and doesn't turn negative.
    return toInt(plus(m_armor, valueIn(m_specialAddition, 5)) * (std::max(sum, -1.f) + 1));
}

float PVPFightAttr::getSpeed() const {
    return (m_speed + valueIn(m_specialAddition, 6)) * (1 + getBuffValue(BuffSpeed) + valueIn(m_flyUpAttr, BuffSpeed) +
                                                        getBuffValue(BuffSpeed2) - getBuffValue(BuffLessSpeed));
}

float PVPFightAttr::getCriticalWeight() const {
    return m_criticalWeight + valueIn(m_specialAddition, 11) + getBuffValue(BuffCritical) + valueIn(m_flyUpAttr, BuffCritical) -
           getBuffValue(BuffLessCritical);
}

float PVPFightAttr::getSkillWeight() const {
    if (isBuffExisted(BuffSilence)) return 0;
    return m_skillWeight + valueIn(m_specialAddition, 10) + getBuffValue(BuffSkill) + 100 * getBuffValue(BuffLineupSkill) -
           getBuffValue(BuffLessSkill);
}

float PVPFightAttr::getHitPercent() const { return m_hit + float(valueIn(m_specialAddition, 8)) / 1000; }
float PVPFightAttr::getMissPercent() const {
    return m_dodge + float(valueIn(m_specialAddition, 9)) / 1000 + valueIn(m_flyUpAttr, BuffDodge);
}
// Kept apart from getHitPercent because Fight::hits uses the two differently: that one enters the
// ratio of aim and dodge, this one shifts the resulting threshold.
float PVPFightAttr::getBuffHitPercent() const { return getBuffValue(BuffHit) - getBuffValue(BuffLessHit); }
float PVPFightAttr::getBuffMissPercent() const {
    return getBuffValue(BuffDodge) + valueIn(m_flyUpAttr, BuffDodge) - getBuffValue(BuffLessDodge);
}

// The slowest would act at negative moments: they act at once.
float PVPFightAttr::getAttackInterval() const {
    const float speed = getSpeed();
    // A speed of 0 would divide by zero. Speed 5 gives -3.5, hence 0; speed 20 gives the longest
    // interval, 2.5 seconds; from there it shrinks towards 0.5, with about 1.34 at speed 100.
    return speed > 0 ? std::max(0.f, (5 * speed - 40) * 20 / (speed * (speed + 10)) + 0.5f) : 0;
}

float PVPFightAttr::getDoubleWeight(const PVPFightAttr& other) const {
    const float lead = getSpeed() - other.getSpeed();
    return lead > 0 ? std::min(0.2f * lead, 50.f) : 0;
}

float PVPFightAttr::getFlagValue(int flagKind) const {
    const FlagTableData* flag = FlagTableData::getById(valueIn(m_fightFlags, flagKind));
    return flag ? flag->value : 0;
}

// ================================================================ Losing and regaining HP

void PVPFightAttr::decreaseHp(int64_t amount) {
    // The shield goes first and lowers `amount`, so the HP loses only the rest. Healing skips it.
    // The result stays between 0 and m_maxHp: at 500 of 600, an amount of -200 ends at 600.
    if (amount > 0) decreaseHuDun(amount);
    m_hp = std::max<int64_t>(0, std::min(minus(m_hp, amount), m_maxHp));
}

void PVPFightAttr::decreaseHuDun(int64_t& amount) {
    const auto shield = m_buffs.find(BuffShield);
    if (amount <= 0 || shield == m_buffs.end()) return;
    float& left = shield->second.value;
    if (left >= amount) {
        left -= amount;
        amount = 0;
    } else {
        amount = minus(amount, toInt(left));
        // The empty shield stays in the map. The loop in updateBuff can lead here through
        // decreaseHp, so erasing would break that loop; isOver has it removed afterwards.
        left = 0;
    }
}

int PVPFightAttr::getHitSSMaxHarm() const {
    const HeroTableData* row = m_heroType == HeroClass::GuildBeast ? HeroTableData::getById(m_heroId) : nullptr;
    return toInt(std::ceil(float(m_maxHp) * (row ? row->harmCap / 100 : 1)));
}

int PVPFightAttr::calcHitSSHarm(int damage, int dealt) const {
    // With a cap of 1000 and 900 dealt already, a blow of 300 counts 100, and later ones 0.
    return std::min(damage, std::max(0, minus(getHitSSMaxHarm(), dealt)));
}

bool PVPFightAttr::countsInThousands() const {
    return m_heroId == 150000 || m_heroId == 150001 || (m_heroId >= 160001 && m_heroId <= 160005);
}

// ================================================================ Timed buffs

bool PVPFightAttr::isBuff(PVPFightBuff_Type kind) {
    // The ranges rest on the order of the enum, so a new kind must be placed with care.
    // BuffAttack2 to BuffInspired, silence and the shield lie in neither range, hence purge and
    // cleanse leave them alone.
    return (kind >= BuffHealByAttack && kind <= BuffSkill) || (kind >= BuffReflect && kind <= BuffLifeSteal) ||
           (kind >= BuffLineupAttack && kind <= BuffLineupSkill);
}
bool PVPFightAttr::isDeBuff(PVPFightBuff_Type kind) { return kind >= BuffLessHealing && kind <= BuffLessSkill; }

bool PVPFightBuff::isOver() const { return (kind == BuffShield && value <= 0) || turns <= 0; }

void PVPFightBuff::update(int now, PVPFightAttr& owner) {
    // At the other moment nothing happens and no turn is used up. The last turn still takes
    // effect, since updateBuff asks isOver afterwards.
    if (now != moment) return;
    --turns;
    const float unit = owner.countsInThousands() ? 1000 : 1;
    switch (kind) {
        case BuffHealByAttack: owner.decreaseHp(toInt(-(value * float(owner.getAttack())) / unit)); break;
        // BuffLessHealing cuts this heal: a value of 0.1 on 1000 HP, with 0.5 against it, gives
        // back 50. A negative amount heals.
        case BuffHealByHp:
            owner.decreaseHp(toInt(-(value * float(owner.m_maxHp)) * (1 - owner.getBuffValue(BuffLessHealing)) / unit));
            break;
        // The caster's numbers were copied when the buff was laid, so what befalls him later
        // doesn't change the harm. A shield takes its part, as with a blow.
        case BuffHurtByCaster: owner.decreaseHp(toInt(casterBase * value / unit)); break;
        case BuffHurtByCasterHp: owner.decreaseHp(toInt(casterMaxHp * value / unit)); break;
        case BuffLineupHp: owner.m_maxHp = toInt64((value + 1) * float(owner.m_maxHp)); break;
        default: break;
    }
}

void PVPFightAttr::updateBuff(int moment) {
    const auto drop = [this](PVPFightBuff_Type by, bool (*what)(PVPFightBuff_Type)) {
        if (isBuffExisted(by)) std::erase_if(m_buffs, [what](const auto& buff) { return what(buff.second.kind); });
    };
    // Purge and cleanse work when their holder acts, before anything ticks, so a removed heal or
    // harm has no last effect.
    if (moment == 0) {
        drop(BuffPurge, isBuff);
        drop(BuffCleanse, isDeBuff);
    }
    for (auto& [kind, buff] : m_buffs) buff.update(moment, *this);
    std::erase_if(m_buffs, [](const auto& buff) { return buff.second.isOver(); });
}

// A buff never renews one of its kind.
void PVPFightAttr::addBuff(int skillId, int attachKind, const PVPFightAttr& other) {
    const PvpSkillTableData* skill = PvpSkillTableData::getById(skillId);
    // The three lists are read by one index; with unequal lengths that could run past an end, so
    // such a skill lays nothing.
    if (!skill || skill->buffKinds.size() != skill->buffValues.size() || skill->buffKinds.size() != skill->buffMoments.size())
        return;
    for (size_t i = 0; i < skill->buffKinds.size(); ++i) {
        if (skill->buffMoments[i] != attachKind) continue;
        const auto kind = PVPFightBuff_Type(skill->buffKinds[i]);
        const int turns = kind == BuffPurge || kind == BuffCleanse ? 1 : skill->turns;
        // A share of 0.2 with one turn left blocks a new one of 0.3: neither value nor turns
        // change.
        m_buffs.try_emplace(
            kind, PVPFightBuff{kind, skill->buffValues[i], skill->hitFilter, turns, other.m_dotBase, int(other.m_maxHp)});
    }
}

// ================================================================ Skills of pets, and of the fly-up

int PVPPetBuff::getValueByLevel(int base, int level, int growth, int mode) {
    if (level <= 0) return base;
    // In double, since the product could overflow an int. With base 200, level 3 and growth 10,
    // mode 1 adds 30 per cent for 260, and mode 2 adds 30 for 230; another mode gives 0.
    const double grown = double(level) * growth;
    return mode == 1 ? toInt(base + std::trunc(base * grown / 100)) : mode == 2 ? toInt(base + grown) : 0;
}

PVPPetBuff PVPFightAttr::getFirstPetSkillIdByPetBuffType(int kind) const {
    const auto found = m_petBuffs.find(kind);
    return found == m_petBuffs.end() || found->second.empty() ? PVPPetBuff() : found->second.front();
}

// Whom a skill is for: 1 the side that casts it, 2 the other.
static PVPFightAttr* targetOf(int target, PVPFightAttr& owner, PVPFightAttr& opponent) {
    return target == 1 ? &owner : target == 2 ? &opponent : nullptr;
}

// Only what adds to attributes is laid on fighters. The first skill of another kind ends the list.
// They are laid anew with every action, and add up.
void PVPFightAttr::addPetBuff(PVPFightAttr& opponent, int castMoment, PvpTimeline& event) {
    for (const SPetSkill& skill : m_petSkills) {
        PvpPetSkillTableData* row = PvpPetSkillTableData::getById(skill.skillId);
        if (!row || row->moment != castMoment) continue;
        if (!PetSkillKind::addsAttributes(row->kind)) return;
        PVPFightAttr* target = targetOf(row->target, *this, opponent);
        if (!target) continue;
        auto& laid = target->m_petBuffs[row->kind];
        const auto same = std::ranges::find_if(laid, [&skill](const PVPPetBuff& buff) {
            return buff.skill.skillId == skill.skillId && buff.skill.level == skill.level;
        });
        // The same skill at the same level is one entry with a count: laid three times, it has a
        // count of 3.
        if (same == laid.end()) laid.push_back({skill, row});
        else ++same->count;
        // What is laid at moment 0 isn't shown. The event has one field for it, so the last skill
        // laid wins, and addFlyUpSkillBuff may overwrite it.
        if (castMoment) event.attackerPetSkill = uint16_t(skill.skillId);
    }
}

void PVPFightAttr::addFlyUpSkillBuff(PVPFightAttr& opponent, int castMoment, PvpTimeline& event) {
    for (int id : m_flyUpSkills) {
        PvpFlyUpSkillTableData* row = HeroFlyUpSkillAssist::GetSkillData(id);
        PVPFightAttr* target = row && row->moment == castMoment ? targetOf(row->target, *this, opponent) : nullptr;
        if (!target) continue;
        // One row for a kind: a later skill replaces an earlier one, and laying it again doesn't
        // add up as pet skills do.
        target->m_flyUpBuffs[row->kind] = row;
        if (castMoment) event.attackerPetSkill = uint16_t(id);
    }
}

// ================================================================ As a record

void PVPFightBuff::walk(wire::Walk& w) {
    int number = kind;
    w(number, value, moment, turns, casterBase, casterMaxHp);
    kind = PVPFightBuff_Type(number);
}

// The order of the fields is the format, so moving one would misread line-ups already stored.
// m_pLink, m_petBuffs and m_flyUpBuffs are left out: they hold pointers, and a fight sets them
// again.
void PVPFightAttr::walk(wire::Walk& w) {
    w(m_heroId, m_showHeroId, m_name, m_heroType, m_career, m_level, m_star, m_jueXingLevel, m_skillId, m_skillRate);
    w(m_hp, m_maxHp, m_attack, m_armor, m_speed, m_penetration, m_penetrationResist, m_dodge, m_hit, m_hurtDiscount);
    w(m_antiCriticalWeight, m_criticalWeight, m_normalAttackWeight, m_skillWeight, m_criticalDamageFactor);
    w(m_extraFightPoint, m_damageBonusPercent, m_dotBase);
    w(m_baseAttack, m_baseArmor, m_baseMaxHp, m_baseSpeed, m_baseCriticalWeight, m_baseAntiCriticalWeight, m_baseDodge,
      m_baseHit);
    w(m_baseCriticalDamageFactor, m_baseSkillWeight, m_flagAttack, m_flagArmor, m_flagHp, m_flagSpeed);
    w(m_specialAttr, m_specialAddition, m_flyUpAttr, m_fightFlags, m_buffs, m_petId, m_petSkills, m_flyUpSkills);
}
