/*
 * Fills panels that each describe one piece of equipment: figures and buttons, description, suit,
 * or refining. Both setters turn their argument into an Equip pointer and pass it to the panel's
 * own show(), with null for a piece that lacks its table rows. The pointer may aim at a sample
 * that lives no longer than the call, so a show() has to finish with it before it returns. The
 * first panel therefore keeps the uuid alone, and its buttons hand that to the other screens.
 */
#include "Classes/GameMain/Items/Equipment/WeaponInfoDetail.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Equipment/equipment.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SuitTables.h"

static constexpr Color dimLine{122, 84, 48};

// Folds a missing piece and one without table rows into null, so that a show() needs a single test
// before it reads row and itemRow.
static const Equip* ifKnown(const Equip* equip) { return equip && equip->row && equip->itemRow ? equip : nullptr; }

void WeaponInfoPanel::setEquipUUID(int64_t uuid) { show(ifKnown(Role::self()->getEquipByUUID(uuid))); }

void WeaponInfoPanel::setEquipItemId(int itemId) {
    // The sample is a local, gone when this method ends.
    const Equip sample = sampleOf(itemId);
    show(ifKnown(&sample));
}

// ---- Figures and ways

SCREEN(WeaponInfoDetail1)

void WeaponInfoDetail1::describe(Spec& s) {
    s.click("RedBtn", &Self::RedBtn, "miRed")
        .click("OrangeBtn", &Self::OrangeBtn, "miOrange")
        .click("duanzaoBtn", &Self::duanzaoBtn, "duanzao")
        .click("menuCallbackPromote", &Self::menuCallbackPromote, "miPromote")
        .timelines("moren", "forge", "orange", "red");
}

void WeaponInfoDetail1::show(const Equip* equip) {
    // Set before the early return, so that the buttons don't keep the uuid of an earlier piece.
    // Zero counts as not owned in showWays().
    uuid_ = equip ? equip->info.uuid : 0;
    NodeFigures->setVisible(equip);
    if (!equip) return;
    showFacts(*equip);
    showWays(*equip);
}

void WeaponInfoDetail1::showFacts(const Equip& equip) {
    equipBigIcon->initWithFile(equip.row->icon);
    showNameInQuality(*equipName, equip);
    pinjieValue->setString("%d", equip.row->equipGrade);
    equipLv->setString("%d", equip.info.level);
    for (Label* name : {&*equipAttrName, &*Name_perStrength}) name->setString(mainValueName(equip.row->attribute));
    equipAttrValue->setString("%d", mainValueOf(equip));
    // Without data for the present level there is no gain to compute, and zero is shown.
    Value_perStrength->setString("%f", equip.getCurrentEquipLvData() ? equip.getLevelUpAttrAddValue() : 0);
    // There are five sprites, so a count of 5 passes as it is, while 6 would pass as 0.
    showStars(star_, starsOfEquip(equip) <= star_.size() ? starsOfEquip(equip) : 0);
    showPromotionOf(*spPromotion, equip);
}

// The timelines show the buttons of the red forge, which takes the best that the other makes, and of refining.
void WeaponInfoDetail1::showWays(const Equip& equip) {
    const int quality = equip.itemRow->quality;
    // The recipe's pointer becomes a bool: a piece forges if the table has a row for its item.
    const bool forges = DuanZaoTableData::getById(equip.info.itemId), owned = uuid_ != 0;
    // The order decides. A piece that can be refined is "red" even if it has a recipe; without a
    // recipe it is "moren"; with one it is "orange" at exactly bestForgeableQuality and "forge" at
    // any other quality.
    runTimeline(*this, canBeRefined(equip) ? "red" : !forges ? "moren" : quality == bestForgeableQuality ? "orange" : "forge");
    // The plain forge is offered below the best quality, and just for a piece that the player
    // owns, as openForge() needs its uuid.
    duanzao->setVisible(owned && forges && quality < bestForgeableQuality);
    miPromote->setVisible(owned && SuitPromotionTableData::getById(equip.info.itemId));
}

void WeaponInfoDetail1::RedBtn() {
    if (mayForge()) mainScene().enterRedBtn(uuid_);
}

