// All titles, in the order of the list: the one worn, new ones, the player's, and the others.
#pragma once

#include <vector>

std::vector<int> titlesInOrder();
