// The local messages of the room Social, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

struct PresentLists;

inline constexpr LocalMessage<> flowersChanged{9000030};    // those that the player gave and got
inline constexpr LocalMessage<PresentLists> presentsListed{9000033};
inline constexpr LocalMessage<int> shareClosed{9000054};    // the kind of its card
inline constexpr LocalMessage<> friendsRankSeen{9000055};
inline constexpr LocalMessage<> bossShared{9000056};    // what he did to the demon god, with everybody
inline constexpr LocalMessage<> brothersChanged{9000179};
inline constexpr LocalMessage<> brothersRedrawn{9000180};    // their panel: the details above it follow
inline constexpr LocalMessage<> brothersMissionsChanged{9000181};
inline constexpr LocalMessage<> brothersPushed{9000182};
inline constexpr LocalMessage<> brothersRenamed{9000222};
inline constexpr LocalMessage<> brothersRenameTermsChanged{9000223};
inline constexpr LocalMessage<> chatChanged{9000229};    // what is unread
