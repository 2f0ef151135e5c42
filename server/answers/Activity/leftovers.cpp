/*
 * Mails a player what he earned in an event and did not take. Drops are rolled into amounts, the
 * run's event gives the mail its title, and a run whose event has no row sends nothing.
 */
#include "server/leftovers.h"

#include "Classes/public/StaticData/ActivityTable.h"
#include "server/mail.h"

namespace server {

void deliverRest(Player& p, const std::string& title, Amounts rest, Answer& a) {
    // Zero and negative amounts do not reach the mail.
    std::erase_if(rest, [](const Amount& each) { return each.count <= 0; });
    deliverGoods(p, title, "You had earned this, and not taken it in time. Here it is.", rest, a);
}

void deliverRest(Player& p, const Run& run, const Amounts& rest, Answer& a) {
    if (const ActivityTableData* event = ActivityTableData::getById(run.event)) deliverRest(p, event->title, rest, a);
}

void deliverRest(Player& p, const Run& run, const std::vector<int32_t>& drops, Answer& a) {
    Amounts rest;
    for (const int32_t drop : drops) std::ranges::move(roll(drop), std::back_inserter(rest));
    deliverRest(p, run, rest, a);
}

}    // namespace server
