// The last rare wins of an event: who won what, and when.
#pragma once

#include "stage/Geometry.h"

#include <optional>
#include <string>
#include <vector>

struct LuckyWin {
    std::string name, text;    // of the player, and "Sword x3"
    int64_t time = 0;
    std::optional<stage::Color> colour;    // of the text; none: the layout's
};

struct LuckyListPlace {
    int layer = 2, mark = -1;
    bool popsIn = true;
};

// In the order given: most events list the newest first.
void showLuckyList(const std::vector<LuckyWin>&, const LuckyListPlace& = {});
