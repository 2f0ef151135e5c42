// Layered scenes, such as the city: a file names the layers, each a file of its own, and how fast they pass.
#pragma once

#include <functional>
#include <string>

namespace stage {
class ParallaxNode;
}

namespace NS {

// Builds and starts the layers, the farthest first. One of them may carry the buildings, which `addBuildings` puts on it; it is
// given the share of the way that this layer goes. A layer with a fault stays away. Answers the width of the scene, 0 without
// one.
float addSceneLayers(stage::ParallaxNode&, const std::string& path, const std::function<void(float share)>& addBuildings = {});

}    // namespace NS
