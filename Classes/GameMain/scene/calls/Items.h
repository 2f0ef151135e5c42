// What others may call of the room Items. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace stage {
class Node;
}

namespace calls {

// ---- Bag
void sendFastSale();    // of what is ticked in the fast sale, when that is open

// ---- Equipment
bool showEquipmentInfoOver(stage::Node& result, int itemId);    // WeaponInfoNew, locked, on the result of a battle

// ---- SuitPromotion

// ---- EquipRecycle

// ---- DivineWeapon

// ---- Treasure
bool showTreasureInfoOver(stage::Node& result, int treasureId);    // BaoWuInfo of a new one, on the result of a battle

// ---- Mount

// ---- FuWen

// ---- Gem

// ---- Artifact

}    // namespace calls
