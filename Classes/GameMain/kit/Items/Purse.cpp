/*
 * Reads the player's role afresh at each show() and writes three numbers into the page's labels.
 */
#include "Classes/GameMain/kit/Items/Purse.h"

#include "Classes/Core/role/Role.h"

void Purse::show() const {
    const Role& player = *Role::self();
    power_->setString("%d", player.getFightPoint());
    silver_->setString("%d", player.GetRoleValue(RV_SILVER));
    ingots_->setString("%d", player.GetRoleValue(RV_YUANBAO));
}
