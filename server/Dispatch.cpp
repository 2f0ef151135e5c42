// What makes the server act: a request, an order, or its clock. Each is one exchange.
#include "base/Lookup.h"
#include "base/Machine.h"
#include "server/Clock.h"
#include "server/Connection.h"
#include "server/Orders.h"
#include "server/Sample.h"
#include "server/Timetable.h"

#include <sstream>

namespace server {

// An exception leaves the block through Exchange's destructor, which rolls the worlds back before
// the catch runs. BadOrder goes on to carryOut(), which tells the person; other exceptions are
// logged. False means that no message was sent, be it for an exception or a failed save.
bool Server::transact(int32_t time, const std::function<void(Exchange&)>& f) {
    try {
        Exchange exchange(worlds_, time);
        f(exchange);
        for (const std::string& failure : exchange.failures) fault(failure);
        return exchange.finish();
    } catch (const BadOrder&) {
        throw;
    } catch (const std::exception& e) {    // such as at() with a number from a request
        fault(format("an answer is undone: %s", e.what()));
        return false;
    }
}

bool Server::transact(const std::function<void(Exchange&)>& f) {
    tablesLoaded_ = true;
    // What is already due runs first, in exchanges of its own, and f then gets the time up to
    // which that is done. keepTime() uses the other overload, so the two don't call each other for
    // ever.
    keepTime();
    return transact(worlds_.clock.doneUntil, f);
}

void Server::keepTime() {
    // happen() and order() already hold lock_ when they get here, so it must be one that a thread
    // can take again.
    const std::lock_guard lock(lock_);
    if (!tablesLoaded_) return;
    const bool couldPlay = worlds_.followMachine();
    runDue(worlds_, machineTime(worlds_), couldPlay, [this](int32_t due, const auto& call) { transact(due, call); });
    // Sessions are told only when the offset has moved, say by 3600 after an order has skipped an
    // hour.
    if (toldOffset_ == worlds_.clock.offset()) return;
    toldOffset_ = worlds_.clock.offset();
    for (Session* session : worlds_.sessions)
        if (session->online) tellTime(*session, machineTime(worlds_));
}

// ---- Requests

static std::map<const wire::Type*, AnswerRow>& answers() {
    // Made at the first call, so that static Answers objects elsewhere can register before main()
    // in whatever order they are built.
    static std::map<const wire::Type*, AnswerRow> all;
    return all;
}

Answers::Answers(std::initializer_list<AnswerRow> rows, const char* file) {
    for (const AnswerRow& row : rows) {
        // emplace keeps the earlier row, and a second one for the same request stops the program.
        if (answers().emplace(row.request, row).second) continue;
        const catalogue::Record* record = catalogue::record(row.request);
        std::fprintf(stderr, "%s: two answers for %s\n", file, record ? record->name : "a request");
        std::abort();
    }
}

const AnswerRow* Answers::find(const wire::Type* request) { return findIn(answers(), request); }

const AnswerRow* Server::findAnswer(const wire::Type* request) const {
    const AnswerRow* row = findIn(replaced_, request);
    return row ? row : Answers::find(request);
}

void Server::replace(AnswerRow row) {
    const std::lock_guard lock(lock_);
    replaced_.insert_or_assign(row.request, std::move(row));
}

// Only a failed exchange gives false, and with that GameLine ends the connection. Requests that
// are unknown, come too early or can't be read are logged, and don't end it by themselves.
bool Server::handle(Session& session, uint32_t id, csv::Buffer body) {
    const catalogue::Message* message = catalogue::message(id);
    const AnswerRow* row = message ? findAnswer(message->sent) : nullptr;
    const auto name = [&] { return format("%s (%u)", message ? message->name : "unknown", id); };
    if (!row) {
        fault(name() + ": nobody answers it yet");
        return true;
    }
    if (row->needsPlayer && !session.player) {    // it waited on the closed line, and led this connection
        logInfo("server", "%s came before the login", name());
        return true;
    }
    keepTime();
    // An exchange of its own: the catching up stays even if the request fails, and its messages go
    // out before the reply.
    if (session.online && isBehind(*session.player, worlds_.clock.doneUntil))
        transact([&](Exchange& exchange) {
            Answer a(exchange, session.player->world, session.player);
            bringUpToDate(*session.player, a);
        });
    worlds_.obstacle.clear();
    const bool done = transact([&](Exchange& exchange) {
        Answer a(exchange, session.account ? session.account->world : worlds_.zone(1), session.player, &session, id);
        if (!row->call(body, a)) fault(name() + ": can't be read");
    });
    if (tellPerson_ && !worlds_.obstacle.empty()) tellPerson_(worlds_.obstacle);
    return done;
}

void Server::logOut(Session& session) {
    if (!session.online) return;
    transact([&](Exchange& exchange) {
        Answer a(exchange, session.player->world, session.player);
        leave(session, a);
    });
}

void Server::happen(const std::function<void(Player&, Answer&)>& f) {
    const std::lock_guard lock(lock_);
    for (GameLine* line : lines()) {
        Player* const p = line->session.player;
        if (!p) continue;
        // One exchange for each line, so that a failure with one player leaves the others' changes
        // alone.
        transact([&](Exchange& exchange) {
            Answer a(exchange, p->world, p, &line->session);
            f(*p, a);
        });
    }
}

void Server::happen(const std::function<void(Answer&)>& f) {
    const std::lock_guard lock(lock_);
    transact([&](Exchange& exchange) {
        Answer a(exchange, worlds_.zone(1), nullptr);
        f(a);
    });
}

// ---- Orders

static void carryOutFor(const Order& order, const Words& words, Player* p, Answer& a) {
    if (p) order.forPlayer(*p, words, a);
    else order.forServer(words, a);
    // Known only after the order has read what it needs. The throw undoes what it did, so an order
    // with a word too many changes nothing.
    if (words.unread()) throw BadOrder("there are too many words");
}

// A person hears at once what is wrong with an order that has to wait.
static void tryOnNewcomer(const Order& order, const Words& words, Worlds& worlds) {
    // Declared before the exchange, so that he still exists when its destructor rolls back.
    // finish() is not called here, so nothing of the trial is saved or sent.
    Player nobody(worlds.zone(1), 0);
    Exchange unfinished(worlds, machineTime(worlds));
    Answer a(unfinished, nobody.world, &nobody);
    Sample::fill(nobody, sampleOfStrangers);
    carryOutFor(order, words, &nobody, a);
}

std::string Server::carryOut(const std::string& text, const std::vector<Player*>& players) {
    std::istringstream line(text);
    std::string name;
    line >> name;
    const Order* order = Orders::find(name);
    if (!order) return format("There is no order \"%s\". These are known:%s", name, Orders::list());
    const Words words({std::istream_iterator<std::string>(line), {}});

    try {
        if (order->forPlayer && players.empty()) {
            tryOnNewcomer(*order, words, worlds_);
            waitingOrders_.push_back(text);
            return "";
        }
        // One exchange for the whole list: if the third player's turn throws, the first two lose
        // their changes too. An order without forPlayer runs once, with a null player.
        const bool done = transact([&](Exchange& exchange) {
            for (Player* p : order->forPlayer ? players : std::vector<Player*>{nullptr}) {
                Answer a(exchange, p ? p->world : players.empty() ? worlds_.zone(1) : players.front()->world, p);
                carryOutFor(*order, words, p, a);
            }
        });
        if (!done) return text + ": it has failed; the log says why";
    } catch (const BadOrder& bad) {
        return format("%s: %s. It goes: %s %s", text, bad.what(), order->name, order->words);
    }
    // The order may have skipped time: what fell due through that happens now, and the sessions
    // hear the new offset.
    keepTime();
    return "";
}

std::string Server::order(const std::string& text) {
    const std::lock_guard lock(lock_);
    std::vector<Player*> players;
    for (const GameLine* line : lines())
        if (line->session.online && !std::ranges::count(players, line->session.player)) players.push_back(line->session.player);
    return carryOut(text, players);
}

void Server::carryOutWaitingOrders(const Session& session) {
    if (!session.online) return;
    // The list is emptied first, so each order goes to the one player who comes first, and one
    // that fails isn't tried again.
    for (const std::string& text : std::exchange(waitingOrders_, {}))
        if (const std::string wrong = carryOut(text, {session.player}); !wrong.empty()) fault(wrong);
}

}    // namespace server
