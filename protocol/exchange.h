// The exchange shops, the hero shop, and buying back missed daily rewards.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct STRUCT_NCS_ROLE_EXCHANGE_DATA { MESSAGE(5000353) };

struct STRUCT_NCS_ROLE_EXCHANGE_DATA_RESULT {
    std::map<int32_t, int32_t> exchanges;    // times by entry
    std::map<int32_t, int32_t> heroShop;     // purchases by entry
    int32_t heroShopRefreshes{};
    MESSAGE(5000353)
};

struct STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST { int32_t id{}, count{}; MESSAGE(5000064) };

struct STRUCT_NCS_ROLE_EXCHANGE_ITEM_RESPONSE {
    int32_t id{}, count{};
    bool success{};
    int32_t result{};    // the error when there was none
    MESSAGE(5000064)
};

struct STRUCT_NCS_ROLE_MALLHERO_REFRESH { MESSAGE(5000480) };
struct STRUCT_NCS_ROLE_MALLHERO_REFRESH_RTN { std::vector<int32_t> ids; MESSAGE(5000480) };
struct STRUCT_NCS_ROLE_MALLHERO_BUY { int32_t id{}; MESSAGE(5000481) };
struct STRUCT_NCS_ROLE_MALLHERO_BUY_RTN { int32_t id{}, value1{}; MESSAGE(5000481) };
struct STRUCT_NCS_ROLE_BUY_HERO { int32_t value1{}; RECORD };
struct STRUCT_NCS_ROLE_BUY_HERO_RTN { int32_t value1{}, value2{}; RECORD };

// Buying back: what is left of each kind, counted from 0.
struct STRUCT_NC_GETGOODS_IS_OPEN {
    bool open{};
    int32_t day{};
    int32_t startTime{};    // runs one day
    std::map<int32_t, int32_t> counts;
    bool isNew{};
    MESSAGE(5000227)
};

struct STRUCT_ROLE_GETGOODSBACK_POING { MESSAGE(5000243) };
struct STRUCT_NCS_ROLE_GETGOODS_RECEIVE { bool all{}; int32_t kind{}, count{}; MESSAGE(5000228) };

// 1 is success.
struct STRUCT_NC_ROLE_GETGOODS_RESULE {
    int32_t result{};
    bool all{};
    int32_t kind{}, count{};    // unless it was all; the kind is a row of its table
    std::map<int32_t, int32_t> counts;
    MESSAGE(5000229)
};

}        // namespace protocol
