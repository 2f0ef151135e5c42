/*
 * Keeps the player's items in step with the server's records. items_ owns each Item, while the
 * lists by kind, the two book lists and byItemId_ hold bare pointers to it, so adding or removing
 * one has to touch them all. Links are held twice: an item names its owner in info.ownerUuid, and
 * the owner notes the item's unique id in a field that linkTo finds. A full bag comes in through
 * parseRoleBag and addItem, later changes through updateItem and deleteItem, and the look-ups read
 * the same indexes.
 */
#include "Classes/public/RoleItemsAttr.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/Hero.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/ItemType.h"
#include "base/CountOn.h"
#include "base/Machine.h"

#include <unordered_set>

RoleItemsAttr::RoleItemsAttr() = default;
RoleItemsAttr::~RoleItemsAttr() = default;
RoleItemsAttr& RoleItemsAttr::operator=(RoleItemsAttr&&) = default;

// The lists differ in type, so f has to be generic. palaceBooks and bagBooks are left out because
// they repeat part of allBooks: getAllItems would give those books twice. Whoever clears or erases
// through here handles these two separately.
template<class F> void RoleItemsAttr::forEachList(F f) {
    f(equips), f(materials), f(jewels), f(heroes), f(flags), f(giftBags), f(itemPieces), f(treasures), f(propStones), f(allBooks);
    f(pets), f(otherItems), f(gems), f(qianZhis), f(fuWens), f(flyUpSkills), f(shenBings);
}

// Since the return type is deduced, f must give the same type for each list, which is why the
// lambda in addItem spells out Item*. A type without a case lands in otherItems. A new list needs
// its case here and its place in forEachList.
template<class F> auto RoleItemsAttr::withList(int itemType, F f) {
    switch (itemType) {
        case ItemType::Hero: return f(heroes);
        case ItemType::Equipment: return f(equips);
        case ItemType::Jewel: return f(jewels);
        case ItemType::Material:
        case ItemType::SuitBox: return f(materials);
        case ItemType::Mount: return f(flags);
        case ItemType::GiftBag:
        case ItemType::ChoiceBox:
        case ItemType::MountItem: return f(giftBags);
        case ItemType::EquipmentPiece:
        case ItemType::HeroPiece:
        case ItemType::TreasurePiece:
        case ItemType::MaterialPiece:
        case ItemType::PetPiece:
        case ItemType::VariantPiece:
        case ItemType::UniversalPiece:
        case ItemType::WeaponPiece: return f(itemPieces);
        case ItemType::Treasure: return f(treasures);
        case ItemType::RefiningSand: return f(propStones);
        case ItemType::DivineWeapon: return f(shenBings);
        case ItemType::Book: return f(allBooks);
        case ItemType::Pet: return f(pets);
        case ItemType::Gem: return f(gems);
        case ItemType::Variant:
        case ItemType::BlankVariant: return f(qianZhis);
        case ItemType::Rune: return f(fuWens);
        case ItemType::AscensionSkill: return f(flyUpSkills);
        default: return f(otherItems);
    }
}

// ================================================================ What the server says

void RoleItemsAttr::parseRoleBag(const std::vector<ROLE_ITEM_INFO>& items) {
    // assignSlot lives in the Hero objects that clearData destroys, so it is set aside by unique
    // id and put back on the heroes that the new bag still has.
    std::map<int64_t, int> towers;    // a battle may be running
    for (const auto& [uuid, hero] : heroes) towers[uuid] = hero->assignSlot;
    clearData();
    for (const ROLE_ITEM_INFO& info : items) addItem(info);

    // Owners may come after what they wear.
    for (const ROLE_ITEM_INFO& info : items)
        if (const Item* item = getByUUID(info.uuid))
            if (int64_t* link = linkTo(*item)) *link = info.uuid;
    for (const auto& [uuid, hero] : heroes)
        if (const auto tower = towers.find(uuid); tower != towers.end()) hero->assignSlot = tower->second;
}

// The pointers go before items_ destroys what they point to. skillStars and tuJianLoveLevels_ are
// not touched, so they outlast a new bag.
void RoleItemsAttr::clearData() {
    forEachList([](auto& list) { list.clear(); });
    palaceBooks.clear();
    bagBooks.clear();
    byItemId_.clear();
    items_.clear();
}

Item* RoleItemsAttr::addItem(const ROLE_ITEM_INFO& info) {
    const ItemTableData* row = ItemTableData::getById(info.itemId);
    if (!row || info.uuid == 0) return nullptr;    // 0 stands for no item
    // The new record is dropped when the id is already held; changes to a held item go through
    // updateItem.
    if (Item* held = getByUUID(info.uuid)) return held;

    // The element type of the chosen list decides the class that is built. The one object is
    // entered in the list and in items_, which alone deletes it.
    Item* item = withList(row->type, [&]<class T>(std::map<int64_t, T*>& list) -> Item* {
        T* made = list[info.uuid] = new T(info, this);
        items_[info.uuid].reset(made);
        return made;
    });
    // These three steps read the finished item, and linkTo also needs the owner to be in items_
    // already. When it is not, no link is set here, and parseRoleBag makes up for it with its
    // second pass.
    listById(*item);
    sortBook(item);
    if (int64_t* link = linkTo(*item)) *link = info.uuid;
    return item;
}

