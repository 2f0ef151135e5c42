// What is sold once for money while its event runs: the growth fund, and the three double offers.
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/event.h"
#include "protocol/eventstate.h"
#include "server/events.h"
#include "server/payments.h"

namespace server {

// ---- The growth fund. Who has joined can claim at any time.

static bool mayJoin(const Player& p, CHONGZHI_TYPE) {
    // No hook here clears growthPlan when a run begins, so a player who has joined isn't offered
    // the fund again in a later run.
    return !p.role().activity.growthPlan && eventRuns(p, EventType::RechargeGrowthPlan);
}

static Rewards join(Player& p, const Payment&, Answer&) {
    // The purchase itself yields no rewards; claim pays the ingots step by step.
    p.role().activity.growthPlan = true;
    return {};
}

// A refusal is the amount 0.
static void claim(Player& p, const STRUCT_NCS_ROLE_ACTIVITY_GET_CHENGZHANGJIHUA_REWARD_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_ACTIVITY_GET_CHENGZHANGJIHUA_REWARD_RESPONSE;
    ROLE_ACTIVITY_INFO& info = p.role().activity;
    const auto* step = ActivityChengZhangJiJinTableData::getById(ask.level);
    // Steps are found by level and don't depend on each other: at level 35 he can take the step
    // for 30, if there is one, whether or not he took those below.
    if (!step || !info.growthPlan || p.level() < ask.level || std::ranges::count(info.growthPlanTaken, ask.level))
        return a.refuse(Reply{ask.level});
    info.growthPlanTaken.push_back(ask.level);
    give(p, {ingots(step->ingots)}, a);
    pushActivityInfo(p, a);
    a.reply(Reply{ask.level, step->ingots});
}

// ---- Twice the ingots, once in each run

template<size_t i> static void offerDouble(Player& p, const Run&, Answer&) { p.role().activity.*doubleOffers[i].buyable = true; }

// Both tests are needed. An offer that wasn't used stays buyable after its run, and then the event
// test closes it; within the run, giveDouble clears the flag after one purchase.
template<size_t i> static bool mayBuyDouble(const Player& p, CHONGZHI_TYPE) {
    return p.role().activity.*doubleOffers[i].buyable && eventRuns(p, doubleOffers[i].event);
}

template<size_t i> static Rewards giveDouble(Player& p, const Payment& payment, Answer& a) {
    p.role().activity.*doubleOffers[i].buyable = false;
    return giveIngotsFor(p, payment, a);
}

// Neither callback is handed the number of the offer, so it is a template parameter and each offer
// gets functions of its own.
template<size_t i> static RechargeKind doubleKind() {
    return {.from = doubleOffers[i].kind, .mayBuy = mayBuyDouble<i>, .give = giveDouble<i>};
}

static void tellDouble(const Player&, const Run& run, Answer& a) {
    a.push(STRUCT_NCS_ACTIVITY_GET_XIANSHISHUANGBEI_INFO_RESULT{true, run.begin, run.length});
}

// Each double offer needs its kind here and its offerDouble hook below. Without the hook, buyable
// isn't set when the run begins.
static const RechargeKinds sold{
    {.from = growthFundKind, .mayBuy = mayJoin, .give = join}, doubleKind<0>(), doubleKind<1>(), doubleKind<2>()};
ANSWERS(claim)
HOOKS(onRunBegins(doubleOffers[0].event, offerDouble<0>), onRunBegins(doubleOffers[1].event, offerDouble<1>),
      onRunBegins(doubleOffers[2].event, offerDouble<2>), afterNotice(EventType::RechargeDouble, tellDouble))

}    // namespace server
