/*
 * While openings are wanted, measures the processor time of the frames that follow a tap, open or
 * greet line and keeps the longest. before() notes the screens already up and resets the count,
 * the wrapped play::nextFrame measures, and after() a settle or wait line records what has newly
 * appeared. Slowness then keeps the fastest try of each page.
 */
#include "app/play/explorer/Openings.h"

#include "app/play/MemoryView.h"
#include "app/play/Sight.h"
#include "platform/Driver.h"

#include <climits>
#include <ctime>
#include <set>

using namespace explorer;

void Opening::walk(wire::Walk& w) { w(page, by, milliseconds, first); }

static double now() {
    timespec t;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &t);
    return double(t.tv_sec) * 1e3 + double(t.tv_nsec) / 1e6;
}

// A button acts between two frames.
Openings::Openings() : frame_(play::nextFrame) {
    if (!wanted) return;
    static PointWindow& window = *new PointWindow;
    stage::setView(&window.view);
    play::nextFrame = [this] {
        frame_();
        const double end = now();
        // After a tap ahead_ is 1: the first frame only moves last_ on, and the second is the
        // first to count. After open or greet it is 0 and the first frame counts already. Time
        // runs from the end of the previous frame, so what a button does in between is included.
        if (ahead_-- <= 0) longest_ = std::max(longest_, end - last_);
        last_ = end;
    };
}

Openings::~Openings() {
    play::nextFrame = frame_;
    if (wanted) stage::setView(nullptr);
}

void Openings::before(const std::string& line) {
    const bool taps = line.starts_with("tap ");
    if (!wanted || !(taps || line.starts_with("open ") || line.starts_with("greet "))) return;
    by_ = line;
    const std::vector<std::string> screens = play::Sight::now().screens;
    shown_ = {screens.begin(), screens.end()};
    ahead_ = taps;    // until then the button is looked for, and pressed
    longest_ = 0;
    last_ = now();
}

// Where the page was known and something in it wasn't, it is neither the first time nor any other.
void Openings::after(const std::string& line) {
    // Another line stops the count but leaves longest_ standing, so that a later settle or wait
    // can still record it.
    if (!wanted || !(line.starts_with("settle") || line.starts_with("wait"))) {
        ahead_ = INT_MAX;
        return;
    }
    if (longest_ == 0) return;
    // Static, as "first" holds for the whole process and not for one of these objects.
    static std::set<std::string> opened;
    const play::Sight sight = play::Sight::now();
    std::vector<std::string> pages = sight.inFront;
    pages.insert(pages.end(), sight.screens.begin(), sight.screens.end());
    const auto isBattle = [](const std::string& page) { return play::folderOf(page).starts_with("Fight"); };    // it is loaded
    std::erase_if(pages, [&](const std::string& page) { return shown_.contains(page) || isBattle(page); });
    if (!pages.empty()) {
        // With A known and B new, pages {A, B} give neither first nor again: nothing is recorded,
        // but both are known from then on.
        const bool first = !opened.contains(pages.front());
        const bool again = std::ranges::all_of(pages, [](const std::string& page) { return opened.contains(page); });
        if (first || again) found_.push_back({pages.front(), by_, float(longest_), first});
        opened.insert(pages.begin(), pages.end());
    }
    longest_ = 0;
}

bool Slowness::note(const Opening& opening) {
    // After 12 ms a try of 9 ms replaces the entry and returns true; another of 9 ms returns
    // false.
    const auto [entry, isNew] = fastest_.try_emplace({opening.page, opening.first}, opening);
    if (!isNew && entry->second.milliseconds <= opening.milliseconds) return false;
    entry->second = opening;
    return true;
}

std::vector<Opening> Slowness::slowestFirst(bool first) const {
    std::vector<Opening> openings;
    for (const auto& [key, opening] : fastest_)
        if (opening.first == first) openings.push_back(opening);
    std::ranges::sort(openings, std::greater(), &Opening::milliseconds);
    return openings;
}
