// What the line to the server brings: a message with its body, or an event of the connection.
#pragma once

#include "base/Walk.h"

struct Awaited;

enum SOCKET_TAG : int { SOCKET_GAME = 1 };                                           // the one socket of the game
enum EXTRA_MSG : int { EXTRA_CONNECTED = 1, EXTRA_CONNECT_FAILED, EXTRA_CLOSED };    // events of a connection

// The id under which R comes: its own, else that of the request.
template<class R, class Q> constexpr uint32_t replyId() {
    if constexpr (requires { R::message_id_; }) return R::message_id_;
    else return Q::message_id_;
}

struct NetworkMsg {
    int id = 0;      // -1 for an event
    int kind = 0;    // 0 for a message, else an EXTRA_MSG
    SOCKET_TAG tag = SOCKET_GAME;
    csv::Buffer body = csv::Buffer::view({});
    const Awaited* awaited = nullptr;    // the request that this answers; set only while handlers are called

    // The record that arrived. False, and a line in the log, when it can't be read.
    template<class R> bool read(R& record) const { return readBody(wire::field(record)); }
    // The request that this answers; a default one when nobody awaited the message, or after another kind of request.
    template<class R> R asked() const {
        R request;
        readRequest(wire::field(request));
        return request;
    }

private:
    bool readBody(const wire::Field&) const;
    void readRequest(const wire::Field&) const;
};
