// The money tree: gold grows with what was recharged, and is harvested later.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct STRUCT_NS_ACTIVITY_MONEYTREE_INFO {
    int32_t recharged{};
    bool canShake{}, canHarvest{};
    int32_t minLevel{};
    MESSAGE(8000105)
};

struct STRUCT_NC_ACTIVITY_OPEN_MONEYTREE_UI { MESSAGE(8000106) };

struct STRUCT_NS_ACTIVITY_OPEN_MONEYTREE_UI {
    int32_t result{};                   // -1 closed, -2 the level is too low
    int32_t level{};                    // that is needed
    int32_t stage{};                    // 0 not running, 1 recharge, 2 harvest
    int32_t treeLevel{}, rechargeBegin{}, rechargeEnd{}, harvestBegin{}, harvestEnd{}, secondsLeft{}, daysLeft{};
    int32_t rate{};                     // gold for what was recharged
    int32_t rechargeCap{}, value1{}, harvestDays{}, recharged{}, harvestAmount{}, goldLeft{};
    bool canShake{}, canHarvest{};
    MESSAGE(8000106)
};

struct STRUCT_NC_ACTIVITY_GET_MONEYTREE_GOLD {
    int32_t kind{};                     // 1 shake, 2 harvest
    MESSAGE(8000107)
};

struct STRUCT_NS_ACTIVITY_GET_MONEYTREE_GOLD { int32_t result{}, kind{}, gold{}, goldLeft{}; MESSAGE(8000107) };

}        // namespace protocol
