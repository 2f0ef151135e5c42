// The offers of the mall's cards, and the super month card.
#include "Classes/public/MallRules.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/eventstate.h"
#include "protocol/mall.h"
#include "protocol/offer.h"
#include "server/answers/Activity/calendar.h"
#include "server/mail.h"
#include "server/payments.h"

namespace server {

namespace {

struct CardOffers {
    int32_t since{};
    Run missed;    // the last run of the value month card that has ended without one
    FIELDS(since, missed)
};

}    // namespace

KEPT(CardOffers, "cardOffers")

// ---- Once a lord has settled in, the month card is offered for two days, and then the lifetime card

static void tellOffers(const Player& p, Answer& a) {
    const auto hasBought = [&](const mall::Card& card) {
        return valueIn(p.role().activity.purchases, int32_t(card.kind), 0) > 0;
    };
    const int32_t first = p.kept<CardOffers>().since, second = timeOn(dayOf(first) + 2);
    a.push(STRUCT_NS_ROLE_MONTH_CARD_DATA{first, hasBought(mall::monthCard)});
    a.push(STRUCT_NS_ROLE_LIFE_CARD_DATA{first && now() >= second ? second : 0, hasBought(mall::lifetimeCard)});
}

static void beginOffers(Player& p, Answer&) {
    if (p.level() >= calendar::settledLevel && std::as_const(p).kept<CardOffers>().since == 0) p.kept<CardOffers>().since = now();
}
static void levelReached(Player& p, int32_t, Answer& a) {
    beginOffers(p, a);
    tellOffers(p, a);
}

// ---- The value month card: the first month card of a run brings a gift

static void tellValueCard(const Player&, const Run& run, Answer& a) {
    a.push(STRUCT_NCS_ACTIVITY_GET_CHAOZHIYUEKA_INFO_RESULT{true, run.begin, run.length});
}

static void endValueCard(Player& p, const Run& run, Answer&) {
    p.kept<CardOffers>().missed = std::as_const(p).role().activity.superCardTime < run.begin ? run : Run();
}

// The payment may be reported after the run.
static void addValueGift(Player& p, int32_t ordered, Answer& a) {
    constexpr int32_t gift = 729096;
    const Run run = runOf(p, EventType::ValueMonthCard), missed = std::as_const(p).kept<CardOffers>().missed;
    if (missed && ordered >= missed.begin && ordered < missed.end()) p.kept<CardOffers>().missed = {};
    else if (run && p.role().activity.superCardTime < run.begin) p.role().activity.superCardTime = now();
    else return;
    deliverGoods(p, "Value month card", "This comes with your card.", roll(gift), a, "The treasury");
}

static void cardBought(Player& p, const Payment& payment, Answer& a) {
    if (payment.kind == mall::monthCard.kind) addValueGift(p, payment.ordered, a);
    if (payment.kind == mall::monthCard.kind || payment.kind == mall::lifetimeCard.kind) tellOffers(p, a);
}

// ---- The super month card

static Rewards giveSuperCard(Player& p, const Payment&, Answer& a) {
    p.role().activity.superMonthCardTime = now();
    return give(p, {items(superCard::token, superCard::tokens), ingots(superCard::ingots)}, a);
}

static void tellSuperCard(const Player&, Payment& payment, Answer& a) {
    a.push(STRUCT_NCS_ROLE_CHARGE_MONTH{});
    payment.shown.clear();
}

static void takeBonus(Player& p, const STRUCT_NCS_ROLE_GET_SUPERMONTHCARD_BONUS_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_GET_SUPERMONTHCARD_BONUS_RESPONSE;
    constexpr int32_t noCard = 1, takenToday = 2;
    ROLE_ACTIVITY_INFO& info = p.role().activity;
    if (RoleAssist::getChongzhiDailyLeftTimes(superCard::kind, info) == 0) return a.refuse(Reply{noCard});
    if (RoleAssist::getSpanDays(now(), info.superMonthCardTaken) < 1) return a.refuse(Reply{takenToday});
    info.superMonthCardTaken = now();
    giveDrop(p, superCard::dailyDrop, a);
    pushActivityInfo(p, a);
    a.reply(Reply{});
}

// What depends on the date alone is drawn anew on this.
static void beginDay(Player& p, Answer& a) {
    endDayOf(p.role().activity.superMonthCardTaken);
    pushActivityInfo(p, a);
    tellOffers(p, a);
}

static const RechargeKinds sold{{.from = superCard::kind, .give = giveSuperCard, .tell = tellSuperCard}};
ANSWERS(takeBonus)
HOOKS(onLogin(beginOffers), onLevelUp(levelReached), afterRoleSync(tellOffers), onPaid(cardBought),
      afterNotice(EventType::ValueMonthCard, tellValueCard), onRunEnds(EventType::ValueMonthCard, endValueCard),
      onNewDay(beginDay))

}    // namespace server
