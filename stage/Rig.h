// The parts and animations of a skeleton, and how its parts stand at some moment. It knows its pictures only by their
// number, so that tools/pack can move it, too. Inside of the 2D layer.
#pragma once

#include "stage/Geometry.h"
#include "stage/Track.h"

#include <string>
#include <vector>

namespace stage {

// One part, in its parent.
struct PartPose {
    std::array<float, 3> at{}, scale{1, 1}, rotation{}, opacity{255}, color{255, 255, 255};
    bool visible = true;
    int picture = -1;
};
using Pose = std::vector<PartPose>;

struct Rig {
    struct Part {
        std::string name;
        int parent = -1;    // stands before it
        Point pivot{0.5f, 0.5f};
        Blend blend = Blend::Normal;
    };
    std::vector<Part> parts;
    Pose setup;
    std::vector<Timeline> animations;
    float density = 1;    // pixels of its pictures for one of its units

    const Timeline* find(const std::string& animation) const;    // or the one that stands in for all
};

Rig readRig(const tinyxml2::XMLElement& skeleton, const std::vector<std::string>& pictures);

void apply(const Timeline&, float time, Pose&);
void blend(Pose& pose, const Pose& next, float share);    // towards the next one

// Where a part stands in the skeleton, with the look that it inherits.
struct PlacedPart {
    Transform transform;
    std::array<float, 3> tint{1, 1, 1};
    float opacity = 1;
    bool visible = false;
    int picture = -1;    // none while it is hidden
};
std::vector<PlacedPart> place(const Rig&, const Pose&);

}    // namespace stage
