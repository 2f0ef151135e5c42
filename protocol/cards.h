// Collecting cards: tasks give points, points open bags of cards, complete sets give gifts.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct COLLECT_CARD_POINT_INFO { int32_t taskId{}, progress{}; bool taken{}; RECORD FIXED(9) };
struct STRUCT_NC_ACTIVITY_GET_COLLECT_CARD_INFO { MESSAGE(8000078) };

struct STRUCT_NS_ACTIVITY_COLLECT_CARD_INFO {
    bool hasData{};
    int32_t beginTime{}, lengthSeconds{}, bagsOpened{-1}, value1{};
    int32_t cardBagId{};                // the row with the costs
    std::vector<COLLECT_CARD_POINT_INFO> tasks;
    MESSAGE(8000077) EVENT
};

struct STRUCT_NC_ACTIVITY_TAKE_CARD_POINT { int32_t taskId{}; MESSAGE(8000079) };
struct STRUCT_NS_ACTIVITY_TAKE_CARD_POINT { int32_t result{}; MESSAGE(8000079) };

struct STRUCT_NC_ACTIVITY_OPEN_CARD_BAG {
    int32_t number{};                   // of the bag, 1 to 4, or of the gift, 1 to 3
    RECORD
};

struct STRUCT_NS_ACTIVITY_OPEN_CARD_BAG {
    int32_t number{}, result{};
    std::vector<int32_t> cards;         // item ids
    MESSAGE(8000080) EVENT
};

struct STRUCT_NC_ACTIITY_OPEN_CARD_GIFT { int32_t number{}; RECORD };
struct STRUCT_NS_ACTIVITY_OPEN_CARD_GIFT { int32_t number{}, result{}; MESSAGE(8000081) };

}        // namespace protocol
