#include "Classes/Core/net/MessagePump.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "base/Sandbox.h"
#include "protocol/Frame.h"
#include "protocol/MessageId.h"
#include "protocol/event.h"
#include "stage/Director.h"
#include "stage/Node.h"

#include <algorithm>
#include <unordered_map>

// What happens to a model in a sandbox is nothing to the screens.
void broadcast(LOCAL_MESSAGE id, const void* payload) {
    if (!Sandbox::active()) MessagePump::GetInstance()->BroadcastLocalMessage(id, payload);
}
void push(LOCAL_MESSAGE id, std::shared_ptr<const void> payload) {
    if (!Sandbox::active()) MessagePump::GetInstance()->PushLocalMessage(id, std::move(payload));
}

// Never destroyed: handlers of every kind leave it, also at exit.
MessagePump* MessagePump::GetInstance() {
    static MessagePump& pump = *new MessagePump;
    return &pump;
}

// ---- Who hears

// By serial numbers. Every message holds everybody who may hear it, and the cast to the counted object is slow.
static std::unordered_map<uint64_t, const Counted*>& objects() {
    static auto& all = *new std::unordered_map<uint64_t, const Counted*>;
    return all;
}

static Ref<const Counted> hold(const MessageHandlerInterface& handler) {
    const Counted*& object = objects()[handler.serial()];
    if (!object) object = dynamic_cast<const Counted*>(&handler);
    return object;
}

// While somebody walks the handlers, those who leave become null, and those who come stand behind the end of the walk.
struct MessagePump::Walk {
    explicit Walk(MessagePump& p) : pump(p), end(p.handlers_.size()) { ++pump.walks_; }
    ~Walk() {
        if (--pump.walks_ == 0) std::erase_if(pump.handlers_, [](const Entry& e) { return !e.handler; });
    }
    MessagePump& pump;
    const size_t end;
};

MessagePump::Entry* MessagePump::find(const MessageHandlerInterface* handler) {
    if (!handler->serial_) return nullptr;
    const auto at = std::ranges::lower_bound(handlers_, handler->serial_, {}, &Entry::serial);
    return &*at;
}

void MessagePump::AddMsgHandler(MessageHandlerInterface* handler) {
    if (handler->serial_) return;
    handler->serial_ = ++lastSerial_;
    handlers_.push_back({handler, handler->serial_, Never, false});
}

void MessagePump::RemoveMsgHandler(MessageHandlerInterface* handler) {
    Entry* entry = find(handler);
    if (!entry) return;
    objects().erase(handler->serial_);
    handler->serial_ = 0;
    entry->handler = nullptr;
    if (walks_ == 0) handlers_.erase(handlers_.begin() + (entry - handlers_.data()));
}

void MessagePump::RemoveMsgHandlerLater(MessageHandlerInterface* handler) {
    if (!handler->serial_ || std::ranges::count(leaving_, handler->serial_, &Leaving::serial)) return;
    leaving_.push_back({handler->serial_, handler});
}

void MessagePump::AddNotification(MessageHandlerInterface* handler) {
    if (Entry* entry = find(handler)) entry->notified = true;
}
void MessagePump::RemoveNotification(MessageHandlerInterface* handler) {
    if (Entry* entry = find(handler)) entry->notified = false;
}

void MessagePump::removeLeaving() {
    const std::vector<Leaving> leaving = std::exchange(leaving_, {});    // the last owner may be among them
    for (const Leaving& l : leaving) {
        const auto at = std::ranges::find(handlers_, l.serial, &Entry::serial);
        if (at != handlers_.end() && at->handler) RemoveMsgHandler(at->handler);
    }
}

// ---- The frame step

// A device that sleeps, or whose clock is set, has no frame for so long. What the server has said meanwhile waits in the line,
// and counts from the time that it tells with it. So the server's time goes on from where it was, until the server tells more.
// Without a line the next login does; a clock set forward would else put that time ahead to the end of the game.
static void noticeSleep(bool lineStands) {
    constexpr int64_t longestFrame = 10;
    static int64_t lastFrame = 0;
    const int64_t now = TimeOffSetManager::utcSecond(), slept = now - std::exchange(lastFrame, now);
    if (std::abs(slept) <= longestFrame) return;
    if (int64_t& offset = TimeOffSetManager::s_ServerClientTimeOffset; lineStands || offset) offset -= slept;
    if (lineStands) ClientNetwork::SendData(SOCKET_GAME, MessageId::ServerTime, STRUCT_NCS_ROLE_PFOOF_TIME{});
}

void MessagePump::StartUpdate() {
    struct Node : stage::Node {
        void visit(stage::Canvas&) override { GetInstance()->update(stage::director().deltaTime()); }
    };
    stage::director().setNotificationNode(stage::lend<Node>());
}

void MessagePump::update(float dt) {
    dealPing(dt);
    noticeSleep(beating_);
    removeLeaving();
    delivering_ = true;
    NetworkMsg msg;    // what comes meanwhile waits for the next frame, or a flood would stop the game
    for (size_t left = ClientNetwork::queued(); left > 0 && ClientNetwork::GetClientMsg(msg); --left) deliver(msg);
    for (Pushed p; takePushed(p);) BroadcastLocalMessage(p.id, p.payload.get());
    delivering_ = false;
    for (const auto work : std::exchange(afterMessages_, {})) work();

    const Walk walk(*this);
    for (size_t i = 0; i < walk.end; ++i)
        if (handlers_[i].handler && handlers_[i].notified) {
            const Ref<const Counted> held = hold(*handlers_[i].handler);
            handlers_[i].handler->onNotification();
        }
}

