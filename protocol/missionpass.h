// The mission pass and the holiday carnival. Rows are those of their tables.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// The row picks the gift. The request and its answer share the number 8000179.
struct STRUCT_NCS_ACTIVITY_MISSION_GETFREEGIFT { int32_t rowId{}; MESSAGE(8000179) };

struct STRUCT_NCS_ACTIVITY_MISSION_GETFREEGIFT_RTN {
    int32_t value1{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000179) EVENT
};

struct STRUCT_NCS_ACTIVITY_MISSION_GETJINJIE_FREEGIFT { int32_t rowId{}; MESSAGE(8000180) };

// Built like the answer for the free gift; only the number 8000180 tells them apart.
struct STRUCT_NCS_ACTIVITY_MISSION_GETJINJIE_FREEGIFT_RTN {
    int32_t value1{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000180) EVENT
};

// Has no request in this header: 8000181 is declared for the answer alone.
struct STRUCT_NCS_ACTIVITY_MISSION_RECHARGE_RTN {
    int32_t value1{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000181) EVENT
};

struct STRUCT_NCS_ACTIVITY_MISSION_TAKEALLGIFT { MESSAGE(8000182) };
// One list for all the gifts taken, without rows, so it does not tell which gift a reward came
// from.
struct STRUCT_NCS_ACTIVITY_MISSION_TAKEALLGIFT_RTN { std::vector<RewardItem> rewards; MESSAGE(8000182) EVENT };

struct STRUCT_NCS_ACTIVITY_MISSION_BUYLEVEL {
    // One type serves both ways, so there is no result field to show a refusal.
    int32_t option{};                   // 0 to 2; the answer repeats it
    MESSAGE(8000183)
};

// The holiday carnival.
struct STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT { int32_t rowId{}; MESSAGE(8000184) };

// The same layout as the answers of the mission pass, under a carnival number.
struct STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT_RTN {
    int32_t value1{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000184) EVENT
};

// Another answer without a request here, like the recharge answer of the mission pass.
struct STRUCT_NCS_ACTIVITY_KUANGHUAN_RECHARGEGIFT_RTN {
    int32_t value1{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000185) EVENT
};

}        // namespace protocol
