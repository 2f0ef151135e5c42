/*
 * Moves the server's clock from one due second to the next and calls what features have listed:
 * phase listeners, repeating calls, refills and alarms. runDue asks nextDue for the next such
 * second, moves clock.doneUntil there and lets passSecond run in a transaction over the inhabited
 * zones. Players have a time of their own, kept in Seen: arrive and bringUpToDate compare it with
 * now to refill points and begin a new day, and only then does see() store the new time.
 */
#include "server/Timetable.h"

#include "base/CountOn.h"
#include "base/Lookup.h"
#include "protocol/login.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/Standstill.h"

namespace server {

// While runDue calls what is due, the time that was done before it; else 0. After a journey to the
// east the clock passes some seconds again, and Repeat::due starts from here so that repeating
// calls don't come twice.
static thread_local int32_t catchingUpFrom = 0;
int32_t caughtUpFrom() { return catchingUpFrom; }

namespace {

struct PhaseCall {
    const Mode* mode;
    void (*call)(const Period& ended, const Period& begun, Answer&);
    const char* file;
};

struct Repeat {
    int32_t seconds;
    void (*call)(Answer&);
    const char* file;
    bool alsoWhileOff;
    // The next time after that, or 0 if it is still to come. Time can begin before what has been called (see noteJourney).
    int32_t due(int32_t done, int32_t present) const {
        // Due times are multiples of seconds. With 300, done at 1000 and present at 2000, a call
        // with alsoWhileOff comes at 1200, 1500 and 1800; another comes once, at 1800.
        const int32_t from = std::max(done, catchingUpFrom), last = present - present % seconds;
        if (last <= from) return 0;
        return alsoWhileOff ? from - from % seconds + seconds : last;
    }
};

struct Refill {
    ROLE_ATTR_VALUES value;
    int32_t seconds, upTo;
};

struct Listed {
    std::vector<PhaseCall> phases;
    std::vector<Repeat> repeats;
    std::vector<Refill> refills;
    std::map<std::string, void (*)(int64_t, Answer&)> alarms;
};

Listed& listed() {
    static Listed all;
    return all;
}

// Of a zone: times by name and key.
struct Alarms : std::map<std::string, std::map<int64_t, int32_t>> {};

struct Seen {
    int32_t time{};    // before the first login 0, or what a sample says: so many seconds ago, as a negative number
    int32_t day{};     // as the calendar said: in another time zone, the same second can belong to another one
    FIELDS(time, day)
};

struct Opened {
    int32_t time{};    // of a zone; 0 until somebody enters it
    FIELDS(time)
};

}    // namespace

KEPT(Alarms, "alarms")
KEPT(Seen, "seen")
KEPT(Opened, "opened")

int32_t zoneOpened(const World& world) {
    // A zone that nobody has entered counts as thirty days old. arrive stores this result at a
    // first login, and from then on it stays the same.
    const int32_t time = world.kept<Opened>().time;
    return time ? time : now() - int32_t(Seconds(Days(30)).count());
}

// ---- A player's time

int32_t lastSeen(const Player& p) { return p.kept<Seen>().time; }

static int32_t lastDay(const Player& p) {
    const Seen& seen = p.kept<Seen>();
    return seen.day ? seen.day : dayOf(seen.time);
}

static void refill(Player& p) {
    for (const Refill& r : listed().refills) {
        // Counts the multiples of r.seconds passed since he was last seen, not the time itself:
        // with 300, seen at 299 and now 301 gives one point. Whoever has upTo or more already
        // keeps it.
        const int32_t points = now() / r.seconds - lastSeen(p) / r.seconds, has = std::as_const(p).value(r.value);
        if (points > 0 && has < r.upTo) p.value(r.value) = std::min(r.upTo, plus(has, points));
    }
}

static void beginDay(Player& p, Answer& a, bool firstEver = false) {
    // However many days he missed, each hook runs at most once: last seen on day 10 and back on
    // day 13, he gets one onNewDay.
    const int32_t last = lastDay(p), seen = timeOn(last);
    if (!firstEver && today() <= last) return;
    onNewDay.runApart(p, a);
    if (firstEver || weekOf(now()) > weekOf(seen)) onNewWeek.runApart(p, a);
    if (firstEver || monthOf(now()) > monthOf(seen)) onNewMonth.runApart(p, a);
    Answer his = a.to(p);
    onDeed.runApart(p, {Deed::LoginDay, 1, 0}, his);
}

// Neither value goes back. When a journey sets the clock back, a day that he has begun isn't begun
// again.
static void see(Player& p) { p.kept<Seen>() = {std::max(lastSeen(p), now()), std::max(lastDay(p), today())}; }

void arrive(Player& p, Answer& a) {
    const bool firstEver = lastSeen(p) <= 0;
    if (firstEver) {
        p.worldToChange().kept<Opened>().time = zoneOpened(p.world);
        // Turns a sample's negative age into a time: -3600 becomes an hour ago, and 0 becomes now.
        // refill counts from there.
        p.kept<Seen>().time += now();
        onFirstLogin.run(p, a);
    }
    refill(p);
    beginDay(p, a, firstEver);
    onLogin.run(p, a);
    see(p);
}

void leave(Session& line, Answer& a) {
    // The line is marked as offline first, or isOnline would still count it. A second call for the
    // same line does nothing.
    if (!std::exchange(line.online, false) || line.player->world.isOnline(*line.player)) return;
    Answer his = a.to(*line.player);
    onLogout.run(*line.player, his);
}

bool isBehind(const Player& p, int32_t time) { return lastDay(p) < dayOf(time); }

void bringUpToDate(Player& p, Answer& a) {
    Answer his = a.to(p);
    refill(p);
    beginDay(p, his);
    see(p);
}

// A day begins for so many players, and for the others a little later: all at once would keep everybody waiting for seconds.
static void beginDays(Answer& a, int most) {
    for (Player* p : a.world.online())
        if (isBehind(*p, now()) && most-- > 0) bringUpToDate(*p, a);
}
constexpr int daysAtOnce = 20;

// Leaves out whoever is behind: bringUpToDate would begin his day too, past the limit of
// beginDays.
static void refillAll(Answer& a) {
    for (Player* p : a.world.online())
        if (!isBehind(*p, now())) bringUpToDate(*p, a);
}

// ---- What features list

Hooked onPhase(const Mode& mode, void (*call)(const Period&, const Period&, Answer&), const char* file) {
    listed().phases.push_back({&mode, call, file});
    return {};
}

static Hooked repeat(Seconds each, void (*call)(Answer&), const char* file, bool alsoWhileOff) {
    // At least a second, since due() divides by it.
    listed().repeats.push_back({int32_t(std::max(each, 1s).count()), call, file, alsoWhileOff});
    return {};
}
Hooked everyAlsoWhileOff(Seconds each, void (*call)(Answer&), const char* file) { return repeat(each, call, file, true); }
Hooked everyWhileOn(Seconds each, void (*call)(Answer&), const char* file) { return repeat(each, call, file, false); }

Hooked refills(ROLE_ATTR_VALUES value, Seconds each, int32_t upTo) {
    listed().refills.push_back({value, int32_t(std::max(each, 1s).count()), upTo});
    // One call after a pause is enough, because refill itself counts the intervals since the
    // player was last seen.
    return everyWhileOn(each, refillAll);
}

Alarm::Alarm(const char* name, void (*ring)(int64_t, Answer&)) : name_(name) {
    if (listed().alarms.emplace(name, ring).second) return;
    std::fprintf(stderr, "two alarms are called \"%s\"\n", name);
    std::abort();
}

void Alarm::set(World& world, int64_t key, int32_t time) const { world.kept<Alarms>()[name_][key] = time; }
void Alarm::cancel(World& world, int64_t key) const { world.kept<Alarms>()[name_].erase(key); }

// ---- What falls due

namespace {

struct SetAlarm {
    int32_t time;
    std::string name;
    int64_t key;
    bool operator<(const SetAlarm& other) const { return time < other.time; }
};

// The earliest first. Those of a feature that this program lacks stay set.
std::vector<SetAlarm> alarmsUpTo(const World& world, int32_t limit) {
    std::vector<SetAlarm> found;
    for (const auto& [name, times] : world.kept<Alarms>())
        for (const auto& [key, time] : times)
            if (time <= limit && listed().alarms.contains(name)) found.push_back({time, name, key});
    std::stable_sort(found.begin(), found.end());
    return found;
}

void ringAlarms(Answer& a) {
    for (const SetAlarm& alarm : alarmsUpTo(a.world, now())) {
        std::map<int64_t, int32_t>& times = a.world.kept<Alarms>()[alarm.name];
        if (valueIn(times, alarm.key, INT32_MAX) > now()) continue;    // one before it has moved or cancelled it
        // Erased before it rings, so that the call can set the same key anew.
        times.erase(alarm.key);
        a.apart(alarm.name, [&] { listed().alarms[alarm.name](alarm.key, a); });
    }
}

void pushNewDay(Answer& a) {
    for (const Player* p : a.world.online()) a.to(*p).pushFirst(STRUCT_NS_ROLE_SERVER_ZERO{});
}

void passMidnight(Answer& a, int mostBegin) {
    pushNewDay(a);
    onZoneNewDay.runApart(a);
    if (weekdayOf(now()) == 0) onZoneNewWeek.runApart(a);
    if (monthOf(now()) != monthOf(now() - 1)) onZoneNewMonth.runApart(a);
    beginDays(a, mostBegin);
}

// The phases of all modes. Asking for one takes long: each is asked for when the one before has ended.
class Phases {
public:
    const Period& at(const Mode& mode, int32_t time) {
        Period& last = last_[&mode];
        if (time < last.start || time >= last.end) last = mode.at(time);
        return last;
    }

private:
    std::map<const Mode*, Period> last_;
};

bool turns(int32_t time, Phases& phases) {
    const auto begins = [&](const PhaseCall& listener) { return phases.at(*listener.mode, time).start == time; };
    return dayOf(time) != dayOf(time - 1) || std::ranges::any_of(listed().phases, begins);
}

void passSecond(Answer& a, int32_t present, bool couldPlay, Phases& phases) {
    constexpr int32_t minute = 60;
    const bool isLate = now() + minute < present;
    // If nobody could play, no player's day begins here, so three missed midnights don't give him
    // three new days. More than a minute late, all who are behind begin at once, otherwise
    // daysAtOnce of them.
    if (today() != dayOf(now() - 1)) passMidnight(a, !couldPlay ? 0 : isLate ? INT_MAX : daysAtOnce);
    // The phase that ended is asked of the mode itself: the cache in phases already holds the one
    // that begins.
    for (const PhaseCall& listener : listed().phases)
        if (const Period begun = phases.at(*listener.mode, now()); begun.start == now())
            a.apart(listener.file, [&] { listener.call(listener.mode->at(now() - 1), begun, a); });
    ringAlarms(a);
    for (const Repeat& repeat : listed().repeats)
        if (repeat.due(now() - 1, present) == now()) a.apart(repeat.file, [&] { repeat.call(a); });
}

int32_t nextDue(Worlds& worlds, int32_t present, Phases& phases) {
    const int32_t done = worlds.clock.doneUntil;
    int32_t due = timeOn(dayOf(done) + 1);
    for (const PhaseCall& listener : listed().phases) due = std::min(due, phases.at(*listener.mode, done).end);
    for (const Repeat& repeat : listed().repeats)
        if (const int32_t next = repeat.due(done, present)) due = std::min(due, next);
    for (const World* world : worlds.inhabited())
        if (const auto alarms = alarmsUpTo(*world, due); !alarms.empty()) due = alarms.front().time;
    // An alarm can be set for a time that has passed. It then falls due a second later, so the
    // clock moves on in each round of runDue's loop.
    return std::max(due, done + 1);
}

}    // namespace

// ---- Journeys. Hours and days are those of the device, and each shall come once, whatever its time zone.

static void moveTo(int32_t time, Worlds::Clock& clock) {
    clock.doneUntil = time;
    clock.zone = zoneAt(time);
    standStill(time <= clock.standsUntil ? Standstill{clock.standsFrom, clock.standsUntil} : Standstill());
}

// In the east, time goes back to where the clock on the wall shows what it had shown before, so that midnights and phases which
// the journey has skipped are made up. In the west the calendar waits for that.
static void noteJourney(Worlds::Clock& clock) {
    const int32_t zone = zoneAt(clock.doneUntil);
    if (clock.zone == zone || clock.zone == Worlds::Clock::anyZone) return;
    // From zone 0 to 3600 with doneUntil at 100000, the wall shows the old hour again at 96400, so
    // the clock goes back to there. From 3600 to 0 it does so only at 103600, and the calendar
    // stands until then. If it stands already, the end of that is what counts.
    const int32_t shownBefore = std::max(clock.doneUntil, clock.standsUntil) - (zone - clock.zone);
    clock.standsFrom = clock.doneUntil;
    clock.standsUntil = shownBefore;
    clock.doneUntil = std::min(clock.doneUntil, shownBefore);
}

void runDue(Worlds& worlds, int32_t present, bool couldPlay, const Transact& transact) {
    const int32_t& done = worlds.clock.doneUntil;
    const int32_t doneBefore = done;
    noteJourney(worlds.clock);
    // Also when nothing falls due, since standStill holds for one thread and this one may not have
    // been told yet.
    moveTo(done, worlds.clock);
    if (present <= done) return;

    constexpr int32_t moment = 2;
    const bool isLate = done + moment < present;
    Phases phases;
    const auto inEachZone = [&](const std::function<void(Answer&)>& f) {
        transact(done, [&](Exchange& exchange) {
            exchange.tellsTime = isLate || turns(done, phases);
            for (World* world : worlds.inhabited()) {
                Answer a(exchange, *world, nullptr);
                f(a);
            }
        });
    };
    // Until setHurried(false), commits only gather their changes in the store's unsaved; then they
    // are written in one go, not once for each due second.
    worlds.setHurried(true);
    catchingUpFrom = doneBefore;
    const auto passUpTo = [&](int32_t last) {
        for (int32_t due; (due = nextDue(worlds, present, phases)) <= last;) {
            moveTo(due, worlds.clock);
            inEachZone([&](Answer& a) { passSecond(a, present, couldPlay, phases); });
        }
        moveTo(last, worlds.clock);
    };
    constexpr int32_t remembered = Seconds(Days(35)).count();
    // Of a pause of 100 days, the first 35 and the last 35 are passed through. For the 30 between,
    // players who are online are only told of the new days; alarms from that time fall due in the
    // first second after the jump.
    if (present - done > 2 * remembered) {
        passUpTo(done + remembered);
        const int32_t forgottenDays = dayOf(present - remembered) - dayOf(done);
        moveTo(present - remembered, worlds.clock);
        inEachZone([&](Answer& a) {
            for (int32_t i = 0; i < forgottenDays; ++i) pushNewDay(a);
        });
    }
    passUpTo(present);
    // With done - 1, the first twenty of passSecond aren't followed by twenty more in the second
    // of midnight itself.
    const auto waits = [&](const Session* line) { return line->online && isBehind(*line->player, done - 1); };
    if (!couldPlay) inEachZone([&](Answer& a) { resumeDays(doneBefore, a); });
    else if (std::ranges::any_of(worlds.sessions, waits)) inEachZone([](Answer& a) { beginDays(a, daysAtOnce); });
    catchingUpFrom = 0;
    worlds.setHurried(false);
}

}    // namespace server
