// Red envelopes that friends send each other.
#pragma once

#include "protocol/record.h"

namespace protocol {

// The one entry of the three with a message text; it has no time, which the sent and opened
// entries do have.
struct ClientRecvRedEnvelopeInfo { int32_t roleId{}, headId{}, value1{}; std::string message, name; RECORD };
struct ClientSendRedEnvelopeInfo { int32_t value1{}, time{}; std::string name; RECORD };
struct ClientOpenRedEnvelopeInfo { int32_t value1{}, time{}, gold{}; std::string name; RECORD };

// The totals are fields of their own and aren't derived here from the lengths of the lists.
struct STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE {
    int32_t sendable{}, receivedCount{}, goldSpent{}, recharged{};
    std::vector<int32_t> sentTo;        // role ids
    std::vector<ClientRecvRedEnvelopeInfo> received;        // not yet opened
    std::vector<ClientSendRedEnvelopeInfo> sent;
    std::vector<ClientOpenRedEnvelopeInfo> opened;
    int32_t totalOpened{}, totalGold{}, totalSent{};
    MESSAGE(8000093) EVENT
};

// value1 is text here, while the envelope entries above use the same name for a number.
struct RedEnvelopeFriend {
    int32_t roleId{}, level{}, power{};
    std::string name;
    int32_t headId{}, headFrameId{};
    bool online{};
    std::string value1;
    int32_t sendState{};                // 0 can be sent, 1 sent already, 2 can't receive more
    RECORD
};

struct STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_REQUEST { MESSAGE(8000094) };

struct STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_RESPONSE {
    std::vector<RedEnvelopeFriend> friends;
    MESSAGE(8000094) EVENT
};

// Names a single receiver by role id, so sending to three friends takes three of these.
struct STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_REQUEST { int32_t roleId{}; std::string message; MESSAGE(8000092) };
struct STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_RESPONSE { int32_t result{}; MESSAGE(8000092) };
// Carries no id, so the request can't choose which of the received envelopes is opened.
struct STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_REQUEST { MESSAGE(8000091) };
struct STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_RESPONSE { int32_t result{}, gold{}; MESSAGE(8000091) };

}        // namespace protocol
