/*
 * Records the messages that reach the game and can falsify them on the way. One Ear, made at the
 * first call of ear(), keeps the last honest body of each id and swaps a message's body for a
 * false one when a twist is due or the dice say so. The script steps and lieOnce go the other way:
 * they build false bodies from the honest ones and have our own server push them. While they do,
 * the ear's pushing flag keeps it from hearing its own lies as honest messages.
 */
#include "app/play/Meddler.h"

#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "app/play/OwnServer.h"
#include "app/play/Sight.h"
#include "app/play/Twists.h"
#include "base/Cells.h"
#include "base/Complaints.h"
#include "base/Lookup.h"
#include "platform/PlayScript.h"
#include "protocol/Catalogue.h"
#include "server/Server.h"
#include "stage/Touch.h"

using namespace play;

void Heard::walk(wire::Walk& w) { w(id, request, body); }

namespace {

// Throws for an id that the catalogue lacks or that has no record to read, so a mistyped id in a
// script fails with a message.
const wire::Type& recordOf(uint32_t id) {
    const catalogue::Message* message = catalogue::message(id);
    if (!message || !message->read) throw Trouble("the game reads no such message");
    return *message->read;
}

// Both the record that was sent and the id of the answer must fit, as either alone could belong to
// several requests. The first fit wins; 0 stands for a message that answers nothing known.
uint32_t requestOf(const NetworkMsg& msg) {
    if (!msg.awaited) return 0;
    for (const catalogue::Message* message : catalogue::messages())
        if (message->sent == msg.awaited->record && message->answer == uint32_t(msg.id)) return message->id;
    return 0;
}

// Up to three lies at once, half of them plausible numbers.
std::string severalLies(const wire::Type& record, std::string body, std::mt19937& dice) {
    const std::vector<Twist> twists = drawTwists(record, body, SIZE_MAX, dice);
    // A body without possible twists makes no round and comes back unchanged; otherwise there are
    // one to three, each applied to the result of the one before.
    for (size_t left = twists.empty() ? 0 : 1 + dice() % 3; left > 0; --left) {
        Twist twist = twists[dice() % twists.size()];
        // A value that ends in a digit passes for a number. Half of these are replaced by one from
        // 0 to 7 or from 0 to 119, so "2147483647" may become "5" or "87", which simple range
        // checks would let through.
        if (dice() % 2 && std::isdigit(static_cast<unsigned char>(twist.value.back())))
            twist.value = std::to_string(dice() % (dice() % 2 ? 8 : 120));
        body = twisted(record, body, twist);
    }
    return body;
}

// Of the handlers that store messages the newest hears them first: this one, before the model.
class Ear : public MessageHandlerInterface {
public:
    std::vector<Heard> heard;
    std::map<uint32_t, std::string> honest;    // the last body of each id
    // One twist for an id, used up by the next message that has it.
    std::map<uint32_t, Twist> due;
    // Set by pushAll. Without it a pushed lie would land in honest and be the base of the next
    // one.
    bool pushing = false;
    // Borrowed from the caller of lieOften; null means no random lies.
    std::mt19937* liar = nullptr;

    // Leaves liar as it is, so random lies go on after a "listen".
    void forget() { heard.clear(), honest.clear(), due.clear(); }

private:
    Standing standing() const override { return Standing::Model; }

    bool onMessage(NetworkMsg& msg) override {
        if (pushing) return false;
        const auto id = uint32_t(msg.id);
        // The reference stays good below: honest holds its own copy, apart from msg.body, which
        // may be exchanged.
        const std::string& body = honest[id].assign(reinterpret_cast<char*>(msg.body.base), size_t(msg.body.end));
        heard.push_back({id, requestOf(msg), body});
        constexpr int oneIn = 12;
        // Without a liar no dice are thrown; with one, a message in twelve on average is
        // falsified.
        const catalogue::Message* message = liar && (*liar)() % oneIn == 0 ? catalogue::message(id) : nullptr;
        if (message && message->read) {
            lie_ = severalLies(*message->read, body, *liar);
            msg.body = csv::Buffer::view(lie_);
        }
        // A due twist starts from the honest body again and so replaces a random lie made just
        // above. extract() removes it, so later messages of this id pass unchanged.
        if (const auto twist = due.extract(id)) {
            lie_ = twisted(recordOf(id), body, twist.mapped());
            msg.body = csv::Buffer::view(lie_);
        }
        return false;
    }

