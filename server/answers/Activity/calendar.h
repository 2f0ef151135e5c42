// When events run, by the files of "server/calendar/" and by orders.
#pragma once

#include "server/events.h"

namespace server::calendar {

struct Line {
    int32_t event;
    Seconds begin, length;    // of its first run, from the midnight before Monday, 1 January 2024
    Days every;

    Run lastBegun(int32_t time) const;    // it may be over
    int32_t nextChange(int32_t time) const;

private:
    Run run(int32_t number) const;
    int32_t numberAt(int32_t time) const;
};

// "ID BEGIN LENGTH EVERY", or "ID after OTHER LENGTH". A line that can't be read is logged and left out.
std::vector<Line> read(const std::string& text);
const std::vector<Line>& lines();

bool isFollowed(const Worlds&);
std::map<int32_t, Run> runsNow(const Worlds&);    // by event
int32_t nextChange(const Worlds&);                // INT32_MAX: there is none
bool isOrdered(const Worlds&, int32_t event);     // an order has opened its run

// Below it a lord is offered neither cards nor packs by themselves: he has enough to see.
inline constexpr int settledLevel = 15;

// ---- For orders

void follow(Worlds&);
void open(Worlds&, int32_t event, Seconds length);    // 0: as long as its line says, or a week
void close(Worlds&, int32_t event);                   // until its line opens it again

}    // namespace server::calendar
