// The lord's mansion and its patrol.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct STRUCT_NS_ROLE_ZHUGONGFU_DATA { int32_t level{}; MESSAGE(5000303) };
struct STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL { MESSAGE(5000304) };
struct STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL_RESPONSE { int32_t result{}, level{}; MESSAGE(5000304) };
struct STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK { MESSAGE(5000305) };
struct STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK_RESPONSE { int32_t result{}, level{}; MESSAGE(5000305) };

struct STRUCT_NS_ROLE_PARTROL_DATA {
    int32_t patrolsLeft{};
    int32_t patrolsDone{};    // decides what a gold patrol costs
    int32_t state{};          // 1 patrolling, 2 back with a box, else none
    int32_t kind{};           // 1: a gold patrol
    int32_t secondsLeft{};
    int32_t dropId{};         // a row with the text of what was found
    int32_t boxKind{};        // 1: the gold box
    std::vector<RewardItem> rewards;
    MESSAGE(5000306)
};

struct STRUCT_NCS_ROLE_PARTROL_START { int32_t kind{}; MESSAGE(5000307) };
struct STRUCT_NCS_ROLE_PARTROL_START_RESPONSE { int32_t result{}; STRUCT_NS_ROLE_PARTROL_DATA patrol; MESSAGE(5000307) };
struct STRUCT_NCS_ROLE_PARTROL_OPEN_BOX { MESSAGE(5000308) };
struct STRUCT_NS_ROLE_PARTROL_OPEN_BOX_RESPONSE { int32_t result{}; MESSAGE(5000308) };
struct PatrolData { int32_t value1[5]{}; std::vector<RewardItem> rewards; bool value2{}, value3{}; RECORD };
struct PatrolBlob { PatrolData patrol; int32_t value1[4]{}; std::vector<int32_t> value2; int32_t value3{}; RECORD };

}        // namespace protocol
