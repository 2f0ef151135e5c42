/*
 * Looks up the next step of each way a divine weapon grows, matches weapons against what a step
 * uses up, and prices the weapon boxes. The lookups take the weapon's present counters as indexes
 * into its table rows and return null past the end, so callers can chain them. Spirit growth is
 * computed on a copy, leaving the weapon as it was. The box functions combine configured values
 * with the player's embers and the running discount.
 */
#include "Classes/public/WeaponRules.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HeroClass.h"

namespace weapons {

bool isBound(int itemId) {
    const ShenBingTableData* row = ShenBingTableData::getById(itemId);
    return row && row->bindingKind > boundToType;
}

// Level and jueXingLevel start at 1 and the other counters at 0, so any value above its start
// means there is something to undo.
bool canBeReborn(const ROLE_ITEM_INFO& w) {
    return w.level > 1 || w.starExp > 0 || w.jueXingLevel > 1 || w.forgingStar > 0 || w.forgingStage > 0;
}

// ================================================================ What comes next

// Stages count from 1.
static const ShenBingJieTableData* stageAt(const ShenBing& weapon, int stage) {
    // Stage 1 is entry 0 of the list; the bounds check must come before the subtraction is used as
    // an index.
    if (!weapon.row || stage < 1 || size_t(stage) > weapon.row->stages.size()) return nullptr;
    return ShenBingJieTableData::getById(weapon.row->stages[size_t(stage - 1)].rowId);
}

template<class List> static auto* entryAt(const List& list, int index) {
    return index >= 0 && size_t(index) < list.size() ? &list[size_t(index)] : nullptr;
}

const ShenBingJieTableData* stageOf(const ShenBing& weapon) { return stageAt(weapon, weapon.info.level); }
const ShenBingJieTableData* nextStageOf(const ShenBing& weapon) { return stageAt(weapon, weapon.info.level + 1); }

// The number of stars lit is also the index of the next: with 3 lit, entry 3 is the fourth. At 7
// it gives null even if the list were longer.
const ShenBingStarAttr* nextStarOf(const ShenBing& weapon) {
    const ShenBingJieTableData* stage = stageOf(weapon);
    return stage && weapon.info.starExp < starsOfStage ? entryAt(stage->stars, weapon.info.starExp) : nullptr;
}

const ShenBingJueXingTableData* awakeningOf(const ShenBing& weapon, int more) {
    return ShenBingUtils::GetShenBingJueXingTableData(weapon.info.itemId, weapon.info.jueXingLevel + more);
}

const ShenBingForgingTableData* nextForgingOf(const ShenBing& weapon) {
    return ShenBingForgingAssist::getTableDataByForgingLv(weapon.info.itemId, weapon.info.forgingStage + 1);
}

// The inscriptions stand in the row of the stage to come, so without a next stage there is none to
// light.
const LightInscriptionCost* nextInscriptionOf(const ShenBing& weapon) {
    const ShenBingForgingTableData* row = nextForgingOf(weapon);
    return row ? entryAt(row->inscriptions, weapon.info.forgingStar) : nullptr;
}

// ================================================================ Weapons that a step uses up

Need needOf(const ShenBingJieTableData& row) { return {row.weaponKind, row.weapon, row.weaponCount}; }
Need needOf(const rewardStu& need) { return {need.type, need.id, need.count}; }
// Only kind 2 asks for a binding kind; the other kinds pass on the id.
Need needOf(const ForgingShenBingCost& cost) { return {cost.kind, cost.kind == 2 ? cost.bindingKind : cost.id, cost.count}; }

// Kinds other than 1 and 2 accept any weapon, while kind 2 refuses an id without a row.
bool isWanted(int weaponId, const Need& need) {
    if (need.kind == 1) return weaponId == need.value;
    const ShenBingTableData* row = ShenBingTableData::getById(weaponId);
    return need.kind != 2 || (row && row->bindingKind == need.value);
}

// ================================================================ Spirits

int highestSpiritLevel() {
    const ShenBingLvTableData* highest = ShenBingLvTableData::dataMap.last();
    return highest ? highest->id : 0;
}

static int64_t expOfLevel(int level) {
    const ShenBingLvTableData* row = ShenBingLvTableData::getById(level);
    return row ? row->exp : 0;
}

// First finds how many whetstones reach the top. If the levels left need 500 and 700 and the
// spirit holds 100, 1100 are missing and 6 stones of 200 do it; a larger offer still takes 6.
// Below the top at least one is needed, even when the experience already suffices.
SpiritGrowth spiritAfter(const ShenBingInfoClient& spirit, int whetstones) {
    const int now = std::max(spirit.level, 0), top = highestSpiritLevel();
    int64_t missing = -int64_t(spirit.exp);
    for (int level = now; level < top; ++level) missing += expOfLevel(level);
    const int64_t toTop = now < top ? std::max<int64_t>((missing + whetstoneExp - 1) / whetstoneExp, 1) : 0;
    if (whetstones >= toTop) return {std::max(now, top), 0, int(toTop)};

    // Experience that just fills a level doesn't raise it yet.
    SpiritGrowth grown{now, 0, std::max(whetstones, 0)};
    // In the same example 2 stones make 500, which only fills the level; 3 make 700, which raises
    // it and leaves 200. Each level is paid for at its own price before the counter moves on.
    int64_t exp = spirit.exp + int64_t(grown.whetstones) * whetstoneExp;
    while (grown.level < top && exp > expOfLevel(grown.level)) exp -= expOfLevel(grown.level++);
    grown.exp = int(exp);
    return grown;
}

}    // namespace weapons

// ================================================================ Boxes

namespace weaponBox {

// Ten boxes on sale cost as much as eight; any other number pays in full. At 5 embers each that is
// 40, and with 12 held and 3 embers to an ingot the missing 28 cost 9 ingots, rounded down. The
// lower limit of 1 prevents a division by zero.
Price priceOf(int boxes, int64_t embersHeld, bool discount) {
    constexpr int tenForTheSale = 8;
    const int each = CMakeConfigInt::GetValueToInt("shenbingbox_needShenBingDianShu");
    const int embers = each * (boxes == ten && discount ? tenForTheSale : boxes);
    const int embersForIngot = std::max(CMakeConfigInt::GetValueToInt("shenbingbox_shenBingDianShuZuan"), 1);
    return {embers, int(std::max<int64_t>(embers - embersHeld, 0)) / embersForIngot};
}

Price priceNow(int boxes) {
    return priceOf(boxes, Role::self()->GetItemCountByItemId(weapons::ember),
                   Role::self()->activities.checkActivityOpenByType(EventType::WeaponDiscount));
}

bool canBeHopedFor(const HeroTableData& hero) {
    constexpr int highestCommon = 3;
    return hero.rarity > highestCommon && hero.heroType != HeroClass::Light && hero.heroType != HeroClass::Dark;
}

int scoreOfBox() { return CMakeConfigInt::GetValueToInt("shenBingScore_BoxGetScore", 0); }

// Stays between 1 and the cycle: with a cycle of 10, 9 opened leave 1, and 10 opened start again
// at 10.
int untilPrize(const char* cycleSetting, int opened) {
    const int cycle = std::max(CMakeConfigInt::GetValueToInt(cycleSetting), 1);
    return cycle - std::max(opened, 0) % cycle;
}

// Uses the price of the moment, so a running discount lowers the embers needed; ingots don't
// count.
bool isShenBingBoxTen() {
    return FunctionInterface::isFunctionOpened(Building::DivineWeapons, false) &&
           Role::self()->GetItemCountByItemId(weapons::ember) >= priceNow(ten).embers;
}

}    // namespace weaponBox
