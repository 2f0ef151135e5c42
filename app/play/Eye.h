// Looks at a page as a player does, and tells what is wrong with it: a line for each fault, nothing when all is well.
#pragma once

#include <string>

namespace stage {
class Node;
}

namespace play {

// Buttons or texts that lie over each other, or below the menu where it is shown; texts that leave their panel, are cut, or too
// small to be read.
std::string misplaced(const stage::Node& page);

// Texts that no player should read: a raw key, a left-over "%d", Chinese that comes from no table and no sample player.
std::string misworded(const stage::Node& page);

}    // namespace play