    // A member and not a local variable, because msg.body is a view of it that is read after
    // onMessage has returned.
    std::string lie_;
};

// Made on first use and deliberately not destroyed, so it is still there while other statics go
// down at exit.
Ear& ear() {
    static Ear& one = *new Ear;
    return one;
}

server::Server& ownServer() {
    if (!OwnServer::get()) throw Trouble("our server doesn't run");
    return *OwnServer::get();
}

uint32_t idIn(const Words& w) { return uint32_t(csv::toInt(w.text(0))); }
Twist twistIn(const Words& w) { return {int(w.number(1)), w.text(2)}; }

void twist(const Words& w) {
    // Called only for its exception: a wrong id should fail in this step, not later inside
    // onMessage.
    recordOf(idIn(w));
    // The assignment replaces the whole map, so a second "twist" before the first was used drops
    // the first.
    ear().due = {{idIn(w), twistIn(w)}};
}

// An id not heard yet gets an empty body of its record, so messages can be pushed that the server
// has not sent.
std::string honestBody(uint32_t id) { return ear().honest.contains(id) ? ear().honest[id] : emptyBody(recordOf(id)); }

// Sends the bodies as they are, even if they don't fit the record of the id. The flag must stay up
// over both frames, since the ear hears the messages only when the game reads them.
void pushAll(uint32_t id, std::vector<std::string> bodies) {
    ear().pushing = true;
    for (std::string& bytes : bodies) {
        // A row of bytes, without the count that a text or list would put before them.
        const wire::Type raw{.kind = wire::Type::Record, .width = 0, .walk = [](void* text, wire::Walk& walk) {
                                 for (char& byte : *static_cast<std::string*>(text)) walk(byte);
                             }};
        ownServer().push(id, {&bytes, &raw});
    }
    nextFrame();    // they arrive
    nextFrame();    // and are read
    ear().pushing = false;
}

void push(const Words& w) {
    const uint32_t id = idIn(w);
    const std::string body = honestBody(id);
    std::vector<std::string> bodies;
    // A body of 10 bytes gives cuts of 0, 5 and 9. For an empty one the last length wraps round to
    // the largest size_t, which substr() takes as "all there is", so it yields three empty bodies.
    if (w.text(1) == "cut") bodies = {"", body.substr(0, body.size() / 2), body.substr(0, body.size() - 1)};
    else bodies = {twisted(recordOf(id), body, twistIn(w))};
    pushAll(id, std::move(bodies));
}

// One of each message that the model or the main scene takes, with one field changed; or all that can be made so, of
// messages FROM to TO. What harm it does shows at once, in the red dots, or when pages open: "lies 7", "tour".
void lie(const Words& w) {
    complaints::expect("");
    const bool all = w.text(0) == "all";
    // The limits count only after "all": "lies all 100 200" takes ids 100 to 200, "lies all" takes
    // 0 to INT_MAX, and "lies 7" has a seed and no limits.
    const auto bound = [&](size_t i, int open) { return uint32_t(all && w.count() > i ? csv::toInt(w.text(i)) : open); };
    const uint32_t first = bound(1, 0), last = bound(2, INT_MAX);
    std::mt19937 dice(all ? 1 : unsigned(w.number(0)));
    for (const catalogue::Message* message : catalogue::messages()) {
        if (!message->read || message->id < first || message->id > last ||
            !(ModelRows::has(message->id) || mainScene().hasRow(message->id)))
            continue;
        const std::string body = honestBody(message->id);
        std::vector<Twist> twists = drawTwists(*message->read, body, SIZE_MAX, dice);
        if (!all && !twists.empty()) twists = {twists[dice() % twists.size()]};
        for (const Twist& t : twists) {
            // Logged before the push and worded like the push step, so the last line before a
            // failure can be put into a script to repeat it.
            logInfo("play", "push %d %d %s", message->id, t.field, t.value);
            pushAll(message->id, {twisted(*message->read, body, t)});
        }
    }
}

// An id appears once for each shown screen that takes it, so a reply shared by several is drawn
// more often.
std::vector<uint32_t> repliesToShownScreens() {
    std::vector<uint32_t> ids;
    const std::vector<std::string> shown = Sight::now().screens;
    for (const ScreenClass* screen : ScreenClass::all())
        if (std::ranges::count(shown, screen->name))
            for (const Spec::Reply& row : screen->spec().replies) ids.push_back(row.id);
    return ids;
}

void release(const Words&) {
    ownServer().release();
    wait(rest);
}

void giveUp(const Words&) {
    MessagePump& pump = *MessagePump::GetInstance();
    pump.awaited.clear();
    pump.hooks.lineEnded();
    stage::TouchLock::endAll();
}

const Steps steps{
    {"twist", "MESSAGE FIELD VALUE", twist},
    {"push", "MESSAGE FIELD VALUE, or push MESSAGE cut", push},
    {"lies", "SEED, or all [FROM TO]", lie},
    {"hold", "REQUEST", [](const Words& w) { ownServer().hold(idIn(w)); }},
    {"release", "", release},
    {"giveUp", "", giveUp},
    {"listen", "", [](const Words&) { ear().forget(); }},
};

}    // namespace

std::vector<Heard> play::takeHeard() { return std::exchange(ear().heard, {}); }

// When a shown screen takes replies, half the calls draw from those alone; the others add what the
// model or the main scene takes. A drawn id without a readable record sends nothing.
void play::lieOnce(std::mt19937& dice) {
    std::vector<uint32_t> ids = repliesToShownScreens();
    if (ids.empty() || dice() % 2)
        for (const catalogue::Message* message : catalogue::messages())
            if (ModelRows::has(message->id) || mainScene().hasRow(message->id)) ids.push_back(message->id);
    const uint32_t id = ids[dice() % ids.size()];
    const catalogue::Message* message = catalogue::message(id);
    if (!message || !message->read) return;
    logInfo("play", "a false %d", id);
    pushAll(id, {severalLies(*message->read, honestBody(id), dice)});
}

// Keeps the pointer, so the dice must live until lieOften(nullptr) or another call replaces them.
void play::lieOften(std::mt19937* dice) { ear().liar = dice; }
