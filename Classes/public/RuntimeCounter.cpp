/*
 * Times its own lifetime: the constructor notes the start, and the destructor logs the
 * milliseconds if they exceed the threshold or the threshold is 0.
 */
#include "Classes/public/RuntimeCounter.h"

#include "base/Machine.h"

RuntimeCounter::RuntimeCounter(std::string name, int64_t thresholdMs)
    : name_(std::move(name)), threshold_(thresholdMs), start_(getCurrentMSTime()) {}

RuntimeCounter::~RuntimeCounter() {
    const int64_t took = getCurrentMSTime() - start_;
    if (threshold_ == 0 || took > threshold_) logInfo("time", "%s: Cost :%lld!", name_, took);
}

int64_t RuntimeCounter::getCurrentMSTime() { return machine->microseconds() / 1000; }
