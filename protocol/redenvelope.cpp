/*
 * Walks the red envelope messages. The sync message nests three kinds of entry, for envelopes
 * received, sent and opened; each kind has its own walk here, apart from the message that holds
 * it.
 */
#include "protocol/redenvelope.h"

#include "protocol/Catalogue.h"

WALK(ClientRecvRedEnvelopeInfo) { w(roleId, headId, value1, message, name); }
WALK(ClientSendRedEnvelopeInfo) { w(value1, time, name); }
WALK(ClientOpenRedEnvelopeInfo) { w(value1, time, gold, name); }

WALK(STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE) {
    w(sendable, receivedCount, goldSpent, recharged, sentTo, received, sent, opened, totalOpened, totalGold, totalSent);
}

WALK(RedEnvelopeFriend) { w(roleId, level, power, name, headId, headFrameId, online, value1, sendState); }
WALK(STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_REQUEST) {}
WALK(STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_RESPONSE) { w(friends); }
WALK(STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_REQUEST) { w(roleId, message); }
WALK(STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_REQUEST) {}
// Any result other than 0 ends the message after one field, and gold keeps its default.
WALK(STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_RESPONSE) { w(result); if (result == 0) w(gold); }

#include "protocol/redenvelope.ids"
