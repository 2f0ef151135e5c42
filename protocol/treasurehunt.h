// The treasure hunt: a walk with dice over cells with events, and a guessing game on the way.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// Defines what the game and the server tell each other about a walk with dice over a board, and
// about claiming those dice. A request (NC) and its answer (NS) share one id, from 8000096 to
// 8000104, while 8000095 has an NS record alone. The answers that open, roll, take, guess or claim
// carry a whole state record, st_role_shaizi_rollinfo or st_role_shaizi_lingquinfo, and not a
// difference. Rows of the tables for cells, boxes and tiers travel inside the answers too.
struct activity_th_cell_tabledata {
    int32_t cellNumber{};               // 1 to 20
    int32_t cellType{};                 // 1 coins, 2 box, 3 item, 4 guess, 5 lucky roll, 6 double
    std::vector<int32_t> cellValues;
    std::vector<RewardItem> cellRewards;
    RECORD EVENT
};

struct activity_th_box_tabledata { int32_t value1{}, lapsNeeded{}; std::vector<RewardItem> boxRewards; RECORD EVENT };

// The number of dice stands here and in st_role_shaizi_lingquinfo as well, so code that changes it
// has two records to keep in step.
struct st_role_shaizi_rollinfo {
    int32_t laps{};
    std::map<int32_t, bool> boxTaken;        // 1 silver, 2 gold
    int32_t value1{}, doublePending{};
    int32_t eventType{};                // of the cell, 0 when it was taken
    int32_t eventDropType{}, eventItemId{}, eventCount{}, freeRolls{}, guessChances{};
    bool guessWon{};
    int32_t diceCount{};
    std::vector<activity_th_cell_tabledata> cells;
    RECORD EVENT
};

struct STRUCT_NC_ACTIVITY_TREASUREHUNT_OPEN_ROLL_UI { MESSAGE(8000098) };

struct STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_ROLL_UI {
    // With the result in front, a refusal can be written with one value in braces, such as {-1};
    // the fields behind it then keep their zero or empty defaults.
    int32_t result{};                   // -1 closed, -2 the level is too low
    int32_t requiredLevel{};
    std::map<int32_t, activity_th_box_tabledata> boxes;
    std::map<int32_t, activity_th_cell_tabledata> cellMap;
    st_role_shaizi_rollinfo rollInfo;
    MESSAGE(8000098) EVENT
};

struct STRUCT_NC_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI { MESSAGE(8000099) };

struct STRUCT_NS_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI {
    int32_t result{}, points{};
    std::vector<activity_th_cell_tabledata> cells;        // that come next on the board
    st_role_shaizi_rollinfo rollInfo;
    MESSAGE(8000099) EVENT
};

struct STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_CELL { MESSAGE(8000100) };

struct STRUCT_NS_ACTIVITY_TREASUREHUNT_TAKE_CELL {
    int32_t result{};
    st_role_shaizi_rollinfo rollInfo;
    MESSAGE(8000100)
};

struct STRUCT_NC_ACTIVITY_TREASUREHUNT_CAIQUAN { int32_t hand{}; MESSAGE(8000101) };

struct STRUCT_NS_ACTIVITY_TREASUREHUNT_CAIQUAN {
    int32_t result{};
    std::vector<RewardItem> rewards;
    st_role_shaizi_rollinfo rollInfo;
    MESSAGE(8000101) EVENT
};

struct STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_BOX { int32_t boxId{}; MESSAGE(8000102) };

struct STRUCT_NS_ACTIVITY_TREASUREHUNT_TAKE_BOX {
    int32_t result{};
    std::vector<RewardItem> rewards;
    st_role_shaizi_rollinfo rollInfo;
    MESSAGE(8000102) EVENT
};

struct TreasureHuntLogData {
    int32_t value1{};
    int32_t logType{};                  // as a cell's
    int32_t dropType{}, itemId{}, count{}, time{};
    bool guessWon{};
    RECORD
};

struct STRUCT_NC_ACTIVITY_TREASUREHUNT_ASK_LOG { MESSAGE(8000103) };
struct STRUCT_NS_ACTIVITY_TREASUREHUNT_ASK_LOG { std::vector<TreasureHuntLogData> entries; MESSAGE(8000103) EVENT };
struct STRUCT_NC_ACTIVITY_TREASUREHUNT_ASK_20CELLMAP { MESSAGE(8000104) };

struct STRUCT_NS_ACTIVITY_TREASUREHUNT_ASK_20CELLMAP {
    // Counts from 1 as cellNumber does, while the vector below is indexed from 0. Compare it with
    // cellNumber and don't use it as an index: with 20 cells, position 20 would lie past the last
    // element, cells[19].
    int32_t position{};                 // from 1
    std::vector<activity_th_cell_tabledata> cells;
    MESSAGE(8000104) EVENT
};

// Claiming dice.
struct activity_th_shaizi_lingqu_tabledata {
    int32_t tierId{};
    // Recharge tiers have no single code: whatever is neither 1 nor 2 is one, so a switch over
    // this needs a default branch.
    int32_t tierType{};                 // 1 bought, 2 free, else for what was recharged
    std::string tierText;
    int32_t maxTimes{}, need{};
    std::vector<RewardItem> tierRewards;
    RECORD EVENT
};

struct st_role_shaizi_lingquinfo {
    int32_t diceCount{}, rechargeTotal{};
    // A lookup with [] adds a tier that isn't there with 0 times; use find() where the record must
    // stay as it is.
    std::map<int32_t, int32_t> takenTimes;        // by tier
    RECORD EVENT
};

struct STRUCT_NS_ACTIVITY_TREASUREHUNT_INFO {
    int32_t openLevel{}, rechargeTotal{};
    // value1 is a bool here, though other records of this header have an int32_t of that name.
    bool showTip{}, value1{};
    st_role_shaizi_rollinfo rollInfo;
    st_role_shaizi_lingquinfo claimInfo;
    MESSAGE(8000095)
};

struct STRUCT_NC_ACTIVITY_TREASUREHUNT_OPEN_LINGQU_UI { MESSAGE(8000096) };

struct STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_LINGQU_UI {
    int32_t result{};                   // -1 closed, -2 the level is too low
    int32_t requiredLevel{};
    std::map<int32_t, activity_th_shaizi_lingqu_tabledata> tiers;
    st_role_shaizi_lingquinfo claimInfo;
    MESSAGE(8000096) EVENT
};

struct STRUCT_NC_ACTIVITY_TREASUREHUNT_LINGQU_SHAIZI { int32_t tierId{}, value1{}, count{}; MESSAGE(8000097) };

struct STRUCT_NS_ACTIVITY_TREASUREHUNT_LINGQU_SHAIZI {
    int32_t result{};
    std::vector<RewardItem> rewards;
    st_role_shaizi_lingquinfo claimInfo;
    MESSAGE(8000097) EVENT
};

}        // namespace protocol
