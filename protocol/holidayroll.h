// The holiday wheel: one spin a day, and the same prize again for a recharge.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct ACTIVITY_HOLIDAY_ROLL_ITEM {
    int32_t itemId{-1}, count{-1};
    int32_t mark{-1};                   // 1 scarce, 2 rare
    int32_t state{};                    // 0 open, 1 won on an earlier day, 2 won today
    int32_t againCost{};
    RECORD FIXED(20)
};

struct NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_REQUEST { MESSAGE(8000211) };

struct NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_RESPONSE {
    int32_t result{};
    std::vector<ACTIVITY_HOLIDAY_ROLL_ITEM> prizes;
    int32_t dayState{};                 // 0 may spin, 1 has spun, 2 done
    int32_t recharged{}, spinCost{};
    MESSAGE(8000211) EVENT
};

struct NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_REQUEST { MESSAGE(8000212) };

struct NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_RESPONSE {
    int32_t result{};
    int32_t position{};                 // from 1
    std::vector<RewardItem> rewards;
    int32_t dayState{};
    MESSAGE(8000212) EVENT
};

struct NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_REQUEST { MESSAGE(8000213) };

struct NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_RESPONSE {
    int32_t result{};
    std::vector<RewardItem> rewards;
    int32_t dayState{};
    MESSAGE(8000213) EVENT
};

struct NCS_ACTIVITY_HOLIDAY_ROLL_REDDOT_RESPONSE { int32_t redDot{}; MESSAGE(8000214) };

}        // namespace protocol
