/*
 * Draws the cells in which the player picks materials, and the list that holds them. A cell keeps
 * no count of its own: it climbs its parents to the nearest MaterialTaker, reports taps there and
 * reads back how many are chosen. Cells can therefore be refilled at any time without losing a
 * choice. The list cuts its offers into rows of five, and shows them either as things to tick or
 * as stacks to count.
 */
#include "Classes/GameMain/kit/Strengthen/MaterialCells.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/Treasure.h"

SCREEN(HorseItemCCB)
SCREEN(ItemLvUpCCB)
SCREEN(HorseItem4CCB_equip)
SCREEN(HorseItem5CCB)
SCREEN(itemLvUp5CCB)
LAYOUT_CLASS(MaterialList)

// ---- What both cells share

template<class T> static T* around(const Node& cell) {
    // The search starts at the parent, so a cell in no taker yet, or in none at all, gets null,
    // and callers treat that as nothing chosen.
    for (Node* n = cell.getParent(); n; n = n->getParent())
        if (auto* found = dynamic_cast<T*>(n)) return found;
    return nullptr;
}

static int chosenAround(const Node& cell, int64_t uuid) {
    const auto* taker = around<MaterialTaker>(cell);
    return taker ? taker->selection().countOf(uuid) : 0;
}

static const Item* thingWith(int64_t uuid) { return Role::self()->bag.getByUUID(uuid); }

static std::string levelMark(const Item& thing) {
    if (dynamic_cast<const Equip*>(&thing) || dynamic_cast<const Hero*>(&thing)) return format("+%d", thing.info.level);
    // A mount's level comes from its item id, while equipment and heroes carry theirs in the
    // record. A treasure at level 0 and any other kind get no mark.
    if (dynamic_cast<const Flag*>(&thing)) return format("+%d", RoleAssist::getFlagStaticLevel(thing.info.itemId));
    const auto* treasure = dynamic_cast<const Treasure*>(&thing);
    return treasure && treasure->getShowLevel() > 0 ? format("+%d", treasure->getShowLevel()) : "";
}

static int starsOf(const Item& thing) {
    return dynamic_cast<const Hero*>(&thing) ? starsOfRow(thing.info.heroStar) : starsOfEquip(thing);
}

static void showThing(const Item& thing, Sprite& icon, Label& level, Star& stars) {
    initItemIconWithID(icon, thing.info.itemId);
    if (dynamic_cast<const Treasure*>(&thing)) addTreasureSkillIconWithUUID(icon, &thing);
    level.setString(levelMark(thing));
    stars.show(starsOf(thing));
}

void dimIcon(Sprite& icon, bool dim) {
    const Color tint = dim ? dimTint : white;
    icon.setColor(tint);
    // Only direct child sprites are tinted. Calling it with false sets them back to white, so a
    // tint of their own would be lost.
    for (const auto& part : icon.getChildren())
        if (dynamic_cast<Sprite*>(part.get())) part->setColor(tint);
}

// ---- A thing to tick

void HorseItemCCB::setUUID(int64_t uuid) {
    uuid_ = uuid;
    const Item* thing = thingWith(uuid);
    if (!thing) return;
    showThing(*thing, *icon, *lv, *xingxing);
    showNameInQuality(*name, *thing);
    zhuangbei->setVisible(thing->info.ownerUuid > 0);
    setSelected(false);
}

void HorseItemCCB::iconClick() {
    if (!bStrengthMode) {
        setSelected(!isSelected());
    } else if (auto* taker = around<MaterialTaker>(*this)) {
        if (isSelected()) taker->removeUUID(uuid_, 1);
        // A ticked cell is still ticked here, so the second half is skipped and the tick goes off.
        // An unticked one gets its tick only if the taker took the thing.
        setSelected(!isSelected() && taker->addUUID(uuid_, 1, true) > 0);
    }
    tapped(*this);
}

// ---- A stack to choose from

void ItemLvUpCCB::setData(Stack offer, bool stacking) {
    // Showing the same offer again, as a refill does, leaves the tap state alone; a cell that gets
    // another offer must not carry it over.
    if (offer != offer_) taps_.reset();
    offer_ = offer;
    nodeMany->setVisible(stacking);
    nodeLess->setVisible(!stacking);
    showCount();
    const Item* thing = thingWith(offer.uuid);
    if (!thing) return;
    showThing(*thing, *icon, *lv, *xingxing);
    showPromotion(*spHorseStage, RoleAssist::GetJieLvByExp(thing->info.mountRankExp));
}

int ItemLvUpCCB::chosen() const { return chosenAround(*this, offer_.uuid); }

