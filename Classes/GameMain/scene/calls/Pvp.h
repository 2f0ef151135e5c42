// What others may call of the room Pvp. Each is defined beside its feature, as `calls::name`.
#pragma once

#include "base/Callback.h"

namespace protocol {
struct FightBooties;
struct STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE;
}    // namespace protocol
namespace stage {
class Node;
}

namespace calls {

// ---- PvpContest
void fightInContest(int roleId);    // when there is endurance for it; the contest's screen takes the reply

// ---- TowerPvp
void enterTowerDoor(int door);    // 1 to 4, when the tower climb is open

// ---- TreasureFight
void enterRaidMap(int map);    // 1 to 4, when the choice of maps is open
// BaoWuGet after the replay of a raid, which adds it and pops it in. A touch removes it, and calls `next`.
stage::Node* makeTreasurePopUp(const protocol::FightBooties& treasure, const Callback<>& next);

// ---- PvpCrossServer
void showFinalRanking(const protocol::STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE&);    // in the dialog of the score fights

}    // namespace calls
