/*
 * Walks the chat messages field by field, with the channel and the kind of text deciding which
 * fields take part. Those deciding values go first, so the tests that follow can rely on them.
 */
#include "protocol/chat.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NC_ROLE_SEC_TALK_FLOW) { w(level, power, kind, text, roleId); }

// A system text walks parts in place of the writer's details; the channel's own fields follow
// either way. Channel 2 with templateId 0 gives headId through extra, then the four target fields.
WALK(STRUCT_NS_ROLE_CHAT_BROADCAST) {
    w(channel, text, roleId, name, time, templateId);
    if (templateId != 0) w(parts);
    else w(headId, headFrameId, level, guildName, titleId, value1, value2, value3, value4, extra);
    if (channel == 1) w(guildJob);
    if (channel == 2) w(targetName, targetRoleId, targetLevel, targetHeadId);
    if (channel == 4) w(zoneId, serverName, value5, value6);
}

WALK(STRUCT_NCS_ROLE_CHAT_REQUEST) {
    w(channel, text);
    if (channel == 2) w(targetRoleId, targetName);
    w(flow);
}

WALK(STRUCT_NCS_ROLE_CHAT_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_CHATUnRead_RESPONSE) { w(channels, roles, roleId, headId, headFrameId); }
WALK(STRUCT_NCS_ROLE_CHAT_CHAT_ReadInfo_REQUEST) { w(channel); if (channel == 2) w(ownRoleId, roleId); }
WALK(STRUCT_NCS_ROLE_CHAT_HISTORY_REQUEST) {}
WALK(STRUCT_NCS_ROLE_CHAT_HISTORY_RESPONSE) { w(lines); }
WALK(STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_REQUEST) { w(roleId, name, add); }
WALK(STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_RESPONSE) { w(result); if (result == 0) w(roleId, name, add); }
WALK(STRUCT_NS_ROLE_PUBLIC_TO_ROLE) { w(announcementId, parts); }
WALK(STRUCT_NS_ROLE_MESSAGE) { w(value1, value2, value3); }

#include "protocol/chat.ids"
