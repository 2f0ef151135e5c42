// What the screens of the cross-server modes share: the way back to their hub, and how they tell times and servers.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

struct PvpCrossSvrExchangeTableData;

namespace crossServer {

enum Entrance { HubAlone, ScoreFights, FinalLadder };    // what the hub opens at once
void askForHub(Entrance = HubAlone);
void leaveClosedScoreFights();    // says that they are over, and leads to the hub

bool skipsMelee();    // the device remembers for each player whether he watches its fights
void setSkipsMelee(bool);

int exchangesLeft(const PvpCrossSvrExchangeTableData&);    // of an offer with a limit

std::string timeLeft(int64_t seconds);                         // days, hours, and minutes of which the last has begun
void showZone(Label&, int zoneId, const char* form = "%s");    // stays as it is for an unknown one

}    // namespace crossServer
