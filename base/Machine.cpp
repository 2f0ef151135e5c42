/*
 * Supplies the device's clock, calendar, random numbers and log through one replaceable object.
 * The wall clock is the system's time plus an offset, until driveClock() leaves the offset as the
 * whole time; from then on it moves by passTime(). The steady clock takes no part in this.
 */
#include "base/Machine.h"

#include "base/Clock.h"
#include "base/Complaints.h"

#include <atomic>
#include <chrono>
#include <cstdio>
#include <random>
#include <string>

static std::atomic<int64_t> passed = 0;    // microseconds
static std::atomic<bool> driven = false;

void passTime(double seconds) { passed += int64_t(seconds * 1000000); }
bool clockIsDriven() { return driven; }

// A further call sets the time back to the start but leaves the time zone alone.
void driveClock() {
    constexpr int64_t start = 1767751200;
    passed = start * 1000000;
    if (driven.exchange(true)) return;    // other threads may be reading the environment by now
    // POSIX counts offsets westward, so -8 means eight hours ahead of UTC.
    setenv("TZ", "<+08>-8", 1);
    tzset();
}

int64_t Machine::microseconds() {
    using namespace std::chrono;
    return passed + (driven ? 0 : duration_cast<std::chrono::microseconds>(system_clock::now().time_since_epoch()).count());
}

int64_t Machine::steadyMs() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count();
}

bool Machine::local(int64_t second, std::tm& out) {
    const time_t t = second;
    return localtime_r(&t, &out) != nullptr;
}

// Each thread has its own engine, so drawing needs no lock, and seedRandom() affects the calling
// thread alone.
static std::minstd_rand& engine() {
    thread_local std::minstd_rand own(std::random_device{}());
    return own;
}

void seedRandom(unsigned seed) { engine().seed(seed); }
long Machine::random() { return std::uniform_int_distribution<long>(0, 0x7fffffff)(engine()); }

void Machine::log(Level level, const char* tag, std::string_view line) {
#ifdef NDEBUG
    if (level == Level::Debug) return;    // such as a line for each cell of a list
#endif
    static const char letters[] = "DIWE";
    while (!line.empty() && line.back() == '\n') line.remove_suffix(1);
    // Noted after the line breaks at its end are gone, and without the level's letter.
    if (level == Level::Error) complaints::note(tag, line);
    std::string text = {letters[int(level)], '/'};
    text.append(tag).append(": ").append(line).push_back('\n');
    std::fwrite(text.data(), 1, text.size(), stderr);    // one call, so that lines of several threads don't mix
}

static Machine device;
Machine* machine = &device;
