// Tasks and the boxes for many of them.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct RoleAchievement {
    uint16_t id{};
    int32_t progress{};
    bool taken{};    // the reward
    RECORD FIXED(7)
};

struct RoleAchievementList { std::map<uint16_t, RoleAchievement> achievements; RECORD };

struct BoxAchievement {
    std::vector<bool> taken;
    int32_t liveness{};    // of today
    RECORD
};

struct STRUCT_NS_ROLE_ACHIEVEMENT {
    std::vector<RoleAchievement> changed;
    std::vector<uint16_t> removed;    // go first
    MESSAGE(5000044)
};

struct STRUCT_NS_REFRESH_ACHIEVEMENT_BOX { BoxAchievement boxes; MESSAGE(5000141) };

}        // namespace protocol
