/*
 * Collects the messages and records that register themselves through their constructors, and finds
 * them by id, name or type. The lists hold plain pointers, so an entry must live as long as the
 * program, as the static ones made by ID and WALK do. Sorting and indexing happen once, at the
 * first lookup, so registration has to be over by then.
 */
#include "protocol/Catalogue.h"

#include <algorithm>
#include <unordered_map>

namespace catalogue {

namespace {

// Filled while the program starts, so each list is made by its first entry.
std::vector<const Message*>& allMessages() {
    static std::vector<const Message*> all;
    return all;
}
std::vector<const Record*>& allRecords() {
    static std::vector<const Record*> all;
    return all;
}

}        // namespace

// An answer of 0 means the message's own id: MailTake waits for 5000072, while GiftBagOpen names
// 5000034.
Message::Message(const char* n, uint32_t i, const wire::Type* s, const wire::Type* r, uint32_t a, uint32_t no)
    : name(n), id(i), sent(s), read(r), answer(a ? a : i), refusal(no) {
    allMessages().push_back(this);
}

Record::Record(const char* n, const wire::Type* t, void (*m)(const Use&)) : name(n), type(t), make(m) {
    allRecords().push_back(this);
}

const std::vector<const Message*>& messages() {
    // Sorts the registered list in place and keeps a reference to it; an entry added later would
    // land unsorted at the end and break the binary search in message().
    static const auto& sorted = []() -> auto& {
        auto& all = allMessages();
        std::sort(all.begin(), all.end(), [](auto* a, auto* b) { return a->id < b->id; });
        return all;
    }();
    return sorted;
}

const Message* message(uint32_t id) {
    const auto& all = messages();
    const auto at = std::lower_bound(all.begin(), all.end(), id, [](auto* m, uint32_t wanted) { return m->id < wanted; });
    return at != all.end() && (*at)->id == id ? *at : nullptr;
}

const std::vector<const Record*>& records() {
    static const auto& sorted = []() -> auto& {
        auto& all = allRecords();
        // Through string_view the names compare by their text; bare pointers would compare by
        // address.
        std::sort(all.begin(), all.end(), [](auto* a, auto* b) { return std::string_view(a->name) < b->name; });
        return all;
    }();
    return sorted;
}

const Record* record(const wire::Type* type) {
    static const auto byType = [] {
        std::unordered_map<const wire::Type*, const Record*> all;
        // If two records share a type, emplace keeps the first one registered.
        for (const Record* r : allRecords()) all.emplace(r->type, r);
        return all;
    }();
    const auto at = byType.find(type);
    return at == byType.end() ? nullptr : at->second;
}

std::string print(const wire::Type* type, csv::Buffer body) {
    const Record* r = record(type);
    if (!r) return "";
    std::string text = r->name;
    // The fresh record lives only during this call, so it is read and turned into text inside the
    // callback.
    r->make([&](const wire::Field& fresh) {
        text += wire::read(fresh, body, wire::newest) ? ' ' + wire::print(fresh) : " unreadable";
    });
    return text;
}

}        // namespace catalogue
