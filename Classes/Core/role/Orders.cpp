// The orders in which lists show heroes and things. An order is a key: the smaller one goes first, so what shall come
// first when it is high stands there with a minus. Lists work out each key once.
#include "Classes/Core/role/Role.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PetTables.h"

using Key = std::array<int64_t, 8>;

// Pairs each item with its key, sorts the pairs and writes the pointers back over the same list.
// Only the keys are compared, never the pointers, and the sort is stable: items with equal keys
// keep the order they came in.
template<class T> static void sortBy(Key (*key)(const T&), std::vector<T*>& list) {
    std::vector<std::pair<Key, T*>> keyed;
    keyed.reserve(list.size());
    for (T* item : list) keyed.push_back({key(*item), item});
    std::ranges::stable_sort(keyed, {}, &std::pair<Key, T*>::first);
    std::ranges::transform(keyed, list.begin(), &std::pair<Key, T*>::second);
}

// Comes in the order of the map's keys, which is therefore what decides between equal sort keys
// later. The list is new, but the pointers are the map's own.
template<class T> static std::vector<T*> all(const std::map<int64_t, T*>& items) {
    std::vector<T*> list;
    list.reserve(items.size());
    for (const auto& [uuid, item] : items) list.push_back(item);
    return list;
}

template<class T> static std::vector<T*> sorted(const std::map<int64_t, T*>& items, Key (*key)(const T&)) {
    std::vector<T*> list = all(items);
    sortBy(key, list);
    return list;
}

// ================================================================ Heroes

// The order that all lists of heroes end in, behind up to three numbers.
static Key heroKey(const Hero& h, int64_t first = 0, int64_t second = 0, int64_t third = 0) {
    // The -1 marks a quality that the call below didn't set; the item row's quality then takes its
    // place. A quality of 0 from the call would stand.
    int quality = -1, marks = 0;
    RoleAssist::getHeroJuexingSpliter(h.info.itemId, h.info.jueXingLevel, quality, marks);
    if (quality < 0) quality = h.itemRow->quality;
    // Fills all eight places of the key, so one more criterion needs a wider Key. Quality 5, marks
    // 2, rarity 3, level 40 and item 1001 give {0, 0, 0, -5, -2, -3, -40, -1001}; the same hero at
    // level 60 has -60 there and goes first.
    return {first, second, third, -quality, -marks, h.row ? -h.row->rarity : 0, -h.info.level, -h.info.itemId};
}

// The line-up goes first, by place: a hero in place 3 has {0, 3}, while the others start with 1
// and follow in the common order.
static Key heroByPlace(const Hero& h) { return h.info.fightPos ? Key{0, h.info.fightPos} : heroKey(h, 1); }
static Key heroByRelation(const Hero& h) { return heroKey(h, h.info.relationSlot > 0 ? 0 : 1); }
// Goes by the quality of the item row alone, not by the one that awakening gives in heroKey. Being
// in the line-up counts only among heroes of equal quality.
static Key heroByQuality(const Hero& h) { return {-h.itemRow->quality, h.info.fightPos ? 0 : 1, -h.info.level, -h.info.itemId}; }
// ~ is as a minus, for any number.
static Key heroByPower(const Hero& h) { return {h.info.jueXingLevel, h.info.starExp, h.info.level, ~h.info.uuid}; }

// This and the comparators below build both keys at every comparison; for whole lists sortBy is
// cheaper. Equal keys give false both ways, as the standard sorts require.
bool sortHeroCommon(const Hero* a, const Hero* b) { return heroKey(*a) < heroKey(*b); }
bool Role::SortHeroFunction(const Hero* a, const Hero* b) { return heroByPlace(*a) < heroByPlace(*b); }
bool Role::SortHeroFunctionByRelation(const Hero* a, const Hero* b) { return heroByRelation(*a) < heroByRelation(*b); }
bool Role::SortHeroFunctionByQuality(const Hero* a, const Hero* b) { return heroByQuality(*a) < heroByQuality(*b); }
bool Role::SortHeroFunctionByPower(const Hero* a, const Hero* b) { return heroByPower(*a) < heroByPower(*b); }

