// Which events are open, and the data of those that need little.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct STRUCT_NS_ACTIVITY_REFRESH {
    int32_t activityId{};
    bool open{};
    int32_t beginTime{}, lengthSeconds{};
    MESSAGE(8000002)
};

struct STRUCT_NCS_ACTIVITY_GET_DA_INFO { bool expOpen{}, coinOpen{}, diamondOpen{}; MESSAGE(8000001) };

struct STRUCT_NCS_ACTIVITY_GET_CHONGZHICHENGZHANG_INFO_RESULT {
    bool state{};
    int32_t beginTime{}, lengthSeconds{};
    MESSAGE(8000003)
};

struct STRUCT_NCS_ACTIVITY_GET_XIANSHISHUANGBEI_INFO_RESULT {
    bool state{};
    int32_t beginTime{}, lengthSeconds{};
    MESSAGE(8000004)
};

struct STRUCT_NCS_ACTIVITY_GET_CHAOZHIYUEKA_INFO_RESULT {
    bool state{};
    int32_t beginTime{}, lengthSeconds{};
    MESSAGE(8000005)
};

struct STRUCT_NCS_ACTIVITY_GET_HAMMER_INFO { bool state{}; int32_t beginTime{}, lengthSeconds{}; MESSAGE(8000011) };

struct STRUCT_NS_ACTIVITY_GET_BAOXIANGDAZHE_INFO {
    bool value1{};
    int32_t stamp{}, value2{};
    int32_t percentage{100};            // of the price
    MESSAGE(8000012)
};

struct STRUCT_NCS_ACTIVITY_GET_CHONGJI_INFO { RECORD };
struct STRUCT_NCS_ACTIVITY_GET_CHONGJI_INFO_RESULT { bool value1{}; int32_t value2{}, value3{}, value4{}; RECORD };
struct STRUCT_ZHOUNIANQING_BOPEN { bool value1{}; RECORD };

struct STRUCT_ASK_CLIENT_ROUBAO_JITUI_COUNT {
    int32_t buns{};                     // used today
    int32_t chickenLegs{};
    MESSAGE(8000030)
};

// The god of wealth.
struct STRUCT_NS_ACTIVITY_GET_YAOCAISHEN_INFO {
    bool value1{};
    int32_t value2{}, value3{};
    int32_t turn{};                     // the next, from 1
    int32_t recharged{};
    MESSAGE(8000006)
};

struct STRUCT_NCS_ACTIVITY_YAOCAISHEN { int32_t turn{}, activityId{}; MESSAGE(8000007) };
struct STRUCT_NCS_ACTIVITY_YAOCAISHEN_RESULT { int32_t amount{}, value1{}; MESSAGE(8000007) };

}        // namespace protocol
