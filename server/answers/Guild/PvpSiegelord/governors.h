// Whom members fight between the battles: governors of cities, and the bandits of each hour.
#pragma once

#include "server/Hooks.h"

struct CityFightNpcPlayerTableData;

namespace server {

const CityFightNpcPlayerTableData* garrisonOf(int32_t cityId);    // who is there while no guild holds it
int32_t challengesUsed(const Player&);                            // today
int32_t banditsStay(const Player&);                               // so many seconds; 0: they don't wait for him

}    // namespace server
