// Heroes and divine weapons for money, whose rewards come in three parts: one on the day of the purchase, and one on each of
// the next two.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/powersurge.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

namespace {

// Sells an event's bundle for money and releases its parts day by day. A payment leads through the
// `offers` table to the running event, where sell notes the day of purchase without giving goods.
// The player then fetches the parts one by one with take, as many as unlocked allows for the days
// passed. When the run ends, the entry is erased and the parts not yet fetched are delivered
// together, so the event can be bought anew in its next run.
struct PowerRush {
    int32_t boughtOn{};    // a day; 0: not in this run
    int32_t taken{};       // so many parts
    FIELDS(boughtOn, taken)
};
struct PowerRushes : std::map<int32_t, PowerRush> {};    // by event

// Ties a kind of recharge to the event that it pays for. A new pair also needs its kind in `sold`
// and its event in the hooks at the end.
struct Offer {
    ActivityType event;
    int32_t kind;    // of recharge
};
constexpr Offer offers[] = {
    {EventType::HeroSurge1, 31}, {EventType::WeaponSurge1, 35}, {EventType::HeroSurge2, 36}, {EventType::WeaponSurge2, 37}};

}    // namespace

KEPT(PowerRushes, "powerRushes")

static int32_t partsOf(const ActivityTableData& event) { return int32_t(event.timeHeroGift.size()); }
static int32_t unlocked(const ActivityTableData& event, const PowerRush& his) {
    // The day of purchase counts as the first: bought on day 100, one part is open on day 100, two
    // on 101, and with three parts it stays at three from 102 on.
    return his.boughtOn ? std::min(today() - his.boughtOn + 1, partsOf(event)) : 0;
}

// Null means that the kind is unknown or that its event isn't running now; the callers treat both
// alike.
static const ActivityTableData* offeredFor(const Player& p, int32_t kind) {
    for (const Offer& offer : offers)
        if (offer.kind == kind) return ActivityTableData::getById(runOf(p, offer.event).event);
    return nullptr;
}

static void tell(const Player& p, const ActivityTableData& event, Answer& a) {
    const PowerRush his = valueIn(p.kept<PowerRushes>(), event.id);
    STRUCT_NS_ROLE_COMBAT_POWER_SOARED_RTN state{unlocked(event, his), event.id, his.boughtOn != 0};
    // Parts are taken strictly in order, so the count is enough to list them: 2 becomes 1, 2. The
    // bound matters if the event's row has fewer parts than were taken.
    for (int32_t part = 1; part <= std::min(his.taken, partsOf(event)); ++part) state.taken.push_back(part);
    a.push(state);
}
static void tellAtNotice(const Player& p, const Run& run, Answer& a) { tell(p, *ActivityTableData::getById(run.event), a); }

// The game counts the days by itself, also those before the purchase.
static void tellAll(Player& p, Answer& a) {
    for (const Offer& offer : offers)
        if (const ActivityTableData* event = offeredFor(p, offer.kind)) tell(p, *event, a);
}

// ---- Selling

static bool maySell(const Player& p, CHONGZHI_TYPE kind) {
    const ActivityTableData* event = offeredFor(p, kind);
    // One purchase per event and run; the entry goes away in end.
    return event && !valueIn(p.kept<PowerRushes>(), event->id).boughtOn;
}
static int32_t priceOf(const Player& p, CHONGZHI_TYPE kind) {
    const ActivityTableData* event = offeredFor(p, kind);
    return event ? event->prize : 0;
}
static Rewards sell(Player& p, const Payment& payment, Answer& a) {
    const ActivityTableData* event = offeredFor(p, payment.kind);
    // Tested again on payment, because the order may have been opened earlier. A second payment
    // for an event already bought is turned into ingots too.
    if (!event || !maySell(p, payment.kind)) return giveIngotsFor(p, payment, a);    // it has ended since the order was opened
    // Only the day is set, which leaves `taken` at 0. The empty result is right, as even the first
    // part is fetched through take.
    p.kept<PowerRushes>()[event->id] = {today()};
    return {};
}
static void tellSold(const Player& p, Payment& payment, Answer& a) {
    if (const ActivityTableData* event = offeredFor(p, payment.kind)) tell(p, *event, a);
}

// ---- The parts

static void take(Player& p, const STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET& ask, Answer& a) {
    constexpr int32_t refused = 1;
    const ActivityTableData* event = ActivityTableData::getById(ask.activityId);
    const PowerRush before = valueIn(std::as_const(p).kept<PowerRushes>(), ask.activityId);
    // The id comes from the client, so it must be the very event that runs for its type. Without a
    // purchase both counts are 0, which is refused by the last test.
    if (!event || runOf(p, ActivityType{event->type}).event != event->id || before.taken >= unlocked(*event, before))
        return a.refuse(STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET_RTN{refused, before.taken, ask.activityId});
    PowerRush& his = p.kept<PowerRushes>()[event->id];
    // The old count is the index of the next part, and the reply carries the raised one. The test
    // above keeps the index below the number of parts.
    const Rewards rewards = giveDrop(p, event->timeHeroGift.at(size_t(his.taken++)), a);
    a.reply(STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET_RTN{0, his.taken, event->id, rewards});
}

// What he has paid for isn't lost.
static void end(Player& p, const Run& run, Answer& a) {
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    const PowerRush his = valueIn(std::as_const(p).kept<PowerRushes>(), run.event);
    // Erased after the copy was made, and whether or not anything was bought.
    p.kept<PowerRushes>().erase(run.event);
    // The parts whose day hasn't come are included: with 1 of 3 taken, the second and third are
    // delivered now.
    if (event && his.boughtOn)
        deliverRest(p, run,
                    std::vector(event->timeHeroGift.begin() + std::min(his.taken, partsOf(*event)), event->timeHeroGift.end()),
                    a);
}

// The kinds between the two ranges belong to no offer here and are left out.
static const RechargeKinds sold{{.from = 31, .mayBuy = maySell, .price = priceOf, .give = sell, .tell = tellSold},
                                {.from = 35, .to = 37, .mayBuy = maySell, .price = priceOf, .give = sell, .tell = tellSold}};
ANSWERS(take)
HOOKS(onNewDay(tellAll), afterNotice(EventType::HeroSurge1, tellAtNotice), afterNotice(EventType::HeroSurge2, tellAtNotice),
      afterNotice(EventType::WeaponSurge1, tellAtNotice), afterNotice(EventType::WeaponSurge2, tellAtNotice),
      onRunEnds(EventType::HeroSurge1, end), onRunEnds(EventType::HeroSurge2, end), onRunEnds(EventType::WeaponSurge1, end),
      onRunEnds(EventType::WeaponSurge2, end))

}    // namespace server
