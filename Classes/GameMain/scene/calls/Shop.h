// What others may call of the room Shop. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace calls {

// ---- Mall

// ---- Vip

// ---- Recruit

// ---- Recommend

}    // namespace calls
