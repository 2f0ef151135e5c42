// The hero story: bosses of the day, fought on the server.
#pragma once

#include "protocol/fight.h"

namespace protocol {

struct ClientHeroStoryZhangData {
    int32_t bossId{};
    int32_t fights{};    // today
    int32_t level{};     // from 0
    int32_t damage{};    // at this level
    int32_t inspires{}, players{};
    bool done{};
    // The 25 is the sum of the walked fields, six int32_t of 4 bytes and one bool of 1. It is not
    // sizeof, which padding usually raises to 28, and a new field changes the sum.
    RECORD FIXED(25)
};

// The vector varies in length, so this record has no FIXED size.
struct ClientHeroStoryCityData { bool value1{}; int32_t value2{}; std::vector<int32_t> value3; RECORD };

struct STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_REQUEST { MESSAGE(5000258) };

// A change to these fields also changes the three messages that embed this struct.
struct STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE {
    int32_t fightsBought{};    // today
    // Each value has a bossId of its own besides the map key.
    std::map<int32_t, ClientHeroStoryZhangData> bosses;
    MESSAGE(5000258)
};

struct STRUCT_NS_ROLE_REDSYGN_DATA { STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE info; MESSAGE(5000535) };
struct STRUCT_NCS_ROLE_HEROSTORY_BOSSINFO { ClientHeroStoryZhangData boss; MESSAGE(5000496) };
struct STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_REQUEST { int32_t bossId{}; MESSAGE(5000259) };

// Request and response share the number 5000259, so the number alone does not tell which of the
// two structs to use.
struct STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_RESPONSE {
    int32_t result{}, value1{};
    PVPFightInfo fight;
    std::vector<RewardItem> rewards;
    MESSAGE(5000259)
};

// An unfilled bossId is -1 here but 0 in the start request, so the two defaults cannot be tested
// in the same way.
struct STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RESET_REQUEST { int32_t bossId{-1}; MESSAGE(5000260) };

struct STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RESET_RESPONSE {
    int32_t result{};
    STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE info;
    MESSAGE(5000260)
};

struct STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RELIVE_REQUEST { int32_t value1{-1}, value2{-1}; MESSAGE(5000261) };

struct STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RELIVE_RESPONSE {
    int32_t result{};
    STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE info;
    MESSAGE(5000261)
};

// This request and its response are declared with RECORD and not MESSAGE, so they have no message
// number here.
struct STRUCT_NCS_ROLE_HEROSTORY_FIGHT_USE_BUFF_REQUEST { int32_t value1{-1}, value2{-1}, value3{-1}; RECORD };
struct STRUCT_NCS_NCS_ROLE_HEROSTORY_FIGHT_USE_BUFF_RESPONSE { int32_t result{}, value1{}, value2{}, value3{}, value4{}; RECORD };
struct STRUCT_NCS_ROLE_HEROSTORY_INSPIRE { int32_t bossId{}; MESSAGE(5000495) };
// The result comes second, after value1, while most answers here put it first. The walk keeps the
// same order.
struct STRUCT_NCS_ROLE_HEROSTORY_INSPIRE_RTN { int32_t value1{}, result{}; MESSAGE(5000495) };
struct STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE { int32_t bossId{}; MESSAGE(5000497) };
struct STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE_RTN { int32_t value1{}, result{}; MESSAGE(5000497) };

struct HeroStoryRoleRank {
    int32_t value1{}, headId{}, level{};
    std::string name, value2;
    int32_t damage{}, power{}, titleId{}, headFrameId{};
    RECORD
};

struct STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_REQUEST { int32_t bossId{-1}, page{}; MESSAGE(5000263) };

// Check result before the other fields. After a refusal they still hold their defaults, and an
// empty players or an ownRank of 0 then says nothing about the list.
struct STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_RESPONSE {
    int32_t result{}, bossId{}, page{}, lastPage{};
    std::vector<HeroStoryRoleRank> players;
    // Since 0 stands for none, a real rank cannot be 0 here, unlike the leaderboard entries, whose
    // ranks count from 0.
    int32_t ownRank{};    // 0: none
    int32_t ownDamage{};
    MESSAGE(5000263)
};

struct STRUCT_NCS_ROLE_HEROSTORY_GET_LIST_REQUEST { RECORD };

struct STRUCT_NCS_ROLE_HEROSTORY_GET_LIST_RESPONSE {
    int32_t value1{};
    std::vector<int32_t> value2, value3, value4;
    int32_t value5{}, value6{};
    std::vector<int32_t> value7;
    int32_t value8{}, value9{};
    RECORD
};

}        // namespace protocol
