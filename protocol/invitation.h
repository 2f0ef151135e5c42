// Inviting friends with a code: the inviter's tiers of rewards, and the invited player's reward.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// The 8 below is the sum of two int32_t of 4 bytes each.
struct ClientInviteTaskData {
    int32_t state{};                    // 0 not reached, 1 claimable, 2 claimed
    int32_t progress{};
    RECORD FIXED(8)
};

struct activity_herosinvite_reward {
    int32_t value1{}, targetCount{}, conditionValue{};
    std::vector<RewardItem> rewards;
    int32_t value2{};
    // The task is embedded by value, so a tier brings its own state and progress along with its
    // rewards.
    ClientInviteTaskData task;
    RECORD EVENT
};

struct STRUCT_NS_ACTIVITY_HEROSINVITE_INFO {
    bool redDot{};
    int32_t value1{};
    // Whole tiers with their rewards are sent here, while the answer to opening the window brings
    // only the task of each tier.
    std::map<int32_t, activity_herosinvite_reward> tiers;
    MESSAGE(8000134) EVENT
};

struct STRUCT_NC_ACTIVITY_OPEN_HEROSINVITE_UI { MESSAGE(8000135) };

struct STRUCT_NS_ACTIVITY_OPEN_HEROSINVITE_UI {
    int32_t result{}, value1{};
    std::string ownCode;
    int32_t useCount{};
    // These have the same type as the task inside a tier, so they can replace it under the same
    // key without the rewards being sent again.
    std::map<int32_t, ClientInviteTaskData> tasks;        // by tier
    MESSAGE(8000135) EVENT
};

struct activity_herosinvite_role {
    int32_t zoneId{};
    std::string serverName, roleName;
    int32_t level{}, value1{}, value2{};
    RECORD
};

struct STRUCT_NC_ACTIVITY_GET_HEROSINVITE_LIST { int32_t value1{}; MESSAGE(8000136) };

// An empty roles can mean that nobody was invited or that the request was refused; only result
// tells which.
struct STRUCT_NS_ACTIVITY_GET_HEROSINVITE_LIST {
    int32_t result{};
    std::vector<activity_herosinvite_role> roles;
    MESSAGE(8000136) EVENT
};

struct STRUCT_NC_ACTIVITY_GET_HEROSINVITE_REWARD { int32_t tierId{}; MESSAGE(8000137) };

// The tier that was asked for is not named under tierId in this answer, and value1 and rewards are
// filled only when result is 0.
struct STRUCT_NS_ACTIVITY_GET_HEROSINVITE_REWARD {
    int32_t result{}, value1{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000137) EVENT
};

// The invited player.
struct activity_herosreply_reward { std::vector<RewardItem> rewards; RECORD EVENT };

struct STRUCT_NS_ACTIVITY_HEROSREPLY_INFO {
    bool redDot{};
    std::map<int32_t, activity_herosreply_reward> tiers;
    MESSAGE(8000138) EVENT
};

struct STRUCT_NC_ACTIVITY_OPEN_HEROSREPLY_UI { MESSAGE(8000139) };

// All fields but result are absent on a refusal, so the names stay empty and inviterZone stays 0.
struct STRUCT_NS_ACTIVITY_OPEN_HEROSREPLY_UI {
    int32_t result{}, inviterZone{};
    std::string serverName, roleName, usedCode;
    MESSAGE(8000139)
};

struct STRUCT_NC_ACTIVITY_HEROSREPLY_USE_KEY { std::string code; MESSAGE(8000140) };

// Differs from the answer above at the end: rewards stand where that one has usedCode, so the code
// that was sent does not come back.
struct STRUCT_NS_ACTIVITY_HEROSREPLY_USE_KEY {
    int32_t result{}, inviterZone{};
    std::string serverName, roleName;
    std::vector<RewardItem> rewards;
    MESSAGE(8000140) EVENT
};

}        // namespace protocol
