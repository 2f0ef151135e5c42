// The limited-time hero: a log of draws, rewards for points, and heroes for exchange.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct CSTimeHeroLog { std::string name, item; int32_t time{}; RECORD };
struct STRUCT_NC_ACTIVITY_TIME_HERO_ASK_LOG { int32_t activityId{}; MESSAGE(8000019) };

struct STRUCT_NS_ACTIVITY_TIME_HERO_ASK_LOG {
    int32_t value1{};
    std::vector<CSTimeHeroLog> entries;
    MESSAGE(8000019) EVENT
};

// Rewards for points.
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

// Exchanging heroes.
struct HeroExchangeData { int32_t value1{}, value2{}, value3{}, value4{}, value5{}; RECORD FIXED(20) };
struct STRUCT_NC_ACTIVITY_ASK_HERO_EXCHANGE { MESSAGE(8000059) };

struct STRUCT_NS_ACTIVITY_ASK_HERO_EXCHANGE {
    int32_t open{};                     // above 0
    std::vector<HeroExchangeData> exchanges;
    std::map<int32_t, int32_t> remaining;        // by row
    MESSAGE(8000059) EVENT
};

struct STRUCT_NC_ACTIVITY_EXCHANGE_HERO_EXCHANGE { int32_t rowId{}, count{}; MESSAGE(8000060) };

struct STRUCT_NS_ACTIVITY_EXCHANGE_HERO_EXCHANGE {
    int32_t result{}, rowId{}, count{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000060) EVENT
};

struct ShenJiangExchangeData { int32_t value1{}, value2{}, value3{}, value4{}, value5{}; RECORD FIXED(20) };
struct STRUCT_NC_ACTIVITY_ASK_SHENJIANG_EXCHANGE { RECORD };

struct STRUCT_NS_ACTIVITY_ASK_SHENJIANG_EXCHANGE {
    bool value1{};
    std::vector<ShenJiangExchangeData> value2;
    RECORD EVENT
};

struct STRUCT_NC_ACTIVITY_SHENJIANG_EXCHANGE { int32_t value1{}, value2{}; int64_t value3{}; RECORD };
struct STRUCT_NS_ACTIVITY_SHENJIANG_EXCHANGE { int32_t result{}, value1{}, value2{}; RECORD };

}        // namespace protocol
