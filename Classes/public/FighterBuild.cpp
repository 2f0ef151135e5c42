// Builds fighters: from a hero's row and growth, then from all that he wears. The order of the steps is that of the server.
#include "Classes/public/BagItems.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Hero.h"
#include "Classes/public/ItemFightAttr.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/Treasure.h"
#include "base/CountOn.h"
#include "base/Machine.h"
#include "base/Whole.h"
#include "protocol/master.h"

#include <cmath>

// ================================================================ From the row of a hero

void PVPFightAttr::initPVPDataFromHeroTableData(const HeroTableData& row, int level, int star, int awakening, const Hero* hero) {
    // Sets the fighter up in layers: the row grown by level and awakening, then copies of that as
    // base values, then the bonus of the stars, and last what the hero himself adds. Later steps
    // build on these members, so this has to run before the add methods.
    m_heroId = row.id;
    m_level = level;
    m_skillId = RoleAssist::getHeroPvpSkillId(row.id, awakening);
    m_name = row.name;
    const PvpSkillTableData* skill = PvpSkillTableData::getById(m_skillId);
    // Without a row for the skill its rate is 0.
    m_skillRate = skill ? skill->rate : 0;
    m_jueXingLevel = awakening;
    m_heroType = row.battleClass;
    m_career = row.heroType;
    m_star = star;

    // Awakening raises only what levels add.
    if (const HeroJueXingTableData* awake = RoleAssist::getJueXingPData(row.id, awakening)) {
        // With base 100, growth 10, level 20 and 50 percent this gives 100 + 20 * 10 * 1.5 = 400,
        // not 450, as the base is left out of the raise.
        const auto grown = [level](float base, float growth, int percent) {
            return base + level * double(growth) * (1 + percent / 100.0);
        };
        m_maxHp = toInt64(grown(row.baseHp, row.hpGrowth, awake->hpPercent));
        m_attack = toInt(grown(row.baseAttack, row.attackGrowth, awake->attackPercent));
        m_armor = toInt(grown(row.baseArmor, row.armorGrowth, awake->armorPercent));
        m_speed = float(grown(row.baseSpeed, row.speedGrowth, awake->speedPercent));
        // Added rather than set, because weapons put their points into the same member.
        m_extraFightPoint += awake->fightPoint;
    } else {
        m_maxHp = toInt64(level * row.hpGrowth + row.baseHp);
        m_attack = toInt(level * row.attackGrowth + row.baseAttack);
        m_armor = toInt(level * row.armorGrowth + row.baseArmor);
        m_speed = level * row.speedGrowth + row.baseSpeed;
    }
    m_dodge = m_baseDodge = row.dodge;
    m_hit = m_baseHit = row.hit;
    m_antiCriticalWeight = m_baseAntiCriticalWeight = row.antiCriticalWeight;
    m_criticalWeight = m_baseCriticalWeight = row.criticalWeight;
    m_normalAttackWeight = row.normalAttackWeight;
    m_skillWeight = m_baseSkillWeight = row.skillWeight;
    m_criticalDamageFactor = m_baseCriticalDamageFactor = row.criticalDamageFactor;
    m_penetration = row.penetration;
    m_penetrationResist = row.penetrationResist;
    // Copied before the stars count, so the base values hold only row, level and awakening.
    m_baseAttack = m_attack;
    m_baseArmor = m_armor;
    m_baseMaxHp = m_maxHp;
    m_baseSpeed = m_speed;

    const HeroStarTableData* stars = HeroStarTableData::getById(star);
    const int growth = growthClass(row.rarity, row.heroType);
    // A star without a row, or a growth class below 2, still gets 1 on each of the four
    // attributes.
    const std::array<int, 4> bonus = stars && growth >= 2 ? stars->bonus[growth] : std::array{1, 1, 1, 1};
    countOn(m_attack, bonus[0]);
    countOn(m_armor, bonus[1]);
    countOn(m_maxHp, bonus[2]);
    m_speed += bonus[3];
    // Only now is the maximum with its star bonus known, so the fighter starts with full hit
    // points.
    m_hp = m_maxHp;
    // Beasts and bosses come without a hero and end here; m_showHeroId is then left as it was.
    if (!hero) return;
    hero->addHeroQianZhiPVPAttr(*this);
    m_showHeroId = hero->info.itemId;
}

