/*
 * Reads property lists of frame animations and keeps the results by name. addAnimationsWithFile
 * loads the sprite sheets first, and then hands the "animations" entries to the parser for the
 * file's format. Both parsers look frames up in the shared stage::frames(), and store what they
 * build through addAnimation, where a later animation replaces an earlier one of the same name.
 */
#include "Classes/GameMain/widgets/AnimationCacheLocal.h"

#include "base/Files.h"
#include "base/Lookup.h"
#include "base/Machine.h"

using stage::Animation, stage::SpriteFrame;

static Ref<AnimationCacheLocal>& shared() {
    // The holder is never deleted, so no destructor runs for it at program exit, when other
    // statics may be gone already.
    static auto& one = *new Ref<AnimationCacheLocal>;
    return one;
}

AnimationCacheLocal* AnimationCacheLocal::sharedAnimationCache() {
    if (!shared()) shared() = make<AnimationCacheLocal>();
    return shared().get();
}

void AnimationCacheLocal::purgeSharedAnimationCache() {
    animations_.clear();
    // The local reference keeps this object alive to the end of the method, and shared() is
    // already empty when the object goes. Members must not be touched after this line, so the
    // clearing comes first.
    const Ref<AnimationCacheLocal> last = std::exchange(shared(), {});    // may be this one
}

void AnimationCacheLocal::addAnimation(Animation* animation, const std::string& name) {
    // A null animation is ignored and doesn't remove an earlier one of that name.
    if (animation) animations_[name] = animation;
}

Animation* AnimationCacheLocal::animationByName(std::string_view name) const { return valueIn(animations_, name).get(); }

void AnimationCacheLocal::addAnimationsWithFile(const std::string& file) {
    if (file.empty()) return logError("animation", "Invalid texture file name");
    const PropertyList list = PropertyList::read(file);
    if (!list) return logError("animation", "no animation file %s", file);
    const PropertyList &animations = list["animations"], &properties = list["properties"];
    if (!animations) return logInfo("animation", "no animations in %s", file);
    // The sheets must be loaded before parsing, since the parsers find frames only by name.
    for (const PropertyList& sheet : properties["spritesheets"].items())
        stage::frames().addFile(files::beside(file, sheet.text()));    // once each

    // A file without "properties" counts as format 1. A value other than 1 or 2 is logged and adds
    // no animation.
    const int format = properties ? properties["format"].integer() : 1;
    if (format == 1) parseVersion1(animations);
    else if (format == 2) parseVersion2(animations);
    else logError("animation", "Invalid animation format");
}

static SpriteFrame* frame(const PropertyList& animation, const std::string& name) {
    SpriteFrame* found = stage::frames().find(name);
    if (!found) logInfo("animation", "%s lacks the frame %s", animation.key(), name);
    return found;
}

void AnimationCacheLocal::parseVersion1(const PropertyList& animations) {
    for (const PropertyList& entry : animations.items()) {
        std::vector<SpriteFrame*> frames;
        // Missing frames are left out and the rest close up, so the animation gets shorter by
        // their delay.
        for (const PropertyList& name : entry["frames"].items())
            if (SpriteFrame* found = frame(entry, name.text())) frames.push_back(found);
        // Here an animation without any frame is not stored, whereas parseVersion2 stores it
        // empty.
        if (frames.empty()) logInfo("animation", "%s has no frames", entry.key());
        else addAnimation(Animation::create(frames, entry["delay"].real()), entry.key());
    }
}

void AnimationCacheLocal::parseVersion2(const PropertyList& animations) {
    for (const PropertyList& entry : animations.items()) {
        const PropertyList& loops = entry["loops"];
        // A true "loop" gives -1 and wins over "loops"; otherwise "loops" 3 gives 3, and with
        // neither it is 1.
        Animation* animation = Animation::create({}, entry["delayPerUnit"].real(),
                                                 entry["loop"].truth() ? -1
                                                 : loops               ? loops.integer()
                                                                       : 1);
        animation->restoreOriginalFrame = entry["restoreOriginalFrame"].truth();
        for (const PropertyList& part : entry["frames"].items()) {
            SpriteFrame* found = frame(entry, part["spriteframe"].text());
            const PropertyList& notification = part["notification"];
            // A frame that is missing takes its notification with it. The new FrameNotification is
            // held by a temporary only until add returns, so add has to keep a reference of its
            // own.
            if (found)
                animation->add(found, part["delayUnits"].real(),
                               notification ? make<FrameNotification>(notification).get() : nullptr);
        }
        addAnimation(animation, entry.key());
    }
}
