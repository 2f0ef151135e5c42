/*
 * Sets the field order for the way from account to role: a login, the request for a role, choosing
 * or creating one, and the report that the game is ready. Login comes in several variants, whose
 * answers begin with success and then differ in whether they carry versionRefused, account or
 * maskKey. No walk here tests its result, so a failed answer has the same fields as a good one.
 */
#include "protocol/login.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NC_LOGIN_VALIDATE) { w(account, password, zoneId); }
WALK(STRUCT_NS_LOGIN_VALIDATE) { w(success, serverTime, maskKey); }

WALK(STRUCT_NCS_LOGIN_VALIDATE_TOVU_REQUEST) {
    w(userId, loginData, zoneId, deviceId, channelId, serverGroupId, value1, clientVersion);
}

// The versionRefused flag comes before serverTime, one byte more than in 2000001, so the two
// answers cannot share a walk.
WALK(STRUCT_NCS_LOGIN_VALIDATE_TOVU_RESPONSE) { w(success, versionRefused, serverTime, maskKey); }
WALK(STRUCT_NCS_LOGIN_VALIDATE_CHANNEL12_REQUEST) { w(value1, value2, value3, value4, value5, value6); }
WALK(STRUCT_NCS_LOGIN_VALIDATE_CHANNEL12_RESPONSE) { w(success, versionRefused, serverTime, maskKey); }
WALK(STRUCT_NCS_LOGIN_VALIDATE_CHANNEL11_REQUEST) { w(value1, value2, value3, value4, value5, value6, value7); }
WALK(STRUCT_NCS_LOGIN_VALIDATE_CHANNEL11_RESPONSE) { w(success, versionRefused, serverTime, maskKey); }
WALK(STRUCT_NCS_LOGIN_VALIDATE_CHANNEL10_REQUEST) { w(value1, value2); }
WALK(STRUCT_NCS_LOGIN_VALIDATE_CHANNEL10_RESPONSE) { w(success, serverTime, maskKey); }
WALK(STRUCT_NCS_LOGIN_VALIDATE_TENCENT) { w(value1, value2, value3, value4, value5, value6, value7, value8, value9); }
// The account stands between success and serverTime and varies in length, so maskKey has no fixed
// offset in this answer.
WALK(STRUCT_NCS_LOGIN_VALIDATE_TENCENT_RET) { w(success, account, serverTime, maskKey); }
WALK(STRUCT_NCS_LOGIN_VALIDATE_UC) { w(value1); }
// Ends at serverTime without a maskKey, as the next two answers do. Walking a key here would reach
// past the end of the message.
WALK(STRUCT_NCS_LOGIN_VALIDATE_UC_RET) { w(success, account, serverTime); }
WALK(STRUCT_NCS_LOGIN_VALIDATE_360) { w(value1); }
WALK(STRUCT_NCS_LOGIN_VALIDATE_360_RET) { w(success, account, serverTime); }
WALK(STRUCT_NCS_LOGIN_VALIDATE_BAIDU) { w(value1, value2); }
WALK(STRUCT_NCS_LOGIN_VALIDATE_BAIDU_RET) { w(success, account, serverTime); }
WALK(STRUCT_NS_LOGIN_FREEZED_INFO) { w(startTime, days); }
WALK(STRUCT_NCS_LOGIN_REQUEST_ROLE) {}
WALK(STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT) { w(roleId, name, female, value1, level, password, serverTime); }
WALK(STRUCT_NCS_LOGIN_CREATE_ROLE) { w(name, female, headId); }
// All fields follow even when the name was refused, so roleId counts only when result is 0.
WALK(STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT) { w(result, roleId, name, female, value1); }
WALK(STRUCT_NCS_LOGIN_CHOOSE_ROLE) { w(roleId); }
WALK(STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT) { w(success, serverTime); }
WALK(STRUCT_NC_ROLE_LOGIN_READY) { w(value1, value2, deviceModel, carrier, networkMode, imei, imsi, value3); }
WALK(STRUCT_NCS_ROLE_LOGIN_REFRESH_FIGHTPOINT) {}
WALK(STRUCT_NS_GAME_PROTOCOL_FORBID) { w(messageId); }
WALK(STRUCT_NS_GAME_PROTOCOL_FORBID_INFO) { w(modules); }
WALK(STRUCT_NS_ROLE_ENTHRALLMENT_TIPS) { w(kind); }
WALK(STRUCT_NS_ROLE_SERVER_ZERO) {}

#include "protocol/login.ids"
