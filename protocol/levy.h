// The levy of silver, which gathers in bubbles.
#pragma once

#include "protocol/record.h"

namespace protocol {

// Both 5000041 and 5000042 end with this record, so a new field here changes the two answers
// alike.
struct RoleZhengShou {
    int32_t workUsesToday{}, idleWorkers{};
    bool workGiftReady{};
    std::vector<std::string> farmerNames;
    // Unsigned, while the amounts taken are int32_t: a store above 2147483647 does not fit into
    // one amount.
    uint32_t storedSilver{};
    uint8_t forcedLeviesToday{};
    int32_t value1{};
    bool value2{};
    RECORD
};

struct STRUCT_NC_ROLE_ZHENGSHOU { bool noRemind{}; MESSAGE(5000041) };
struct STRUCT_NS_ROLE_ZHENGSHOU { uint8_t critMultiplier{}; int32_t silverGained{}; RoleZhengShou levy; MESSAGE(5000041) };
struct STRUCT_NC_ROLE_ASK_ZHENGSHOU_DATA { MESSAGE(5000042) };
struct STRUCT_NS_ROLE_ASK_ZHENGSHOU_DATA { RoleZhengShou levy; MESSAGE(5000042) };
struct STRUCT_NC_ROLE_TAKE_ZHENGSHOU_LIANG { int32_t amount{}, bubbleIndex{}; MESSAGE(5000043) };
// The bubbleIndex is in the request and the answer, which ties taken to its bubble.
struct STRUCT_NS_ROLE_TAKE_ZHENGSHOU_LIANG { int32_t taken{}, bubbleIndex{}; MESSAGE(5000043) };

}        // namespace protocol
