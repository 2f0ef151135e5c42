// A game server of our own, for players without another one and for tests: a thread behind real sockets, on the game's
// records and tables. Load the tables before the first line or order.
#pragma once

#include "server/Answers.h"
#include "server/Web.h"

#include <mutex>
#include <set>
#include <thread>

namespace server {

struct Settings {
    std::string store;    // its file in the writable folder, without ".db"
    uint16_t port = 0;    // of the game's line; 0: a free one
    uint16_t webPort = 0;
    void (*tellPerson)(const std::string& why) = nullptr;    // a player can't go on. From any thread
};

class BareLine;
class Connection;
class GameLine;

// Any thread may call its functions.
class Server {
public:
    explicit Server(const Settings&);
    ~Server();    // as if it was killed: lines break, and what was answered is in the store

    const std::string& trouble() const { return trouble_; }    // why it doesn't run; empty when it does
    uint16_t port() const { return port_; }
    uint16_t webPort() const { return webPort_; }

    // See Orders.h. Empty when it was carried out, or waits for a player; else what is wrong with it.
    [[nodiscard]] std::string order(const std::string& text);
    // Something happens to all who play in a game, as if they had asked for it.
    void happen(const std::function<void(Player&, Answer&)>&);
    // Something happens to nobody in particular, in the first zone.
    void happen(const std::function<void(Answer&)>&);
    // What has fallen due. The server looks by itself, unless somebody drives the clock: he calls this with each frame.
    void keepTime();

    // ---- For tests and play scripts
    BareLine& bareLine(const std::string& account, int32_t zone = 1);           // logged in; it lives as long as the server
    template<class F> void answer(F f) { replace(AnswerRow(std::move(f))); }    // a function as in ANSWERS, put in its place
    void page(const std::string& path, PageMaker);
    void hold(uint32_t id);    // requests under this id wait
    void release();            // all of them are answered, in their order
    void setSilent(bool);      // takes everything and says nothing
    template<class R> void push(const R& r) { push(R::message_id_, wire::field(const_cast<R&>(r))); }    // to every game
    void push(uint32_t id, const wire::Field&);
    void send(std::string_view bytes);    // to every game, as they are
    void cut(size_t after = 0);           // every game's line, once it has given so many further bytes

    // What was wrong since the last call: frames out of order, requests that nobody answers. A test fails for them.
    std::vector<std::string> faults();
    // Whether both ends of a line have the same numbers of messages: then nothing is under way.
    bool agrees(uint16_t clientPort, uint64_t sent, uint64_t received);
    bool hasLine(uint16_t clientPort);    // until it has heard of the end, and logged the player out

private:
    friend class BareLine;
    friend class GameLine;
    friend class WebLine;

    // Server.cpp: the thread and its lines
    void run();
    void wake();
    template<class Line> void welcome(int listening);
    std::vector<GameLine*> lines() const;
    void fault(const std::string&);

    // Dispatch.cpp: requests, orders and time
    bool transact(int32_t time, const std::function<void(Exchange&)>&);    // false: it came to nothing
    bool transact(const std::function<void(Exchange&)>&);
    bool handle(Session&, uint32_t id, csv::Buffer body);    // false: the line must end
    void logOut(Session&);
    std::string carryOut(const std::string& order, const std::vector<Player*>&);
    void carryOutWaitingOrders(const Session&);
    void replace(AnswerRow);
    const AnswerRow* findAnswer(const wire::Type*) const;

    std::recursive_mutex lock_;    // of everything below
    Worlds worlds_;
    std::map<const wire::Type*, AnswerRow> replaced_;
    std::map<std::string, PageMaker> replacedPages_;
    std::set<uint32_t> held_;
    std::vector<std::string> faults_, waitingOrders_;
    bool silent_ = false, stopping_ = false;
    bool tablesLoaded_ = false;    // known from the first request or order on; time waits until then
    bool outOfDescriptors_ = false;
    int64_t toldOffset_ = 0;    // of the clock, as the games that are online know it
    std::vector<std::unique_ptr<Connection>> connections_;
    std::map<std::pair<int32_t, std::string>, std::unique_ptr<BareLine>> bareLines_;

    void (*const tellPerson_)(const std::string&);
    std::string trouble_;
    int game_ = -1, web_ = -1;    // the sockets that listen
    uint16_t port_ = 0, webPort_ = 0;
    int wakes_[2] = {-1, -1};
    std::thread thread_;
};

}    // namespace server
