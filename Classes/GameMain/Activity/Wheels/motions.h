// How the light of the lucky run and the two wheels get to what the server has chosen.
#pragma once

#include "base/Callback.h"

#include <vector>

namespace stage {
class Node;
}

// Slowly off, twice round the board with a tail, and slowly onto the cell. Cells count from 0.
struct RunStep {
    int cell;
    float pause;    // before it, in seconds
    bool tail;      // the cells behind it still glow
};
std::vector<RunStep> runSteps(int from, int to);

// By how many degrees the wheel goes on after its three turns, so that the pointer stands in the middle of the next sector.
// Sectors count from 1; a new wheel is at 0, where the pointer stands before the first.
double sectorTurn(int last, int next, int sectors = 8);

// It gathers speed, makes three turns and the rest, and eases out.
void spin(stage::Node& wheel, double degrees, const Callback<>& ended);
