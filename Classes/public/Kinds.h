// Lists of numbers that overlap: the same 5 is an event, an entry of the hub, a module and a feature. A type for each.
#pragma once

#include "base/Kind.h"

using ActivityType = Kind<struct ActivityTypeTag>;          // what an event is, in ActivityTableData
using ActivityChooseCCB_Type = Kind<struct HubEntryTag>;    // an entry of the activity hub; also names its red dot
using ClientModule = Kind<struct ClientModuleTag>;          // what the server can switch off
using BuildingType = Kind<struct BuildingTypeTag>;          // a feature: a row of BuildingOpenTableData

// The numbers by which the server describes the player. Those without a constant are given as they are.
using ROLE_ATTR_VALUES = Kind<struct RoleValueTag>;
inline constexpr ROLE_ATTR_VALUES RV_LEVEL{0}, RV_EXP{1}, RV_SILVER{2}, RV_YUANBAO{3}, RV_STAMINA{5}, RV_VIP{6},
    RV_GONGXUN{8},              // the second currency of the mall
    RV_ARENA_CHALLENGES{11},    // the remainder by 100 is left, the hundreds are the resets bought today
    RV_SKILL_A{14}, RV_SKILL_B{15}, RV_SKILL_C{16}, RV_FORMATION{17}, RV_ENDURANCE{20},    // of the contest
    RV_GUIDE{25},    // the last finished group of the tutorial: 0 none yet, 99 skipped
    RV_CONTEST_COINS{31}, RV_HEAD{32}, RV_SEX{33}, RV_RECHARGED{34}, RV_GUILD_FIGHTS{43},    // the low 16 bits are today's
    RV_LEVY_TIME{50}, RV_MERIT{57}, RV_PEAK_COINS{59}, RV_NEW_PVE_ENERGY{60}, RV_PVE_ENERGY{67}, RV_PRESTIGE{69},
    RV_WEAPON_SOUL{70},    // and the three after it: one for each slot of equipment
    RV_QIANZHI_COINS{85}, RV_LADDER_COINS{86}, RV_VIP_RECHARGED{88};

// Four ways to number what a bonus raises.
using AttrCode =
    Kind<struct AttrCodeTag>;    // 1 attack, 2 armour, 3 HP, 4 speed, ... 37: bonuses of heroes; 1 to 4 of divine weapons
using PropertyType = Kind<struct PropertyTypeTag>;    // 0 attack, 1 armour, 2 HP, 3 speed, ... 9: items, gems, suits, training
using FlagAttr = Kind<struct FlagAttrTag>;            // 1 HP, 2 attack, 9 speed, 10 armour: war flags
using SoulAttr = Kind<struct SoulAttrTag>;            // 1 armour, 2 attack, 3 HP, 4 speed: the soul of equipment

using DROP_TYPE = Kind<struct DropTypeTag>;            // what a reward is: 5 an item, the others currencies
using CHONGZHI_TYPE = Kind<struct RechargeKindTag>;    // what is bought with real money
