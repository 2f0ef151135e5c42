// Touches: who is asked, in which order, and who may switch them off.
#pragma once

#include "stage/Geometry.h"

#include "base/Counted.h"

#include <vector>

namespace stage {

class Node;
struct TouchState;

struct Touch {
    int id = 0;
    Point location, previous, start;    // in the world
    Point getLocation() const { return location; }
    Point getDelta() const { return location - previous; }
};

// What a node mixes in that wants touches. Began decides the claim; only claimers hear the rest.
class TouchHandler {
public:
    virtual ~TouchHandler() = default;
    virtual bool ccTouchBegan(Touch&) { return false; }
    virtual void ccTouchMoved(Touch&) {}
    virtual void ccTouchEnded(Touch&) {}
    virtual void ccTouchCancelled(Touch&) {}
};

// Asks handlers by priority, the lowest number first; of equal ones those that are drawn later. A claimer that
// swallows ends the offer. Hidden handlers are asked too and decide themselves; deaf ones are not.
class TouchDispatcher {
public:
    void add(Node* handler, int priority, bool swallows);    // a node that is a TouchHandler; again: only changes it
    void remove(Node* handler);
    bool has(const Node* handler) const;
    void setPriority(Node* handler, int priority);
    void setSwallows(Node* handler, bool swallows);

    // From the host, the test driver, or a handler that injects a tap.
    void began(int id, Point world);
    void moved(int id, Point world);
    void ended(int id, Point world);
    void cancelled(int id);
    void cancelAll();
    void tap(int id, Point world);    // began and ended at once

    std::vector<Node*> claimers(int id) const;    // of a touch under way, the first one first
    void reset();                                 // for tests

private:
    TouchState& state() const;
};
TouchDispatcher& touches();

// Switches touches off for everybody, but for handlers that exempt themselves. The only way to do so.
// Ends by release(), after `limit` seconds (0: none), when its owner is hidden, leaves the stage or dies, and with all
// others when the game says so.
class TouchLock {
public:
    TouchLock() = default;
    explicit TouchLock(Node* owner, float limit = 0);
    TouchLock(TouchLock&&) noexcept;
    TouchLock& operator=(TouchLock&&) noexcept;
    ~TouchLock();
    void release();
    bool isOn() const;

    static bool any();
    static void endAll();
    static void exempt(Node* root);    // this node and all below it take touches whatever is locked

private:
    uint32_t id_ = 0;
};

}    // namespace stage
