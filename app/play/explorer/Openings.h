// What it takes to open each page: the processor's time of the slowest frame between the tap and the page, as in a window.
#pragma once

#include "base/Walk.h"

#include <functional>
#include <map>

namespace explorer {

struct Opening {
    std::string page;
    float milliseconds{};
    bool first{};    // in this process: nothing had read its layout yet
    RECORD
};

class Openings {
public:
    static inline bool wanted = false;    // to be said before the first visit; it takes a look after each tap

    Openings();
    ~Openings();
    Openings(const Openings&) = delete;
    void before(const std::string& line);
    void after(const std::string& line);
    std::vector<Opening> take() { return std::exchange(found_, {}); }

private:
    const std::function<void()> frame_;    // as it was before
    std::string page_;
    int ahead_ = 0x7fffffff;    // frames that don't count yet
    double last_ = 0, longest_ = 0;
    std::vector<Opening> found_;
};

// The slowest of all visits, and the fastest that opened a page again.
struct Slowness {
    std::map<std::string, float> first, again;
    void note(const Opening&);
};

}    // namespace explorer
