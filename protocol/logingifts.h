// Gifts for logging in.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct STRUCT_NCS_NCS_ROLE_ROLE_ACTIVITYLOGIN_DAYS {
    int32_t days{};
    bool privilege{};                   // was bought
    std::vector<int32_t> freeTaken, privilegeTaken;
    MESSAGE(8000186) EVENT
};

struct STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT {
    int32_t days{};                     // of the step
    MESSAGE(8000187)
};

struct STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT_RTN {
    int32_t days{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000187) EVENT
};

struct ACTIVITY_RECEIVE_FIRST_LOGIN {
    bool firstLogin{};                  // of the day. It travels twice, and the second counts
    MESSAGE(8000147)
};

// On consecutive days.
struct activity_login_reward_tabledata { int32_t day{}; std::vector<RewardItem> rewards; RECORD EVENT };
struct STRUCT_NS_ACTIVITY_LOGINREWARD__INFO { bool claimable{}; int32_t minLevel{}; MESSAGE(8000108) };
struct STRUCT_NC_ACTIVITY_OPEN_LOGINREWARD_UI { MESSAGE(8000109) };

struct STRUCT_NS_ACTIVITY_OPEN_LOGINREWARD_UI {
    int32_t result{};                   // -1 closed, -2 the level is too low
    int32_t level{};                    // that is needed
    std::map<int32_t, activity_login_reward_tabledata> packs;        // by day
    bool takenToday{};
    std::map<int32_t, int32_t> takenDays;
    MESSAGE(8000109) EVENT
};

struct STRUCT_NC_ACTIVITY_GET_LOGIN_REWARD { int32_t day{}; MESSAGE(8000110) };

struct STRUCT_NS_ACTIVITY_GET_LOGIN_REWARD {
    int32_t result{};
    std::vector<RewardItem> rewards;
    bool takenToday{};
    std::map<int32_t, int32_t> takenDays;
    MESSAGE(8000110) EVENT
};

}        // namespace protocol
