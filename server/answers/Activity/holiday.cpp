// The holiday's exchange, whose material comes by mail: so much for each day, also for those on which the player was away.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "protocol/event.h"
#include "server/events.h"
#include "server/mail.h"

namespace server {

namespace {
struct Holiday {
    int32_t daysPaid{};    // of this run
    FIELDS(daysPaid)
};
}    // namespace

KEPT(Holiday, "holiday")

static const ActivityTableData* eventOf(const Player& p) {
    return ActivityTableData::getById(runOf(p, EventType::NationalDay).event);
}

static void sendMaterial(Player& p, Answer& a) {
    constexpr int32_t aDay = 10;
    const ActivityTableData* event = eventOf(p);
    // Leaves before daysPaid is touched, so days without a known event are not counted as paid.
    if (!event || event->values.empty()) return;
    const int32_t begun = runOf(p, EventType::NationalDay).day() + 1;
    // On the fifth day with two paid, begun is 5 and 3 are due, which makes 30 pieces. The new
    // count is stored at once, so another call on the same day finds 0 due.
    const int32_t due = begun - std::exchange(p.kept<Holiday>().daysPaid, begun);
    if (due < 1) return;
    deliverGoods(p, event->title, "Each day of the holiday brings some. Trade them for a gift before it ends.",
                 {items(event->values.front(), due * aDay)}, a);
}
static void begin(Player& p, const Run&, Answer& a) {
    // The reset comes first: an old count would hold back the first day's material.
    p.kept<Holiday>() = {};
    sendMaterial(p, a);
}

static void exchange(Player& p, const STRUCT_NC_ACTIVITY_EXCHANGE_TAKE_GIFT& ask, Answer& a) {
    constexpr uint8_t refused = 1;
    const ActivityTableData* event = eventOf(p);
    // The list holds pairs, a price and then an item: option 1 reads places 2 and 3.
    const size_t at = size_t(ask.option) * 2;
    // pay stands last, so he is charged only when all else holds.
    if (!event || event->id != ask.id || event->values.empty() || ask.option < 0 || at + 1 >= event->exchange.size() ||
        !pay(p, {items(event->values.front(), event->exchange[at])}, a))
        return a.refuse(STRUCT_NS_ACTIVITY_EXCHANGE_TAKE_GIFT{ask.id, ask.option, refused});
    give(p, {items(event->exchange[at + 1], 1)}, a);
    a.reply(STRUCT_NS_ACTIVITY_EXCHANGE_TAKE_GIFT{ask.id, ask.option});
}

ANSWERS(exchange)
HOOKS(onRunBegins(EventType::NationalDay, begin), onNewDay(sendMaterial))

}    // namespace server
