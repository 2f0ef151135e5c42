// The simulated members of guilds. They are rivals, and come and go by the clock.
#pragma once

#include "server/guilds.h"
#include "server/whoIs.h"

namespace server {

inline bool isLord(int32_t roleId) { return !isAccount(roleId); }

struct Visit {
    int32_t start, end;
    int32_t secondsAgo() const;    // 0 while it lasts
};
Visit lastVisitOf(int32_t lordId);

int32_t lordInOffice(const Guild&);                      // leader or else strategist; 0: players run it
void remindLordInOffice(const Guild&, Answer&);          // of its applicants
void letLordsVisit(Answer&);                             // all who have come today, and haven't done their part yet
bool letLordApply(const Guild&, Answer&);                // false: nobody wants to
void letLordMakeRoom(const Guild&, Answer&);             // where no seat is left for a player
bool findSeat(int32_t roleId, const Guild&, Answer&);    // for a player also that of a lord; false: the guild is full

// How strong its ten best members are, without working out anybody's power: each counts as the rival whom he equals, from 0 to 1.
float mightOf(const Guild&, const World&);

inline constinit Hook<int32_t /* the lord's id */, const Guild&, Answer&> onLordVisits;    // once on each day that he comes

}    // namespace server
