// Gifts for levels, with a second one for holders of the month card; and gifts for the ingots that are spent in an event.
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/offer.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

// ---- Levels. The card can also be bought after the first gift.

namespace {

// Pays out gifts once per threshold: for levels in one event, for ingots spent in another. When a
// run begins, the record of what was taken is cleared, and the level rush also notes the player's
// level. Claims during the run and the delivery at its end both go through isNew, which writes
// into the same lists in the activity info, so a gift claimed by hand isn't delivered again.
// Changes to that info are pushed to the client before the reply.
struct LevelRush {
    // Until a run has begun for this player no level lies above this, so endRush would deliver
    // nothing.
    int32_t levelBefore = INT32_MAX;
    FIELDS(levelBefore)
};

}    // namespace

KEPT(LevelRush, "levelRush")

static void beginRush(Player& p, const Run&, Answer&) {
    p.kept<LevelRush>().levelBefore = p.level();
    p.role().activity.levelRushTaken.clear();
    p.role().activity.levelRushCardTaken.clear();
}

// The card counts while it has days left at the moment of asking, so one that ran out earlier in
// the run brings no second gift.
static bool holdsMonthCard(const Player& p) {
    return RoleAssist::getChongzhiDailyLeftTimes(mall::monthCard.kind, p.role().activity) > 0;
}

// Tests and records in one step. Call it last in a condition, or a level is marked as taken
// although its gift was refused.
static bool isNew(std::vector<int32_t>& taken, int32_t level) {
    if (std::ranges::count(taken, level)) return false;
    taken.push_back(level);
    return true;
}

static void takeLevelGift(Player& p, const STRUCT_NCS_ROLE_GET_LIMITLEVEL_GIFT& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_GET_LIMITLEVEL_GIFT_RTN;
    const auto* row = ActivityLimitLevelTableData::getById(ask.level);    // it names the row
    const Run run = runOf(p, EventType::LevelRush);
    // The row must belong to the event that runs now, since the id comes from the client and could
    // name a row of another run.
    if (!row || !run || row->activity != run.event || p.level() < row->level) return a.refuse(Reply{});

    ROLE_ACTIVITY_INFO& info = p.role().activity;
    Rewards gifts;
    const auto add = [&](int32_t drop) {
        for (const RewardItem& each : giveDrop(p, drop, a)) gifts.push_back(each);
    };
    if (isNew(info.levelRushTaken, row->level)) add(row->drop);
    // The card is tested first, so without one the level stays open. He can take the plain gift at
    // once, buy the card and ask again for this one alone.
    if (holdsMonthCard(p) && isNew(info.levelRushCardTaken, row->level)) add(row->cardDrop);
    if (gifts.empty()) return a.refuse(Reply{row->level});
    pushActivityInfo(p, a);
    a.reply(Reply{row->level, gifts});
}

// The levels that he has reached in its time are earned. Those below are there for whoever comes.
static void endRush(Player& p, const Run& run, Answer& a) {
    ROLE_ACTIVITY_INFO& info = p.role().activity;
    std::vector<int32_t> rest;
    // With levelBefore 30 and level 45, the rows from 31 to 45 are delivered. One for level 20
    // could be claimed during the run, but isn't sent afterwards.
    for (const auto& [id, row] : ActivityLimitLevelTableData::dataMap) {
        if (row->activity != run.event || row->level <= p.kept<LevelRush>().levelBefore || row->level > p.level()) continue;
        if (isNew(info.levelRushTaken, row->level)) rest.push_back(row->drop);
        if (holdsMonthCard(p) && isNew(info.levelRushCardTaken, row->level)) rest.push_back(row->cardDrop);
    }
    deliverRest(p, run, rest, a);
}

// ---- Spending. The event's row has its tiers.

static void beginSpending(Player& p, const Run&, Answer&) {
    p.role().activity.totalCost = 0;
    p.role().activity.totalCostTaken.clear();
}

// The client gets each tier's cost with the goods that its drop holds, for display; nothing is
// given here.
static void tellTiers(const Player&, const Run& run, Answer& a) {
    STRUCT_NCS_ROLE_TOTAL_COST_SEND_DATA_RTN tiers;
    for (const ChongZhiHuiKuiStruct& tier : ActivityTableData::getById(run.event)->rebates)
        RoleAssist::getRewardItemFromDropId(tiers.levels.emplace_back(totalCostList{tier.cost}).rewards, tier.drop);
    a.push(tiers);
}

// Ingots spent outside a run are not counted, so the total starts from beginSpending's zero.
static void countSpending(Player& p, int32_t ingots, Answer& a) {
    if (!eventRuns(p, EventType::TotalSpending)) return;
    p.role().activity.totalCost += ingots;
    pushActivityInfo(p, a);
}

static void takeSpendingGift(Player& p, const STRUCT_NCS_ROLE_TOTAL_COST_GET_REWARD& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_TOTAL_COST_GET_REWARD_RTN;
    constexpr int32_t refused = 1;
    const ActivityTableData* event = ActivityTableData::getById(runOf(p, EventType::TotalSpending).event);
    if (!event) return a.refuse(Reply{refused});
    ROLE_ACTIVITY_INFO& info = p.role().activity;
    // A tier is known by its exact cost, which is also what totalCostTaken stores. Two tiers of
    // one event with equal costs would share one mark.
    const auto tier = std::ranges::find(event->rebates, ask.cost, &ChongZhiHuiKuiStruct::cost);
    if (tier == event->rebates.end() || info.totalCost < tier->cost || !isNew(info.totalCostTaken, tier->cost))
        return a.refuse(Reply{refused});
    const Rewards gifts = giveDrop(p, tier->drop, a);
    pushActivityInfo(p, a);
    a.reply(Reply{0, gifts});
}

static void endSpending(Player& p, const Run& run, Answer& a) {
    ROLE_ACTIVITY_INFO& info = p.role().activity;
    std::vector<int32_t> rest;
    // A total of 500 delivers the tiers of 100 and 500 if they are unclaimed, and leaves out one
    // of 501.
    for (const ChongZhiHuiKuiStruct& tier : ActivityTableData::getById(run.event)->rebates)
        if (info.totalCost >= tier.cost && isNew(info.totalCostTaken, tier.cost)) rest.push_back(tier.drop);
    deliverRest(p, run, rest, a);
}

ANSWERS(takeLevelGift, takeSpendingGift)
HOOKS(onRunBegins(EventType::LevelRush, beginRush), onRunEnds(EventType::LevelRush, endRush),
      onRunBegins(EventType::TotalSpending, beginSpending), onRunEnds(EventType::TotalSpending, endSpending),
      afterNotice(EventType::TotalSpending, tellTiers), onIngotsSpent(countSpending))

}    // namespace server
