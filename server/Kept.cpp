/*
 * Holds state as typed values and finds out which rows of it must be written. toChange() puts a
 * copy into before_ ahead of the first change in an answer, and unsaved() compares the values with
 * these copies. It has to run before keepChanges() or undoChanges(), since both clear them.
 */
#include "server/Kept.h"

#include "base/Lookup.h"
#include "base/Machine.h"
#include "base/WalkText.h"
#include "server/World.h"

namespace server {

// Built at the first call, since the KEPT constants of several source files enlist before main()
// in no fixed order.
static std::map<std::string, const KeptType*>& typesByRow() {
    static std::map<std::string, const KeptType*> all;
    return all;
}

void KeptType::enlist() {
    const std::shared_ptr<void> fresh = make(nullptr);
    // With an empty rows(), as in Untold, the loop never runs: isStored stays false, and
    // dropPassing() removes the value after the answer.
    for (const KeptRow& row : rows(fresh.get(), name)) {
        isStored = true;
        if (typesByRow().emplace(row.name, this).second) continue;
        std::fprintf(stderr, "two kinds of state are kept as \"%s\"\n", row.name);
        std::abort();
    }
}

void* Keeper::toRead(const KeptType& type) const {
    std::shared_ptr<void>& value = values_[&type];
    if (!value) value = type.make(nullptr);
    return value.get();
}

void* Keeper::toChange(const KeptType& type) {
    void* const value = toRead(type);
    // Must come before note() fills before_, or the keeper would never be listed as changing.
    if (before_.empty()) worlds_.changing_.push_back(this);
    std::shared_ptr<void> copy;
    // One copy serves both maps. A step begun after the first change finds before_ filled, and
    // gets a copy of the value as it is by then.
    const auto note = [&](std::shared_ptr<void>& before) {
        if (!before) before = copy ? copy : copy = type.make(value);
    };
    note(before_[&type]);
    if (!worlds_.steps_.empty()) note(worlds_.steps_.back()[this][&type]);
    return value;
}

Keeper::Loaded Keeper::load(const std::string& name, std::string_view text) {
    const KeptType* type = valueIn(typesByRow(), name);
    if (!type) return Loaded::Unknown;
    // The fields point into the live value, so scanning fills it in place, and toRead() keeps
    // loading from counting as a change.
    const std::vector<KeptRow> rows = type->rows(toRead(*type), type->name);
    const wire::Field value = std::ranges::find(rows, name, &KeptRow::name)->value;
    return wire::scanStored(text, value) ? Loaded::Yes : Loaded::Unreadable;
}

// Rows that this program doesn't know stay in the store, since only what changes is ever written.
std::string Keeper::loadAll(const StoredRows& rows) {
    stored_ = true;
    std::string unreadable;
    for (const auto& [name, text] : rows)
        if (load(name, text) == Loaded::Unreadable) unreadable = name;
    return unreadable;
}

// Comparing the wire form is many times cheaper than printing.
static void writeValue(const wire::Field& value, csv::Buffer& b) {
    struct Wrapper {
        wire::Field value;
        FIELDS(value)
    } wrapper{value};
    wire::write(wire::field(wrapper), b);
}
static bool differ(const wire::Field& value, const wire::Field& before) {
    csv::Buffer a(1024, csv::Buffer::Growing), b(1024, csv::Buffer::Growing);
    writeValue(value, a);
    writeValue(before, b);
    return a.pos != b.pos || std::memcmp(a.base, b.base, size_t(a.pos)) != 0;
}

static void printDifferences(const KeptType& type, void* value, void* before, StoredRows& out) {
    // Rows are paired by index: a type's rows() must give the same rows in the same order for
    // every value.
    const std::vector<KeptRow> rows = type.rows(value, type.name), old = type.rows(before, type.name);
    for (size_t i = 0; i < rows.size(); ++i)
        if (differ(rows[i].value, old[i].value)) out[rows[i].name] = wire::print(rows[i].value);
}

StoredRows Keeper::unsaved() const {
    StoredRows rows;
    for (const auto& [type, before] : before_) printDifferences(*type, values_[type].get(), before.get(), rows);
    const bool firstTime = !stored_ && (!rows.empty() || before_.empty());
    if (firstTime)
        for (const auto& [type, value] : values_) printDifferences(*type, value.get(), type->make(nullptr).get(), rows);
    return rows;
}

void Keeper::keepChanges() {
    // This looks for the passing types in before_, so it can't follow the clear().
    dropPassing();
    before_.clear();
}

void Keeper::dropPassing() {
    std::erase_if(before_, [this](const auto& before) { return !before.first->isStored && values_.erase(before.first); });
}

void Keeper::restore(const Values& before) {
    ++revision_;
    // assign() moves its source away, and a copy in before_ may be shared with a step, so a
    // further copy is used up instead.
    for (const auto& [type, value] : before) type->assign(values_[type].get(), type->make(value.get()).get());
}

void Keeper::undoChanges() {
    restore(before_);
    keepChanges();
}

}    // namespace server
