// The growth fund: shares for recharging, paid out week by week.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_REQ_TOTLE_JIJIN_REQUEST { MESSAGE(8000088) };

struct STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_REQ_TOTLE_JIJIN_RESPONSE {
    int32_t result{};
    int32_t total{};                    // recharged by everybody
    int32_t shares{};                   // that the player bought
    int32_t level{};                    // the last whose free shares he took
    MESSAGE(8000088)
};

struct STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_GET_JIJIN_REQUEST { int32_t level{}; MESSAGE(8000087) };
struct STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_GET_JIJIN_RESPONSE { int32_t result{}, level{}; MESSAGE(8000087) };
struct STRUCT_NS_ACTIVITY_JIJIN_LINGQU_PUSH_DATA { int32_t claimable{}, weekly{}, weeksLeft{}; MESSAGE(8000090) };
struct STRUCT_NCS_ACTIVITY_JIJIN_LINGQU_GET_JIJIN_REQUEST { MESSAGE(8000089) };
struct STRUCT_NCS_ACTIVITY_JIJIN_LINGQU_GET_JIJIN_RESPONSE { int32_t result{}; MESSAGE(8000089) };

}        // namespace protocol
