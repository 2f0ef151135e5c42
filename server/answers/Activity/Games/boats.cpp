// Boats of straw. Each straw man brings a shot at one of the seven; after thirty shots the next one hits all. Then others come.
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StrawBoatRules.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/strawboats.h"
#include "server/events.h"
#include "server/goods.h"
#include "server/tasks.h"

#include <numeric>

namespace server {

namespace {

// One player's state in the game. The sizes decide which drop each place gives, shots fills the
// bar towards the shot that hits all, and exchanged counts what he has bought, by exchangeId.
struct Boats {
    std::vector<int32_t> sizes;
    int32_t shots = 0;
    std::map<int32_t, int32_t> exchanged;
    FIELDS(sizes, shots, exchanged)
};

using Offer = DaoCaoRenExchangeTableData;

}    // namespace

KEPT(Boats, "boats")

// The larger, the rarer.
static std::vector<int32_t> newBoats(Dice& dice) {
    std::vector<int32_t> sizes;
    // Half of the boats get size 1, 30 in a hundred size 2, 15 size 3 and 5 size 4. A draw of 79
    // still gives 2, and 80 gives 3.
    for (int i = 0; i < strawBoats::places; ++i) {
        const int drawn = dice.below(100);
        sizes.push_back(drawn < 50 ? 1 : drawn < 80 ? 2 : drawn < 95 ? 3 : 4);
    }
    return sizes;
}

// A new run brings new boats and clears the exchange counts, but the bar is carried over from the
// run before.
static void begin(Player& p, const Run&, Answer& a) {
    p.kept<Boats>() = {.sizes = newBoats(a.dice), .shots = std::as_const(p).kept<Boats>().shots};
}

// Every failure in these handlers ends here, also a missing straw man or a bad exchange, so the
// game hears the same word for all of them.
static void refuse(Answer& a) {
    a.undo();
    a.push(STRUCT_ACTIVITY_IS_OPEN{false});
}

static void open(Player& p, const STRUCT_CAOCHUANJIEJIAN&, Answer& a) {
    const Boats& boats = std::as_const(p).kept<Boats>();
    if (!eventRuns(p, EventType::StrawBoats)) return refuse(a);
    a.reply(STRUCT_CAOCHUANJIEJIAN_RESULT{.progress = boats.shots, .boatTypes = boats.sizes});
}

// ---- Shots

static void tellSupply(const Player& p, const Run&, Answer& a) {
    // What is sent is a yes or no, whether one straw man can be paid, and not how many he has.
    a.push(STRUCT_DAOCAOREN_FREE_COUNT{canPay(p, {inBag(strawBoats::strawMan, 1)})});
}
static void supplied(Player& p, const ROLE_ITEM_INFO& thing, int32_t, Answer& a) {
    if (thing.itemId != strawBoats::strawMan) return;
    if (const Run run = runOf(p, EventType::StrawBoats)) tellSupply(p, run, a);
}

// Draws without putting back, so no place is hit twice. The count must not exceed the number of
// places, or nothing is left to draw from. If 2 is drawn first and erased, the same index 2 then
// means place 3.
static std::vector<int32_t> chooseHits(int32_t count, Dice& dice) {
    std::vector<int32_t> places(strawBoats::places), hits;
    std::iota(places.begin(), places.end(), 0);
    for (int32_t i = 0; i < count; ++i) {
        const int at = dice.below(int(places.size()));
        hits.push_back(places[size_t(at)]);
        places.erase(places.begin() + at);
    }
    return hits;
}

static void shoot(Player& p, int32_t shots, Answer& a) {
    Boats& boats = p.kept<Boats>();
    const Run run = runOf(p, EventType::StrawBoats);
    // A full bar is spent by the next shot, whichever button was pressed: it costs one straw man,
    // even for a volley of four.
    const bool hitsAll = boats.shots >= strawBoats::fullBar;
    const int32_t price = hitsAll ? 1 : shots;
    // The payment stands last, so nothing is taken when another check fails. The size check keeps
    // out a player whose boats were never laid out, since the places drawn below are used as
    // indexes into them.
    if (!run || boats.sizes.size() != strawBoats::places || !pay(p, {inBag(strawBoats::strawMan, price)}, a)) return refuse(a);

    STRUCT_MISSILE_RESULT reply{.hitSlots = chooseHits(hitsAll ? strawBoats::places : shots, a.dice)};
    // The drops go by the boats as they were when shot at, so this must come before the new boats
    // are drawn.
    for (const int32_t place : reply.hitSlots)
        for (const RewardItem& won : giveDrop(p, strawBoats::dropOf(boats.sizes[size_t(place)], run.event), a))
            reply.rewards.push_back(won);
    // The bar stops at its full value and the excess is lost: with a bar of 30, a volley at 28
    // gives 30, not 32. The shot that hits all does not count towards the next bar.
    boats.shots = hitsAll ? 0 : std::min(boats.shots + shots, strawBoats::fullBar);
    boats.sizes = newBoats(a.dice);
    reply.progress = boats.shots;
    reply.boatTypes = boats.sizes;
    tellSupply(p, run, a);
    a.reply(reply);
}
static void shootOnce(Player& p, const STRUCT_MISSILE_ONE&, Answer& a) { shoot(p, 1, a); }
static void shootVolley(Player& p, const STRUCT_MISSILE_MORE&, Answer& a) { shoot(p, 4, a); }

// ---- What the straw buys

static int32_t timesLeft(const Player& p, const Offer& offer) {
    // Never below zero, even if the table's limit is less than what he has already exchanged.
    return std::max(0, offer.limit - valueIn(p.kept<Boats>().exchanged, offer.exchangeId));
}

static void tellOffers(Player& p, const STRUCT_OPENDAOCAO_EXCHANGE&, Answer& a) {
    if (!eventRuns(p, EventType::StrawBoats)) return refuse(a);
    STRUCT_OPENDAOCAO_EXCHANGE_INFO reply;
    for (const auto& [row, offer] : Offer::dataMap)
        reply.offers.push_back({offer->exchangeId, offer->costItemId, offer->costCount, offer->gainItemId, offer->gainCount,
                                timesLeft(p, *offer), 0, offer->level});
    a.reply(reply);
}

static void exchange(Player& p, const STRUCT_DAOCAOREN_EXCHANGE& ask, Answer& a) {
    const Offer* offer = firstWhere<Offer>([&](const Offer& each) { return each.exchangeId == ask.exchangeId; });
    // A count below 1 is refused before the payment, for it would make the cost zero or negative.
    // The cost is multiplied in 64 bits, so a large count cannot overflow there.
    if (!offer || !eventRuns(p, EventType::StrawBoats) || ask.count < 1 || ask.count > timesLeft(p, *offer) ||
        p.level() < offer->level || !pay(p, {inBag(offer->costItemId, int64_t{ask.count} * offer->costCount)}, a))
        return refuse(a);
    // Counted before the reply is built, so timesLeft already includes this exchange: with a limit
    // of 5 and 3 used, asking for 2 answers 0.
    p.kept<Boats>().exchanged[offer->exchangeId] += ask.count;
    give(p, {items(offer->gainItemId, int64_t{ask.count} * offer->gainCount)}, a);
    a.reply(STRUCT_ACTIVITY_DAOCAOREN_EXCHANGE_RES{.itemId = offer->gainItemId,
                                                   .count = ask.count * offer->gainCount,
                                                   .timesLeft = {{offer->exchangeId, timesLeft(p, *offer)}}});
}

ANSWERS(open, shootOnce, shootVolley, tellOffers, exchange)
HOOKS(onRunBegins(EventType::StrawBoats, begin), afterNotice(EventType::StrawBoats, tellSupply), onItemGiven(supplied),
      taskGroup(strawBoats::tasksOfBoats, {.events = {EventType::StrawBoats}}))

}    // namespace server
