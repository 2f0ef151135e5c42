// Silver or an ingot flies from a bubble to the player's purse at the top of the screen.
#pragma once

#include "stage/Geometry.h"

namespace stage {
class Node;
}

void flyToPurse(stage::Node& sky, stage::Point bubble, bool silver);
