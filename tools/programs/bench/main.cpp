// Prints the figures that the project watches, and fails when one is over its limit.
#include <cstdio>
#include "tools/programs/bench/Bench.h"

static const Bench* first;

Bench::Bench(const char* name, double limit, double (*measure)()) : name(name), limit(limit), measure(measure), next(first) {
    first = this;
}

int main() {
    bool good = true;
    for (auto* bench = first; bench; bench = bench->next) {
        const double value = bench->measure();
        printf("%-60s %9.2f ms, limit %g\n", bench->name, value, bench->limit);
        good = good && value <= bench->limit;
    }
    return good ? 0 : 1;
}
