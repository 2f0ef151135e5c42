// The parts and animations of a skeleton, and how its parts stand at some moment. Inside of the 2D layer.
#pragma once

#include "stage/Texture.h"
#include "stage/Track.h"

#include <memory>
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

struct SkeletonData {
    struct Part {
        std::string name;
        int parent = -1;    // stands before it
        Point pivot{0.5f, 0.5f};
    };
    std::vector<Part> parts;
    Pose setup;
    std::vector<Timeline> animations;
    std::vector<Ref<SpriteFrame>> pictures;
    float scale = 1;

    const Timeline* find(const std::string& animation) const;    // or the one that stands in for all
};

void apply(const Timeline&, float time, Pose&);
void blend(Pose& pose, const Pose& next, float share);    // towards the next one

// Where each part stands in the skeleton, with the look that it inherits.
struct PlacedPart {
    Transform transform;
    float opacity = 1;
    bool visible = true;
    const SpriteFrame* picture = nullptr;
    Rect rect;    // of the picture, in the part
};
std::vector<PlacedPart> place(const SkeletonData&, const Pose&);

}    // namespace stage