void ItemLvUpCCB::showCount() {
    const int count = chosen();
    num->setString(count > 0 ? format("%d/%d", count, offer_.count) : format("%d", offer_.count));
    shanchu->setVisible(count > 0);
}

void ItemLvUpCCB::iconClick() {
    // Handed what is still free of the stack: with 10 offered and 4 chosen, that is 6.
    const int more = taps_.add(offer_.count - chosen());
    auto* taker = around<MaterialTaker>(*this);
    if (!taker) return;
    if (more < 1) return toast("MOSHEN_RELIVE_ERCIXUANZE");
    if (taker->selection().hasRoomFor(offer_.uuid)) taker->addUUID(offer_.uuid, more, true);
    else toast("SELECT_COUNT_MAX");
    // Needed even after a refusal or a redraw by the taker, since the cell shows the taker's count
    // and not its own.
    showCount();
}

void ItemLvUpCCB::shanchuClick() {
    if (const int fewer = taps_.remove(chosen())) around<MaterialTaker>(*this)->removeUUID(offer_.uuid, fewer);
    showCount();
}

// ---- The list

static bool pilesUp(const Item* thing, ItemOverlayType list) {
    constexpr int inAllLists = 0;
    // A row with picker 0 holds for every list, any other only for the list of that type. A thing
    // that is gone never piles up.
    for (auto [id, row] : ItemOverlayTableData::dataMap)
        if (thing && row->itemId == thing->info.itemId && (row->picker == inAllLists || row->picker == list)) return true;
    return false;
}

void MaterialList::fill(ItemLvUpCCB& cell, Stack offer) const { cell.setData(offer, pilesUp(thingWith(offer.uuid), type_)); }

void MaterialList::fill(HorseItemCCB& cell, Stack offer) const {
    cell.setUUID(offer.uuid);
    // Must follow setUUID, which takes the tick off.
    cell.setSelected(chosenAround(*this, offer.uuid) > 0);
}

// Must equal the number of cells in either row class, or fillRow would skip or repeat offers at
// the row ends.
constexpr size_t inARow = 5;

template<class Row> void MaterialList::fillRow(Node* row, size_t number) {
    size_t entry = number * inARow;
    for (const auto& cell : dynamic_cast<Row&>(*row).cells) {
        // With 12 offers, row 2 starts at entry 10, fills two cells and hides the other three.
        cell->setVisible(entry < offers_.size());
        if (cell->isVisible()) fill(*cell, offers_[entry++]);
    }
}

template<class Row> void MaterialList::showRows() {
    setCells({.make = []() -> Node* { return Row::createInstance(); },
              .fill = {this, &MaterialList::fillRow<Row>},
              .pitch = Row::size});
    // Rounded up: 12 offers need (12 + 4) / 5 = 3 rows, 10 need 2, and none need 0.
    LongGrid::show((offers_.size() + inARow - 1) / inARow);
}

void MaterialList::show(const std::vector<Stack>& offers, ItemOverlayType type) {
    offers_ = offers;
    type_ = type;
    showRows<itemLvUp5CCB>();
}

void MaterialList::show(const std::vector<int64_t>& uuids) {
    offers_.clear();
    for (int64_t uuid : uuids) offers_.push_back({uuid, 1});
    showRows<HorseItem5CCB>();
}

// It answers what he reads, or null.
static const char* addEach(MaterialTaker& taker, const std::vector<Stack>& offers, bool (*spared)(const Item&)) {
    // The message for a round in which nothing was left to take. The first successful take clears
    // it, so a full pass ends silently; running out of room or being given less than asked stops
    // the loop with its own message.
    const char* ending = "MOSHEN_RELIVE_ERCIXUANZE";
    for (const Stack& offer : offers) {
        if (!taker.selection().hasRoomFor(offer.uuid)) return "SELECT_COUNT_MAX";
        const Item* thing = thingWith(offer.uuid);
        const int rest = offer.count - taker.selection().countOf(offer.uuid);
        if (rest < 1 || !thing || (spared && spared(*thing))) continue;
        if (taker.addUUID(offer.uuid, rest, false) < rest) return "MOSHEN_RELIVE_SHANGXIAN";
        ending = nullptr;
    }
    return ending;
}

void MaterialList::addAll(bool (*spared)(const Item&)) {
    auto* taker = around<MaterialTaker>(*this);
    if (!taker || isEmpty()) return toast("MOSHEN_RELIVE_TIME_SHENGXING");
    // Works on a copy, because each addUUID may make the taker redraw and replace offers_ during
    // the loop.
    if (const char* ending = addEach(*taker, std::vector(offers_), spared)) toast(ending);
    // Brings the cells up to date with the counts just taken.
    refill();
}
