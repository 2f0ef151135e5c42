// Events, and when they run. A run is one opening of an event; the files of "server/calendar/" repeat them for ever. The game
// hears of each opening and end by itself. A feature lists what it adds, by the type of its event:
//
//     static void begin(Player& p, const Run&, Answer&) { p.kept<Eggs>() = {}; }
//     static void tell(const Player& p, const Run& run, Answer& a) { a.push(stateOf(p, run)); }
//     static void smash(Player& p, const STRUCT_NC_SMASH& ask, Answer& a) {
//         if (!eventRuns(p, EventType::GoldenEggs)) return a.refuse(...);
//     }
//     HOOKS(onRunBegins(EventType::GoldenEggs, begin), afterNotice(EventType::GoldenEggs, tell))
//
// Tests and scripts begin without events. Their orders are "event open ID [3d]", "event close ID", and "calendar" for all.
#pragma once

#include "server/Clock.h"

#include <atomic>

namespace server {

struct Run {
    int32_t event{};    // its row of ActivityTableData; 0: there is no run
    int32_t begin{}, length{};
    FIELDS(event, begin, length)

    explicit operator bool() const { return event != 0; }
    bool operator==(const Run&) const = default;
    int32_t end() const { return begin + length; }
    int32_t day() const { return today() - dayOf(begin); }    // the first is 0
};

// Of several events of one type, that with the lowest id: the game asks no other.
Run runOf(const World&, ActivityType);
Run runOf(const Player&, ActivityType);    // once it has begun for him
inline bool eventRuns(const Player& p, ActivityType type) { return bool(runOf(p, type)); }

inline constinit std::atomic<bool> followsCalendar = false;    // without an order: the programs set it for people who play

template<class... A> class EventHook {
public:
    Hooked operator()(ActivityType type, void (*f)(A...), std::string_view file = __builtin_FILE()) {
        const auto found = std::ranges::find(hooks_, int32_t(type), &OfType::type);
        return (found == hooks_.end() ? hooks_.emplace_back(type) : *found).hook(f, file);
    }
    void run(int32_t type, A... a) const {
        for (const OfType& each : hooks_)
            if (each.type == type) each.hook.runApart(a...);
    }

private:
    struct OfType {
        OfType(int32_t of) : type(of) {}
        int32_t type;
        Hook<A...> hook;
    };
    std::vector<OfType> hooks_;
};

// A zone hears before its players. These hear too when they are away, and a new one at his first login.
inline constinit EventHook<const Run&, Answer&> onZoneRunBegins, onZoneRunEnds;
inline constinit EventHook<Player&, const Run&, Answer&> onRunBegins, onRunEnds;
// Pushes the event's data, at its opening and at each login. The activity info follows by itself.
inline constinit EventHook<const Player&, const Run&, Answer&> afterNotice;

// Events of this type run only for such players. Who becomes one joins at his next login.
Hooked onlyFor(ActivityType, bool (*)(const Player&));

Hooked onRunPhase(ActivityType, Seconds afterBegin, void (*)(const Run&, Answer&));    // once for each zone and run

}    // namespace server
