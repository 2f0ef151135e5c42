/*
 * Shows the player's level, power and purse, and handles entering and leaving the equipment pages.
 * The purse redraws whenever the role or one of its values changes. A page notes on entry which
 * state the main scene was in, and on leaving goes by that note.
 */
#include "Classes/GameMain/kit/Strengthen/EquipPage.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/public/Equip.h"
#include "Classes/public/names/Page.h"

SCREEN(LordValues)

void LordValues::describe(Spec& s) { s.hear(roleChanged, &Self::refresh).hear(roleValueChanged, &Self::refresh); }

void LordValues::refresh() {
    const Role& player = *Role::self();
    zhugongdengji->setString(levelText(player.GetRoleValue(RV_LEVEL)));
    HeroAbility->setString("%d", player.getFightPoint());
    lblGold->setString("%d", player.GetRoleValue(RV_SILVER));
    lblYuanbao->setString("%d", player.GetRoleValue(RV_YUANBAO));
}

// The pop-up that led here has closed by now, and has given the state back to the page below it.
void EquipPage::begin(int64_t equip, GameMainLayerState state) {
    equip_ = equip;
    // Read before setCurrentLayerState replaces it below; leaveFor would otherwise find the page's
    // own state.
    openedOn_ = mainScene().m_nLayerState;
    setVisible(true);
    mainScene().setCurrentLayerState(state);
    mainScene().showBar(false);
}

// The owner is looked up only on leaving. Equipment that is gone counts as worn by nobody.
void EquipPage::leave() { leaveFor(equip_ ? equip_.get()->info.ownerUuid : 0); }

void EquipPage::leaveFor(int64_t wearer) {
    constexpr int equipmentTab = 1;
    if (openedOn_ == Page::Bag) mainScene().selectBag(equipmentTab, false);
    else if (openedOn_ == Page::HeroInfo && wearer) mainScene().enterFightHeroInfo(wearer, 0, false);
    else mainScene().enterFightHeroInfo(0, false);
}
