/*
 * Passes the fields of the hero messages to the walker w, from line-up and levels to awakening,
 * rebirth, making and selling. No body has a condition, so a message has the same fields whatever
 * its result. An existing hero is named by a 64-bit heroUuid, while making starts from an int32_t
 * heroId, and one can't stand in for the other.
 */
#include "protocol/hero.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NC_ROLE_HERO_USE) { w(heroUuid, position); }
WALK(STRUCT_NC_ROLE_HERO_USE_RTN) { w(result, heroUuid); }
WALK(STRUCT_NC_ROLE_HERO_SWAP_FIGHTPOS_REQUEST) { w(pos1, pos2); }
WALK(STRUCT_NS_ROLE_HERO_SWAP_FIGHTPOS_RESPONSE) {}
WALK(STRUCT_NCS_ROLE_HERO_LEVELUP) { w(heroUuid, tokens); }
// Both ends of the change are given, so the gain is their difference: 300 before and 450 after
// make 150.
WALK(STRUCT_NCS_ROLE_HERO_LEVELUP_RTN) { w(heroUuid, expBefore, expAfter); }
WALK(STRUCT_NCS_ROLE_HERO_TRAIN_FAST_REQUEST) { w(heroUuid, itemId, count, exp); }
// materials maps a uuid to a count, so one entry can stand for several pieces; the awakening
// request takes a plain list of uuids.
WALK(STRUCT_NC_ROLE_HERO_UP_STAR) { w(heroUuid, materials); }
WALK(STRUCT_NS_ROLE_HERO_UP_STAR) { w(result); }
WALK(STRUCT_NCS_ROLE_HERO_UP_STAR_FROM_JIE) { w(heroUuid); }
WALK(STRUCT_NC_ROLE_HERO_JOB_UP) { w(heroUuid); }
WALK(STRUCT_NS_ROLE_HERO_JOB_UP) { w(result); }
WALK(STRUCT_NC_ROLE_HERO_REBORN) { w(heroUuid, materials); }
WALK(STRUCT_NS_ROLE_HERO_REBORN_RESULT) { w(success, heroUuid); }
WALK(STRUCT_NCS_ROLE_HERO_CHONGSHENG) { w(heroUuid); }
WALK(STRUCT_NCS_ROLE_HERO_CHONGSHENG_RTN) { w(result, heroUuid, rewards); }
WALK(STRUCT_NC_ROLE_HERO_MAKE_TO_MAKE) { w(heroId); }
WALK(STRUCT_NS_ROLE_HERO_MAKE_TO_MAKE) { w(heroId, result); }
WALK(STRUCT_NC_ROLE_HERO_MAKE_TO_USE) { w(heroUuid); }
WALK(STRUCT_NS_ROLE_HERO_MAKE_TO_USE) { w(heroUuid, result); }
WALK(STRUCT_NS_ROLE_HERO_TO_ITEM) { w(value1); }
WALK(STRUCT_NCS_ROLE_HERO_BEFORE_TUPO) { w(heroUuid); }
WALK(STRUCT_NCS_ROLE_HERO_BEFORE_TUPO_RTN) { w(result, heroUuid); }
WALK(STRUCT_NCS_ROLE_HERO_TUPO_UR) { w(heroUuid); }
WALK(STRUCT_NCS_ROLE_HERO_TUPO_UR_RTN) { w(result, heroUuid); }
WALK(STRUCT_NCS_ROLE_HEROUR_OPEN) { w(lightOpen, darkOpen); }
WALK(STRUCT_NCS_ROLE_HERO_SHENGJI) { w(heroUuid, materials); }
WALK(STRUCT_NCS_ROLE_HERO_SHENGJI_RESULT) { w(success); }
WALK(STRUCT_NC_ROLE_HERO_SELL) { w(heroUuids); }
WALK(STRUCT_NS_ROLE_HERO_SELL_RESULT) { w(value1, success); }

#include "protocol/hero.ids"
