// What the screens of the war for cities share.
#pragma once

#include "Classes/Core/role/RoleCityWar.h"
#include "Classes/GameMain/widgets/Screen.h"

struct CityFightCityTableData;
struct CityFightTitleLvTableData;
class GuildFlag;

inline RoleCityWar& war() { return role<RoleCityWar>(); }
int warStock(citywar::Resource);                       // 0 for what the server hasn't named
const CityFightTitleLvTableData* ownMilitaryRank();    // null until the server has named his experience

void enterWarOffice();
void returnToWarMap();    // or to the city, for who has no guild any more
bool isSiegeMapShown();
bool warRuns();                                        // else the player reads that there is none
bool isTaskDone();                                     // one of the guild's, whose reward waits
std::string titleOf(const CityFightCityTableData&);    // with what a city of its level is called
std::string guildOn(const std::string& server, const std::string& guild);

// The signs of the war's phases, and how long this one lasts: the map and the camp have them at their top. A phase in which
// nothing can be done has a text in place of a sign.
class PhaseSigns {
public:
    explicit PhaseSigns(ScreenCore& s)
        : signs_{{s, "xuanzhanIcon"}, {s, "chengfangIcon"}, {s, "baomingIcon"},
                 {s, "buzhenIcon"},   {s, "zhandouIcon"},   {s, "zhanbaoIcon"}},
          ends_(s, "phaseEnds"), time_(s, "upnum") {}
    void show(bool timeInPeace) const;    // until the next war

private:
    Bound<Node> signs_[6];
    Bound<Label> ends_, time_;
};
