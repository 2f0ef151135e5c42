// What the player asks his bag.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"

// ================================================================ One thing

int Role::GetItemCountByItemId(int itemId) const { return RoleAssist::getItemCountByItemId(itemId, bag); }
Hero* Role::getHeroByUUID(int64_t uuid) const { return bag.find<Hero>(uuid); }
Equip* Role::getEquipByUUID(int64_t uuid) const { return bag.find<Equip>(uuid); }
ShenBing* Role::getShenBingByUUID(int64_t uuid) const { return bag.find<ShenBing>(uuid); }
FlyUpSkill* Role::getFlyUpSkillByUUID(int64_t uuid) const { return bag.find<FlyUpSkill>(uuid); }

// Only tells whether the bag holds a hero of this static id: the pointer that the bag returns
// turns into true or false.
bool Role::getHeroByStaticId(int heroId) const { return bag.GetHeroByStaticId(heroId); }
// For a hero who isn't in the bag the id comes back as it was given, so the result alone doesn't
// tell whether the player owns him.
int Role::getHeroCurrentStaticIdByMaxQianZhiId(int heroId) const {
    const Hero* hero = bag.GetHeroByStaticId(heroId);
    return hero ? hero->getMaxQianZhiHeroId() : heroId;
}

// ================================================================ All of a kind

const std::map<int64_t, Equip*>& Role::getAllEquip() const { return bag.equips; }
const std::map<int64_t, Jewel*>& Role::getAllJewel() const { return bag.jewels; }
const std::map<int64_t, Flag*>& Role::getAllFlag() const { return bag.flags; }
const std::map<int64_t, ItemPiece*>& Role::getAllItemPieces() const { return bag.itemPieces; }
const std::map<int64_t, Treasure*>& Role::getAllTreasure() const { return bag.treasures; }
const std::map<int64_t, FuWen*>& Role::getAllFuWen() const { return bag.fuWens; }
const std::map<int64_t, ShenBing*>& Role::getAllShenBing() const { return bag.shenBings; }

// An empty map gives 0, since the search starts there.
template<class T> static int highestLevel(const std::map<int64_t, T*>& items) {
    int highest = 0;
    for (const auto& [uuid, item] : items) highest = std::max<int>(highest, item->info.level);
    return highest;
}
int Role::getMaxHeroLevel() const { return highestLevel(bag.heroes); }
int Role::getMaxEquipLevel() const { return highestLevel(bag.equips); }

// ================================================================ What can be done with them

template<class T, class F> static std::vector<int64_t> uuidsWhere(const std::map<int64_t, T*>& items, F holds) {
    // The ids come out in ascending order, because std::map is walked by its keys.
    std::vector<int64_t> found;
    for (const auto& [uuid, item] : items)
        if (holds(*item)) found.push_back(uuid);
    return found;
}

// What stands at a place (fightPos not 0), has no price or is of quality 3 and above stays out.
// Quality 2 at a price of 50 passes.
static bool canBeSold(const Item& item) {
    return !item.info.fightPos && item.itemRow->sellPrice > 0 && item.itemRow->quality <= 2;
}
// Equipment needs one more condition: a piece with an owner is left out even if its own fightPos
// is 0.
std::vector<int64_t> Role::getCanSellEquip() const {
    return uuidsWhere(bag.equips, [](const Equip& e) { return !e.info.ownerUuid && canBeSold(e); });
}

std::vector<int64_t> Role::getCanCompoundPiece(int itemType) const {
    return uuidsWhere(bag.itemPieces, [&](const ItemPiece& p) { return p.itemRow->type == itemType && p.isEnough(); });
}

// Mode 0 keeps bagPlace 1, mode 1 keeps the places from 2 up, and other modes keep all. Place 0
// therefore shows in neither of the first two. The map is a copy, but its pointers are still the
// bag's runes.
std::map<int64_t, FuWen*> Role::getFuWenInOrNot(int mode) const {
    std::map<int64_t, FuWen*> found = bag.fuWens;
    std::erase_if(found, [&](const auto& rune) {
        const int place = rune.second->itemRow->bagPlace;
        return mode == 0 ? place != 1 : mode == 1 && place <= 1;
    });
    return found;
}

bool Role::hasAvaliabeGift() const {
    return std::ranges::any_of(bag.giftBags, [](const auto& entry) { return invitesToOpen(*entry.second); });
}

// ================================================================ Mounts of the line-up

Flag* Role::getFlagByPos(int place) const {
    // Place 0 would find the first flag that stands nowhere, so callers should ask from 1 up.
    for (const auto& [uuid, flag] : bag.flags)
        if (flag->info.fightPos == place) return flag;
    return nullptr;
}

// The index is the place, from 1 to 9; index 0 stays null. A negative fightPos turns into a huge
// size_t and fails the same bound as 10 does.
std::vector<Flag*> Role::getPvpFightFlag() const {
    std::vector<Flag*> byPlace(10);
    for (const auto& [uuid, flag] : bag.flags)
        if (const size_t place = flag->info.fightPos; place && place < byPlace.size()) byPlace[place] = flag;
    return byPlace;
}

// A free place gives 0. Ten ids are gathered and the last one, of place 9, is dropped: nine
// remain, and the index still equals the place, from 0 to 8.
std::vector<int> Role::getPvpFightFlagIds() const {
    std::vector<int> ids;
    for (const Flag* flag : getPvpFightFlag()) ids.push_back(flag ? flag->info.itemId : 0);
    ids.pop_back();
    return ids;
}

// ================================================================ New equipment

void Role::deleteNewEquipUUIDByUUID(int64_t uuid) { std::erase(role<RoleEquipment>().newEquipUuids, uuid); }

// Ids whose equipment is no longer found, or has no row, stay in the list, because their slot
// can't be compared.
void Role::deleteAllNewEquipUUIDByType(int slot) {
    std::erase_if(role<RoleEquipment>().newEquipUuids, [&](int64_t uuid) {
        const Equip* equip = getEquipByUUID(uuid);
        return equip && equip->row && equip->row->slot == slot;
    });
}
