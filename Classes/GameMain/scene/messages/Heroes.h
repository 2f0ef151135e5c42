// The local messages of the room Heroes, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<> formationChanged{9000057};
inline constexpr LocalMessage<int> petChosen{9000143};    // its kind, in the list of the pets' screen
inline constexpr LocalMessage<> petTrainingsChanged{9000213};
inline constexpr LocalMessage<> petSkillsChanged{9000218};
inline constexpr LocalMessage<> heroAwakened{9000236};    // on the upgrade screen, which celebrates it

// ---- Profession books
inline constexpr LocalMessage<> bookShelfChanged{9000122};    // the holes, or what the player has in the palace
inline constexpr LocalMessage<> holeOpened{9000119}, holeRaised{9000121};
inline constexpr LocalMessage<> bookLockChanged{9000124};
