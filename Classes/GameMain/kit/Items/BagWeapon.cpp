/*
 * Fills the row of a piece of equipment and gives it the controls its state asks for: putting on,
 * selling or choosing for jewels. The row keeps the uuid and draws itself again whenever
 * roleChanged is heard. setInfo and setState decide on the visibility of different nodes, so
 * neither undoes the other and their order is free.
 */
#include "Classes/GameMain/kit/Items/BagWeapon.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SuitTables.h"

SCREEN(BagWeapon)

void BagWeapon::describe(Spec& s) {
    s.click("EquipClick", &Self::EquipClick, "Equip")
        .click("StongButtonClick", &Self::StongButtonClick)
        .click("Select", &Self::Select, "SelectBtn")
        .click("ItemIcon", &Self::ItemIcon, "Icon")
        .click("sxBtnClick", &Self::sxBtnClick, "sxBtn")
        .click("menuCallbackPromote", &Self::menuCallbackPromote, "miPromote")
        .hear(roleChanged, &Self::refresh);
}

// ---- How it draws itself

void showPromotion(Sprite& badge, int step) {
    // No picture is looked for at step 0 or below, and the badge stays hidden as well when
    // initWithFile reports a failure.
    badge.setVisible(step > 0 && badge.initWithFile(RoleAssist::getPromotionImg(step)));
}

void BagWeapon::setInfo(Item* item) {
    const auto* equip = dynamic_cast<const Equip*>(item);
    // This also catches the null that refresh passes on when the piece is no longer found; the row
    // then keeps its last look.
    if (!equip) return;
    const ROLE_ITEM_INFO& info = equip->info;
    uuid_ = info.uuid;
    zhuangbei->setVisible(info.ownerUuid != 0);
    dressButtonAsItem(*Icon, info.itemId);
    WeaponName->setString(equip->itemRow->name);
    pinjieValue->setString("%d", equip->row ? equip->row->equipGrade : 0);
    WeaponLevel->setString(levelText(info.level));
    PriceText->setString("%d", equip->itemRow->sellPrice);
    xingxing->show(starsOfEquip(*equip));
    // The experience is turned into a step only for a piece that has a promotion row; the 0 for
    // others hides the badge.
    showPromotion(*spPromotion,
                  SuitPromotionTableData::getById(info.itemId) ? RoleAssist::getPromotionByExp(info.itemId, info.exp) : 0);
    sxBtn->setVisible(mostStarExp(*equip) > 0);
    miPromote->setVisible(SuitPromotionTableData::getById(info.itemId));
    showGems(*equip);
    showMainValue(*equip);

    const Hero* wearer = Role::self()->getHeroByUUID(info.ownerUuid);
    WeaponHero->setString(wearer ? wearer->itemRow->name : "");
    WeaponHero->setVisible(wearer);
    WeaponHeroTips->setVisible(wearer);
}

void BagWeapon::refresh() { setInfo(Role::self()->getEquipByUUID(uuid_)); }

void BagWeapon::showGems(const Equip& equip) {
    // The row is drawn again and again, and the piece may have fewer jewels than the last time.
    for (const auto& stone : Stone) stone->setVisible(false);
    int shown = 0;
    // Only jewels found in the bag move shown on, so the pictures stand without gaps: with {x, a,
    // b} and x not found, a goes to Stone[0] and b to Stone[1]. Stone needs a place for each jewel
    // that a piece can hold.
    for (const int64_t uuid : equip.jewels)
        if (const Jewel* jewel = Role::self()->bag.find<Jewel>(uuid)) {
            Stone[shown]->initWithFile(jewel->itemRow->icon);
            Stone[shown++]->setVisible(true);
        }
}

void BagWeapon::showMainValue(const Equip& equip) {
    int kind = -1, base = 0, current = 0;
    float levelValue = 0, factor = 0;
    std::string label;
    // Fills all of its arguments by reference; the row uses just the label and the current value.
    equip.getTypeAndValue(kind, base, label, levelValue, factor, current);
    WeaponValueType->setString(label);
    WeaponValue->setString("+%d", current);
}

void BagWeapon::setState(int state) {
    state_ = state;
    putOn->setVisible(state == ToPutOn);
    zbLabel->setVisible(state == ToPutOn);
    for (Node* selling : std::initializer_list<Node*>{&*Price, &*PriceText}) selling->setVisible(state == ToSell);
    // Selling and choosing for jewels share this button, and Select tells them apart.
    SelectBtn->setVisible(state == ToSell || state == ForJewels);
    growth->setVisible(state != ForJewels);    // those pages would open below the choice
}

// ---- What each tap does

void BagWeapon::EquipClick() {
    // ToPutOnUnseen lets the tap through as well, although setState shows putOn only for ToPutOn.
    if (state_ != ToPutOn && state_ != ToPutOnUnseen) return;
    Role::self()->deleteNewEquipUUIDByUUID(uuid_);
    mainScene().NCSelectEquip(hero_, uuid_);
    mainScene().enterFightHeroInfo(hero_, 0);
}

void BagWeapon::Select() {
    // A choice for jewels is passed on at once, while in the other states a second tap takes the
    // first one back.
    if (state_ == ForJewels) picked(uuid_);
    else selected_ = !selected_;
}

void BagWeapon::StongButtonClick() {
    // Looked up at the tap, because the detail page wants the piece itself and it may be gone by
    // then.
    if (Equip* equip = Role::self()->getEquipByUUID(uuid_)) mainScene().enterEquipDetail(equip, true);
}

void BagWeapon::sxBtnClick() { mainScene().enterEquipStarUpLayer(uuid_); }
void BagWeapon::menuCallbackPromote() { mainScene().enterSuitPromotionLayer(uuid_); }
