/*
 * Keeps two independent sets of reason bits, one for the game and one for its sound; the first
 * reason pauses, and removing the last resumes.
 */
#include "Classes/GameMain/widgets/GamePause.h"

#include "Classes/GameMain/widgets/Sound.h"
#include "stage/Director.h"

int GamePause::_gamePauseState = 0;
int GamePause::_soundPauseState = 0;

void GamePause::AddGamePauseState(GamePauseState reason) {
    if (_gamePauseState == 0) stage::director().pause();
    _gamePauseState |= reason;
}

void GamePause::delGamePauseState(GamePauseState reason) {
    // With 2 and 8 set the state is 10; taking 2 away leaves 8, so the pause holds.
    _gamePauseState &= ~reason;
    if (_gamePauseState == 0) stage::director().resume();
}

void GamePause::AddSoundPauseState(GamePauseState reason) {
    if (_soundPauseState == 0) {
        Sound::pauseMusic();
        Sound::pauseAllSound();
    }
    _soundPauseState |= reason;
}

void GamePause::delSoundPauseState(GamePauseState reason) {
    _soundPauseState &= ~reason;
    if (_soundPauseState == 0) {
        Sound::resumeMusic();
        Sound::resumeAllSound();
    }
}
