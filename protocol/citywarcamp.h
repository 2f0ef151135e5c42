// The war for cities away from its fights: military office, resources, generals, armoury, shop, tasks, bandits, governors.
#pragma once

#include "protocol/citywar.h"
#include "protocol/fight.h"
#include "protocol/reward.h"

namespace protocol {

struct CFamilyJunjiChuCityInfo {
    int32_t cityId{};
    int32_t fightSide{};      // 0: no fight
    // Filled only when fightSide is 1; for another side a fresh record keeps 0, which then does
    // not mean that nobody came.
    int32_t peopleCount{};
    std::string value1;
    std::string guildName;    // the other one
    int32_t fightResult{};    // 0: not decided
    RECORD
};

struct STRUCT_FAMILY_CITY_FIGHT_ONE_ROLE {
    int32_t roleId{}, level{};
    std::string name;
    int32_t headId{}, headFrameId{}, power{}, post{}, contribution{}, totalContribution{};
    // The starting value 0 is not below 0, so a fresh record does not read as having no garrison;
    // the negative mark has to be set by whoever fills it.
    int32_t garrisonCityId{};    // below 0: none
    std::vector<int32_t> value1;
    int32_t warTitleId{}, value2{};
    RECORD
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_REQUEST { MESSAGE(10000072) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_RESPONSE {
    int32_t result{}, phase{};
    std::vector<CFamilyJunjiChuCityInfo> cities;
    CFamilyJunjiChuCityInfo targetCity;
    // signedUpCityId is filled only by a successful answer in phases 5 to 14; otherwise a fresh
    // response keeps -1. rank does not depend on the phase.
    int32_t signedUpCityId{-1}, rank{-1};
    // Starts at 1, not 0, so a failed answer shows one city rather than none; check result before
    // use.
    int32_t cityCount{1};    // out of 8
    int32_t attack{1};
    MESSAGE(10000072)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_OUTPUT_DETAILS_REQUEST { MESSAGE(10000077) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_OUTPUT_DETAILS_RESPONSE {
    // The outputs ending in A have no fodder and those ending in B do, so adding the two groups up
    // by resource needs a separate case for fodder.
    int32_t result{}, value1{}, woodOutputA{}, ironOutputA{}, stoneOutputA{}, woodOutputB{}, ironOutputB{}, stoneOutputB{};
    int32_t fodderOutputB{}, woodBonus{}, ironBonus{}, stoneBonus{};
    // A stored 20 stands for 20 percent. Multiply before dividing by 100, because 20 / 100 in
    // int32_t gives 0 and would lose the bonus.
    int32_t fodderBonus{};    // in percent, all four
    MESSAGE(10000077)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_REQUEST { MESSAGE(10000081) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_RESPONSE {
    int32_t result{};
    std::vector<STRUCT_FAMILY_CITY_FIGHT_ONE_ROLE> members;
    MESSAGE(10000081)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_TAISHOU_REQUEST { int32_t cityId{}, roleId{}; MESSAGE(10000109) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_TAISHOU_RESPONSE { int32_t result{}; MESSAGE(10000109) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_PK_TAISHOU_REQUEST { int32_t cityId{}; MESSAGE(10000110) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_PK_TAISHOU_RESPONSE {
    int32_t result{};
    // Fight, rewards and resources arrive together and only with result 0; after a failure a fresh
    // response has two empty lists and no fight to show.
    PVPFightInfo fight;
    std::vector<RewardItem> rewards;
    std::map<int32_t, int32_t> resources;
    MESSAGE(10000110)
};

// Siege engines.
struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_WEAPONHOUSE_REQUEST { MESSAGE(10000082) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_WEAPONHOUSE_RESPONSE {
    int32_t result{};
    std::map<int32_t, int32_t> machineCounts;
    int32_t builtCount{}, value1{};
    MESSAGE(10000082)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_REQUEST { int32_t machineId{}, count{}; MESSAGE(10000083) };
// Repeats machine and count on success, so the receiver need not keep the request; on failure both
// stay 0 in a fresh response.
struct STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_RESPONSE { int32_t result{}, machineId{}, count{}; MESSAGE(10000083) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_WEAPON_REQUEST { int32_t machineId{}, count{}; MESSAGE(10000084) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_WEAPON_RESPONSE { int32_t result{}, machineId{}, count{}; MESSAGE(10000084) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_CARRY_WEAPON_REQUEST { int32_t machineId{}; MESSAGE(10000085) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_CARRY_WEAPON_RESPONSE { int32_t result{}, machineId{}; MESSAGE(10000085) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_ADD_CARRY_LIANGCAO_REQUEST { int32_t count{}; MESSAGE(10000089) };
// Read carried as the answer's own number, and do not assume that it equals the count that was
// sent.
struct STRUCT_NCS_FAMILY_CITY_FIGHT_ADD_CARRY_LIANGCAO_RESPONSE { int32_t result{}, carried{}; MESSAGE(10000089) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CHANGE_SOLIDER_REQUEST { int32_t value1{}; RECORD };
// Tagged RECORD like its request, so neither definition ties the pair to a message number the way
// MESSAGE does for its neighbours.
struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CHANGE_SOLIDER_RESPONSE { int32_t result{}, value1{}; RECORD };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MALL_DATA_REQUEST { MESSAGE(10000078) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MALL_DATA_RESPONSE {
    int32_t result{};
    // Counts per row, not the rows themselves: what a row offers or costs is not part of this
    // answer.
    std::map<int32_t, int32_t> exchanges;    // times by row
    MESSAGE(10000078)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_REQUEST { int32_t id{}, count{}; MESSAGE(10000079) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_RESPONSE { int32_t result{}, id{}, count{}; MESSAGE(10000079) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_REQUEST { MESSAGE(10000076) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_RESPONSE {
    int32_t result{};
    std::vector<RewardItem> rewards;
    MESSAGE(10000076)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TASK_AWARD_REQUEST { int32_t taskId{}; MESSAGE(10000112) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TASK_AWARD_RESPONSE { int32_t result{}, taskId{}; MESSAGE(10000112) };
// Uses the task record of the summary, so these entries can be matched by taskId with the ones
// already held.
struct STRUCT_NS_FAMILY_CITY_FIGHT_SEND_TASK_FINISH_STATE { std::vector<CFamilyCityFightTask> tasks; MESSAGE(10000114) };
// The summary response has a bandits count as well, so a stored count has two sources.
struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TASK_STATUS { int32_t bandits{}; MESSAGE(10000113) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_WIPEOUT_LIUKOU_REQUEST { MESSAGE(10000111) };

struct STRUCT_NCS_FAMILY_CITY_FIGHT_WIPEOUT_LIUKOU_RESPONSE {
    int32_t result{};
    std::vector<RewardItem> rewards;
    std::map<int32_t, int32_t> resources;
    MESSAGE(10000111)
};

struct STRUCT_NCS_FAMILY_CITY_FIGHT_MODIFY_LINEUP_REQUEST { MESSAGE(10000105) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_MODIFY_LINEUP_RESPONSE { int32_t result{}; MESSAGE(10000105) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_UPLOAD_LINEUP_TO_CENTER_REQUEST { MESSAGE(10000122) };
struct STRUCT_NCS_FAMILY_CITY_FIGHT_UPLOAD_LINEUP_TO_CENTER_RESPONSE { int32_t result{}; MESSAGE(10000122) };

}        // namespace protocol
