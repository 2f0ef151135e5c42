// bench [WORDS]: prints the figures that the project watches, or those with these words in their names. Fails when one is over
// its limit.
#include "app/heap.h"
#include "base/Machine.h"
#include "tools/programs/bench/Bench.h"

#include <sys/wait.h>
#include <unistd.h>
#include <cstdio>
#include <filesystem>

static std::vector<const Bench*>& benches() {
    static std::vector<const Bench*> all;
    return all;
}

Bench::Bench(const char* name, double limit, double (*measure)(), const char* unit)
    : name(name), limit(limit), measure(measure), unit(unit) {
    benches().push_back(this);
}

// What is measured may log: that isn't the figure.
struct Silent : Machine {
    void log(Level, const char*, std::string_view) override {}
};

static bool holds(const Bench& bench) {
    const double value = bench.measure();
    const bool good = value <= bench.limit;
    std::printf("%-62s %8.3f %s, limit %g%s\n", bench.name, value, bench.unit, bench.limit, good ? "" : "    OVER");
    std::fflush(stdout);
    return good;
}

// No figure finds what another has loaded or saved, nor the files of whoever plays on this machine.
static bool holdsByItself(const Bench& bench) {
    std::string home = std::filesystem::temp_directory_path() / "wrux-bench-XXXXXX";
    if (!mkdtemp(home.data())) return std::perror(home.c_str()), false;
    setenv("WRUX_HOME", home.c_str(), 1);
    const pid_t child = fork();
    if (child == 0) _exit(holds(bench) ? 0 : 1);
    int status = 0;
    const bool measured = child > 0 && waitpid(child, &status, 0) == child && WIFEXITED(status);
    if (!measured) std::fprintf(stderr, "%s: can't be measured\n", bench.name);
    std::filesystem::remove_all(home);
    return measured && WEXITSTATUS(status) == 0;
}

int main(int count, char** arguments) {
    machine = new Silent;
    keepFreedMemory();
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    std::erase_if(benches(), [=](const Bench* b) { return count > 1 && !std::strstr(b->name, arguments[1]); });
    if (benches().empty()) return std::fputs("No figure has these words in its name.\n", stderr), 2;
    bool good = true;
    for (const Bench* bench : benches()) good = holdsByItself(*bench) && good;
    return good ? 0 : 1;
}
