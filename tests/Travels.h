// The device goes to other time zones. The server notices when it starts anew.
#pragma once

#include "base/Machine.h"

#include <map>

class Travels {
public:
    ~Travels() { machine = home_; }
    void to(int hoursFromUtc) { machine = &zones().try_emplace(hoursFromUtc, hoursFromUtc).first->second; }

private:
    struct Zone : Machine {
        explicit Zone(int hours) : ahead(hours * 3600) {}
        bool local(int64_t second, std::tm& out) override {
            const time_t wall = second + ahead;
            gmtime_r(&wall, &out);
            out.tm_gmtoff = ahead;
            return true;
        }
        const long ahead;
    };
    static std::map<int, Zone>& zones() {    // each stays where it is: what the calendar remembers, it remembers of a machine
        static std::map<int, Zone> all;
        return all;
    }
    Machine* const home_ = machine;
};
