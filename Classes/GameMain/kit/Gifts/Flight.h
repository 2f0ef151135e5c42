// An item's icon flies across the screen, above all dialogs.
#pragma once

#include "stage/Geometry.h"

namespace stage {
class Sprite;
}

// It looks like that sprite, or without one like the item.
void playItemFlay(stage::Point from, stage::Point to, const stage::Sprite* like, int itemId);
