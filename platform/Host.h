// Runs the game, in a window or without one. There a script, or a run of so many frames, goes as fast as it can.
#pragma once

#include "stage/Director.h"

#include <string>

struct HostOptions {
    bool headless = false;
    bool realTime = false;    // also in a script: no frame can wait for a server elsewhere
    int frames = 0;           // ends after so many; 0: no limit
    std::string shot;         // a picture of the last frame
    std::string play;         // a play script
};

// Ctrl+C and SIGTERM end runGame after its frame, whatever handlers the game sets. Call it before any thread starts.
void endOnSignals();

// Returns the program's exit status.
int runGame(stage::Application&, const HostOptions&);
