// The calendar, and the phases of modes. Timetable.cpp calls what falls due.
#include "server/Clock.h"

#include "base/Machine.h"
#include "server/Standstill.h"

#include <unordered_map>

namespace server {

// Day 19723 after 1 January 1970 is 1 January 2024, a Monday. Days, weeks and months are all
// counted from there, starting with 0.
static constexpr int64_t day = 86400, firstMonday = 19723 * day;

// Plain division rounds towards zero, which would put the days before the first Monday into week
// 0. For -1 and 7 it gives 0, and the negative remainder takes off one more: -1. b must be
// positive.
static int64_t floorDivide(int64_t a, int64_t b) { return a / b - (a % b < 0); }

static std::tm dateOf(int64_t time) {
    std::tm date{};
    return machine->local(time, date) ? date : std::tm{};
}

// From UTC. Asking for a date takes long, and everything asks for the time; clocks only change at a quarter of an hour.
static int64_t offsetAt(int64_t time) {
    struct Known {
        const Machine* machine{};
        int64_t quarter{}, offset{};
    };
    static thread_local std::array<Known, 64> lately;
    const int64_t quarter = floorDivide(time, 900);
    // 64 quarters make 16 hours: times that far apart share a place and push each other out. A
    // negative quarter finds its place too, since the wrap to unsigned keeps the remainder by 64.
    Known& known = lately[size_t(quarter) % lately.size()];
    if (known.machine != machine || known.quarter != quarter) known = {machine, quarter, dateOf(time).tm_gmtoff};
    return known.offset;
}

// Seconds since the first Monday as a clock on the wall counts them, so that noon stays noon in summer; and back.
static int64_t wallTime(int64_t time) { return time + offsetAt(time) - firstMonday; }
static int32_t fromWallTime(int64_t wall) {
    const int64_t asUtc = wall + firstMonday;
    // The first offset is looked up as if the wall showed UTC, which can be wrong near a change.
    // Say clocks go from +1 to +2 hours at 01:00 UTC: for 01:30 on the wall the guess is 23:30
    // UTC, where +1 still holds, so the better value is 00:30.
    const int64_t guess = asUtc - offsetAt(asUtc), better = asUtc - offsetAt(guess);
    if (wallTime(better) == wall) return int32_t(better);
    // With the same change, 02:30 is never shown. The two values are 00:30 and 01:30 UTC, and the
    // loop goes by full minutes from the earlier to 01:00, where the wall jumps to 03:00.
    int64_t change = std::min(guess, better);    // the clocks skip that time: it comes when they change
    while (wallTime(change) < wall && change < std::max(guess, better)) change += 60 - change % 60;
    return int32_t(change);
}

static thread_local Standstill standstill;
void standStill(const Standstill& s) { standstill = s; }
int32_t zoneAt(int64_t time) { return int32_t(offsetAt(time)); }

// Throughout a standstill the calendar already shows its end; the end itself is no longer part of
// it.
int64_t onCalendar(int64_t time) { return time >= standstill.from && time < standstill.until ? int64_t{standstill.until} : time; }

int32_t dayOf(int64_t time) { return int32_t(floorDivide(wallTime(onCalendar(time)), day)); }
int32_t weekOf(int64_t time) { return int32_t(floorDivide(dayOf(time), 7)); }
// 0 is Monday and 6 is Sunday, also before the first Monday: day -1 lies in week -1, and -1 + 7
// gives 6.
int32_t weekdayOf(int64_t time) { return dayOf(time) - 7 * weekOf(time); }
int32_t timeOn(int32_t number, Seconds hour) { return fromWallTime(number * day + hour.count()); }

int32_t monthOf(int64_t time) {
    const std::tm date = dateOf(onCalendar(time));
    // January 2024 is 0, so March 2025 is 12 * 1 + 2 = 14.
    return 12 * (date.tm_year - 124) + date.tm_mon;
}

// ---- Modes

static std::vector<const Mode*>& modes() {
    // Created at the first call, so a mode that is a global in another file can register whatever
    // the order of initialisation.
    static std::vector<const Mode*> all;
    return all;
}

const std::vector<const Mode*>& Mode::all() { return modes(); }

Mode::Mode(const char* modeName, Seconds season, std::vector<Phase> table, Seconds shift)
    : name(modeName), phases(std::move(table)), length_(season), shift_(shift) {
    // Looks for a neighbour that starts no later than the one before; two equal starts are refused
    // too.
    const bool ascend = std::ranges::adjacent_find(phases, std::greater_equal(), &Phase::start) == phases.end();
    if (phases.empty() || phases.front().start != 0s || phases.back().start >= length_ || !ascend) {
        std::fprintf(stderr, "the phases of \"%s\" must ascend from 0 within the season\n", name);
        std::abort();
    }
    modes().push_back(this);
}

// Phases are numbered on through all seasons.
Period Mode::period(int64_t index) const {
    const auto count = int64_t(phases.size());
    // Works for seasons before the first as well: with 3 phases, index -1 belongs to season -1 and
    // becomes -1 + 3 = 2, the last phase.
    const auto phaseAt = [&](int64_t i) { return phases[size_t(i - floorDivide(i, count) * count)]; };
    const auto start = [&](int64_t i) {
        return fromWallTime((shift_ + floorDivide(i, count) * length_ + phaseAt(i).start).count());
    };
    return {int32_t(floorDivide(index, count)), phaseAt(index).name, phaseAt(index).number, start(index), start(index + 1)};
}

Period Mode::at(int64_t time) const {
    struct Known {
        const Machine* machine{};
        Standstill standstill;
        Period period{};
    };
    static thread_local std::unordered_map<const Mode*, Known> lately;    // most ask for the present one, again and again
    Known& known = lately[this];
    if (known.machine == machine && known.standstill == standstill && time >= known.period.start && time < known.period.end)
        return known.period;

    const int64_t shown = onCalendar(time);
    const int64_t since = wallTime(shown) - shift_.count(), season = floorDivide(since, length_.count());
    // Finds the first phase that starts later; the one before it is running. With starts at 0 and
    // 24 hours, hour 30 gives place 2, less 1 is phase 1. As the first phase starts at 0, there is
    // always one before.
    const auto later = std::ranges::upper_bound(phases, Seconds(since) - season * length_, {}, &Phase::start);
    int64_t index = season * int64_t(phases.size()) + (later - phases.begin()) - 1;
    Period found = period(index);
    while (found.start > shown) found = period(--index);    // both only in a night in which the clocks change
    while (found.end <= shown) found = period(++index);
    // The period was found for the end of the standstill and may start after the time asked for.
    // From 100 to 200, a question for 150 can find a start of 180; moved back to 100, the period
    // contains 150 again.
    if (time >= standstill.from && time <= standstill.until) found.start = std::min(found.start, standstill.from);
    known = {machine, standstill, found};
    return found;
}

std::vector<Period> Mode::begunSince(int32_t season) const {
    std::vector<Period> begun;
    // During a standstill this also counts phases that start before its end, as the calendar
    // already shows that.
    for (int64_t index = int64_t(season) * int64_t(phases.size()); period(index).start <= onCalendar(now()); ++index)
        begun.push_back(period(index));
    return begun;
}

int32_t Mode::startOf(int32_t season) const { return period(int64_t(season) * int64_t(phases.size())).start; }

int32_t Mode::next(std::string_view phase, int64_t after) const {
    // Without this, an unknown name would keep the loop below running for ever.
    if (std::ranges::find(phases, phase, &Phase::name) == phases.end()) return 0;
    // Begins with the period after the running one, so a phase that is on at that moment gives its
    // next start and not the present one.
    Period p = at(at(after).end);
    while (!p.is(phase)) p = at(p.end);
    return p.start;
}

}    // namespace server
