// Event rewards for reaching fight-power goals.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct STRUCT_NS_ROLE_COMBAT_POWER_SOARED_RTN {
    int32_t unlocked{};    // goals reached
    int32_t activityId{};
    bool bought{};
    std::vector<int32_t> taken;
    MESSAGE(5000563)
};

struct STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET { int32_t value1{}, activityId{}; MESSAGE(5000564) };

struct STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET_RTN {
    int32_t result{};
    int32_t taken{};    // all up to this one
    int32_t activityId{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000564)
};

}        // namespace protocol
