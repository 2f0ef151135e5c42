/*
 * Plays music and effects through the engine's audio object and keeps the player's two switches in
 * the user defaults. s_strCurrentBg remembers the track last started, which lets a change of page
 * leave the same music running. loadSound holds the names already preloaded, for music and effects
 * alike, so a repeated request costs nothing. Each switch is stored first and then applied as a
 * volume of 1 or 0.
 */
#include "Classes/GameMain/widgets/Sound.h"

#include "Classes/public/RuntimeCounter.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "Classes/public/names/Page.h"
#include "base/Machine.h"
#include "base/UserDefaults.h"
#include "stage/Audio.h"

using stage::audio;

std::string Sound::s_strCurrentBg;
std::set<std::string> Sound::loadSound;

// ---- Music

void Sound::playMusic(const std::string& file, bool loop) {
    if (file.empty()) return;
    audio().playMusic(file, loop);
    s_strCurrentBg = file;
}

static const char* musicOf(GameMainLayerState state) {
    // The range test relies on the order in which the Page values are declared.
    if ((state >= Page::Peak && state <= Page::ScoreRanking) || state == Page::FinalLadderGuesses) return "Sound/pvpcross.ogg";
    if (state == Page::WeaponSoul) return "Sound/weaponsoul.ogg";
    if (state == Page::DailyCityFight) return "Sound/pvp.ogg";
    if (state == Page::SiegeMap) return "Sound/SiegelordBigMapCamp.ogg";
    if (state == Page::SiegeDefence) return "Sound/SiegelordBattleBG.ogg";
    return "Sound/main.ogg";
}

void Sound::playMusicForState(GameMainLayerState state) {
    // When no track is remembered, this state falls through and starts the main one.
    if (state == Page::Other && !s_strCurrentBg.empty()) return;    // it has no music of its own
    if (s_strCurrentBg != musicOf(state)) playMusic(musicOf(state), true);
}

void Sound::stopMusic() {
    audio().stopMusic();
    // Clearing the name lets playMusicForState start the same track again; otherwise it would take
    // it for still playing.
    s_strCurrentBg.clear();
}

void Sound::pauseMusic() { audio().pauseMusic(); }
void Sound::resumeMusic() { audio().resumeMusic(); }

void Sound::preLoadMusic(const std::string& file) {
    if (loadSound.insert(file).second) audio().preloadMusic(file);
}

// ---- Effects

unsigned Sound::playSound(const std::string& file, bool loop) {
    if (file.empty()) return 0;
    // A missing preload is only logged, and the effect is played all the same.
    if (!hasLoaded(file)) logLine(Level::Debug, "sound", "Sound::playSound not loaded, %s", file);
    const RuntimeCounter counter("Sound::playSound");
    return audio().playEffect(file, loop);
}

void Sound::stopSound(unsigned handle) { audio().stopEffect(handle); }
void Sound::pauseAllSound() { audio().pauseAllEffects(); }
void Sound::resumeAllSound() { audio().resumeAllEffects(); }
void Sound::stopAllSound() { audio().stopAllEffects(); }

void Sound::preLoadSound(const std::string& file) {
    if (loadSound.insert(file).second) audio().preloadEffect(file);
}

void Sound::unLoadSound(const std::string& file) {
    // Names that were not preloaded are left alone, as erase returns 0 for them.
    if (loadSound.erase(file)) audio().unloadEffect(file);
}

void Sound::loadSoundFile() {
    for (auto [id, talk] : CaiQuanTalkTableData::dataMap)
        for (const std::string& sound : talk->sounds) preLoadSound(sound);
    for (auto [id, master] : MasterTableData::dataMap) {
        preLoadSound(master->attackSound);
        preLoadSound(master->victorySound);
    }
    // Tables may name the same file more than once; preLoadSound loads it the first time only.
    for (auto [id, sound] : SoundTableData::dataMap) preLoadSound(sound->file);
    for (auto [id, talk] : ChatConfigTableData::dataMap) preLoadSound(talk->sound);
    for (auto [id, hero] : HeroTableData::dataMap) {
        preLoadSound(hero->attackSound);
        // At most the first three voice lines are loaded: of five, those at 0 to 2; of two, both.
        for (size_t i = 0; i < std::min<size_t>(3, hero->voiceLines.size()); ++i) preLoadSound(hero->voiceLines[i]);
    }
}

// ---- Switches

static const char* const musicKey = "ClientMusic";
static const char* const soundKey = "ClientSound";

// The default of true keeps music on until a choice has been stored.
bool Sound::isMusicEnable() { return userDefaults().getBool(musicKey, true); }
bool Sound::isSoundEnable() { return userDefaults().getBool(soundKey, true); }

void Sound::initVolumeMusic() { audio().setMusicVolume(isMusicEnable() ? 1 : 0); }
void Sound::initVolumeSound() { audio().setEffectsVolume(isSoundEnable() ? 1 : 0); }

static void turnMusic(bool on) {
    // Must be stored before the next call, which reads the setting back to choose the volume.
    userDefaults().setBool(musicKey, on);
    Sound::initVolumeMusic();
}
static void turnSound(bool on) {
    userDefaults().setBool(soundKey, on);
    Sound::initVolumeSound();
}
void Sound::enableMusic() { turnMusic(true); }
void Sound::disableMusic() { turnMusic(false); }
void Sound::enableSound() { turnSound(true); }
void Sound::disableSound() { turnSound(false); }
