/*
 * Walks the records for raising heroes: star, class and skill upgrades, training, and the use of
 * special items. Requests mostly name the hero by heroUuid, and several replies open with a
 * result.
 */
#include "protocol/ascension.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NC_ROLE_HERO_FLYUP_STAR_UPGRADE) { w(heroUuid); }
WALK(STRUCT_NS_ROLE_HERO_FLYUP_STAR_UPGRADE_RESULT) { w(heroUuid, result); }
WALK(STRUCT_NC_ROLE_HERO_FLYUP_CLASS_UPGRADE) { w(heroUuid, materials); }
WALK(STRUCT_NS_ROLE_HERO_FLYUP_CLASS_UPGRADE_RESULT) { w(heroUuid, result); }
WALK(STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_UP) { w(heroUuid, skillUuid, slot); }
WALK(STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_DOWN) { w(heroUuid, slot); }
WALK(Sitem_special) { w(heroUuid, attack, armor, hp, speed); }
WALK(STRUCT_NS_ROLE_HERO_FEISHENG_DATA) { w(heroes); }
WALK(STRUCT_NCS_ROLE_HERO_FEISHENG) { w(heroUuid, materials); }
WALK(STRUCT_NCS_ROLE_HERO_FEISHENG_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN) { w(heroUuid, mode); }
// The training is present only when the result is 0; after another result the field keeps what it
// held, so look at the result first.
WALK(STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_RESPONSE) { w(result); if (result == 0) w(training); }
WALK(STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE) { w(heroUuid); }
// Here too the result is walked before the condition that reads it; otherwise the test would see
// the old value.
WALK(STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE_RESPONSE) { w(result); if (result == 0) w(heroes); }
WALK(STRUCT_NC_ROLE_HERO_FEISHENG_XIULIAN_DROP) {}
WALK(STRUCT_NCS_USE_QIANZHI_ITEM) { w(itemId); }
WALK(STRUCT_NSC_USE_QIANZHI_ITEM) { w(variantId); }
WALK(STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN) { w(variantId); }
WALK(STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN_RTN) { w(value1, level); }

#include "protocol/ascension.ids"
