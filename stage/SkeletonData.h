// A skeleton with its pictures. Inside of the 2D layer.
#pragma once

#include "stage/Rig.h"
#include "stage/Texture.h"

namespace stage {

struct SkeletonData : Rig {
    std::vector<Ref<SpriteFrame>> pictures;
    float scale = 1;

    Rect rectOf(size_t part, const SpriteFrame&) const;    // of a picture that it shows, in the part
};

}    // namespace stage
