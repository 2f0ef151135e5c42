// Prints the figures that the project watches, and fails when one is over its limit.
#include <cstdio>
#include "base/Machine.h"
#include "tools/programs/bench/Bench.h"

static const Bench* first;

Bench::Bench(const char* name, double limit, double (*measure)(), const char* unit)
    : name(name), limit(limit), measure(measure), unit(unit), next(first) {
    first = this;
}

// What is measured may log: that isn't the figure.
struct Silent : Machine {
    void log(Level, const char*, std::string_view) override {}
};

int main() {
    machine = new Silent;
    bool good = true;
    for (auto* bench = first; bench; bench = bench->next) {
        const double value = bench->measure();
        printf("%-60s %9.2f %s, limit %g\n", bench->name, value, bench->unit, bench->limit);
        good = good && value <= bench->limit;
    }
    return good ? 0 : 1;
}
