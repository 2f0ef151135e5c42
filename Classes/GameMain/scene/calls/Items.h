// What others may call of the room Items. Each is defined beside its feature, as `calls::name`.
#pragma once

namespace stage {
class Node;
}
#include <cstdint>

namespace calls {

// ---- Bag
void enableBagGuide();    // when a step of the tutorial is about the bag
void sendFastSale();      // of what is ticked in the fast sale, when that is open

// ---- Equipment
bool showEquipmentInfoOver(stage::Node& result, int itemId);    // WeaponInfoNew, locked, on the result of a battle

// ---- Treasure
bool showTreasureInfoOver(stage::Node& result, int treasureId);    // BaoWuInfo of a new one, on the result of a battle
int64_t lastTransferTarget();                      // the treasure that was chosen last to take over the growth of another
void promptFightPointOfTreasure(int64_t delta);    // once the animation of its growth is over

// ---- Mount
void setMountTransformReturn(int state);    // where the transformation of a mount leads back to

// ---- Artifact
stage::Node* makeArtifactChoice();    // GodEquipExchangeLayer, filled; the battle's panel adds and shows it

}    // namespace calls
