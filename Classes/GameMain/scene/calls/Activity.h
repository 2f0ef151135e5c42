// What others may call of the room Activity. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace calls {

// ---- Hubs

// ---- Offers

// ---- Goals

// ---- SignIn

// ---- Invites

// ---- Boxes

// ---- Exchange

// ---- Draws

// ---- Wheels

// ---- Games

}    // namespace calls