void MessagePump::afterMessages(void (*work)()) {
    if (!delivering_) work();
    else if (!std::ranges::count(afterMessages_, work)) afterMessages_.push_back(work);
}

// The reply to a login, by whatever way: from then on the server expects pings.
static bool isValidateReply(uint32_t id) {
    return id == MessageId::LoginAccount || (id >= MessageId::LoginUc && id <= MessageId::LoginBaidu) ||
           (id >= MessageId::LoginChannel10 && id <= MessageId::LoginSdk);
}

void MessagePump::deliver(NetworkMsg& msg) {
    ClientNetwork::lastRcvPtl = msg.id;
    std::optional<Awaited> asked;
    if (msg.kind == EXTRA_CLOSED || msg.kind == EXTRA_CONNECT_FAILED) endLine();
    if (msg.kind == 0) {
        const bool isPing = uint32_t(msg.id) == frame::ping;
        if (isPing || isValidateReply(msg.id)) pinged_ = false;
        if (isPing) return;
        if (isValidateReply(msg.id)) beating_ = ClientNetwork::GetSocketStatus(msg.tag) != 0, sinceLastPing_ = 0;

        asked = awaited.take(uint32_t(msg.id));
        if (asked && hooks.replied) hooks.replied(*asked);
        msg.awaited = asked ? &*asked : nullptr;
    }
    if (offer(msg)) return;
    if (msg.kind == EXTRA_CLOSED && hooks.closedUnhandled) hooks.closedUnhandled(msg.tag);
    // A reply may come after the page that asked for it. All else was meant for the player, wherever he is.
    if (msg.kind == 0 && !asked && (!hooks.gate || hooks.gate(msg)))
        logError("net", "%s : %s", "update", format("Messsage Escaped : %u !!!", uint32_t(msg.id)));
}

// True when somebody handled the message, or stored it.
bool MessagePump::offer(NetworkMsg& msg) {
    const Walk walk(*this);
    const bool forModel = msg.kind == 0 && (!hooks.gate || hooks.gate(msg));
    for (size_t i = 0; i < walk.end; ++i) {
        Entry& entry = handlers_[i];
        if (!entry.handler) continue;
        const Standing standing = entry.handler->standing();
        const bool asked = msg.awaited && msg.awaited->asker == entry.serial;
        entry.turn = standing == Standing::Model   ? (forModel ? Model : Never)
                     : standing == Standing::Shown ? (asked ? Asker : Shown)
                     : standing == Standing::Kept  ? (asked ? Asker : Kept)
                     : standing == Standing::Last  ? Last
                                                   : Never;
    }

    bool stored = false;
    for (const Turn turn : {Model, Asker, Shown, Kept, Last})
        for (size_t i = walk.end; i-- > 0;) {
            if (!handlers_[i].handler || handlers_[i].turn != turn) continue;
            const Ref<const Counted> held = hold(*handlers_[i].handler);
            if (!call(*handlers_[i].handler, msg)) continue;
            if (turn != Model) return true;
            stored = true;
        }
    return stored;
}

bool MessagePump::call(MessageHandlerInterface& handler, NetworkMsg& msg) {
    msg.body.pos = 0;
    switch (msg.kind) {
        case 0: return handler.onMessage(msg);
        case EXTRA_CONNECTED: return handler.onConnectSucceed(msg.tag);
        case EXTRA_CONNECT_FAILED: return handler.onConnectFailed(msg.tag);
        case EXTRA_CLOSED: return handler.onSocketClose(msg.tag);
        default: return false;
    }
}

// ---- Local messages

void MessagePump::BroadcastLocalMessage(LOCAL_MESSAGE id, const void* payload) {
    const Walk walk(*this);
    for (size_t i = walk.end; i-- > 0;) {
        if (!handlers_[i].handler) continue;
        const Standing standing = handlers_[i].handler->standing();
        if (standing == Standing::Kept || standing == Standing::Leaving) continue;
        const Ref<const Counted> held = hold(*handlers_[i].handler);
        handlers_[i].handler->onLocalMessage(id, payload);
    }
}

void MessagePump::PushLocalMessage(LOCAL_MESSAGE id, std::shared_ptr<const void> payload) {
    const std::lock_guard lock(pushedLock_);
    pushed_.push_back({id, std::move(payload)});
}

bool MessagePump::takePushed(Pushed& out) {
    const std::lock_guard lock(pushedLock_);
    if (pushed_.empty()) return false;
    out = std::move(pushed_.front());
    pushed_.pop_front();
    return true;
}

// ---- The line's life

void MessagePump::endLine() {
    beating_ = false;
    awaited.clear();
    if (hooks.lineEnded) hooks.lineEnded();
}

// In frame time: a game in the background sends no ping, and misses none.
void MessagePump::dealPing(float dt) {
    constexpr float period = 25;
    if (!beating_) return;
    sinceLastPing_ += dt;
    if (sinceLastPing_ <= period) return;
    if (pinged_) return ClientNetwork::giveUp(SOCKET_GAME);
    sinceLastPing_ = 0;
    pinged_ = true;
    ClientNetwork::SendPing();
}
