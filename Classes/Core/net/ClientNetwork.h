// The line to the game server: a socket for each tag, and one thread that waits on them. Requests leave from the calling
// thread when the socket can take them; what arrives is queued for the message pump. Main thread only, but for AddExtraMsg.
#pragma once

#include "Classes/Core/net/NetworkMsg.h"

#include <atomic>
#include <memory>

struct SocketObj;

class ClientNetwork {
public:
    static bool init();    // once; further calls do nothing

    // The address is a dotted IPv4 one. False when it failed at once; else the outcome comes as an event.
    static bool connectServer(SOCKET_TAG, const std::string& address, unsigned short port);
    static bool disconnectServer(SOCKET_TAG);             // queues no event, and drops what is queued
    static void giveUp(SOCKET_TAG);                       // nobody answers: as if the server had closed the line
    static int GetSocketStatus(SOCKET_TAG);               // 0 closed, 1 connecting, 2 connected
    static void setKey(SOCKET_TAG, unsigned char key);    // what a login's reply brings: masks all later requests

    // True when the request was queued, which doesn't mean sent: while the socket is closed it waits, and leaves first on
    // the next connection. Handlers use their own request(), which notes who asked.
    template<class R> static bool SendData(SOCKET_TAG tag, uint32_t id, const R& record) {
        return SendData(tag, id, wire::field(const_cast<R&>(record)));
    }
    static bool SendData(SOCKET_TAG, uint32_t id, const wire::Field& record, std::string* body = nullptr);
    static bool SendData(SOCKET_TAG, csv::Buffer* frame);
    static bool SendPing();

    static void AddExtraMsg(SOCKET_TAG, EXTRA_MSG);
    static bool GetClientMsg(NetworkMsg& out);    // the oldest one; false when there is none
    static size_t queued();                       // messages and events that wait for it
    static constexpr size_t mostQueued = 5000;    // beyond this the server has to wait, so that no flood can fill the memory

    // What this connection has carried: a frame of a game without a window is over when the server has the same numbers.
    struct Traffic {
        int state;
        unsigned short port;        // of this end
        uint64_t sent, received;    // messages
    };
    static Traffic traffic(SOCKET_TAG);

    // For crash notes.
    static std::atomic<int> lastSendPtl, lastRcvPtl;
    static int crashPopNode;              // the pop-up opened last
    static std::string crashFuncTrace;    // the risky step begun or ended last: see CrashFuncTracer

private:
    static std::shared_ptr<SocketObj> GetSocketObjByTag(SOCKET_TAG);
    static void createSocketObj(SOCKET_TAG);
    static void CloseSocket(SocketObj&);
    static bool AddSendData(SocketObj*, csv::Buffer* frame);
    static bool RealySendData(SocketObj&);
    static bool ReadData(SocketObj&);
    static bool Unpack(SocketObj&);
    static void NetworkThreadFunc();
    static void pass();
    static void serve(SocketObj&, bool failed, bool writable, bool readable);
};
