// Gifts in tiers for what a player recharges: during a run, on each of its days, on so many days, and at all.
#include "Classes/public/OfferRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/event.h"
#include "protocol/eventstate.h"
#include "protocol/lovegod.h"
#include "protocol/rechargegifts.h"
#include "protocol/rechargereturn.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

namespace {

// Rewards recharging by comparing totals with tiers and remembering which tiers were taken. The
// three rebates share templates that differ in their event and messages: beginRebate stores the
// lifetime total as a base, and claims and endings measure against it. The daily one renews that
// base on each new day, delivering what the day before had earned. Another event counts days with
// a payment instead of money, and the opening rebate compares the lifetime total itself. Where an
// event has an end hook, unclaimed gifts are marked as taken and delivered there.
struct Claims {
    int32_t startTotal{};    // recharged before
    std::vector<int32_t> taken;
    int32_t firstDay{};
    FIELDS(startTotal, taken, firstDay)
};

// The names inside are what the templates use to reach the event and the messages. Each rebate is
// a type of its own so that it has its own kept record, even when their runs overlap.
struct OnceRebate : Claims {
    static constexpr ActivityType type = EventType::RechargeRebate;
    using Info = STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUI_INFO;
    using Request = STRUCT_NC_ACTIVITY_CHONGZHIHUIKUI_REQUEST;
    using Reply = STRUCT_NS_ACTIVITY_CHONGZHIHUIKUI_RESPONSE;
};

struct DailyRebate : Claims {
    static constexpr ActivityType type = EventType::DailyRebate;
    using Info = STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUIEVERYDAY_INFO;
    using Request = STRUCT_NC_ACTIVITY_CHONGZHIHUIKUIEVERYDAY_REQUEST;
    using Reply = STRUCT_NS_ACTIVITY_CHONGZHIHUIKUIEVERYDAY_RESPONSE;
};

// That of the love god. Its reply brings the goods.
struct LoveRebate : Claims {
    static constexpr ActivityType type = EventType::LoveGod;
    using Info = STRUCT_NS_ACTIVITY_LOVEHUIKUI_INFO;
    using Request = STRUCT_NCS_ACTIVITY_LOVEHUIKUI_GETGIFT;
    using Reply = STRUCT_NCS_ACTIVITY_LOVEHUIKUI_GETGIFT_RTN;
};

struct RechargeDay {
    // Kept apart from the count of days, which lives in the role data, and reset together with it
    // in beginDays.
    int32_t last = -1;    // that has counted
    FIELDS(last)
};

}    // namespace

KEPT(OnceRebate, "rebate")
KEPT(DailyRebate, "dailyRebate")
KEPT(LoveRebate, "loveRebate")
KEPT(RechargeDay, "rechargeDay")

// ---- The three rebates

template<class R> static void beginRebate(Player& p, const Run&, Answer&) {
    // Nothing is counted payment by payment: with a base of 500 and a total of 800 now, 300 were
    // recharged in the run. The day is needed by the daily rebate alone.
    p.kept<R>() = {{p.value(RV_RECHARGED), {}, today()}};
}

template<class R> static void tellRebate(const Player& p, const Run& run, Answer& a) {
    const ActivityTableData& event = *ActivityTableData::getById(run.event);
    // The client gets the base, not the progress, together with the ids already taken and the
    // tiers with their goods.
    typename R::Info info{p.kept<R>().startTotal, p.kept<R>().taken, {event.id, event.level}};
    for (const ChongZhiHuiKuiStruct& tier : event.rebates)
        RoleAssist::getRewardItemFromDropId(info.table.steps.emplace_back(chongZhiHuiKui{tier.id, tier.cost}).rewards, tier.drop);
    a.push(info);
}

