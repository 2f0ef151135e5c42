// What the screens of the final ladder share.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/finalladder.h"
#include "protocol/reward.h"

namespace finalLadder {

void refused(int result);    // says why. Of a closed ladder it shows the last champion

bool isOwn(const CrossFinalEnemyInfo&);
int secondsToWait(const CrossFinalEnemyInfo&);    // until he can be challenged again
bool skipsFights();
void setSkipsFights(bool);

std::vector<RewardItem> spoils(bool won);    // of a challenge

}    // namespace finalLadder
