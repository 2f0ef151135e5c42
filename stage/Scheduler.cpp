/*
 * Runs timers and actions frame by frame. Each stands both in a list of the scheduler, which is
 * walked, and in the Work of its object, where it is looked up. Ending one marks it, since a walk
 * may be under way, and dropEnded() clears the scheduler's lists after the walk. What is set
 * during a frame carries its number in born and is passed over until `frame` has changed.
 */
#include "stage/Scheduler.h"

#include "stage/Action.h"

#include <algorithm>

namespace stage {

namespace {
// Dropping the call frees what it holds at once, even though the timer stays listed until
// dropEnded().
void end(Timer& t) {
    t.ended = true;
    t.call = {};
}
}    // namespace

Scheduler& scheduler() {
    static auto& one = *new Scheduler;
    return one;
}

void Scheduler::schedule(Ref<Work>& work, Node* node, const CallKey& key, const Callback<float>& call, const Beat& beat) {
    if (!work) work = make<Work>();
    // With an interval of 0.5 and no delay, the first call is due after 0.5; a delay of 2 makes it
    // 2. A timer without repeats goes by its delay, even if that is 0.
    const double first = beat.delay > 0 || beat.repeat == 0 ? beat.delay : beat.interval;
    for (const Ref<Timer>& t : work->timers) {
        if (t->ended || !(t->key == key)) continue;
        const bool oneShot = t->beat.repeat == 0 || beat.repeat == 0;
        // The other case shifts the due time: with 0.4 left of an interval of 1, a new interval of
        // 2 leaves 1.4.
        if (oneShot) t->due = first, t->last = 0, t->born = frame;
        else t->due += double(beat.interval) - t->beat.interval;    // keeps what has passed of its interval
        t->call = call;
        t->beat = beat;
        t->calls = 0;
        t->paused = false;
        return;
    }
    const auto t = make<Timer>();
    t->key = key;
    t->call = call;
    t->beat = beat;
    t->due = first;
    t->born = frame;
    t->node = node;
    t->forNode = node != nullptr;
    work->timers.push_back(t);
    timers_.push_back(t);
}

void Scheduler::unschedule(const Ref<Work>& work, const CallKey& key) {
    if (!work) return;
    for (const Ref<Timer>& t : work->timers)
        if (t->key == key) end(*t);
    std::erase_if(work->timers, [](const Ref<Timer>& t) { return t->ended; });
}

void Scheduler::unscheduleAll(const Ref<Work>& work) {
    if (!work) return;
    for (const Ref<Timer>& t : work->timers) end(*t);
    work->timers.clear();
}

// The reference points into others_, so it holds until the next call, which may add or erase
// entries.
Ref<Work>& Scheduler::workOf(Counted* target) {
    for (Other& o : others_)
        if (o.target == target) return o.work;
    std::erase_if(others_, [](const Other& o) { return !o.target; });
    return others_.emplace_back(Other{target, make<Work>()}).work;
}

// Calls what falls due within the frame, earlier times first, equal times in the order they were set.
void Scheduler::runTimers(float dt) {
    struct Due {
        double at;
        size_t order;
        Ref<Timer> timer;
    };
    std::vector<Due> list;
    // The heap functions put the greatest in front, so comparing for later brings up the earliest.
    const auto later = [](const Due& a, const Due& b) { return a.at != b.at ? a.at > b.at : a.order > b.order; };
    for (size_t i = 0; i < timers_.size(); ++i) {
        const Ref<Timer>& t = timers_[i];
        if (t->ended || t->paused || t->born == frame || !onStage(*t)) continue;
        // Without an interval a timer is called once in a frame, at its end, as soon as any delay
        // has passed.
        const bool everyFrame = t->beat.interval <= 0 && (t->calls > 0 || t->beat.delay <= 0);
        if (everyFrame) t->due = dt;
        if (t->due <= dt + frameRounding) list.push_back({t->due, i, t});
        else t->due -= dt, t->last += dt;
    }
    std::ranges::make_heap(list, later);
    while (!list.empty()) {
        std::ranges::pop_heap(list, later);
        Due d = std::move(list.back());
        list.pop_back();
        Timer& t = *d.timer;
        // Tested again, as a call made earlier in this loop may have ended, paused or set anew
        // this timer.
        if (t.ended || t.paused || t.born == frame || !onStage(t)) continue;
        // With an interval of 0.5 and frames of 0.2, the third frame finds last = 0.4 and due =
        // 0.1, which makes 0.5. Then last becomes -0.1, and adding dt below leaves the 0.1 that
        // has passed since the call.
        const float since = float(t.last + d.at);
        t.last = -d.at;
        const double next = d.at + t.beat.interval;
        t.due = next;
        // A copy, because end() or a new schedule() from within the call would destroy the
        // function while it runs.
        const Callback<float> call = t.call;
        // repeat counts the calls after the first: 0 gives one call, 2 gives three.
        if (t.calls++ >= t.beat.repeat && t.beat.repeat != Beat::forEver) end(t);
        call(since);
        // A timer set anew by its own call has fresh times, which must not be shortened by this
        // frame.
        if (t.ended || t.born == frame) continue;
        // A long frame makes up for missed calls: at dt = 1 an interval of 0.25 is called four
        // times, in turn with the other timers.
        const bool again = t.beat.interval > 0 && t.due <= dt + frameRounding && !t.paused;
        if (again) {
            list.push_back({t.due, d.order, d.timer});
            std::ranges::push_heap(list, later);
        } else {
            t.due -= dt;
            t.last += dt;
        }
    }
    dropEnded();
}

void Scheduler::run(Node* node, Action* action) {
    if (!node || !action) return;
    if (!node->work_) node->work_ = make<Work>();
    const auto r = make<Running>();
    r->node = node;
    r->action = action;
    r->born = frame;
    node->work_->actions.push_back(r);
    actions_.push_back(r);
}

void Scheduler::stop(const Ref<Work>& work, const std::function<bool(const Action&)>& which, bool all) {
    if (!work) return;
    // A copy, as entries are erased from work->actions on the way and stop() may change it, too.
    const std::vector<Ref<Running>> running = work->actions;
    for (const Ref<Running>& r : running) {
        if (r->ended || !which(*r->action)) continue;
        r->ended = true;
        std::erase(work->actions, r);
        if (r->started) r->action->stop();
        if (!all) return;
    }
}

void Scheduler::runActions(float dt) {
    // The count is taken beforehand, and the references are copied, as a step may add actions and
    // make the list move.
    for (size_t i = 0, count = actions_.size(); i < count; ++i) {
        const Ref<Running> r = actions_[i];
        const Ref<Node> node = r->node.get();
        if (!node) r->ended = true;
        if (r->ended || r->paused || r->born == frame || !node->isOnStage()) continue;
        const bool first = !r->started;
        if (first) {
            r->started = true;
            r->action->startWithTarget(node.get());
        }
        r->action->step(first ? 0 : dt);
        // If the step itself had the action stopped, stop() has already been called on it.
        if (r->ended || !r->action->isDone()) continue;
        r->ended = true;
        std::erase(node->work_->actions, r);
        r->action->stop();
    }
    dropEnded();
}

void Scheduler::dropEnded() {
    const auto gone = [](const Ref<Timer>& t) { return t->ended || !t->call; };
    for (const Ref<Timer>& t : timers_)
        if (gone(t) && t->node && t->node->work_) std::erase(t->node->work_->timers, t);
    std::erase_if(timers_, gone);
    std::erase_if(actions_, [](const Ref<Running>& r) { return r->ended; });
    for (const Other& o : others_) std::erase_if(o.work->timers, gone);
}

void Scheduler::reset() {
    for (const Ref<Timer>& t : timers_) end(*t);
    for (const Ref<Running>& r : actions_) r->ended = true;
    dropEnded();
    others_.clear();
}

}    // namespace stage
