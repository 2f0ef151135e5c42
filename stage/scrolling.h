#pragma once

#include "stage/Geometry.h"

namespace stage {

class Node;
class ScrollView;

// Moves the lists around a node until all of it shows, with so much room beside it. One that is too long shows its middle. False:
// nothing had to move.
bool scrollIntoView(const Node&, float room = 0);

// The list that a finger there could draw up and down, and nothing lies over. Nobody hears of it: some act as soon as a touch
// begins.
ScrollView* listUnder(Point world);
// The mouse's wheel draws it.
void turnWheel(Point world, float notches);

}    // namespace stage
