// The server's clock, as far as its messages tell it. Countdowns, days and events go by this one.
#pragma once

#include "base/Sandbox.h"

#include <cstdint>

class TimeOffSetManager {
public:
    static int64_t utcSecond();                     // of the device
    static void ProofTime(int64_t serverSecond);    // learns from a time that the server sent
    static int64_t getServerUTCSecond();
    static int getHour();       // of the server's time, in the device's time zone
    static int getWeekday();    // 0 is Sunday

    // Server less device, in seconds; 0: not learned yet. It only grows: an answer that travelled long tells an
    // earlier time than one that came at once. It outlives log-outs.
    static Sandboxed<int64_t> s_ServerClientTimeOffset;
};
