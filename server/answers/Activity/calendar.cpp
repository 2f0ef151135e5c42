/*
 * Works out which events run at a given time, from lines of text that repeat every so many days
 * and from orders kept with the worlds. The lines are read once, at first use, and their runs are
 * computed from the time whenever someone asks. runsNow takes the runs of the lines, if these are
 * followed, removes what an order has closed and then adds what an order has opened, so the last
 * word is with the orders. Orders that have run out stay in the maps and are passed over by their
 * times.
 */
#include "server/answers/Activity/calendar.h"

#include "base/Files.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "server/Orders.h"

#include <filesystem>
#include <sstream>

namespace server {

namespace {

// What orders have said. It counts before the lines.
struct Ordered {
    bool followsLines{};
    std::map<int32_t, Run> opened;
    // Up to this time the event's line is ignored. An opening order counts even so.
    std::map<int32_t, int32_t> closedUntil;
    FIELDS(followsLines, opened, closedUntil)
};

}    // namespace

KEPT(Ordered, "calendar")

namespace calendar {

// ---- One line

Run Line::run(int32_t number) const {
    // Run number n begins n periods after the first: with a period of 14 days, run 3 is counted
    // from day 42. The length is the difference of two times from timeOn, so that the end falls
    // where the calendar puts it, even if that isn't exactly `length` seconds later.
    const int32_t day = number * int32_t(every.count()), start = timeOn(day, begin);
    return {event, start, timeOn(day, begin + length) - start};
}

int32_t Line::numberAt(int32_t time) const {
    // The day divided by the period is only a first guess, too high when the run begins later in
    // its period. With a run every 7 days from day 3 on, day 15 gives 2, but run 2 begins on day
    // 17, so the answer is 1. A line that stands after another may begin more than one period in,
    // hence a loop. lineFrom lets no period below one day through, so the division is sound.
    int32_t number = dayOf(time) / int32_t(every.count());
    while (run(number).begin > onCalendar(time)) --number;
    return number;
}

Run Line::lastBegun(int32_t time) const { return run(numberAt(time)); }

int32_t Line::nextChange(int32_t time) const {
    // While a run lasts, its end is the next change; in the gap after it, the beginning of the
    // next run is.
    const int32_t number = numberAt(time), end = run(number).end();
    return end > onCalendar(time) ? end : run(number + 1).begin;
}

// ---- The files

static const Line* lineOf(const std::vector<Line>& all, int32_t event) {
    const auto found = std::ranges::find(all, event, &Line::event);
    return found == all.end() ? nullptr : &*found;
}

static Line lineFrom(const Words& words, const std::vector<Line>& above) {
    Line line{};
    if (words.text(1) == "after") {
        const Line* other = lineOf(above, words.number(2));
        if (!other) throw BadOrder("the other event must stand above it");
        // It begins where the other ends and repeats with it: after one that begins on day 0 and
        // lasts 7 days, this one begins on day 7. Since only accepted lines are searched, a
        // refused line takes those that follow it down, too.
        line = {words.number(0), other->begin + other->length, words.duration(3), other->every};
    } else {
        // Periods are cut to whole days: 36 hours become one day, and less than a day becomes
        // none, which the next check refuses.
        line = {words.number(0), words.duration(1), words.duration(2), std::chrono::floor<Days>(words.duration(3))};
    }
    if (line.length <= 0s || line.length > line.every) throw BadOrder("a run must end before the next begins, whole days later");
    if (lineOf(above, line.event)) throw BadOrder("it has a line already");
    return line;
}

std::vector<Line> read(const std::string& text) {
    std::vector<Line> all;
    std::istringstream file(text);
    for (std::string row; std::getline(file, row);) {
        std::istringstream cells(row.substr(0, row.find('#')));
        const Words words({std::istream_iterator<std::string>(cells), {}});
        // A bad line costs only itself; the reading goes on with the next.
        try {
            if (words.count()) all.push_back(lineFrom(words, all));
        } catch (const BadOrder& bad) {
            logError("server", "the calendar's line \"%s\": %s", row, bad.what());
        }
    }
    return all;
}

const std::vector<Line>& lines() {
    static const std::vector<Line> all = [] {
        // The set sorts the files by name, since a folder is listed in no certain order and
        // "after" needs the other event above it.
        std::set<std::string> names;
        std::error_code noFolder;
        const std::filesystem::path folder =
            std::filesystem::path(files::fullPath("server/newcomer.txt")).parent_path() / "calendar";
        for (const auto& file : std::filesystem::directory_iterator(folder, noFolder)) names.insert(file.path());
        std::string text;
        // The line break keeps the last line of one file from running into the first of the next.
        for (const std::string& name : names) text += files::read(name).value_or("") + '\n';
        return read(text);
    }();
    return all;
}

// ---- Now

bool isFollowed(const Worlds& worlds) { return followsCalendar || worlds.kept<Ordered>().followsLines; }
static std::span<const Line> followed(const Worlds& worlds) { return isFollowed(worlds) ? lines() : std::span<const Line>(); }

std::map<int32_t, Run> runsNow(const Worlds& worlds) {
    const Ordered& ordered = worlds.kept<Ordered>();
    std::map<int32_t, Run> runs;
    for (const Line& line : followed(worlds))
        if (const Run run = line.lastBegun(now()); run.end() > onCalendar(now())) runs[line.event] = run;
    for (const auto& [event, until] : ordered.closedUntil)
        if (until > now()) runs.erase(event);
    for (const auto& [event, run] : ordered.opened)
        if (run.end() > now()) runs[event] = run;
    return runs;
}

bool isOrdered(const Worlds& worlds, int32_t event) {
    const Run run = valueIn(worlds.kept<Ordered>().opened, event, Run());
    return run.end() > now();
}

int32_t nextChange(const Worlds& worlds) {
    int32_t next = INT32_MAX;
    for (const Line& line : followed(worlds)) next = std::min(next, line.nextChange(now()));
    for (const auto& [event, run] : worlds.kept<Ordered>().opened)
        if (run.end() > now()) next = std::min(next, run.end());
    return next;
}

// ---- Orders

void follow(Worlds& worlds) { worlds.kept<Ordered>().followsLines = true; }

void open(Worlds& worlds, int32_t event, Seconds length) {
    const Line* line = lineOf(lines(), event);
    // An event without a line can be opened as well; it then lasts a week unless the order says
    // how long.
    if (length == 0s) length = line ? line->length : Seconds(Days(7));
    // The limit of 365 days is applied before the cast, so that a huge length can't overflow the
    // 32 bits. A new order replaces the event's earlier one.
    worlds.kept<Ordered>().opened[event] = {event, now(), int32_t(std::min(length, Seconds(Days(365))).count())};
}

void close(Worlds& worlds, int32_t event) {
    Ordered& ordered = worlds.kept<Ordered>();
    // Both sources have to be silenced: the order's run is dropped, and the line's latest run is
    // hidden until its end. If that run is over already, nothing is hidden and the next one comes
    // as usual.
    ordered.opened.erase(event);
    if (const Line* line = lineOf(lines(), event)) ordered.closedUntil[event] = line->lastBegun(now()).end();
}

}    // namespace calendar

}    // namespace server