void PVPFightAttr::setAttackArmorHpSpeedHeroStar(int attack, int armor, int hp, float speed, int star, int penetration,
                                                 int penetrationResist) {
    m_attack = attack;
    m_armor = armor;
    m_hp = m_maxHp = hp;
    m_speed = speed;
    m_star = star;
    m_penetration = penetration;
    m_penetrationResist = penetrationResist;
}

// Overrides ratios by position, so the order of the members below is part of the contract. 1500
// sets 1.5; 0 or less leaves the member alone, which means that a ratio cannot be set to 0 this
// way.
void PVPFightAttr::setFightInVal(const int (&thousandths)[8]) {
    float* const members[] = {
        &m_skillRate,           &m_dodge, &m_hit, &m_antiCriticalWeight, &m_criticalWeight, &m_normalAttackWeight, &m_skillWeight,
        &m_criticalDamageFactor};
    for (int i = 0; i < 8; ++i)
        if (thousandths[i] > 0) *members[i] = thousandths[i] / 1000.f;
}

// ================================================================ Beasts and bosses

bool PVPFightAttr::initSS(int beastKind, int index, int level) {
    // The index is tested inside the search, so a row of the right kind with too short a list of
    // heroes is passed over. When nothing fits, the answer is false and the fighter is untouched.
    const auto* beast = firstWhere<SSTableData>(
        [&](const SSTableData& row) { return row.kind == beastKind && index >= 0 && index < int(row.heroes.size()); });
    const HeroTableData* row = beast ? HeroTableData::getById(beast->heroes[index]) : nullptr;
    if (!row) return false;
    initPVPDataFromHeroTableData(*row, level, 0, 1, nullptr);
    // The level doubles as the id of the difficulty. At 150 percent an attack of 200 becomes 300.
    // Both penetrations drop to 0, but only if there is such a row; otherwise those of the hero's
    // row stay.
    if (const SSNanDuTableData* difficulty = SSNanDuTableData::getById(level)) {
        const auto scaled = [factor = difficulty->percent / 100.f](float value) { return toInt(value * factor); };
        setAttackArmorHpSpeedHeroStar(scaled(m_attack), scaled(m_armor), scaled(int(m_hp)), scaled(m_speed), m_star, 0, 0);
    }
    return true;
}

// A boss like the others, with a fixed hero behind it.
void PVPFightAttr::initMoshen(int level, int shownLevel, int64_t maxHp, int64_t hp) {
    initCrossMonster(150000, level, shownLevel, maxHp, hp);
}

// The first level makes the attributes grow, the shown one only replaces m_level afterwards. Level
// and hit points must be written after the row is read, since that step sets them too. Without a
// row the error is logged, and these three are set all the same.
void PVPFightAttr::initCrossMonster(int heroId, int level, int shownLevel, int64_t maxHp, int64_t hp) {
    if (const HeroTableData* row = HeroTableData::getById(heroId)) initPVPDataFromHeroTableData(*row, level, 0, 1, nullptr);
    else logError("model", "no hero %d for a boss", heroId);
    m_maxHp = maxHp;
    m_hp = hp;
    m_level = shownLevel;
}

bool PVPFightAttr::initHeroStory(int level, int otherLevel, int64_t maxHp, int64_t hp, float a, float b) {
    const float hpFactor = CMakeConfigInt::GetValueToFloat("herostory_hp_factor"),
                attack = CMakeConfigInt::GetValueToFloat("herostory_attack_factor");
    const float armor = CMakeConfigInt::GetValueToFloat("herostory_armor_factor"),
                speed = CMakeConfigInt::GetValueToFloat("herostory_attack_speed_factor");
    // Tested before any member is written, so a refusal leaves the fighter as he was.
    if (hpFactor < 0 || attack < 0 || armor < 0 || speed < 0) return false;
    // Only the distance between the levels matters: 30 and 42 give 12 either way round. The
    // difference is taken in double, so it cannot overflow. If no row is found, a default one
    // takes its place.
    const auto* found = firstAbove(&HeroStoryFightFactorTableData::id, toInt(std::abs(double(level) - otherLevel)));
    const HeroStoryFightFactorTableData more = found ? *found : HeroStoryFightFactorTableData();
    // Both are shares on top of 1: 0.1 and 0.2 make 1.3. At level 50 and 4 attack a level that is
    // 50 * 4 * 1.3 = 260; what the row adds is not multiplied.
    const float factor = a + 1 + b;
    m_attack = toInt(level * attack * factor + more.attack);
    m_armor = toInt(level * armor * factor + more.armor);
    m_speed = level * speed * factor + more.speed;
    m_hp = hp;
    m_maxHp = maxHp;
    return true;
}

