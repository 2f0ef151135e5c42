// Envelopes of ingots among friends. They are earned by spending ingots and by recharging, by the rule that the page shows.
#include "Classes/public/BannedWords.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/EventType.h"
#include "base/CountOn.h"
#include "base/Utf8.h"
#include "protocol/redenvelope.h"
#include "server/Rivals.h"
#include "server/about.h"
#include "server/answers/Social/channels.h"
#include "server/answers/Social/friends.h"
#include "server/events.h"
#include "server/mail.h"
#include "server/payments.h"

namespace server {

namespace {

struct Envelopes {
    STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE state;
    FIELDS(state)
};
constexpr int32_t mostReceived = 10;
// Counted up from -2, so Closed is -1, Sent 0, SentBefore 1, Full 2 and NoneLeft 3. These are the
// numbers in the reply to a sender; open shares only Closed and has a 1 of its own.
enum Result : int32_t { NotAllowed = -2, Closed, Sent, SentBefore, Full, NoneLeft };

}    // namespace

KEPT(Envelopes, "envelopes")

static STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE& stateOf(Player& p) { return p.kept<Envelopes>().state; }
static bool runs(const Player& p) { return eventRuns(p, EventType::RedEnvelopes); }

// Addressed to this player by name, because the answer at hand may belong to somebody else:
// handOver tells the receiver during the sender's request.
static void tell(const Player& p, Answer& a) { a.to(p).push(p.kept<Envelopes>().state); }
static void tellAtNotice(const Player& p, const Run&, Answer& a) { tell(p, a); }

// ---- Earning them

static void spend(Player& p, int32_t ingotsSpent, Answer& a) {
    if (!runs(p)) return;
    auto& state = stateOf(p);
    int missing = 0, next = 0;
    // The exchange stores the new total and returns the old one. The rule gets both, so an
    // envelope is earned only for what lies between them: from 90 to 130, the first 90 are not
    // counted again. The two other results have to be taken but are not used.
    const int32_t before = std::exchange(state.goldSpent, plus(state.goldSpent, ingotsSpent));
    state.sendable += RoleAssist::CalculateRedEnvelopeFromCost(before, state.goldSpent, missing, next);
    tell(p, a);
}

static void recharge(Player& p, const Payment& payment, Answer& a) {
    if (!runs(p)) return;
    auto& state = stateOf(p);
    int missing = 0, next = 0;
    // The same step as in spend, with a total of its own, so spending and recharging earn
    // separately.
    const int32_t before = std::exchange(state.recharged, state.recharged + payment.money);
    state.sendable += RoleAssist::CalculateRedEnvelopeFromSave(before, state.recharged, missing, next);
    tell(p, a);
}

// ---- Sending them

// One in twelve simulated players has all that he may receive.
static bool isFull(const Player& p) {
    // An empty account marks a simulated player. Of those, the ids 4, 16, 28 and so on are full
    // for good; a real player is full from ten envelopes in the present run.
    return p.account().empty() ? p.id % 12 == 4 : p.kept<Envelopes>().state.receivedCount >= mostReceived;
}

static void handOver(Player& from, Player& to, const std::string& message, Answer& a) {
    auto& state = stateOf(to);
    const auto sender = about<ClientRecvRedEnvelopeInfo>(from);
    state.received.push_back({from.id, sender.headId, 0, message, from.name()});
    // Counts what has come in during the run and is not lowered by opening, so opening an envelope
    // makes no room for another.
    ++state.receivedCount;
    tell(to, a);
}

static void friends(const Player& p, const STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_REQUEST&, Answer& a) {
    enum : int32_t { CanGet, Served, CantGetMore };
    const std::vector<int32_t>& sentTo = p.kept<Envelopes>().state.sentTo;
    STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_RESPONSE r;
    for (const int32_t id : p.kept<Friends>().ids) {
        const Player* other = neighbour(p, id);
        if (!other) continue;
        auto entry = about<RedEnvelopeFriend>(*other);
        entry.online = seemsOnline(*other);
        // Whoever has already had one from him is shown as served, even if he is full as well.
        entry.sendState = std::ranges::count(sentTo, id) ? Served : isFull(*other) ? CantGetMore : CanGet;
        r.friends.push_back(entry);
    }
    a.reply(r);
}

// The first reason that applies wins. A missing `other` ends as NotAllowed, so the last line can
// rely on the pointer. The message is measured in characters and not in bytes, so 50 letters with
// accents still pass.
static int32_t refusalOf(const Player& p, const STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_REQUEST& ask, const Player* other) {
    constexpr size_t longest = 50;
    const auto& state = p.kept<Envelopes>().state;
    if (!runs(p)) return Closed;
    if (!other || !std::ranges::count(p.kept<Friends>().ids, ask.roleId) || countCharacters(ask.message) > longest)
        return NotAllowed;
    if (state.sendable <= 0) return NoneLeft;
    if (std::ranges::count(state.sentTo, ask.roleId)) return SentBefore;
    return isFull(*other) ? Full : Sent;
}

static void send(Player& p, const STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_REQUEST& ask, Answer& a) {
    Player* other = neighbour(p, ask.roleId);
    // All checks are done before anything is changed, so a refusal costs no envelope.
    if (const int32_t refusal = refusalOf(p, ask, other); refusal != Sent)
        return a.refuse(STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_RESPONSE{refusal});
    auto& state = stateOf(p);
    --state.sendable;
    ++state.totalSent;
    // Bars a second envelope to the same friend until begin clears the list for the next run.
    state.sentTo.push_back(other->id);
    addToLog(state.sent, {0, now(), other->name()});
    a.reply(STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_RESPONSE{Sent});
    tell(p, a);
    // Somebody who has blocked the sender still gets the envelope, but without the words. The
    // sender's reply has already gone in and does not show it.
    const std::string message = hasBlocked(*other, p.id) ? "" : withoutBannedWords(ask.message);
    // For a simulated friend nothing is stored, though the sender has used up an envelope and has
    // it in his records.
    if (!other->account().empty()) handOver(p, *other, message, a);
}

// ---- Opening them, the oldest first

static int32_t ingotsIn(Dice& dice) { return dice.between(10, 100); }

static void open(Player& p, const STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_REQUEST&, Answer& a) {
    constexpr int32_t none = 1;
    auto& state = stateOf(p);
    if (!runs(p)) return a.refuse(STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_RESPONSE{Closed});
    if (state.received.empty()) return a.refuse(STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_RESPONSE{none});
    // The amount is drawn on opening, so it is not known while the envelope lies unopened.
    const int32_t amount = ingotsIn(a.dice);
    // The log needs the sender's name, so it is written before the envelope is erased.
    addToLog(state.opened, {0, now(), amount, state.received.front().name});
    state.received.erase(state.received.begin());
    ++state.totalOpened;
    state.totalGold += amount;
    give(p, {ingots(amount)}, a);
    a.reply(STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_RESPONSE{0, amount});
    tell(p, a);
}

// ---- Simulated friends send two a day

static void friendsSend(Player& p, Answer& a) {
    static constexpr const char* wishes[] = {"Good luck in all your battles!", "For better wine tonight.",
                                             "You would do the same for me.", "May your granaries be full."};
    constexpr int32_t aDay = 2, most = 6;    // they leave room for those of other players
    if (!runs(p)) return;
    std::vector<Player*> senders;
    for (const int32_t id : p.kept<Friends>().ids)
        if (Player* other = neighbour(p, id); other && other->account().empty()) senders.push_back(other);
    // handOver raises the count that this condition reads: with five received only one more comes,
    // with six none. The sender is drawn anew each time, so both may come from the same friend.
    // Four of the ten places remain for real players.
    for (int32_t i = 0; i < aDay && !senders.empty() && p.kept<Envelopes>().state.receivedCount < most; ++i)
        handOver(*a.dice.oneOf(senders), p, a.dice.oneOf(wishes), a);
}

// Those of the first day have come with the event.
static void beginDay(Player& p, Answer& a) {
    if (runOf(p, EventType::RedEnvelopes).day() > 0) friendsSend(p, a);
}

// The totals and the records stay. What he has not opened arrives by mail.
static void begin(Player& p, const Run&, Answer& a) {
    auto& state = stateOf(p);
    // Must come before friendsSend, which would send nothing while the count of the last run still
    // stood at six or more. With the two totals at 0, the same spending earns envelopes again.
    state.sendable = state.receivedCount = state.goldSpent = state.recharged = 0;
    state.sentTo.clear();
    friendsSend(p, a);
}

static void end(Player& p, const Run&, Answer& a) {
    auto& state = stateOf(p);
    if (state.received.empty()) return;
    int32_t amount = 0;
    // One draw for each envelope, as if he had opened them himself: draws of 20, 50 and 90 make
    // one mail with 160 ingots. The records of opened envelopes are left alone.
    for (size_t i = 0; i < state.received.size(); ++i) amount += ingotsIn(a.dice);
    // Emptied before tell, so the client no longer shows envelopes whose ingots come by mail.
    state.received.clear();
    tell(p, a);
    deliverGoods(p, "Unopened envelopes", "Your friends had sent you these.", {ingots(amount)}, a);
}

ANSWERS(friends, send, open)
HOOKS(onRunBegins(EventType::RedEnvelopes, begin), onRunEnds(EventType::RedEnvelopes, end),
      afterNotice(EventType::RedEnvelopes, tellAtNotice), onNewDay(beginDay), onIngotsSpent(spend), onPaid(recharge))

}    // namespace server
