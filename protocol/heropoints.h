// Points of the limited-time hero: rewards for a score, and the log of draws.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct CSTimeHeroLog { std::string name, item; int32_t time{}; RECORD };
struct STRUCT_NC_ACTIVITY_TIME_HERO_ASK_LOG { int32_t activityId{}; MESSAGE(8000019) };

struct STRUCT_NS_ACTIVITY_TIME_HERO_ASK_LOG {
    int32_t value1{};
    std::vector<CSTimeHeroLog> entries;
    MESSAGE(8000019) EVENT
};

struct TimeHeroJFB {
    uint8_t kind{};
    int32_t requiredScore{}, id{}, count{};
    int32_t shownFromScore{};           // above 0: ends the list until the score is reached
    bool claimed{};
    RECORD FIXED(18)
};

struct STRUCT_NCS_ACTIVITY_SHENJIANG_GETGIFT_DATA {
    int32_t score{};
    std::map<int32_t, TimeHeroJFB> rewards;
    MESSAGE(8000131) EVENT
};

struct STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_STATICDATA { RECORD };

struct STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_STATICDATA_RES {
    std::map<int32_t, bool> claimed;
    MESSAGE(8000133) EVENT
};

struct STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE { int32_t rewardId{}; MESSAGE(8000132) };

struct STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE_RES {
    int32_t result{};
    std::map<int32_t, bool> claimed;
    MESSAGE(8000132) EVENT
};

}        // namespace protocol
