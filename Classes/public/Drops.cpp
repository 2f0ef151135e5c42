// Rewards, things in the bag by their table id, and the levels of mounts.
#include "Classes/public/RoleAssist.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/names/DropKind.h"
#include "base/CountOn.h"

// ================================================================ What is given

// Currencies and resources are shown as an item. Stamina and endurance only go the other way: an item stands
// for them, but they show none.
static constexpr struct {
    // Read in both directions: getItemDataByDropType goes from kind to item, getDropTypeByItemId
    // from item to kind. A kind added here without a guard in the former is shown as its item at
    // once.
    DROP_TYPE dropType;
    int itemId;
} shownAs[] = {
    {DropKind::Experience, 15},      {DropKind::Silver, 16},
    {DropKind::GongXun, 180},        {DropKind::Ingots, 20},
    {DropKind::ContestCoins, 94},    {DropKind::HeroSouls, 14},
    {DropKind::GuildCoins, 150},     {DropKind::Merit, 900112},
    {DropKind::PeakCoins, 231},      {DropKind::Jade, 1944444},
    {DropKind::Luck, 1922222},       {DropKind::Prestige, 1960002},
    {DropKind::LadderCoins, 132},    {DropKind::QianZhiCoins, 2400100},
    {DropKind::RecruitLetters, 134}, {DropKind::Liveness, 135},
    {DropKind::Stamina, 19},         {DropKind::Endurance, 6010001},
    {DropKind::SkillStars, 181},
};

// Only the three item kinds use the id. For the others the kind alone decides, and one that the
// table doesn't list gives null, as stamina and endurance do before the table is searched.
ItemTableData* RoleAssist::getItemDataByDropType(DROP_TYPE type, int id) {
    if (type == DropKind::Item || type == DropKind::OtherItem1 || type == DropKind::OtherItem2) return ItemTableData::getById(id);
    if (type == DropKind::Stamina || type == DropKind::Endurance) return nullptr;
    for (const auto& pair : shownAs)
        if (pair.dropType == type) return ItemTableData::getById(pair.itemId);
    return nullptr;
}

// An item that stands for no currency is simply an item: 20 gives Ingots, 250 gives Item.
int RoleAssist::getDropTypeByItemId(int itemId) {
    for (const auto& pair : shownAs)
        if (pair.itemId == itemId) return pair.dropType;
    return DropKind::Item;
}

void RoleAssist::dropItemToRewardItem(const DROPITEM& drop, RewardItem& reward) {
    reward.kind = uint8_t(drop.type);
    reward.id = drop.id;
    reward.count = drop.count;
}

void RoleAssist::dropItemToDropRewardItem(const DROPITEM& drop, DropRewardItem& reward) {
    reward = {uint8_t(drop.type), drop.id, drop.count};
}

// A gift's fields change their meaning with its type. For an item, id and count are what they say;
// for all else the amount stands in id, so silver with id 5000 becomes id 0, count 5000. Type 0
// means stamina.
void RoleAssist::getRewardItemFromGiftData(const giftData& gift, RewardItem& reward) {
    reward.kind = uint8_t(gift.type ? gift.type : int(DropKind::Stamina));
    reward.id = gift.type == DropKind::Item ? gift.id : 0;
    reward.count = gift.type == DropKind::Item ? gift.count : gift.id;
}

// Flattens all groups of a drop into one list, so the result shows whatever the row names, not one
// outcome of it. The converter picks the reward struct to fill.
template<class R> static void rewardsOf(int dropId, std::vector<R>& out, void (*convert)(const DROPITEM&, R&)) {
    const DropTableData* row = DropTableData::getById(dropId);
    // Returns before the clearing, so an unknown drop leaves the caller's list as it was, while a
    // known one replaces it.
    if (!row) return;
    out.clear();
    for (const auto& group : row->groups)
        for (const DROPITEM& drop : group) convert(drop, out.emplace_back());
}
void RoleAssist::getRewardItemFromDropId(std::vector<RewardItem>& out, int dropId) {
    rewardsOf(dropId, out, dropItemToRewardItem);
}

// ================================================================ What the bag holds

void RoleAssist::getItemById(std::vector<Item*>& out, int itemId, const RoleItemsAttr& bag) {
    const std::vector<Item*>& found = bag.itemsOf(itemId);
    // Appends without clearing, so a caller can gather several item ids in one list.
    out.insert(out.end(), found.begin(), found.end());
}

// Counts all stacks of the item, those in use as well; getItemStandAloneCountByItemId leaves those
// out.
int RoleAssist::getItemCountByItemId(int itemId, const RoleItemsAttr& bag) {
    int count = 0;
    for (const Item* item : bag.itemsOf(itemId)) countOn(count, item->info.count);
    return count;
}

int RoleAssist::getItemStandAloneCountByItemId(int itemId, const RoleItemsAttr& bag) {
    int count = 0;
    for (const Item* item : bag.itemsOf(itemId)) {
        const ROLE_ITEM_INFO& info = item->info;
        // A piece counts only if it is free to be used up: in no fight position or relation slot,
        // without an owner, and with no child in the bag that hangs on it.
        if (!info.fightPos && !info.relationSlot && !info.ownerUuid && !bag.hasChild(info.uuid)) countOn(count, info.count);
    }
    return count;
}

