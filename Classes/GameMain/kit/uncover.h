// How most full pages come up.
#pragma once

#include "Classes/public/names/Page.h"

namespace stage {
class Node;
}

// Out of a black curtain, with the player's values at the top.
void uncover(stage::Node& page, GameMainLayerState);
