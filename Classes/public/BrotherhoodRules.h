// What the brotherhood's screens and its server agree on.
#pragma once

namespace protocol {
struct AchievementInfo;
}

namespace brotherhood {

enum State { Sworn = 1, Dissolved = 2 };    // of a record; it begins with 0

inline constexpr int places = 3, lowestLevel = 50;
inline constexpr int longestName = 12, longestTitle = 8;    // in letters; a Chinese character counts as two
inline constexpr int longestNewName = 8;                    // when it is changed

bool canClaim(const protocol::AchievementInfo& mission);
bool missionWaits();                               // a mission or a box of the week can be claimed
int lostByLeaving(int members, int reputation);    // of the reputation, after the oath

}    // namespace brotherhood
