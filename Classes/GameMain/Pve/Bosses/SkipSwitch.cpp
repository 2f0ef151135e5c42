/*
 * Flips a yes-or-no setting kept in the user defaults; reaching either the level or the VIP level
 * is enough, and a refusal leaves it unchanged.
 */
#include "Classes/GameMain/Pve/Bosses/SkipSwitch.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/UserDefaults.h"

bool SkipSwitch::isOn() const { return userDefaults().getBool(key()); }

bool SkipSwitch::flip() const {
    const Role& player = *Role::self();
    if (player.GetRoleValue(RV_LEVEL) < level && player.GetRoleValue(RV_VIP) < vip) {
        toast(refusal, level, vip);
        return isOn();
    }
    userDefaults().setBool(key(), !isOn());
    return isOn();
}
