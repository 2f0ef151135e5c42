// What others may call of the room Pvp. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace calls {

// ---- Hub

// ---- PvpContest

// ---- Ladder

// ---- Flags

// ---- TowerPvp
void enterTowerDoor(int door);    // 1 to 4, when the tower climb is open

// ---- TreasureFight
void enterRaidMap(int map);    // 1 to 4, when the choice of maps is open

// ---- PvpCrossServer

// ---- Championship

// ---- Melee

// ---- LeiTai

}    // namespace calls
