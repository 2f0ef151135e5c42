// Skeletons in sample/art may be written shorter than the game reads them, with <pose> and <swarm>: see its README.
#pragma once

#include <string>
#include <vector>

struct Puppet {
    std::string skeleton;               // with nothing but parts and tracks
    std::vector<std::string> frames;    // all that these name, each once
};

Puppet readPuppet(const std::string& xml);    // throws when it is broken
