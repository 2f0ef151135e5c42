// The holiday's exchange, whose material comes by mail each day.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "protocol/event.h"
#include "server/events.h"
#include "server/mail.h"

namespace server {

static const ActivityTableData* eventOf(const Player& p) {
    return ActivityTableData::getById(runOf(p, EventType::NationalDay).event);
}

static void sendMaterial(Player& p, Answer& a) {
    constexpr int32_t aDay = 10;
    const ActivityTableData* event = eventOf(p);
    if (!event || event->values.empty()) return;
    deliver(p,
            {.title = event->title,
             .content = "These are for today. Trade them for a gift before the holiday ends.",
             .sender = "The court",
             .annexes = annexes({items(event->values.front(), aDay)})},
            a);
}
static void begin(Player& p, const Run&, Answer& a) { sendMaterial(p, a); }

static void exchange(Player& p, const STRUCT_NC_ACTIVITY_EXCHANGE_TAKE_GIFT& ask, Answer& a) {
    constexpr uint8_t refused = 1;
    const ActivityTableData* event = eventOf(p);
    const size_t at = size_t(ask.option) * 2;
    if (!event || event->id != ask.id || event->values.empty() || ask.option < 0 || at + 1 >= event->exchange.size() ||
        !pay(p, {items(event->values.front(), event->exchange[at])}, a))
        return a.refuse(STRUCT_NS_ACTIVITY_EXCHANGE_TAKE_GIFT{ask.id, ask.option, refused});
    give(p, {items(event->exchange[at + 1], 1)}, a);
    a.reply(STRUCT_NS_ACTIVITY_EXCHANGE_TAKE_GIFT{ask.id, ask.option});
}

ANSWERS(exchange)
HOOKS(onRunBegins(EventType::NationalDay, begin), onNewDay(sendMaterial))

}    // namespace server
