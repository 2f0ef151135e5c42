// Offering two tribute goods for a reward.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct STRUCT_NCS_CHAOGONG_JINGONG {
    int32_t times{}, good1{}, good2{};
    MESSAGE(9000000)
};

struct STRUCT_NCS_CHAOGONG_REFRESH_GONGPIN {
    MESSAGE(9000001)
};

struct STRUCT_NCS_CHAOGONG_INFO {
    int32_t times{}, good1{}, count1{}, good2{}, count2{}, refreshes{};
    int32_t reward{};        // its place in the goods' lists of rewards
    MESSAGE(9000001)
};

struct STRUCT_NS_CHAOGONG_JINGONG_SUCCESS {
    RECORD
};

}        // namespace protocol
