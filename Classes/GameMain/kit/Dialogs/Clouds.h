// Clouds that close over the whole screen, and part again. Nothing can be touched meanwhile.
#pragma once

#include "base/Callback.h"

namespace stage {
class Node;
}

// `covered` runs when nothing is to be seen, `parting` when the clouds begin to go.
void passClouds(const Callback<>& covered);
void passClouds(stage::Node& title, float seconds, const Callback<>& covered, const Callback<>& parting);    // it stands on them
