// The treasure raid: maps (zhang) of cities with three stages each.
#pragma once

#include "protocol/fight.h"

namespace protocol {

struct ClinetDuoBaoXiaoChengData {
    int32_t opponent{-1};      // -1: none drawn
    bool fought{}, conquered{};
    int32_t buffChoice{-1};    // place in the options
    std::vector<int32_t> buffOptions;
    RECORD
};

struct ClinetDuoBaoChengData { std::map<int32_t, ClinetDuoBaoXiaoChengData> stages; RECORD };

struct ClinetDuoBaoZhangData {
    int32_t refreshCount{};    // of opponents
    std::map<int32_t, ClinetDuoBaoChengData> cities;
    RECORD
};

struct STRUCT_NCS_ROLE_TREASURE_FIGHT_INFO_REQUEST { int32_t zhangId{-1}; MESSAGE(5000152) };

struct STRUCT_NCS_ROLE_TREASURE_FIGHT_INFO_RESPONSE {
    int32_t zhangId{};
    bool canSkip{};
    ClinetDuoBaoZhangData zhang;
    MESSAGE(5000152)
};

struct STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_REQUEST { int32_t zhangId{-1}; MESSAGE(5000157) };
struct STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_RESPONSE { STRUCT_NCS_ROLE_TREASURE_FIGHT_INFO_RESPONSE info; MESSAGE(5000157) };

// Another opponent, a buff, a fight: for one stage, or in a sweep for the first of each city.
struct STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_REQUEST {
    int32_t zhangId{-1}, cityId{-1}, stage{-1};
    bool sweep{};
    MESSAGE(5000153)
};

struct STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_RESPONSE {
    int32_t result{}, value1{}, cityId{}, stage{}, opponent{}, refreshCount{};
    bool sweep{};
    MESSAGE(5000153)
};

struct STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_BUFF_REQUEST {
    int32_t zhangId{-1}, cityId{-1}, stage{-1}, buffChoice{-1};
    bool sweep{};
    std::vector<int32_t> buffChoices;
    MESSAGE(5000154)
};

struct STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_BUFF_RESPONSE {
    int32_t result{}, value1{}, cityId{}, stage{}, buffChoice{};
    bool sweep{};
    std::vector<int32_t> buffChoices;
    MESSAGE(5000154)
};

struct STRUCT_NCS_ROLE_TREASURE_FIGHT_START_REQUEST {
    int32_t zhangId{-1}, cityId{-1}, stage{-1};
    bool sweep{};
    MESSAGE(5000155)
};

struct STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE {
    int32_t result{};
    PVPFightInfo fight;
    int32_t zhangId{}, cityId{}, stage{};
    std::vector<int32_t> buffOptions;
    MESSAGE(5000155)
};

struct STRUCT_NCS_ROLE_TREASURE_FIGHT_START_Saodang_RESPONSE {
    int32_t result{};
    PVPFightInfo fights[3]{};
    int32_t value1{};
    std::vector<int32_t> buffOptions[3]{};    // of the first stage in each city
    MESSAGE(5000156)
};

}        // namespace protocol
