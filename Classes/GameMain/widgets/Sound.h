// Music and sound effects of the game. The player's switches don't stop anything: they turn the volume down.
#pragma once

#include "Classes/public/Kinds.h"

#include <set>
#include <string>

class Sound {
public:
    // ---- Music: one track at a time
    static void playMusic(const std::string& file, bool loop);
    static void playMusicForState(GameMainLayerState);    // goes on where the screen before had the same
    static void stopMusic();
    static void pauseMusic();
    static void resumeMusic();
    static void preLoadMusic(const std::string& file);

    // ---- Effects
    static unsigned playSound(const std::string& file, bool loop = false);    // a handle; 0 without a name
    static void stopSound(unsigned handle);
    static void pauseAllSound();
    static void resumeAllSound();
    static void stopAllSound();
    static void preLoadSound(const std::string& file);
    static void unLoadSound(const std::string& file);
    static bool hasLoaded(const std::string& file) { return loadSound.contains(file); }
    static void loadSoundFile();    // all that tables name

    // ---- The player's switches; on until he turns them off
    static bool isMusicEnable();
    static bool isSoundEnable();
    static void enableMusic();
    static void disableMusic();
    static void enableSound();
    static void disableSound();
    static void initVolumeMusic();
    static void initVolumeSound();

private:
    static std::string s_strCurrentBg;
    static std::set<std::string> loadSound;
};
