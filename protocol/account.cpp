/*
 * Names the fields of the account records in the order they are walked, and registers each record
 * in the catalogue.
 */
#include "protocol/account.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NCS_ROLE_CHANGE_NAME_REQUEST) { w(name); }

WALK(STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE) {
    // The result must come first, because it decides what follows: 0 brings the name, 1 the
    // seconds left, and other values nothing more.
    w(result);
    if (result == 0) w(name);
    if (result == 1) w(secondsLeft);
}

WALK(STRUCT_NCS_ROLE_CHANGE_HEAD) { w(headId); }
WALK(STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA) { w(frameId); }
WALK(STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA_RET) { w(frameId); }
WALK(STRUCT_NCS_ROLE_CHANGE_TITLE_DATA) { w(titleId); }
WALK(STRUCT_NCS_ROLE_READ_NEW_HEADFRAME) { w(frameId); }
WALK(STRUCT_NCS_ROLE_ROLE_READ_NEW_TITLE) { w(titleId); }
WALK(STRUCT_NS_ROLE_UPDATE_SHENGWANG_HEAD_ID) { w(headId); }
WALK(STRUCT_ROLE_REFRESH_QQGROUP_NAME) { w(name); }
WALK(STRUCT_NC_ROLE_SET_QQGROUP_OPENID) { w(openId); }
WALK(STRUCT_NC_ROLE_SEND_MID) { w(value1); }
WALK(STRUCT_NCS_SHARE_SUCCESS) {}

#include "protocol/account.ids"
