// Which mark an entry of the hubs shows. Most keep theirs in the model; some have a rule of their own.
#include "Classes/GameMain/Activity/hubEntries.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/scene/calls/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Lookup.h"

namespace hub {

// True as soon as he holds at least one of the item that some board names.
static bool hasDice() {
    return firstWhere<LuckyRunModelTableData>(
        [](const auto& board) { return Role::self()->GetItemCountByItemId(board.itemId) > 0; });
}

// While the list of gifts is empty, the mark from the model stands in. After that a gift he can
// take outranks the tip: with a value of 30, an unclaimed gift that needs 30 gives Waits, and one
// that needs 31 doesn't.
static HubMark markOfMoneyHome() {
    const RoleGameEvents& game = role<RoleGameEvents>();
    const auto canTake = [&](const sXiaoXiaoLeData& gift) { return !gift.claimed && game.moneyHomeValue >= gift.requiredScore; };
    if (game.moneyHomeList.empty()) return markOf(HubEntry::MoneyGoHome);
    if (std::ranges::any_of(game.moneyHomeList, canTake)) return HubMark::Waits;
    return role<RoleEvents>().hubTipFlag ? HubMark::New : HubMark::None;
}

// A gift he can claim goes before a dot on a tab, and both go before the mark in the model.
static HubMark markOfReturn() {
    constexpr int claimable = 1;
    const STRUCT_NS_ACTIVITY_QUNXIONGHUIGUI_DATA& state = role<RoleLoginEvents>().heroesReturn;
    if (std::ranges::any_of(state.rechargeGiftStates, [](const auto& gift) { return gift.second == claimable; }) ||
        state.dailyGiftState == claimable || state.activeGiftState == claimable)
        return HubMark::Waits;
    // Starts at 1, so element 0 of tabDots has no say in the mark.
    for (int tab = 1; tab < std::ssize(state.tabDots); ++tab)
        if (valueIn(state.tabDots, tab, false)) return HubMark::New;
    return markOf(HubEntry::HeroesReturn);
}

// The opening steps of OldMerchant store the beginning of the run under this same key, so the key
// must be changed in both places or in neither.
static HubMark markOfOldMerchant() {
    const bool isNew = role<RoleDrawEvents>().oldMerchantFlag && isNewEvent(oldMerchantSeenKey, EventType::CoinShop);
    return isNew ? HubMark::New : HubMark::None;
}

// The points of a day are lost at its end.
static HubMark markOfHappyPoints() {
    const Activity_ScoreSocks& his = role<RoleGameEvents>().scoreSocksInfo.state;
    return !his.claimed || his.socks > 0 ? HubMark::Waits : markOf(HubEntry::HappyPoints);
}

HubMark markOn(ActivityChooseCCB_Type entry) {
    switch (entry) {
        // Below the level the mark of the model is held back. No text is given for the refusal,
        // since this is asked for drawing and not after a tap.
        case HubEntry::LimitedBoxes: return levelFrom(45, nullptr) ? markOf(entry) : HubMark::None;
        case HubEntry::Divination: return levelFrom(75, nullptr) ? markOf(entry) : HubMark::None;
        // Needs both an item to play with and the flag that firstLoginCame sets. The model's own
        // mark isn't asked here.
        case HubEntry::LuckyRun: return hasDice() && role<RoleEvents>().happyPointFlag ? HubMark::Waits : HubMark::None;
        case HubEntry::OldMerchant: return markOfOldMerchant();
        case HubEntry::MoneyGoHome: return markOfMoneyHome();
        case HubEntry::HappyPoints: return markOfHappyPoints();
        case HubEntry::HeroesReturn: return markOfReturn();
        default: return markOf(entry);
    }
}

}    // namespace hub

// Rests on the values of HubMark rising from None to the strongest, so a new mark has to be put in
// at its rank.
HubMark calls::strongestHubMark(bool limited) {
    const hub::Hubs hub = limited ? hub::Limited : hub::Main;
    HubMark strongest = HubMark::None;
    // The comparison stands before lists, so the listing test is made only for a mark that would
    // win. A mark on an entry that isn't listed doesn't count.
    for (const hub::Entry& each : hub::entries())
        if (const HubMark mark = hub::markOn(each.entry); mark > strongest && hub::lists(hub, each)) strongest = mark;
    return strongest;
}
