// Music and sound effects of the game.
#pragma once

#include <string>

class Sound {
public:
    static unsigned playSound(const std::string& file, bool loop);
};