void WeaponInfoDetail1::OrangeBtn() {
    if (mayForge()) mainScene().enterOrangeBtn(uuid_);
}

void WeaponInfoDetail1::duanzaoBtn() { openForge(uuid_); }
void WeaponInfoDetail1::menuCallbackPromote() { mainScene().enterSuitPromotionLayer(uuid_); }

// ---- Description

SCREEN(WeaponInfoDetail2)

void WeaponInfoDetail2::show(const Equip* equip) { words->setString(equip ? equip->itemRow->description : ""); }

// ---- Suit

SCREEN(WeaponInfoDetail3)
SCREEN(WeaponInfoDetail3New)

SuitTiers::Style WeaponInfoDetail3::style() const { return {.onlyExactCount = true, .namedKinds = 4}; }

SuitTiers::Style WeaponInfoDetail3New::style() const {
    // Kinds 4 to 7 are stored tenfold: 50 of kind 5 shows as 5, while 50 of kind 3 stays 50.
    const auto shown = [](int kind, float value) { return kind >= 4 && kind <= 7 ? value / 10 : value; };
    return {.isNew = true, .onlyExactCount = true, .namedKinds = 8, .shown = shown};
}

// Finds one piece per slot, ordered by slot. Where several rows of a suit share a slot, the last
// one visited wins. The cast to size_t turns a negative slot into a huge number, so one comparison
// refuses both ends.
static std::map<int, const ItemTableData*> piecesBySlot(int suit) {
    std::map<int, const ItemTableData*> pieces;
    for (auto [id, row] : EquipTableData::dataMap)
        if (row->suit == suit && size_t(row->slot) < SuitSlots().size() && ItemTableData::getById(id))
            pieces[row->slot] = ItemTableData::getById(id);
    return pieces;
}

void WeaponInfoDetail3::show(const Equip* equip) {
    const SuitTableData* suit = equip ? SuitTableData::getById(equip->row->suit) : nullptr;
    if (!suit) return;
    name->setString("%s %s", suit->name, suit->secondName);
    const SuitSlots filled = suitSlotsOf(*equip);
    int line = 0;
    for (const auto& [slot, item] : piecesBySlot(suit->id)) {
        piece_[line]->setString(item->name);
        // The line moves on here, in the second use, so that name and colour land on the same
        // label.
        piece_[line++]->setColor(filled[size_t(slot)] ? litTier : dimLine);
    }
    while (line < piece_.size()) piece_[line++]->setString("");
    tiers->show(suit, filled, style());
}

// ---- Refining

SCREEN(WeaponInfoDetail4)

void WeaponInfoDetail4::show(const Equip* equip) {
    constexpr Color reached{0, 175, 0};
    if (!equip) return;
    const int slot = equip->row->slot, step = RoleAssist::getHongZhuangJingLianStep(equip->info.refineExp);
    Stage->setString("%d/%d", step, RoleAssist::getHongZhuangJingLianMaxJIE());
    // A negative value from the lookup shows as +0.
    attribute2->setString("+%d", std::max(RoleAssist::getHongZhuangJingLianAttrValue(slot, step), 0));
    // The slot indexes the specials below, so one outside the suit's slots, negative included,
    // ends here.
    if (size_t(slot) >= SuitSlots().size()) return;
    // The slot's number serves as the property's kind.
    attribute1->setString(propertyName(slot));
    int line = 0;
    for (auto [level, row] : ZhuangBeiXiuLianAttrTableData::dataMap) {
        const auto [kind, value] = row->specials[size_t(slot)];
        // Levels that bring this slot nothing take no line, and once the labels are used up the
        // remaining rows are passed over.
        if (value <= 0 || line == level_.size()) continue;
        level_[line]->setString(textOf("ZHUANGBEI_JINGLIAN_JH_NAME", level));
        // Kinds 4 to 7 are percentages: a value of 5 reads "+5%" for kind 4 and "+5" for kind 2.
        gift_[line]->setString(kind >= 4 && kind <= 7 ? "%s+%d%%" : "%s+%d", propertyName(kind), value);
        // At step 10 the gifts of level 10 and below are lit, and one of level 15 is dim.
        for (Label* part : {&*level_[line], &*gift_[line]}) part->setColor(step >= level ? reached : dimLine);
        ++line;
    }
}
