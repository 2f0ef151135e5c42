// Whoever wants to hear messages of the server or of the game, or to ask the server something.
#pragma once

#include "Classes/Core/net/LocalMessage.h"
#include "Classes/Core/net/NetworkMsg.h"

// Decides who hears a message first. Asked anew for each message.
enum class Standing : uint8_t {
    Model,    // stores what arrived: hears all that the gate lets through, and never ends the offer
    Shown,
    Kept,       // hidden: hears messages of the server after all that are shown, and no local ones
    Last,       // after all others
    Leaving,    // hears nothing any more
};

struct Ask {
    bool wait = false;            // the player waits until the reply is there
    bool once = false;            // nothing happens while the reply to such a request is still due
    uint32_t id = 0;              // only for records that go out under several ids
    const char* log = nullptr;    // for a failed send, in place of "SendData NAME Error!"
};

class MessageHandlerInterface {
public:
    // From its registration on a handler is called. Whoever isn't ready in the constructor registers by attach().
    enum Registration : bool { AtOnce, ByAttach };
    explicit MessageHandlerInterface(Registration = AtOnce);
    MessageHandlerInterface(const MessageHandlerInterface&) = delete;
    MessageHandlerInterface& operator=(const MessageHandlerInterface&) = delete;
    virtual ~MessageHandlerInterface();

    // True ends the offer.
    virtual bool onMessage(NetworkMsg&) { return false; }
    virtual bool onSocketClose(SOCKET_TAG) { return false; }
    virtual bool onConnectSucceed(SOCKET_TAG) { return false; }
    virtual bool onConnectFailed(SOCKET_TAG) { return false; }
    virtual void onLocalMessage(LOCAL_MESSAGE, const void* payload) {}
    virtual void onNotification() {}    // once a frame, for those that ask the pump for it

    virtual Standing standing() const { return Standing::Shown; }
    virtual bool hasRow(uint32_t id) const { return false; }    // whether it does something with this message, now or later
    // Who gets the reply to this handler's request: a list cell names the screen that reads it.
    virtual const MessageHandlerInterface* asker(uint32_t reply) const { return this; }

    void attach();
    void detach();                                 // also takes back a pending detachLater()
    void detachLater();                            // with the next frame step; until then the object is kept alive
    uint64_t serial() const { return serial_; }    // 0: not registered. Newer handlers have higher ones

    // Sends a request and notes who asked. Tells whether it went out; if not, the log names the record.
    template<class R> bool request(const R& record, const Ask& ask = {}) {
        uint32_t id = ask.id;
        if constexpr (requires { R::message_id_; }) id = id ? id : R::message_id_;
        return request(id, wire::field(const_cast<R&>(record)), ask);
    }

private:
    friend class MessagePump;
    bool request(uint32_t id, const wire::Field& record, const Ask&);

    uint64_t serial_ = 0;
};
