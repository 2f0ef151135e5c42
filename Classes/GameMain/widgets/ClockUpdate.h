// Changes that go by the clock in milliseconds, RuntimeCounter::getCurrentMSTime, and not by the frames that were shown.
#pragma once

#include "base/Counted.h"

#include <cstdint>
#include <functional>
#include <map>

class ClockUpdate : public Counted {
public:
    void cancel(int id);
    void update(int64_t now);    // runs by itself in each frame

protected:
    struct Moment {
        float passed, whole;
        bool last;
        float on(float from, float way) const { return from + way / whole * passed; }    // not for the last one
    };
    using Show = std::function<void(const Moment&)>;
    int add(int64_t start, int64_t end, Show);    // an id for cancel()

private:
    void tick();

    struct Item {
        int64_t start, end;
        Show show;
    };
    std::map<int, Item> items_;
    int next_ = 0;
};
