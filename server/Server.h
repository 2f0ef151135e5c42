// A game server of our own, for players without another one and for tests: a thread behind real sockets, on the game's
// records and tables. Load the tables first.
#pragma once

#include "server/Answers.h"
#include "server/Web.h"

#include <mutex>
#include <set>
#include <thread>

namespace server {

struct Settings {
    std::string players;    // the folder of their files, in the writable one
    uint16_t port = 0;      // of the game's line; 0: a free one
    uint16_t webPort = 0;
};

class Connection;
class GameLine;

class Server {
public:
    explicit Server(const Settings&);
    ~Server();    // as if it was killed: lines break, and what was answered is in the players' files

    uint16_t port() const { return port_; }
    uint16_t webPort() const { return webPort_; }

    // Something happens to all who play, as if they had asked for it.
    void happen(const std::function<void(Player&, Answer&)>&);

    // ---- For tests. Any thread may call these.
    template<class F> void answer(F f) { replace(AnswerRow(std::move(f))); }    // a function as in ANSWERS, put in its place
    void page(const std::string& path, PageMaker);
    void hold(uint32_t id);    // requests under this id wait
    void release();            // all of them are answered, in their order
    void setSilent(bool);      // takes everything and says nothing
    template<class R> void push(const R& r) { push(R::message_id_, wire::field(const_cast<R&>(r))); }    // to every line
    void push(uint32_t id, const wire::Field&);
    void send(std::string_view bytes);    // to every line, as they are
    void cut(size_t after = 0);           // every line, once it has given so many further bytes

    // What was wrong since the last call: frames out of order, requests that nobody answers. A test fails for them.
    std::vector<std::string> faults();
    // Whether both ends of a line have the same numbers of messages: then nothing is under way.
    bool agrees(uint16_t clientPort, uint64_t sent, uint64_t received);

private:
    friend class GameLine;
    friend class WebLine;
    void replace(AnswerRow);
    const AnswerRow* findAnswer(const wire::Type*) const;
    void fault(const std::string&);
    void run();
    void wake();
    template<class Line> void welcome(int listening);
    std::vector<GameLine*> lines() const;

    std::recursive_mutex lock_;    // of everything below
    Players players_;
    std::map<const wire::Type*, AnswerRow> replaced_;
    std::map<std::string, PageMaker> replacedPages_;
    std::set<uint32_t> held_;
    std::vector<std::string> faults_;
    bool silent_ = false, stopping_ = false;
    std::vector<std::unique_ptr<Connection>> connections_;

    int game_ = -1, web_ = -1;    // the sockets that listen
    uint16_t port_ = 0, webPort_ = 0;
    int wakes_[2] = {-1, -1};
    std::thread thread_;
};

}    // namespace server
