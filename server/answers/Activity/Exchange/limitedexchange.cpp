// For a limited time each won or swept gate drops one more item, and another event exchanges it.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/limitedevents.h"
#include "server/battles.h"
#include "server/events.h"
#include "server/payments.h"

namespace server {

// Appends to the goods that the gate has already dropped and leaves those as they are. Without a
// running event no row is found and nothing is added.
static void dropMore(const Player& p, const Gate&, Amounts& goods) {
    const ActivityTableData* event = ActivityTableData::getById(runOf(p, EventType::LimitedDrop).event);
    if (!event) return;
    const Amounts more = roll(event->prize);
    goods.insert(goods.end(), more.begin(), more.end());
}

// Finds the offer only within the running event, and gives null if none runs or the id isn't
// listed there. The pointer leads into the table's own row, so nobody has to free it.
static const ItemExchange* offerOf(const Player& p, int32_t id) {
    const ActivityTableData* event = ActivityTableData::getById(runOf(p, EventType::LimitedExchange).event);
    if (!event) return nullptr;
    const auto offer = std::ranges::find(event->exchanges, id, &ItemExchange::id);
    return offer == event->exchanges.end() ? nullptr : &*offer;
}

static void exchange(Player& p, const STRUCT_NCS_ACTIVITY_ITEMEXCHANGE& ask, Answer& a) {
    constexpr int32_t refused = 1, ingotItem = 20;
    const ItemExchange* offer = offerOf(p, ask.entryId);
    auto& used = p.role().activity.exchangeTimes;
    const int64_t price = offer ? int64_t{offer->costCount} * ask.count : 0;
    // Ingots can appear as an item id in the table, but are paid from the player's ingots and not
    // from his bag. Payment is the last condition, so a refusal for the limit costs nothing.
    if (!offer || ask.count < 1 || ask.count > offer->limit - valueIn(used, ask.entryId) ||
        !pay(p, {offer->costItem == ingotItem ? ingots(price) : inBag(offer->costItem, price)}, a))
        return a.refuse(STRUCT_NCS_ACTIVITY_ITEMEXCHANGE_RTN{refused});
    used[ask.entryId] += ask.count;
    const Rewards goods = giveDrop(p, offer->rewardDrop, a, ask.count);
    // Comes after the count was raised, since the times used are part of the role's activity data.
    pushActivityInfo(p, a);
    a.reply(STRUCT_NCS_ACTIVITY_ITEMEXCHANGE_RTN{0, goods});
}

// Clears only this map; the rest of the role's activity data belongs to others.
static void begin(Player& p, const Run&, Answer&) { p.role().activity.exchangeTimes.clear(); }

ANSWERS(exchange)
HOOKS(onGateDrops(dropMore), onRunBegins(EventType::LimitedExchange, begin))

}    // namespace server
