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

// What an event lists of its tasks, which are those of a group: the first of each type whose reward wasn't taken, by their type;
// of the types in `whole` each one, after these and as the event names them. Finished ones stand before all others.
std::vector<int> nextGoals(const std::vector<int>& tasks, int group, std::initializer_list<int> whole = {});

// The same for an event that lists each of its tasks. Those whose reward was taken come last.
std::vector<int> allGoals(const std::vector<int>& tasks, int group);
