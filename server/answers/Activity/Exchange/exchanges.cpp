// Two exchanges: tickets for heroes, and the points of divine boxes for weapons. While the first one runs, each draw of a hero
// brings a ticket.
#include "Classes/Core/role/Role.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RecruitRules.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/coinshop.h"
#include "server/AsRole.h"
#include "server/Deeds.h"
#include "server/events.h"
#include "server/goods.h"
#include "server/weaponscore.h"

namespace server {

using HeroOffer = ActivityHeroExchangeTableData;
using WeaponOffer = ActivityShenBingExchangeTableData;

namespace {

struct HeroExchanges {
    // Raised by buyHero after payment and emptied when a run begins; leftOf subtracts it from the
    // offer's limit.
    std::map<int32_t, int32_t> used;    // by offer
    FIELDS(used)
};

}    // namespace

KEPT(HeroExchanges, "heroExchanges")

static constexpr int32_t ticket = 229, refused = 1, advanced = 2;

// Serves both kinds of offer, whose rows share these field names. The count is multiplied in 64
// bits, so a large order doesn't overflow on the way.
template<class Row> static Amounts goodsOf(const Row& row, int32_t count) {
    return {Amount(row.rewardType, row.rewardId, int64_t{row.rewardCount} * count)};
}

// ---- Heroes

static int32_t leftOf(const Player& p, const HeroOffer& row) { return row.limit - valueIn(p.kept<HeroExchanges>().used, row.id); }

static void openHeroes(const Player& p, const STRUCT_NC_ACTIVITY_ASK_HERO_EXCHANGE&, Answer& a) {
    STRUCT_NS_ACTIVITY_ASK_HERO_EXCHANGE reply{.open = runOf(p, EventType::HeroExchange).event};
    // The table holds offers of several events; only those whose activity matches the running one
    // are listed, each with what this player may still buy.
    for (const auto [id, row] : HeroOffer::dataMap)
        if (row->activity == reply.open) reply.remaining[id] = leftOf(p, *row);
    a.reply(reply);
}

static bool mayHave(const Player& p, const HeroOffer& row) {
    const AsRole model = asRole(p);
    // A campaign below 1 sets no condition. The month card matters only to rows of the advanced
    // tab; other rows pass without it.
    return (row.campaign < 1 || isCampaignClear(row.campaign)) && (row.tab != advanced || recruiting::superMonthCardRuns());
}

static void buyHero(Player& p, const STRUCT_NC_ACTIVITY_EXCHANGE_HERO_EXCHANGE& ask, Answer& a) {
    const HeroOffer* row = HeroOffer::getById(ask.rowId);
    // The row must belong to the running event, or an id from another event's offers would be
    // accepted. Paying is the last condition, so tickets go only when all the others hold.
    if (!row || row->activity != runOf(p, EventType::HeroExchange).event || ask.count < 1 || ask.count > leftOf(p, *row) ||
        !mayHave(p, *row) || !pay(p, {inBag(ticket, int64_t{row->price} * ask.count)}, a))
        return a.refuse(STRUCT_NS_ACTIVITY_EXCHANGE_HERO_EXCHANGE{refused, ask.rowId, ask.count});
    p.kept<HeroExchanges>().used[row->id] += ask.count;
    // The reply carries what give returned, so the goods are handed over while it is being built.
    a.reply(STRUCT_NS_ACTIVITY_EXCHANGE_HERO_EXCHANGE{0, ask.rowId, ask.count, give(p, goodsOf(*row, ask.count), a)});
}

static void beginHeroes(Player& p, const Run&, Answer&) { p.kept<HeroExchanges>() = {}; }

static void giveTickets(Player& p, const Done& done, Answer& a) {
    // One ticket for each hero: a deed with a count of 10 brings 10 tickets. Outside the event,
    // recruiting brings none.
    if (done.deed == Deed::Recruit && eventRuns(p, EventType::HeroExchange)) give(p, {inBag(ticket, done.count)}, a);
}

// ---- Weapons

static bool mayHave(const Player& p, const WeaponOffer& row) {
    // The call needs somewhere to write these two; only its result decides here.
    int progress = 0, target = 0;
    const AsRole model = asRole(p);
    return (row.achievement == 0 || model->getAchievementProgress(row.achievement, progress, target)) &&
           (row.tab != advanced || mall::weaponCardDaysLeft() > 0);
}

static void buyWeapon(Player& p, const STRUCT_NCS_ROLE_SHENBINGSCORE& ask, Answer& a) {
    const WeaponOffer* row = WeaponOffer::getById(ask.id);
    WeaponScore& score = p.kept<WeaponScore>();
    // Worked out before the row is tested, hence the 0 for a missing one. A count below 1 may give
    // a senseless price here, but the next condition refuses it.
    const int64_t price = row ? int64_t{row->price} * ask.count : 0;
    if (!row || row->activity != runOf(p, EventType::WeaponExchange).event || ask.count < 1 ||
        ask.count > row->limit - valueIn(score.exchanges, row->id) || price > score.score || !mayHave(p, *row))
        return a.refuse(STRUCT_NCS_ROLE_SHENBINGSCORE_RTN{refused});
    // The price was found to be no more than the score, so this can't take it below zero. Weapons
    // are paid for with this score directly, not through pay.
    score.score -= int32_t(price);
    score.exchanges[row->id] += ask.count;
    const Rewards goods = give(p, goodsOf(*row, ask.count), a);
    // Sent after both the score and the counts have changed, so the game gets the new state along
    // with the goods.
    a.push(STRUCT_NCS_ROLE_SHENBINGSCORE_DATA_RTN(score));
    a.reply(STRUCT_NCS_ROLE_SHENBINGSCORE_RTN{.rewards = goods});
}

static void beginWeapons(Player& p, const Run&, Answer& a) {
    WeaponScore& score = p.kept<WeaponScore>();
    // Only the counts start anew; the score stays from run to run. Without any counts nothing
    // changes, and so nothing is sent.
    if (score.exchanges.empty()) return;
    score.exchanges.clear();
    a.push(STRUCT_NCS_ROLE_SHENBINGSCORE_DATA_RTN(score));
}

ANSWERS(openHeroes, buyHero, buyWeapon)
HOOKS(onRunBegins(EventType::HeroExchange, beginHeroes), onRunBegins(EventType::WeaponExchange, beginWeapons),
      onDeed(giveTickets))

}    // namespace server
