// The numbers by which the server describes the player. Nearly every source includes this list: a value that only one feature
// reads is a constant there.
#pragma once

#include "base/Kind.h"

using ROLE_ATTR_VALUES = NamedKind<struct RoleValueTag>;

inline constexpr ROLE_ATTR_VALUES RV_LEVEL{0};
inline constexpr ROLE_ATTR_VALUES RV_EXP{1};
inline constexpr ROLE_ATTR_VALUES RV_SILVER{2};
inline constexpr ROLE_ATTR_VALUES RV_YUANBAO{3};
inline constexpr ROLE_ATTR_VALUES RV_SKILL_STARS{4};
inline constexpr ROLE_ATTR_VALUES RV_STAMINA{5};
inline constexpr ROLE_ATTR_VALUES RV_VIP{6};
inline constexpr ROLE_ATTR_VALUES RV_GONGXUN{8};    // the second currency of the mall
inline constexpr ROLE_ATTR_VALUES RV_TOWER_FLOOR{9};    // -1 until the server tells it
inline constexpr ROLE_ATTR_VALUES RV_TOWER_CHALLENGES{10};
inline constexpr ROLE_ATTR_VALUES RV_ARENA_CHALLENGES{
    11};    // the remainder by 100 is left, the hundreds are the resets bought today
inline constexpr ROLE_ATTR_VALUES RV_SKILL_A{14};
inline constexpr ROLE_ATTR_VALUES RV_SKILL_B{15};
inline constexpr ROLE_ATTR_VALUES RV_SKILL_C{16};
inline constexpr ROLE_ATTR_VALUES RV_FORMATION{17};
inline constexpr ROLE_ATTR_VALUES RV_CONTEST_PROGRESS{18};
inline constexpr ROLE_ATTR_VALUES RV_ENDURANCE{20};    // of the contest
inline constexpr ROLE_ATTR_VALUES RV_GUIDE{25};    // the last finished group of the tutorial: 0 none yet, 99 skipped
inline constexpr ROLE_ATTR_VALUES RV_TOWER_BEST{26};
inline constexpr ROLE_ATTR_VALUES RV_TOWER_BOUGHT{28};    // challenges, today
inline constexpr ROLE_ATTR_VALUES RV_CONTEST_COINS{31};
inline constexpr ROLE_ATTR_VALUES RV_HEAD{32};
inline constexpr ROLE_ATTR_VALUES RV_SEX{33};
inline constexpr ROLE_ATTR_VALUES RV_RECHARGED{34};
inline constexpr ROLE_ATTR_VALUES RV_HERO_SOULS{42};
inline constexpr ROLE_ATTR_VALUES RV_GUILD_FIGHTS{43};    // the low 16 bits are today's
inline constexpr ROLE_ATTR_VALUES RV_WORLD_CHATS{44};    // they raise the price of the next
inline constexpr ROLE_ATTR_VALUES RV_BOXES_OPENED{48};
inline constexpr ROLE_ATTR_VALUES RV_REGISTRATION{49};    // a time, or -1 without a gift for it
inline constexpr ROLE_ATTR_VALUES RV_LEVY_TIME{50};
inline constexpr ROLE_ATTR_VALUES RV_TOWER2_FLOOR{52};
inline constexpr ROLE_ATTR_VALUES RV_TOWER2_CHALLENGES{53};
inline constexpr ROLE_ATTR_VALUES RV_TOWER2_BEST{54};
inline constexpr ROLE_ATTR_VALUES RV_MERIT{57};
inline constexpr ROLE_ATTR_VALUES RV_PEAK_COINS{59};
inline constexpr ROLE_ATTR_VALUES RV_NEW_PVE_ENERGY{60};
inline constexpr ROLE_ATTR_VALUES RV_TOWER3_CHALLENGES{63};
inline constexpr ROLE_ATTR_VALUES RV_TOWER3_BEST{64};
inline constexpr ROLE_ATTR_VALUES RV_PVE_ENERGY{67};
inline constexpr ROLE_ATTR_VALUES RV_PRESTIGE{69};
inline constexpr ROLE_ATTR_VALUES RV_WEAPON_SOUL{70};    // and the three after it: one for each slot of equipment
inline constexpr ROLE_ATTR_VALUES RV_TOWER4_CHALLENGES{76};
inline constexpr ROLE_ATTR_VALUES RV_TOWER5_CHALLENGES{81};
inline constexpr ROLE_ATTR_VALUES RV_QIANZHI_COINS{85};
inline constexpr ROLE_ATTR_VALUES RV_LADDER_COINS{86};
inline constexpr ROLE_ATTR_VALUES RV_FIRST_RECHARGE_SEEN{87};    // the chapter map has made that offer
inline constexpr ROLE_ATTR_VALUES RV_VIP_RECHARGED{88};
inline constexpr ROLE_ATTR_VALUES RV_CHAMPIONSHIP_COINS{90};
inline constexpr ROLE_ATTR_VALUES RV_CHAMPIONSHIP_COINS2{91};
