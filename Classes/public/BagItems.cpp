/*
 * Binds bag items to their table rows and holds the arithmetic of raising them. Mounts and books
 * share one pattern: new experience joins what is saved, levels are paid from the sum, and the
 * rest is saved or, at the last level, given back to the caller. A mount's level follows from its
 * item id, so rising changes the id; a book keeps its level in info.
 */
#include "Classes/public/BagItems.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "base/CountOn.h"
#include "base/Whole.h"

// The row is null when the table lacks the id, which is why the methods below test it before use.
template<class T>
ItemOf<T>::ItemOf(const ROLE_ITEM_INFO& info, RoleItemsAttr* bag) : Item(info, bag), row(T::getById(info.itemId)) {}
// Both halves must change together, or row would still describe the former id.
template<class T> void ItemOf<T>::resetStaticData(int id) {
    Item::resetStaticData(id);
    row = T::getById(id);
}
// The template bodies are visible only in this source file, so each table type used with ItemOf
// needs a line here to link.
template class ItemOf<DoubleDutchTableData>;
template class ItemOf<EquipTableData>;
template class ItemOf<FlagTableData>;
template class ItemOf<FuWenTableData>;
template class ItemOf<GemTableData>;
template class ItemOf<GiftBagTableData>;
template class ItemOf<HeroTableData>;
template class ItemOf<JewelTableData>;
template class ItemOf<PetTableData>;
template class ItemOf<PieceTableData>;
template class ItemOf<PropStoneTableData>;
template class ItemOf<PvpFlyUpSkillTableData>;
template class ItemOf<QianZhiTableData>;
template class ItemOf<ShenBingTableData>;
template class ItemOf<TreasureTableData>;

float zijinshiOfQuality(int quality) {
    static constexpr float stones[] = {10, 50, 150, 500, 3000, 6240};
    // As unsigned, a negative quality becomes huge and fails the same test as one too high.
    // Quality 3 gives 500.
    return unsigned(quality) < std::size(stones) ? stones[quality] : 0;
}

GiftBag::GiftBag(const ROLE_ITEM_INFO& info, RoleItemsAttr* bag)
    : ItemOf(info, bag), choice(ItemBoxChooseTableData::getById(info.itemId)) {}

// ================================================================ Mounts

bool Flag::canUpLevel() const { return RoleAssist::getFlagStaticLevel(info.itemId) < 10; }

// Say level 3 costs 100, level 4 costs 150, and 20 are saved. Adding 200 makes 220; one level is
// paid, 120 are saved, and 0 is returned. A mount that reaches level 10 saves nothing and returns
// the rest.
int Flag::addExp(int exp) {
    if (!canUpLevel()) return exp;
    const int from = RoleAssist::getFlagStaticLevel(info.itemId);
    int level = from, left = plus(exp, info.exp);
    info.exp = 0;
    while (level <= 9 && left >= RoleAssist::getFlagLevelUpNeedExp(level)) left -= RoleAssist::getFlagLevelUpNeedExp(level++);
    // The new id is looked up from the old one and the number of levels gained, here level - from.
    // If there is none, the item keeps its id.
    if (const int id = RoleAssist::getFlagIdByStaticIdAndLevel(info.itemId, level - from)) resetStaticData(id);
    if (level > 9) return left;
    info.exp = left;
    return 0;
}

int Flag::getMaxNeedExp() const {
    if (!canUpLevel()) return 0;
    // Starts below zero by what is saved: with 50 saved and costs of 400 and 500 ahead, 850 are
    // needed.
    int need = -info.exp;
    for (int level = RoleAssist::getFlagStaticLevel(info.itemId); level <= 9; ++level)
        need += RoleAssist::getFlagLevelUpNeedExp(level);
    return need;
}

int Flag::addJieJIExp(int exp) {
    const int sum = info.mountRankExp = plus(info.mountRankExp, exp);
    // Past grade 14 the stored value is cut to the cost of all grades together, while sum keeps
    // the uncut value for the caller.
    if (RoleAssist::GetJieLvByExp(sum) > 14) {
        info.mountRankExp = 0;
        for (int id = 0; id < int(ZhuanLingTableData::dataMap.size()); ++id)
            if (const auto* rank = ZhuanLingTableData::getById(id)) info.mountRankExp += rank->exp;
    }
    if (row && row->promoted && info.mountRankExp >= RoleAssist::getFlagZhuanLingUpNeedExp(1)) resetStaticData(row->promoted);
    return sum;
}

