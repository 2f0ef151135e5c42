// What money buys at any time: ingots, the three cards, and the gifts for the first payments.
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/OfferRules.h"
#include "protocol/offer.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/mail.h"
#include "server/payments.h"

namespace server {

// ---- Cards. Their tasks pay each day.

// One that still runs gets longer: it counts as bought on the day after its last.
static int32_t renewed(int32_t bought, int32_t days) { return std::max(now(), timeOn(dayOf(bought) + days)); }

static Rewards giveCard(Player& p, const Payment& payment, Answer& a) {
    ROLE_ACTIVITY_INFO& info = p.role().activity;
    if (payment.kind == mall::weekCard.kind) info.weekCardTime = renewed(info.weekCardTime, 7);
    else if (payment.kind == mall::monthCard.kind) info.monthCardTime = renewed(info.monthCardTime, 30);
    else info.foreverCard = now();
    did(p, Deed::Buy, 1, a);    // they stand in the mall
    return giveIngotsFor(p, payment, a);
}

static bool lacksLifetimeCard(const Player& p, CHONGZHI_TYPE) { return p.role().activity.foreverCard <= 0; }

// ---- The first payment

static void noteFirstPayment(Player& p, const Payment&, Answer&) {
    FirstRechargeData& first = p.role().activity.firstRecharge;
    if (first.firstTime <= 0) first.firstTime = now();
    first.hundred = p.value(RV_RECHARGED) >= hundredGiftsNeed;
}

// An account that begins with payments behind it has had its gift.
static void dateEarlierPayments(Player& p, Answer&) {
    if (std::as_const(p).value(RV_RECHARGED) <= 0) return;
    FirstRechargeData& first = p.role().activity.firstRecharge;
    first.firstTime = timeOn(today() - 28);
    first.firstTaken = {0};
    first.hundred = p.value(RV_RECHARGED) >= hundredGiftsNeed;
}

static void takeFirstGift(Player& p, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT_RTN;
    FirstRechargeData& first = p.role().activity.firstRecharge;
    if (first.firstTime <= 0 || !first.firstTaken.empty()) return a.refuse(Reply{1});
    first.firstTaken = {0};
    const Rewards gift = giveDrop(p, CMakeConfigInt::GetValueToInt("firstRechargeGifts", 0), a);
    deliver(p,
            {.title = "With our thanks",
             .content = "Here is the rest of the gift for your first recharge.",
             .sender = "The treasury",
             .annexes = annexes(roll(CMakeConfigInt::GetValueToInt("firstRechargeGifts_mail_drop", 0)))},
            a);
    pushActivityInfo(p, a);
    a.reply(Reply{0, gift});
}

// One on each day from the first payment on.
static void takeHundredGift(Player& p, int32_t day, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT_RTN;
    FirstRechargeData& first = p.role().activity.firstRecharge;
    const int32_t drop = hundredGiftDrop(day);
    if (!drop || first.hundred <= 0 || today() - dayOf(first.firstTime) < day - 1 || std::ranges::count(first.hundredTaken, day))
        return a.refuse(Reply{1});
    first.hundredTaken.push_back(day);
    const Rewards gift = giveDrop(p, drop, a);
    pushActivityInfo(p, a);
    a.reply(Reply{0, gift});
}

static void takeGift(Player& p, const STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT& ask, Answer& a) {
    if (ask.gift == 0) takeFirstGift(p, a);
    else takeHundredGift(p, ask.gift, a);
}

static const RechargeKinds sold{
    {.from = 2, .to = 9, .give = giveIngotsFor},
    {.from = 11, .to = 12, .give = giveIngotsFor},
    {.from = 16, .give = giveIngotsFor},
    {.from = 24, .to = 26, .give = giveIngotsFor},
    {.from = 29, .give = giveIngotsFor},    // the small one that the first gift asks for
    {.from = mall::weekCard.kind, .give = giveCard},
    {.from = mall::monthCard.kind, .give = giveCard},
    {.from = mall::lifetimeCard.kind, .mayBuy = lacksLifetimeCard, .give = giveCard},
};
ANSWERS(takeGift)
HOOKS(onPaid(noteFirstPayment), onFirstLogin(dateEarlierPayments))

}    // namespace server
