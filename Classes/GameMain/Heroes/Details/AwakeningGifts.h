// What each awakening of a hero brings, as a section of a page about him.
#pragma once

#include <vector>

namespace stage {
class Node;
}

// A heading and a row for each level, 548 wide, for a list; none for a hero who can't be awakened. `awakening` is the level
// that he has, 0 for one whom the player doesn't own.
std::vector<stage::Node*> awakeningGiftRows(int heroId, int awakening);
