// Heroes on timed trips. Each row of ExploreTableData is a slot for one of them.
#pragma once

#include <cstdint>
#include <vector>

struct ExploreTableData;

namespace exploration {

enum class SlotState { Lock, Before, Enough, Doing, Done };    // before: nobody is chosen yet

bool isOpen(const ExploreTableData&);    // by level and campaign
SlotState stateOf(const ExploreTableData&);
int heroOf(int slot);       // who is chosen for it, or away; 0: nobody
int32_t endOf(int slot);    // of the trip under way or done; 0: there is none

bool isAway(int heroId);    // in whatever form he went
bool maySetOut(const ExploreTableData&, int heroId);

// ---- The choice of a hero, which the server hears only when he sets out
std::vector<int> candidates();        // who is free and fit for it first
void choose(int slot, int heroId);    // 0: nobody
int release(int heroId);              // from the slot that holds him, which it answers; 0: none does
void forgetLostHeroes();              // whom the player has chosen, and no longer has

int ChechFindChooseRedTip();    // 2: somebody is back with finds; 1: somebody could set out

}    // namespace exploration
