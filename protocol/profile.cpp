/*
 * Gives the walk order for head pictures, frames, titles, the real-name check and the QQ records;
 * frames and titles share one record type.
 */
#include "protocol/profile.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NCS_ROLE_JIESUO_HEAD_REQUEST) { w(headId); }
// The head comes before the result here, while the accreditation answers begin with the result.
WALK(STRUCT_NCS_ROLE_JIESUO_HEAD_RESPONSE) { w(headId, result); }
WALK(RoleHeadFrameInfo) { w(frameId, inUse, secondsLeft, isNew); }
WALK(STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA) { w(frames, headIds); }
WALK(STRUCT_NCS_ROLE_GET_TITLE_DATA) { w(value1, titles); }
WALK(STRUCT_NS_ROLE_ACCREDITATION_REFRESH) { w(state); }
WALK(STRUCT_NCS_ROLE_ACCREDITATION_PASS_RESPONSE) { w(result, state); }
WALK(STRUCT_NCS_ROLE_ACCREDITATION_GET) { w(result, state); }
WALK(STRUCT_NCS_ROLE_ACCREDITATION_PASS_Ask) { w(value1, text); }
WALK(STRUCT_NCS_ROLE_ACCREDITATION_GO) { w(text); }
WALK(QQVipInfo) { w(openId, value1, value2); }
WALK(STRUCT_NCS_ROLE_GET_QQVIP_INFO_REQUEST) { w(openIds); }
WALK(STRUCT_NCS_ROLE_GET_QQVIP_INFO_RESPONSE) { w(infos); }
// The walk is empty because the request has no fields.
WALK(STRUCT_NCS_ROLE_GET_QQGROUP_JOIN_KEY_REQUEST) {}
WALK(STRUCT_NCS_ROLE_GET_QQGROUP_JOIN_KEY_RESPONSE) { w(key); }

#include "protocol/profile.ids"
