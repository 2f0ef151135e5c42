// What others may call of the room Items. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace calls {

// ---- Bag
void sendFastSale();    // of what is ticked in the fast sale, when that is open

// ---- Equipment

// ---- SuitPromotion

// ---- EquipRecycle

// ---- DivineWeapon

// ---- Treasure

// ---- Mount

// ---- FuWen

// ---- Gem

// ---- Artifact

}    // namespace calls
