/*
 * Enters handlers in the pump, takes them out, and sends their requests. A request is compared
 * with the catalogue, sent, and then noted in the pump's awaited list with the asker's serial and
 * the bytes that went out. By this note the pump offers the reply to the asker ahead of other
 * shown handlers.
 */
#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/MessagePump.h"
#include "protocol/Catalogue.h"

// STRUCT_NC_RANKLIST_REQUEST is NC_RANKLIST.
static std::string requestName(const wire::Type* type, uint32_t id) {
    const catalogue::Record* record = catalogue::record(type);
    if (!record) return std::to_string(id);
    constexpr std::string_view prefix = "STRUCT_", suffix = "_REQUEST";
    std::string_view name = record->name;
    if (name.starts_with(prefix)) name.remove_prefix(prefix.size());
    if (name.ends_with(suffix)) name.remove_suffix(suffix.size());
    return std::string(name);
}

MessageHandlerInterface::MessageHandlerInterface(Registration r) {
    if (r == AtOnce) attach();
}
MessageHandlerInterface::~MessageHandlerInterface() { detach(); }

void MessageHandlerInterface::attach() { MessagePump::GetInstance()->AddMsgHandler(this); }
void MessageHandlerInterface::detach() { MessagePump::GetInstance()->RemoveMsgHandler(this); }
void MessageHandlerInterface::detachLater() { MessagePump::GetInstance()->RemoveMsgHandlerLater(this); }

bool MessageHandlerInterface::request(uint32_t id, const wire::Field& record, const Ask& ask) {
    MessagePump& pump = *MessagePump::GetInstance();
    const catalogue::Message* message = catalogue::message(id);
    if (!message || message->sent != record.type) logError("net", "message %u: this record doesn't go out under it", id);
    const uint32_t reply = message ? message->answer : id;
    // Nothing is logged here; the caller gets the same false as for a failed send.
    if (ask.once && pump.awaited.isDue(reply)) return false;

    std::string body;
    if (!ClientNetwork::SendData(SOCKET_GAME, id, record, &body)) {
        if (ask.log) logError("net", "%s", ask.log);
        else logError("net", "SendData %s Error!", requestName(record.type, id).c_str());
        return false;
    }
    // Noted only after the send succeeded, so a failed one leaves no reply due. Serial 0 matches
    // no handler, as serials start at 1; the reply then goes round in the usual order.
    const MessageHandlerInterface* reader = asker(reply);
    pump.awaited.add(
        {reply, reader ? reader->serial() : 0, std::move(body), 0, record.type, ask.wait, message ? message->refusal : 0});
    if (ask.wait && pump.hooks.playerWaits) pump.hooks.playerWaits();
    return true;
}
