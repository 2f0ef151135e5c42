// The local messages of the room Pve, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<> cityRewardTaken{9000103};    // of the new city fight
inline constexpr LocalMessage<> newPveEnergyChanged{9000105};
inline constexpr LocalMessage<> citiesSwept{9000130};    // of either city fight
inline constexpr LocalMessage<> pveEnergyChanged{9000157};
inline constexpr LocalMessage<> newPveYuanbaoChanged{9000158};
inline constexpr LocalMessage<> branchFightLeft{9000230};       // of a story that branches
inline constexpr LocalMessage<> chapterTipsChanged{9000231};    // red dots of the campaign's chapters
inline constexpr LocalMessage<> starBoxAnnounced{9000244};
