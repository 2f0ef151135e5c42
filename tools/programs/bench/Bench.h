#pragma once

#include <algorithm>
#include <ctime>
#include <functional>

// One figure that tools/bench prints, measured in a process of its own. A feature registers its figure in a file beside this
// one, with a limit of about three times what it measures:
//     static const Bench bag{"the bag opened", 5, [] { enterCity(); return milliseconds(20, openBag); }};
struct Bench {
    const char* name;
    double limit;           // more is a failure
    double (*measure)();    // gives milliseconds, or what the unit says; throws when it can't
    const char* unit;

    Bench(const char* name, double limit, double (*measure)(), const char* unit = "ms");
};

// The processor's time that this thread takes for the fastest of several calls: what else runs on the machine only ever adds to
// it.
template<class F> double milliseconds(int calls, F&& f) {
    const auto now = [] {
        timespec t;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &t);
        return double(t.tv_sec) * 1e3 + double(t.tv_nsec) / 1e6;
    };
    double best = 1e9;
    while (calls-- > 0) {
        const double start = now();
        f();
        best = std::min(best, now() - start);
    }
    return best;
}

// ---- What is measured on

// The whole game with "veteran" in the city. Pictures are decoded as for a window, but nothing is drawn.
void enterCity();
void fillUpTables();           // as many rows as a game of some years has, in the tables that rules walk
void fillUpBag(int things);    // every item of the package in turn

// The milliseconds up to the end of the page's first frame, as in a window.
double opening(const std::function<void()>& open);
