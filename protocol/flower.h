// Flowers for friends: kinds 0 to 2, each with its price.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct FLOWER_LOG_ITEM {
    // The values travel in kind as plain numbers, 0 and 1, so changing their order would turn the
    // meaning of the log entries around.
    enum : int32_t { Given, Received };
    int32_t kind{};
    int32_t roleId{};
    std::string name;
    int32_t count{}, time{};
    RECORD
};

// Used twice: as an answer of its own and inside the answer to sending a flower. A field added
// here changes both messages.
struct STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_RESPONSE {
    int32_t roleId{};
    std::string name;
    int32_t headFrameId{}, headId{}, level{}, flowerCount{}, titleId{};
    std::vector<FLOWER_LOG_ITEM> log;
    MESSAGE(11000002)
};

struct STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_REQ { int32_t roleId{}; MESSAGE(11000002) };

struct STRUCT_NCS_ROLE_FLOWER_INFO {
    int32_t value1{};
    // Looking up a role with operator[] adds it with 0 when it is missing; find leaves the map as
    // it is.
    std::map<int32_t, int32_t> sentToday;    // by role id
    std::vector<int32_t> staminaList;        // empty: kind 2 still gives stamina
    std::vector<FLOWER_LOG_ITEM> log;
    std::vector<int32_t> friendIds;
    MESSAGE(11000003)
};

struct STRUCT_NCS_FRIEND_SEND_FLOWER_REQ { int32_t roleId{}, kind{}; MESSAGE(11000000) };

struct STRUCT_NCS_FRIEND_SEND_FLOWER_RESPONSE {
    int32_t roleId{}, gain{}, stamina{};
    STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_RESPONSE details;
    MESSAGE(11000000)
};

struct STRUCT_FLOWER_RANKLIST_ITEM {
    int32_t roleId{}, rank{};
    std::string name;
    int32_t headFrameId{}, level{}, flowerCount{}, rewardNum{}, headId{}, value1{};
    RECORD
};

struct STRUCT_NCS_FRIEND_RANK_LIST_REQUEST { int32_t page{}; MESSAGE(11000001) };

struct STRUCT_NCS_FRIEND_RANK_LIST_RESPONSE {
    int32_t lastPage{}, value1{}, value2{}, value3{};
    std::vector<STRUCT_FLOWER_RANKLIST_ITEM> players;
    MESSAGE(11000001)
};

// Five 32-bit numbers make the 20 bytes of FIXED(20); a field added or widened has to change that
// number too.
struct FlowerTypeNeed { int32_t coinCost{}, goldCost{}, vipLevel{}, value1{}, value2{}; RECORD FIXED(20) };

}        // namespace protocol
