// What the lists of event tasks have in common.
#pragma once

#include <vector>

// Of these tasks of a group, the first of each type whose reward wasn't taken: finished ones first, and both by their type.
std::vector<int> nextGoals(const std::vector<int>& tasks, int group);
