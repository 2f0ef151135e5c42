// State that the server keeps over a restart. It stands beside its feature, for a player, a zone or all zones:
//
//     struct Arena {
//         int32_t fightsToday{};
//         std::vector<int32_t> beaten;
//         FIELDS(fightsToday, beaten)
//     };
//     KEPT(Arena, "arena")
//
//     p.kept<Arena>().fightsToday++;    a.world.kept<Ladder>();    a.worlds.kept<InvitationCodes>();
//
// It is stored under its name as wire::print gives it. New fields go to the end: what was stored before still loads.
#pragma once

#include "base/Walk.h"

#include <map>
#include <memory>
#include <utility>

namespace server {

// One stored value.
struct KeptRow {
    const char* name;
    wire::Field value;
};
using StoredRows = std::map<std::string, std::string>;    // texts by name

// What the store knows about a kept type. It is one row, unless it lists others by a member `rows()`. Without any it lasts no
// longer than the answer.
struct KeptType {
    template<class T> struct Of {};
    template<class T> KeptType(Of<T>, const char* typeName) : name(typeName) {
        make = [](const void* like) -> std::shared_ptr<void> {
            return like ? std::make_shared<T>(*static_cast<const T*>(like)) : std::make_shared<T>();
        };
        assign = [](void* to, void* from) { *static_cast<T*>(to) = std::move(*static_cast<T*>(from)); };
        rows = [](void* value, const char* only) -> std::vector<KeptRow> {
            if constexpr (requires(T t) { t.rows(); }) return static_cast<T*>(value)->rows();
            else return {{only, wire::field(*static_cast<T*>(value))}};
        };
        enlist();
    }

    const char* name;
    bool isStored = false;
    std::shared_ptr<void> (*make)(const void* like);
    void (*assign)(void* to, void* from);
    std::vector<KeptRow> (*rows)(void* value, const char* name);

private:
    void enlist();    // two of one name end the program
};

class Worlds;

// Whoever has kept state. Asking for it through a const keeper costs nothing; otherwise it is copied once in each answer, to
// see afterwards whether it has to be saved. References to it hold as long as the answer.
class Keeper {
public:
    Keeper(const Keeper&) = delete;
    virtual ~Keeper() = default;

    template<class T> T& kept() { return *static_cast<T*>(toChange(keptType(KeptType::Of<T>()))); }
    template<class T> const T& kept() const { return *static_cast<const T*>(toRead(keptType(KeptType::Of<T>()))); }

    // Grows whenever something may have changed: for whoever remembers what follows from the state.
    uint64_t revision() const { return revision_; }
    bool isChanging() const { return !before_.empty(); }    // in the running answer, so that the revision may be behind

protected:
    Keeper(Worlds& all, std::string key) : worlds_(all), key_(std::move(key)) {}

    Worlds& worlds_;

private:
    friend class Sample;
    friend class Worlds;
    void* toChange(const KeptType&);
    void* toRead(const KeptType&) const;
    enum class Loaded : uint8_t { Yes, Unknown, Unreadable };
    Loaded load(const std::string& name, std::string_view text);
    std::string loadAll(const StoredRows&);    // the name of a row that can't be read, if any
    StoredRows unsaved() const;
    void keepChanges();
    void dropPassing();    // what lasts no longer than the answer
    void undoChanges();

    using Values = std::map<const KeptType*, std::shared_ptr<void>>;
    void restore(const Values&);

    const std::string key_;    // in the store
    mutable Values values_;
    Values before_;    // of what the running answer may have changed
    bool stored_ = false;
    uint64_t revision_ = 0;
};

}    // namespace server

#define FIELDS(...) \
    void walk(wire::Walk& w) { w(__VA_ARGS__); }

// Inside namespace server, in a header or a source file.
#define KEPT(T, name)                                        \
    inline const KeptType kept_##T{KeptType::Of<T>(), name}; \
    [[maybe_unused]] inline const KeptType& keptType(KeptType::Of<T>) { return kept_##T; }
