// Reports of the war for cities: the duels of a round, their replays, and what guilds and members did.
#pragma once

#include "protocol/fight.h"

namespace protocol {

// Rounds count from 1. The player has at most two fights in each; firstPart names the first.

struct STRUCT_FAMILY_CITY_FIGHT_DETAILS_ONE_SIDE {
    int32_t value1{};
    int32_t roleId{};    // 0: nobody
    int32_t value2{};
    std::string name;
    int32_t figureId{}, power{}, value3{-1};
    RECORD
};

struct STRUCT_FAMILY_CITY_FIGHT_DETAILS {
    int32_t value1{};
    bool sideAWon{};
    // Either fighter may be nobody, with roleId 0, so check both before showing names or figures.
    STRUCT_FAMILY_CITY_FIGHT_DETAILS_ONE_SIDE fighterA, fighterB;
    RECORD
};

struct FamilyCityFightRoundFamilyLogClient { std::string value1, guildName; int32_t atlasId{}; RECORD };

struct FamilyCityFightRoundSelfLogClient {
    int32_t logType{};    // 1 to 4
    int32_t atlasId{};
    // The flags of a pair count only when its hasFirst or hasSecond is true; otherwise they are
    // not walked, and their false is not a reported outcome.
    bool hasFirst{}, firstFlagA{}, firstFlagB{}, hasSecond{}, secondFlagA{}, secondFlagB{};
    RECORD
};

struct FamilyCityFightRoundMemberLogClient {
    std::string name;
    int32_t memberState{}, actionKind{}, atlasId{};
    bool succeeded{};
    int32_t killCount{}, fodderCount{};
    RECORD
};

struct FamilyCityFightRoundLogClient {
    std::vector<FamilyCityFightRoundFamilyLogClient> guildLogs;
    FamilyCityFightRoundSelfLogClient selfLog;
    std::vector<FamilyCityFightRoundMemberLogClient> memberLogs;
    RECORD
};

struct FamilyCityFightCityFightLogClient { int32_t cityId{}; bool isAttack{}, won{}; std::string value1, guildName; RECORD };

struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS {
    // Read sideAWonAll together with this: equal values mean that the player's side won, so false
    // and false is a win for the player too.
    bool selfIsSideA{};
    std::string value1, guildNameA, flagWordA;
    int32_t guildExpA{};
    std::string value2, guildNameB, flagWordB;
    int32_t guildExpB{};
    bool sideAWonAll{};
    std::vector<STRUCT_FAMILY_CITY_FIGHT_DETAILS> duels;
    MESSAGE(10000101)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FIGHT_CAMERA_REQUEST { int32_t cityId{}, round{}; bool firstPart{}; MESSAGE(10000102) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FIGHT_CAMERA_RESPONSE {
    int32_t cityId{}, round{};
    bool firstPart{};
    int32_t result{};
    // Reuses the type of the push, so code that shows a pushed fight can take this one as well.
    // After a failure it is not walked, and its false flags in a fresh response are no outcome.
    STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS fight;
    MESSAGE(10000102)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_WATCh_FIGHT_REQUEST {
    int32_t cityId{}, round{};
    bool firstPart{};
    // Picks one duel of a fight, so city, round and part have to be those of the fight whose duels
    // are being shown.
    int32_t duelIndex{};
    MESSAGE(10000103)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_WATCh_FIGHT_RESPONSE { int32_t result{}; PVPFightInfo fight; MESSAGE(10000103) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_REQUEST { int32_t cityId{}, round{}; MESSAGE(10000104) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_RESPONSE {
    // roundCount is walked even when result is not 0, so the number of rounds is known although
    // the log is left out.
    int32_t cityId{}, round{}, roundCount{}, result{};
    FamilyCityFightRoundLogClient roundLog;
    MESSAGE(10000104)
};

struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_RESULT { int32_t cityId{}; bool won{}; MESSAGE(10000107) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FAMILY_CITY_LOG_REQUEST { MESSAGE(10000108) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FAMILY_CITY_LOG_RESPONSE {
    int32_t result{};
    // The key is separate from the cityId inside an entry, and nothing here ties the two together;
    // take the city from the entry.
    std::map<int32_t, FamilyCityFightCityFightLogClient> logs;
    MESSAGE(10000108)
};

}        // namespace protocol
