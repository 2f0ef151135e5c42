// The player's farm, and those of his friends, to which he sends workers.
#pragma once

#include "Classes/public/LevyRules.h"
#include "protocol/friend.h"

#include <array>

// ---- The player's

// What each bubble holds: full ones and one with the rest, in places by chance. What five can't hold waits.
std::array<int, levy::bubbles> dealBubbles(int64_t stored, int capacity);

// For the marks on the way to the workers. All are false until that is open.
bool workGiftWaits(), workerHasPlace(), workerCanGo(), workersWait();

void backToFarm();    // when its page is up below what has closed

// ---- Friends'

struct Farm {
    protocol::CSFriendRoleWorkData owner;
    protocol::CSFriendWorker worker;    // the player's; without a start there is none
    bool highlighted = false;           // the one for which the player has come

    enum : int { Working = 1, Finished = 2 };
    int sortClass() const;    // or the free places less 5
    bool hasFreePlace() const;
};
// With the built-in one: first the highlighted, then where a gift waits, then where a worker can go.
std::vector<Farm> farmsInOrder(int32_t highlighted);
void renewFarms(std::vector<Farm>&);    // in the order that they have; one that is gone stays as it was
