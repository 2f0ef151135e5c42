/*
 * Shows what a suit piece is made of, compares it with the bag, and has the server make it. The
 * panel redraws whenever the role changes. A recipe without a lesser piece is requested straight
 * from the panel; one with it goes to a pop-up where the player marks the copy to give up, and
 * that pop-up sends the request instead. A reply with result 0 opens the effect pop-up for the
 * item that was asked for. Each of the three needs its item id set before it can show anything.
 */
#include "Classes/GameMain/Items/Equipment/EquipRecycleMakeInfo.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Strengthen/MaterialCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/equipment.h"

static const RoleItemsAttr& bag() { return Role::self()->bag; }

// ---- The panel

SCREEN(EquipRecycleMakeInfo)

void EquipRecycleMakeInfo::describe(Spec& s) {
    s.click("fight_handler", &Self::make, "makebutton")
        .click("equipmentBtn", &Self::tellOfResult)
        .clickEach("heroheadimage%dclick", 1, 3, &Self::tellOfNeed)
        .hear(roleChanged, &Self::updateUI);
}

// Both tables must know the id. updateUI reads the item's name without another check, so an id
// found in only one of them counts as no recipe.
const EquipTableData* EquipRecycleMakeInfo::recipe() const {
    return ItemTableData::getById(itemId_) ? EquipTableData::getById(itemId_) : nullptr;
}

void EquipRecycleMakeInfo::setItemId(int suitItemId) {
    itemId_ = suitItemId;
    updateUI();
}

void EquipRecycleMakeInfo::updateUI() {
    const EquipTableData* row = recipe();
    // An id without a recipe leaves the panel as it was last drawn.
    if (!row) return;
    name->setString(ItemTableData::getById(itemId_)->name);
    initItemIconWithID(*makeicon, itemId_);
    // Kept, because the same number tints the first need and decides whether the scroll's pieces
    // are mentioned at all.
    const int scrolls = RoleAssist::getItemCountByItemId(row->makeItem, bag());
    showNeed(0, row->makeItem, row->makeCount, scrolls);
    showNeed(1, makingStone, row->stoneCount, RoleAssist::getItemCountByItemId(makingStone, bag()));
    showNeed(2, row->returnItem, row->returnCount, RoleAssist::getItemStandAloneCountByItemId(row->returnItem, bag()));
    showScrollPieces(*row, scrolls < row->makeCount);
    makebutton->setEnabled(RoleAssist::canMakeSuit(itemId_, bag()));
}

// A need whose id has no item row hides its whole slot. Otherwise icon, name and count dim
// together while too little is held: of 3 needed, 2 held is dim and 3 is not. The text gives only
// the needed number; what is held shows in the tint alone.
void EquipRecycleMakeInfo::showNeed(int slot, int itemId, int count, int held) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    need_[slot]->setVisible(item);
    if (!item) return;
    initItemIconWithID(*icon_[slot], itemId);
    dimIcon(*icon_[slot], held < count);
    name_[slot]->setString(item->name);
    count_[slot]->setString(textOf("EQUIP_MAKE_ITEM_INFO_ITEM_NUM_FORMAT", count));
    for (Label* words : {&*name_[slot], &*count_[slot]}) words->setColor(held < count ? dimTint : white);
}

// Speaks of pieces only while scrolls are short. If a scroll takes 10 pieces and 7 are held, 3 are
// missing and scrollNotEnough shows; with 10 held, kehecheng shows instead. With scrolls enough,
// both are hidden.
void EquipRecycleMakeInfo::showScrollPieces(const EquipTableData& row, bool lacksScroll) {
    const PieceTableData* piece = PieceTableData::getById(row.makePiece);
    const int missing = (piece ? piece->needed : 0) - RoleAssist::getItemCountByItemId(row.makePiece, bag());
    HeroAbility->setString("%d", missing);
    scrollNotEnough->setVisible(lacksScroll && missing > 0);
    kehecheng->setVisible(lacksScroll && missing <= 0);
}

// The order matters: the first test also keeps a missing recipe from being read in the second. A
// recipe with a lesser piece sends nothing yet, and room for the new piece is asked for only when
// the request goes out from here.
void EquipRecycleMakeInfo::make() {
    if (!recipe() || !RoleAssist::canMakeSuit(itemId_, bag())) toast("EQUIP_SUIT_MAKE_FAILURE");
    else if (recipe()->returnItem) mainScene().enterEquipRecycleTip(itemId_);
    else if (bagRoom(1)) request(STRUCT_NCS_ROLE_SUIT_MAKE_REQUEST{itemId_}, {.wait = true, .once = true});
}

void EquipRecycleMakeInfo::tellOfResult() { mainScene().enterWeaponInfoLayerByItemId(itemId_); }

// The numbers follow the layout's names and start at 1, so 3 means needs[2], the lesser piece. A
// need of 0 has nothing to open.
void EquipRecycleMakeInfo::tellOfNeed(int number) {
    if (!recipe()) return;
    const int needs[] = {recipe()->makeItem, makingStone, recipe()->returnItem};
    if (needs[number - 1]) mainScene().enterItemInfo(needs[number - 1], 1, 0);
}

// ---- Which lesser piece goes into it

