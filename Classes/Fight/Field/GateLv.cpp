/*
 * Plays a gate's events in order of time from a sorted list. start() drops an old End and appends
 * a new one at the last event's time, so it can be called again.
 */
#include "Classes/Fight/Field/GateLv.h"

void GateLv::start() {
    std::erase_if(events_, [](const GateLvTimelineEvt& event) { return event.kind == GateLvTimelineEvt::End; });
    std::ranges::stable_sort(events_, {}, &GateLvTimelineEvt::time);
    events_.push_back({.time = events_.empty() ? 0 : events_.back().time, .kind = GateLvTimelineEvt::End});
    next_ = 0;
    passed_ = 0;
    schedule(&GateLv::update);
}

void GateLv::stop() {
    next_ = events_.size();
    unschedule(&GateLv::update);
}

void GateLv::update(float dt) {
    // A long frame fires all that is due. The copy and the early step let the callback add events
    // or call stop().
    passed_ += dt;
    while (next_ < events_.size() && events_[next_].time <= passed_) fired_(GateLvTimelineEvt(events_[next_++]));
}
