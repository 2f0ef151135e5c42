// The hub of the cross-server modes and its final ladder: floors of opponents, challenges, guesses on the final ranking, the champion.
#pragma once

#include "protocol/arena.h"
#include "protocol/crossrank.h"

namespace protocol {

// One opponent. The zone id stands beside the player's entry because the fight request names its
// target by zone and role together.
struct CrossFinalEnemyInfo {
    int32_t zoneId{};
    PVP_LIST_INFO player;
    std::string serverName;
    int32_t waitSeconds{};    // until the next challenge
    RECORD
};

struct CrossFinalFirstRankInfo { CrossFinalEnemyInfo enemy; int32_t challenges{}; RECORD };
struct CrossFinalCengInfo { int32_t floor{}; std::vector<CrossFinalEnemyInfo> enemies; RECORD };

// Kinds 1 and 3 were won, 2 and 4 lost.
struct CrossFinalLog {
    int32_t time{}, kind{};
    std::string serverName, name;
    int32_t number1{}, number2{};
    int32_t replayId{};    // below 1: none
    RECORD
};

// Of two fields that share a place, the state before them names the one that travels.
struct STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_REQUEST { MESSAGE(5000171) };

// Which of the seconds are filled depends on scoreOpen and finalState. With scoreOpen false and
// finalState 0 only scoreOpenSeconds arrives, and in a fresh object the other three stay 0, which
// must not be taken for a time that has run out.
struct STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE {
    bool success{}, scoreOpen{};
    int32_t scoreCloseSeconds{}, scoreOpenSeconds{};
    int32_t finalState{};    // 0 none, 1 opens later, others: open
    int32_t finalOpenSeconds{}, finalCloseSeconds{};
    bool qualified{};
    int32_t startRank{}, guessState{};
    bool guessed{}, guessRewardTaken{}, hasChampion{};
    std::string championServerName, championName;
    int32_t championHeadId{}, worshipTotal{}, worshipsLeft{};
    MESSAGE(5000171)
};

struct STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_REQUEST { MESSAGE(5000172) };

struct STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_RESPONSE {
    std::string groupName;
    std::vector<std::string> serverNames;
    MESSAGE(5000172)
};

// Request and answer share number 5000213, so the direction has to tell which of the two structs a
// body holds.
struct STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_REQUEST {
    int32_t value1{};
    int32_t floor{};    // -1 or 0: any
    MESSAGE(5000213)
};

struct STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_RESPONSE {
    int32_t value1{}, floor{};
    int32_t result{};                      // -1: closed
    int32_t secondsLeft{}, ownRank{}, value2{};
    bool broadcast{};
    int32_t challengesLeft{};
    std::vector<CrossFinalFirstRankInfo> topThree;
    int32_t ownFloor{}, highestFloor{};
    std::map<int32_t, CrossFinalCengInfo> floors;
    std::vector<int32_t> changedHeroes;    // hero ids
    std::vector<int64_t> lineUp;           // uuids
    MESSAGE(5000213)
};

// This request has no message number in its struct, while its answer has 5000577.
struct STRUCT_NCS_ROLE_CROSS_FINAL_ONLINEDATA { int32_t value1{}; RECORD };

struct STRUCT_NCS_ROLE_CROSS_FINAL_ONLINEDATA_RTN {
    int32_t value1{};
    bool qualified{};
    int32_t challengesLeft{};
    MESSAGE(5000577)
};

struct STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_REQUEST { std::vector<int64_t> lineUp; MESSAGE(5000218) };
struct STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_RESPONSE { int32_t result{}; std::vector<int64_t> lineUp; MESSAGE(5000218) };
struct STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_REQUEST { int32_t value1{}, zoneId{}, roleId{}; MESSAGE(5000214) };

struct STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_RESPONSE {
    int32_t value1{}, zoneId{}, roleId{}, result{}, rank{};
    MESSAGE(5000214)
};

// The opponent is named by zone id and role id, not by rank, and the line-up for this fight goes
// along with the request.
struct STRUCT_NCS_ROLE_CROSS_FINAL_FIGHT_REQUEST { int32_t zoneId{}, roleId{}; std::vector<int64_t> lineUp; MESSAGE(5000212) };

// Several fights can come in one answer. They, value1 and rankChange are absent unless result is
// 0, and a fresh object then shows an empty list, so result has to be tested first.
struct STRUCT_NCS_ROLE_CROSS_FINAL_FIGHT_RESPONSE {
    int32_t result{};
    std::vector<PVPFightInfo> fights;
    int32_t value1{}, rankChange{};
    MESSAGE(5000212)
};

struct STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_REQUEST { int32_t value1{}; MESSAGE(5000215) };

// With any result but 0 a fresh object keeps an empty list and ownRank 0, the same as for a player
// without a rank; only result tells the two apart.
struct STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE {
    int32_t value1{}, result{};
    std::vector<PVPCSScoreRank> players;
    int32_t ownRank{};    // 0: none
    MESSAGE(5000215)
};

// The log of fights, and their replays.
struct STRUCT_NS_ROLE_CROSS_FINAL_NOTIFY_NEW_LOG { int32_t rank{}; MESSAGE(5000216) };
struct STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_LOGS_REQUEST { int32_t value1{}; MESSAGE(5000217) };

struct STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_LOGS_RESPONSE {
    int32_t value1{}, result{};
    std::list<CrossFinalLog> logs;
    MESSAGE(5000217)
};

// replayId is taken from an entry of the log; an entry whose value is below 1 has no replay to ask
// for.
struct STRUCT_NCS_ROLE_CROSS_FINAL_LOOKCAMERA { int32_t value1{}, replayId{}; MESSAGE(5000576) };

struct STRUCT_NCS_ROLE_CROSS_FINAL_LOOKCAMERA_RTN {
    int32_t value1{}, value2{}, result{}, headId{}, headFrameId{};
    std::string name;
    int32_t zoneId{};
    std::vector<PVPFightInfo> fights;
    MESSAGE(5000576)
};

struct STRUCT_NCS_ROLE_CROSSFINAL_CAMERA { int32_t value1{}; RECORD };
struct STRUCT_NCS_ROLE_CROSSFINAL_CAMERA_RTN { int32_t value1{}; std::vector<PVPFightInfo> fights; RECORD };
// For any kind but 1 the text stays out of the message.
struct STRUCT_NCS_ROLE_CROSS_FINAL_PUSH_NOTIFY { int32_t kind{}; std::string text; MESSAGE(5000224) };

// Guesses: up to ten players, each as zone id x 2^40 + role id, and one player for the second question.
struct CrossFinalGuessInfo { std::map<int64_t, int32_t> picks; int32_t zoneId{}, roleId{}; RECORD };

struct STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_REQUEST {
    int32_t value1{};
    int32_t page{};    // from 1
    MESSAGE(5000219)
};

struct STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE {
    int32_t value1{}, page{}, moneyPool{}, secondPool{}, result{};
    int32_t askedRank{};    // of the second question
    int32_t phase{};        // 1 to 4
    int32_t readySeconds{}, answerSeconds{};
    std::vector<PVPCSScoreRank> players;
    // Starts at 1, not 0, so an answer with a failing result leaves it at 1 in a fresh object.
    int32_t editing{1};
    CrossFinalGuessInfo guess;
    int32_t pageCount{};
    MESSAGE(5000219)
};

// A key of picks joins both ids: zone 3 and role 7 give 3 x 1099511627776 + 7 = 3298534883335.
// Role ids from 0 up to the 32-bit limit stay below 2^40, so the two parts cannot mix, but the key
// needs 64 bits.
struct STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_REQUEST { CrossFinalGuessInfo guess; MESSAGE(5000220) };
struct STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_RESPONSE { int32_t result{}; MESSAGE(5000220) };
// Sends picks in the same type as the guess itself, but not the player of the second question;
// zoneId and roleId come only with the answer.
struct STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_MY_GUESS_REQUEST { int32_t value1{}; std::map<int64_t, int32_t> picks; MESSAGE(5000221) };

struct STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_MY_GUESS_RESPONSE {
    int32_t value1{}, result{};
    std::vector<PVPCSScoreRank> players;
    int32_t zoneId{}, roleId{};
    MESSAGE(5000221)
};

struct STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_REWARD_REQUEST { MESSAGE(5000222) };
struct STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_REWARD_RESPONSE { int32_t result{}; MESSAGE(5000222) };
struct STRUCT_NCS_ROLE_CROSS_FINAL_MODIFY_GUESS_REQUEST { MESSAGE(5000223) };
struct STRUCT_NCS_ROLE_CROSS_FINAL_MODIFY_GUESS_RESPONSE { int32_t result{}; MESSAGE(5000223) };

struct STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION { int32_t value1{}; MESSAGE(5000578) };

// Everything after hasChampion is left out when it is false, so in a fresh object the name is then
// empty and zoneId 0.
struct STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION_RTN {
    int32_t value1{};
    bool hasChampion{};
    int32_t zoneId{};
    std::string name;
    int32_t headId{};
    std::string value2;
    int32_t titleId{}, worshipTotal{}, worshipsLeft{};
    MESSAGE(5000578)
};

}        // namespace protocol
