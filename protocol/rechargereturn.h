// Rewards in steps for what was recharged during an event.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct chongZhiHuiKui { int32_t stepId{}, amount{}; std::vector<RewardItem> rewards; RECORD EVENT };

// Both info messages below, for the whole event and for each day, carry this table, so a new field
// has to suit both.
struct activity_chongzhihuikui_table_data {
    int32_t activityId{}, minLevel{};
    std::vector<chongZhiHuiKui> steps;
    RECORD EVENT
};

struct STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUI_INFO {
    int32_t startTotal{};               // recharged before the event
    std::vector<int32_t> taken;
    activity_chongzhihuikui_table_data table;
    MESSAGE(8000017) EVENT
};

// The answer has the same number as the request and repeats stepId, so it tells by itself which
// step it is about.
struct STRUCT_NC_ACTIVITY_CHONGZHIHUIKUI_REQUEST { int32_t stepId{}; MESSAGE(8000018) };
struct STRUCT_NS_ACTIVITY_CHONGZHIHUIKUI_RESPONSE { int32_t stepId{}, result{}; MESSAGE(8000018) };

// The same for each day.
struct STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUIEVERYDAY_INFO {
    int32_t startTotal{};
    std::vector<int32_t> taken;
    activity_chongzhihuikui_table_data table;
    MESSAGE(8000194) EVENT
};

// The fields match those of 8000018; the separate number is what keeps a daily claim apart from
// one for the whole event.
struct STRUCT_NC_ACTIVITY_CHONGZHIHUIKUIEVERYDAY_REQUEST { int32_t stepId{}; MESSAGE(8000195) };
struct STRUCT_NS_ACTIVITY_CHONGZHIHUIKUIEVERYDAY_RESPONSE { int32_t stepId{}, result{}; MESSAGE(8000195) };

}        // namespace protocol
