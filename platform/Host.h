// Runs the game: in a window, or without one as fast as it can.
#pragma once

#include "stage/Director.h"

#include <string>

struct HostOptions {
    bool headless = false;
    int frames = 0;      // ends after so many; 0: no limit
    std::string shot;    // a picture of the last frame
    std::string play;    // a play script
};

// Returns the program's exit status.
int runGame(stage::Application&, const HostOptions&);
