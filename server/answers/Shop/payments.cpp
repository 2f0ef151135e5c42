// Orders: how they are opened, reported and credited, each once.
#include "server/payments.h"
#include "server/Deeds.h"

#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/VipTables.h"
#include "base/Cells.h"
#include "base/Lookup.h"
#include "base/Signature.h"
#include "protocol/mall.h"
#include "server/Orders.h"
#include "server/Web.h"
#include "server/whoIs.h"

namespace server {

std::string paymentKey;

namespace {

struct PayOrders {
    std::map<int32_t, int32_t> open;    // the price, by kind
    std::set<std::string> credited;
    std::map<int32_t, std::set<int32_t>> told;    // all prices that he was ever asked for, by kind
    std::map<int32_t, std::set<int32_t>> days;    // on which he has ordered what wasn't credited yet, by kind
    FIELDS(open, credited, told, days)
};

// For what was credited while he was away.
struct Thanks {
    bool due{};
    int32_t levelBefore{};
    Rewards shown;
    FIELDS(due, levelBefore, shown)
};

enum class Verdict { Credited, CreditedBefore, BadSignature, UnknownRole, UnknownKind, WrongPrice, NotSaved };

}    // namespace

KEPT(PayOrders, "payorders")
KEPT(Thanks, "paythanks")

// ---- Kinds

static std::vector<RechargeKind>& kinds() {
    static std::vector<RechargeKind> all;
    return all;
}

RechargeKinds::RechargeKinds(std::initializer_list<RechargeKind> rows) {
    for (const RechargeKind& row : rows) {
        if (std::ranges::any_of(kinds(),
                                [&](const RechargeKind& known) { return known.from <= row.to && row.from <= known.to; })) {
            std::fprintf(stderr, "two rows for the recharge kind %d\n", row.from);
            std::abort();
        }
        kinds().push_back(row);
    }
}

static const RechargeKind* rowOf(int32_t kind) {
    const auto row = std::ranges::find_if(kinds(), [=](const RechargeKind& r) { return r.from <= kind && kind <= r.to; });
    return row == kinds().end() ? nullptr : &*row;
}

static bool mayBuy(const Player& p, CHONGZHI_TYPE kind) {
    const RechargeKind* row = rowOf(kind);
    return row && (row->mayBuy ? row->mayBuy(p, kind) : RoleAssist::isChongzhiTypeAvailable(kind, p.role().activity));
}

// Below 1: he can't buy it.
static int32_t priceFor(const Player& p, CHONGZHI_TYPE kind) {
    if (!mayBuy(p, kind)) return 0;
    const RechargeKind& row = *rowOf(kind);
    return row.price ? row.price(p, kind) : RoleAssist::getMoneyOfChongzhiType(kind, 0);
}

Rewards giveIngotsFor(Player& p, const Payment& payment, Answer& a) {
    return give(p, {ingots(int64_t{payment.money} * mall::ingotsForMoney + RoleAssist::getFreeJinbiByChongzhiType(payment.kind))},
                a);
}

// ---- Crediting

static void raiseVipLevel(Player& p) {
    for (const auto [level, row] : VipTableData::dataMap)
        if (level > std::as_const(p).value(RV_VIP) && row->recharge <= std::as_const(p).value(RV_VIP_RECHARGED))
            p.value(RV_VIP) = level;
}

static void thank(const Player& p, int32_t levelBefore, const Rewards& shown, Answer& a) {
    a.push(STRUCT_NCS_ROLE_VIPUP{levelBefore, p.value(RV_VIP), shown});
    a.push(STRUCT_NS_ROLE_CHANNEL11_PAY_MONEY{.success = true});
}

static void thankLater(Player& p, int32_t levelBefore, const Rewards& shown) {
    Thanks& thanks = p.kept<Thanks>();
    if (!std::exchange(thanks.due, true)) thanks.levelBefore = levelBefore;
    thanks.shown.insert(thanks.shown.end(), shown.begin(), shown.end());
}

static void thankAtLogin(Player& p, Answer& a) {
    if (!std::as_const(p).kept<Thanks>().due) return;
    const Thanks thanks = std::exchange(p.kept<Thanks>(), {});
    thank(p, thanks.levelBefore, thanks.shown, a);
}

static Rewards giveIngotsInstead(Player& p, const Payment& payment, Answer& a) {
    return give(p, {ingots(int64_t{payment.money} * mall::ingotsForMoney)}, a);
}

static void credit(Player& p, const RechargeKind& row, bool getsGoods, Payment payment, Answer& a) {
    const int32_t levelBefore = p.value(RV_VIP);
    give(p, {points(RV_RECHARGED, payment.money), points(RV_VIP_RECHARGED, payment.money)}, a);
    raiseVipLevel(p);
    ++p.role().activity.purchases[payment.kind];
    if (!getsGoods) payment.shown = giveIngotsInstead(p, payment, a);
    else if (row.give) payment.shown = row.give(p, payment, a);
    did(p, Deed::Recharge, payment.money, a, payment.kind);
    onPaid.run(p, payment, a);

    if (!p.world.isOnline(p)) return thankLater(p, levelBefore, payment.shown);
    pushActivityInfo(p, a);
    if (getsGoods && row.tell) row.tell(p, payment, a);
    thank(p, levelBefore, payment.shown, a);
}

// ---- From the game

static void prepare(Player& p, const STRUCT_NCS_ROLE_PREPARE_PAY_REQUEST& ask, Answer& a) {
    const int32_t price = paymentKey.empty() ? 0 : priceFor(p, CHONGZHI_TYPE{ask.kind});
    if (price > 0) {
        PayOrders& orders = p.kept<PayOrders>();
        orders.open[ask.kind] = price;
        orders.told[ask.kind].insert(price);
        orders.days[ask.kind].insert(today());
    }
    a.reply(STRUCT_NCS_ROLE_PREPARE_PAY_RESPONSE{price > 0});
}

// It doesn't say which order: an earlier one for the same may have been paid.
static void cancel(const Player&, const STRUCT_NC_ROLE_CANCEL_PAY&, Answer&) {}

// ---- From the firm: "order=ROLE_KIND_GROUP_TIME&money=30&sig=...", signed up to the last "&".

// Several orders for one thing can be paid before the first is reported. He gets it as often as he may buy it at that price, and
// at least once for each day on which it was offered anew. The rest comes as ingots.
static Verdict take(Player& p, const std::string& order, Payment payment, Answer& a) {
    const int32_t kind = payment.kind;
    const PayOrders& orders = std::as_const(p).kept<PayOrders>();
    if (orders.credited.contains(order)) return Verdict::CreditedBefore;
    const RechargeKind* row = rowOf(kind);
    if (!row) return Verdict::UnknownKind;
    const bool isOpen = payment.money == valueIn(orders.open, kind);
    const bool wasPrice = payment.money == RoleAssist::getMoneyOfChongzhiType(payment.kind, 0) ||
                          valueIn(orders.told, kind).contains(payment.money);
    // The game writes when he ordered it, and a changed one may write any day. What was open before days were noted is believed.
    const std::set<int32_t>* days = findIn(orders.days, kind);
    const bool isTrue = days ? days->contains(dayOf(payment.ordered)) : isOpen;
    if (!isTrue) payment.ordered = now();
    const bool getsGoods = isOpen || payment.money == priceFor(p, payment.kind) ||
                           (isTrue && wasPrice && row->hasReturned && row->hasReturned(payment));
    if (payment.money < 1 || (!getsGoods && !wasPrice)) return Verdict::WrongPrice;
    if (isOpen) p.kept<PayOrders>().open.erase(kind);
    p.kept<PayOrders>().credited.insert(order);
    p.kept<PayOrders>().days[kind].erase(dayOf(payment.ordered));
    credit(p, *row, getsGoods, payment, a);
    return Verdict::Credited;
}

static Verdict judge(const Query& report) {
    constexpr std::string_view mark = "&sig=";
    const size_t end = report.body.rfind(mark);
    if (end == std::string::npos) return Verdict::BadSignature;
    const std::string text = report.body.substr(0, end);
    if (!isSigned(text, report.body.substr(end + mark.size()), paymentKey)) return Verdict::BadSignature;

    std::map<std::string, std::string> values = pairs(text);
    const std::string order = values["order"];
    const size_t gap = order.find('_');
    if (gap == std::string::npos) return Verdict::UnknownKind;
    const int32_t roleId = csv::toInt(order), kind = csv::toInt(order.substr(gap + 1)),
                  ordered = csv::toInt(order.substr(order.rfind('_') + 1));

    Verdict verdict = Verdict::UnknownRole;
    const bool saved = report.transact([&](Answer& a) {
        Player* p = isAccount(roleId) ? a.worlds.player(roleId) : nullptr;
        if (!p) return;
        Answer his = a.to(*p);
        const Payment payment{CHONGZHI_TYPE{kind}, csv::toInt(values["money"]), ordered > 0 ? ordered : now()};
        verdict = take(*p, order, payment, his);
    });
    return saved ? verdict : Verdict::NotSaved;
}

// A firm reports again until it reads that the order is credited.
static Page reported(const Query& report) {
    const Verdict verdict = judge(report);
    const bool credited = verdict == Verdict::Credited || verdict == Verdict::CreditedBefore;
    return {format(R"({"ret":%d})", int(verdict)), credited ? 200 : verdict == Verdict::NotSaved ? 503 : 403};
}

static void payAtOnce(Player& p, const Words& w, Answer& a) {
    const CHONGZHI_TYPE kind{w.number(0)};
    const int32_t price = priceFor(p, kind);
    if (price < 1) throw BadOrder("he can't buy that");
    credit(p, *rowOf(kind), true, {kind, price}, a);
}

ANSWERS(prepare, cancel)
HOOKS(afterLogin(thankAtLogin))
PAGE("/pay", reported)
static const Orders orders{{"pay", "KIND", payAtOnce}};

}    // namespace server