class EquipRecycleTip : public Screen<EquipRecycleTip, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OkButtonClick", &Self::send, "OKButton").click("CancelButtonClick", &Self::dismiss, "CancelButton");
    }
    void setEquipId(int suitItemId);

private:
    void loaded() override { setOperatorState(); }
    // Looked up anew through the marked cell's uuid each time. It is null while no cell is marked,
    // so every use has to test it.
    const Equip* chosen() const { return cell_ ? Role::self()->getEquipByUUID(cell_->uuid()) : nullptr; }
    void showRefund() { money->setString("%d", chosen() ? chosen()->CalculateReturnGold() : 0); }
    void choose(HorseItemCCB&);
    void send();

    int itemId_ = 0;
    // Doesn't keep the cell alive. setEquipId clears it before the list is filled again, so a mark
    // never carries over to another recipe.
    Weak<HorseItemCCB> cell_;
    BIND(NewScrollViewV2, list)
    BIND(Label, money)
};
SCREEN(EquipRecycleTip)

void GameMainScene::enterEquipRecycleTip(int suitItemId) {
    if (auto* s = pop<EquipRecycleTip>(2, 69)) {
        s->setEquipId(suitItemId);
        s->setVisible(true);
    }
}

void EquipRecycleTip::setEquipId(int suitItemId) {
    itemId_ = suitItemId;
    cell_ = nullptr;
    const EquipTableData* row = EquipTableData::getById(suitItemId);
    std::vector<Item*> copies = bag().itemsOf(row ? row->returnItem : 0);
    // Only copies that nobody wears and that have no child in the bag may be given up.
    std::erase_if(copies, [](const Item* copy) { return copy->info.ownerUuid || bag().hasChild(copy->info.uuid); });
    // The least valuable copies come first: lowest starExp, then lowest level. The ~ turns the
    // order of the uuids round, as ~5 is -6 and ~9 is -10, so among equals 9 stands before 5.
    std::ranges::sort(copies, {},
                      [](const Item* copy) { return std::tuple(copy->info.starExp, copy->info.level, ~copy->info.uuid); });
    const auto fill = [this](HorseItemCCB& cell, const Item* copy) {
        cell.bStrengthMode = false;
        cell.tapped = {this, &Self::choose};
        cell.setUUID(copy->info.uuid);
    };
    fillList<HorseItemCCB>(*list, copies, fill, {.flow = Flow::Across});
    showRefund();
}

// Keeps at most one cell marked by switching the former one off. The tapped cell's own state
// decides the rest: if the tap switched it off, nothing is chosen and the refund falls back to 0.
void EquipRecycleTip::choose(HorseItemCCB& cell) {
    if (cell_ && cell_ != &cell) cell_->setSelected(false);
    cell_ = cell.isSelected() ? &cell : nullptr;
    showRefund();
}

void EquipRecycleTip::send() {
    if (!chosen()) {
        toast("EQUIP_SUIT_MAKE_NEED_SELECT_COST_ITEM");
        return;
    }
    // Names the copy to give up as well, which the panel's direct request leaves out.
    request(STRUCT_NCS_ROLE_SUIT_MAKE_REQUEST{itemId_, chosen()->info.uuid}, {.wait = true, .once = true});
    dismiss();
}

// ---- The piece that was made

class EquipRecycleMakeEffect : public Screen<EquipRecycleMakeEffect, PopLayerInterface> {
public:
    void setItemId(int);

private:
    void loaded() override { m_bPopAction = false; }
    void shake() { GameShake::doShake(&mainScene(), 1, false); }
    void touchLayer() override;

    int itemId_ = 0;
    BIND(Sprite, itemicon)
};
SCREEN(EquipRecycleMakeEffect)

void GameMainScene::enterEquipSuitMakeEffect(int itemId) {
    // The item is checked before the pop-up is made, so an unknown id opens nothing.
    if (auto* s = ItemTableData::getById(itemId) ? pop<EquipRecycleMakeEffect>(1) : nullptr) {
        s->setItemId(itemId);
        s->setVisible(true);
    }
}

void EquipRecycleMakeEffect::setItemId(int itemId) {
    itemId_ = itemId;
    initItemIconWithID(*itemicon, itemId);
    Sound::playSound("Sound/equiprecyclemake.ogg");
    later(1.4f, &Self::shake);
}

void EquipRecycleMakeEffect::touchLayer() {
    PopLayerInterface::touchLayer();
    // An empty point relative to the anchor is the anchor itself, so the flight starts where the
    // icon stands on the screen.
    mainScene().flyAnimation_RewardItem({.kind = DropKind::Item, .id = itemId_, .count = 1}, itemicon->convertToWorldSpaceAR({}));
}

// The item comes from the request that is being answered. A free function handles the reply, since
// the pop-up that asked has already been dismissed by then.
static void showMade(const STRUCT_NCS_ROLE_SUIT_MAKE_RESPONSE& r, const STRUCT_NCS_ROLE_SUIT_MAKE_REQUEST& asked) {
    if (r.result == 0) mainScene().enterEquipSuitMakeEffect(asked.itemId);
    else toast("EQUIP_SUIT_MAKE_FAILURE");
}
static const SceneRows shown{showMade};
