// What others see of a player or rival, as his own game would work it out. Lists of all modes are made of this.
#pragma once

#include "protocol/arena.h"
#include "protocol/playerdetails.h"

namespace server {

class Player;

struct Profile : Ranklist_Role_Details {    // name, level, power, head, frame, title, guild, and the line-up in its order
    std::vector<int32_t> mounts;            // item ids by place
    int32_t stars{};                        // of all campaigns

    PVP_LIST_INFO asListEntry(int32_t rank) const;
};

// Remembered until he changes, so that a ranking may ask for everybody. What a zone's state adds to a rival, such as his guild's
// beasts, shows by the next day.
Profile profileOf(const Player&);
int32_t powerOf(const Player&);

}    // namespace server
