// Steps of play scripts that give our server orders, and that let a second account play on a bare line:
//
//     do skip 1d
//     told QuizOver "20 300 1"                    # the player hears this, whatever our server thinks
//     other comrade do level 70
//     other comrade sends MailTake "1"            # the fields in their order, as wire::print writes them
//     other comrade hears MailTake "0"            # since he last sent something; the record begins so
#include "app/play/OwnServer.h"
#include "base/Format.h"
#include "base/WalkText.h"
#include "platform/PlayScript.h"
#include "server/BareLine.h"

using namespace play;

static server::Server& ourServer() {
    if (!OwnServer::get()) throw Trouble("our server doesn't run");
    return *OwnServer::get();
}

static std::string joined(const Words& w, size_t from) {
    std::string text;
    for (size_t i = from; i < w.count(); ++i) text += (i > from ? " " : "") + w.text(i);
    return text;
}

static void check(const std::string& wrong) {
    if (!wrong.empty()) throw Trouble(wrong);
}

static void order(const Words& w) {
    check(ourServer().order(joined(w, 0)));
    wait(rest);
}

static const catalogue::Message& messageCalled(const std::string& word) {
    for (const catalogue::Message* message : catalogue::messages())
        if (word == message->name || word == std::to_string(message->id)) return *message;
    throw Trouble("protocol/*.ids has no such message");
}

// What scanStored reads is handed on: the further fields stay as a new record has them.
static void make(const wire::Type* type, const std::string& fields, const catalogue::Record::Use& use) {
    const catalogue::Record* record = catalogue::record(type);
    if (!record) throw Trouble("the game has no such message");
    record->make([&](const wire::Field& made) {
        if (!fields.empty() && !wire::scanStored(fields, made)) throw Trouble(format("these are no fields of %s", record->name));
        use(made);
    });
}

static void tell(const Words& w) {
    const catalogue::Message& message = messageCalled(w.text(0));
    make(message.read, joined(w, 1), [&](const wire::Field& record) { ourServer().push(message.id, record); });
    wait(rest);
}

static void send(server::BareLine& line, const catalogue::Message& message, const std::string& fields) {
    line.forget();
    make(message.sent, fields, [&](const wire::Field& request) { line.sendField(message.id, request); });
}

static void expect(const server::BareLine& line, const catalogue::Message& message, const std::string& begin) {
    std::string all;
    for (const std::string& body : line.bodies(message.id)) {
        const std::string text = message.read ? catalogue::print(message.read, csv::Buffer::view(body)) : "";
        const std::string fields = text.substr(text.find(' ') + 1) + ' ';    // behind the record's name
        if (begin.empty() || fields.starts_with(begin + ' ')) return;
        all += "\n    " + text;
    }
    throw Trouble(all.empty() ? "he hasn't" : "he has heard:" + all);
}

static void other(const Words& w) {
    server::BareLine& line = ourServer().bareLine(w.text(0));
    const std::string what = w.count() > 1 ? w.text(1) : "";
    if (what == "do") check(line.order(joined(w, 2)));
    else if (what == "sends") send(line, messageCalled(w.text(2)), joined(w, 3));
    else if (what == "hears") expect(line, messageCalled(w.text(2)), joined(w, 3));
    else if (what == "leaves") line.logOut();
    else if (what == "returns") line.logIn();
    else if (!what.empty()) throw Trouble("he can't do this");
    wait(rest);
}

static const Steps steps{
    {"do", "ORDER", order},
    {"told", "MESSAGE [FIELDS]", tell},
    {"other", "ACCOUNT [do ORDER, sends MESSAGE FIELDS, hears MESSAGE [FIELDS], leaves or returns]", other},
};
