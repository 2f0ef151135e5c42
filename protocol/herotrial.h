// The hero trial: gates one after the other, and a box that fills while the player is away.
#pragma once

#include "protocol/fight.h"
#include "protocol/reward.h"

namespace protocol {

struct HeroShiLianClientData {
    int32_t value1{};
    int32_t lastGate{-1};               // cleared; -1: none
    int32_t idleBoxTime{};              // 0: no box yet
    RECORD FIXED(12)
};

struct STRUCT_NS_ACTIVITY_HEROSHILIAN_PUSH_DATA {
    std::map<int32_t, HeroShiLianClientData> trials;        // by activity
    MESSAGE(8000190) EVENT
};

struct STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT { int32_t activityId{}, gate{}; MESSAGE(8000188) };

struct STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT_RTN {
    int32_t result{}, activityId{}, gate{};
    PVPFightInfo fight;
    MESSAGE(8000188)
};

struct STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD { int32_t activityId{}; MESSAGE(8000189) };

struct STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD_RTN {
    int32_t result{}, value1{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000189) EVENT
};

}        // namespace protocol
