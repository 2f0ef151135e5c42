// The arena of one server: opponents, challenges, ranks, likes and boxes. Opponents of other modes are described alike.
#pragma once

#include "protocol/fight.h"

namespace protocol {

struct PVP_LIST_INFO_HERO_INFO {
    int32_t heroId{};
    uint8_t level{};
    int32_t power{}, starLevel{};
    int32_t jueXingLevel{1};    // awakening
    int32_t value1{};
    RECORD FIXED(21)
};

struct PVP_LIST_INFO {
    int32_t roleId{};
    std::string name;
    int32_t headId{};
    uint8_t level{};
    int32_t rank{}, power{};
    std::vector<PVP_LIST_INFO_HERO_INFO> heroes;
    std::vector<int32_t> flags;    // mounts
    int32_t value1{};
    int32_t rankTitleId{};         // shown in rank lists
    int32_t likes{};
    std::string guildName;
    int32_t headFrameId{}, titleId{};
    RECORD
};

// One fight in the log. Kinds 1 and 2 were won, 3 and 4 lost.
struct PvpLogItemClient { int32_t time{}, kind{}, value1{}; std::string name; int32_t number1{}, number2{}, value2{}; RECORD };

struct PvpLogClient { std::vector<PvpLogItemClient> items; RECORD };

struct STRUCT_NCS_PVP_LIST_INFO_REQUEST { MESSAGE(5000014) };

struct STRUCT_NCS_PVP_LIST_INFO_RESPONSE {
    int32_t ownRank{}, bestRank{};
    int32_t rewardTime{};    // from when the rank's reward can be taken
    int32_t value1{};
    int32_t fightTime{};     // of the last challenge
    int32_t challenges{};    // those left today + 100 x resets used
    std::vector<PVP_LIST_INFO> targets;
    MESSAGE(5000014)
};

struct STRUCT_NCS_PVP_START_REQUEST { int32_t roleId{}; MESSAGE(5000015) };
struct STRUCT_NCS_PVP_START_RESPONSE { int32_t value1{}; PVPFightInfo fight; MESSAGE(5000015) };

struct STRUCT_NCS_PVP_AENA_RANK_LIST_REQUEST {
    int32_t page{};    // 0 to 9
    MESSAGE(5000016)
};

struct STRUCT_NCS_PVP_AENA_RANK_LIST_RESPONSE {
    int32_t page{}, ownRank{}, ownLikes{};
    std::vector<int32_t> liked;    // role ids, of today
    std::vector<PVP_LIST_INFO> players;
    MESSAGE(5000016)
};

struct STRUCT_NC_PVP_CLEAR_CHALLENGE_TIME { MESSAGE(5000017) };
struct STRUCT_NCS_PVP_REWARD_REQUEST { MESSAGE(5000018) };
struct STRUCT_NCS_PVP_REWARD_RESPONSE { int32_t reward{}; MESSAGE(5000018) };
struct STRUCT_NC_PVP_RESET_CHALLENGE_TIMES_REQUEST { MESSAGE(5000102) };
struct STRUCT_NS_ROLE_PVP_LOG { PvpLogItemClient item; MESSAGE(5000108) };
struct STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_REQUEST { int32_t roleId{}; MESSAGE(5000491) };
struct STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_RESPONSE { int32_t result{}, roleId{}; MESSAGE(5000491) };
struct STRUCT_NCS_ROLE_ARENA_GETBOXGIFT { int32_t box{}; MESSAGE(5000525) };
struct STRUCT_NCS_ROLE_ARENA_GETBOXGIFT_RTN { int32_t box{}; std::vector<RewardItem> rewards; MESSAGE(5000525) };

struct STRUCT_NCS_ROLE_ARENA_GETBOXDATA {
    int32_t fights{};              // of today
    std::vector<int32_t> boxes;    // those opened
    MESSAGE(5000526)
};

struct STRUCT_NCS_ROLE_PVP_SWEEP { int32_t roleId{}; MESSAGE(5000575) };
struct STRUCT_NCS_ROLE_PVP_SWEEP_RTN { int32_t value1{}, roleId{}; std::vector<FightBooties> booties; MESSAGE(5000575) };

}        // namespace protocol
