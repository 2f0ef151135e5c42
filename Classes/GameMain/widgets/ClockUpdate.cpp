/*
 * Runs timed changes from the director's frame calls: add schedules tick, which passes the clock
 * to update and unschedules itself once no item is left.
 */
#include "Classes/GameMain/widgets/ClockUpdate.h"

#include "Classes/public/RuntimeCounter.h"
#include "stage/Director.h"

int ClockUpdate::add(int64_t start, int64_t end, Show show) {
    items_.emplace(next_, Item{start, end, std::move(show)});
    stage::director().scheduleCall(this, stage::CallKey(&ClockUpdate::tick), Callback<float>(this, &ClockUpdate::tick), {});
    return next_++;
}

void ClockUpdate::tick() {
    update(RuntimeCounter::getCurrentMSTime());
    if (items_.empty()) stage::director().unscheduleAll(this);
}

void ClockUpdate::cancel(int id) { items_.erase(id); }

void ClockUpdate::update(int64_t now) {
    // show runs during this walk, so it must not cancel its own item.
    std::erase_if(items_, [now](const auto& entry) {
        const Item& item = entry.second;
        if (item.start > now) return false;
        // From 1000 to 1500 with a tick at 1600, passed is 600 of 500: the last call can
        // overshoot.
        const bool last = now >= item.end;
        item.show({float(now - item.start), float(item.end - item.start), last});
        return last;
    });
}
