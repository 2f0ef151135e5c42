// Plays the named timelines of a layout. One player for each file root, kept as the root's user object.
#pragma once

#include "base/Callback.h"
#include "stage/Node.h"
#include "stage/Track.h"

#include <memory>
#include <string>
#include <vector>

namespace stage {

class TimelinePlayer : public Counted {
public:
    TimelinePlayer(Node* root, std::shared_ptr<const std::vector<Timeline>>);

    // The nodes take their places at once. Ends always arrive on a later frame. A missing timeline still reports its end
    // on the next frame and changes nothing else. A new timeline replaces the running one, whose end is not reported.
    bool run(const std::string& name);    // false when it is missing
    bool run(int number);                 // 0: the first
    void stop();
    bool has(const std::string& name) const { return find(name); }
    const std::string& running() const;    // empty when none runs
    const std::string& lastCompleted() const { return lastCompleted_; }

    // Both hear every end, each pass of a loop too. They stay until replaced, and may be replaced inside the call.
    void setDelegate(const Callback<const std::string&>& c) { delegate_ = c; }
    void setCompletion(const Callback<>& c) { completion_ = c; }

    Node* getRootNode() const { return root_.get(); }
    void setRootNode(Node*);         // its time is the timelines' time
    void bind(int target, Node*);    // from the layout reader: what the tracks call by this number

private:
    struct Target {
        Weak<Node> node;
        uint32_t stops = 0;    // the node's when the timeline began: stopAllActions ends its tracks
    };
    const Timeline* find(const std::string& name) const;
    bool run(const Timeline*, const std::string& name);
    void begin(const Timeline&, float time);
    void show(float before, float now);
    void tick(float dt);
    void report(const std::string& name);

    Weak<Node> root_;
    std::shared_ptr<const std::vector<Timeline>> timelines_;
    std::vector<Target> targets_;
    const Timeline* running_ = nullptr;
    float time_ = 0;
    uint32_t turn_ = 0;    // counts what others started or stopped
    std::string lastCompleted_;
    Callback<const std::string&> delegate_;
    Callback<> completion_;
};

inline TimelinePlayer* timelineOf(Node* node) {
    return node ? node->userObject<TimelinePlayer>() : nullptr;
}    // null for nodes made in code

}    // namespace stage
