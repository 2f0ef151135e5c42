/*
 * Finds the amount of an item by its number: five currencies have their own places, and all others
 * are looked up in the purse and the bag.
 */
#include "Classes/GameMain/kit/Items/held.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/public/RoleAssist.h"

int heldOf(int itemId) {
    constexpr int guildCoin = 150, championCoin = 340, wagerCoin = 341, weaponPoints = 964, powerCoin = 2400100;
    if (itemId == guildCoin) return role<RoleGuild>().guildCoins;
    if (itemId == powerCoin) return Role::self()->GetRoleValue(RV_QIANZHI_COINS);
    if (itemId == championCoin) return Role::self()->GetRoleValue(RV_CHAMPIONSHIP_COINS);
    if (itemId == wagerCoin) return Role::self()->GetRoleValue(RV_CHAMPIONSHIP_COINS2);
    if (itemId == weaponPoints) return role<RoleHeroEvents>().divineWeaponScore.score;
    const int inPurse = Role::self()->getValueByGiftType(DROP_TYPE{RoleAssist::getDropTypeByItemId(itemId)}, itemId);
    // The larger one and not the sum, so an item known to both isn't counted twice: 500 and 500
    // give 500.
    return std::max(inPurse, Role::self()->GetItemCountByItemId(itemId));
}
