/*
 * Keeps one AnimationCacheLocal for each file name, filled at the first request and handed out
 * again until clear.
 */
#include "Classes/GameMain/widgets/AnimationCacheMgr.h"

#include "Classes/GameMain/widgets/AnimationCacheLocal.h"

static std::map<std::string, Ref<AnimationCacheLocal>>& caches() {
    static auto& all = *new std::map<std::string, Ref<AnimationCacheLocal>>;
    return all;
}

AnimationCacheLocal* AnimationCacheMgr::getAnimationCache(const std::string& file) {
    Ref<AnimationCacheLocal>& cache = caches()[file];
    // A file that can't be read leaves an empty cache, so it isn't tried again before clear.
    if (!cache) {
        cache = make<AnimationCacheLocal>();
        cache->addAnimationsWithFile(file);
    }
    return cache.get();
}

void AnimationCacheMgr::clear() { caches().clear(); }
