// What others may call of the room Player. Each is defined beside its feature, as `calls::name`.
#pragma once

#include "base/Callback.h"

struct AchievementTableData;
namespace stage {
class Node;
}

namespace calls {

// ---- Profile
void askForCrossPlayer(int zoneId, int roleId, int popLayer);           // of any server: his panel opens in pop layer 1 or 2
void showLevelUpOver(stage::Node& dialog, const Callback<>& closed);    // where no pop layer is free, as after a sweep

// ---- Reward
void livenessFlies();                            // its icon has set off to the task screen
bool isCanTakeTask();                            // one of the main list is done
bool isCanTakeRiChang();                         // a daily one
bool isTaskOpen(const AchievementTableData&);    // what it counts has opened
int CheckNeewShowWeekNum();                      // of the gifts for days of login, from 1; 0: all are taken

// ---- IdleReward
void refreshIdleReward();    // after a payment, when its pop-up is open: the week's card, the rewards and the corner of the map

}    // namespace calls
