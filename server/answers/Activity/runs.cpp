// Opens and ends the runs of events: for each zone, for its players, and for their games.
#include "Classes/public/StaticData/ActivityTable.h"
#include "base/Lookup.h"
#include "protocol/activity.h"
#include "protocol/eventstate.h"
#include "protocol/logingifts.h"
#include "server/Orders.h"
#include "server/answers/Activity/calendar.h"

namespace server {

namespace {

using Runs = std::map<int32_t, Run>;    // by event

struct ZoneRuns {
    Runs open;
    int32_t phasesUntil{};    // all up to this second have been called
    FIELDS(open, phasesUntil)
};

struct PlayerRuns {
    Runs open;
    std::set<int32_t> ended;    // since his last login. His game may have missed it, and keeps flags over a reconnect
    int32_t lastLogin{};
    FIELDS(open, ended, lastLogin)
};

struct RunPhase {
    int32_t type, afterBegin;
    void (*call)(const Run&, Answer&);
};

}    // namespace

KEPT(ZoneRuns, "zoneRuns")
KEPT(PlayerRuns, "runs")

static int32_t typeOf(int32_t event) {
    const ActivityTableData* row = ActivityTableData::getById(event);
    return row ? row->type : 0;
}

// At midnight a run can be over, though its end is only called after the hooks of the new day.
static Run runAmong(const Runs& runs, ActivityType type) {
    for (const auto& [event, run] : runs)
        if (typeOf(event) == type && run.end() > now()) return run;
    return {};
}

Run runOf(const World& world, ActivityType type) { return runAmong(world.kept<ZoneRuns>().open, type); }
Run runOf(const Player& p, ActivityType type) { return runAmong(p.kept<PlayerRuns>().open, type); }

// A run goes on when its hours are moved, by a journey to another time zone or by a new calendar. One that begins this very
// second is new.
static bool goesOn(const Run& before, const Run& open) {
    const int32_t shared = std::min(before.end(), open.end()) - std::max(before.begin, open.begin);
    return before == open || (open.begin != now() && shared > std::min(before.length, open.length) / 2);
}

struct Changes {
    std::vector<Run> ended, begun;
};

static Changes changesBetween(const Runs& before, const Runs& open) {
    Changes all;
    for (const auto& [event, run] : before)
        if (!goesOn(run, valueIn(open, event, Run()))) all.ended.push_back(run);
    for (const auto& [event, run] : open)
        if (!goesOn(valueIn(before, event, Run()), run)) all.begun.push_back(run);
    return all;
}

// ---- A player

static void announce(const Player& p, const Run& run, Answer& a) {
    a.push(STRUCT_NS_ACTIVITY_REFRESH{run.event, true, run.begin, run.length});
    afterNotice.run(typeOf(run.event), p, run, a);
}
static void announceEnd(int32_t event, Answer& a) { a.push(STRUCT_NS_ACTIVITY_REFRESH{event, false}); }

// ---- Whom an event is for

static std::map<int32_t, bool (*)(const Player&)>& audiences() {
    static std::map<int32_t, bool (*)(const Player&)> all;
    return all;
}

Hooked onlyFor(ActivityType type, bool (*isFor)(const Player&)) {
    audiences()[type] = isFor;
    return {};
}

// A new lord would drown in all that runs: he meets one event after the other as he rises. An order opens it for everybody.
static bool isGrownFor(int32_t event, const Player& p) {
    const ActivityTableData* row = ActivityTableData::getById(event);
    return !row || p.level() >= row->level || calendar::isOrdered(p.world.worlds(), event);
}

static Runs openFor(const Player& p) {
    Runs open = p.world.kept<ZoneRuns>().open;
    std::erase_if(open, [&](const auto& run) {
        if (!isGrownFor(run.first, p)) return true;
        const auto isFor = audiences().find(typeOf(run.first));
        return isFor != audiences().end() && !isFor->second(p);
    });
    return open;
}

// Where one run follows another without a gap, the game hears of no end.
static void followZone(Player& p, Answer& a) {
    const Runs open = openFor(p), before = std::as_const(p).kept<PlayerRuns>().open;
    if (open == before) return;
    PlayerRuns& his = p.kept<PlayerRuns>();
    const auto [ended, begun] = changesBetween(before, open);
    for (const Run& run : ended) {
        his.open.erase(run.event);
        onRunEnds.run(typeOf(run.event), p, run, a);
        if (open.contains(run.event)) continue;
        his.ended.insert(run.event);
        announceEnd(run.event, a);
    }
    for (const Run& run : begun) {
        his.open[run.event] = run;
        his.ended.erase(run.event);
        onRunBegins.run(typeOf(run.event), p, run, a);
        announce(p, run, a);
    }
    for (const auto& [event, run] : open)
        if (his.open[event] != run) announce(p, his.open[event] = run, a);    // other hours
    a.push(STRUCT_NS_ROLE_ACTIVITY_UPDATE{p.role().activity});
}

// The role sync has emptied the game's list.
static void announceAll(const Player& p, Answer& a) {
    const PlayerRuns& his = p.kept<PlayerRuns>();
    for (const int32_t event : his.ended) announceEnd(event, a);
    for (const auto& [event, run] : his.open) announce(p, run, a);
    a.push(STRUCT_NS_ROLE_ACTIVITY_UPDATE{p.role().activity});
}

static void finishLogin(Player& p, Answer& a) {
    PlayerRuns& his = p.kept<PlayerRuns>();
    his.ended.clear();
    if (dayOf(std::exchange(his.lastLogin, now())) != today()) a.push(ACTIVITY_RECEIVE_FIRST_LOGIN{true});
}

// ---- A zone

static std::vector<RunPhase>& phases() {
    static std::vector<RunPhase> all;
    return all;
}

Hooked onRunPhase(ActivityType type, Seconds afterBegin, void (*call)(const Run&, Answer&)) {
    phases().push_back({type, int32_t(afterBegin.count()), call});
    return {};
}

// It gives the time of the next.
static int32_t passPhases(Answer& a) {
    ZoneRuns& zone = a.world.kept<ZoneRuns>();
    const int32_t done = std::exchange(zone.phasesUntil, now());
    int32_t next = INT32_MAX;
    for (const RunPhase& phase : phases()) {
        const Run run = runAmong(zone.open, ActivityType{phase.type});
        const int32_t time = run.begin + phase.afterBegin;
        if (run && time > now()) next = std::min(next, time);
        else if (run && time > done) phase.call(run, a);
    }
    return next;
}

static void followCalendar(Answer& a);
static const Alarm calendarTurns{"events", [](int64_t, Answer& a) { followCalendar(a); }};

static void followCalendar(Answer& a) {
    ZoneRuns& zone = a.world.kept<ZoneRuns>();
    const Runs open = calendar::runsNow(a.worlds), before = std::exchange(zone.open, open);
    const auto [ended, begun] = changesBetween(before, open);
    for (const Run& run : ended) onZoneRunEnds.run(typeOf(run.event), run, a);
    for (const Run& run : begun) onZoneRunBegins.run(typeOf(run.event), run, a);
    for (Player* p : open == before ? std::vector<Player*>() : a.world.accounts()) {
        Answer his = a.to(*p);
        followZone(*p, his);
    }
    calendarTurns.set(a.world, 0, std::min(passPhases(a), calendar::nextChange(a.worlds)));
}

// Else the alarm comes in time.
static void join(Player& p, Answer& a) {
    const ZoneRuns& zone = p.world.kept<ZoneRuns>();
    if (!zone.phasesUntil || zone.open != calendar::runsNow(a.worlds)) followCalendar(a);
    followZone(p, a);
}

static void grow(Player& p, int32_t, Answer& a) { followZone(p, a); }

HOOKS(onLogin(join), onLevelUp(grow), afterRoleSync(announceAll), afterLogin(finishLogin))

// ---- Orders

static void followEverywhere(Answer& a) {
    for (World* world : a.worlds.inhabited()) calendarTurns.set(*world, 0, now());
    followCalendar(a);
}

// All events of its type go with it.
static void event(const Words& w, Answer& a) {
    const bool opens = w.text(0) == "open";
    const int32_t type = typeOf(w.number(1));
    if (!opens && w.text(0) != "close") throw BadOrder("an event can only open or close");
    if (!type) throw BadOrder("there is no such event");
    const Seconds length = opens && w.count() > 2 ? w.duration(2) : 0s;
    for (const auto& [id, row] : ActivityTableData::dataMap) {
        if (row->type != type) continue;
        if (opens) calendar::open(a.worlds, id, length);
        else calendar::close(a.worlds, id);
    }
    followEverywhere(a);
}

static void wholeCalendar(const Words&, Answer& a) {
    calendar::follow(a.worlds);
    followEverywhere(a);
}

static const Orders orders{{"event", "open|close ID [LENGTH]", event}, {"calendar", "", wholeCalendar}};

}    // namespace server
