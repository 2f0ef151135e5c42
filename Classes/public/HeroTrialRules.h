// The trials of heroes: gates one after the other, each with a condition on what the player owns, and a box that fills.
#pragma once

struct HeroShiLianGateTableData;

namespace heroTrial {

// Trials are known by their events, and gates by their place there, from 0.
const HeroShiLianGateTableData* gateAt(int event, int index);    // null: there is none
int gateCount(int event);
int lastCleared(int event);    // -1: none
int gateToShow(int event);     // the next one, or the last
int boxTime(int event);        // since when the box fills; 0: not yet

int countFor(const HeroShiLianGateTableData&);    // what the player has of what the condition counts
bool isReadyFor(const HeroShiLianGateTableData&);
inline constexpr int firstOpening = 4 * 3600;    // of the box: seconds after it began to fill
int boxFactor(int seconds);                      // by how much its content has grown
bool getHeroShiLianBoxCanGet(int event);
bool getHeroShiLianCurrGateCanFight(int event);

}    // namespace heroTrial
