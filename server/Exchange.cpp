/*
 * Holds the life of one transaction: the time is fixed, changes gather in the worlds and messages
 * in three boxes, and the boxes are sent only after commit() has succeeded. Features write through
 * Answer into the first or last box; finish() fills the one between from what each changed
 * player's Untold has noted. apart() runs a step that can be undone alone. An Answer made with a
 * sink has no exchange and hands its records straight on.
 */
#include "server/Exchange.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "base/Machine.h"
#include "protocol/event.h"
#include "protocol/role.h"
#include "server/Clock.h"

namespace server {

static thread_local int32_t exchangeTime = 0;

int32_t machineTime(const Worlds& worlds) {
    // Clamped in 64 bits before the cast, so that a large offset can't wrap round to a negative
    // time.
    return int32_t(std::clamp<int64_t>(nowSeconds() + worlds.clock.offset(), 0, lastTime));
}
// Outside an exchange this is the machine's bare clock, without the skipped offset; machineTime()
// includes that.
int32_t now() { return exchangeTime ? exchangeTime : int32_t(nowSeconds()); }

std::string frameOf(uint32_t id, const wire::Field& record) {
    csv::Buffer b(256, csv::Buffer::Growing);
    // Keeps a place for the length, which is known only at the end, when pos goes back to 0. It
    // counts itself and the id: a record of 10 bytes gives 18.
    csv::Writer::WriteBinBase<uint32_t>(b, 0);
    csv::Writer::WriteBinBase(b, id);
    wire::write(record, b);
    const int length = std::exchange(b.pos, 0);
    csv::Writer::WriteBinBase(b, length);
    return {reinterpret_cast<char*>(b.base), size_t(length)};
}

// ---- The transaction

Exchange::Exchange(Worlds& all, int32_t time) : worlds(all), dice_(all.dice) {
    exchangeTime = time;
    TimeOffSetManager::s_ServerClientTimeOffset = time - nowSeconds();    // for rules that ask the time, but need no player
}

Exchange::~Exchange() {
    worlds.rollBack();
    // Exchanges in one thread mustn't nest: the end of the inner one would let now() run on for
    // the outer one.
    exchangeTime = 0;
}

void Exchange::undo() {
    worlds.undoStep();
    // Outside a step both marks are 0, so everything in the two boxes goes. changes_ is still
    // empty, as only finish() fills it.
    first_.erase(first_.begin() + ptrdiff_t(firstBefore_), first_.end());
    last_.erase(last_.begin() + ptrdiff_t(lastBefore_), last_.end());
}

void Exchange::apart(std::string_view whose, const std::function<void()>& step) {
    // The outer marks are kept so that steps can nest. With 3 messages in first_, a step that adds
    // 2 and throws is cut back to 3.
    const size_t outerFirst = std::exchange(firstBefore_, first_.size()), outerLast = std::exchange(lastBefore_, last_.size());
    worlds.beginStep();
    try {
        step();
    } catch (const std::exception& e) {
        undo();
        failures.push_back(format("%s is undone: %s", whose, e.what()));
    }
    worlds.endStep();
    firstBefore_ = outerFirst;
    lastBefore_ = outerLast;
}

bool Exchange::finish() {
    for (const Keeper* keeper : worlds.changing_)
        if (const auto* p = dynamic_cast<const Player*>(keeper)) tellChanges(*p);
    if (!worlds.commit()) return false;
    std::set<Session*> told;
    // The whole state of a login lies in first_, so changes made after it also arrive after it.
    for (const auto* box : {&first_, &changes_, &last_})
        for (const Message& message : *box) {
            if (tellsTime && told.insert(message.to).second) tellTime(*message.to, now());
            message.to->send(message.frame);
        }
    return true;
}

void tellTime(Session& to, int32_t time) {
    STRUCT_NCS_ROLE_PFOOF_TIME_RESULT record{time};
    to.send(frameOf(record.message_id_, wire::field(record)));
}

void Exchange::post(std::vector<Message>& box, const Player& to, uint32_t id, const wire::Field& record) {
    for (Session* session : worlds.sessions)
        if (session->online && session->player == &to) box.push_back({session, frameOf(id, record)});
}

void Exchange::tellChanges(const Player& p) {
    const auto tell = [&](auto record) { post(changes_, p, record.message_id_, wire::field(record)); };
    const Untold& untold = p.kept<Untold>();
    // Only the difference over the whole exchange counts: a value that went from 100 to 70 and
    // back is not told.
    for (const auto& [kind, before] : untold.valuesBefore)
        if (const int32_t value = p.value(ROLE_ATTR_VALUES(kind)); value != before)
            tell(STRUCT_NS_ROLE_VALUE{uint8_t(kind), value});
    // The ids in added and changed must belong to items he still has, since each is looked up
    // here.
    for (const int64_t uuid : untold.added) tell(STRUCT_NS_ROLE_ITEM_ADD{*p.item(uuid)});
    if (!untold.removed.empty()) tell(STRUCT_NS_ROLE_ITEM_DEL{{untold.removed.begin(), untold.removed.end()}});
    STRUCT_NS_ROLE_ITEM_UPDATE update;
    for (const int64_t uuid : untold.changed) update.items.push_back(*p.item(uuid));
    if (!update.items.empty()) tell(std::move(update));
}

void Exchange::tellWholeState(Session& session) {
    session.player->kept<Untold>() = {};    // the state holds all changes up to here
    pushState(*session.player,
              [&](uint32_t id, const wire::Field& record) { first_.push_back({&session, frameOf(id, record)}); });
    session.online = true;
}

// ---- What features see of it

Answer::Answer(Exchange& exchange, const World& w, const Player* to, Session* s, uint32_t asked)
    : id(asked), session(s), world(w.worlds().zone(w.zone)), worlds(w.worlds()), dice(worlds.dice), exchange_(&exchange),
      player_(to) {}

// Keeps only the address of sink, which must outlive this Answer.
Answer::Answer(const World& w, const Send& sink)
    : id(0), session(nullptr), world(w.worlds().zone(w.zone)), worlds(w.worlds()), dice(worlds.dice), sink_(&sink) {}

Answer Answer::to(const Player& p) {
    if (exchange_) return {*exchange_, p.world, &p};
    return *this;
}

void Answer::undo() {
    if (exchange_) exchange_->undo();
}

void Answer::apart(std::string_view whose, const std::function<void()>& step) {
    if (exchange_) exchange_->apart(whose, step);
    else step();
}

void Answer::pushWholeState() { exchange_->tellWholeState(*session); }

uint32_t Answer::replyId() const {
    const catalogue::Message* asked = catalogue::message(id);
    if (!asked) throw std::logic_error("a reply where nobody has asked");
    return asked->answer;
}

void Answer::send(uint32_t as, const wire::Field& record, Place place) {
    if (sink_) return (*sink_)(as, record);
    auto& box = place == Place::First ? exchange_->first_ : exchange_->last_;
    // The asker's own line gets the message; without a session it goes to the player's online
    // lines, and without either nothing is sent.
    if (session) box.push_back({session, frameOf(as, record)});
    else if (player_) exchange_->post(box, *player_, as, record);
}

}    // namespace server
