// What the screens of a battle ask for and tell each other.
#pragma once

#include "Classes/Core/net/LocalMessage.h"
#include "stage/Geometry.h"

namespace protocol {
struct AtlasBuildingStatus;
}

inline constexpr LocalMessage<> siegePlacesChanged{9000195};    // members have moved on the open battlefield

// What a stronghold's details are wanted for.
enum class AskFor : int { Details, Places, Panel };
void askForStronghold(int atlasId, AskFor);    // in the city whose battlefield is open
void returnToStronghold();                     // whose members the player has looked at

inline constexpr int memberMoved = 260;    // what the error table says of a success

// Moves the picked member, or swaps him with the one who stands there.
void askToMove(int city, int atlas, int place, int standsThere = 0);

void showUpgrade(int atlasId, const protocol::AtlasBuildingStatus&);    // a tower has risen by a level

inline stage::Color sideColor(bool own) { return own ? stage::Color{120, 205, 255} : stage::Color{255, 140, 120}; }
