/*
 * Answers what the offer holds and carries purchases to the server and back. Counts, start time
 * and flags live in RoleShops; the functions here read them afresh on each call and keep nothing.
 * Kinds are numbered from 1, whereas the counts are keyed from 0, so conversions happen here. A
 * purchase leaves through ask and returns to bought, which shows the rewards, stores the new
 * counts and redraws the page.
 */
#include "Classes/GameMain/Shop/BuyBack/offer.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "base/Lookup.h"

static std::vector<RewardItem> asRewards(const std::vector<giftData>& gifts) {
    std::vector<RewardItem> rewards;
    for (const giftData& gift : gifts) RoleAssist::getRewardItemFromGiftData(gift, rewards.emplace_back());
    return rewards;
}

namespace buyBack {

const Counts& counts() { return role<RoleShops>().buyBack.counts; }
// Kind 3 is found under key 2. A kind of 0 or less has no units.
int unitsLeft(int kind) { return kind > 0 ? valueIn(counts(), kind - 1) : 0; }
int64_t end() { return int64_t{role<RoleShops>().buyBack.startTime} + seconds; }

std::vector<RewardItem> rewardsOf(int kind, int units) {
    std::vector<giftData> gifts;
    addGifts(gifts, kind, units);
    return asRewards(gifts);
}

void ask(int kind, int units) {
    // The request numbers kinds from 0, so kind 3 goes out as 2.
    mainScene().request(STRUCT_NCS_ROLE_GETGOODS_RECEIVE{.kind = kind - 1, .count = units}, {.once = true});
}

}    // namespace buyBack

// ---- What the server says

// Before the model has the counts that are left: they tell what "all" was.
void GameMainScene::PlayGetGoodsEffct(const STRUCT_NC_ROLE_GETGOODS_RESULE& bought) {
    std::vector<giftData> gifts;
    if (bought.all) {
        // Kinds with no units are passed over. If addGifts fails for one kind, no prompt appears
        // at all, not even for those already gathered.
        for (const auto& [index, units] : buyBack::counts())
            if (units != 0 && !buyBack::addGifts(gifts, buyBack::kindAt(index), units)) return;
    } else if (!buyBack::addGifts(gifts, bought.kind, bought.count)) {
        return;
    }
    enterGiftBagPrompt(asRewards(gifts));
}

static void offered(const STRUCT_NC_GETGOODS_IS_OPEN& r) {
    RoleShops& shops = role<RoleShops>();
    // For a player below the level, an open offer counts as closed.
    shops.buyBackButton = r.open && Role::self()->GetRoleValue(RV_LEVEL) >= buyBack::fromLevel;
    // A closed offer leaves the data of the last one in place; buyBackButton tells whether it
    // still counts.
    if (shops.buyBackButton) shops.buyBack = r;
}
static const ModelRows stored{offered};

static void showOffer(const STRUCT_NC_GETGOODS_IS_OPEN&) { buyBack::refreshPage(); }

static void bought(const STRUCT_NC_ROLE_GETGOODS_RESULE& r) {
    constexpr int success = 1, firstRefusal = 2;
    static constexpr const char* refusals[] = {
        "PROMOTE_GETGOODS_LV",       "PROMOTE_GETGOODS_TIMELAST", "PROMOTE_NO_MONEY_BY_GOODS", "PROMOTE_GETGOODS_ALL",
        "PROMOTE_GETGOODS_TIMEOVER", "PROMOTE_GETGOODS_LASTTIME", "PROMOTE_NO_MONEY_BY_GOODS"};
    // Result 2 picks the first text and 8 the seventh; any other number fails without a toast.
    if (r.result >= firstRefusal && r.result - firstRefusal < std::ssize(refusals)) toast(refusals[r.result - firstRefusal]);
    if (r.result != success) return;
    mainScene().PlayGetGoodsEffct(r);
    role<RoleShops>().buyBack.counts = r.counts;
    buyBack::refreshPage();
}
static const SceneRows shown{showOffer, bought};
