/*
 * Answers what follows from one hero card: its fight values, the variants it has been, and the
 * bonuses it draws from partners, suits, portraits, titles and the soul of equipment. The card
 * holds only unique ids of what it wears, and worn() looks them up in the bag, so without a bag or
 * an id there is nothing worn. The sums gathered here are raw; getPvpFightAttr and its steps turn
 * them into a fighter. Those of portraits, titles and equipment souls belong to the player and are
 * the same for each of his cards.
 */
#include "Classes/public/Hero.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipSoul.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/TowerRules.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/HeroClass.h"
#include "Classes/public/names/ItemType.h"
#include "base/Whole.h"

#include <numeric>

// Each of these four builds the whole fighter anew, helpers included. Whoever needs several values
// should call getPvpFightAttr once and read them from it.
int Hero::getAttack() const { return getPvpFightAttr().getAttack(); }
int Hero::getArmor() const { return getPvpFightAttr().getArmor(); }
int Hero::getSpeed() const { return toInt(getPvpFightAttr().getSpeed()); }
int Hero::getHp() const { return int(getPvpFightAttr().m_maxHp); }

int Hero::getHeroFightPointWithoutEquip(bool pvp) const {
    PVPFightAttr bare;
    // Starts from the card's own row, while getPvpFightAttr prefers the rarest variant. Without a
    // row the empty fighter is rated.
    if (row) bare.initPVPDataFromHeroTableData(*row, info.level, info.heroStar, info.jueXingLevel, this);
    return RoleAssist::calculateFightPoint_Hero_By_PVPFightAttr(bare, pvp);
}

int Hero::getHeroFightPointWithEquip_SS(const std::vector<int>& beastExp) const {
    return RoleAssist::calculateFightPoint_Hero_With_SSBuff(*this, beastExp);
}

bool Hero::inLineup() const { return info.fightPos != 0; }
bool Hero::inRelation() const { return info.relationSlot > 0; }

template<class T> T* Hero::worn(int64_t uuid) const { return bag && uuid ? bag->find<T>(uuid) : nullptr; }
// The body of worn() stands only in this file, so other files can use it just for the types listed
// here. A new type needs its own line.
template Equip* Hero::worn(int64_t) const;
template FlyUpSkill* Hero::worn(int64_t) const;
template FuWen* Hero::worn(int64_t) const;
template Gem* Hero::worn(int64_t) const;
template Pet* Hero::worn(int64_t) const;
template ShenBing* Hero::worn(int64_t) const;
template Treasure* Hero::worn(int64_t) const;

// ================================================================ Variants

int Hero::getMaxQianZhiHeroId() const {
    const HeroTableData* best = nullptr;
    // Of equally rare variants the first in the list stays, since only a rarer one replaces it.
    // Ids without a row are passed over.
    for (int id : info.qianZhi.ids)
        if (const HeroTableData* variant = HeroTableData::getById(id); variant && (!best || variant->rarity > best->rarity))
            best = variant;
    return best ? best->id : 0;
}

int Hero::getHeroZiZhi() const {
    // Level 1 adds nothing and each level above it one step; level 0 takes one step away. The sum
    // is kept in 64 bits until toInt.
    int64_t sum = CMakeConfigInt::GetValueToInt("hero_ziZhi_add_by_jueXing_level") * (int64_t(info.jueXingLevel) - 1);
    for (int id : info.qianZhi.ids)
        if (const HeroTableData* variant = HeroTableData::getById(id)) sum += variant->aptitude;
    return toInt(sum);
}

int Hero::getQianZhiHeroZhuHunLevel(int heroId) const {
    const auto& [ids, levels] = info.qianZhi;
    const size_t at = size_t(std::ranges::find(ids, heroId) - ids.begin());
    // The levels run beside the ids and may be fewer; a missing entry counts as level 0, as does
    // an unknown hero.
    return at < ids.size() && at < levels.size() ? levels[at] : 0;
}

