// The frame animations of each file, read once.
#pragma once

#include <string>

class AnimationCacheLocal;

struct AnimationCacheMgr {
    static AnimationCacheLocal* getAnimationCache(const std::string& file);
    static void clear();
};
