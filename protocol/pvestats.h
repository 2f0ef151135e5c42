// What a battle against computer enemies tells the server about itself, beside its result. The skills A, B and C are the lord's.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct PveWalkItem { int32_t npcId{}, buffId{}; float stepSeconds{}, stepDistance{}, actionSpeed{}; RECORD FIXED(20) };

struct PveStaticDataInfo { int32_t skillIds[3]{}; float values1[3]{}, values2[3]{}; RECORD FIXED(36) };

struct PveTowerAttackItem {
    int32_t slot{};
    int32_t hitNpcId{};    // who took the biggest hit
    int32_t hit{}, hitSkillId{};
    double attackInterval{}, skillInterval{};
    float attackDistance{};
    RECORD FIXED(36)
};

struct PveSampling {
    std::vector<PveTowerAttackItem> towers;
    std::vector<PveStaticDataInfo> skills;
    std::vector<PveWalkItem> walks;
    std::map<int32_t, int32_t> kills;    // by NPC
    std::map<int32_t, int32_t> escapes;
    int32_t castIntervals[3]{};          // the shortest, in seconds; 255: none
    RECORD
};

// Enemies of kind 3 are counted apart from the others.
struct STRUCT_NC_ROLE_PVE_ROUND_END_CHECK {
    PveSampling sampling;
    int32_t damage{};
    int32_t health{};    // of all enemies
    int32_t escapedHealth{}, damage3{}, value3{}, escapedHealth3{}, granaryFull{}, granaryLeft{};
    int32_t energy{};    // with which the skill bar began
    int32_t casts[3]{}, warBook{};
    RECORD
};

struct STRUCT_NC_ROLE_SEC_ROUND_START_FLOW {
    uint32_t value1{};
    std::string value2;
    int32_t value3[4]{};
    std::string value4;
    int32_t value5[40]{};
    RECORD
};

struct STRUCT_NC_ROLE_SEC_ROUND_END_FLOW {
    uint32_t startTime{};
    std::string endTime, clientVersion;
    int32_t figures[72]{};
    std::string unit;
    int32_t enemyFigures[42]{};
    PveSampling sampling;
    RECORD
};

}        // namespace protocol