// The casts keep only the low bits, so the level has to fit into 8 bits and the hit points into
// 32. The speed is that of getSpeed, not the bare member.
PvpFightHeroInfo PVPFightAttr::initHeroInfo() const {
    return {.heroId = m_heroId,
            .level = uint8_t(m_level),
            .curHp = uint32_t(m_hp),
            .maxHp = uint32_t(m_maxHp),
            .petId = m_petId,
            .jueXingLevel = m_jueXingLevel,
            .petSkills = m_petSkills,
            .flyUpSkills = m_flyUpSkills,
            .fightHeroId = m_showHeroId,
            .speed = getSpeed()};
}

// ================================================================ Special bonuses, which count in thousandths

void PVPFightAttr::addFightFlag() {
    // Turns a gathered bonus into an amount and records it under the same key; a key that was
    // never gathered records 0. With 50 thousandths and an attack of 2000 the record is 100.
    const auto share = [this](int key, double value, float unit) {
        const auto found = m_specialAttr.find(key);
        const double product = found == m_specialAttr.end() ? 0 : found->second * value;
        return m_specialAddition[key] = toInt(float(product) / unit);
    };
    // Attack, armor and speed are only recorded here; the members themselves do not change.
    share(4, m_attack, 1000);
    share(5, m_armor, 1000);
    share(6, m_speed, 1000);
    share(8, 1, 1);    // thousandths: see getHitPercent
    share(9, 1, 1);
    // These two are brought from thousandths to hundredths, so 30 is recorded as 3.
    share(10, 1, 10);
    share(11, 1, 10);
    // Hit points are recorded and also added at once. The share is measured on m_hp as it stands
    // before the refill below, so a second call would add a further share on top of the first.
    countOn(m_maxHp, share(7, double(m_hp), 1000));
    m_hp = m_maxHp;
}

// Like the two methods below, this only gathers into m_specialAttr. addFightFlag turns the sums
// into amounts, so whatever is gathered after it has no part in them.
void PVPFightAttr::addZhanQiBuff(const std::map<int, int>& special) {
    for (auto [key, value] : special) countOn(m_specialAttr[key], value);
}

void PVPFightAttr::addTreasureBuff(int buffId) {
    if (const TreasureBuffTableData* row = TreasureBuffTableData::getById(buffId))
        countOn(m_specialAttr[row->kind], TreasureAssist::getTreasureBuffValue(buffId));
}

// Every fifth awakening counts, and the last.
void PVPFightAttr::addShenBingBuff(const ShenBing& weapon) {
    // Level 12 of a weapon that can reach 20 counts the rows 5, 10 and 12. Level 15 counts 5, 10
    // and 15; the last is not added twice, because the final step is for levels that are no
    // multiple of five.
    const int id = weapon.info.itemId, level = weapon.info.jueXingLevel;
    const auto add = [&](int at) {
        if (const auto* row = ShenBingUtils::GetShenBingJueXingTableData(id, at))
            for (auto [key, value] : row->buffs) addFraction(m_specialAttr[key], value);
    };
    const int top = std::min(level, ShenBingUtils::GetShenBingMaxJueXingLevel(id));
    for (int at = 5; at <= top; at += 5) add(at);
    if (level % 5) add(level);
}

// ================================================================ What he wears and owns

// The main attribute of a mount grows with its level: shares of what its rider has, but points of speed.
static void addMainAttribute(PVPFightAttr& rider, const FlagTableData& mount) {
    // A value of 0.1 adds 200 to an attack of 2000.
    const auto raise = [&](auto& member) { addFraction(member, float(member) * mount.value); };
    switch (mount.type) {
        case 1: raise(rider.m_maxHp); break;
        case 2: raise(rider.m_attack); break;
        case 9: rider.m_speed += mount.value; break;
        case 10: raise(rider.m_armor); break;
    }
}

