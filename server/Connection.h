// The two kinds of lines to our server: a game's and a web client's.
#pragma once

#include "server/Server.h"

#include <deque>

namespace server {

class Connection {
public:
    Connection(Server& s, int socket, uint16_t port) : server(s), socket(socket), port(port) {}
    virtual ~Connection();

    bool pass(bool readable);    // receives, answers and sends; false at the end of the connection

    Server& server;
    const int socket;
    const uint16_t port;                // of the other end
    std::string out;                    // still to be sent
    size_t left = std::string::npos;    // bytes until the line is cut
    bool hasMore = false;               // has asked more than what is answered in one turn: the others come first

protected:
    virtual bool answer() = 0;    // what has arrived whole; false ends the connection
    std::string in;
    bool lastWords = false;    // ends once everything has been sent

private:
    bool open_ = true;    // the other end may still say something
    bool receive();
    bool send();
};

class WebLine : public Connection {
public:
    using Connection::Connection;

private:
    bool answer() override;
};

class GameLine : public Connection {
public:
    GameLine(Server&, int socket, uint16_t port);
    ~GameLine() override;

    void give(std::string_view frame);
    bool release();    // answers the requests that had to wait

    uint64_t taken = 0, given = 0;    // messages
    Session session;

private:
    bool answer() override;
    bool take(unsigned char* frame, uint32_t length);
    bool answer(uint32_t id, csv::Buffer body);

    uint8_t key_ = 0;    // that the game uses
    std::deque<std::pair<uint32_t, std::string>> held_;
};

}    // namespace server
