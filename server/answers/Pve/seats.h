// The two seats: that of the demon god, for players of one server, and that of the god-king, for a group of servers. On Monday
// the week's best takes it. Whoever holds one can't attack, but adds bars of HP to it.
#pragma once

#include "server/answers/Pve/bosses.h"

namespace server {

extern const Boss demonGod, godKing;

struct SeatBars {    // bought by the holder in this round
    int32_t steps{}, next{};
};
SeatBars barsBoughtFor(const World&, const Boss&);
int32_t daysHeld(const World&, const Boss&);

enum AddBarsResult : int32_t { BarsAdded, CannotAdd = -1, NoMoreSteps = -5, TooPoor = -6 };
int32_t addBars(Player&, const Boss&, Answer&);

// Who has held it, the greatest first.
struct FormerHolder {
    const Player* who;
    int32_t times, bestDays;    // on which he led the ranking
};
std::vector<FormerHolder> hallOf(const World&, const Boss&);

// The week's best three, whom others support.
struct Candidate {
    const Player* who;
    int32_t supporters;
};
std::vector<Candidate> candidatesFor(const World&, const Boss&);
bool hasSupported(const Player&, const Boss&);                             // today
std::optional<Candidate> support(Player&, const Boss&, int32_t roleId);    // none: he can't

int32_t stateOf(const World&, const Boss&);    // 1 support, 2 preparation, 3 fight
int32_t secondsLeft(const World&, const Boss&);
int32_t opened(const World&);    // more than a day ago

}    // namespace server
