// The daily dungeons, known by their kind of activity: 1 experience, 2 coins, 56 diamonds.
#pragma once

#include "protocol/fight.h"
#include "protocol/pvestats.h"
#include "protocol/reward.h"

namespace protocol {

struct STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST {
    int32_t dungeon{};
    uint16_t campaignId{};
    uint8_t gateIndex{}, stars{};
    bool sweep{};
    int32_t fightTime{};                      // in milliseconds
    std::map<uint8_t, PVEHeroInfo> heroes;    // by tower slot
    std::map<int64_t, int32_t> powers;        // by hero uuid
    STRUCT_NC_ROLE_SEC_ROUND_END_FLOW flow;
    MESSAGE(5000012)
};

// An error changes only what is shown: the result holds.
struct STRUCT_NCS_ACTIVITY_PVE_RESULT_RESPONSE {
    uint8_t value1{};
    uint16_t campaignId{};
    uint8_t gateIndex{}, stars{};
    int32_t result{};
    std::vector<FightBooties> booties;
    MESSAGE(5000012)
};

struct STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY { int32_t dungeon{}; MESSAGE(5000533) };
struct STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY_RTN { int32_t dungeon{}, bought{}; MESSAGE(5000533) };

struct STRUCT_NS_ROLE_CIYUANZHIMEN_BUY_DATA {
    std::map<int32_t, int32_t> bought;    // challenges, by dungeon
    MESSAGE(5000534)
};

}        // namespace protocol