void Hero::setQianZhiHeroZhuHunLevel(int heroId, int level) {
    auto& [ids, levels] = info.qianZhi;
    for (size_t i = 0; i < ids.size(); ++i) {
        // The loop runs on after a match, so an id listed twice gets the level in both places. An
        // id that is not listed changes nothing.
        if (ids[i] != heroId) continue;
        if (levels.size() <= i) levels.resize(i + 1);
        levels[i] = level;
    }
}

const std::set<int>& Hero::getDifferentQualityHeros(int heroId) {
    static TableCache<std::map<int, std::set<int>>> linked([](auto& map) {
        for (auto [id, row] : HeroTableData::dataMap) {
            // The links go both ways but only one step: if 12 and 13 have base 10, each of them
            // finds 10, and 10 finds both, but 12 does not find 13.
            if (row->baseHero <= 0) continue;
            map[id].insert(row->baseHero);
            map[row->baseHero].insert(id);
        }
    });
    // The result is a reference, so the empty set has to outlive the call.
    static const std::set<int> none;
    const auto found = linked->find(heroId);
    return found == linked->end() ? none : found->second;
}

bool Hero::canTransform() const { return row && info.level >= row->transformLevel; }

// What battles against computer enemies get from soul forging, from the job, from the line-up and from the drill ground.
void Hero::getPVEAttaributeQianZiAdd(float& a, float& b, float& c) const {
    // Gathered apart from the arguments, which an early return must not touch. At the end the sums
    // replace what the arguments held.
    float speed = 0, range = 0, damage = 0;
    const auto add = [&](const std::vector<HeroAttrStu>& bonuses, int speedKind, int rangeKind, int damageKind) {
        for (auto [kind, value] : bonuses) {
            if (kind == speedKind) speed += value;
            if (kind == rangeKind) range += value;
            if (kind == damageKind) damage += value;
        }
    };
    for (int id : info.qianZhi.ids) {
        if (const HeroTableData* variant = HeroTableData::getById(id)) {
            // A stored level above the number of steps would read past the list, so it is cut.
            const int forged = std::min(getQianZhiHeroZhuHunLevel(id), int(variant->soulForging.size()));
            for (int i = 0; i < forged; ++i)
                if (const auto* step = HeroZhuHunTableData::getById(variant->soulForging[i])) add(step->attributes, 10, 11, 12);
        }
        const HeroJobTableData* job = HeroJobTableData::getById(id);
        if (!job) return;
        speed += job->variantSpeed;
        range += job->variantRange;
        damage += job->variantDamage;
    }
    // On top of the shares of each variant come those of the rarest one's job, which use other
    // columns of the same table.
    const HeroJobTableData* job = HeroJobTableData::getById(getMaxQianZhiHeroId());
    if (!job) return;
    speed += job->speed;
    range += job->range;
    damage += job->damage + 1;
    if (row && bag) {
        LineupKinds lineup;
        for (const auto& [uuid, hero] : bag->heroes)
            if (hero->inLineup() && hero->row) lineup.add(hero->row->rarity, hero->row->heroType);
        // Here 5, 4 and 6 stand for speed, range and damage; soul forging uses 10, 11 and 12 for
        // them.
        for (const auto* bonus : lineup.bonusesFor(row->rarity)) add(bonus->pveBonuses, 5, 4, 6);
    }
    a = speed;
    b = range;
    c = damage;
    addTowerGains(row ? row->battleClass : 0, a, b, c);
}

// ================================================================ What it gets from others

std::vector<RelationTableData*> Hero::getRelation() const {
    std::vector<RelationTableData*> active;
    const std::vector<RelationTableData*>& own = relationsOf(info.itemId);
    // A hero who himself helps in a slot has no active relations.
    if (inRelation() || !row || !bag || own.empty()) return active;

    // Holds item ids, so two cards of one hero count as one partner.
    std::set<int> partners;
    for (const auto& [uuid, hero] : bag->heroes)
        if (hero != this && (hero->inLineup() || hero->inRelation())) partners.insert(hero->info.itemId);
    // Relations through the weapon, too, need at least one other hero placed.
    if (partners.empty()) return active;

    const ShenBing* weapon = worn<ShenBing>(shenBing);
    const auto here = [&](int id) {    // one of those named is enough
        const ItemTableData* item = ItemTableData::getById(id);
        return item && ((item->type == ItemType::Hero && partners.contains(id)) ||
                        (item->type == ItemType::DivineWeapon && weapon && weapon->info.itemId == id));
    };
    for (RelationTableData* relation : own)
        if (info.level >= relation->level && std::ranges::any_of(relation->partners, here)) active.push_back(relation);
    return active;
}

