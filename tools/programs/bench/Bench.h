#pragma once
#include <chrono>

// One figure that tools/bench prints. A file beside this one registers it:
//     static const Bench rows{"all tables loaded", 500, [] { return milliseconds(20, loadTables); }};
struct Bench {
    const char* name;
    double limit;           // more is a failure
    double (*measure)();    // gives milliseconds, or what the unit says
    const char* unit;
    const Bench* next;

    Bench(const char* name, double limit, double (*measure)(), const char* unit = "ms");
};

// The fastest of several calls: what else runs on the machine only ever adds time.
template<class F> double milliseconds(int calls, F&& f) {
    double best = 1e9;
    while (calls-- > 0) {
        const auto start = std::chrono::steady_clock::now();
        f();
        best = std::min(best, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    return best;
}
