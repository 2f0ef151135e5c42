// Special offers by day, week and month, and the free box of each day.
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "base/Lookup.h"
#include "protocol/offer.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/payments.h"

namespace server {

namespace {

struct Specials {
    bool boxTaken{};
    std::map<int32_t, int32_t> counts;    // by recharge kind
    FIELDS(boxTaken, counts)
};

}    // namespace

KEPT(Specials, "specials")

static int32_t firstDayOfNextMonth() {
    // The search starts tomorrow and stops at the first day of another month. On 30 January it
    // passes the 31st and returns 1 February; on the 31st it returns at once.
    int32_t day = today() + 1;
    while (monthOf(timeOn(day)) == monthOf(now())) ++day;
    return day;
}

static void tellState(const Player& p, Answer& a) {
    const Specials& his = p.kept<Specials>();
    // The two times are when the weekly and the monthly counts are renewed. Weeks are numbered so
    // that a week begins on day 7 times its number.
    a.push(STRUCT_NCS_ROLE_TEHUI_DATA_RTN{
        {his.boxTaken, his.counts, timeOn(7 * (weekOf(now()) + 1)), timeOn(firstDayOfNextMonth())}});
}

static void tell(const Player& p, Answer& a) {
    if (AsRole::isFilling()) return;
    STRUCT_NCS_ROLE_TEHUI_STATICDATA_RTN list;
    for (const auto& [id, row] : ActivityTeHuiGiftTableData::dataMap) list.packs.push_back({id});
    a.push(list);
    tellState(p, a);
}

template<int period> static void renew(Player& p, Answer& a) {
    Specials& his = p.kept<Specials>();
    if (period == SalePeriod::Day) his.boxTaken = false;
    for (const auto& [id, row] : ActivityTeHuiGiftTableData::dataMap)
        if (row->period == period) his.counts.erase(row->recharge);
    tellState(p, a);
}

static bool mayHave(const Player& p, const ActivityTeHuiGiftTableData* pack) {
    if (!pack || valueIn(p.kept<Specials>().counts, pack->recharge, 0) >= pack->limit || p.value(RV_VIP) < pack->vipToBuy)
        return false;
    // The call below isn't told which player is meant. It relies on model being alive, so model
    // has to stay a named value.
    const AsRole model = asRole(p);
    return isSalePackListed(*pack);
}

static bool isOfThisPeriod(int32_t time, int32_t period) {
    return period == SalePeriod::Month  ? monthOf(time) >= monthOf(now())
           : period == SalePeriod::Week ? weekOf(time) >= weekOf(now())
           : period == SalePeriod::Day  ? dayOf(time) >= today()
                                        : true;
}

static Rewards hand(Player& p, const ActivityTeHuiGiftTableData& pack, int32_t ordered, Answer& a) {
    // A payment may arrive after its period has ended. Ordered on Sunday and paid on Monday, a
    // weekly pack is still given, but it doesn't use up the new week's limit.
    if (isOfThisPeriod(ordered, pack.period)) ++p.kept<Specials>().counts[pack.recharge];
    const Rewards rewards = giveDrop(p, pack.drop, a);
    tellState(p, a);
    return rewards;
}

// ---- What is free

static void takeBox(Player& p, const STRUCT_NCS_ROLE_TEHUI_DAYFREEGIFT&, Answer& a) {
    // The exchange tests and marks in one step; on a refusal it was true already, so nothing has
    // changed. The new day clears it.
    if (std::exchange(p.kept<Specials>().boxTaken, true)) return a.refuse(STRUCT_NCS_ROLE_TEHUI_DAYFREEGIFT_RTN{1});
    const Rewards rewards = giveDrop(p, CMakeConfigInt::GetValueToInt("teHuiGift_dayFreeGift"), a);
    tellState(p, a);
    a.reply(STRUCT_NCS_ROLE_TEHUI_DAYFREEGIFT_RTN{0, rewards});
}

static void takePack(Player& p, const STRUCT_NCS_ROLE_TEHUIGIFT_GETGIFT& ask, Answer& a) {
    const ActivityTeHuiGiftTableData* pack = ActivityTeHuiGiftTableData::getById(ask.id);
    // mayHave has to come first, as it rules out a null pack before the price is read. Packs with
    // a price are left to givePaid.
    if (!mayHave(p, pack) || pack->price > 0) return a.refuse(STRUCT_NCS_ROLE_TEHUIGIFT_GETGIFT_RTN{1, ask.id});
    a.reply(STRUCT_NCS_ROLE_TEHUIGIFT_GETGIFT_RTN{0, ask.id, hand(p, *pack, now(), a)});
}

// ---- What costs money

static bool mayPay(const Player& p, CHONGZHI_TYPE kind) { return mayHave(p, RoleAssist::getTeHuiDataByChongZhiType(kind)); }

// The limit and the VIP level aren't tested again here: the money has been paid, so the pack is
// handed over even if he couldn't order it now.
static Rewards givePaid(Player& p, const Payment& payment, Answer& a) {
    const ActivityTeHuiGiftTableData* pack = RoleAssist::getTeHuiDataByChongZhiType(payment.kind);
    return pack ? hand(p, *pack, payment.ordered, a)
                : giveIngotsFor(p, payment, a);    // the row has gone since the order was opened
}

static bool hasReturned(const Payment& payment) {
    const ActivityTeHuiGiftTableData* pack = RoleAssist::getTeHuiDataByChongZhiType(payment.kind);
    // The reverse of the test in hand: true if the payment leaves the current count alone.
    return pack && !isOfThisPeriod(payment.ordered, pack->period);
}

static void tellPaid(const Player&, Payment& payment, Answer& a) { a.push(STRUCT_NCS_ROLE_TEHUI_RECHARGE_GIFT{payment.shown}); }

static const RechargeKinds sold{
    {.from = 2001, .to = 2999, .mayBuy = mayPay, .give = givePaid, .tell = tellPaid, .hasReturned = hasReturned}};
ANSWERS(takeBox, takePack)
HOOKS(afterRoleSync(tell), onNewDay(renew<SalePeriod::Day>), onNewWeek(renew<SalePeriod::Week>),
      onNewMonth(renew<SalePeriod::Month>))

}    // namespace server
