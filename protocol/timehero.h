// The event that offers one hero for a limited time.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct TimeHeroScoreInfo { std::string name; int32_t score{}; RECORD };

struct STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE {
    int32_t activityId{}, startTime{}, endTime{};
    int32_t secondsLeft{};    // below 1: the event is over
    int32_t secondsToNext{}, value1{}, value2{}, rank{}, score{};
    std::vector<TimeHeroScoreInfo> scores;
    MESSAGE(5000094)
};

// Other events ask for their state with the same record; they leave the id at 0.
struct STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE { int32_t activityId{}; RECORD };

struct STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO {
    int32_t activityId{};
    bool free{};
    bool swap{};    // the player's setting
    MESSAGE(5000093)
};

struct STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO {
    int32_t value1{};
    int8_t result{};
    int32_t itemId{}, count{}, silver{};
    STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE state;
    MESSAGE(5000093)
};

struct STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN { int32_t activityId{}; bool swap{}; MESSAGE(5000188) };

struct STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN {
    int32_t value1{};
    int8_t result{};
    std::vector<int32_t> itemIds;
    std::vector<int32_t> counts;    // one for each item; may hold fewer
    int32_t silver{};
    STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE state;
    MESSAGE(5000188)
};

struct STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_FREE_TIME {
    int32_t value1{};
    int32_t secondsLeft{};    // until the next free one
    MESSAGE(5000097)
};

struct STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_PROGRESS_RTN {
    std::vector<int32_t> boxes;    // those taken
    int32_t progress{};
    MESSAGE(5000095)
};

struct STRUCT_NCS_ROLE_ACTIVITY_TIME_HERO_GET_BOX { int32_t box{}; MESSAGE(5000096) };

struct STRUCT_NCS_ROLE_ACTIVITY_TIME_HERO_GET_BOX_RTN {
    int32_t result{}, box{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000096)
};

}        // namespace protocol
