// Frame animations by name, as one file or several bring them. Each file that is at work has a cache of its own.
//
// The file is a property list: "animations" has for each name "frames" (names of sprite frames) and "delay". With "properties"
// it can name frame lists beside it ("spritesheets"), and with "format" 2 in it, an animation has "delayPerUnit", "loops" or
// "loop", "restoreOriginalFrame", and frames with "spriteframe", "delayUnits" and "notification".
#pragma once

#include "base/PropertyList.h"
#include "stage/Animation.h"

#include <map>

// What a frame tells when it shows.
struct FrameNotification : Counted {
    explicit FrameNotification(PropertyList v) : values(std::move(v)) {}
    PropertyList values;
};

class AnimationCacheLocal : public Counted {
public:
    static AnimationCacheLocal* sharedAnimationCache();

    void addAnimationsWithFile(const std::string& file);
    void addAnimation(stage::Animation*, const std::string& name);     // in the place of an earlier one
    stage::Animation* animationByName(std::string_view name) const;    // or null
    void removeAnimationByName(const std::string& name) { animations_.erase(name); }
    void purgeSharedAnimationCache();    // empties this one, and lets go of the shared one

private:
    void parseVersion1(const PropertyList& animations);
    void parseVersion2(const PropertyList& animations);

    std::map<std::string, Ref<stage::Animation>, std::less<>> animations_;
};