// Three needs are checked, each by the stand-alone count, so worn pieces don't serve as material.
// A need of 0 is met even with an empty bag. Item 100 is the making stone.
bool RoleAssist::canMakeSuit(int equipId, const RoleItemsAttr& bag) {
    const EquipTableData* row = EquipTableData::getById(equipId);
    const auto has = [&](int itemId, int count) { return getItemStandAloneCountByItemId(itemId, bag) >= count; };
    return row && has(row->makeItem, row->makeCount) && has(100, row->stoneCount) && has(row->returnItem, row->returnCount);
}

// ================================================================ Mounts

static constexpr int flagTypes = 11;

// The rows of one type in the order of their next links. Place 0 holds null, so the first row
// stands at 1 and the chain can be indexed from there. An unknown type gives an empty list, and a
// type without a head too.
const std::vector<FlagTableData*>& RoleAssist::flagChain(int flagType) {
    static TableCache<std::array<std::vector<FlagTableData*>, flagTypes>> chains([](auto& chains) {
        std::set<int> followers;
        // A row that another one names as its next can't be the head of a chain. Last rows put 0
        // in this set as well.
        for (auto [id, row] : FlagTableData::dataMap) followers.insert(row->next);
        for (auto [id, head] : FlagTableData::dataMap) {
            if (id == 0 || followers.contains(id) || unsigned(head->type) >= flagTypes) continue;
            std::vector<FlagTableData*>& chain = chains[size_t(head->type)];
            chain.push_back(nullptr);
            // The search of the chain ends the walk when a row comes up again; without it, links
            // that form a ring would never end.
            for (FlagTableData* row = head; row && std::ranges::find(chain, row) == chain.end();
                 row = row->next ? FlagTableData::getById(row->next) : nullptr)
                chain.push_back(row);
        }
    });
    // Returned by reference, so it has to outlive the call.
    static const std::vector<FlagTableData*> none;
    return unsigned(flagType) < flagTypes ? (*chains)[size_t(flagType)] : none;
}

// One mount for each type. The map runs by rising unique id and try_emplace keeps the first, so
// the one with the lowest id counts. Mounts without a row are passed over.
std::map<int, int> RoleAssist::getUpFlags(const std::map<int64_t, Flag*>& flags) {
    std::map<int, int> byType;
    for (const auto& [uuid, flag] : flags)
        if (flag->row) byType.try_emplace(flag->row->type, flag->info.itemId);
    return byType;
}

// Several rows may share a type and level. The first match counts, unless the caller asks for the
// last and the level is 8 or more: at level 7 the flag changes nothing. 0 means no match, type 0
// or a level above 10.
int RoleAssist::getFlagIdByTypeAndLevel(int flagType, int level, bool last) {
    if (level > 10 || flagType == 0) return 0;
    int found = 0;
    for (auto [id, row] : FlagTableData::dataMap) {
        if (row->type != flagType || row->level != level) continue;
        found = id;
        if (!last || level < 8) break;
    }
    return found;
}

int RoleAssist::getZhuanLingIdByTypeAndLevel(int flagType, int level) {
    if (level > 10 || flagType == 0) return 0;
    int found = 0;
    // No break, so the last matching row that has extra kinds wins.
    for (auto [id, row] : FlagTableData::dataMap)
        if (row->type == flagType && row->level == level && !row->extraKinds.empty()) found = id;
    return found;
}

// Follows the next links as many times as asked; 0 or fewer steps give the id itself. A missing
// row on the way gives 0.
int RoleAssist::getFlagIdByStaticIdAndLevel(int flagId, int levels) {
    while (levels-- > 0) {
        const FlagTableData* row = FlagTableData::getById(flagId);
        if (!row) return 0;
        flagId = row->next;
    }
    return flagId;
}

int RoleAssist::getFlagStaticLevel(int flagId) {
    const FlagTableData* row = FlagTableData::getById(flagId);
    return row ? row->level : 0;
}

int RoleAssist::getFlagLevelUpNeedExp(int level) {
    // From level 1 on each need is three times the one before: 3 at level 1, 27 at level 3. The
    // unsigned comparison also turns negative levels away, and both ends beyond the list give 0.
    static constexpr int needs[] = {0, 3, 9, 27, 81, 243, 729, 2187, 6561, 19683};
    return unsigned(level) < std::size(needs) ? needs[level] : 0;
}

int RoleAssist::getFlagZhuanLingUpNeedExp(int level) {
    if (unsigned(level) > 15) return 0;
    std::vector<int> needs;
    // The level is a position in this list, not an id. Rows whose id is negative or not below the
    // number of rows are left out, which shifts nothing as long as the others run on from 0.
    for (auto [id, row] : ZhuanLingTableData::dataMap)
        if (unsigned(id) < ZhuanLingTableData::dataMap.size()) needs.push_back(row->exp);
    return size_t(level) < needs.size() ? needs[size_t(level)] : 0;
}

// Each row whose cost is fully covered raises the rank by one, starting at -1. With costs 0, 10
// and 20, 15 experience gives 1, since the third row would need 30. The sum is 64 bits wide so
// that adding large costs can't overflow.
int RoleAssist::GetJieLvByExp(int exp) {
    int rank = -1;
    int64_t sum = 0;
    for (auto [id, row] : ZhuanLingTableData::dataMap) {
        if ((sum += row->exp) > exp) break;
        ++rank;
    }
    return rank;
}
