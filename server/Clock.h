// The server's time, and what happens by it. It is the machine's plus what orders have skipped, and never goes back: when the
// machine's clock has been ahead and is set right, time goes on from where it was until that clock has come as far. Nobody loses
// his first days by that, nor those of a card that he has paid for: what passes in one jump of more than five weeks doesn't count
// for them.
//
//     static const Mode war{"guildwar", 24h, {{"signup", 0h, 1}, {"fight", 20h, 2}, {"over", 21h, 0}}};
//     if (!war.at(now()).is("signup")) return a.refuse(...);
//     static void changed(const Period& ended, const Period& begun, Answer& a) { ...; a.pushAll(...); }
//     HOOKS(onPhase(war, changed), everyAlsoWhileOff(1h, marketGoesOn), refills(RV_ENDURANCE, 30min, 30))
//
// These are called for each zone in which an account has a role. The server that a game brings along is off most of the day. What
// fell due meanwhile happens in order at its next start, each with now() at its time, for the first and the last five weeks.
#pragma once

#include "server/Hooks.h"

#include <chrono>

namespace server {

using namespace std::chrono_literals;
using Seconds = std::chrono::seconds;
using Days = std::chrono::days;

int32_t now();    // stands still during an answer

// ---- The calendar of the device's time zone. Days, weeks and seasons count from Monday, 1 January 2024. None comes twice: where
// a journey to the west sets the clock on the wall back, the calendar stands still until that has come as far again.

int32_t dayOf(int64_t time);
int32_t weekOf(int64_t time);
int32_t monthOf(int64_t time);
int32_t weekdayOf(int64_t time);                   // 0 is Monday
int32_t timeOn(int32_t day, Seconds hour = {});    // timeOn(today() + 1) is the next midnight
inline int32_t today() { return dayOf(now()); }
int64_t onCalendar(int64_t time);    // the same time, or the one at which the calendar stands

// For what can be taken once a day and is kept by its time: when a new day begins for a player, he has taken it before that.
// After a journey to the east the same second could belong to the new day.
inline void endDayOf(int32_t& taken) { taken = std::min(taken, timeOn(today()) - 1); }

// When he was last here, to five minutes. In onLogin and in the hooks of a new day that is still the time before.
int32_t lastSeen(const Player&);
int32_t zoneOpened(const World&);    // thirty days before its first player came: long enough for all features

// ---- Modes, whose phases follow from the time alone

struct Phase {
    const char* name;    // for code and for the order `phase`
    Seconds start;       // from the season's; the first is 0, and they ascend
    int32_t number{};    // what the game calls it
};

// One phase of one season.
struct Period {
    int32_t season;
    const char* name;
    int32_t number;
    int32_t start, end;
    bool is(std::string_view phase) const { return phase == name; }
    int32_t secondsLeft() const { return end - now(); }
};

class Mode {
public:
    // Season 0 begins so long after the first Monday's midnight.
    Mode(const char* name, Seconds season, std::vector<Phase>, Seconds shift = {});
    Mode(const Mode&) = delete;

    Period at(int64_t time) const;
    int32_t startOf(int32_t season) const;
    std::vector<Period> begunSince(int32_t season) const;         // all phases from its first up to the present one
    int32_t next(std::string_view phase, int64_t after) const;    // when it next begins; 0: there is no such

    const char* const name;
    const std::vector<Phase> phases;
    static const std::vector<const Mode*>& all();

private:
    Period period(int64_t index) const;
    const Seconds length_, shift_;
};

// ---- For HOOKS

Hooked onPhase(const Mode&, void (*)(const Period& ended, const Period& begun, Answer&), const char* file = __builtin_FILE());
// What the world does by itself, such as a queue that moves on. Each time that a pause has skipped is made up for.
Hooked everyAlsoWhileOff(Seconds, void (*)(Answer&), const char* file = __builtin_FILE());
// What those who play are told or suffer, such as attacks. For a whole pause it happens once.
Hooked everyWhileOn(Seconds, void (*)(Answer&), const char* file = __builtin_FILE());
Hooked refills(ROLE_ATTR_VALUES, Seconds each, int32_t upTo);    // a point at a time, also while the player is away

// ---- A call at a time of the feature's choosing. It outlives a restart. What repeats belongs to the two above.
//
//     static void tripEnds(int64_t roleId, Answer& a) { ... }
//     static const Alarm tripEnd{"trip", tripEnds};
//     tripEnd.set(a.world, p.id, now() + 600);

class Alarm {
public:
    Alarm(const char* name, void (*ring)(int64_t key, Answer&));
    void set(World&, int64_t key, int32_t time) const;    // in the place of an earlier one with this key
    void cancel(World&, int64_t key) const;

private:
    const char* const name_;
};

}    // namespace server
