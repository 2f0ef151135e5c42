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

// ================================================================ Its mark

static bool hasDice() {
    return firstWhere<LuckyRunModelTableData>(
        [](const auto& board) { return Role::self()->GetItemCountByItemId(board.itemId) > 0; });
}

static HubMark markOfMoneyHome() {
    const RoleGameEvents& game = role<RoleGameEvents>();
    const auto canTake = [&](const sXiaoXiaoLeData& gift) { return !gift.claimed && game.moneyHomeValue >= gift.requiredScore; };
    if (game.moneyHomeList.empty()) return markOf(HubEntry::MoneyGoHome);
    if (std::ranges::any_of(game.moneyHomeList, canTake)) return HubMark::Waits;
    return role<RoleEvents>().hubTipFlag ? HubMark::New : HubMark::None;
}

static HubMark markOfReturn() {
    constexpr int claimable = 1;
    const STRUCT_NS_ACTIVITY_QUNXIONGHUIGUI_DATA& state = role<RoleLoginEvents>().heroesReturn;
    if (std::ranges::any_of(state.rechargeGiftStates, [](const auto& gift) { return gift.second == claimable; }) ||
        state.dailyGiftState == claimable || state.activeGiftState == claimable)
        return HubMark::Waits;
    for (int tab = 1; tab < std::ssize(state.tabDots); ++tab)
        if (valueIn(state.tabDots, tab, false)) return HubMark::New;
    return markOf(HubEntry::HeroesReturn);
}

static HubMark markShownFor(ActivityChooseCCB_Type entry) {
    switch (entry) {
        case HubEntry::LimitedBoxes: return levelFrom(45, nullptr) ? markOf(entry) : HubMark::None;
        case HubEntry::Divination: return levelFrom(75, nullptr) ? markOf(entry) : HubMark::None;
        case HubEntry::LuckyRun: return hasDice() && role<RoleEvents>().happyPointFlag ? HubMark::Waits : HubMark::None;
        case HubEntry::OldMerchant: return role<RoleDrawEvents>().oldMerchantFlag ? HubMark::New : HubMark::None;
        case HubEntry::MoneyGoHome: return markOfMoneyHome();
        case HubEntry::HeroesReturn: return markOfReturn();
        default: return markOf(entry);
    }
}

void ActivityChooseCCB::updateTips() {
    const HubMark mark = markShownFor(entry_);
    tips->setVisible(mark != HubMark::None);
    waits->setVisible(mark == HubMark::Waits);
}