bool Flag::hasZhuanLing() const { return RoleAssist::GetJieLvByExp(info.mountRankExp) >= 1; }

// First takes the cost of the earlier grades off exp, leaving the progress within the current one.
// Then it walks point by point and charges itemCount at each multiple of everyExp. In a grade of
// 10 points, with 2 items every 5, going from 3 to 10 takes 7 steps and costs 4 items; the next
// grade begins at 0. Past the last grade nothing more is charged.
int Flag::getDelItemByExp(int steps, int stage, int exp) {
    int id = stage + 1;
    for (auto [key, rank] : ZhuanLingTableData::dataMap)
        if (key < id) exp = std::max(exp - rank->exp, 0);
    const ZhuanLingTableData* rank = ZhuanLingTableData::getById(id);
    int items = 0;
    while (rank && steps-- > 0) {
        if (++exp != 0 && rank->everyExp && exp % rank->everyExp == 0) items += rank->itemCount;
        if (exp < rank->exp) continue;
        rank = ZhuanLingTableData::getById(++id);
        exp = 0;
    }
    return items;
}

// ================================================================ Profession books

int bookLevelCap(int color) {
    static constexpr int caps[] = {10, 10, 10, 15, 20, 25};
    return unsigned(color) < std::size(caps) ? caps[color] : 0;
}

int DoubleDutch::getAttack() const { return RoleAssist::getDoubleDutchSupplyAttr(info.itemId, info.level); }
bool DoubleDutch::inPalace() const { return info.bookInPalace != 0; }
bool DoubleDutch::canUpLevel() const { return row && info.level < bookLevelCap(row->colour); }

// Unlike a mount, a book pays the price listed under the level it is about to reach. At level 9 of
// 10, with 50 saved, 400 added and a price of 300, it reaches 10 and returns 150.
int DoubleDutch::addExp(int exp) {
    if (!canUpLevel()) return exp;
    const int cap = bookLevelCap(row->colour);
    int left = plus(exp, info.exp);
    info.exp = 0;
    while (info.level < cap) {
        const int need = RoleAssist::getDoubleDutchLevelUpNeedExp(info.level + 1, row->colour);
        if (left < need) break;
        left -= need;
        ++info.level;
    }
    if (info.level == cap) return left;
    info.exp = left;
    return 0;
}

int DoubleDutch::getEatenExp() const {
    if (!row) return info.exp;
    // Summed in 64 bits, as many levels could exceed an int before the final conversion.
    int64_t sum = int64_t(row->baseExp) + info.exp;
    for (int level = 1; level <= info.level; ++level) sum += RoleAssist::getDoubleDutchLevelUpNeedExp(level, row->colour);
    return toInt(double(sum));
}

// All that a full book holds, less what this one holds already; the base value cancels out. With a
// cap of 10, a price of 10 per level, level 4 and 5 saved, 55 remain. A colour out of range has
// cap 0, so the price array is not indexed with it.
int DoubleDutch::getExpMax() const {
    if (!row) return 0;
    int64_t sum = int64_t(row->baseExp) - getEatenExp();
    for (int level = 1; level <= bookLevelCap(row->colour); ++level)
        if (const auto* need = DoubleDutchLevelExpTableData::getById(level)) sum += need->exp[row->colour];
    return toInt(double(sum));
}

// ================================================================ Pets and gems

bool Pet::canUpLevel() const { return info.level > 0 && info.level < CMakeConfigInt::GetValueToInt("CONFIG_PET_LV_FULL"); }
// A level of 0 is refused, here as for pets.
bool Gem::canUpLevel() const { return info.level > 0 && info.level < CMakeConfigInt::GetValueToInt("CONFIG_GEM_LV_FULLL"); }

bool ItemPiece::isEnough() const { return row && info.count >= row->needed; }
bool hasEnoughPieces(const RoleItemsAttr& bag, std::initializer_list<int> itemTypes) {
    return std::ranges::any_of(bag.itemPieces, [&](const auto& piece) {
        return std::ranges::count(itemTypes, piece.second->itemRow->type) && piece.second->isEnough();
    });
}
