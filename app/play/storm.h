// What the step `storm` has of the others.
#pragma once

#include <string>
#include <vector>

namespace play {

const std::vector<std::string>& pageOpeners();    // "open enterRankList 0": nothing that begins or leaves a battle

}    // namespace play
