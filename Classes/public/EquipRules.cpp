/*
 * Answers what a piece would be worth after a change, what experience a material brings and what
 * comes back from it. Previews are made on copies, so neither the piece nor the hero asked about
 * is changed. Materials bring a fixed value by table plus a kept share of what was already spent
 * on them. Most functions answer 0 or null when a table row is missing, so callers needn't check
 * the rows first.
 */
#include "Classes/public/EquipRules.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "base/Format.h"
#include "base/Whole.h"

#include <algorithm>

// Of what was spent on a piece, so much serves again when it is eaten or forged.
static int64_t keptShareOf(int64_t spent) { return spent * 60 / 100; }

// ---- Its main value

int mainValueOf(const Equip& equip) {
    ItemFightAttr values = equip.getAttr();
    const float* value = equip.row ? values.of(equip.row->attribute) : nullptr;
    return value ? toInt(*value) : 0;
}

int mainValueAs(const Equip& equip, const ROLE_ITEM_INFO& changed) {
    // The bag goes along because jewels are looked up through it, and the sockets are copied
    // because they aren't part of the item's info. Without either the preview would lack the
    // jewels' values.
    Equip then(changed, equip.bag);
    std::ranges::copy(equip.jewels, then.jewels);
    return mainValueOf(then);
}

bool weakens(const Hero& hero, const Equip& equip, LineupBonuses& shared) {
    // An empty slot gives false, since any piece there replaces nothing. The slot is checked
    // against the array before it is used as an index.
    if (!equip.row || unsigned(equip.row->slot) >= std::size(hero.equips) || !hero.equips[equip.row->slot]) return false;
    Hero then = hero;
    then.equips[equip.row->slot] = equip.info.uuid;
    // Both heroes are measured by the same call with the same shared bonuses, so the difference
    // comes from the piece alone. Equal power doesn't count as weaker.
    const auto powerOf = [&](const Hero& wearer) {
        return RoleAssist::calculateFightPoint_Hero_By_PVPFightAttr(wearer.getPvpFightAttr(true, true, 0, 0, &shared), true);
    };
    return powerOf(then) < powerOf(hero);
}

// ---- Stars

const ItemStarTableData* starRowAt(const Equip& equip, int64_t starExp) {
    if (!equip.row || !equip.itemRow) return nullptr;
    return RoleAssist::getItemStarData(toInt(double(starExp)), equip.itemRow->quality, equip.row->equipGrade);
}

int starsAt(const Equip& equip, int64_t starExp) {
    const ItemStarTableData* row = starRowAt(equip, starExp);
    return row ? std::max(row->id, 0) : 0;
}

int expOfStar(const Equip& equip, int star) {
    if (!equip.row || !equip.itemRow) return 0;
    return RoleAssist::getItemStarQualityPinJieDataMap(star, equip.itemRow->quality, equip.row->equipGrade).exp;
}

int mostStarExp(const Equip& equip) {
    return equip.row && equip.itemRow ? RoleAssist::getItemMaxExpByQuality(equip.itemRow->quality, equip.row->equipGrade) : 0;
}

// Star stones have their own value. Other items count only if they have an equipment row: by
// quality, plus 60 percent of their star experience. Quality 4 with 500 gives 80 + 300 = 380.
int64_t starExpFrom(const Item& material) {
    static constexpr int ofQuality[] = {1, 1, 5, 20, 80, 320, 1280, 2560, 5120, 7680, 10240, 40960};
    const int itemId = material.info.itemId;
    if (itemId >= firstStarStone && itemId <= lastStarStone) return RoleAssist::getStrengthItemExp(itemId);
    if (!material.itemRow || !EquipTableData::getById(itemId)) return 0;
    // A negative quality becomes a huge number here and so fails the check of the range below.
    const size_t quality = size_t(material.itemRow->quality);
    return (quality < std::size(ofQuality) ? ofQuality[quality] : 0) + keptShareOf(material.info.starExp);
}

int64_t silverBackFrom(const Item& material) {
    // The cast sorts out what isn't equipment; such a material gives nothing back.
    const auto* equip = dynamic_cast<const Equip*>(&material);
    return equip ? equip->CalculateReturnGold() : 0;
}

// ---- Promotion

static const PromotionMaterial* listedFor(int itemId, int materialId) {
    const SuitPromotionTableData* row = SuitPromotionTableData::getById(itemId);
    if (!row) return nullptr;
    const auto listed = std::ranges::find(row->materials, materialId, &PromotionMaterial::itemId);
    return listed == row->materials.end() ? nullptr : &*listed;
}

bool promotesWith(int itemId, int materialId) { return listedFor(itemId, materialId); }

// A material that isn't listed for the item still brings 60 percent of its own promotion
// experience. Listed with 100 and having 50, it brings 130.
int64_t promotionExpFrom(int itemId, const ROLE_ITEM_INFO& material) {
    const PromotionMaterial* listed = listedFor(itemId, material.itemId);
    return (listed ? listed->exp : 0) + keptShareOf(material.exp);
}

int percentOf(const PromotionInfo* step, int attribute) {
    if (!step || unsigned(attribute) > 3) return 0;
    // Ordered by attribute number, with hp before speed, as in valueOf of Equip.cpp.
    const int percents[] = {step->attack, step->armor, step->hp, step->speed};
    return percents[attribute];
}

int64_t starExpBackFrom(const Item& material) {
    const auto* equip = dynamic_cast<const Equip*>(&material);
    return equip ? toInt64(equip->CalculateReturnXingshi()) : 0;
}

// Whole stones only; a remainder too small for another one is dropped.
int64_t starStonesFor(int64_t starExp) { return starExp / RoleAssist::getStrengthItemExp(returnedStarStone); }

// ---- Forging

const DuanZaoTableData* forgingOf(int itemId) {
    const DuanZaoTableData* row = DuanZaoTableData::getById(itemId);
    return row && EquipTableData::getById(row->result) && ItemTableData::getById(row->result) ? row : nullptr;
}

// Adds up the price of the levels below the given one, then keeps 60 percent: with 100 and 150 for
// levels 1 and 2, level 3 gives 150. The share is taken from the sum, so rounding happens once.
int64_t getMoneyBylv(int strengthClass, int level) {
    int64_t spent = 0;
    for (auto [key, row] : EquipLvTableData::dataMap)
        if (row->strengthClass == strengthClass && row->level < level) spent += row->money;
    return keptShareOf(spent);
}

// ---- Composing

const EquipQualityTableData* nextClassOf(int strengthClass) {
    const auto& classes = EquipQualityTableData::dataMap;
    // Class numbers have gaps, being quality times 100 plus grade, so the next one is searched for
    // and not counted: behind 503 may come 600.
    const auto next = classes.lower_bound(strengthClass + 1);
    return next == classes.end() ? nullptr : next->second;
}

// ---- Refining

RefiningMaterial refiningMaterial(int slot) {
    // Slots count from 0, the names of the settings from 1. A missing setting gives 0.
    return {CMakeConfigInt::GetValueToInt(format("CONFIG_JINGLIAN_ITEM_ID%d", slot + 1), 0),
            CMakeConfigInt::GetValueToInt(format("CONFIG_JINGLIAN_EXP_ITEM_%d", slot + 1), 0)};
}

// Refining begins above the qualities that can be forged, so from 6 on.
bool canBeRefined(const Equip& equip) { return equip.row && equip.itemRow && equip.itemRow->quality > bestForgeableQuality; }

int refineExpOfLevel(int level) {
    const ZhuangBeiXiuLianTableData* row = ZhuangBeiXiuLianTableData::getById(level);
    return row ? row->exp : 0;
}
