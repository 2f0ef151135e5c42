// The melee between servers: sign-up, attack and defence in several rounds, score, ranks and replays.
#pragma once

#include "protocol/arena.h"
#include "protocol/fight.h"
#include "protocol/playerdetails.h"
#include "protocol/reward.h"

namespace protocol {

// A player is known by role, server and a third value, the key.

struct CrossMeleeStateInfo { int32_t startTime{}, value1{}; RECORD FIXED(8) };

// level starts at 1 while the other numbers start at 0, so a record not yet filled shows level 1.
// zoneId, roleId and key together are what a fight, a try or a request for details must send.
struct CrossMeleeRoleInfo {
    int32_t roleId{}, rank{}, zoneId{}, key{};
    std::string name;
    int32_t headId{}, headFrameId{}, titleId{}, level{1}, power{}, score{};
    RECORD
};

// The identity needed to attack this opponent is inside role, not beside it.
struct CrossMeleeEnemyInfo {
    CrossMeleeRoleInfo role;
    int32_t fights{}, wins{}, tries{};
    int32_t outcome{};    // 0 not fought, 1 beaten, 2 lost
    int32_t scoreWon{};
    std::vector<PVP_LIST_INFO_HERO_INFO> heroes;
    RECORD
};

// roundsWon counts for the attacker whoever reads the log. With kind 2 and roundsWon 2, the other
// side won two rounds against the player's defence.
struct CrossMeleeLogInfo {
    int32_t time{};
    std::string attackerName, defenderName;
    int32_t roundsWon{};    // by the attacker
    int32_t attackerRankBefore{}, attackerRank{}, defenderRankBefore{}, defenderRank{};
    int32_t kind{};         // 1: the player attacked, 2: defended
    int32_t fightId{};
    RECORD
};

struct CrossMeleeRoleRankInfo {
    int32_t value1{}, headId{}, level{};
    std::string name;
    int32_t zoneId{}, titleId{}, headFrameId{}, fights{}, wins{}, score{};
    RECORD
};

struct STRUCT_NS_ROLE_CROSS_MELEE_PUSH_STATE { CrossMeleeStateInfo state; MESSAGE(5000549) };
struct STRUCT_NCS_ROLE_CROSS_MELEE_JOIN { MESSAGE(5000550) };
struct STRUCT_NCS_ROLE_CROSS_MELEE_JOIN_RTN { int32_t result{}; MESSAGE(5000550) };
struct STRUCT_NCS_ROLE_CROSS_MELEE_ENTER { MESSAGE(5000551) };

// changedHeroIds holds 32-bit hero ids, while the defence is read and set as 64-bit heroUuids, so
// the two lists cannot be compared directly.
struct STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN {
    bool joined{};
    std::vector<CrossMeleeRoleInfo> top;
    int32_t ownRank{}, ownScore{}, value1{};
    std::vector<int32_t> rewardsTaken;      // by score
    int32_t fights{}, wins{};
    std::vector<int32_t> changedHeroIds;    // of the defence
    MESSAGE(5000551)
};

struct STRUCT_NS_ROLE_CROSS_MELEE_ONLINEDATA_RTN { bool joined{}, newLog{}; int32_t attacks{}; MESSAGE(5000562) };
struct STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK { MESSAGE(5000552) };
struct STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK_RTN { std::vector<CrossMeleeEnemyInfo> enemies; MESSAGE(5000552) };
struct STRUCT_NCS_ROLE_CROSS_MELEE_DEFIND { MESSAGE(5000553) };
struct STRUCT_NCS_ROLE_CROSS_MELEE_DEFIND_RTN { std::vector<int64_t> heroUuids; MESSAGE(5000553) };
struct STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_DEFIND { std::vector<int64_t> heroUuids; MESSAGE(5000558) };
// Returns a lineup beside result in the same form as STRUCT_NCS_ROLE_CROSS_MELEE_DEFIND_RTN, so
// one routine can take the heroes from either.
struct STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_DEFIND_RTN { int32_t result{}; std::vector<int64_t> heroUuids; MESSAGE(5000558) };
struct STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_ATTACK { std::vector<int64_t> heroUuids; RECORD };
struct STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_ATTACK_RTN { int32_t result{}; std::vector<int64_t> heroUuids; RECORD };
// Carries the attacking heroes itself, next to the three values that name the opponent.
struct STRUCT_NCS_ROLE_CROSS_MELEE_FIGHT { int32_t zoneId{}, roleId{}, key{}; std::vector<int64_t> heroUuids; MESSAGE(5000560) };

// Names the opponent again through zoneId, roleId and key, so the matching entry in the enemies
// list can be found without remembering the request.
struct STRUCT_NCS_ROLE_CROSS_MELEE_FIGHT_RTN {
    int32_t result{}, score{}, rank{}, fights{}, wins{}, zoneId{}, roleId{}, key{};
    std::vector<PVPFightInfo> rounds;
    MESSAGE(5000560)
};

// A fight without stakes.
struct STRUCT_NCS_ROLE_CROSS_MELEE_TRY { int32_t zoneId{}, roleId{}, key{}; std::vector<int64_t> heroUuids; MESSAGE(5000561) };

// Lacks the score, rank, fights and wins of the real fight's reply, so there is no standing to
// update from it.
struct STRUCT_NCS_ROLE_CROSS_MELEE_TRY_RTN {
    int32_t result{}, zoneId{}, roleId{}, key{};
    std::vector<PVPFightInfo> rounds;
    MESSAGE(5000561)
};

struct STRUCT_NCS_ROLE_CROSS_MELEE_LOG { MESSAGE(5000554) };

// The two lists run in opposite directions: the latest entry is logs.front() but ownLogs.back().
// Merging or showing them together needs one of them reversed, and either may be empty.
struct STRUCT_NCS_ROLE_CROSS_MELEE_LOG_RTN {
    std::vector<CrossMeleeLogInfo> logs;       // of all, the newest first
    std::vector<CrossMeleeLogInfo> ownLogs;    // the newest last
    MESSAGE(5000554)
};

// Has no fields, so its arrival is the whole news; the entries themselves come with the reply to
// STRUCT_NCS_ROLE_CROSS_MELEE_LOG.
struct STRUCT_NS_ROLE_CROSS_MELEE_NEW_LOG_RTN { MESSAGE(5000555) };
struct STRUCT_NCS_ROLE_CROSS_MELEE_LOOK_CAMERA { int32_t fightId{}; MESSAGE(5000556) };

struct STRUCT_NCS_ROLE_CROSS_MELEE_LOOK_CAMERA_RTN {
    int32_t result{}, value1{};
    std::vector<PVPFightInfo> rounds;
    MESSAGE(5000556)
};

struct STRUCT_ROLE_CROSS_MELEE_SCORE_RANK {
    int32_t page{};    // from 0
    MESSAGE(5000557)
};

// page is repeated from the request and counts from 0, so the first page is page 0. ownRank uses 0
// for no rank, so it must be tested before it is shown.
struct STRUCT_ROLE_CROSS_MELEE_SCORE_RANK_RTN {
    int32_t result{}, page{}, lastPage{};
    std::vector<CrossMeleeRoleRankInfo> players;
    int32_t ownRank{};    // 0: none
    int32_t value1{}, value2{};
    MESSAGE(5000557)
};

struct STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD { int32_t id{}; MESSAGE(5000559) };

struct STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD_RTN {
    int32_t result{}, id{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000559)
};

struct STRUCT_NCS_ROLE_CROSS_MELEE_ROLE_DETAILS { int32_t zoneId{}, roleId{}, key{}; MESSAGE(5000569) };

// The three values that name the player come back even on failure, so a late reply can be matched
// to its request. Test success before using details, since their presence proves nothing.
struct STRUCT_NCS_ROLE_CROSS_MELEE_ROLE_DETAILS_RTN {
    int32_t zoneId{}, roleId{}, key{};
    bool success{};
    Ranklist_Role_Details details;    // there in any case
    MESSAGE(5000569)
};

}        // namespace protocol
