// One message id and the function that handles it. It gets the record that arrived and, if it asks for it, the request
// that this answers:
//
//     static void taken(const STRUCT_NS_ROLE_MAIL_TAKE&, const STRUCT_NC_ROLE_MAIL_TAKE& asked) { ... }
//     static void opened(const None&, const STRUCT_NC_ROLE_MAIL_READ& asked) { ... }        // nobody reads its body
//     static const ModelRows stored{taken, opened};
//
// The id stands in the record, or in the request; a row without either, or for a record that comes under several, names it.
#pragma once

#include "Classes/Core/net/NetworkMsg.h"

class MessageRow {
public:
    template<class R>
    MessageRow(void (*f)(const R&), uint32_t id = R::message_id_)
        : id(id), function_(reinterpret_cast<Function>(f)), call_([](Function f, const NetworkMsg& m) {
              if (R record; m.read(record)) reinterpret_cast<void (*)(const R&)>(f)(record);
          }) {}
    template<class R, class Q>
    MessageRow(void (*f)(const R&, const Q&), uint32_t id = replyId<R, Q>())
        : id(id), function_(reinterpret_cast<Function>(f)), call_([](Function f, const NetworkMsg& m) {
              if (R record; m.read(record)) reinterpret_cast<void (*)(const R&, const Q&)>(f)(record, m.template asked<Q>());
          }) {}

    void operator()(const NetworkMsg& m) const { call_(function_, m); }    // not for a record that can't be read

    uint32_t id;

private:
    using Function = void (*)();
    Function function_;
    void (*call_)(Function, const NetworkMsg&);
};
