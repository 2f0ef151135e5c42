// What our server answers. Each feature's answers stand in a file of its own, in namespace server, one function for each
// request record:
//
//     static void buy(Player& p, const STRUCT_NC_BUY& ask, Answer& a) {
//         const MallTableData* row = MallTableData::getById(ask.id);
//         if (!row || !pay(p, {ingots(row->price)}, a)) return a.refuse(STRUCT_NS_BUY{tooPoor});
//         a.reply(STRUCT_NS_BUY{0, giveDrop(p, row->drop, a)});
//     }
//     ANSWERS(buy, sell)
//
// A function that leaves out the player is called before the login too. Whatever an answer changes, of any player or zone, is
// saved as one before any of its messages leave.
#pragma once

#include "protocol/Catalogue.h"
#include "server/World.h"

#include <functional>

namespace server {

class Exchange;

class Answer {
public:
    using Send = std::function<void(uint32_t id, const wire::Field&)>;
    Answer(Exchange&, const World&, const Player* to, Session* = nullptr, uint32_t asked = 0);
    Answer(const World&, const Send& sink);    // only for pushes: they go to the sink, at once

    // The reply, under the id that the game expects.
    template<class R> void reply(const R& r) { send(replyId(), field(r), Place::Last); }
    void empty() { reply(None{}); }
    // The reply of a request that fails: all that the answer has changed and pushed so far is undone.
    template<class R> void refuse(const R& r) { undo(), reply(r); }
    void undo();

    // A step that stands by itself: when it throws, only what it has changed and sent is undone, and the log names it.
    void apart(std::string_view whose, const std::function<void()>& step);

    // Any other message. Who isn't online gets nothing.
    template<class R> void push(const R& r) { push(R::message_id_, r); }
    template<class R> void push(uint32_t as, const R& r) { send(as, field(r), Place::Last); }
    template<class R> void pushAll(const R& r) { pushAll(R::message_id_, r); }    // to all who are online in the zone
    template<class R> void pushAll(uint32_t as, const R& r) {
        for (const Player* p : world.online()) to(*p).push(as, r);
    }
    // The same answer, with another player as the one who gets its pushes: a.to(other).push(...)
    Answer to(const Player&);

    // For the few messages that must come before the changed values and things.
    template<class R> void replyFirst(const R& r) { send(replyId(), field(r), Place::First); }
    template<class R> void pushFirst(const R& r) { send(R::message_id_, field(r), Place::First); }
    void pushWholeState();    // for the login: from here on the line is online

    const uint32_t id;         // of the request; 0 when nobody asked
    Session* const session;    // of the request; null when nobody asked
    World& world;
    Worlds& worlds;
    Dice& dice;    // seeded by the order `seed`; the game's rules draw from them too

private:
    friend class Exchange;
    enum class Place : bool { First, Last };
    template<class R> static wire::Field field(const R& r) { return wire::field(const_cast<R&>(r)); }
    uint32_t replyId() const;
    void send(uint32_t as, const wire::Field&, Place);

    Exchange* const exchange_ = nullptr;
    const Send* const sink_ = nullptr;
    const Player* const player_ = nullptr;
};

// All that the login tells the game of a player, in its order. It changes nothing.
void pushState(const Player&, const Answer::Send&);

class AnswerRow {
public:
    template<class F> AnswerRow(F f) { take(std::function(std::move(f))); }

    const wire::Type* request;
    bool needsPlayer = true;
    std::function<bool(csv::Buffer&, Answer&)> call;    // false: the request can't be read

private:
    template<class P, class R> void take(std::function<void(P&, const R&, Answer&)> f) {
        request = &wire::TypeOf<R>::type;
        call = [f = std::move(f)](csv::Buffer& body, Answer& a) {
            R ask;
            if (!ask.read(body)) return false;
            f(*a.session->player, ask, a);
            return true;
        };
    }
    template<class R> void take(std::function<void(const R&, Answer&)> f) {
        request = &wire::TypeOf<R>::type;
        needsPlayer = false;
        call = [f = std::move(f)](csv::Buffer& body, Answer& a) {
            R ask;
            if (!ask.read(body)) return false;
            f(ask, a);
            return true;
        };
    }
};

struct Answers {
    Answers(std::initializer_list<AnswerRow>, const char* file = __builtin_FILE());    // two for one request end the program
    static const AnswerRow* find(const wire::Type* request);
};

}    // namespace server

#define ANSWERS(...) static const Answers answers_listed({__VA_ARGS__});