template<class R> static void claimRebate(Player& p, const typename R::Request& ask, Answer& a) {
    // These numbers go out in the reply, so their order is part of the protocol.
    enum Result : int32_t { Claimed, NotReached, TakenBefore, Closed };
    const auto refuse = [&](Result why) { a.refuse(typename R::Reply{ask.stepId, why}); };
    const ActivityTableData* event = ActivityTableData::getById(runOf(p, R::type).event);
    if (!event || p.level() < event->level) return refuse(Closed);
    R& claims = p.kept<R>();
    const auto tier = std::ranges::find(event->rebates, ask.stepId, &ChongZhiHuiKuiStruct::id);
    // A step that doesn't exist is answered like one that wasn't reached. This test comes first
    // because the cost is read from the tier.
    if (tier == event->rebates.end() || p.value(RV_RECHARGED) - claims.startTotal < tier->cost) return refuse(NotReached);
    if (std::ranges::count(claims.taken, ask.stepId)) return refuse(TakenBefore);
    claims.taken.push_back(ask.stepId);
    typename R::Reply reply{ask.stepId, Claimed};
    const Rewards rewards = giveDrop(p, tier->drop, a);
    // Compiled in just for those replies that have a field for the goods; the others report the
    // result alone.
    if constexpr (requires { reply.rewards; }) reply.rewards = rewards;
    a.reply(reply);
}

// `recharged` is the total up to the end.
template<class R> static void endRebate(Player& p, const Run& run, int32_t recharged, Answer& a) {
    const ActivityTableData& event = *ActivityTableData::getById(run.event);
    R& claims = p.kept<R>();
    std::vector<int32_t> rest;
    for (const ChongZhiHuiKuiStruct& tier : event.rebates) {
        // Players below the event's level get nothing at the end, as in claimRebate. The costs are
        // compared with `recharged`, not with the current total, because the daily rebate closes a
        // day after newer money may have come in.
        if (p.level() < event.level || recharged - claims.startTotal < tier.cost || std::ranges::count(claims.taken, tier.id))
            continue;
        claims.taken.push_back(tier.id);
        rest.push_back(tier.drop);
    }
    deliverRest(p, run, rest, a);
}
template<class R> static void end(Player& p, const Run& run, Answer& a) { endRebate<R>(p, run, p.value(RV_RECHARGED), a); }

// Closes the last counted day and opens today. With a base of 1000, 300 paid yesterday and 50 just
// now, the total is 1350: `before` is 1300, so yesterday is settled with 300 and the 50 count for
// today.
static void renewDailyRebate(Player& p, int32_t paidToday, Answer& a) {
    // Both a payment and the new day lead here. Whichever comes first does the work, and the other
    // must not move the base again, or today's money would be lost.
    if (p.kept<DailyRebate>().firstDay == today()) return;
    const int32_t before = p.value(RV_RECHARGED) - paidToday;
    if (const Run run = runOf(p, DailyRebate::type)) endRebate<DailyRebate>(p, run, before, a);
    // Set after the settlement, which still needs the old base and the old list.
    p.kept<DailyRebate>() = {{before, {}, today()}};
}

// A payment can be reported while the player is away, before the login that begins his new day.
static void countForToday(Player& p, const Payment& payment, Answer& a) {
    if (eventRuns(p, DailyRebate::type)) renewDailyRebate(p, payment.money, a);
}

static void beginRebateDay(Player& p, Answer& a) {
    const Run run = runOf(p, DailyRebate::type);
    if (!run) return;
    // No payment is at hand here, so the whole total belongs to the time before today, unless a
    // payment has already opened the day.
    renewDailyRebate(p, 0, a);
    tellRebate<DailyRebate>(p, run, a);
    pushActivityInfo(p, a);    // a shown panel draws itself anew on this
}

// ---- Days with a recharge. The event's `prize` names its rows.

static void beginDays(Player& p, const Run& run, Answer&) {
    // Assigning the whole struct also empties the days and the gifts taken in the run before.
    p.role().activity.rechargeDays = {.type = ActivityTableData::getById(run.event)->prize};
    p.kept<RechargeDay>() = {};
}

static void countDay(Player& p, const Payment&, Answer&) {
    // The event is tested first, so a payment outside it doesn't use up the day. The exchange
    // returns the day that counted last: the first payment of a day finds an older one and adds 1,
    // a second finds today and adds nothing.
    if (eventRuns(p, EventType::RechargeDays) && std::exchange(p.kept<RechargeDay>().last, today()) != today())
        ++p.role().activity.rechargeDays.days;
}

