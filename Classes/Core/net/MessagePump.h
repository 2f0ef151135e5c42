// Once a frame, on the main thread: takes what the network thread received and offers it to the handlers, then
// delivers the local messages that were pushed.
//
// A message goes to the model's rows, to the handler that asked for it, to shown handlers (the newest first), to hidden
// ones, and to the main scene. From the second on, true ends the offer. Inside such a call a handler may do anything:
// delete itself or others, make new ones (they hear the next message), send, broadcast and disconnect.
#pragma once

#include "Classes/Core/net/AwaitedReplies.h"
#include "Classes/Core/net/MessageHandlerInterface.h"
#include "base/Counted.h"

#include <deque>
#include <functional>
#include <mutex>
#include <vector>

class MessagePump {
public:
    static MessagePump* GetInstance();

    void StartUpdate();       // from now on the director calls update() once a frame, also while it is paused
    void update(float dt);    // the frame step; dt is the frame's time, not scaled

    void AddMsgHandler(MessageHandlerInterface*);
    void RemoveMsgHandler(MessageHandlerInterface*);
    void RemoveMsgHandlerLater(MessageHandlerInterface*);
    void AddNotification(MessageHandlerInterface*);
    void RemoveNotification(MessageHandlerInterface*);

    void BroadcastLocalMessage(LOCAL_MESSAGE, const void* payload);               // see LocalMessage.h for
    void PushLocalMessage(LOCAL_MESSAGE, std::shared_ptr<const void> payload);    // the typed forms

    // For what every message asks for anew, such as red dots. While messages are delivered, the function runs once, after the
    // last one of this frame; at any other time at once.
    void afterMessages(void (*work)());

    // For what lies above. Empty ones are left out.
    struct Hooks {
        std::function<bool(const NetworkMsg&)> gate;        // false keeps a message from the model
        std::function<void()> playerWaits;                  // a request with `wait` has gone out
        std::function<void(const Awaited&)> replied;        // an awaited reply is here; called before its handler
        std::function<void()> lineEnded;                    // whoever ended it: no awaited reply will come
        std::function<void(SOCKET_TAG)> closedUnhandled;    // the server's end is gone, and no handler took care
    } hooks;

    AwaitedReplies awaited;
    void endLine();    // no ping, no awaited reply: every disconnect calls this

private:
    enum Turn : uint8_t { Model, Asker, Shown, Kept, Last, Never };
    struct Entry {
        MessageHandlerInterface* handler;    // null once it has left
        uint64_t serial;
        Turn turn;    // in the offer under way
        bool notified;
    };
    struct Walk;
    struct Leaving {
        uint64_t serial;
        Ref<MessageHandlerInterface> held;
    };
    struct Pushed {
        LOCAL_MESSAGE id;
        std::shared_ptr<const void> payload;
    };

    void dealPing(float dt);
    void removeLeaving();
    void deliver(NetworkMsg&);
    bool offer(NetworkMsg&);
    bool call(MessageHandlerInterface&, NetworkMsg&);
    bool takePushed(Pushed&);
    Entry* find(const MessageHandlerInterface*);

    std::vector<Entry> handlers_;    // in the order of their serial numbers
    int walks_ = 0;                  // that are under way: entries keep their places
    uint64_t lastSerial_ = 0;
    std::vector<Leaving> leaving_;
    bool delivering_ = false;
    std::vector<void (*)()> afterMessages_;

    std::mutex pushedLock_;
    std::deque<Pushed> pushed_;

    bool beating_ = false;
    bool pinged_ = false;    // and not answered yet
    float sinceLastPing_ = 0;
};
