// Runs timers and actions. Inside of the 2D layer: others use Node::schedule, Node::runAction and the director.
#pragma once

#include "stage/Node.h"

namespace stage {

inline constexpr double frameRounding = 1e-5;    // what sums of frame times are off by

struct Timer : Counted {
    CallKey key;
    Callback<float> call;
    Beat beat;
    uint32_t calls = 0;    // so far
    double due = 0;        // from the start of the frame
    double last = 0;       // how long ago it was called
    uint64_t born = 0;     // the frame it was set in: it starts with the next
    Weak<Node> node;       // null for objects that are no nodes
    Work* work = nullptr;
    bool forNode = false, paused = false, ended = false;
};

struct Running : Counted {
    Weak<Node> node;
    Ref<Action> action;
    uint64_t born = 0;
    bool started = false, paused = false, ended = false;
};

// What runs on one object.
struct Work : Counted {
    std::vector<Ref<Timer>> timers;
    std::vector<Ref<Running>> actions;
};

class Scheduler {
public:
    void schedule(Ref<Work>&, Node* node, const CallKey&, const Callback<float>&, const Beat&);
    void unschedule(const Ref<Work>&, const CallKey&);
    void unscheduleAll(const Ref<Work>&);
    Ref<Work>& workOf(Counted* target);    // of an object that is no node

    void run(Node*, Action*);
    void stop(const Ref<Work>&, const std::function<bool(const Action&)>& which, bool all);

    void runActions(float dt);
    void runTimers(float dt);
    void reset();

    uint64_t frame = 0;

private:
    static bool onStage(const Timer& t) { return !t.forNode || (t.node && t.node->isOnStage()); }
    void dropEnded();

    std::vector<Ref<Timer>> timers_;    // in the order they were set
    std::vector<Ref<Running>> actions_;
    struct Other {
        Weak<Counted> target;
        Ref<Work> work;
    };
    std::vector<Other> others_;
};
Scheduler& scheduler();

}    // namespace stage
