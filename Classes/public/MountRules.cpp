/*
 * Works out a mount's rank from its experience, what may be fed to it and what that feed is worth.
 * The rank isn't stored: it follows from mountRankExp, so previews need only add the experience to
 * come.
 */
#include "Classes/public/MountRules.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "base/CountOn.h"
#include "base/Whole.h"

bool hasRanks(const Flag& mount) { return (mount.row && mount.row->promoted != 0) || mount.hasZhuanLing(); }
int rankOf(const Flag& mount) { return rankAfter(mount, 0); }
int rankAfter(const Flag& mount, int exp) { return RoleAssist::GetJieLvByExp(plus(mount.info.mountRankExp, exp)); }

int expUpToRank(int rank) {
    double sum = 0;
    for (const auto [id, row] : ZhuanLingTableData::dataMap)
        if (id <= rank) sum += row->exp;
    return toInt(sum);
}

int grassFor(const Flag& mount, int exp) { return Flag::getDelItemByExp(exp, rankOf(mount), mount.info.mountRankExp); }

int grassToChangeAttribute(const Flag& mount) {
    const ZhuanLingTableData* rank = ZhuanLingTableData::getById(rankOf(mount));
    return rank && mount.info.mountAttribute != 0 ? rank->changeCost : 0;
}

bool isFodderForRank(const Flag& eater, const ROLE_ITEM_INFO& thing) {
    // Besides being a mount, it must not be the eater itself, stand in a fight position or fill a
    // relation slot.
    return FlagTableData::getById(thing.itemId) && thing.uuid != eater.info.uuid && thing.fightPos == 0 && thing.relationSlot < 1;
}

bool isFodderForLevel(const Flag& eater, const ROLE_ITEM_INFO& thing) {
    constexpr int anyType = 0;
    // The rank check goes first, since it proves that the row read in the next line exists.
    if (!eater.row || !isFodderForRank(eater, thing)) return false;
    const int type = FlagTableData::getById(thing.itemId)->type;
    return type == anyType || type == eater.row->type;
}

// Call it once for each chosen stack; the sums grow from call to call. With base 100, level
// experience 50, rank experience 20, a row level above 0 and a count of 2, a mount adds 150 to
// plain, 170 to full, 320 to forRank and 270 to onRankBar.
void FeedWorth::add(const ROLE_ITEM_INFO& material, int count) {
    constexpr int forMounts = 2;
    const auto raise = [](int& sum, double by) { sum = toInt(sum + by); };
    if (RoleAssist::isStrengthItem(material.itemId, forMounts)) {
        for (int* sum : {&plain, &full, &forRank, &onRankBar})
            raise(*sum, double(count) * RoleAssist::getStrengthItemExp(material.itemId));
    } else if (const FlagTableData* row = FlagTableData::getById(material.itemId)) {
        const double base = row->baseExp, level = material.exp, rank = material.mountRankExp;
        raise(plain, base + level);
        raise(full, base + level + rank);
        // A row whose level is 0 gives a rank nothing but the rank experience it has gathered.
        raise(forRank, rank + (row->level ? (base + level) * count : 0));
        raise(onRankBar, rank + (row->level ? base * count + level : 0));
    }
}
