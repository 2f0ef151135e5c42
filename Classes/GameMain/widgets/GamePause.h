// Why the game and its sound rest. They go on when the last reason is gone.
#pragma once

enum GamePauseState {
    PausedByPlayer = 2,    // in a battle: game and sound
    BattleOverlay = 4,     // sound only
    InBackground = 8,
};

class GamePause {
public:
    static void AddGamePauseState(GamePauseState);
    static void delGamePauseState(GamePauseState);
    static void AddSoundPauseState(GamePauseState);
    static void delSoundPauseState(GamePauseState);

private:
    static int _gamePauseState, _soundPauseState;
};