static void endDays(Player& p, const Run& run, Answer& a) {
    RechargeDaysData& state = p.role().activity.rechargeDays;
    std::vector<int32_t> rest;
    for (const auto& [id, gift] : ActivityRechargeDaysTableData::dataMap) {
        // Gifts are marked by their number of days, not by row id, just as claimDays does it; the
        // kind keeps out the rows of other runs.
        if (gift->kind != state.type || gift->days > state.days || std::ranges::count(state.taken, gift->days)) continue;
        state.taken.push_back(gift->days);
        rest.push_back(gift->drop);
    }
    deliverRest(p, run, rest, a);
}

static void claimDays(Player& p, const STRUCT_NCS_ACTIVITY_RECHANGEDAYS_GETGIFT& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_RECHANGEDAYS_GETGIFT_RTN;
    RechargeDaysData& state = p.role().activity.rechargeDays;
    // Found by kind and days together, since the same number of days can occur in the rows of
    // several runs.
    const auto* gift = firstWhere<ActivityRechargeDaysTableData>(
        [&](const auto& row) { return row.kind == state.type && row.days == ask.days; });
    if (!gift || !eventRuns(p, EventType::RechargeDays) || state.days < ask.days || std::ranges::count(state.taken, ask.days))
        return a.refuse(Reply{});
    state.taken.push_back(ask.days);
    const Rewards rewards = giveDrop(p, gift->drop, a);
    pushActivityInfo(p, a);
    a.reply(Reply{ask.days, rewards});
}

// ---- The rebate of the server's opening, which counts all that was ever recharged

static void tellOpeningRebate(const Player&, const Run& run, Answer& a) {
    a.push(STRUCT_NCS_ACTIVITY_GET_CHONGZHICHENGZHANG_INFO_RESULT{true, run.begin, run.length});
}

// No base is subtracted here, so money paid before the event began counts too. The event has no
// hook for its end, so tiers must be claimed while it runs.
static void claimOpeningRebate(Player& p, const STRUCT_NCS_ROLE_ACTIVITY_GET_CHONGZHI_CHENGZHANGJIHUA_REWARD_REQUEST& ask,
                               Answer& a) {
    using Reply = STRUCT_NCS_ROLE_ACTIVITY_GET_CHONGZHI_CHENGZHANGJIHUA_REWARD_RESPONSE;
    std::vector<bool>& taken = p.role().activity.rechargePlanTaken;
    // The list may still be empty or shorter than the table. Growing it adds tiers as not taken
    // and keeps the marks that are there.
    taken.resize(std::size(openingRebate));
    const auto tier = size_t(ask.tier);
    // The size is tested before both lookups; a negative tier has become a huge number through the
    // cast and fails here as well.
    if (tier >= taken.size() || taken[tier] || p.value(RV_RECHARGED) < openingRebate[tier].recharge ||
        !eventRuns(p, EventType::RechargeGrowthPlan))
        return a.refuse(Reply{ask.tier});
    taken[tier] = true;
    const Rewards rewards = giveDrop(p, openingRebate[tier].drop, a);
    pushActivityInfo(p, a);
    a.reply(Reply{ask.tier, true, rewards});
}

ANSWERS(claimRebate<OnceRebate>, claimRebate<DailyRebate>, claimRebate<LoveRebate>, claimDays, claimOpeningRebate)
HOOKS(onRunBegins(OnceRebate::type, beginRebate<OnceRebate>), afterNotice(OnceRebate::type, tellRebate<OnceRebate>),
      onRunBegins(DailyRebate::type, beginRebate<DailyRebate>), afterNotice(DailyRebate::type, tellRebate<DailyRebate>),
      onRunBegins(LoveRebate::type, beginRebate<LoveRebate>), afterNotice(LoveRebate::type, tellRebate<LoveRebate>),
      onRunEnds(OnceRebate::type, end<OnceRebate>), onRunEnds(DailyRebate::type, end<DailyRebate>),
      onRunEnds(LoveRebate::type, end<LoveRebate>), onNewDay(beginRebateDay), onPaid(countForToday),
      onRunBegins(EventType::RechargeDays, beginDays), onRunEnds(EventType::RechargeDays, endDays), onPaid(countDay),
      afterNotice(EventType::RechargeGrowthPlan, tellOpeningRebate))

}    // namespace server
