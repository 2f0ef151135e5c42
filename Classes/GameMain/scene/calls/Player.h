// What others may call of the room Player. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

#include "base/Callback.h"

namespace stage {
class Node;
}

namespace calls {

// ---- Profile
void askForCrossPlayer(int zoneId, int roleId, int popLayer);           // of any server: his panel opens in pop layer 1 or 2
void showLevelUpOver(stage::Node& dialog, const Callback<>& closed);    // where no pop layer is free, as after a sweep

// ---- Mail

// ---- Reward
void livenessFlies();    // its icon has set off to the task screen

// ---- HeadFrame

// ---- Title

// ---- IdleReward
void refreshIdleReward();    // after a payment, when its pop-up is open: the week's card, the rewards and the corner of the map

}    // namespace calls
