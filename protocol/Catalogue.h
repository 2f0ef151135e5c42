// All messages by id and all records by name: for tests, the log, the awaited replies and our server.
// Every family of records has a source file that walks its records and then includes its list of messages:
//
//     WALK(STRUCT_NS_ROLE_MAIL_TAKE) { w(result); if (result == 0) w(more); }
//     #include "protocol/mail.ids"
//
//     // in the list: name, id, what the client sends, what it reads; a fifth entry names another id that answers
//     ID(MailTake, 5000072, STRUCT_NC_ROLE_MAIL_TAKE, STRUCT_NS_ROLE_MAIL_TAKE)
//     ID(GiftBagOpen, 5000032, STRUCT_NC_ROLE_OPEN_GIFTBAG, None, 5000034)
//     ID(CommentNew, 5000402, STRUCT_NCS_HERO_COMMENT_NEW, STRUCT_NSC_HERO_COMMENT_NEW, {}, 5000403)
//
// A sixth entry names the id under which a refusal comes in place of the answer: it ends the wait as well.
// None in the third place: the client never sends this id. None in the fourth: it reads no body under this id.
#pragma once

#include "protocol/record.h"

#include <functional>

namespace catalogue {

struct Message {
    Message(const char* name, uint32_t id, const wire::Type* sent, const wire::Type* read, uint32_t answer = 0, uint32_t refusal = 0);

    const char* name;
    uint32_t id;
    const wire::Type* sent;        // by the client, or null
    const wire::Type* read;        // by the client, or null
    uint32_t answer;               // the id under which the answer comes: mostly the same
    uint32_t refusal;              // or this one in its place; mostly 0
};

const Message* message(uint32_t id);        // null: no such id
const std::vector<const Message*>& messages();        // by id

template<class R> const wire::Type* typeOf() { return std::same_as<R, None> ? nullptr : &wire::TypeOf<R>::type; }

// Whether the client sends this record under that id.
template<class R> bool sentAs(uint32_t id) {
    const Message* m = message(id);
    return m && m->sent == typeOf<R>();
}

struct Record {
    using Use = std::function<void(const wire::Field&)>;
    Record(const char* name, const wire::Type* type, void (*make)(const Use&));

    const char* name;
    const wire::Type* type;
    void (*make)(const Use&);        // a new one, which lives as long as the call
};

const Record* record(const wire::Type*);        // null for null
const std::vector<const Record*>& records();        // by name

template<class R> void make(const Record::Use& use) {
    R fresh;
    use(wire::field(fresh));
}

// The body of a message as text, for tests. Never for the log: bodies hold passwords.
std::string print(const wire::Type*, csv::Buffer body);

// A record that travels under one id states it; the list must agree.
template<class R> constexpr bool goesUnder(uint32_t id) {
    if constexpr (requires { R::message_id_; }) return R::message_id_ == id;
    else return true;
}

}        // namespace catalogue

#define WALK(R)                                                                                       \
    static const catalogue::Record R##_record{#R, &wire::TypeOf<R>::type, catalogue::make<R>};        \
    void R::walk(wire::Walk& w)

#define ID(name, id, Sent, Read, ...)                                                                                              \
    static_assert(catalogue::goesUnder<Sent>(id) && catalogue::goesUnder<Read>(id), #name ": a record states another id");     \
    static const catalogue::Message name##_message{#name, id, catalogue::typeOf<Sent>(), catalogue::typeOf<Read>() __VA_OPT__(,) __VA_ARGS__};
