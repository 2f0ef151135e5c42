// Plays a tower-defence battle, for scripts and tests. What can't be done throws Trouble.
#pragma once

#include "stage/Geometry.h"

class PveFightScene;

namespace play {

void enterBattle(int campaign, int gate, bool elite = false);    // from the city, until its menus stand; gates count from 1
void awaitBattle();                                              // that is being loaded
PveFightScene& battle();
stage::Point slotPoint(int slot);
void dragCard(int card, stage::Point to);    // of the wheel, from 1
void fightToTheEnd();                        // of a fight that was started, until it has its stars

}    // namespace play