// The extra one grows with its rank.
static void addExtraAttribute(PVPFightAttr& rider, const ROLE_ITEM_INFO& mount) {
    const FuShuXingTableData* extra = FuShuXingTableData::getById(mount.mountAttribute);
    const int rank = RoleAssist::GetJieLvByExp(mount.mountRankExp);
    // The rank is an index into the values, so an unknown attribute or a rank outside the list
    // adds nothing.
    if (!extra || rank < 0 || rank >= int(extra->values.size())) return;
    const float value = extra->values[rank];
    // Here the value is a flat amount, not a share. It goes into the member and also into a record
    // of its own, which keeps the mount's part apart.
    const auto raise = [value](auto& member, auto& record) {
        addFraction(member, value);
        addFraction(record, value);
    };
    switch (extra->id) {
        case 1: raise(rider.m_maxHp, rider.m_flagHp); break;
        case 2: raise(rider.m_attack, rider.m_flagAttack); break;
        // Percent of the present ratio: a value of 5 turns 0.8 into 0.84. What was added before is
        // raised as well, what comes later is not, so the place of this step among the others
        // matters.
        case 3: rider.m_hit *= 1 + value / 100; break;
        case 4: rider.m_dodge *= 1 + value / 100; break;
        case 5: rider.m_skillWeight *= 1 + value / 100; break;
        case 8: rider.m_criticalWeight *= 1 + value / 100; break;
        case 9: raise(rider.m_speed, rider.m_flagSpeed); break;
        case 10: raise(rider.m_armor, rider.m_flagArmor); break;
    }
}

// The main attribute goes first, because it is a share of what is there. With 1000 attack, a share
// of 0.1 and 50 extra the result is 1150; the other way round it would be 1155. Without a mount
// only the hit points are filled up.
void PVPFightAttr::addFightFlagAddition(const Flag* mount) {
    if (mount && mount->row) addMainAttribute(*this, *mount->row);
    if (mount) addExtraAttribute(*this, mount->info);
    m_hp = m_maxHp;
}

// Awakening and forging give points independently: if one has no row, the other still counts.
void PVPFightAttr::shenBingBuffAddFightPoint(const ShenBing& weapon) {
    if (const auto* awakening = ShenBingUtils::GetShenBingJueXingTableData(weapon.info.itemId, weapon.info.jueXingLevel))
        m_extraFightPoint += awakening->fightPoint;
    int forging = 0;
    if (ShenBingForgingAssist::GetShamFight(weapon.info.itemId, weapon.info.forgingStage, forging) && forging > 0)
        m_extraFightPoint += forging;
}

void PVPFightAttr::setHurtDiscountAttr(const ShenBing& weapon) {
    float discount = 0;
    ShenBingForgingAssist::GetDiscountHurt(weapon.info.itemId, weapon.info.forgingStage, discount);
    // Nothing or more than the whole is ignored and leaves the former discount; the rest is capped
    // at one half. So 0.3 stays 0.3, 0.8 becomes 0.5, and 1.2 changes nothing.
    if (discount > 0.00001f && discount < 1.00001f) m_hurtDiscount = std::min(discount, 0.5f);
}

void PVPFightAttr::addSuitAddition(const std::vector<SuitProperty>& bonuses) {
    // In the order of the kinds 4 to 8, as the kind less 4 is the index. Other kinds are passed
    // over.
    float* const members[] = {&m_criticalWeight, &m_skillWeight, &m_dodge, &m_hit, &m_criticalDamageFactor};
    for (auto [kind, value] : bonuses)
        if (kind >= 4 && kind <= 8) *members[kind - 4] += value;
}

void PVPFightAttr::addDoubleDutchAddition(PropertyType kind, int value) {
    // The units are finer than in addZhuangBeiSpecial, though the kinds are the same: 20 adds 2 to
    // a weight and 0.02 to hit or dodge.
    switch (kind) {
        case 4: m_criticalWeight += value / 10.f; break;
        case 5: m_dodge += value / 1000.f; break;
        case 6: m_hit += value / 1000.f; break;
        case 7: m_skillWeight += value / 10.f; break;
    }
}

void PVPFightAttr::addZhuangBeiSpecial(PropertyType kind, int value) {
    // Here 20 adds a full 20 to a weight and 0.2 to hit or dodge, so the two methods cannot stand
    // in for each other.
    switch (kind) {
        case 4: m_criticalWeight += float(value); break;
        case 5: m_dodge += value / 100.f; break;
        case 6: m_hit += value / 100.f; break;
        case 7: m_skillWeight += float(value); break;
    }
}

