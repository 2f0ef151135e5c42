// What moves in a layout or a skeleton: one property over time, linear between its keys unless it has ease="1". Timelines and
// skeletons read and evaluate their tracks here.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace tinyxml2 {
class XMLElement;
}

namespace stage {

struct Track {
    enum Property : uint8_t { Position, Scale, Rotation, Opacity, Tint, Visible, File };
    struct Key {
        float time;
        std::array<float, 3> value;
        std::string file;
    };
    int target = 0;    // number of the node or part that moves
    Property property = Position;
    bool eased = false;       // slow at each key, and fast between them
    std::vector<Key> keys;    // at least one, in the order of time

    bool jumps() const { return property >= Visible; }
    size_t keyAt(float time) const;    // the last that has come, else the first
    std::array<float, 3> valueAt(float time) const;
};

struct Timeline {
    std::string name;
    float length = 0;
    bool autoplay = false;
    std::string next;    // follows by itself: another, or the same
    std::vector<Track> tracks;
};

// Reads the elements of this name inside `parent`:
//     <timeline name="moren" length="0.5" auto="1" next=""><track of="head" prop="opacity" keys="0:0 0.5:255"/></timeline>
// A key with several numbers separates them by commas: "0:60,20 0.5:80,20". `number` knows what `of` means; -1: nothing.
std::vector<Timeline> readTimelines(const tinyxml2::XMLElement& parent, const char* element,
                                    const std::function<int(const std::string& of)>& number);

}    // namespace stage
