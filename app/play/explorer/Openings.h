// What it takes to open each page: the processor's time of the slowest frame between the tap and the page, as in a window.
#pragma once

#include "base/Walk.h"

#include <functional>
#include <map>
#include <set>
#include <vector>

namespace explorer {

struct Opening {
    std::string page, by;    // "MallLayer", "tap MainMenu.shop"
    float milliseconds{};
    bool first{};    // in this process: nothing had read its layout yet
    RECORD
};

class Openings {
public:
    static inline bool wanted = false;    // to be said before the first visit; then nothing else is judged

    Openings();
    ~Openings();
    Openings(const Openings&) = delete;
    void before(const std::string& line);
    void after(const std::string& line);
    const std::vector<Opening>& found() const { return found_; }
    std::vector<Opening> take() { return std::exchange(found_, {}); }

private:
    const std::function<void()> frame_;    // as it was before
    std::string by_;
    std::set<std::string> shown_;    // before it
    int ahead_ = 0x7fffffff;         // frames that don't count yet
    double last_ = 0, longest_ = 0;
    std::vector<Opening> found_;
};

// Of each page the fastest of all tries: whatever else runs on the machine only adds to it.
class Slowness {
public:
    static constexpr float limit(bool first) { return first ? 50 : 10; }

    bool note(const Opening&);    // whether it was the fastest so far
    std::vector<Opening> slowestFirst(bool first) const;

private:
    std::map<std::pair<std::string, bool>, Opening> fastest_;
};

}    // namespace explorer
