// The defence map of a city in the war for cities: its strongholds, who stands there, building, moving and the live battle.
#pragma once

#include "protocol/record.h"

namespace protocol {

// A stronghold ("atlas") is known by its place in the city's list, counted from 1. Members stand on places counted from 0.

struct CFamilyCityFightCityAtlasRoleInfo {
    int32_t roleId{};    // 0: an empty place
    std::string name;
    int32_t headId{}, figureId{}, power{}, level{}, post{-1};
    RECORD
};

struct CFamilyCityFightCityAtlasInfo {
    int32_t atlasId{};
    int32_t type{};     // of its building; 0: none
    // roleCount is stored beside the lists and is not computed from them; code that changes a list
    // has to set it too if the two are to agree.
    int32_t level{}, roleCount{};
    // Not ownership by itself: the same value means a different holder to players of different
    // sides, so compare it with side from the city response.
    bool sideFlag{};    // tells with the player's side whose it is
    std::vector<CFamilyCityFightCityAtlasRoleInfo> roleList, roleList2;
    RECORD
};

struct CityFightAtlasMoveInfo { int32_t fromAtlasId{}, toAtlasId{}; RECORD FIXED(8) };
struct AtlasBuildingStatus { int32_t type{}, level{}; RECORD FIXED(8) };

struct CityFightRolePlaceData {
    // Two ways of counting meet here: atlasId 1 with placeIndex 0 is the first place of the first
    // stronghold, which is atlases[0] in the city response.
    int32_t roleId{}, cityId{}, atlasId{}, placeIndex{};
    // Not walked when roleId above is 0, so test that outer roleId before showing these details.
    CFamilyCityFightCityAtlasRoleInfo roleInfo;
    RECORD
};

struct stFamilyCityFightBattleFieldInfo {
    int32_t cityId{};
    bool peaceFlag{};
    std::string guildName;
    CFamilyCityFightCityAtlasInfo atlas;
    RECORD
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_REQUEST { int32_t cityId{}; MESSAGE(10000074) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE {
    int32_t result{}, phase{}, secondsLeft{}, cityId{};
    int32_t atlasId{};    // the player's
    int32_t side{};
    std::string value1, guildNameA, flagWordA;
    int32_t guildExpA{};
    std::string value2, guildNameB, flagWordB;
    int32_t guildExpB{};
    std::vector<CFamilyCityFightCityAtlasInfo> atlases;
    // Two phase windows share this line: buildSecondsLeft is filled in phase 4, the others in 7 to
    // 14. Outside its window a field of a fresh response stays 0, which is then not a reported
    // value.
    int32_t buildSecondsLeft{}, carriedLiangcao{}, carriedMachine{}, value3{};
    std::map<int32_t, int32_t> machineCounts;
    int32_t round{}, logFromFirstRound{}, waitingRelive{}, moveTargetId{};
    std::vector<CityFightAtlasMoveInfo> moves;
    // Filled by this response in phase 12 alone, so an empty list in another phase says nothing
    // about fights. A separate push can bring such a list too.
    std::vector<int32_t> fightAtlasIds;
    MESSAGE(10000074)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_REQUEST {
    int32_t cityId{}, atlasId{};
    int32_t askType{};    // 0 its screen, 1 the list of the main city, 2 the battle map
    MESSAGE(10000075)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_RESPONSE {
    int32_t result{}, askType{};
    std::vector<int32_t> value1;
    CFamilyCityFightCityAtlasInfo atlas;
    MESSAGE(10000075)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_START_REQUEST { int32_t cityId{}; MESSAGE(10000090) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_START_RESPONSE {
    // Walked whatever the result is, so check result before starting a countdown from it.
    int32_t result{}, buildSecondsLeft{};
    std::string value1;
    MESSAGE(10000090)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_REQUEST {
    int32_t cityId{}, atlasId{};
    AtlasBuildingStatus status;
    MESSAGE(10000091)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_RESPONSE { int32_t result{}; AtlasBuildingStatus status; MESSAGE(10000091) };
// Names no type or level: the building that comes out of it is told by the status in the answer.
struct STRUCT_NCS_FAMILY_CITY_FIGHT_UPGRADE_ATLAS_REQUEST { int32_t cityId{}, atlasId{}; MESSAGE(10000093) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_UPGRADE_ATLAS_RESPONSE { int32_t result{}; AtlasBuildingStatus status; MESSAGE(10000093) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_ATLAS_REQUEST { int32_t cityId{}, atlasId{}; MESSAGE(10000092) };
// Has only a result, so the caller has to remember which stronghold it asked to clear.
struct STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_ATLAS_RESPONSE { int32_t result{}; MESSAGE(10000092) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_END_REQUEST {
    int32_t cityId{};
    std::map<int32_t, AtlasBuildingStatus> buildings;    // sent empty
    MESSAGE(10000094)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_END_RESPONSE { int32_t result{}; MESSAGE(10000094) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_PLACE_REQUEST { int32_t cityId{}, atlasId{}, placeIndex{}; MESSAGE(10000096) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_PLACE_RESPONSE { int32_t result{}; MESSAGE(10000096) };
// Both ends are full place records with role, city, stronghold and place; an end whose roleId is 0
// goes out without role details.
struct STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_REQUEST { CityFightRolePlaceData from, to; MESSAGE(10000097) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE { int32_t result{}; MESSAGE(10000097) };

// Place B is applied before place A.
struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROLEPLACE_DATA { CityFightRolePlaceData placeA, placeB; MESSAGE(10000098) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_REQUEST {
    int32_t cityId{}, fromAtlasId{}, toAtlasId{};
    MESSAGE(10000099)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_RESPONSE { int32_t result{}; MESSAGE(10000099) };

struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MOVE_TARGET {
    int32_t cityId{}, atlasId{}, moveTargetId{};
    // Each pair has a direction: 2, 5 is a move from stronghold 2 to stronghold 5, and 5, 2 is the
    // way back.
    std::vector<CityFightAtlasMoveInfo> moves;
    MESSAGE(10000100)
};

struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_MOVE { std::string text; int32_t atlasId{}; MESSAGE(10000120) };

struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_OCCUPY_CHANGE_LIST {
    // Holds side flags, not owners. A stronghold that is not listed differs from one listed with
    // false, so look it up with find: operator[] would add a false entry.
    std::map<int32_t, bool> sideFlags;    // by stronghold
    MESSAGE(10000119)
};

struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_ATLAS_LIST { std::vector<int32_t> atlasIds; MESSAGE(10000121) };

struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROUND_RESOURCE_COST {
    int32_t value1{}, round{}, liangcaoCost{}, machineId{}, machineCost{};
    MESSAGE(10000106)
};

struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_RELIVE { bool relived{}; int32_t atlasId{}; MESSAGE(10000118) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_GET_BATTLEFIELD_INFO_REQUEST { MESSAGE(10000115) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_GET_BATTLEFIELD_INFO_RESPONSE {
    int32_t result{};
    std::vector<stFamilyCityFightBattleFieldInfo> battlefields;
    MESSAGE(10000115)
};

}        // namespace protocol
