// The world boss, which all players of a group of servers fight together.
#pragma once

#include "protocol/fight.h"

namespace protocol {

// Holds the messages for the boss's state, its ranking, the rewards and the fight. This record is
// one line of the ranking; the main and the rank answer bring a list of them and the player's own
// line beside it.
struct BossRankInfo {
    int32_t rank{};    // 0: none
    int32_t value1{}, headId{}, headFrameId{}, titleId{};
    // One byte holds 0 to 255: a level of 300 would arrive as 44.
    uint8_t level{};
    std::string name;
    int32_t fightPoints{}, damage{};
    std::string serverName;
    RECORD
};

struct STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO { int32_t value1{}; MESSAGE(5000543) };

struct STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN {
    int32_t result{};      // 1: the centre can't be reached
    int32_t value1{}, bossId{};
    bool bossPresent{};
    // Read it together with bossPresent, which decides between the two meanings.
    int32_t bossTime{};    // when it leaves, or comes
    int32_t challengeCount{}, rankGroupId{}, achievementProgress{};
    std::vector<int32_t> takenAchievementIds;
    std::vector<BossRankInfo> topRanks;
    BossRankInfo ownRank;
    int32_t nextFightTime{};
    MESSAGE(5000543)
};

// Repeats four fields of the main info, without ranks or times, so a change to their meaning
// concerns both records.
struct STRUCT_NS_ROLE_WORLD_BOSS_RED_INFO_RTN {
    bool bossPresent{};
    int32_t challengeCount{}, achievementProgress{};
    std::vector<int32_t> takenAchievementIds;
    MESSAGE(5000544)
};

// It has no fields: its arrival is all it says, and the new state must come from another message.
struct STRUCT_NS_ROLE_WORLD_BOSS_STATE_CHANGE__RTN { MESSAGE(5000545) };
struct STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO { int32_t value1{}, rankGroupId{}; MESSAGE(5000546) };

struct STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO_RTN {
    int32_t value1{}, result{};
    std::vector<BossRankInfo> ranks;
    BossRankInfo ownRank;
    MESSAGE(5000546)
};

struct STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD { int32_t rewardId{}; MESSAGE(5000547) };

struct STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD_RTN {
    int32_t result{}, rewardId{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000547)
};

struct STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START { MESSAGE(5000548) };

struct STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START_RTN {
    int32_t result{}, damage{};
    PVPFightInfo fight;
    int32_t nextFightTime{};
    MESSAGE(5000548)
};

}        // namespace protocol