// Raises the maximum of the hit points but not m_hp, as do the statues, treasures and the step by
// level and refinement below. m_hp catches up when addFightFlagAddition or addFightFlag fills it.
void PVPFightAttr::addItemFightAttr(const ItemFightAttr& items) {
    addFraction(m_attack, items.attack);
    addFraction(m_armor, items.armor);
    addFraction(m_speed, items.speed);
    addFraction(m_maxHp, items.hp);
}

void PVPFightAttr::addMasterShenXiangAddition(const std::vector<protocol::MasterShenXiangInfo>& statues) {
    for (const protocol::MasterShenXiangInfo& statue : statues) {
        if (!statue.open) continue;
        // Bound by position, so the order of the names must follow that of the fields in the
        // result.
        const auto [attack, armor, hp, speed, critical, skill, dodge, hit] =
            RoleAssist::getShenXiangSprcialAdditionAttr(statue.id, statue.exp);
        addFraction(m_attack, attack);
        addFraction(m_armor, armor);
        addFraction(m_maxHp, hp);
        m_speed += speed;
        m_criticalWeight += critical;
        m_skillWeight += skill;
        m_dodge += dodge;
        m_hit += hit;
    }
}

void PVPFightAttr::addTreasureAddition(int treasureId, int level) {
    TreasureAddAttr add;
    if (!TreasureAssist::getTreasureAdditionValue(treasureId, level, add)) return;
    // Drops rounding dust around 0 but lets negative ratios through, whereas the whole numbers
    // below are cut off at 0.
    const auto real = [](float value) { return std::abs(value) <= 0.000001f ? 0 : value; };
    countOn(m_attack, std::max(add.attack, 0));
    countOn(m_armor, std::max(add.armor, 0));
    countOn(m_maxHp, std::max(add.hp, 0));
    m_speed += std::max(add.speed, 0);
    m_criticalWeight += real(add.critical);
    m_dodge += real(add.dodge);
    m_hit += real(add.hit);
    m_skillWeight += real(add.skill);
    countOn(m_penetration, std::max(add.penetration, 0));
    countOn(m_penetrationResist, std::max(add.penetrationResist, 0));
}

void PVPFightAttr::addShenQiAddtion(int level, int refineLevel) {
    const ShenQiLevelTableData* row = ShenQiLevelTableData::getById(level);
    const ShenQiJingLianTableData* refined = ShenQiJingLianTableData::getById(refineLevel);
    // Both rows are needed, as each amount is the product of the two: 300 attack at a refinement
    // of 1.2 gives 360. If either is missing, nothing is added at all.
    if (!row || !refined) return;
    countOn(m_attack, toInt(row->attack * refined->attack));
    countOn(m_armor, toInt(row->armor * refined->armor));
    addFraction(m_maxHp, row->hp * refined->hp);
    m_speed += row->speed * refined->speed;
}

void PVPFightAttr::addPetSkill(const Pet& pet) {
    m_petId = pet.info.itemId;
    // Without a pet the skills stay as they were.
    if (m_petId > 0) m_petSkills = pet.info.petSkills.skills;
}

void PVPFightAttr::SetFifthTowerPet(int id) {
    const PvpFifthTowerPetTableData* row = PvpFifthTowerPetTableData::getById(id);
    if (!row) return;
    m_petId = row->petId;
    // A row without skills changes the pet but keeps the skills already there; otherwise they are
    // replaced as a whole.
    if (row->skills.empty()) return;
    m_petSkills.clear();
    for (const FifthPetSkill& skill : row->skills) m_petSkills.push_back({.skillId = skill.skillId, .level = skill.level});
}

void PVPFightAttr::addLasting(PVPFightBuff_Type kind, float value) {
    // The first buff of a kind stays: after 0.2 a second call with 0.3 changes nothing.
    m_buffs.try_emplace(kind, PVPFightBuff{.kind = kind, .value = value});
}

void PVPFightAttr::addMoshenGUWU(float value) { addLasting(BuffInspired, value); }

// The keys are kinds of buffs kept as ints, as getSSBuffMap makes them.
void PVPFightAttr::addSS(const std::map<int, float>& buffs) {
    for (auto [kind, value] : buffs) addLasting(PVPFightBuff_Type(kind), value);
}