std::vector<Hero*> Role::getSortHeroVector(int64_t firstUuid) const {
    std::vector<Hero*> placed = all(bag.heroes), others;
    // At this point placed still holds all heroes, so those without a place must be copied out
    // before the next line erases them.
    std::ranges::copy_if(placed, std::back_inserter(others), [](const Hero* h) { return !h->info.fightPos; });
    std::erase_if(placed, [](const Hero* h) { return !h->info.fightPos; });
    sortBy(heroByPlace, placed);
    // Only a hero of the line-up can be drawn to the front, as the others have left this list.
    // With places 1, 2, 3 and the uuid of the third, the order becomes 3, 1, 2.
    if (firstUuid) std::stable_partition(placed.begin(), placed.end(), [&](const Hero* h) { return h->info.uuid == firstUuid; });
    sortBy(heroByRelation, others);
    placed.insert(placed.end(), others.begin(), others.end());
    return placed;
}

std::vector<Hero*> Role::getSortNewHeroVector() const { return getSortHeroVector(); }

std::vector<Hero*> Role::getSortHeroForUseWake() const {
    std::vector<Hero*> free = all(bag.heroes);
    std::erase_if(free, [](const Hero* h) { return h->info.fightPos || h->info.relationSlot > 0; });
    // Lowest awakening first, then star experience, then level. Among equals the higher uuid goes
    // first: ~9 is -10 and ~7 is -8.
    sortBy(heroByPower, free);
    return free;
}

// ================================================================ Pets, divine weapons, equipment

// Those without a row come last: they have no type or level to go by.
static Key petKey(const Pet& p) {
    // Being worn outweighs having a row: a worn pet without one, {0, 1, ...}, still goes before an
    // unworn pet with one, {1, 0, ...}.
    const int64_t worn = p.info.ownerUuid > 0 ? 0 : 1;
    return p.row ? Key{worn, 0, -p.row->type, -p.info.level, p.info.itemId} : Key{worn, 1, p.info.itemId};
}
static Key weaponKey(const ShenBing& w) {
    return {w.info.ownerUuid ? 0 : 1, -w.info.level, w.row ? -w.row->bindingKind : 0, w.info.itemId};
}
// No minus here, unlike weaponKey: the lowest level goes first, as befits weapons to be used up.
static Key weaponByPower(const ShenBing& w) { return {w.info.level, w.info.starExp, w.info.itemId}; }

static Key equipKey(const Equip& e) {
    const int grade = e.row ? e.row->equipGrade : 0;
    // The result may be null; such a piece gets 0 in the key and goes behind those with a positive
    // star id.
    const ItemStarTableData* star = RoleAssist::getItemStarData(e.info.starExp, e.itemRow->quality, grade);
    const bool animated = e.row && Role::self()->getEquipSpineBySuitid(e.row->suit);
    return {e.info.ownerUuid > 0 ? 0 : 1,
            -e.itemRow->quality,
            -grade,
            -int(animated),
            -RoleAssist::getPromotionByExp(e.info.itemId, e.info.exp),
            star ? -star->id : 0,
            -e.info.level,
            -e.info.itemId};
}

bool Role::SortPetFunction(const Pet* a, const Pet* b) { return petKey(*a) < petKey(*b); }
bool Role::SortShenBingFunction(const ShenBing* a, const ShenBing* b) { return weaponKey(*a) < weaponKey(*b); }
bool Role::SortShenBingFunctionByPower(const ShenBing* a, const ShenBing* b) { return weaponByPower(*a) < weaponByPower(*b); }
bool Role::SortEquipFunction(const Equip* a, const Equip* b) { return equipKey(*a) < equipKey(*b); }

std::vector<Pet*> Role::getSortPetVector() const { return sorted(bag.pets, petKey); }

std::vector<ShenBing*> Role::getSortShenBingForUseUp() const {
    std::vector<ShenBing*> free = all(bag.shenBings);
    std::erase_if(free, [](const ShenBing* w) { return w->info.ownerUuid != 0; });
    sortBy(weaponByPower, free);
    return free;
}

std::vector<Equip*> Role::getSortEquipVector() const { return sorted(bag.equips, equipKey); }

std::vector<Equip*> Role::getQualityEquip(int strengthId) const {
    std::vector<Equip*> free = all(bag.equips);
    // Worn pieces are gone after this, so the first place of equipKey is 1 for all that remain and
    // quality decides first.
    std::erase_if(free, [&](const Equip* e) { return e->info.ownerUuid > 0 || e->getEquipStrengthId() != strengthId; });
    sortBy(equipKey, free);
    return free;
}

// ================================================================ Everything else

static Key otherKey(const Item& i) { return {-i.itemRow->quality, -i.info.itemId}; }
// Higher quality first, then the higher item id. Two stacks of the same item are equal, so neither
// goes before the other.
bool Role::SortOtherFunction(const Item* a, const Item* b) { return otherKey(*a) < otherKey(*b); }
