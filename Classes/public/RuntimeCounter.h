// Tells in the log how long a piece of work took, when that was too long.
#pragma once

#include <cstdint>
#include <string>

class RuntimeCounter {
public:
    explicit RuntimeCounter(std::string name, int64_t thresholdMs = 3);    // 0: tells it always
    ~RuntimeCounter();
    static int64_t getCurrentMSTime();

private:
    std::string name_;
    int64_t threshold_, start_;
};
