// Shooting balloons: twelve on a board, with rewards for the number of shots.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// One entry of the board, which comes whole in the replies to ENTER and to RESET.
struct activity_shoot_reward_tabledata {
    int32_t id{};
    int32_t won{};                      // not 0
    std::vector<RewardItem> rewards;
    int32_t kind{};                     // 2: shown with an effect
    RECORD EVENT
};

struct activity_shoottimes_tabledata {
    int32_t tierId{};
    // The numbers don't follow a tier's course, which is 1, then 0, then 2. Sorted upwards,
    // claimable tiers come first and claimed ones last.
    int32_t state{};                    // 0 claimable, 1 not reached, 2 claimed
    int32_t shots{};
    std::vector<RewardItem> rewards;
    RECORD EVENT
};

// Tells about the board but doesn't contain it.
struct STRUCT_NS_ACTIVITY_SHOOTBALL_INFO {
    bool redDot{};
    bool progressReward{};              // can be claimed
    bool stale{};                       // the board that the client holds
    int32_t minLevel{};
    MESSAGE(8000150)
};

struct STRUCT_NC_ACTIVITY_SHOOTBALL_ENTER { MESSAGE(8000151) };

struct STRUCT_NS_ACTIVITY_SHOOTBALL_ENTER {
    int32_t result{}, value1{};
    std::vector<activity_shoot_reward_tabledata> board;
    int32_t resetLimit{}, resets{}, shots{}, gold{}, tickets{};
    // Stays empty while shots is 0, as the list isn't walked then.
    std::vector<int32_t> shotBalloons;        // from 1
    bool value2{};
    std::vector<int32_t> colours;        // by balloon
    MESSAGE(8000151) EVENT
};

struct STRUCT_NC_ACTIVITY_SHOOTBALL_SHOOT { int32_t balloon{}; MESSAGE(8000152) };

struct STRUCT_NS_ACTIVITY_SHOOTBALL_SHOOT {
    // balloon starts at 1 and is walked only when result is 0. If a shot at balloon 7 is refused,
    // a fresh reply still says 1, so test result before using it.
    int32_t result{}, balloon{1}, wonId{}, gold{};
    RewardItem reward;
    int32_t shotKind{}, tickets{};
    bool value1{};
    MESSAGE(8000152)
};

struct STRUCT_NC_ACTIVITY_SHOOTBALL_RESET { MESSAGE(8000153) };

// Brings the new board and the gold, but not resets, shots or tickets, which ENTER has.
struct STRUCT_NS_ACTIVITY_SHOOTBALL_RESET {
    int32_t result{}, gold{};
    std::vector<activity_shoot_reward_tabledata> board;
    std::vector<int32_t> colours;
    MESSAGE(8000153) EVENT
};

struct STRUCT_NC_ACTIVITY_SHOOTBALL_ASK_PROGRESS { MESSAGE(8000154) };

struct STRUCT_NS_ACTIVITY_SHOOTBALL_ASK_PROGRESS {
    int32_t result{}, shots{};
    std::vector<activity_shoottimes_tabledata> tiers;
    MESSAGE(8000154) EVENT
};

struct STRUCT_NC_ACTIVITY_SHOOTBALL_GET_PROGRESSREWARD { int32_t tierId{}; MESSAGE(8000155) };

struct STRUCT_NS_ACTIVITY_SHOOTBALL_GET_PROGRESSREWARD {
    // tierId stays 0 after a refusal, so it can't tell which claim failed.
    int32_t result{}, tierId{};
    RewardItem reward;
    MESSAGE(8000155)
};

}        // namespace protocol
