// What the lists of event tasks have in common.
#pragma once

#include <vector>

struct TaskProgress {
    int done = 0, target = 0;
    bool isComplete = false, isTaken = false;

    bool canTake() const { return isComplete && !isTaken; }
    bool isOpen() const { return !isComplete && !isTaken; }
};
TaskProgress progressOf(int task);

// What can be claimed comes first, then what is open, and last what was claimed; among these as the table wants it.
std::vector<int> inTaskOrder(std::vector<int> tasks);

// Of these tasks of a group, the first of each type whose reward wasn't taken: finished ones first, and both by their type.
std::vector<int> nextGoals(const std::vector<int>& tasks, int group);
