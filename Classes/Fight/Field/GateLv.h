// The waves of one gate: who comes when, and on which road.
#pragma once

#include "stage/Node.h"

struct GateLvTimelineEvt {
    enum Kind { Release, End };
    float time = 0;
    Kind kind = Release;
    int enemyId = 0, pathId = 0;
    int hp = -1;          // from 0 on: he comes with so many, if he has that many
    int gateIndex = 0;    // the enemy reports it with every hit
};

class GateLv : public stage::Node {
public:
    static GateLv* create() { return stage::create<GateLv>(); }

    void setCallbackFunc(const Callback<const GateLvTimelineEvt&>& fired) { fired_ = fired; }
    void AddEvent(const GateLvTimelineEvt& event) { events_.push_back(event); }

    void start();    // each event fires once, at its time; after the last one comes the end
    void stop();

private:
    void update(float dt);

    Callback<const GateLvTimelineEvt&> fired_;
    std::vector<GateLvTimelineEvt> events_;
    size_t next_ = 0;
    double passed_ = 0;
};
