// What the brotherhood's screens and its server agree on.
#pragma once

namespace brotherhood {

inline constexpr int places = 3, lowestLevel = 50;
inline constexpr int longestName = 12, longestTitle = 8;    // in letters; a Chinese character counts as two
inline constexpr int longestNewName = 8;                    // when it is changed

bool missionWaits();                               // one that is done, or a box of the week, can be taken
int lostByLeaving(int members, int reputation);    // of the reputation, after the oath

}    // namespace brotherhood
