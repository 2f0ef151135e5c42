// The championship of several servers. In four areas players qualify, 64 of them fight to the end, and others bet on them.
#pragma once

#include "protocol/arena.h"

namespace protocol {

// Describes either side of a pair, both in the current bet and in the log of old ones.
struct ZhengBaRoleCommonData {
    int32_t zoneId{}, roleId{}, headId{};
    std::string name;
    int32_t level{}, value1{}, headFrameId{};
    RECORD
};

// A player is named by zoneId and roleId together; roleId alone is not enough when several servers
// take part.
struct CrossZhengBaMemberInfoClient {
    int32_t place{};                  // 1 to 64
    int32_t zoneId{};                 // 0: an empty place
    int32_t roleId{};
    std::string name;
    int32_t headId{}, headFrameId{}, wins{};
    // The position is the round, so entries must not be dropped or sorted: {71, 0, 305} has no
    // replay for its second round.
    std::vector<int32_t> fightIds;    // by round, 0: no replay
    bool gaveUp{};
    RECORD
};

// The player's state in one area.
struct CrossZhengBaZhengBaSaiQuInfoClient {
    // The fixed size is the four bytes of area plus one for each of the four flags, 4 + 4 = 8. A
    // new field has to change that number too.
    int32_t area{};
    bool inBracket{}, lineUpChanged{}, value1{}, open{};
    RECORD FIXED(8)
};

// The first two heroes are the pair that fights.
struct CrossZhengBaUpHeroInfoClient {
    int32_t area{};
    // Order carries meaning, as the pair is taken from the front: swapping the second and third
    // entries changes who fights.
    std::vector<int64_t> heroUuids;
    std::vector<PVP_LIST_INFO_HERO_INFO> heroes;
    RECORD
};

// The form that the player sends when joining: ids only, without the hero details that the
// server's line-up carries.
struct CrossZhengBaUpHeroHero { int32_t area{}; std::vector<int64_t> heroUuids; RECORD };

struct CrossZhengBaGuanJunInfoClient {
    // The envelope request sends nothing but this value.
    int32_t area{};    // also names the champion's red envelope
    int32_t zoneId{}, roleId{};
    std::string name, guildName;
    int32_t headId{};
    bool taken{};      // the envelope
    RECORD
};

struct CrossZhengBaChangFightInfoClient {
    int32_t number{};
    int32_t outcome{};    // 0 no opponent, 1 won, 2 lost
    int32_t zoneId{};
    std::string name;
    // Test for greater than 0 before asking for a replay; a test against 0 alone would let
    // negative ids through.
    int32_t fightId{};    // 0 or less: no replay
    RECORD
};

struct CrossZhengBaScoreRank {
    int32_t value1{}, zoneId{}, value2{};
    std::string name;
    int32_t level{}, value3{}, headId{}, score{}, titleId{}, headFrameId{};
    RECORD
};

struct CrossZhengBaFightBriefInfoClient {
    int32_t zoneId{}, power{}, headId{};
    std::string name;
    int32_t value1{}, titleId{}, headFrameId{};
    std::vector<PVP_LIST_INFO_HERO_INFO> heroes;
    RECORD
};

// A bet of the player.
struct GuessLogData {
    // Halving 64 players down to one takes six rounds: 32 are left after round 0, and one after
    // round 5.
    int32_t round{};    // 0 to 5
    ZhengBaRoleCommonData first, second;
    // The bet is won when the two flags are equal. If both are false, the player chose the second
    // and the second won.
    bool firstWon{}, choseFirst{};
    int32_t fightId{};
    RECORD
};

struct STRUCT_NS_ROLE_ZHENGBA_PUSH_TIME_STATUS {
    int32_t step{};    // 2 to 7: qualifying; from 8 on: the 64
    MESSAGE(5000512)
};

struct STRUCT_NS_ROLE_ZHENGBA_REDSIGN { bool canCheck{}, update{}, bet{}; MESSAGE(5000536) };
struct STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_REQUEST { int32_t value1{}; MESSAGE(5000513) };

// After a refusal the lists of a fresh object are empty because they were not walked, so an empty
// champions list means something only when result is 0.
struct STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_RESPONSE {
    int32_t value1{}, result{}, edition{}, step{};
    std::vector<CrossZhengBaUpHeroInfoClient> lineUps;
    std::vector<CrossZhengBaZhengBaSaiQuInfoClient> areas;
    std::vector<CrossZhengBaGuanJunInfoClient> champions;
    MESSAGE(5000513)
};

// Several areas go in one message but get one result, so a refusal does not tell which area caused
// it.
struct STRUCT_NCS_ROLE_ZHENGBA_JOIN_REQUEST { std::vector<CrossZhengBaUpHeroHero> areas; MESSAGE(5000515) };
struct STRUCT_NCS_ROLE_ZHENGBA_JOIN_RESPONSE { int32_t result{}; MESSAGE(5000515) };

// Qualifying.
struct STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_REQUEST { int32_t value1{}, area{}; MESSAGE(5000514) };

struct STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_RESPONSE {
    int32_t value1{}, area{}, result{}, score1{}, score2{};
    // Has a meaning only when result is 0, since a refused reply leaves it at 0 as well.
    int32_t ownRank{};    // 0: none
    std::vector<CrossZhengBaChangFightInfoClient> fights1, fights2;
    MESSAGE(5000514)
};

struct STRUCT_NCS_ROLE_ZHENGBA_GET_FIGHT_REPORT_REQUEST { int32_t value1{}, area{}, number{}; MESSAGE(5000516) };

struct STRUCT_NCS_ROLE_ZHENGBA_GET_FIGHT_REPORT_RESPONSE {
    int32_t value1{}, area{}, number{}, result{};
    CrossZhengBaChangFightInfoClient fight;
    MESSAGE(5000516)
};

struct STRUCT_NCS_ROLE_ZHENGBA_SCORE_RANK_REQUEST { int32_t value1{}, area{}, page{}; MESSAGE(5000517) };

struct STRUCT_NCS_ROLE_ZHENGBA_SCORE_RANK_RESPONSE {
    int32_t value1{}, area{}, page{}, lastPage{};
    std::vector<CrossZhengBaScoreRank> players;
    // Kept apart from players because the player may stand on another page than the one asked for.
    int32_t ownRank{};    // 0: none
    int32_t ownScore{};
    MESSAGE(5000517)
};

// The 64, with the player's bet.
struct STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_REQUEST { int32_t value1{}, area{}; MESSAGE(5000519) };

struct STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_RESPONSE {
    int32_t value1{}, area{}, result{};
    std::vector<CrossZhengBaMemberInfoClient> members;
    // Covers areas by key, while members belongs to the one area that was asked for.
    std::map<int32_t, bool> inBracket;    // by area
    // The area is needed along with the two ids because the bet may lie in another area than the
    // one shown.
    int32_t betArea{}, betZoneId{}, betRoleId{};
    bool lastBetWon{};
    ZhengBaRoleCommonData lastBet;
    // 0 is a real round, so it cannot be used to tell that there was no earlier bet.
    int32_t lastBetRound{};               // 0 to 5
    MESSAGE(5000519)
};

struct STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_REQUEST { int32_t value1{}, fightId{}; MESSAGE(5000520) };

struct STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_RESPONSE {
    int32_t value1{}, fightId{}, result{};
    CrossZhengBaFightBriefInfoClient first, second;
    PVPFightInfo fight;
    MESSAGE(5000520)
};

struct STRUCT_NCS_ROLE_ZHENGBA_GUESS_REQUEST { int32_t value1{}, zoneId{}, roleId{}; MESSAGE(5000522) };
struct STRUCT_NCS_ROLE_ZHENGBA_GUESS_RESPONSE { int32_t value1{}, result{}; MESSAGE(5000522) };
struct STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_REQUEST { int32_t value1{}; MESSAGE(5000586) };

struct STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_RESPONSE {
    int32_t value1{}, area{}, number{};
    ZhengBaRoleCommonData first, second;
    // The counts go with the players by name order: firstBets belongs to first, secondBets to
    // second.
    int32_t firstBets{}, secondBets{};
    std::vector<GuessLogData> log;
    MESSAGE(5000586)
};

// Champions.
struct STRUCT_NCS_ROLE_ZHENGBA_HISTORY_REQUEST {
    int32_t value1{};
    int32_t edition{};    // 0: the newest
    MESSAGE(5000521)
};

struct STRUCT_NCS_ROLE_ZHENGBA_HISTORY_RESPONSE {
    // Comes back beside the champions, so a request for edition 0 can be matched with a reply that
    // names an edition.
    int32_t value1{}, edition{};
    std::vector<CrossZhengBaGuanJunInfoClient> champions;
    MESSAGE(5000521)
};

struct STRUCT_NCS_ROLE_ZHENGBA_GET_ENVELOPE_REQUEST { int32_t area{}; MESSAGE(5000524) };

struct STRUCT_NCS_ROLE_ZHENGBA_GET_ENVELOPE_RESPONSE {
    int32_t area{}, result{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000524)
};

}        // namespace protocol
