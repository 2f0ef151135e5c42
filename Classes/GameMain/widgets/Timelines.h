// The timelines of a screen's layout, by name.
#pragma once

#include "base/Callback.h"

#include <string>

namespace stage {
class Node;
}

void runTimeline(stage::Node& root, const std::string& name, const Callback<>& ended = {});    // without a layout it has ended
