// Plays the named timelines of a layout. One player for each file root, kept as the root's user object.
#pragma once

#include "base/Callback.h"
#include "stage/Geometry.h"

#include <memory>
#include <string>
#include <vector>

namespace stage {

class Node;

// What moves in a layout or a skeleton: a property of a node over time, linear between the keys.
struct Track {
    enum Property : uint8_t { Position, Scale, Rotation, Opacity, ColorTint, Visible, File };
    struct Key {
        float time;
        float value[3];
        std::string file;
    };
    std::string of;         // a member's name or a node's id; "name#2" for the second of that name
    Property property;
    std::vector<Key> keys;
};

struct Timeline {
    std::string name;
    float length = 0;
    bool autoplay = false;
    std::string next;       // follows by itself: another, or the same
    std::vector<Track> tracks;
};

class TimelinePlayer : public Counted {
public:
    TimelinePlayer(Node* root, std::shared_ptr<const std::vector<Timeline>>);

    // Ends always arrive on a later frame. A missing timeline still reports its end on the next frame and changes
    // nothing else. A new timeline replaces the running one, whose end is not reported.
    bool run(const std::string& name);        // false when it is missing
    bool run(int number);                     // 0: the first
    void stop();
    bool has(const std::string& name) const;
    const std::string& running() const;       // empty when none runs
    const std::string& lastCompleted() const;

    // Both hear every end, each pass of a loop too. They stay until replaced, and may be replaced inside the call.
    void setDelegate(const Callback<const std::string&>&);
    void setCompletion(const Callback<>&);

    Node* getRootNode() const;
    void setRootNode(Node*);
    void bind(const std::string& name, Node*);        // from the layout reader

private:
    struct State;
    std::shared_ptr<State> state_;
};

inline TimelinePlayer* timelineOf(Node*);        // null for nodes made in code

}        // namespace stage

#include "stage/Node.h"
inline stage::TimelinePlayer* stage::timelineOf(Node* node) { return node ? node->userObject<TimelinePlayer>() : nullptr; }