// A book is listed by where it is: in the palace, free in the bag, or in a hole.
void RoleItemsAttr::sortBook(Item* item) {
    auto* book = dynamic_cast<DoubleDutch*>(item);
    if (!book) return;
    const int64_t uuid = book->info.uuid;
    // Taking the id out of both lists first lets updateItem call this again to move a book. One
    // that has an owner and is not in the palace stays in allBooks alone.
    palaceBooks.erase(uuid);
    bagBooks.erase(uuid);
    if (book->inPalace()) palaceBooks[uuid] = book;
    else if (book->info.ownerUuid == 0) bagBooks[uuid] = book;
}

// Where the owner of an item notes it. Null when it has none, or none that is here.
int64_t* RoleItemsAttr::linkTo(const Item& item) {
    if (!item.itemRow || item.info.ownerUuid == 0) return nullptr;
    // A jewel sits in an Equip; the other kinds handled here are noted by a Hero.
    if (item.itemRow->type == ItemType::Jewel) {
        const JewelTableData* row = JewelTableData::getById(item.info.itemId);
        Equip* equip = find<Equip>(item.info.ownerUuid);
        // As unsigned, a negative kind becomes a huge number, so one comparison keeps the index
        // within 0 to 3.
        return row && equip && unsigned(row->kind) < 4 ? &equip->jewels[row->kind] : nullptr;
    }
    Hero* hero = find<Hero>(item.info.ownerUuid);
    if (!hero) return nullptr;
    switch (item.itemRow->type) {
        case ItemType::Equipment: {
            const EquipTableData* row = EquipTableData::getById(item.info.itemId);
            return row && unsigned(row->slot) < 4 ? &hero->equips[row->slot] : nullptr;
        }
        case ItemType::Treasure: return &hero->treasure;
        case ItemType::DivineWeapon: return &hero->shenBing;
        case ItemType::Pet: return &hero->pet;
        default: return nullptr;
    }
}

// Goods of the mall are counted when they are used.
static void reportUse(const Item& item, int count) {
    // The item ids of the mall table are gathered in a set, so that each use costs one look-up and
    // not a walk through the table.
    static TableCache<std::unordered_set<int>> goods([](auto& ids) {
        for (auto [id, row] : MallTableData::dataMap) ids.insert(row->itemId);
    });
    // updateItem passes the negated change, so a gain from 5 to 8 arrives as -3 and is dropped.
    if (count <= 0 || !item.itemRow || !goods->contains(item.info.itemId)) return;
    logInfo("model", "TalkingData: onUse id=%d, num=%d", item.info.itemId, count);
    game.itemUsed(item.itemRow->name, count);
}

static void reportGain(const Item& item, int count) {
    const int type = item.itemRow->type;
    if (count <= 0) return;
    // Heroes and equipment are reported by quality, the three kinds below by their item id.
    if (type == ItemType::Hero || type == ItemType::Equipment) game.itemGained(type, item.itemRow->quality, count);
    if (type == ItemType::GiftBag || type == ItemType::ChoiceBox || type == ItemType::MountItem)
        game.itemGained(type, item.info.itemId, count);
}

bool RoleItemsAttr::updateItem(const std::vector<ROLE_ITEM_INFO>& items) {
    bool shown = false;
    for (const ROLE_ITEM_INFO& info : items) {
        const ItemTableData* row = ItemTableData::getById(info.itemId);
        if (!row) {
            logError("model", "update of an unknown item %d", info.itemId);
            continue;
        }
        // An id that is not held, or is held in the list of another class, is skipped: records
        // change items here but do not add them. Past this line getByUUID finds the item.
        if (!HasItem(info.uuid, row->type)) continue;
        Item* item = getByUUID(info.uuid);
        // Going from 10 to 3 gives -7, reported as a use of 7. The floor of -INT32_MAX keeps
        // -gained within int, as INT32_MIN has no positive counterpart.
        const int gained = std::max(minus(info.count, item->info.count), -INT32_MAX);
        reportUse(*item, -gained);

        // This must come before update, while info still names the old owner. The note is cleared
        // only if it still holds this id: when B takes the place of A and its record comes first,
        // the slot already says B, and the record of A must not wipe it.
        if (int64_t* link = linkTo(*item); link && *link == info.uuid) *link = 0;
        item->update(info);
        if (int64_t* link = linkTo(*item)) *link = info.uuid;
        sortBook(item);
        reportGain(*item, gained);

        // One record of these types is enough to make the result true for the whole batch.
        static constexpr int heroThings[] = {0, 1, 2, 12, 17, 21, 22};
        shown |= std::ranges::count(heroThings, row->type) > 0;
    }
    return shown;
}