std::vector<SuitProperty> Hero::getSuitAddition() const {
    std::map<int, int> pieces;
    for (int64_t uuid : equips)
        if (const Equip* equip = worn<Equip>(uuid); equip && equip->row && equip->row->suit) ++pieces[equip->row->suit];

    std::vector<SuitProperty> sums(9);
    for (int kind = 0; kind < 9; ++kind) sums[kind].kind = kind;
    for (auto [suit, count] : pieces) {
        const SuitTableData* row = SuitTableData::getById(suit);
        // The tiers add up: with three pieces, need 4 is skipped, 3 adds bonuses[1] and 2 adds
        // bonuses[0].
        for (int need = 4; row && need >= 2; --need) {
            if (count < need) continue;
            for (auto [kind, value] : row->bonuses[need - 2])
                if (unsigned(kind) < sums.size()) sums[kind].value += value;
        }
    }
    return sums;
}

std::set<int> Hero::getSuitTypeByHeroType(int heroType) {
    if (heroType == HeroClass::Magician || heroType == HeroClass::Warlock) return {0, 2, 5, 7, 9, 11, 13, 15};
    if (heroType == HeroClass::Archer || heroType == HeroClass::Warrior) return {1, 3, 4, 6, 8, 10, 12, 14};
    return {};
}

std::map<int, float> Hero::getHeadAddAttr() {
    const auto& heads = role<RoleAppearance>().unlockedHeads;
    std::map<int, float> sums;
    // Made a set so that a portrait listed twice counts once.
    for (int id : std::set<int>(heads.begin(), heads.end()))
        if (const RoleHeadTableData* head = RoleHeadTableData::getById(id))
            for (auto [code, value] : head->unlockAttrs) sums[code] += value;
    return sums;
}

std::map<int, float> Hero::getChengHaoAddAttr() {
    std::set<int> titles;
    for (const RoleHeadFrameInfo& title : role<RoleAppearance>().titles) titles.insert(title.frameId);
    std::map<int, float> sums;
    for (int id : titles)
        if (const ChengHaoTableData* title = ChengHaoTableData::getById(id))
            for (auto [code, value] : title->bonuses) sums[code] += value;
    return sums;
}

// ================================================================ The soul of equipment

bool Hero::isTipsOpened(int slot) { return slot > 3 || (slot >= 0 && role<RoleEquipment>().weaponSoulOpen[soulEntryOf(slot)]); }

bool Hero::isSuperWeaponCollectOpened() { return role<RoleEquipment>().superWeaponCollectOpen; }

// For each slot the last rows count that are reached: one by the number of suit pieces, one by their promotion.
int Hero::GetEquipSoulValueByType(SoulAttr attribute) {
    if (EquipSoulTableData::dataMap.empty()) return 0;
    const Role& player = *Role::self();
    const SoulPieces pieces[soulKinds] = {{player.bag, 0}, {player.bag, 1}, {player.bag, 2}, {player.bag, 3}};
    // The variable last hands the level of the latest reached row of part 0 to the rows behind it,
    // so the order of the table matters.
    int byCount[4] = {}, byPromotion[4] = {}, last = 0;
    for (auto [id, row] : EquipSoulTableData::dataMap) {
        const int slot = row->slot;
        if (row->attribute != attribute || unsigned(slot) > 3 || !isTipsOpened(slot)) continue;
        if (!pieces[slot].reach(*row, player.GetRoleValue(ROLE_ATTR_VALUES{RV_WEAPON_SOUL + slot}), last)) continue;
        (row->part == 0 ? byCount : byPromotion)[slot] = row->value;
        if (row->part == 0) last = row->level;
    }
    // Up to eight values add up, two for each slot.
    return std::accumulate(byCount, byCount + 4, std::accumulate(byPromotion, byPromotion + 4, 0));
}
