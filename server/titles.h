// Titles that rules know by name. ChengHaoTableData says how long each lasts.
#pragma once

#include "server/Answers.h"

namespace server {

enum class Title : int32_t {
    Recruit = 1,
    PillarOfTheRealm,
    KeeperOfZhuo,
    RiverWarden = 737201,
    IronWall,
    SilverTongue,
    NightRider,
    DragonSlayer,
    PeonyCrown = 900103,
    OrchidCrown,
    KingOfKings = 900602,
};

void earn(Player&, Title, Answer&);    // one that he holds only lasts longer
void lose(Player&, Title, Answer&);

}    // namespace server
