/*
 * Answers yes-or-no questions about the player by comparing his role's values, bag and open
 * features with what is asked. Nearly all of them end in one helper that shows the refusal, so a
 * caller can chain them with || and the first that fails is the one that speaks.
 */
#include "Classes/GameMain/widgets/Gates.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/RoleItemsAttr.h"

// The text is shown only on refusal, and a null key keeps it silent. The further arguments fill
// the text's placeholders.
template<class... A> static bool allow(bool may, const char* key, const A&... a) {
    if (!may && key) toast(key, a...);
    return may;
}

bool serverAllows(ClientModule module, const char* key) { return allow(Role::self()->clientModuleOpen(module), key); }
bool activityOpen(ActivityType type, const char* key) {
    return allow(Role::self()->activities.getOpenActivityInfo(type).open, key);
}
bool levelFrom(int level, const char* key) { return allow(Role::self()->GetRoleValue(RV_LEVEL) >= level, key, level); }
bool vipFrom(int level, const char* key) { return allow(Role::self()->GetRoleValue(RV_VIP) >= level, key, level); }
// Reaching the limit exactly is still allowed.
bool bagRoom(int64_t entries, const char* key) { return allow(entries + Role::self()->bag.getAllStackNum() <= bagLimit, key); }

bool functionOpen(BuildingType feature) { return FunctionInterface::isFunctionOpened(feature, true); }
bool functionOpen(BuildingType feature, const char* key) {
    // Passes false here, so that the caller's text is the one shown.
    return allow(FunctionInterface::isFunctionOpened(feature, false), key);
}

bool buildingOpen(BuildingType building) { return FunctionInterface::isBuildingOpen(building, true); }
bool ladderIdle() { return allow(role<RoleLadders>().idle, "TIANTISAI_CAN_NOT_REPLACE"); }

bool holds(ROLE_ATTR_VALUES value, int64_t amount, const char* key) {
    return allow(Role::self()->GetRoleValue(value) >= amount, key);
}
bool holds(ROLE_ATTR_VALUES value, int64_t amount) {
    const bool enough = holds(value, amount, nullptr);
    // The offer names the whole amount, not the part that is lacking.
    if (!enough && value == RV_YUANBAO) game.offerRecharge(amount);
    return enough;
}
bool holdsItems(int itemId, int64_t count, const char* key) {
    return allow(Role::self()->GetItemCountByItemId(itemId) >= count, key);
}
