#include "Classes/GameMain/Activity/ActivityChooseCCB.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/Activity/hubEntries.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Lookup.h"

SCREEN(ActivityChooseCCB)

void ActivityChooseCCB::describe(Spec& s) {
    for (int row = 0; const hub::Entry& each : hub::entries()) {
        const auto& [member, selector, period, tap] = each.button;
        if (selector) s.click(selector, &Self::choose, member ? Spec::Items(member) : Spec::Items(), row);
        ++row;
    }
}

void ActivityChooseCCB::setActivityType(ActivityChooseCCB_Type entry) {
    entry_ = entry;
    for (const auto& child : biaoqian->getChildren()) child->setVisible(false);
    activityTime->setString("");
    const auto found = std::ranges::find(hub::entries(), entry, &hub::Entry::entry);
    if (found == hub::entries().end()) return;
    const hub::Button& button = found->button;
    if (const auto node = getMapNode().find(button.member ? button.member : ""); node != getMapNode().end() && node->second)
        node->second->setVisible(true);
    if (const auto event = Role::self()->activities.getOpenActivityInfo(button.period);
        button.period != hub::timeless && event.activityId > 0)
        activityTime->setString(periodText(event));
}

// The fund has one button: first it sells, and later it pays.
void ActivityChooseCCB::choose(int row) {
    const hub::Entry& chosen = hub::entries()[size_t(row)];
    if (!hub::tap(chosen)) return;
    const bool pays = chosen.entry == HubEntry::Fund && !Role::self()->activities.checkActivityOpenByType(EventType::Fund);
    broadcast(hubEntryChosen, pays ? HubEntry::FundClaim : chosen.entry);
}

// ================================================================ The red dot

static bool hasDice() {
    return firstWhere<LuckyRunModelTableData>(
        [](const auto& board) { return Role::self()->GetItemCountByItemId(board.itemId) > 0; });
}

static bool moneyHasComeHome() {
    const RoleGameEvents& game = role<RoleGameEvents>();
    const auto canTake = [&](const sXiaoXiaoLeData& gift) { return !gift.claimed && game.moneyHomeValue >= gift.requiredScore; };
    return role<RoleEvents>().hubTipFlag || std::ranges::any_of(game.moneyHomeList, canTake);
}

static bool returnHasGifts() {
    constexpr int claimable = 1;
    const STRUCT_NS_ACTIVITY_QUNXIONGHUIGUI_DATA& state = role<RoleLoginEvents>().heroesReturn;
    for (int tab = 1; tab < std::ssize(state.tabDots); ++tab)
        if (valueIn(state.tabDots, tab, false)) return true;
    return std::ranges::any_of(state.rechargeGiftStates, [](const auto& gift) { return gift.second == claimable; }) ||
           state.dailyGiftState == claimable || state.activeGiftState == claimable;
}

static bool hasDot(ActivityChooseCCB_Type entry) {
    const bool flagged = Role::self()->hasActivityNotification(entry);
    switch (entry) {
        case HubEntry::LimitedBoxes: return flagged && levelFrom(45, nullptr);
        case HubEntry::Divination: return flagged && levelFrom(75, nullptr);
        case HubEntry::LuckyRun: return hasDice() && role<RoleEvents>().happyPointFlag;
        case HubEntry::OldMerchant: return role<RoleDrawEvents>().oldMerchantFlag;
        case HubEntry::MoneyGoHome: return role<RoleGameEvents>().moneyHomeList.empty() ? flagged : moneyHasComeHome();
        case HubEntry::HeroesReturn: return flagged || returnHasGifts();
        default: return flagged;
    }
}

void ActivityChooseCCB::updateTips() { tips->setVisible(hasDot(entry_)); }
