// Happy points: collected daily, exchanged, or spent on filled socks.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// The whole state, sent by the data message and again by each successful result, so a receiver can
// replace its copy instead of adding up changes.
struct Activity_ScoreSocks {
    int32_t score{};
    bool claimed{};
    int32_t socks{}, sockNumber{};
    std::map<int32_t, int32_t> taken;        // by entry
    RECORD EVENT
};

struct STRUCT_NS_ACTIVITY_SCORESOCKS_DATA { Activity_ScoreSocks state; MESSAGE(8000161) };
struct STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE { MESSAGE(8000163) };

struct STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE_RESULT {
    int32_t result{};
    Activity_ScoreSocks state;
    MESSAGE(8000163)
};

struct STRUCT_NCS_ACTIVITY_SCORESOCKS_OPENSOCKS { MESSAGE(8000164) };

struct STRUCT_NCS_ACTIVITY_SCORESOCKS_OPENSOCKS_RESULT {
    int32_t result{};
    Activity_ScoreSocks state;
    std::vector<RewardItem> rewards;
    MESSAGE(8000164) EVENT
};

struct STRUCT_NCS_ACTIVITY_SCORESOCKS_EXCHANGE { int32_t entryId{}, value1{}; MESSAGE(8000162) };

struct STRUCT_NCS_ACTIVITY_SCORESOCKS_EXCHANGE_RESULT {
    // entryId and value1 are walked only when result is 0, so after a failure the message does not
    // tell which entry was refused.
    int32_t result{}, entryId{}, value1{};
    Activity_ScoreSocks state;
    MESSAGE(8000162)
};

}        // namespace protocol
