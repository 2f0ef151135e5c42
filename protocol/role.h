// Single values of the player that change between two role syncs, and what the player sets: role skills, support, formation.
#pragma once

#include "protocol/record.h"

namespace protocol {

// The client sends it to equip a role skill: kind 14, 15 or 16 with the skill's id.
struct STRUCT_NS_ROLE_VALUE {
    uint8_t kind{};    // ROLE_ATTR_VALUES
    int32_t value{};
    MESSAGE(5000021)
};

struct STRUCT_NCS_ROLE_DAILY_DATA_UPDATE_UPDATE_DATA { int32_t value{}; MESSAGE(5000121) };

// Kept by the server for the client: for example that a screen was seen.
struct STRUCT_NCS_ROLE_ROLE_RECORD_DATA { int32_t kind{}, value{}; MESSAGE(5000461) };
struct STRUCT_NC_ROLE_JINGFEN_ROOKIESTEP { int32_t step{}; MESSAGE(5000473) };

struct STRUCT_NCS_ROLE_ROLE_ACTIVITY_ADVERTISING {
    int32_t state{};    // of the banner
    MESSAGE(5000465)
};

struct STRUCT_NS_UPDATE_LOTTERY_INFO { std::map<int32_t, int32_t> values; MESSAGE(5000583) };

// Red dots of the tournament.
struct STRUCT_NS_ROLE_PUSH_LEITAI_INFO { bool value1{}, value2{}, bets{}, fights{}, value3{}; MESSAGE(5000314) };

struct STRUCT_NCS_ROLE_PVE_SKILL_STAR_REQUEST { uint16_t chapter{}; MESSAGE(5000040) };

struct STRUCT_NCS_ROLE_PVE_SKILL_STAR_RESPONSE {
    uint8_t result{};
    uint16_t chapter{};
    uint8_t star{};    // the one just lit, from 0
    MESSAGE(5000040)
};

struct STRUCT_NCS_ROLE_SET_RELATION_REQUEST {
    int64_t heroUuid{};
    int32_t position{};    // 0: take the hero out
    MESSAGE(5000142)
};

struct STRUCT_NCS_ROLE_SET_RELATION_RESPONSE { int32_t result{}; MESSAGE(5000142) };
struct STRUCT_NCS_ROLE_SET_FORMATION_REQUEST { int32_t formationId{}; MESSAGE(5000143) };
struct STRUCT_NCS_ROLE_SET_FORMATION_RESPONSE { bool success{}; MESSAGE(5000143) };

struct STRUCT_ROLE__HERO_TUPO_REQ { int64_t heroUuid{}; std::vector<int64_t> materials; RECORD };
struct STRUCT_ROLE__HERO_TUPO_RES { int32_t result{}; MESSAGE(5000256) };
struct STRUCT_NCS_ROLE_ADD_NEW_HEROS { std::vector<int64_t> heroUuids; MESSAGE(5000445) };

struct STRUCT_NCS_ROLE_HAVENT_HEROS {
    std::vector<int32_t> heroIds;    // ever owned
    MESSAGE(5000472)
};

struct STRUCT_NCS_SWITCH_QIANZHI_HERO {
    int64_t heroUuid{};
    int32_t heroId{};    // of the variant
    MESSAGE(5000397)
};

struct STRUCT_NSC_SWITCH_QIANZHI_HERO { bool success{}; int64_t heroUuid{}; int32_t heroId{}; MESSAGE(5000397) };
struct STRUCT_NCS_ROLE_ROLE_CAIQUAN_BUY_HERO { int32_t value1{}; RECORD };

// The divine artifacts.
struct STRUCT_NCS_ROLE_ROLE_SHENQI_DATA {
    std::vector<int32_t> ids;    // those owned
    int32_t equippedId{}, value1{}, level{}, refineLevel{};
    MESSAGE(5000466)
};

struct STRUCT_NCS_ROLE_ROLE_SHENQI_EQUIP { int32_t id{}; MESSAGE(5000467) };
struct STRUCT_NCS_ROLE_ROLE_SHENQI_LEVELUP { MESSAGE(5000468) };
struct STRUCT_NCS_ROLE_ROLE_SHENQI_LEVELUP_RTN { int32_t level{}; MESSAGE(5000468) };
struct STRUCT_NCS_ROLE_ROLE_SHENQI_JINGLIAN { MESSAGE(5000469) };
struct STRUCT_NCS_ROLE_ROLE_SHENQI_JINGLIAN_RTN { int32_t refineLevel{}; MESSAGE(5000469) };
struct STRUCT_NCS_ROLE_ROLE_SHENQI_ADD { int32_t id{}; MESSAGE(5000470) };

}        // namespace protocol
