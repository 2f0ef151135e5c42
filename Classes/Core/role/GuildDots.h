// What waits for the player in his guild. The hall has a red dot for each, and the city one for several.
#pragma once

#include "Classes/public/Kinds.h"

namespace guilds {

bool worshipWaits();
bool stageWaits();
bool campaignWaits();
bool applicantsWait();    // only for officers
bool donationWaits();     // or one of the day's boxes
bool beastPrayerWaits();
bool summonWaits();
bool warWaits();

bool hasOpened(int levelNeeded);    // by the guild's level
bool hasOpened(BuildingType);
bool mayGoToWar();    // the guild is old and great enough

// Whether the player has the scrolls, the ingots and a try left to summon a beast: in this way, or in any.
bool canSummon(int beast, int way);
bool canSummon(int beast);

}    // namespace guilds
