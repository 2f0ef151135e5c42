// The love god: a wheel of 36 covered cards, then packs, tasks and a recharge return.
#pragma once

#include "protocol/rechargereturn.h"

namespace protocol {

// The three int32_t make the 12 bytes, and -1 marks a field that was not filled.
struct reward_item_info_ex { int32_t itemId{-1}, kind{-1}, count{-1}; RECORD FIXED(12) };
struct STRUCT_NC_UPDATE_DISCOVER_TREASURE { MESSAGE(8000210) };

// The full state of the wheel. The answer to opening a card repeats opened, nextWheelLattice and
// result, but not the wheel or the final prize.
struct STRUCT_NS_UPDATE_DISCOVER_TREASURE {
    int32_t wheel{-1}, finalItemId{-1}, finalCount{}, nextWheelLattice{-1};
    std::map<int32_t, int32_t> opened;        // content by lattice
    int32_t result{-1};
    MESSAGE(8000210) EVENT
};

struct STRUCT_NC_ROLE_DISCOVER_TREASURE {
    // A single card needs its lattice here and autoFind false. The defaults, -1 with false, name
    // neither a card nor the automatic search.
    int32_t lattice{-1};                // -1 with autoFind
    bool autoFind{};
    MESSAGE(8000207)
};

// Rewards are what this request brought, while opened is a map by lattice as in the full state.
struct STRUCT_NS_ROLE_DISCOVER_TREASURE {
    std::vector<reward_item_info_ex> rewards;
    std::map<int32_t, int32_t> opened;        // content by lattice
    // Both start at -1, so an unfilled answer differs from one with result 0.
    int32_t nextWheelLattice{-1}, result{-1};
    MESSAGE(8000207) EVENT
};

struct STRUCT_NC_NEXT_WHEEL { MESSAGE(8000208) };
// Carries no state of the new wheel beyond value1; the cards and the final prize are fields of
// 8000210.
struct STRUCT_NS_NEXT_WHEEL { int32_t value1{}, result{-1}; MESSAGE(8000208) };
struct reward_item_info { int32_t itemId{-1}, rareKind{-1}, left{-1}, total{-1}, count{-1}; RECORD FIXED(20) };
struct STRUCT_NC_PERVIEW_REWARD { MESSAGE(8000209) };

// The final prize is kept apart from prizes, so a total over that list does not include it.
struct STRUCT_NS_PERVIEW_REWARD {
    std::vector<reward_item_info> prizes;
    int32_t finalItemId{-1}, finalCount{}, result{-1};
    MESSAGE(8000209) EVENT
};

// Packs, free and bought.
struct STRUCT_NS_ACTIVITY_LOVEMIBAO_DATA {
    std::vector<int32_t> freeTaken;
    std::map<int32_t, int32_t> purchases;
    MESSAGE(8000206) EVENT
};

struct STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE { int32_t packId{}; MESSAGE(8000204) };

struct STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE_RTN {
    int32_t packId{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000204) EVENT
};

struct STRUCT_NCS_ACTIVITY_LOVEMIBAO_RECHARGE_RTN { int32_t packId{}; MESSAGE(8000205) };

// The recharge return.
struct STRUCT_NS_ACTIVITY_LOVEHUIKUI_INFO {
    int32_t startTotal{};
    std::vector<int32_t> taken;
    // The type comes from the recharge return's header, so a change there alters this message as
    // well.
    activity_chongzhihuikui_table_data table;
    MESSAGE(8000202) EVENT
};

struct STRUCT_NCS_ACTIVITY_LOVEHUIKUI_GETGIFT { int32_t stepId{}; MESSAGE(8000203) };

struct STRUCT_NCS_ACTIVITY_LOVEHUIKUI_GETGIFT_RTN {
    // The result starts at 0 here and not at -1 as in the wheel's answers, so an unfilled struct
    // cannot be told from a result of 0.
    int32_t stepId{}, result{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000203) EVENT
};

}        // namespace protocol
