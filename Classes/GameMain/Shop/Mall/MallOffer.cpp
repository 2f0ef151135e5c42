/*
 * Answers what an offer costs, how much of it is left and how it is bought, for a table row and a
 * sale entry alike. The getters branch on row_: if set, figures come from the table and the role's
 * counts, otherwise from entry_. choose() leads to a dialog or to askForOne(), and a purchase not
 * paid with money ends in order(), which sends it. Answers are kept in RoleShops through `stored`
 * and announced through `shown`; listeners redraw from the kept data, so it has to be there first.
 */
#include "Classes/GameMain/Shop/Mall/MallOffer.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "base/CountOn.h"
#include "protocol/MessageId.h"

static int vipLevel() { return Role::self()->GetRoleValue(RV_VIP); }

int MallOffer::itemId() const { return row_ ? row_->itemId : entry_.itemId; }
const std::string& MallOffer::mark() const { return row_ ? row_->mark : entry_.markPath; }
int MallOffer::currency() const { return row_ ? row_->currency : entry_.currency; }
// A row's limit depends on the VIP level, so it is worked out at each call and not kept.
int MallOffer::limit() const { return row_ ? RoleAssist::getCanBuyCountPerDay(row_, vipLevel()) : entry_.limit; }
// Counted by item, not by row, so two rows that sell the same item share one count.
int MallOffer::bought() const { return row_ ? mall::getBuyCountPerDay(row_->itemId) : entry_.bought; }
int MallOffer::left() const { return leftOf(limit(), bought()); }

int MallOffer::price(int count) const {
    // What was bought before goes into a row's price, so the same count may cost something else
    // after a purchase.
    return row_ ? RoleAssist::getBuyTotalPrice(row_, bought(), count) : RoleAssist::getBuyTotalPrice2(entry_, count);
}

bool MallOffer::isSoldOut() const {
    if (!row_) return mall::stateOf(entry_, 0, 0) == mall::SaleState::SoldOut;
    // Own packs have no count to compare; a pack is gone once its row id is among those bought.
    if (row_->tab == mall::OwnPacks) return std::ranges::count(role<RoleShops>().packsBought, row_->id) > 0;
    // A limit of 0 or below never sells out here; with a limit of 3, the third purchase does it.
    return limit() > 0 && bought() >= limit();
}

// ---- Buying

constexpr ConsumeTipsType buyInMall{4};

static void fillQuestion(ConsumeGroup& group, const Pay& question) {
    group.complete("MallName", question.data.text);
    group.complete("MallPrice", question.amount);
    // Any purse other than silver gets the picture of ingots.
    group.at<Sprite>("MallMoneyType").initWithFile(question.of == RV_SILVER ? "UI/Menu/silver.png" : "UI/Menu/ingots.png");
}
static const ConsumeKinds questions{{.kind = buyInMall, .group = "MallQuestions.MallGouMai", .fill = fillQuestion}};

void MallOffer::choose() const {
    constexpr int marchingOrder = 93, mostMarchingOrders = 99;
    // Comes first, so a row sold for money skips the checks below and always gets the box dialog.
    if (row_ && mall::isForMoney(*row_)) return mainScene().enterMallBuyGiftLayer(row_, row_->vipLevel);
    // Holding 99 still passes; 100 is refused.
    if (itemId() == marchingOrder && Role::self()->GetItemCountByItemId(marchingOrder) > mostMarchingOrders)
        return toast("CHUZHENGLING_SHANGXIAN");
    if (row_ && row_->tab == mall::Vip && !vipFrom(row_->vipLevel, "MALL_VIP_LOW_LV")) return;
    if (limit() == 0) askForOne();
    else if (row_) mainScene().enterMallBuyLayer(row_, 1, true);
    else mainScene().enterMallBuyLayer2(entry_, 1);
}

