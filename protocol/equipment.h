// Equipment: strengthening, transforming, composing, suits, the two ways to forge, refining, and its soul.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct STRUCT_NCS_ROLE_EQUIP_LV_UP_REQUEST { int64_t equipUuid{}; MESSAGE(5000023) };
struct STRUCT_NCS_ROLE_EQUIP_LV_UP_RESPONSE { int64_t equipUuid{}; uint8_t result{}; int32_t value1{}; MESSAGE(5000023) };
struct STRUCT_NC_ROLE_EQUIP_AUTO_LV_UP { int64_t equipUuid{}; MESSAGE(5000024) };
struct STRUCT_NS_ROLE_EQUIP_AUTO_LV_UP { int64_t equipUuid{}; uint8_t result{}; MESSAGE(5000024) };
struct STRUCT_NC_ROLE_EQUIP_QUICK_STRENGTH { int64_t heroUuid{}; MESSAGE(5000077) };
struct STRUCT_NS_ROLE_EQUIP_QUICK_STRENGTH { uint8_t result{}; std::vector<int64_t> equipUuids; MESSAGE(5000077) };
struct STRUCT_NCS_ROLE_EQUIP_TRANSFORM_REQUEST { int64_t equipUuid{}; MESSAGE(5000027) };
struct STRUCT_NCS_ROLE_EQUIP_TRANSFORM_RESPONSE { int64_t equipUuid{}; uint8_t result{}; int32_t value1{}; MESSAGE(5000027) };
struct STRUCT_NCS_ROLE_EQUIP_HECHENG { std::vector<int64_t> equipUuids; MESSAGE(5000493) };

struct STRUCT_NCS_ROLE_EQUIP_HECHENG_RTN {
    int32_t result{};
    std::vector<int64_t> value1, value2;
    std::vector<RewardItem> rewards;
    MESSAGE(5000493)
};

struct STRUCT_NCS_ROLE_SUIT_MAKE_REQUEST {
    int32_t itemId{};
    int64_t equipUuid{};    // spent on it; 0: none
    MESSAGE(5000110)
};

struct STRUCT_NCS_ROLE_SUIT_MAKE_RESPONSE { int32_t result{}; bool success{}; MESSAGE(5000110) };
struct SuitPromotionUseData { int64_t uuid{}; int32_t count{}; RECORD FIXED(12) };

struct STRUCT_NCS_ROLE_SUIT_PROMOTE_REQUEST {
    int64_t equipUuid{};
    std::vector<SuitPromotionUseData> materials;
    MESSAGE(5000151)
};

struct STRUCT_NCS_ROLE_SUIT_PROMOTE_RESPONSE { int32_t result{}, value1{}, value2{}; MESSAGE(5000151) };

// Forging. The answer comes under its own id, with 8 for success.
struct STRUCT_NS_ROLE_STAR_DUANZAO { int64_t equipUuid{}; MESSAGE(5000225) };
struct STRUCT_NC_DUANZAO_RESULT { int32_t result{}; int64_t equipUuid{}; MESSAGE(5000226) };

// Red forging: 0 is success.
struct STRUCT_NCS_ROLE_STAR_ZHUZAO { int64_t equipUuid{}; MESSAGE(5000355) };
struct STRUCT_NCS_ROLE_STAR_ZHUZAO_RESULT { int32_t result{}; int64_t equipUuid{}; MESSAGE(5000355) };

struct STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN {
    int64_t equipUuid{};
    std::map<int64_t, uint32_t> materials;    // counts by uuid
    MESSAGE(5000356)
};

struct STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN_RESULT { int32_t result{}; MESSAGE(5000356) };
struct STRUCT_NCS_ROLE_LIANHUA_REQUEST { std::vector<int64_t> itemUuids; RECORD };
struct STRUCT_NCS_ROLE_LIANHUA_RESPONSE { bool success{}; int32_t value1{}; std::vector<RewardItem> rewards; RECORD };

// The soul has four kinds, which open in turn. Each has two parts, A and B.
struct STRCUT_EQUIPMENTSOUL_INFO {
    uint8_t levelA{}, maxLevelA{}, levelB{}, maxLevelB{}, needA{}, progressA{}, needB{}, progressB{};
    uint8_t attributeA{};    // the picture of what A adds
    int32_t valueA{}, nextValueA{};
    uint8_t attributeB{};
    int32_t valueB{}, nextValueB{};
    RECORD FIXED(26)
};

struct STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT { int32_t result{}; STRCUT_EQUIPMENTSOUL_INFO souls[4]{}; MESSAGE(5000208) };

struct STRUCT_NCS_ROLE_EQUIPSOUL_OPENUI {
    bool open[4]{};    // by kind
    MESSAGE(5000210)
};

// Opens a kind. The client sends only its number.
struct STRUCT_NCS_ROLE_EQUIPSOUL_OPENTIPS { int32_t kind{-1}, result{-1}; bool open[4]{}; MESSAGE(5000211) };

struct STRUCT_NCS_ROLE_EQUIPSOUL_CHANGE {
    uint8_t position{};    // kind x 2 + part
    uint8_t oldLevel{}, newLevel{};
    MESSAGE(5000209)
};

}        // namespace protocol
