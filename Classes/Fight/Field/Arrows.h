// Arrows are drawn for every direction and every moment of their arc. A file describes the grid, with a row for each direction:
//
//     <Effect><EffectIMG>arrow.png</EffectIMG><EffectDIRECTION nums="16"/><EffectFRAME countf="8"/></Effect>
#pragma once

#include "stage/Geometry.h"

#include <string>

namespace stage {
class Animation;
}

// Of this flight, and as long as it. Null without a usable file, or when the flight goes nowhere.
stage::Animation* arrowAnimation(const std::string& file, stage::Point from, stage::Point to, float seconds);
