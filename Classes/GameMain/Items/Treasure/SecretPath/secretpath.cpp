/*
 * Stores what the server says of the secret path and tells how long its merchant stays. Replies go
 * into RoleRaid, and his remaining seconds become a fixed server time in SecretPathMerchant. The
 * screens read both back, so his clock runs down without new replies.
 */
#include "Classes/GameMain/Items/Treasure/SecretPath/secretpath.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleRaid.h"
#include "Classes/Core/role/RoleStateOf.h"

ROLE_STATE(SecretPathMerchant)

int merchantSecondsLeft() {
    // With leaves at 1000, server second 990 gives 10 and 1005 gives 0.
    return int(std::clamp<int64_t>(role<SecretPathMerchant>().leaves - TimeOffSetManager::getServerUTCSecond(), 0, INT_MAX));
}

bool merchantHasOffers() {
    // all_of holds for an empty list, so no goods also means no offers.
    return merchantSecondsLeft() > 0 && !std::ranges::all_of(role<RoleRaid>().mysteryShop.goods, &CSDuoBaoShopData::bought);
}

// ---- What the server says

static void storeState(const STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA& state) {
    role<RoleRaid>().mysteryPath = state;
    role<SecretPathMerchant>().leaves = int64_t(TimeOffSetManager::getServerUTCSecond()) + state.merchantSecondsLeft;
}

template<class Reply> static void storeStateOf(const Reply& r) {
    // A refused reply must not overwrite the stored state.
    if (r.result == 0) storeState(r.state);
}

static void storeShop(const STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_ASK& shop) { role<RoleRaid>().mysteryShop = shop; }

static void storePurchase(const STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_BUY& r) {
    if (r.result == 0) storeShop(r.shop);
}

static const ModelRows stored{storeState, storeStateOf<STRUCT_NS_ROLE_BAOWU_MIDAO_SOUSUO>,
                              storeStateOf<STRUCT_NS_ROLE_BAOWU_MIDAO_TAKE_BOX>, storeShop, storePurchase};
