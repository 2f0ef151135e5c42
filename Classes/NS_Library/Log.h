// What the scene library tells: a line in the log, and for warnings and errors a notice that the player sees.
#pragma once

#include <set>
#include <string>
#include <string_view>

namespace NS {

class DebugSpewer {
public:
    // The place is the caller's own.
    static void error(const std::string& message, const char* channel, const char* file = __builtin_FILE(),
                      const char* function = __builtin_FUNCTION(), int line = __builtin_LINE());
    static void warning(const std::string& message, const char* channel, const char* file = __builtin_FILE(),
                        const char* function = __builtin_FUNCTION(), int line = __builtin_LINE());
    static void info(const std::string& message, const char* channel, const char* file = __builtin_FILE(),
                     const char* function = __builtin_FUNCTION(), int line = __builtin_LINE());

    struct Entry {
        const char* level;
        const std::string& message;
        const char* channel;
        const char *file, *function;
        int line;
    };
    static void out(const Entry&, bool printTime, bool printDate);

    // With `enable_logging_all` off, only these are heard: "object.maker", or "object.*" for all that begin so.
    static void enableLogMode(const std::string& name);
    static void disableLogMode(const std::string& name);
    static bool isEnableLogMode(const char* channel);

    static inline bool enable_logging_all = true, default_print_time = true, default_print_date = true;

private:
    static inline std::set<std::string> debug_modes, debug_modes_wildcard;
};

// By the device's calendar.
struct BasicClock {
    static std::string timeString();    // " 9:05:07"
    static std::string dateString();    // "2015-03-03"
    static std::string dateTimeString();
};

}    // namespace NS
