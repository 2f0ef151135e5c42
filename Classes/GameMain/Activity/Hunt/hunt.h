// The treasure hunt without its pictures: what the player knows of it, and the walk over the board.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/treasurehunt.h"

struct ItemTableData;

struct TreasureHunt {
    STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_ROLL_UI board;    // as it was opened; every later reply renews its `rollInfo`
    STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_LINGQU_UI dice;
    STRUCT_NS_ACTIVITY_TREASUREHUNT_ASK_20CELLMAP map;
    std::vector<TreasureHuntLogData> log;
    std::vector<RewardItem> guessGifts;    // of the last guess
};

namespace hunt {

inline constexpr int die = 118;    // an item

// Of a cell, of the event that waits on it, and of a line of the log.
enum Kind : int { Nothing, Coins, Box, Item, Guess, Lucky, Double, Blank };

inline st_role_shaizi_rollinfo& state() { return role<TreasureHunt>().board.rollInfo; }
int mostLaps();                        // that a box asks for; with them the hunt is over
const ItemTableData* waitingItem();    // the reward of the cell; null: it has none yet, or never
std::string landing();                 // the timeline of the event that waits

bool succeeded(int result);    // else the player reads why not

// The seven steps of the board, and while the figure walks the cells that come after them.
class Road {
public:
    using Cells = std::vector<activity_th_cell_tabledata>;
    static constexpr int steps = 7;

    void show(Cells);                             // missing ones are blank
    void lead(const Cells& ahead, int points);    // so far he will walk
    bool walkOn();                                // a step; false: he has arrived
    const activity_th_cell_tabledata& operator[](int step) const { return cells_[size_t(step)]; }

private:
    void fillUp(size_t count);
    Cells cells_ = Cells(steps);
};

enum Hand : int { NoHand, Scissors, Rock, Paper };
Hand against(Hand own, bool won);    // what the opponent must have shown

}    // namespace hunt
