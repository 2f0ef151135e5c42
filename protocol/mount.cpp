/*
 * Sets the order in which a walker visits the fields of the mount messages. Most of them begin
 * with the uuid of the mount, and their answers repeat it, so an answer can be matched to its
 * mount. The bodies decide nothing, except that one answer leaves out its data on failure.
 */
#include "protocol/mount.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NCS_ROLE_FLAG_UP_REQUEST) { w(mountUuid, position); }
WALK(STRUCT_NCS_ROLE_FLAG_UP_RESPONSE) { w(mountUuid, position); }
WALK(STRUCT_NCS_ROLE_FLAG_DOWN_REQUEST) { w(mountUuid); }
WALK(STRUCT_NCS_ROLE_FLAG_DOWN_RESPONSE) { w(mountUuid); }
WALK(STRUCT_NCS_ROLE_FLAG_COM_REQUEST) { w(mountUuid, materials); }
WALK(STRUCT_NCS_ROLE_FLAG_COM_RESPONSE) { w(mountUuid, success); }
WALK(STRUCT_ROLE_FLAGE_SHENGJIE_REQUEST) { w(mountUuid, materials); }
WALK(STRUCT_ROLE_FLAGE_SHENGJIE_RESPONSE) { w(mountUuid, success); }
WALK(STRUCT_ROLE_FLAGE_SET_SHUXING) { w(mountUuid, attribute); }
// Here the result goes before the uuid, unlike the answers above, which begin with the uuid.
WALK(STRUCT_ROLE_FLAGE_SET_SHUXING_RES) { w(result, mountUuid); }
WALK(STRUCT_NC_ROLE_USE_ITEM_HORSE) { w(itemUuid); }
WALK(STRUCT_NS_ROLE_USE_ITEM_HORSE) { w(result); }
WALK(RoleZhanQiInfo) { w(exp, canAddExp); }
WALK(STRUCT_NCS_ROLE_ZHANQI_ADDEXP_REQUEST) { w(materials); }
// zhanQi brings both exp and canAddExp, but only after result 0.
WALK(STRUCT_NCS_ROLE_ZHANQI_ADDEXP_RESPONSE) { w(result); if (result == 0) w(zhanQi); }
// Tells the flag alone, without exp.
WALK(STRUCT_NSC_ROLE_ZHANQI_BCANADDEXP) { w(canAddExp); }

#include "protocol/mount.ids"
