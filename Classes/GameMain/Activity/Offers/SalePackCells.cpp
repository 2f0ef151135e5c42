/*
 * Draws the cells that sell packs and starts their purchase. The shared cell fills in price and
 * icons, remembers the offer's id, and on a tap finds the row again and passes it to the buy() of
 * the cell at hand. The two list cells call show() first and then add their own labels; their
 * buy() checks what is left and the player's standing before paying. Cells for packs of events get
 * the number left from outside and share only the icons.
 */
#include "Classes/GameMain/Activity/Offers/SalePackCells.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "protocol/offer.h"

SCREEN(SalePackCell)
SCREEN(Activity_SalePackCCB1)
SCREEN(Activity_SalePackCCB2)

int purchasesLeft(const ActivityTeHuiGiftTableData& offer) {
    return std::max(Role::self()->isCanBuyByType(offer.recharge, offer.limit), 0);
}

// ---- Both

void SalePackCell::describe(Spec& s) {
    // The item taps are numbered from 1, so itemClick takes away 1 to reach the list.
    s.click("BuyClick", &Self::BuyClick, "Buy").clickEach("Item%dClick", 1, slots, &Self::itemClick);
}

void SalePackCell::show(const ActivityTeHuiGiftTableData& offer) {
    offerId_ = offer.id;
    lblPrice->setString(textOf("NEED_YUAN", offer.price));
    showThings(drops(offer.drop));
}

// The count is a format string and must take exactly one number.
void SalePackCell::showThings(std::vector<RewardItem> things, const char* count) {
    things_ = std::move(things);
    // Has to come before the slots are filled. Things with nothing to show would otherwise leave
    // gaps, and a tap would land on the wrong thing.
    std::erase_if(things_, [](const RewardItem& thing) { return itemShownFor(thing) == 0; });
    tellOfHiddenRewards(things_.size(), slots, ItemIcon[0].get());
    for (int i = 0; i < slots; ++i) {
        // Slots past the last thing are hidden, which matters when a cell is used again for a
        // smaller pack.
        const bool exists = i < std::ssize(things_);
        NodeItem[i]->setVisible(exists);
        if (!exists) continue;
        initItemIconWithID(*ItemIcon[i], itemShownFor(things_[size_t(i)]));
        Num[i]->setString(format(count, things_[size_t(i)].count));
    }
}

void SalePackCell::BuyClick() {
    if (const auto* offer = ActivityTeHuiGiftTableData::getById(offerId_)) buy(*offer);
}

void SalePackCell::itemClick(int slot) {
    // A slot without a thing is ignored: with 2 things, slot 3 does nothing and slot 2 tells about
    // index 1.
    if (slot <= std::ssize(things_)) tellAbout(itemShownFor(things_[size_t(slot - 1)]));
}

void SalePackCell::tellAbout(int item) { mainScene().enterItemInfo(item, 1, 1); }

// ---- Packs of events

int purchasesLeft(const EventPack& pack, const std::vector<int>& freeTaken, const std::map<int, int>& bought) {
    // A free pack can be taken once, so the comparison itself is the answer: 1 while its id isn't
    // among the taken ones, 0 after.
    if (pack.kind == Free) return std::ranges::count(freeTaken, pack.id) == 0;
    return leftOf(pack.limit, valueIn(bought, pack.id));
}

void EventPackCell::showPack(const EventPack& pack, int left) {
    lblName->setString(pack.name);
    lblDes->setString(pack.description);
    lblPrice->setString(pack.kind == Free ? textOf("ACTIVITY_KUANGHUAN_FREE") : textOf("NEED_YUAN", pack.price));
    lblPriceOld->setString(textOf("NEED_YUAN", pack.oldPrice));
    lblLimit->setVisible(pack.kind != Free);
    lblLimit->setString("%d/%d", left, pack.limit);
    lblLimit_Today->setVisible(pack.kind == ByDay);
    lblLimit_Total->setVisible(pack.kind == InTotal);
    Buy->setEnabled(left > 0);
    showThings(drops(pack.drop), "%d");
}

// ---- The row of the list

// Since the player last left the page.
static bool hasBecomeBuyable(const ActivityTeHuiGiftTableData& offer) {
    // Both demands must be met now, and at least one not yet at the stored marks. For VIP 4 and
    // level 30, marks of 3 and 35 give true at VIP 4; marks of 4 and 35 give false.
    return levelFrom(offer.level, nullptr) && vipFrom(offer.vipToBuy, nullptr) &&
           (storedMark(Role::getSalePackVipLevel, 0) < offer.vipToBuy ||
            storedMark(Role::getSalePackPlayerLevel, 0) < offer.level);
}

void Activity_SalePackCCB1::setData(const ActivityTeHuiGiftTableData* offer) {
    show(*offer);
    // Must follow show(), which has written the price in money that this replaces.
    if (offer->price <= 0) lblPrice->setString(textOf("PET_SKILL_TRAIN_INFO_FREE"));
    const int left = purchasesLeft(*offer);
    NodeSale->setVisible(left > 0);
    NodeDid->setVisible(left < 1);
    Time->setString("%d", offer->limit);
    Time_left->setString("%d", left);
    lblTitle->setString(offer->title);
    NodePercent->setVisible(offer->price > 0);
    lblPercent->setString(offer->discount);
    NodeLimit->setVisible(offer->vipToBuy > 0);
    lblLimit->setString("%d", offer->vipToBuy);
    TipSalePack->setVisible(hasBecomeBuyable(*offer));
    isFree->setVisible(offer->price <= 0 && left > 0);
}

static void tellSoldOut(int period) {
    if (period == SalePeriod::Day) toast("TEHUI_NO_BUY_TIME");
    if (period == SalePeriod::Week) toast("TEHUI_NO_BUY_TIME_WEEK");
    if (period == SalePeriod::Month) toast("TEHUI_NO_BUY_TIME_MONTH");
}

void Activity_SalePackCCB1::buy(const ActivityTeHuiGiftTableData& offer) {
    // What is left is checked first, so a sold-out pack says so even to a player whose VIP or
    // level is too low. A free pack then goes to the server as a request and not through payment.
    if (purchasesLeft(offer) <= 0) return tellSoldOut(offer.period);
    if (!vipFrom(offer.vipToBuy) || !levelFrom(offer.level, "TEHUI_NEED_PLAYER_LEVEL")) return;
    if (offer.price > 0) doBuy(offer.recharge, offer.price);
    else request(STRUCT_NCS_ROLE_TEHUIGIFT_GETGIFT{offer.id}, {.wait = true, .once = true});
}

// ---- The plain one

void Activity_SalePackCCB2::setData(const ActivityTeHuiGiftTableData* offer) {
    show(*offer);
    lblCount->setString("%d", purchasesLeft(*offer));
}

void Activity_SalePackCCB2::buy(const ActivityTeHuiGiftTableData& offer) {
    // Has one text for sold out, whatever the period, and always pays with money.
    if (purchasesLeft(offer) <= 0) toast("TEHUI_NO_BUY_TIME");
    else if (vipFrom(offer.vipToBuy)) doBuy(offer.recharge, offer.price);
}