// The question may take the place of the dialog that asks it, so its answer goes to the scene.
void MallOffer::askForOne(void (*ordered)()) const {
    if (currency() == mall::Silver && !holds(RV_SILVER, price(), "FAMILY_YINBI_BUZU")) return;
    const ItemTableData* item = ItemTableData::getById(itemId());
    // The answer comes later, when the cell or dialog that holds this offer may be gone, so the
    // callback carries its own copy. An item without a row is asked about with an empty name.
    pay({.kind = buyInMall, .amount = price(), .of = mall::purseOf(currency()), .data = item ? item->name : std::string()},
        {&mainScene(), [offer = *this, ordered](GameMainScene*) {
             offer.order(1);
             if (ordered) ordered();
         }});
}

void MallOffer::order(int count) const {
    const ItemTableData* item = ItemTableData::getById(itemId());
    // An item whose bagPlace is above 1 asks for one place whatever the count; otherwise 10 pieces
    // ask for 10. A count below 1 ends silently.
    if (count < 1 || !bagRoom(item && item->bagPlace > 1 ? 1 : count)) return;
    if (!row_) return mainScene().getrewardSale(entry_.saleId, count);
    mainScene().request(STRUCT_NC_MALL_BUY_ITEM{row_->id, count},
                        {.wait = true, .once = true, .log = "SendData NCS_MALL_BUY_ITEM Error!"});
}

// ---- What the server says

static void countPurchase(const STRUCT_NS_MALL_BUY_ITEM_RES& r) {
    const MallTableData* row = MallTableData::getById(r.mallItemId);
    // The server's total replaces the old number, so an answer that comes twice does no harm. Rows
    // without a limit are not counted.
    if (r.success && row && MallOffer(row).limit() >= 0) role<RoleShops>().boughtToday[row->itemId] = r.boughtToday;
}

static void forgetDay(const None&) {
    // Counts of items whose limit outlasts the day stay.
    std::erase_if(role<RoleShops>().boughtToday, [](const auto& entry) { return mall::endsWithTheDay(entry.first); });
}

static void ownPacksCame(const STRUCT_NCS_ROLE_UPDOWN_DATA& r) {
    role<RoleShops>().packsBought = r.ups;
    role<RoleShops>().packsOffered = r.downs;
}

static void saleCame(const STRUCT_NC_ACTIVITY_MALLSALE_DATA& r) { role<RoleShops>().mallSales = r.sales; }

static void countSale(const STRUCT_NCS_ACTIVITY_MALLSALE_GETGIFT_RESPONSE& r) {
    // On a failure the old entries remain.
    if (r.result == 0) role<RoleShops>().mallSales = r.sales;
}

static const ModelRows stored{countPurchase, {forgetDay, MessageId::MallNewDay}, ownPacksCame, saleCame, countSale};

static void showPurchase(const STRUCT_NS_MALL_BUY_ITEM_RES& r) {
    constexpr int firstForHeroes = 202, lastForHeroes = 204;
    if (!r.success) return toast("MALL_BUY_FAIL");
    // Only the toast depends on the row and on `quiet`; the refresh and the broadcast below happen
    // for every success. A price of 0 or an empty price list gets the other wording.
    if (const MallTableData* row = MallTableData::getById(r.mallItemId); row && !r.quiet)
        toast(!row->prices.empty() && row->prices.front() > 0 ? "MALL_BUY_SUCCEED" : "BUGUAFU_RECEIVE_CHONGGONG");
    if (r.mallItemId >= firstForHeroes && r.mallItemId <= lastForHeroes) calls::refreshHeroUpgrade();
    broadcast(mallChanged, r);
}

static void showNewDay(const None&) { broadcast(mallChanged, std::nullopt); }
static void showSale(const STRUCT_NC_ACTIVITY_MALLSALE_DATA&) { push(saleChanged); }

static void showSalePurchase(const STRUCT_NCS_ACTIVITY_MALLSALE_GETGIFT_RESPONSE& r) {
    if (r.result != 0) return toast("OPERATION_FAILED");
    push(saleChanged);
    toast("MALL_BUY_SUCCEED");
}

static const SceneRows shown{showPurchase, {showNewDay, MessageId::MallNewDay}, showSale, showSalePurchase};
