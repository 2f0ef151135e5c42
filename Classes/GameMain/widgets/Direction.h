// Where a figure looks: eight sectors, clockwise on the screen from the right.
#pragma once

#include "stage/Geometry.h"

#include <array>

enum class Direction : uint8_t { Right, DownRight, Down, DownLeft, Left, UpLeft, Up, UpRight, None };

// The best one first, and None last: a figure needn't be drawn in all of them.
using Directions = std::array<Direction, 9>;

Directions calcDirection(stage::Point way);
Directions calcMirroredDirection(stage::Point way);    // for figures that go left as the mirror image of going right
