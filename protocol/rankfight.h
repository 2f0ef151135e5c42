// Rank fights between servers: the summary with the matched enemy, rewards, and the best players of each season.
#pragma once

#include "protocol/fight.h"

namespace protocol {

// Holds the records for rank fights between servers: a summary with the current enemy, matching,
// fighting, buying more matches, claiming rewards, and looking at logs and past seasons. Some
// answers have fields that are walked only under a condition, so result or hasEnemy has to be
// checked before the enemy or the fight is used. Not every record has a message number, and in
// some pairs just one side has it.
struct CrossRankMatchEnemyInfoClient {
    int32_t value1{}, value2{};
    std::string serverName, name;
    int32_t level{}, power{}, figureId{}, score{};
    RECORD
};

struct CrossRankScoreRankPlayerInfo {
    int32_t value1{}, value2{};
    std::string value3, value4;
    int32_t value5{}, value6{}, value7{}, value8{};
    RECORD
};

struct CrossRankLogInfoClient { std::string value1, value2; int32_t value3{}; bool value4{}; int32_t value5{}; RECORD };

struct CrossRankCSHistory {
    int32_t zoneId{}, roleId{};
    std::string name, serverName, guildName;
    int32_t headId{}, score{};
    RECORD
};

// This request has no message number and no fields, while its answer has both.
struct STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_REQUEST { RECORD };

struct STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE {
    int32_t result{};
    bool joined{};
    int32_t value1{}, score{}, bestScore{};
    int32_t rank{};    // 0 or less: none
    std::vector<int32_t> winRewardsTaken, tierRewardsTaken;
    // Must be set together with enemy: while it is false, enemy is not walked, even if it was
    // filled.
    bool hasEnemy{};
    CrossRankMatchEnemyInfoClient enemy;
    MESSAGE(5000358)
};

struct STRUCT_NCS_ROLE_CROSS_RANK_MATCH_ENEMY_REQUEST { RECORD };

struct STRUCT_NCS_ROLE_CROSS_RANK_MATCH_ENEMY_RESPONSE {
    int32_t result{};
    // Walked only when result is 0, like value1 after it.
    CrossRankMatchEnemyInfoClient enemy;
    int32_t value1{};
    RECORD
};

struct STRUCT_NCS_ROLE_CROSS_RANK_GET_RANKLIST_REQUEST { RECORD };

struct STRUCT_NCS_ROLE_CROSS_RANK_GET_RANKLIST_RESPONSE {
    std::vector<CrossRankScoreRankPlayerInfo> players;
    int32_t value1{}, value2{};
    RECORD
};

struct STRUCT_NCS_ROLE_CROSS_RANK_GET_WINNUM_REWARD_REQUEST { int32_t id{}; MESSAGE(5000361) };
// The id is repeated in the answer, so the client can tell which reward it is about.
struct STRUCT_NCS_ROLE_CROSS_RANK_GET_WINNUM_REWARD_RESPONSE { int32_t result{}, id{}; MESSAGE(5000361) };
struct STRUCT_NCS_ROLE_CROSS_RANK_GET_DUANWEI_REWARD_REQUEST { int32_t id{}; MESSAGE(5000362) };
struct STRUCT_NCS_ROLE_CROSS_RANK_GET_DUANWEI_REWARD_RESPONSE { int32_t result{}, id{}; MESSAGE(5000362) };
struct STRUCT_NCS_ROLE_CROSS_RANK_FIGHT_REQUEST { MESSAGE(5000363) };

struct STRUCT_NCS_ROLE_CROSS_RANK_FIGHT_RESPONSE {
    int32_t result{};
    // Comes only with result 0; after any other result do not use it or the two values after it.
    PVPFightInfo fight;
    int32_t value1{}, value2{};
    MESSAGE(5000363)
};

struct STRUCT_NCS_ROLE_CROSS_RANK_BUY_MATCH_TIMES_REQUEST { int32_t count{}; MESSAGE(5000364) };
struct STRUCT_NCS_ROLE_CROSS_RANK_BUY_MATCH_TIMES_RESPONSE { int32_t result{}; MESSAGE(5000364) };
// Stands alone: no request here shares its number, and there is no result code.
struct STRUCT_NS_ROLE_CROSS_RANK_SCORE_AND_RANK { int32_t rank{}, value1{}, value2{}, winsToday{}; MESSAGE(5000365) };
struct STRUCT_NCS_ROLE_CROSS_RANK_LOOK_LOG_REQUEST { RECORD };

struct STRUCT_NCS_ROLE_CROSS_RANK_LOOK_LOG_RESPONSE {
    int32_t value1{}, value2{}, value3{};
    std::vector<CrossRankLogInfoClient> logs;
    RECORD
};

struct STRUCT_NCS_ROLE_CROSS_RANK_GIVEUP_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_CROSS_RANK_SERVER_GROUP_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_CROSS_RANK_SERVER_GROUP_RESPONSE { std::string name; std::vector<std::string> serverNames; RECORD };
struct STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_REQUEST { int32_t value1{}, season{}; RECORD };

// The next two are what the client sends to give up an enemy and to ask for a season.
struct STRUCT_NCS_ROLE_CROSS_RANK_GIVEUP_RESPONSE { int32_t value1{}; MESSAGE(5000367) };

struct STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE {
    int32_t value1{};
    // The default 0 already counts as no season, so a record left unfilled reports none.
    int32_t season{};    // below 1: there is none
    std::vector<CrossRankCSHistory> players;
    MESSAGE(5000370)
};

struct STRUCT_NCS_ROLE_CROSS_RANK_STATUS_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_CROSS_RANK_STATUS_RESPONSE { int32_t state{}; MESSAGE(5000371) };

}        // namespace protocol
