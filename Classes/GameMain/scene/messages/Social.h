// The local messages of the room Social, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

struct PresentLists;

inline constexpr LocalMessage<> flowersChanged{9000030};    // those that the player gave and got
inline constexpr LocalMessage<PresentLists> presentsListed{9000033};
inline constexpr LocalMessage<int> shareClosed{9000054};    // the kind of its card
inline constexpr LocalMessage<> friendsRankSeen{9000055};
inline constexpr LocalMessage<> brothersRenamed{9000222};
inline constexpr LocalMessage<> brothersRenameTermsChanged{9000223};
inline constexpr LocalMessage<> chatChanged{9000229};    // what is unread
