// The arena tournament of several servers: one bracket for players (four seas), one for teams (eight wilds), bets and replays.
#pragma once

#include "protocol/arena.h"

namespace protocol {

// How far someone came is the number of rounds won: 3 reaches the final, 4 wins it. The stake is 0 to 2.
struct CrossLeiTaiPlayerInfoClient {
    int32_t value1{};
    // With 0 here the place is still an entry in the list, so test this before using the name or
    // the head.
    int32_t roleId{};    // 0: an empty place
    int32_t level{};
    std::string name;
    int32_t headId{}, power{}, progress{};
    bool bet{};
    // A stake runs from 0 to 2, so -1 marks a record in which none has been filled in, and it
    // cannot be mistaken for the lowest stake. The records of the player's own fights start at 0
    // instead, and there bet has to be asked first.
    int32_t stake{-1}, supporters{}, figureId{};
    RECORD
};

// The team's counterpart of the player's place. Here the empty place is told by serverId and not
// by teamId, so a check copied from the player record must change its field.
struct CrossLeiTaiTeamInfoClient {
    int32_t teamId{};
    int32_t serverId{};    // 0: an empty place
    std::string serverName, teamName;
    int32_t headId{}, progress{};
    bool bet{};
    int32_t stake{-1}, supporters{};
    std::vector<int32_t> figureIds;    // of its members, as the masters of MasterTableData
    RECORD
};

// One member with the full line-up. The same record serves for looking at a team, for arranging
// the own team and for the answer to a new arrangement.
struct CrossLeiTaiTeamMemberInfoClient {
    int32_t roleId{}, level{};
    std::string name;
    int32_t headId{}, power{};
    std::vector<PVP_LIST_INFO_HERO_INFO> heroes;
    int32_t formationId{};
    RECORD
};

struct STRUCT_NS_ROLE_LEITAI_PUSH_TIME_STATUS {
    int32_t round{};    // 1 to 4
    int32_t state{};    // 0 to 8
    // Three separate times, for the sign-up, the players' bracket and the teams' bracket. The
    // bracket answers below repeat just the one that belongs to them.
    int32_t value1{}, signUpSeconds{}, playersSeconds{}, teamsSeconds{};
    MESSAGE(5000313)
};

struct STRUCT_NCS_ROLE_LEITAI_JION_REQUEST { MESSAGE(5000316) };
struct STRUCT_NCS_ROLE_LEITAI_JION_RESPONSE { int32_t result{}; MESSAGE(5000316) };
struct STRUCT_NCS_ROLE_LEITAI_UPDATE_LINEUP_REQUEST { MESSAGE(5000317) };
struct STRUCT_NCS_ROLE_LEITAI_UPDATE_LINEUP_RESPONSE { int32_t result{}; MESSAGE(5000317) };

// The two brackets.
struct STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_REQUEST { MESSAGE(5000318) };

// Only result is meaningful after a refusal; the rest then stays at its initial values in a fresh
// record.
struct STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_RESPONSE {
    int32_t result{}, state{}, round{}, playersSeconds{};
    std::vector<CrossLeiTaiPlayerInfoClient> players;
    MESSAGE(5000318)
};

// Brings the complete player list along with state, round and time, in the layout of the entry
// answer without its result.
struct STRUCT_NS_ROLE_LEITAI_SIHAI_PUSH_FIGHT_RESULT {
    int32_t state{}, round{}, playersSeconds{};
    std::vector<CrossLeiTaiPlayerInfoClient> players;
    MESSAGE(5000319)
};

struct STRUCT_NCS_ROLE_LEITAI_ENTER_BAHUANG_LEITAI_REQUEST { int32_t value1{}; MESSAGE(5000330) };

struct STRUCT_NCS_ROLE_LEITAI_ENTER_BAHUANG_LEITAI_RESPONSE {
    // The ownTeamId is matched against the teamId of the entries in teams to find the player's own
    // team.
    int32_t value1{}, result{}, state{}, teamsSeconds{}, ownTeamId{};
    bool canManage{};    // the own team
    std::vector<CrossLeiTaiTeamInfoClient> teams;
    MESSAGE(5000330)
};

// Carries the teams alone. State, remaining time, own team and the right to manage it come only
// with the entry answer, so whoever shows the bracket has to keep them when this arrives.
struct STRUCT_NS_ROLE_LEITAI_BAHUANG_PUSH_FIGHT_RESULT { std::vector<CrossLeiTaiTeamInfoClient> teams; MESSAGE(5000331) };

// Line-ups and the management of the own team.
struct STRUCT_NCS_ROLE_LEITAI_LOOK_SELF_LINEUP_REQUEST { int32_t value1{}; MESSAGE(5000332) };

// The line-up fields, from name to formationId, are filled only when result is 0.
struct STRUCT_NCS_ROLE_LEITAI_LOOK_SELF_LINEUP_RESPONSE {
    int32_t value1{}, result{}, value2{};
    std::string name;
    int32_t power{};
    std::vector<PVP_LIST_INFO_HERO_INFO> heroes;
    int32_t formationId{};
    MESSAGE(5000332)
};

struct STRUCT_NCS_ROLE_LEITAI_LOOK_ROLE_LINEUP_REQUEST { int32_t roleId{}; MESSAGE(5000333) };

struct STRUCT_NCS_ROLE_LEITAI_LOOK_ROLE_LINEUP_RESPONSE {
    int32_t value1{}, result{}, value2{};
    std::string name;
    int32_t power{};
    std::vector<PVP_LIST_INFO_HERO_INFO> heroes;
    int32_t formationId{};
    MESSAGE(5000333)
};

// Both ids are plain 32-bit numbers and the compiler accepts them in either order: the asking role
// comes first, the team second.
struct STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_LINEUP_REQUEST { int32_t ownRoleId{}, teamId{}; MESSAGE(5000334) };

struct STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_LINEUP_RESPONSE {
    int32_t value1{}, result{};
    std::vector<CrossLeiTaiTeamMemberInfoClient> members;
    MESSAGE(5000334)
};

struct STRUCT_NCS_ROLE_LEITAI_LOOK_MY_TEAM_MEMBER_FIGHT_POS_REQUEST { int32_t value1{}; MESSAGE(5000335) };

struct STRUCT_NCS_ROLE_LEITAI_LOOK_MY_TEAM_MEMBER_FIGHT_POS_RESPONSE {
    int32_t value1{}, result{};
    bool renamed{};                                          // a team can do so once
    std::string teamName;
    // The position in this list has a meaning, so it must not be sorted for display without
    // keeping the original order.
    std::vector<CrossLeiTaiTeamMemberInfoClient> members;    // in the order of their fights, then who fights the decider
    MESSAGE(5000335)
};

struct STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_REQUEST {
    int32_t ownRoleId{};
    // The order is the message: the ids stand in the order in which the members are to fight, as
    // in the list of the answer above.
    std::vector<int32_t> members;    // role ids
    MESSAGE(5000336)
};

struct STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_RESPONSE {
    int32_t value1{}, result{};
    // Filled only on success. After a refusal this list is empty in a fresh record, which does not
    // mean that the team has no members.
    std::vector<CrossLeiTaiTeamMemberInfoClient> members;
    MESSAGE(5000336)
};

struct STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_NAME_REQUEST { int32_t ownRoleId{}; std::string teamName; MESSAGE(5000337) };
// The name is part of the answer only when result is 0, so after a refusal keep the name already
// shown.
struct STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_NAME_RESPONSE { int32_t value1{}, result{}; std::string teamName; MESSAGE(5000337) };

// Fights and bets of the player. Bracket 1 is that of players, 2 that of teams.
struct CrossLeiTaiSiHaiDuiZhanRoleInfoClient {
    int32_t value1{};
    int32_t roleId{};    // 0: nobody
    int32_t level{};
    std::string name;
    int32_t headId{}, value2{};
    bool bet{};
    // Starts at 0, which is also a valid stake. Only bet tells whether the player has placed one.
    int32_t stake{}, supporters{};
    bool won{};
    RECORD
};

// One fight with both sides in it. The preliminary flag belongs to its identity along with the
// round, and both go back to the server when the reward is claimed.
struct CrossLeiTaiSiHaiDuiZhanInfoClient {
    bool preliminary{};
    int32_t round{};
    // Either side can be nobody, with a roleId of 0, so check each of them before showing a name
    // or reading won.
    CrossLeiTaiSiHaiDuiZhanRoleInfoClient first, second;
    bool canTake{};    // the reward
    RECORD
};

struct CrossLeiTaiBaHuangDuiZhanTeamInfoClient {
    int32_t teamId{};
    int32_t serverId{};    // 0: nobody
    std::string serverName, teamName;
    int32_t headId{};
    bool bet{};
    int32_t stake{}, supporters{};
    bool won{};
    RECORD
};

// Has no preliminary flag, unlike the fight of two players. A claim for it still has to fill that
// field of the shared reward request.
struct CrossLeiTaiBaHuangDuiZhanInfoClient {
    int32_t round{};
    CrossLeiTaiBaHuangDuiZhanTeamInfoClient first, second;
    bool canTake{};    // the reward
    RECORD
};

struct STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_REQUEST { int32_t ownRoleId{}; MESSAGE(5000320) };

// Holds the fights of both brackets in two lists, since their sides are of different types. Either
// list may be empty.
struct STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_RESPONSE {
    int32_t value1{}, result{};
    std::vector<CrossLeiTaiSiHaiDuiZhanInfoClient> playerFights;
    std::vector<CrossLeiTaiBaHuangDuiZhanInfoClient> teamFights;
    MESSAGE(5000320)
};

struct STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_REQUEST { int32_t ownRoleId{}; MESSAGE(5000321) };

// Adds the player's own role and team to the two lists, so that the own side can be told from the
// opponent in first and second.
struct STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_RESPONSE {
    int32_t value1{}, result{}, ownRoleId{}, ownTeamId{};
    std::vector<CrossLeiTaiSiHaiDuiZhanInfoClient> playerFights;
    std::vector<CrossLeiTaiBaHuangDuiZhanInfoClient> teamFights;
    MESSAGE(5000321)
};

// A bet reward is named by bracket and round alone, with no fight or opponent in the request.
struct STRUCT_NCS_ROLE_LEITAI_GET_GUESS_REWARD_REQUEST { int32_t bracket{}, round{}; MESSAGE(5000325) };
struct STRUCT_NCS_ROLE_LEITAI_GET_GUESS_REWARD_RESPONSE { int32_t bracket{}, round{}, result{}; MESSAGE(5000325) };

// Names a fight by four values: bracket, preliminary, round and opponent. The answer returns all
// four around its result, so it can be matched to the fight without remembering the request.
struct STRUCT_NCS_ROLE_LEITAI_GET_FIGHT_REWARD_REQUEST {
    int32_t bracket{};
    bool preliminary{};
    int32_t round{}, opponentRoleId{};
    MESSAGE(5000326)
};

struct STRUCT_NCS_ROLE_LEITAI_GET_FIGHT_REWARD_RESPONSE {
    int32_t bracket{};
    bool preliminary{};
    int32_t round{}, result{}, opponentRoleId{};
    MESSAGE(5000326)
};

// Has no bracket field, although targetId can be a role or a team. The answer returns neither
// target nor stake, so the sender has to remember what was bet.
struct STRUCT_NCS_ROLE_LEITAI_GUESS_REQUEST {
    int32_t ownRoleId{};
    int32_t targetId{};    // a role or a team
    int32_t stake{};
    MESSAGE(5000327)
};

struct STRUCT_NCS_ROLE_LEITAI_GUESS_RESPONSE { int32_t value1{}, result{}; MESSAGE(5000327) };

// Replays.
struct STRUCT_LEITAI_FIGHT_DETAILS_ONE_SIDE { int32_t level{}; std::string name; int32_t headId{}, power{}; RECORD };

struct STRUCT_LEITAI_FIGHT_DETAILS {
    // Counted from 0, so position 4 is the fifth duel. The replay request for a team fight takes a
    // position as well.
    int32_t position{};    // 0 to 4
    bool leftWon{};
    STRUCT_LEITAI_FIGHT_DETAILS_ONE_SIDE left, right;
    RECORD
};

// The overview of a team fight: who met whom and how the single duels ended. The moves themselves
// are not in here; a duel's replay is asked for separately, by both team ids and its position.
struct STRUCT_LEITAI_TEAM_FIGHT_INFO {
    int32_t leftTeamId{};
    std::string leftServerName, leftTeamName;
    int32_t rightTeamId{};
    std::string rightServerName, rightTeamName;
    bool value1{};
    std::vector<STRUCT_LEITAI_FIGHT_DETAILS> duels;
    RECORD
};

// Two players are not enough to name a replay, so the round goes with them. A team duel is named
// by two teams and a position instead.
struct STRUCT_NCS_ROLE_LEITAI_SIHAI_WATCH_FIGHT_REQUEST { int32_t leftRoleId{}, rightRoleId{}, round{}; MESSAGE(5000324) };
struct STRUCT_NCS_ROLE_LEITAI_SIHAI_WATCH_FIGHT_RESPONSE { int32_t result{}; PVPFightInfo fight; MESSAGE(5000324) };
struct STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_FIGHT_DETAILS_REQUEST { int32_t leftTeamId{}, rightTeamId{}; MESSAGE(5000328) };

// On a refusal fight is not filled, so its duels are empty and both team ids are 0 in a fresh
// record.
struct STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_FIGHT_DETAILS_RESPONSE {
    int32_t result{};
    STRUCT_LEITAI_TEAM_FIGHT_INFO fight;
    MESSAGE(5000328)
};

struct STRUCT_NCS_ROLE_LEITAI_CROSS_WATCH_FIGHT_REQUEST { int32_t leftTeamId{}, rightTeamId{}, position{}; MESSAGE(5000329) };
struct STRUCT_NCS_ROLE_LEITAI_CROSS_WATCH_FIGHT_RESPONSE { int32_t result{}; PVPFightInfo fight; MESSAGE(5000329) };

// Past champions, and the shop.
struct LeiTaiHistory { std::string name, time; int32_t headId{}; RECORD };
// Has a figure in place of the time and head of a player champion, so the two history lists need
// different handling.
struct LeiTaiCrossHistory { std::string name; int32_t figureId{}; RECORD };

struct STRUCT_NCS_ROLE_LEITAI_HISTORY_REQUEST {
    int32_t ownRoleId{}, bracket{};
    int32_t edition{};    // 0: the newest
    MESSAGE(5000323)
};

// One record for both brackets: champions is for bracket 1, and the two names with members are for
// bracket 2. Read bracket before touching any of them, since the other part stays unfilled.
struct STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE {
    // The request may ask for edition 0, the newest, so take the number to show from this answer
    // and not from the request.
    int32_t value1{}, bracket{}, edition{};
    std::vector<LeiTaiHistory> champions;
    std::string teamName, serverName;
    std::vector<LeiTaiCrossHistory> members;    // the captain first
    MESSAGE(5000323)
};

struct STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_REQUEST { int32_t id{}, count{}; MESSAGE(5000322) };
struct STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_RESPONSE { int32_t result{}, id{}, count{}; MESSAGE(5000322) };

}        // namespace protocol
