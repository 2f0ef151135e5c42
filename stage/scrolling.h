#pragma once

namespace stage {

class Node;

// Moves the lists around a node until all of it shows, with so much room beside it. One that is too long shows its middle. False:
// nothing had to move.
bool scrollIntoView(const Node&, float room = 0);

}    // namespace stage
