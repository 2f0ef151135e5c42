// Small events: buns, growth plans, golden eggs, the holiday exchange, the registration gift. And the server's time.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_REQUEST {
    int32_t meal{};    // 1 to 3
    MESSAGE(5000081)
};

struct STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_RESPONSE {
    int32_t meal{};
    int32_t stamina{};    // 0: eaten already; below 0: not the time
    MESSAGE(5000081)
};

struct STRUCT_NS_ROLE_ACTIVITY_REMIND_CHIBAOZI {
    int32_t meals{};    // open now
    MESSAGE(5000083)
};

struct STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_BUY { int32_t meal{}; MESSAGE(5000506) };
struct STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_BUY_RTN { int32_t meal{}, result{}; MESSAGE(5000506) };

struct STRUCT_NC_ROLE_ACTIVITY_JOIN_CHENGZHANGJIHUA { MESSAGE(5000085) };
struct STRUCT_NCS_ROLE_ACTIVITY_GET_CHENGZHANGJIHUA_REWARD_REQUEST { int32_t level{}; MESSAGE(5000086) };
struct STRUCT_NCS_ROLE_ACTIVITY_GET_CHENGZHANGJIHUA_REWARD_RESPONSE { int32_t level{}, amount{}; MESSAGE(5000086) };

// Tiers count from 0.
struct STRUCT_NCS_ROLE_ACTIVITY_GET_CHONGZHI_CHENGZHANGJIHUA_REWARD_REQUEST { int32_t tier{}; MESSAGE(5000105) };

struct STRUCT_NCS_ROLE_ACTIVITY_GET_CHONGZHI_CHENGZHANGJIHUA_REWARD_RESPONSE {
    int32_t tier{};
    bool success{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000105)
};

// Golden eggs, 0 to 2.
struct STRUCT_HAMMER_BROADCAST_ITEM { std::string name; int32_t egg{}, multiplier{}, gold{}; RECORD };
struct STRUCT_NCS_ACTIVITY_HAMMER_REQUEST { int32_t egg{}; MESSAGE(5000111) };

struct STRUCT_NCS_ACTIVITY_HAMMER_RESPONSE {
    int32_t egg{};
    int32_t multiplier{};    // of ten ingots; 0: refused
    MESSAGE(5000111)
};

struct STRUCT_NCS_ACTIVITY_HAMMER_BROADCAST_REQUEST { MESSAGE(5000112) };
struct STRUCT_NCS_ACTIVITY_HAMMER_BROADCAST_RESPONSE { std::vector<STRUCT_HAMMER_BROADCAST_ITEM> items; MESSAGE(5000112) };

struct STRUCT_NC_ACTIVITY_EXCHANGE_TAKE_GIFT {
    int32_t id{};
    int32_t option{};    // 0 to 2
    MESSAGE(5000103)
};

struct STRUCT_NS_ACTIVITY_EXCHANGE_TAKE_GIFT { int32_t id{}, option{}; uint8_t result{}; MESSAGE(5000103) };
struct STRUCT_NCS_ROLE_CAIQUAN_GETBOXGIFT { int32_t box{}; MESSAGE(5000568) };
struct STRUCT_NCS_ROLE_CAIQUAN_GETBOXGIFT_RTN { int32_t box{}; std::vector<RewardItem> rewards; MESSAGE(5000568) };
struct STRUCT_NCS_ROLE_GET_ZHUCEJIANGLI_REQUEST { MESSAGE(5000122) };
struct STRUCT_NCS_ROLE_GET_ZHUCEJIANGLI_RESPONSE { int32_t result{}; MESSAGE(5000122) };

struct STRUCT_NCS_ROLE_PFOOF_TIME { MESSAGE(5000113) };
struct STRUCT_NCS_ROLE_PFOOF_TIME_RESULT { int32_t time{}; MESSAGE(5000113) };

}        // namespace protocol
