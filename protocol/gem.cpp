/*
 * Lists the fields of the requests and answers for jewels, gems and runes in the order in which
 * they travel. No field depends on another, and uuids, slots and counts are passed on as they are,
 * so a 0 travels like any other value.
 */
#include "protocol/gem.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NC_ROLE_JEWEL_INSERT) { w(equipUuid, jewelUuid); }
WALK(STRUCT_NC_ROLE_JEWEL_CANCEL_INSERT) { w(jewelUuid); }
WALK(STRUCT_NC_ROLE_JEWEL_COM) { w(jewelUuid); }
WALK(STRUCT_NCS_ROLE_GEM_INSERT) { w(equipUuid, gemUuid, slot); }
WALK(STRUCT_NCS_ROLE_GEM_INSERT_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_GEM_UNLOAD) { w(equipUuid, gemUuid); }
WALK(STRUCT_NCS_ROLE_GEM_UNLOAD_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_GEM_COM) { w(gemUuid, count); }
WALK(STRUCT_NCS_ROLE_GEM_COM_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_FUWEN_ADD) { w(heroUuid, runeUuid, slot); }
WALK(STRUCT_NCS_ROLE_FUWEN_DEL) { w(heroUuid, slot); }
WALK(STRUCT_NCS_ROLE_FUWEN_HECHENG) { w(itemId); }
WALK(STRUCT_NCS_ROLE_FUWEN_HECHENG_ALL) { w(value1); }

#include "protocol/gem.ids"
