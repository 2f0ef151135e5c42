// The two city fights. What the game shows of them is kept just as it is told.
#pragma once

#include "Classes/public/CityFights.h"
#include "server/Clock.h"

namespace server {

struct NewCities {
    RoleNewPveInfo state;
    FIELDS(state)
};
KEPT(NewCities, "newCities")

struct DailyCities {
    RoleFightPveInfo state;
    FIELDS(state)
};
KEPT(DailyCities, "dailyCities")

// Both run in the same seasons of a week. The phases are those of the daily one: so many of its cities are open.
extern const Mode citySeasons;
int32_t chapterOf(int32_t season);

// At a season's end, while the players still have what they won: keeps the final ranks, and pays for them.
void endCitySeason(int32_t season, Answer&);

}    // namespace server
