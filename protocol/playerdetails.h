// Another player with heroes and equipment, as the panels about other players show them.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct Ranklist_Horse_Details { int32_t value1{}, value2{}; RECORD FIXED(8) };

struct Ranklist_Equip_Details {
    int32_t itemId{};    // 0: an empty slot
    int32_t level{}, starExp{};
    RECORD FIXED(12)
};

struct Ranklist_Treasure_Details {
    int32_t itemId{};    // 0 or less: none
    int32_t strengthLevel{}, refineLevel{}, buffId{};
    RECORD FIXED(16)
};

struct Ranklist_ShenBing_Details {
    int32_t itemId{};    // 0 or less: none
    int32_t jueXingLevel{}, starLevel{}, forgingLevel{};
    RECORD FIXED(16)
};

struct Ranklist_Hero_Details {
    int32_t heroId{};
    int32_t starId{};                              // a row of the hero stars
    int32_t level{}, power{};
    int32_t jueXingLevel{1};                       // awakening
    int32_t flyUpClass{};                          // 0 or less: none
    std::vector<Ranklist_Equip_Details> equips;    // the four slots in order
    Ranklist_Treasure_Details treasure;
    Ranklist_ShenBing_Details shenBing;
    std::vector<int32_t> runes;                    // item ids
    std::vector<int32_t> variants;                 // hero ids of those unlocked
    RECORD
};

struct Ranklist_Role_Details {
    int32_t roleId{}, level{}, power{};
    std::string name;
    int32_t titleId{}, headFrameId{}, vipLevel{};
    std::string guildName;
    int32_t headId{};
    std::vector<Ranklist_Hero_Details> heroes;
    std::vector<Ranklist_Horse_Details> horses;
    RECORD
};

struct STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_REQUEST { int32_t roleId{}; RECORD };

struct STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_RESPONSE {
    bool success{};
    Ranklist_Role_Details details;    // there in any case
    RECORD
};

struct STRUCT_NCS_ROLE_ROLE_DETAILS_REQUEST { int32_t roleId{}; MESSAGE(5000460) };
struct STRUCT_NCS_ROLE_ROLE_DETAILS_RESPONSE { bool success{}; Ranklist_Role_Details details; MESSAGE(5000460) };

}        // namespace protocol