bool RoleItemsAttr::deleteItem(int64_t uuid, int count) {
    Item* item = getByUUID(uuid);
    if (!item || count < 0) return false;
    ROLE_ITEM_INFO& info = item->info;
    // With a jewel still set in it an equip cannot go, or the jewel would name an owner that is no
    // longer there.
    if (info.fightPos || info.relationSlot > 0 || info.ownerUuid || hasChild(uuid)) return false;
    if (count == 0) count = info.count;
    // Asking for 4 of a stack of 3 fails and changes nothing.
    if (info.count < count) return false;

    info.count -= count;
    reportUse(*item, count);
    if (info.count > 0) return true;
    // info is a reference into the item, so byItemId_ is served first and items_ last, as its
    // erase destroys the item.
    std::erase(byItemId_[info.itemId], item);
    forEachList([&](auto& list) { list.erase(uuid); });
    palaceBooks.erase(uuid);
    bagBooks.erase(uuid);
    items_.erase(uuid);
    return true;
}

// ================================================================ Look-ups

void RoleItemsAttr::idChanged(Item& item, int oldId) {
    if (getByUUID(item.info.uuid) != &item) return;    // a copy, with which a screen looks ahead
    // info.itemId already holds the new id here, so the vector to leave can be found only through
    // oldId.
    std::erase(byItemId_[oldId], &item);
    listById(item);
}

void RoleItemsAttr::listById(Item& item) {
    std::vector<Item*>& same = byItemId_[item.info.itemId];
    // Keeps the vector sorted by unique id: 7 goes between 3 and 9. The item must not be listed
    // yet, or it would stand there twice.
    same.insert(std::ranges::upper_bound(same, item.info.uuid, {}, [](const Item* i) { return i->info.uuid; }), &item);
}

Item* RoleItemsAttr::getByUUID(int64_t uuid) const {
    const auto found = items_.find(uuid);
    return found == items_.end() ? nullptr : found->second.get();
}

// The body is visible in this source file only, so other files can use find just for the classes
// instantiated below. Another class needs its own line, or the program will not link.
template<class T> T* RoleItemsAttr::find(int64_t uuid) const { return dynamic_cast<T*>(getByUUID(uuid)); }
template DoubleDutch* RoleItemsAttr::find(int64_t) const;
template Equip* RoleItemsAttr::find(int64_t) const;
template Flag* RoleItemsAttr::find(int64_t) const;
template FlyUpSkill* RoleItemsAttr::find(int64_t) const;
template FuWen* RoleItemsAttr::find(int64_t) const;
template Gem* RoleItemsAttr::find(int64_t) const;
template GiftBag* RoleItemsAttr::find(int64_t) const;
template Hero* RoleItemsAttr::find(int64_t) const;
template Item* RoleItemsAttr::find(int64_t) const;
template Jewel* RoleItemsAttr::find(int64_t) const;
template Pet* RoleItemsAttr::find(int64_t) const;
template ShenBing* RoleItemsAttr::find(int64_t) const;
template Treasure* RoleItemsAttr::find(int64_t) const;

const std::vector<Item*>& RoleItemsAttr::itemsOf(int itemId) const {
    // A shared empty vector lets an unknown item id return a valid reference without adding an
    // entry. The reference to a filled one is live: deleting items while looping over it changes
    // the vector underfoot.
    static const std::vector<Item*> none;
    const auto found = byItemId_.find(itemId);
    return found == byItemId_.end() ? none : found->second;
}

Item* RoleItemsAttr::getItemByID(int itemId) const {
    const std::vector<Item*>& all = itemsOf(itemId);
    return all.empty() ? nullptr : all.front();
}

bool RoleItemsAttr::HasItem(int64_t uuid, int itemType) const {
    // Types that share a list answer for one another: a held GiftBag is also found as a ChoiceBox.
    // The const_cast is there because withList is not const; the lambda only reads.
    return const_cast<RoleItemsAttr*>(this)->withList(itemType, [&](auto& list) { return list.contains(uuid); });
}

bool RoleItemsAttr::hasChild(int64_t uuid) const {
    // Goes by the owner each jewel names, not by the slots of the equip, so a jewel whose kind
    // gives no slot counts too.
    return std::ranges::any_of(jewels, [&](auto& jewel) { return jewel.second->info.ownerUuid == uuid; });
}

std::vector<Item*> RoleItemsAttr::getAllItems() const {
    std::vector<Item*> all;
    all.reserve(items_.size());
    const_cast<RoleItemsAttr*>(this)->forEachList([&](auto& list) {
        for (const auto& [uuid, item] : list) all.push_back(item);
    });
    return all;
}

// Counts stacks, not pieces: a stack of 99 is 1.
int RoleItemsAttr::getAllStackNum() const { return int(items_.size()); }
