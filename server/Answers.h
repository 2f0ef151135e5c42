// What our server answers. Each feature's answers stand in a file of its own, in namespace server, one function for each
// request record:
//
//     static void read(Player& p, const STRUCT_NC_ROLE_MAIL_READ& ask, Answer& a) { ...; a.empty(); }
//     ANSWERS(read, take, takeAll)
//
// A function that leaves out the player is called before the login too; one that takes him as const changes nothing, so
// that nothing is saved.
#pragma once

#include "protocol/Catalogue.h"
#include "server/Player.h"

#include <functional>

namespace server {

// Somebody's line to the server.
struct Session {
    Player* account = nullptr;    // set by the login
    Player* player = nullptr;     // once the role is chosen
    uint8_t key = 0;              // masks what the game sends from the next frame on; 0: not yet
};

class Answer {
public:
    using Send = std::function<void(uint32_t id, const wire::Field&)>;
    Answer(uint32_t asked, Session& s, Players& p, const Send& send) : id(asked), session(s), players(p), send_(send) {}

    // The reply, under the id that the game expects.
    void empty() { reply(None{}); }
    template<class R> void reply(const R& r) { send_(catalogue::message(id)->answer, wire::field(const_cast<R&>(r))); }
    // Any other message.
    template<class R> void push(const R& r) { push(R::message_id_, r); }
    template<class R> void push(uint32_t as, const R& r) { send_(as, wire::field(const_cast<R&>(r))); }

    const uint32_t id;    // of the request
    Session& session;
    Players& players;

private:
    const Send& send_;
};

class AnswerRow {
public:
    template<class F> AnswerRow(F f) { take(std::function(std::move(f))); }

    const wire::Type* request;
    bool needsPlayer = true, changesPlayer = true;
    std::function<bool(csv::Buffer&, Answer&)> call;    // false: the request can't be read

private:
    template<class P, class R> void take(std::function<void(P&, const R&, Answer&)> f) {
        request = &wire::TypeOf<R>::type;
        changesPlayer = !std::is_const_v<P>;
        call = [f = std::move(f)](csv::Buffer& body, Answer& a) {
            R ask;
            if (!ask.read(body)) return false;
            f(*a.session.player, ask, a);
            return true;
        };
    }
    template<class R> void take(std::function<void(const R&, Answer&)> f) {
        request = &wire::TypeOf<R>::type;
        needsPlayer = changesPlayer = false;
        call = [f = std::move(f)](csv::Buffer& body, Answer& a) {
            R ask;
            if (!ask.read(body)) return false;
            f(ask, a);
            return true;
        };
    }
};

struct Answers {
    Answers(std::initializer_list<AnswerRow>);
    static const AnswerRow* find(const wire::Type* request);
};

}    // namespace server

#define ANSWERS(...) static const Answers answers_listed{__VA_ARGS__};
