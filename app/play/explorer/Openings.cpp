#include "app/play/explorer/Openings.h"

#include "app/play/MemoryView.h"
#include "app/play/Sight.h"
#include "platform/Driver.h"

#include <climits>
#include <ctime>
#include <set>

using namespace explorer;

void Opening::walk(wire::Walk& w) { w(page, milliseconds, first); }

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
    ahead_ = taps;    // until then the button is looked for, and pressed
    longest_ = 0;
    last_ = now();
}

void Openings::after(const std::string& line) {
    if (!wanted || !(line.starts_with("settle") || line.starts_with("wait"))) {
        ahead_ = INT_MAX;
        return;
    }
    static std::set<std::string> opened;
    const std::vector<std::string> pages = play::Sight::now().inFront;
    const std::string page = pages.empty() ? "" : pages.front();
    if (page != page_ && !page.empty() && longest_ > 0) found_.push_back({page, float(longest_), opened.insert(page).second});
    page_ = page;
    longest_ = 0;
}

void Slowness::note(const Opening& o) {
    if (o.first) {
        float& slowest = first[o.page];
        slowest = std::max(slowest, o.milliseconds);
    } else {
        float& fastest = again.try_emplace(o.page, o.milliseconds).first->second;
        fastest = std::min(fastest, o.milliseconds);
    }
}
