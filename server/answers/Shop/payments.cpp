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

namespace server {

std::string paymentKey;

namespace {

struct PayOrders {
    std::map<int32_t, int32_t> open;    // the price, by kind
    std::set<std::string> credited;
    FIELDS(open, credited)
};

enum class Verdict { Credited, CreditedBefore, BadSignature, UnknownRole, NoOpenOrder, WrongPrice, NotSaved };

}    // namespace

KEPT(PayOrders, "payorders")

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

// Below 1: he can't buy it.
static int32_t priceFor(const Player& p, CHONGZHI_TYPE kind) {
    const RechargeKind* row = rowOf(kind);
    if (!row || !(row->mayBuy ? row->mayBuy(p, kind) : RoleAssist::isChongzhiTypeAvailable(kind, p.role().activity))) return 0;
    return row->price ? row->price(p, kind) : RoleAssist::getMoneyOfChongzhiType(kind, 0);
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

static void credit(Player& p, const RechargeKind& row, Payment payment, Answer& a) {
    const int32_t levelBefore = p.value(RV_VIP);
    give(p, {points(RV_RECHARGED, payment.money), points(RV_VIP_RECHARGED, payment.money)}, a);
    raiseVipLevel(p);
    ++p.role().activity.purchases[payment.kind];
    if (row.give) payment.shown = row.give(p, payment, a);
    did(p, Deed::Recharge, payment.money, a, payment.kind);
    onPaid.run(p, payment, a);

    pushActivityInfo(p, a);
    if (row.tell) row.tell(p, payment, a);
    a.push(STRUCT_NCS_ROLE_VIPUP{levelBefore, p.value(RV_VIP), payment.shown});
    a.push(STRUCT_NS_ROLE_CHANNEL11_PAY_MONEY{.success = true});
}

// ---- From the game

static void prepare(Player& p, const STRUCT_NCS_ROLE_PREPARE_PAY_REQUEST& ask, Answer& a) {
    const int32_t price = paymentKey.empty() ? 0 : priceFor(p, CHONGZHI_TYPE{ask.kind});
    if (price > 0) p.kept<PayOrders>().open[ask.kind] = price;
    a.reply(STRUCT_NCS_ROLE_PREPARE_PAY_RESPONSE{price > 0});
}

static void cancel(Player& p, const STRUCT_NC_ROLE_CANCEL_PAY& ask, Answer&) { p.kept<PayOrders>().open.erase(ask.kind); }

// ---- From the firm: "order=ROLE_KIND_GROUP_TIME&money=30&sig=...", signed up to the last "&".

static Verdict take(Player& p, const std::string& order, int32_t kind, int32_t money, Answer& a) {
    PayOrders& orders = p.kept<PayOrders>();
    if (orders.credited.contains(order)) return Verdict::CreditedBefore;
    const RechargeKind* row = rowOf(kind);
    if (!row || !orders.open.contains(kind)) return Verdict::NoOpenOrder;
    if (orders.open[kind] != money) return Verdict::WrongPrice;
    orders.open.erase(kind);
    orders.credited.insert(order);
    credit(p, *row, {CHONGZHI_TYPE{kind}, money}, a);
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
    if (gap == std::string::npos) return Verdict::NoOpenOrder;
    const int32_t roleId = csv::toInt(order), kind = csv::toInt(order.substr(gap + 1));

    Verdict verdict = Verdict::UnknownRole;
    const bool saved = report.transact([&](Answer& a) {
        Player* p = roleId >= Worlds::firstAccountId ? a.worlds.player(roleId) : nullptr;
        if (!p) return;
        Answer his = a.to(*p);
        verdict = take(*p, order, kind, csv::toInt(values["money"]), his);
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
    credit(p, *rowOf(kind), {kind, price}, a);
}

ANSWERS(prepare, cancel)
PAGE("/pay", reported)
static const Orders orders{{"pay", "KIND", payAtOnce}};

}    // namespace server
