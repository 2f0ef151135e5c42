// The frame: results from other threads, actions, timers, scene switch, drawing, the notification node.
#pragma once

#include "base/Callback.h"
#include "stage/Geometry.h"

#include <functional>
#include <string>

namespace stage {

class Node;
class Scene;

class Director {
public:
    // ---- Scenes. A switch waits for its place in the frame, so the calling code finishes in the old scene.
    void run(Scene*);                        // the first one
    void replace(Scene*, float fade = 0);    // with a fade both live together; the old one is cleaned up
    void push(Scene*);                       // the scene below leaves the stage without clean-up
    void pop();
    void popToRoot();
    void end(int status = 0);    // leaves after this frame
    bool ended() const;
    int status() const;
    Scene* running() const;    // the old scene until the switch; null at first
    Scene* next() const;       // the coming one, else the running one
    Scene* below() const;      // the one that a pop would bring back, or null

    // ---- Time
    void pause();    // stops what the scheduler drives: actions, timers, timelines, skeletons, particles
    void resume();
    bool isPaused() const;
    void stopAnimation();    // stops the frame; the first delta afterwards leaves out the stopped time
    void startAnimation();
    bool isStopped() const;
    void setTimeScale(float);               // of all that the scheduler drives
    void setLongestFrame(float seconds);    // that it is told of; 0: no limit
    float getTimeScale() const;
    float deltaTime() const;    // seconds of this frame, not scaled
    double now() const;         // seconds of frame time since the start, not scaled
    void setAnimationInterval(double seconds);
    double animationInterval() const;

    // ---- Window
    void setDesignResolutionSize(float width, float height);    // wholly visible, with bars beside it
    Size getWinSize() const;
    Size getVisibleSize() const;
    Point getVisibleOrigin() const;
    float viewScale() const;                         // window pixels for one point
    void setFrameSize(float width, float height);    // of the window, in pixels
    Size getFrameSize() const;
    void setBackgroundImage(const std::string& file);    // behind every scene
    int maxTextureSize() const;

    void redraw();                      // the scene once more, onto the view: for shots
    void setNotificationNode(Node*);    // visited once a frame after the scene, also while paused

    // ---- Without a window the clock moves only so
    void step(float dt);
    void advance(float seconds);    // in steps of 1/45 s
    // A headless frame ends when all these hold, or after five seconds of real time.
    void awaitEachFrame(std::function<bool()> settled);
    void setAwaiting(bool on);    // off: a player sees real time

    void post(std::function<void()>);    // from any thread: runs on the main thread in the next frame
    // For objects that are no nodes: as always on stage. See Node::schedule.
    void scheduleCall(Counted* target, const struct CallKey&, const Callback<float>&, const struct Beat&);
    void unscheduleCall(Counted* target, const struct CallKey&);
    void unscheduleAll(Counted* target);

    void reset();    // for tests: no scene, no timers, clock and scale as at the start
};
Director& director();

// What the platform tells the game. One object, set before the host starts.
class Application {
public:
    virtual ~Application() = default;
    virtual bool launched() = 0;
    virtual void toBackground() {}
    virtual void toForeground() {}
};

// Named notices: "event_come_to_foreground", from the window
void observe(const std::string& notice, const Callback<>&);
void notify(const std::string& notice);

}    // namespace stage
