// Who fights tonight, and where. Lords sign up as soon as they come to the city.
#pragma once

#include "server/answers/Guild/War/season.h"

namespace server {

struct WarLineup {
    int32_t day{};
    std::vector<int32_t> vanguard;    // role ids, in their order
    std::vector<int32_t> generals{guildwar::nobody, guildwar::nobody, guildwar::nobody}, commander{guildwar::nobody};
    std::vector<int32_t> beasts{guildwar::nobody, guildwar::nobody};    // types: left and right
    bool closed{};                                                      // it has gone into battle like this
    FIELDS(day, vanguard, generals, commander, beasts, closed)

    std::vector<int32_t>* placesOf(int32_t kind);    // null: there is no such kind
    bool has(int32_t roleId) const;
};

WarLineup lineupOf(const Guild&, const World&);

// As it goes into battle. Officers who are lords put the strongest first; everywhere they fill what was left empty. Of a day that
// is over nobody knows who had signed up: all lords fight.
WarLineup finalLineup(const Guild&, int32_t day, const World&);
void closeLineup(const Guild&, Answer&);    // as it is now

}    // namespace server
