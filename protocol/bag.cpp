/*
 * Gives each bag type the order in which its fields are walked, nested blobs first and then the
 * item and the messages built from it. An item is walked whole inside sync, add and update
 * messages, so a change to ROLE_ITEM_INFO alters all of them.
 */
#include "protocol/bag.h"

#include "protocol/Catalogue.h"
#include "protocol/gift.h"

WALK(TreasureRefineClientData) { w(level, exp); }
WALK(TreasureClientData) { w(buffId, strengthLevel, refines); }
WALK(PetSkillBlob) { w(skills); }
WALK(GemHoleBlob) { w(gems); }
// Two separate lists whose lengths may differ: with ids {11, 12} and levels {3}, variant 12 has
// level 0.
WALK(HeroQianZhiBlob) { w(ids, levels); }
WALK(HeroFlyUpBlob) { w(star, flyUpClass, skills, fed); }

// The three calls form one sequence. Fields that don't apply to an item's kind are walked too, so
// nothing here depends on itemId.
WALK(ROLE_ITEM_INFO) {
    w(uuid, itemId, ownerUuid, level, count, fightPos, exp, value1, value2, value3, starExp, relationSlot, treasure, value4);
    w(mountRankExp, mountAttribute, bookLocked, bookInPalace, bookOrder, petSkills, refineExp, gemHoles, jueXingLevel, qianZhi);
    w(runes, heroStar, fedHeroes, fedWeapons, flyUp, value5, tuPoLevel, forgingStar, forgingStage);
}

WALK(ItemData) { w(uuid, count); }
WALK(STRUCT_NS_ROLE_SELF_SYNC_ITEM) { w(items); }
WALK(STRUCT_NS_ROLE_ITEM_ADD) { w(item); }
WALK(STRUCT_NS_ROLE_ITEM_ADD_EXT) { w(items); }
WALK(STRUCT_NS_ROLE_ITEM_UPDATE) { w(items, showPower, value1); }
WALK(STRUCT_NS_ROLE_ITEM_DEL) { w(uuids); }
WALK(STRUCT_NS_ROLE_ITEM_NEAR_FULL) {}
WALK(STRUCT_NS_ROLE_ITEM_FULL) {}
WALK(STRUCT_NC_ROLE_ITEM_SELL) { w(uuid, count); }
// The rewards are walked whatever success says.
WALK(STRUCT_NS_ROLE_ITEM_SELL_RESULT) { w(success, rewards); }
WALK(STRUCT_NCS_ROLE_ITEM_SELL_QUICK) { w(items); }
WALK(STRUCT_NCS_ROLE_ITEM_COMPOUND_QUICK) { w(items); }
WALK(STRUCT_NC_ROLE_ITEM_EQUIP) { w(heroUuid, uuid); }
WALK(STRUCT_NC_ROLE_CANCEL_EQUIP_REQUEST) { w(uuid); }
WALK(STRUCT_NC_ROLE_CANCEL_ALL_EQUIP) { w(heroUuid); }
WALK(STRUCT_NC_ROLE_CANCEL_ALL_EQUIP_RTN) { w(heroUuid, result); }
WALK(STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST) { w(heroUuid, equips, value1, treasureUuid); }
WALK(STRUCT_NCS_ROLE_QUICK_EQUIP_RESPONSE) { w(heroUuid, value1, equips, value2, value3, value4, value5); }
WALK(STRUCT_NC_ROLE_ITEM_UP_STAR) { w(uuid, materials); }
WALK(STRUCT_NS_ROLE_ITEM_UP_STAR) { w(result); }

#include "protocol/bag.ids"
