// What the screens of the ladder across servers share.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

#include <functional>

namespace ladder {

// The division's shield, and the ribbon with its name; either may be missing. Both stay as they are without a row.
void showDivision(Sprite* shield, Sprite* ribbon, int score);
void showDivisionById(Sprite& shield, int division);
void showHead(Sprite&, int headId);    // stays as it is without a row

bool isOwn(int zoneId, int roleId);           // a list has players of all servers
void askForHeroes(int zoneId, int roleId);    // they open above the list
std::string ownServer();

// What becomes of a match, the player sees at once, or as soon as he is back from another battle.
void showOnceBack(const std::function<void()>& show);

}    // namespace ladder
