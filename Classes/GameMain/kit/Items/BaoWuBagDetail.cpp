/*
 * Fills one row of a list of treasures and carries out its taps. setBaowuInfo stores two uuids,
 * that of the thing shown and `other`, and its mode decides which of two button groups is visible.
 * `other` is a hero in the one mode and a treasure in the other, so each click handler reads
 * other_ in its own sense. The row keeps uuids and no pointer to the item.
 */
#include "Classes/GameMain/kit/Items/BaoWuBagDetail.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/ItemType.h"

SCREEN(BaoWuBagDetail)

void BaoWuBagDetail::describe(Spec& s) {
    s.click("HeroDetail", &Self::HeroDetail, "icon")
        .click("genghuanClick", &Self::genghuanClick)
        .click("xuanzeClick", &Self::xuanzeClick);
}

void BaoWuBagDetail::setBaowuInfo(Item* item, int mode, int64_t other) {
    // Null leaves the row as it was, uuids included.
    if (!item) return;
    const ROLE_ITEM_INFO& info = item->info;
    uuid_ = info.uuid;
    other_ = other;
    zhuangbei->setVisible(info.ownerUuid != 0);
    BaoWuName->setString(item->itemRow->name);
    addTreasureSkillIconWithUUID(dressButtonAsItem(*icon, info.itemId), item);
    // Both texts are emptied first, since the branches below write them only for a level above 0
    // or a stack of more than one.
    LV->setString("");
    LV_strength->setString(" ");
    if (const auto* treasure = dynamic_cast<const Treasure*>(item)) {
        const int forged = treasure->getShowLevel();
        forge_img->setVisible(forged >= 1);
        if (forged >= 1) LV->setString("%d", forged);
        if (info.treasure.strengthLevel > 0) LV_strength->setString("+%d", info.treasure.strengthLevel);
    }
    // A stone has no forge level, so its count takes that label: a stack of 5 shows 5, a single
    // stone nothing.
    if (dynamic_cast<const PropStone*>(item) && info.count > 1) LV->setString("%d", info.count);
    genghuanNode->setVisible(mode == ForHero);
    xuanzeNode->setVisible(mode == ForTransfer);
}

void showTreasureOrStone(const Item& item, int popLayer) {
    if (item.itemRow->type == ItemType::Treasure) mainScene().enterBaowuInfo(item.info.uuid, popLayer);
    else mainScene().enterItemInfo(item.info.itemId, 1, 1);
}

void BaoWuBagDetail::HeroDetail() {
    // Looked up anew at each tap, because the thing may have left the bag since the row was
    // filled; then nothing opens.
    if (const Item* item = Role::self()->bag.getByUUID(uuid_)) showTreasureOrStone(*item, 3);
}

void BaoWuBagDetail::genghuanClick() {
    mainScene().NCSelectBaowu(other_, uuid_);
    mainScene().enterFightHeroInfo(other_, 0);
}

void BaoWuBagDetail::xuanzeClick() {
    if (list_) ::dismiss(*list_);
    showTreasureTransfer(other_, uuid_);
}

void showTreasureTransfer(int64_t from, int64_t to) {
    constexpr int transferPage = 3;
    mainScene().selectBaowuYancheng(from, transferPage, to);
}
