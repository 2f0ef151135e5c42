/*
 * Builds the item lists that are shown or sold from the player's bag. those() filters one of the
 * bag's maps, sorted() orders the result by a key, and append() joins several lists into one. The
 * lists are made anew on each call and hold plain pointers to items that the bag still owns, so
 * they should not outlive a change to it.
 */
#include "Classes/public/BagLists.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/ItemType.h"

namespace bagLists {

static const RoleItemsAttr& bag() { return Role::self()->bag; }
static void append(Items& all, const Items& more) { all.insert(all.end(), more.begin(), more.end()); }

template<class Map, class Wanted> static Items those(const Map& byUuid, Wanted wanted) {
    Items found;
    for (const auto& [uuid, item] : byUuid)
        if (wanted(*item)) found.push_back(item);
    return found;
}
static bool any(const Item&) { return true; }

// ---- Orders: the item with the higher key comes first

template<class Key> static Items sorted(Items items, Key keyOf) {
    // Keys are tuples, compared from the first part on, and a true comes before a false. Being
    // stable, the sort leaves items with equal keys in the order of the map or list they came
    // from.
    std::ranges::stable_sort(items, std::greater{}, [&](const Item* item) { return keyOf(*item); });
    return items;
}

static int qualityKey(const Item& item) { return item.itemRow->quality; }
static int runeKey(const Item& item) { return item.info.itemId; }

static auto mountKey(const Item& mount) {
    const int id = mount.info.itemId;
    // A mount in use comes first whatever its quality; then quality, level and id decide.
    return std::tuple(mount.info.fightPos != 0, qualityKey(mount), RoleAssist::getFlagStaticLevel(id), id);
}

static auto treasureKey(const Item& treasure) {
    const ROLE_ITEM_INFO& info = treasure.info;
    // Refinement counts as the sum over all slots, so levels 3 and 2 rank like a single 5.
    int64_t refined = 0;
    for (const TreasureRefineClientData& slot : info.treasure.refines) refined += slot.level;
    return std::tuple(info.ownerUuid != 0, qualityKey(treasure), info.level, refined, info.itemId);
}

static auto pieceKey(const Item& item) {
    // The cast holds because this key is used only on lists taken from itemPieces.
    const PieceTableData* row = static_cast<const ItemPiece&>(item).row;
    // Nearness to completion: 15 of 30 gives 0.5. The max keeps a row that needs 0 from dividing
    // by zero.
    const float share = row ? float(item.info.count) / float(std::max(row->needed, 1)) : 0;
    return std::tuple(item.itemRow->pieceRank, qualityKey(item), share, item.info.itemId);
}

static Items inItemOrder(Items items) {
    constexpr int lastTrainingLesson = 15, lastUseKind = 5;
    const bool learning = Role::self()->GetRoleValue(RV_GUIDE) <= lastTrainingLesson;
    return sorted(std::move(items), [&](const Item& item) {
        const int id = item.info.itemId, useKind = item.itemRow->useKind;
        // As higher keys lead, useKind is negated to run upward: 1 before 2. Kind 5 goes behind
        // all others through the flag before it. Training items lead only while the guide value is
        // at most 15.
        return std::tuple(learning && isTrainingItem(id), useKind != lastUseKind, -int64_t(useKind), qualityKey(item), id);
    });
}

// ---- Lists

Items getHeroByType(int heroType) {
    Items heroes;
    // A hero without a row has no known type, so he appears only when any type is asked for.
    for (Hero* hero : Role::self()->getSortHeroVector())
        if (heroType == anyHeroType || (hero->row && hero->row->heroType == heroType)) heroes.push_back(hero);
    return heroes;
}

Items getWeapon() {
    const std::vector<Equip*> equips = Role::self()->getSortEquipVector();
    return {equips.begin(), equips.end()};
}

static Items listedGifts() {
    // Training gifts are left out here, and so from both the gift list and the general one.
    return those(bag().giftBags, [](const Item& gift) { return !isTrainingItem(gift.info.itemId); });
}

Items getGift() { return inItemOrder(listedGifts()); }

Items getStuff() {
    static constexpr int ofOtherTypes[] = {700, 701, 702, 703, 522};
    Items stuff = those(bag().materials, any);
    append(stuff, getPropStone(anyKind));
    append(stuff, listedGifts());
    append(stuff, those(bag().qianZhis, any));
    for (const int id : ofOtherTypes)
        if (Item* item = bag().getItemByID(id); item && !std::ranges::count(stuff, item)) stuff.push_back(item);
    return inItemOrder(std::move(stuff));
}

Items getFuWen() {
    constexpr int stacked = 1;
    return sorted(those(Role::self()->getFuWenInOrNot(stacked), any), runeKey);
}

static auto ofKind(int kind) {
    // As with heroes, a thing without a row passes only for anyKind.
    return [kind](const auto& thing) { return kind == anyKind || (thing.row && thing.row->kind == kind); };
}

Items getBaowu(int kind) { return sorted(those(bag().treasures, ofKind(kind)), treasureKey); }
Items getPropStone(int kind) { return sorted(those(bag().propStones, ofKind(kind)), qualityKey); }
Items getHorse() { return sorted(those(bag().flags, any), mountKey); }

// ---- Pieces

using namespace ItemType;

// Finds the hero through the first item that the piece's drop gives. Where the row or the hero is
// unknown the piece passes, so it stays visible under every hero type.
static bool suits(const ItemPiece& piece, int heroType) {
    if (heroType == anyHeroType || !piece.row) return true;
    const HeroTableData* hero = HeroTableData::getById(getFirstDropItemId(piece.row->dropId));
    return !hero || hero->heroType == heroType;
}

Items getPieceByType(int itemType, bool composable, int heroType) {
    const auto wanted = [&](const ItemPiece& piece) {
        // composable selects exactly one side: true gives only complete pieces, false only
        // incomplete ones.
        return piece.itemRow->type == itemType && piece.isEnough() == composable && suits(piece, heroType);
    };
    return sorted(those(bag().itemPieces, wanted), pieceKey);
}

Items getBagPiece() {
    Items pieces;
    // The outer loop puts the complete pieces of all types ahead of any incomplete one; the order
    // by pieceKey() holds only within one type.
    for (const bool composable : {true, false})
        for (const int type : {HeroPiece, EquipmentPiece, MaterialPiece, UniversalPiece, VariantPiece})
            append(pieces, getPieceByType(type, composable));
    return pieces;
}

Items getPiecesToCompose() {
    Items pieces;
    // The order of types differs from getBagPiece(): here variant pieces come before universal
    // ones.
    for (const int type : {HeroPiece, EquipmentPiece, MaterialPiece, VariantPiece, UniversalPiece})
        append(pieces, getPieceByType(type, true));
    return pieces;
}

bool hasBagPieceCanCompouned() {
    return hasEnoughPieces(bag(), {HeroPiece, EquipmentPiece, MaterialPiece, UniversalPiece, VariantPiece});
}

// ---- To sell

Items getFastSellItems() {
    // Only qualities 1 to 6 are offered, for pieces and heroes alike.
    const auto sellable = [](const Item& item) { return qualityKey(item) >= 1 && qualityKey(item) <= 6; };
    // Negative values turn the usual order round: quality 2 gives -2 and so comes before quality 5
    // with -5. The lower id wins among equals.
    const auto cheapestFirst = [](const Item& item) { return std::pair(-qualityKey(item), -item.info.itemId); };
    // The third criterion matters among copies of the same hero: those that have not grown are
    // offered first.
    const auto freshFirst = [&](const Item& hero) { return std::pair(cheapestFirst(hero), !hasGrown(hero)); };
    const auto variantPiece = [&](const Item& piece) { return piece.itemRow->type == VariantPiece && sellable(piece); };
    // Heroes in the lineup or in a relation are kept out of the offer, whatever their quality.
    const auto spare = [&](const ::Hero& hero) { return !hero.inLineup() && !hero.inRelation() && sellable(hero); };
    Items all = sorted(those(bag().itemPieces, variantPiece), cheapestFirst);
    // Appended without sorting again, so every variant piece stands before the first hero, even
    // one of lower quality.
    append(all, sorted(those(bag().heroes, spare), freshFirst));
    return all;
}

}    // namespace bagLists
