// The bonds of a hero, as a section of a page about him.
#pragma once

#include <vector>

class Hero;
namespace stage {
class Node;
}

// A heading and a row for each relation that the table has under this id, 548 wide, for a list; none without any. They are
// marked as they stand with `owned`; without him all are locked.
std::vector<stage::Node*> relationRows(int heroId, const Hero* owned);
