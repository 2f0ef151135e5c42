// The light that circles around whatever waits to be tapped.
#pragma once

namespace stage {
class Node;
}

stage::Node* addRingOfLight(stage::Node& place);    // in its middle; null when the package lacks it
