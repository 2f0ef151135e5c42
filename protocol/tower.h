// The tower climb with its five towers, and the strength of the battle towers on which heroes stand.
#pragma once

#include "protocol/fight.h"

namespace protocol {

// How often a battle tower was strengthened: range, cool-down and attack, in two groups.
struct TowerLvInfo { int16_t heroType{}; int32_t levels1[3]{}, levels2[3]{}; RECORD FIXED(26) };

struct RoleTower {
    std::map<int16_t, TowerLvInfo> towers;    // by hero type
    RECORD
};

struct STRUCT_NS_ROLE_TOWER_UPDATE { TowerLvInfo tower; MESSAGE(5000069) };
struct STRUCT_NCS_ROLE_TOWER_LEVELUP_REQUEST { int16_t heroType{}, group{}; MESSAGE(5000068) };
struct STRUCT_NCS_ROLE_TOWER_LEVELUP_RESPONSE { int16_t heroType{}, group{}; bool success{}; MESSAGE(5000068) };

struct STRUCT_NCS_ROLE_TOWER_STRENGTH_REQUEST {
    int16_t heroType{}, group{};
    int16_t kind{};    // 0 range, 1 cool-down, 2 attack
    MESSAGE(5000067)
};

struct STRUCT_NCS_ROLE_TOWER_STRENGTH_RESPONSE { int16_t heroType{}, group{}, kind{}; bool success{}; MESSAGE(5000067) };

// The climb. The message id alone names the tower and what to do there.
struct STRUCT_NCS_ROLE_TOWER_FIGHT_REQUEST { MESSAGE(5000037) };
struct STRUCT_NCS_ROLE_TOWER_FIGHT_RESPONSE { PVPFightInfo fight; uint8_t result{}; bool value1{}; MESSAGE(5000037) };
struct STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_RESPONSE { PVPFightInfo fight; uint8_t result{}; bool value1{}; RECORD };
struct STRUCT_NCS_ROLE_RESET_PVP_TOWER_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_RESET_PVP_TOWER_RESPONSE { uint8_t result{}; RECORD };
struct STRUCT_NCS_ROLE_RESET_PVP_NEW_TOWER_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_RESET_PVP_NEW_TOWER_RESPONSE { uint8_t result{}; RECORD };
struct STRUCT_NCS_ROLE_BUG_PVP_TOWER_RESET_COUNT_REQUEST { MESSAGE(5000039) };
struct STRUCT_NCS_ROLE_BUG_PVP_TOWER_RESET_COUNT_RESPONSE { uint8_t result{}; RECORD };
struct STRUCT_NCS_ROLE_BUG_PVP_NEW_TOWER_RESET_COUNT_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_BUG_PVP_NEW_TOWER_RESET_COUNT_RESPONSE { uint8_t result{}; RECORD };

struct TowerBooties { int32_t floor{}; std::vector<FightBooties> booties; RECORD };

struct STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_REQUEST { MESSAGE(5000063) };
struct STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_RESPONSE { bool success{}; std::vector<TowerBooties> floors; RECORD };
struct STRUCT_NCS_ROLE_AUTO_NEW_TOWER_FIGHT_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_AUTO_TOWER_NEW_FIGHT_RESPONSE { bool success{}; std::vector<TowerBooties> floors; RECORD };

// Ranks, and gifts for the floors reached.
struct TOWER_RANK_ITEM_C { std::string name; int32_t floor{}; RECORD };

struct pvpTowerGiftFloor {
    std::vector<int32_t> floors;    // whose gifts were taken
    RECORD
};

struct STRUCT_NCS_ROLE_SEND_PVP_TOWER_GIFT { std::map<int32_t, pvpTowerGiftFloor> towers; MESSAGE(5000478) };
struct STRUCT_NCS_ROLE_PVP_TOWER_GIFT { int32_t tower{}, floor{}; MESSAGE(5000477) };
struct STRUCT_NCS_ROLE_PVP_TOWER_GIFT_RTN { int32_t tower{}, floor{}; std::vector<RewardItem> rewards; MESSAGE(5000477) };

}        // namespace protocol
