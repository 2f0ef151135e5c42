// What others may call of duels and the arena. Each is defined beside its feature, as `calls::name`.
#pragma once

namespace calls {

// ---- Duels

// ---- Arena

}    // namespace calls
