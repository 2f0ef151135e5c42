// A <swarm> is one line for many short-lived parts, each a little different: sparks, flames, a rain of arrows.
#pragma once

#include <string>

namespace tinyxml2 {
class XMLElement;
}

// Its parts go into the host, their tracks into the animation. They are called by a number, which counts on.
void addSwarm(const tinyxml2::XMLElement& swarm, tinyxml2::XMLElement& animation, tinyxml2::XMLElement& host, int& bits);

tinyxml2::XMLElement& addTrack(tinyxml2::XMLElement& animation, const std::string& part, const std::string& property,
                               const std::string& keys);
