// A skeleton with its pictures. Inside of the 2D layer.
#pragma once

#include "stage/Rig.h"
#include "stage/Texture.h"

namespace stage {

struct SkeletonData {
    std::shared_ptr<const Rig> rig;    // stays in memory when the pictures go, so that it needn't be read again
    std::vector<Ref<SpriteFrame>> pictures;
    float scale = 1;

    Rect rectOf(size_t part, const SpriteFrame&) const;    // of a picture that it shows, in the part
};

void forgetSkeletonFiles();

}    // namespace stage
