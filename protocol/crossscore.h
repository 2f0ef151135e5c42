// Score fights between servers: opponents, score and merit ("WuXun"), the exchange shop, and the champions of earlier seasons.
#pragma once

#include "protocol/arena.h"
#include "protocol/crossrank.h"
#include "protocol/fight.h"
#include "protocol/playerdetails.h"

namespace protocol {

// zoneId stands beside enemy, not in it, and a fight request needs it along with the role. merit
// is what a win would bring; the fight's reply tells what was really won.
struct PVPCSPlayerInfo {
    int32_t zoneId{};
    PVP_LIST_INFO enemy;
    std::string value1, serverName;
    int32_t score{};
    bool defeated{};
    int32_t merit{};    // to be won
    RECORD
};

struct PVPCSHistory { int32_t zoneId{}, roleId{}; std::string name, serverName, guildName; int32_t headId{}; RECORD };

// Six int32_t fields make the 24 given to FIXED. It is both a message of its own and the state
// within the fight info reply, so a new field changes both.
struct STRUCT_NS_PVPCS_SCORE_AND_RANK {
    int32_t ownRank{};      // below 1: none
    int32_t ownScore{}, freeRefreshes{}, challenges{};
    int32_t purchases{};    // challenges that can be bought
    int32_t wins{};         // of this week
    MESSAGE(5000183) FIXED(24)
};

struct STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_REQUEST { MESSAGE(5000174) };

// After a failure state keeps its defaults, and its ownRank of 0 would read as having no rank.
// Test result first.
struct STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE {
    int32_t result{};
    std::vector<PVPCSPlayerInfo> enemies;
    std::vector<int32_t> rewardsTaken;
    STRUCT_NS_PVPCS_SCORE_AND_RANK state;
    MESSAGE(5000174)
};

struct STRUCT_NCS_ROLE_PVPCS_REFRESH_ENEMY_REQUEST { MESSAGE(5000173) };

// Brings freeRefreshes anew, so the number held from the last state is out of date after a
// successful refresh. On failure it is not sent, and the 0 in a fresh record is no count.
struct STRUCT_NCS_ROLE_PVPCS_REFRESH_ENEMY_RESPONSE {
    int32_t result{};
    std::vector<PVPCSPlayerInfo> enemies;
    int32_t freeRefreshes{};
    MESSAGE(5000173)
};

struct STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_REQUEST { MESSAGE(5000175) };

struct STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_RESPONSE {
    std::vector<PVPCSScoreRank> players;
    int32_t ownRank{}, ownScore{};
    MESSAGE(5000175)
};

struct STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_REQUEST { int32_t zoneId{}, roleId{}; MESSAGE(5000180) };

struct STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_RESPONSE {
    int32_t result{};
    PVPFightInfo fight;
    int32_t score{};
    int32_t merit{};    // won
    MESSAGE(5000180)
};

struct STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_REQUEST { int32_t count{}; MESSAGE(5000181) };
struct STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_RESPONSE { int32_t result{}; MESSAGE(5000181) };
struct STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_REQUEST { int32_t id{}; MESSAGE(5000176) };
struct STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_RESPONSE { bool success{}; MESSAGE(5000176) };

struct STRUCT_NCS_ROLE_PVPCS_WORSHIP_REQUEST {
    int32_t level{};    // 1 to 3
    MESSAGE(5000177)
};

struct STRUCT_NCS_ROLE_PVPCS_WORSHIP_RESPONSE { bool success{}; MESSAGE(5000177) };

// For example, kind 1 with season 0 asks for the latest champions of the final ladder.
struct STRUCT_NCS_ROLE_PVPCS_HISTORY_REQUEST {
    int32_t value1{};
    int32_t kind{};      // 0 score fights, 1 the final ladder
    int32_t season{};    // 0: the latest
    MESSAGE(5000178)
};

// Gives the season actually found, which matters when 0 was asked for. kind is not repeated, so
// the asker has to remember it.
struct STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE {
    int32_t value1{};
    int32_t season{};    // below 1: there is none
    std::vector<PVPCSHistory> champions;
    MESSAGE(5000178)
};

struct STRUCT_NCS_ROLE_PVPCS_EXCHANGE_DATA_REQUEST { MESSAGE(5000357) };

// Look rows up with find: reading a missing row through operator[] would add an entry of 0 to the
// map.
struct STRUCT_NCS_ROLE_PVPCS_EXCHANGE_DATA_RESPONSE {
    std::map<int32_t, int32_t> exchanges;    // times by row
    MESSAGE(5000357)
};

struct STRUCT_NCS_ROLE_PVPCS_EXCHANGE_REQUEST { int32_t id{}, count{}; MESSAGE(5000179) };
// id and count return even when success is false, so add count to the known exchanges only after
// testing success.
struct STRUCT_NCS_ROLE_PVPCS_EXCHANGE_RESPONSE { int32_t id{}, count{}; bool success{}; MESSAGE(5000179) };

// Details of a player of another server, for all modes.
struct STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_REQUEST { int32_t value1{}, zoneId{}, roleId{}; RECORD };

// On failure zoneId and details are not sent and a fresh record keeps their defaults, unlike the
// melee's details reply, which names the player in any case.
struct STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_RESPONSE {
    int32_t value1{};
    bool success{};
    int32_t zoneId{};
    Ranklist_Role_Details details;
    RECORD
};

struct STRUCT_NCS_ROLE_PVPCS_STATUS_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_PVPCS_STATUS_RESPONSE { int32_t state{}; MESSAGE(5000196) };
struct STRUCT_NS_ROLE_CROSS_CHAT_TIMES { int32_t count{}; MESSAGE(5000206) };

}        // namespace protocol
