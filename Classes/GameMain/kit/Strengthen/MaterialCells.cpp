#include "Classes/GameMain/kit/Strengthen/MaterialCells.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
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
    for (Node* n = cell.getParent(); n; n = n->getParent())
        if (auto* found = dynamic_cast<T*>(n)) return found;
    return nullptr;
}

static const Item* thingWith(int64_t uuid) { return Role::self()->bag.getByUUID(uuid); }

static std::string levelMark(const Item& thing) {
    if (dynamic_cast<const Equip*>(&thing) || dynamic_cast<const Hero*>(&thing)) return format("+%d", thing.info.level);
    if (dynamic_cast<const Flag*>(&thing)) return format("+%d", RoleAssist::getFlagStaticLevel(thing.info.itemId));
    const auto* treasure = dynamic_cast<const Treasure*>(&thing);
    return treasure && treasure->getShowLevel() > 0 ? format("+%d", treasure->getShowLevel()) : "";
}

static int starsOf(const Item& thing) {
    const auto* hero = dynamic_cast<const Hero*>(&thing);
    if (!hero || !hero->row) return starsOfEquip(thing);
    const HeroStarTableData* row = RoleAssist::getHeroStarData(hero->info.starExp, hero->row->rarity, hero->row->heroType);
    return row ? row->id : 0;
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
        setSelected(!isSelected() && taker->addUUID(uuid_, 1, true) > 0);
    }
    tapped(*this);
}

// ---- A stack to choose from

void ItemLvUpCCB::setData(Offer offer, bool stacking) {
    offer_ = offer;
    nodeMany->setVisible(stacking);
    nodeLess->setVisible(!stacking);
    showCount();
    const Item* thing = thingWith(offer.uuid);
    if (!thing) return;
    showThing(*thing, *icon, *lv, *xingxing);
    showPromotion(*spHorseStage, RoleAssist::GetJieLvByExp(thing->info.mountRankExp));
}

int ItemLvUpCCB::chosen() const {
    const auto* taker = around<MaterialTaker>(*this);
    return taker ? taker->selection().countOf(offer_.uuid) : 0;
}

void ItemLvUpCCB::showCount() {
    const int count = chosen();
    num->setString(count > 0 ? format("%d/%d", count, offer_.count) : format("%d", offer_.count));
    shanchu->setVisible(count > 0);
}

int ItemLvUpCCB::addItem(int count, bool tip) {
    auto* taker = around<MaterialTaker>(*this);
    const int taken = taker ? taker->addUUID(offer_.uuid, count, tip) : 0;
    showCount();
    return taken;
}

void ItemLvUpCCB::iconClick() {
    const int more = taps_.add(left());
    const auto* taker = around<MaterialTaker>(*this);
    if (more < 1 || !taker) return;
    if (taker->selection().hasRoomFor(offer_.uuid)) addItem(more, true);
    else toast("SELECT_COUNT_MAX");
}

void ItemLvUpCCB::shanchuClick() {
    if (const int fewer = taps_.remove(chosen())) around<MaterialTaker>(*this)->removeUUID(offer_.uuid, fewer);
    showCount();
}

// ---- The list

static bool pilesUp(const Item* thing, ItemOverlayType list) {
    constexpr int inAllLists = 0;
    for (auto [id, row] : ItemOverlayTableData::dataMap)
        if (thing && row->itemId == thing->info.itemId && (row->picker == inAllLists || row->picker == list)) return true;
    return false;
}

void MaterialList::show(const std::vector<Offer>& offers, ItemOverlayType type) {
    stacks_.clear();
    things_.clear();
    fillRows<itemLvUp5CCB>(*this, offers, [&](ItemLvUpCCB& cell, Offer offer) {
        cell.setData(offer, pilesUp(thingWith(offer.uuid), type));
        stacks_.emplace_back(&cell);
    });
}

void MaterialList::show(const std::vector<int64_t>& uuids) {
    stacks_.clear();
    things_.clear();
    fillRows<HorseItem5CCB>(*this, uuids, [&](HorseItemCCB& cell, int64_t uuid) {
        cell.setUUID(uuid);
        things_.emplace_back(&cell);
    });
}

// It answers what he reads, or null.
static const char* addEach(MaterialTaker& taker, std::span<const Ref<HorseItemCCB>> things,
                           std::span<const Ref<ItemLvUpCCB>> stacks, bool (*spared)(const Item&)) {
    const auto isWanted = [=](int64_t uuid) { return thingWith(uuid) && !(spared && spared(*thingWith(uuid))); };
    const char* ending = "MOSHEN_RELIVE_ERCIXUANZE";
    for (const auto& cell : things) {
        if (cell->isSelected() || !isWanted(cell->uuid())) continue;
        if (taker.addUUID(cell->uuid(), 1, false) < 1) return "MOSHEN_RELIVE_SHANGXIAN";
        cell->setSelected(true);
        ending = nullptr;
    }
    for (const auto& cell : stacks) {
        if (!taker.selection().hasRoomFor(cell->uuid())) return "SELECT_COUNT_MAX";
        const int rest = cell->left();
        if (rest < 1 || !isWanted(cell->uuid())) continue;
        if (cell->addItem(rest) < rest) return "MOSHEN_RELIVE_SHANGXIAN";
        ending = nullptr;
    }
    return ending;
}

void MaterialList::addAll(bool (*spared)(const Item&)) {
    auto* taker = around<MaterialTaker>(*this);
    if (!taker || isEmpty()) toast("MOSHEN_RELIVE_TIME_SHENGXING");
    else if (const char* ending = addEach(*taker, things_, stacks_, spared)) toast(ending);
}

// ---- The question before precious things are fed

constexpr ConsumeTipsType feedPrecious = 20;
static const ConsumeKinds questions{{.kind = feedPrecious, .group = "StrengthenQuestions.shengxingtishi"}};

void confirmFeeding(const Selection& chosen, const Callback<>& feed) {
    if (chosen.holdsPrecious()) pay({.kind = feedPrecious, .of = RV_LEVEL}, {&mainScene(), [feed](GameMainScene*) { feed(); }});
    else feed();
}
