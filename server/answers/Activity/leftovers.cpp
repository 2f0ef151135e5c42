#include "server/leftovers.h"

#include "Classes/public/StaticData/ActivityTable.h"
#include "server/mail.h"

namespace server {

// Equal things come together.
void deliverRest(Player& p, const Run& run, const Amounts& rest, Answer& a) {
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    std::map<std::pair<int32_t, int64_t>, int64_t> sums;
    for (const Amount& each : rest) sums[{each.kind, each.id}] += each.count;
    Amounts all;
    for (const auto& [what, count] : sums)
        if (count > 0) all.emplace_back(what.first, what.second, count);
    if (event) deliverGoods(p, event->title, "You had earned this, and not taken it in time. Here it is.", all, a);
}

void deliverRest(Player& p, const Run& run, const std::vector<int32_t>& drops, Answer& a) {
    Amounts rest;
    for (const int32_t drop : drops) std::ranges::move(roll(drop), std::back_inserter(rest));
    deliverRest(p, run, rest, a);
}

}    // namespace server
