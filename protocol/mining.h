// Mining between servers: choosing a cave, mining, robbing other players, the log and the mall.
#pragma once

#include "protocol/fight.h"
#include "protocol/guildmall.h"

namespace protocol {

// A player is known by role and a second value, the cross key.

struct CrossMiningEnemySimpleData {
    // roleId and crossKey together name the player; the fight request needs both.
    int32_t roleId{}, crossKey{}, caveId{}, level{}, power{}, figureId{}, value1{};
    std::string serverName, name;
    RECORD
};

struct CrossMiningEnemyMoreData {
    // Has secondsLeft and robbableLeft in addition to what the simple form tells, but no value1.
    int32_t roleId{}, crossKey{}, caveId{}, secondsLeft{}, robbableLeft{}, level{}, power{}, figureId{};
    std::string serverName, name;
    RECORD
};

struct CrossMiningLog {
    int32_t time{};
    int32_t type{};    // 1 to 5
    int32_t itemCount{}, value1{};
    std::string serverName, name;
    RECORD
};

// The shop is told like the guild's mall.
using CSCrossMiningMallItem = CSFamilyerMallItem;
using CSCrossMiningMall = CSFamilyerMall;

// A RECORD without a message number, like its answer below.
struct STRUCT_NCS_ROLE_CROSS_MINING_SUMMARY_REQUEST { RECORD };

// Never sent: the player's model keeps the state of mining in this form.
struct STRUCT_NCS_ROLE_CROSS_MINING_SUMMARY_RESPONSE {
    // The sync message has the same values except result and the enemies.
    int32_t result{}, secondsLeft{}, caveId{}, timesRobbed{}, runsLeft{}, robsLeft{};
    std::vector<CrossMiningEnemySimpleData> enemies;
    RECORD
};

struct STRUCT_NCS_ROLE_CROSS_MINING_START_REQUEST { int32_t caveId{}; MESSAGE(5000384) };

struct STRUCT_NCS_ROLE_CROSS_MINING_START_RESPONSE {
    // Starting a run also tells the new runsLeft, so the count needs no message of its own.
    int32_t result{}, secondsLeft{}, caveId{}, runsLeft{}, timesRobbed{};
    MESSAGE(5000384)
};

struct STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MINI_REQUEST { MESSAGE(5000385) };
// Has the same fields as the answer to choosing a cave by VIP, but another number, which tells the
// two apart.
struct STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MINI_RESPONSE { int32_t result{}, caveId{}; MESSAGE(5000385) };
struct STRUCT_NCS_ROLE_CROSS_MINING_VIP_SELECT_MINI_REQUEST { int32_t caveId{}; MESSAGE(5000386) };
struct STRUCT_NCS_ROLE_CROSS_MINING_VIP_SELECT_MINI_RESPONSE { int32_t result{}, caveId{}; MESSAGE(5000386) };
struct STRUCT_NCS_ROLE_CROSS_MINING_GET_MINI_INFO_REQUEST { int32_t caveId{}; MESSAGE(5000387) };

struct STRUCT_NCS_ROLE_CROSS_MINING_GET_MINI_INFO_RESPONSE {
    int32_t result{}, caveId{}, secondsLeft{}, timesRobbed{};
    MESSAGE(5000387)
};

struct STRUCT_NSC_ROLE_CROSS_MINING_SYNC_MINING_DATA {
    // There is no result and no request with this number here: it is plain state, not the answer
    // to a question.
    int32_t caveId{}, timesRobbed{}, secondsLeft{}, runsLeft{}, robsLeft{};
    MESSAGE(5000392)
};

// Asks with the player's own role id and no cross key, unlike the requests that name another
// player.
struct STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_ROLE_REQUEST { int32_t ownRoleId{}; MESSAGE(5000388) };

struct STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_ROLE_RESPONSE {
    // The walk does not test it: the enemies are visited for any value, and the list may be empty.
    int32_t result{};
    std::vector<CrossMiningEnemySimpleData> enemies;
    MESSAGE(5000388)
};

// Three numbers of one type in a row: first who asks, then the pair that names the other player.
struct STRUCT_NCS_ROLE_CROSS_MINING_GET_ROLE_INFO_REQUEST { int32_t ownRoleId{}, roleId{}, crossKey{}; MESSAGE(5000390) };

struct STRUCT_NCS_ROLE_CROSS_MINING_GET_ROLE_INFO_RESPONSE {
    int32_t result{};
    // A failure therefore brings a record too, which is all zeros and empty names if nobody filled
    // it. Check result before using it.
    CrossMiningEnemyMoreData enemy;    // there in any case
    MESSAGE(5000390)
};

// Names only the target; the player's own role id is not part of it.
struct STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_REQUEST { int32_t roleId{}, crossKey{}; MESSAGE(5000391) };
// fight and value1 count only when result is 0. As result starts at 0, a refusal has to set it.
struct STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_RESPONSE { int32_t result{}; PVPFightInfo fight; int32_t value1{}; MESSAGE(5000391) };
struct STRUCT_NCS_ROLE_CROSS_MINING_GET_LOGS_REQUEST { int32_t value1{}; MESSAGE(5000389) };
struct STRUCT_NCS_ROLE_CROSS_MINING_GET_LOGS_RESPONSE { int32_t result{}; std::vector<CrossMiningLog> logs; MESSAGE(5000389) };
struct STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_REQUEST { MESSAGE(5000393) };
// The coins travel with the mall, so balance and goods come from one message.
struct STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_RESPONSE { int32_t miningCoins{}; CSCrossMiningMall mall; MESSAGE(5000393) };
struct STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MALL_DATA_REQUEST { MESSAGE(5000394) };

struct STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MALL_DATA_RESPONSE {
    int32_t result{};
    // The whole answer 5000393 is nested as a field, so a change to it changes this message as
    // well.
    STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_RESPONSE data;    // there in any case
    MESSAGE(5000394)
};

struct STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_REQUEST { int32_t mallItemId{}; MESSAGE(5000395) };
// success starts as false, so here an untouched answer is a refusal, the opposite of a result.
// Neither coins nor mall are included; the two mall data answers have them.
struct STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_RESPONSE { int32_t mallItemId{}; bool success{}; MESSAGE(5000395) };

}        // namespace protocol
