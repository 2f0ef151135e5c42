// What gathers while the player is away: the more, the further he has come in the campaign. After twelve hours it is full.
#pragma once

#include <array>

struct GuaJiTableData;

struct GatePlace {
    int chapter = 0, campaign = 0, gate = 0;    // gates from 0
    bool operator==(const GatePlace&) const = default;
};
GatePlace idleGate();    // the last one won, which decides the idle reward

namespace idle {

inline constexpr int fullAfter = 12 * 3600;
inline constexpr int baseItems[] = {16, 15, 800};    // silver, experience and training scrolls

bool hasWeekCard();                                                 // it adds a fifth to these
bool isReached(const GuaJiTableData&, const GatePlace&);            // the tier
const GuaJiTableData* tierAt(const GatePlace&);                     // the highest one; null: none
std::array<int, 3> baseRewards(const GatePlace&, bool withCard);    // of the whole twelve hours

}    // namespace idle
