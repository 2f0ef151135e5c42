// The war of the guilds for cities: its phases, the cities of the map, declarations, sign-ups and ranks.
#pragma once

#include "protocol/record.h"

namespace protocol {

// The phase runs from 0 to 14: 1 to 3 declare war, 4 build, 5 sign up, 6 line up, 7 to 12 fight, 13 reports, 14 over.

struct CFamilyCityFightTaiShou {
    // Holders embed this record by value, so it exists even where nobody governs; in the city
    // info, hasGovernor tells the two cases apart.
    int32_t value1{-1}, roleId{};
    std::string name;
    int32_t headId{}, headFrameId{}, value2{};
    std::vector<int32_t> value3;
    int32_t value4{};
    RECORD
};

struct CFamilyCityFightCityInfo {
    int32_t cityId{}, value1{};
    // Three states, so it cannot be tested as a yes or no: 2 is nonzero too, yet the city belongs
    // to another guild. Compare with 1 for the player's own.
    int32_t ownerState{};    // 0 nobody's, 1 the player's guild, 2 another
    std::string serverName;
    int64_t guildId{};
    int32_t guildExp{};
    std::string guildName, flagWord;
    bool hasGovernor{};
    CFamilyCityFightTaiShou governor;
    RECORD
};

// The 16 matches four int32_t fields of 4 bytes each; adding or dropping a field changes that sum,
// so the number has to follow.
struct CFamilyCityFightTask { int32_t taskId{}, value1{}, progress{}, state{}; RECORD FIXED(16) };

struct CFamilyCityFightRoleDetails {
    int32_t value1{};
    int64_t value2{};
    int32_t level{};
    std::string name;
    int32_t value3{}, power{}, value4{};
    // The update push names a kind in one byte, which widens to this key type unchanged for 0 to
    // 255.
    std::map<int32_t, int32_t> resources;    // by kind
    int32_t garrisonCityId{}, value5{};
    // A fresh record holds 0, not -1, so the mark for no city has to be written by whoever fills
    // the record.
    int32_t declaredCityId{};                // by the guild; -1: none
    RECORD
};

struct CFamilyCityFightApplyFamilyInfo {
    int32_t entryId{};
    std::string serverName;
    int64_t guildId{};    // 0: nobody
    std::string guildName, flagWord;
    int32_t guildExp{}, bid{};
    RECORD
};

struct CityFightFamilyRank {
    int32_t value1{};
    std::string guildName, serverName, flagWord;
    int32_t guildExp{}, activity{}, attack{};
    RECORD
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST { MESSAGE(10000070) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE {
    // phase and secondsLeft also arrive with the time status push and the main city response, so a
    // stored copy of them has more than one source.
    int32_t result{}, phase{}, secondsLeft{}, bandits{};
    CFamilyCityFightRoleDetails roleDetails;
    std::vector<CFamilyCityFightCityInfo> cities;
    std::vector<CFamilyCityFightTask> tasks;
    bool taskTip{}, value1{}, titleAwardTip{};
    MESSAGE(10000070)
};

struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TIME_STATUS { int32_t phase{}, secondsLeft{}, phaseEndTime{}; MESSAGE(10000068) };
struct STRUCT_NS_FAMILY_CITY_FIGHT_RESOURCE_UPDATE { uint8_t kind{}; int32_t amount{}; MESSAGE(10000069) };
struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TAISHOU_INFO { int32_t cityId{}; CFamilyCityFightTaiShou governor; MESSAGE(10000117) };
struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MEMBER_FAMILY_APPLY { int32_t cityId{}; MESSAGE(10000124) };
struct STRUCT_NS_FAMILY_CITY_FIGHT_BE_KICKED_FROM_FAMILY { MESSAGE(10000123) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_REQUEST { MESSAGE(10000071) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_RESPONSE {
    int32_t result{}, phase{}, secondsLeft{}, value1{}, value2{}, animationId{};
    CFamilyCityFightRoleDetails roleDetails;
    MESSAGE(10000071)
};

// Under another id it asks for the ranks, with city 0.
struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST { int32_t cityId{}; RECORD };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_RESPONSE {
    int32_t result{}, post{}, challengesUsed{}, phase{}, cityId{}, ownerState{}, hasOwner{};
    CFamilyCityFightTaiShou governor;
    std::string guildName;
    int64_t guildId{};
    std::string serverName, value1;
    std::vector<CFamilyCityFightApplyFamilyInfo> applicants;    // highest bid first
    int32_t value2{}, value3{};
    CFamilyCityFightApplyFamilyInfo attacker;                   // who won the declaration
    bool declarationWon{};                                      // by the player's guild
    bool signedUp{};
    // Two nonzero values with opposite meanings: testing this as true or false would count a lost
    // fight, 2, as a won one.
    int32_t fightResult{};                                      // 0 none yet, 1 won, 2 lost
    int32_t value4{};
    std::string value5;
    int32_t value6{};
    MESSAGE(10000073)
};

struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA {
    int32_t cityId{};
    // Same entry type as the applicants of the city details, so the pushed list can replace that
    // one without conversion.
    std::vector<CFamilyCityFightApplyFamilyInfo> applicants;
    int32_t rank{};    // of the player's guild, from 1
    int32_t bid{};
    MESSAGE(10000086)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_REQUEST { int32_t cityId{}, amount{}; MESSAGE(10000087) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_RESPONSE { int32_t result{}, value1{}, value2{}; MESSAGE(10000087) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_CANCEL_APPLY_CITY_REQUEST { int32_t cityId{}; MESSAGE(10000088) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_CANCEL_APPLY_CITY_RESPONSE { int32_t result{}, value1{}; MESSAGE(10000088) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST { int32_t cityId{}; MESSAGE(10000095) };
// Repeats the city id, so the answer can be matched with its city without remembering the request.
struct STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_RESPONSE { int32_t result{}, cityId{}; MESSAGE(10000095) };
// Has no fields and no message number of its own, while the response below is tied to 10000080.
struct STRUCT_NCS_FAMILY_CITY_FIGHT_GET_FAMILY_RANK_REQUEST { RECORD };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_GET_FAMILY_RANK_RESPONSE {
    int32_t result{};
    std::vector<CityFightFamilyRank> guilds;
    // Test this before reading own: with -1 that record still exists, and in a fresh response it
    // holds empty strings and zeros.
    int32_t ownRank{-1};    // from 1; -1: none
    CityFightFamilyRank own;
    MESSAGE(10000080)
};

}        // namespace protocol
