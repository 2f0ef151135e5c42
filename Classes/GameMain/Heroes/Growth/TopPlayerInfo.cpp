/*
 * Copies the player's name, silver, ingots and power into labels when refresh is called, and sends
 * the two plus buttons to the places where more can be had. The owner must call refresh again
 * after a change.
 */
#include "Classes/GameMain/Heroes/Growth/TopPlayerInfo.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"

SCREEN(TopPlayerInfo)

void TopPlayerInfo::describe(Spec& s) {
    s.click("addGoldClick", &Self::addGoldClick).click("addDemondClick", &Self::addDemondClick);
}

void TopPlayerInfo::refresh() {
    const Role& player = *Role::self();
    RoleName->setString(player.name);
    JinBi->setString(bigNumber(player.GetRoleValue(RV_SILVER)));
    YuanBao->setString(bigNumber(player.GetRoleValue(RV_YUANBAO)));
    lblFightPoint->setString("%d", player.getFightPoint());
}

void TopPlayerInfo::addGoldClick() { mainScene().enterCollectLayer(true); }

void TopPlayerInfo::addDemondClick() {
    // A set callback replaces the recharge page; it does not come on top of it.
    if (onIngots) onIngots();
    else mainScene().enterMallRecharge(true);
}
