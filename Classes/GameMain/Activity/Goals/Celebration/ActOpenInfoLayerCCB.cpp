/*
 * Fills the page of one day of the celebration and sends the requests that its buttons ask for.
 * show keeps the day and draws three sections, each from the table row of that day and from the
 * role's record. The tap handlers look both up again by the kept day. They change no record
 * themselves, so the marks on the page move only when show runs again after the record has
 * changed.
 */
#include "Classes/GameMain/Activity/Goals/Celebration/ActOpenInfoLayerCCB.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CelebrationRules.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "base/Lookup.h"

SCREEN(ActOpenInfoLayerCCB)

void ActOpenInfoLayerCCB::describe(Spec& s) {
    s.click("getButtonClick", &Self::getButtonClick, "getButton")
        .click("rechargeButtonClick", &Self::rechargeButtonClick, "rechargeButton")
        .clickEach("buyButton%dClick", 1, 3, &Self::buy);
}

// Gives a copy, so a change made to the result would not reach the role's record.
static KaiFuQingDianData recordOf(int day) { return valueIn(role<RoleEvents>().openCelebration, day, KaiFuQingDianData()); }

void ActOpenInfoLayerCCB::show(int day) {
    day_ = day;
    // The three sections below use the row without a test of their own, so this one must stay in
    // front of them.
    if (!celebration::rowOf(day)) return;
    showFreeGift();
    showTier();
    showOffers();
}

// Whoever didn't come on its day has missed it.
void ActOpenInfoLayerCCB::showFreeGift() {
    const bool taken = recordOf(day_).freeTaken, isToday = day_ == celebration::getOpenDays();
    free.show(drops(celebration::rowOf(day_)->freeDrop));
    // Just one of the three nodes shows: the mark if the gift is taken, the button if it waits
    // today, and the third on any other day.
    NodeBtn1->setVisible(!taken && isToday);
    NodeGot_login->setVisible(taken);
    NodeOut_login->setVisible(!taken && !isToday);
}

void ActOpenInfoLayerCCB::showTier() {
    const ActivityKaiFuQingDianTableData& row = *celebration::rowOf(day_);
    // The number of gifts earned is also the index of the next tier. With three tiers and one
    // earned, tier 1 shows; with three earned, min(3, 2) keeps the last one on view with its mark.
    // A tier counts only if it has both an amount and a drop.
    const size_t tiers = std::min(row.amounts.size(), row.drops.size()), earned = recordOf(day_).rechargeGifts.size();
    // Without this, tiers - 1 would wrap round to a huge number and the index would run past the
    // end.
    if (tiers == 0) return;
    const size_t tier = std::min(earned, tiers - 1);
    lblPrice_mid->setString(textOf("NEED_YUAN", row.amounts[tier]));
    paid.show(drops(row.drops[tier]));
    Node_6->setVisible(tier == 0);
    Node_30->setVisible(tier == 1);
    Node_98->setVisible(tier == 2);
    NodeBtn2->setVisible(earned < tiers);
    NodeGot->setVisible(earned >= tiers);
}

void ActOpenInfoLayerCCB::showOffers() {
    const ActivityKaiFuQingDianTableData& row = *celebration::rowOf(day_);
    const std::vector<int> bought = recordOf(day_).packs;
    for (int place = 0; place < std::ssize(offers); ++place) {
        // Places count from 0 in the row and in the record alike. A place that the row lacks is
        // drawn from an empty offer and gets no buy button.
        const bool exists = place < std::ssize(row.offers), isBought = std::ranges::count(bought, place) > 0;
        const TeHuiZuanData offer = exists ? row.offers[size_t(place)] : TeHuiZuanData();
        offers[place].show(drops(offer.drop));
        PriceOld[place]->setString("%d", offer.oldPrice);
        PriceNew[place]->setString("%d", offer.price);
        NodeBtn3_[place]->setVisible(exists && !isBought);
        NodeBoxGot[place]->setVisible(isBought);
    }
}

// ---- What each tap does

void ActOpenInfoLayerCCB::getButtonClick() {
    request(STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT{day_}, {.wait = true, .once = true});
}

void ActOpenInfoLayerCCB::rechargeButtonClick() {
    const ActivityKaiFuQingDianTableData* row = celebration::rowOf(day_);
    const size_t tier = recordOf(day_).rechargeGifts.size();
    // Once every tier is earned, the index equals the size and the tap does nothing.
    if (row && tier < std::min(row->recharges.size(), row->amounts.size()))
        doBuy(CHONGZHI_TYPE{row->recharges[tier]}, row->amounts[tier]);
}

void ActOpenInfoLayerCCB::buy(int number) {
    const ActivityKaiFuQingDianTableData* row = celebration::rowOf(day_);
    // Buttons count from 1 and offers from 0: button 2 reads offers[1] and sends 1. The range test
    // must come before the price is read.
    if (!row || number > std::ssize(row->offers) || !holds(RV_YUANBAO, row->offers[size_t(number - 1)].price)) return;
    request(STRUCT_NCS_ROLE_QINGDIAN_BUY_TEHUI_GIFT{day_, number - 1}, {.wait = true, .once = true});
}
