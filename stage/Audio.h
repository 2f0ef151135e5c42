// One music track, and effects beside it. Without a window silent; tests look at what was played.
#pragma once

#include <string>
#include <vector>

namespace stage {

class Audio {
public:
    virtual ~Audio() = default;
    virtual void preloadMusic(const std::string& file) = 0;
    virtual void playMusic(const std::string& file, bool loop) = 0;
    virtual void stopMusic() = 0;
    virtual void pauseMusic() = 0;
    virtual void resumeMusic() = 0;
    virtual bool isMusicPlaying() const = 0;
    virtual void setMusicVolume(float) = 0;    // 0..1
    virtual float getMusicVolume() const = 0;

    virtual void preloadEffect(const std::string& file) = 0;
    virtual void unloadEffect(const std::string& file) = 0;
    virtual unsigned playEffect(const std::string& file, bool loop) = 0;    // a handle, never 0; an empty name is silent
    virtual void stopEffect(unsigned handle) = 0;
    virtual void stopAllEffects() = 0;    // music goes on
    virtual void pauseAllEffects() = 0;
    virtual void resumeAllEffects() = 0;
    virtual void setEffectsVolume(float) = 0;
    virtual float getEffectsVolume() const = 0;

    std::vector<std::string> played;    // without a window, the latest: "music NAME", "effect NAME", "stop music", ...
};
Audio& audio();

}    // namespace stage
