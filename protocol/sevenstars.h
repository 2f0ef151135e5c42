// Seven wishes, one for each star, granted together.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct sXuYuanItem { int32_t wishId{}, itemId{}, count{}; RECORD FIXED(12) };

struct sXuYuanlog {
    int32_t value1{}, itemId{};
    bool multiplied{};
    int32_t count{1}, multiplier{1};
    RECORD FIXED(17)
};

struct STRUCT_NCS_ACTIVITY_QIXINGXUYUAN_SEND_DATA {
    int32_t lamps{};                    // wishes that can have been made by now
    int32_t nextLamp{};                 // -1: no further one comes
    bool value1{}, rewardsReady{}, rewardsReceived{};
    std::vector<sXuYuanlog> wishes;
    MESSAGE(8000115) EVENT
};

struct STRUCT_NC_ACTIVITY_QIXINGXUYUAN_ITEMDATA { std::map<int32_t, sXuYuanItem> items; MESSAGE(8000120) EVENT };
struct STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA { int32_t wishId{}; MESSAGE(8000116) };
struct STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA_RESULT { int32_t result{-1}; MESSAGE(8000117) };

struct STRUCT_NS_ACTIVITY_QIXINGXUYUAN_TAKE {
    int32_t result{};                   // 0 in the request
    MESSAGE(8000118)
};

}        // namespace protocol
