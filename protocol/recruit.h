// Recruiting heroes: single draws, ten at once, and the lucky box that comes with the third purple ten.
#pragma once

#include "protocol/rolestate.h"

namespace protocol {

struct STRUCT_NC_ROLE_ZHAOXIAN {
    bool payCurrency{};    // rather than a draw item
    uint8_t kind{};        // 1 to 3
    MESSAGE(5000046)
};

struct STRUCT_NS_ROLE_ZHAOXIAN {
    int32_t result{};    // above 0: the item drawn; -1: none to show
    RoleZhaoxian recruit;
    uint8_t kind{};
    bool paid{};
    int32_t silver{}, count{};
    MESSAGE(5000046)
};

struct STRUCT_NC_ROLE_ZHAOXIAN_TEN { uint8_t kind{}; MESSAGE(5000047) };

struct STRUCT_NS_ROLE_ZHAOXIAN_TEN {
    std::vector<int32_t> itemIds;
    RoleZhaoxian recruit;
    int32_t silver{};
    std::vector<int32_t> counts;    // one for each item; may hold fewer
    MESSAGE(5000047)
};

struct STRUCT_NS_ROLE_ZHAOXIAN_GET_DATA { MESSAGE(5000423) };
struct STRUCT_NS_ROLE_ZHAOXIAN_GET_DATA_RTN { int32_t purpleTenDraws{}; bool boxTaken{}; MESSAGE(5000423) };

// The item chosen; answered by the reward.
struct STRUCT_NS_ROLE_ZHAOXIAN_PURPLE_TEN_BOX { int32_t itemId{}, count{}; MESSAGE(5000424) };

}        // namespace protocol
