// Steps of a tutorial that run one after another above a duel.
#pragma once

#include "stage/Node.h"

#include <deque>

class RookiePvpEvents;

class RookiePvpEvent : public Counted {
public:
    virtual void onEnter(RookiePvpEvents&) {}
    virtual void update() {}
    virtual void onExit(RookiePvpEvents&) {}
    bool done = false;
};

// Somebody speaks, and the fight stands still until the player has read it.
class RookiePvpEventDialog : public RookiePvpEvent {
public:
    explicit RookiePvpEventDialog(int plotId) : plotId_(plotId) {}
    void onEnter(RookiePvpEvents&) override;
    void onExit(RookiePvpEvents&) override;

private:
    const int plotId_;
};

// The fight goes on meanwhile.
class RookiePvpEventDelay : public RookiePvpEvent {
public:
    explicit RookiePvpEventDelay(int milliseconds) : milliseconds_(milliseconds) {}
    void onEnter(RookiePvpEvents&) override;
    void update() override;

private:
    const int milliseconds_;
    double start_ = 0;
};

// A member of the duel's scene.
class RookiePvpEvents {
public:
    explicit RookiePvpEvents(stage::Node& scene) : scene(scene) {}
    void add(Ref<RookiePvpEvent> event) { queue_.push_back(std::move(event)); }
    void update();    // once a frame

    stage::Node& scene;

private:
    std::deque<Ref<RookiePvpEvent>> queue_;
    Ref<RookiePvpEvent> running_;
};
