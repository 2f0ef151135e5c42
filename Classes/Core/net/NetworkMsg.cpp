/*
 * Decodes a message's body, or the request it answers, from the start at each call, so several
 * handlers can read the same message.
 */
#include "Classes/Core/net/NetworkMsg.h"

#include "Classes/Core/net/AwaitedReplies.h"

bool NetworkMsg::readBody(const wire::Field& record) const {
    csv::Buffer bytes(body);
    bytes.pos = 0;
    if (wire::read(record, bytes, wire::newest)) return true;
    logError("net", "message %d of %d bytes can't be read", id, body.end);
    return false;
}

void NetworkMsg::readRequest(const wire::Field& request) const {
    // The bytes fit only their own record type; otherwise the request keeps its defaults.
    if (!awaited || awaited->record != request.type) return;
    csv::Buffer bytes = csv::Buffer::view(awaited->sent);
    wire::read(request, bytes, wire::newest);
}
