/*
 * Plays music and effects through SDL_mixer, and keeps a list of what would have been played when
 * there is no window. Nearly all calls pass through heard, which opens the device on first need
 * and says whether sound can come out. Wishes such as volumes are stored in any case, and open
 * applies them once the device is there.
 */
#include "stage/Audio.h"

#include "stage/Window.h"

#include "base/Files.h"
#include "base/Machine.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <set>

namespace stage {

namespace {

// A half becomes 64 of the mixer's 128; values outside 0 to 1 are cut off.
int mixerVolume(float share) { return int(std::lround(std::clamp(share, 0.f, 1.f) * MIX_MAX_VOLUME)); }

class Mixer : public Audio {
public:
    void preloadMusic(const std::string&) override {}    // read as it plays

    void playMusic(const std::string& file, bool loop) override {
        if (file.empty()) return;
        // Set before the device is asked, so that isMusicPlaying has an answer without a window
        // too.
        playing_ = true;
        if (!heard("music ", file)) return;
        // The 1 makes the mixer close the file itself. The old piece is freed by the reset, which
        // also ends its playing.
        music_.reset(
            Mix_LoadMUS_RW(SDL_RWFromFile(files::fullPath(file).c_str(), "rb"), 1));    // by what it holds, not by its name
        if (!music_ || Mix_PlayMusic(music_.get(), loop ? -1 : 0) != 0)
            logError("audio", "can't play %s: %s", file, Mix_GetError());
    }
    void stopMusic() override {
        playing_ = false;
        if (heard("stop music")) Mix_HaltMusic();
    }
    void pauseMusic() override {
        if (heard("pause music")) Mix_PauseMusic();
    }
    void resumeMusic() override {
        if (heard("resume music")) Mix_ResumeMusic();
    }
    // Without a device nothing tells when a piece is over, so it counts as playing until
    // stopMusic.
    bool isMusicPlaying() const override { return open_ && hasWindow() ? Mix_PlayingMusic() != 0 : playing_; }
    void setMusicVolume(float v) override {
        musicVolume_ = v;
        if (open_) Mix_VolumeMusic(mixerVolume(v));
    }
    float getMusicVolume() const override { return musicVolume_; }

    void preloadEffect(const std::string& file) override {
        if (file.empty()) return;
        if (open()) load(file);
        else findMissing(file);
    }
    // Also forgets a failed load, so the next use tries the file again.
    void unloadEffect(const std::string& file) override { effects_.erase(file); }
    unsigned playEffect(const std::string& file, bool loop) override {
        // Skips 0 when the counter wraps: after 4294967295 comes 1. A handle is returned even if
        // nothing is heard.
        const unsigned handle = ++lastHandle_ ? lastHandle_ : ++lastHandle_;
        if (file.empty() || !heard("effect ", file)) return handle;
        Mix_Chunk* effect = load(file);
        const int channel = effect ? Mix_PlayChannel(-1, effect, loop ? -1 : 0) : -1;    // none free: it goes unheard
        // A channel used again gets the new handle, so stopping the old one leaves the new effect
        // alone.
        if (channel >= 0) channels_[channel] = handle;
        return handle;
    }
    void stopEffect(unsigned handle) override {
        if (!heard("stop effect")) return;
        for (const auto& [channel, playing] : channels_)
            if (playing == handle) Mix_HaltChannel(channel);
    }
    void stopAllEffects() override {
        if (heard("stop effects")) Mix_HaltChannel(-1);
    }
    void pauseAllEffects() override {
        if (heard("pause effects")) Mix_Pause(-1);
    }
    void resumeAllEffects() override {
        if (heard("resume effects")) Mix_Resume(-1);
    }
    void setEffectsVolume(float v) override {
        effectsVolume_ = v;
        if (open_) Mix_Volume(-1, mixerVolume(v));
    }
    float getEffectsVolume() const override { return effectsVolume_; }

private:
    template<auto f> struct Free {
        template<class T> void operator()(T* p) const { f(p); }
    };

    static bool hasWindow() { return dynamic_cast<Window*>(&view()); }

    // A machine without sound stays silent.
    bool open() {
        // Not remembered as a failure: a window that opens later still gets its sound.
        if (!hasWindow()) return false;
        // A failed device isn't tried again, which would cost time at each sound.
        if (open_ || failed_) return open_;
        open_ = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
        failed_ = !open_;
        if (failed_) logLine(Level::Warning, "audio", "no sound: %s", SDL_GetError());
        if (!open_) return false;
        // Must precede the effects' volume, which is set only on channels that exist.
        Mix_AllocateChannels(32);
        setMusicVolume(musicVolume_);
        setEffectsVolume(effectsVolume_);
        return true;
    }

    // So that whoever plays without a window hears of it, too.
    void findMissing(const std::string& file) {
        // The set makes each missing file show up in the log once, however often it is played.
        if (looked_.insert(file).second && !files::exists(file)) logError("audio", "there is no %s", file);
    }

    bool heard(const std::string& what, const std::string& file = "") {
        if (open()) return true;
        constexpr size_t kept = 1000;
        if (!file.empty()) findMissing(file);
        // Only runs without a window are recorded, not machines whose sound failed. The list keeps
        // the latest 1000 entries.
        if (!failed_) played.push_back(what + file);
        if (played.size() > kept) played.erase(played.begin());
        return false;
    }

    Mix_Chunk* load(const std::string& file) {
        // A failed load leaves an empty entry, so the error is logged once and later calls get
        // null at once.
        const auto [entry, isNew] = effects_.try_emplace(file);
        if (isNew) entry->second.reset(Mix_LoadWAV(files::fullPath(file).c_str()));
        if (isNew && !entry->second) logError("audio", "can't play %s: %s", file, Mix_GetError());
        return entry->second.get();
    }

    bool open_ = false, failed_ = false, playing_ = false;
    float musicVolume_ = 1, effectsVolume_ = 1;
    unsigned lastHandle_ = 0;
    std::unique_ptr<Mix_Music, Free<Mix_FreeMusic>> music_;
    std::map<std::string, std::unique_ptr<Mix_Chunk, Free<Mix_FreeChunk>>> effects_;
    std::set<std::string> looked_;
    std::map<int, unsigned> channels_;    // the handle that each one plays or has played
};

}    // namespace

Audio& audio() {
    // Never destroyed, so that no music or effect is freed at exit, when the mixer may already be
    // closed.
    static auto& one = *new Mixer;
    return one;
}

}    // namespace stage
