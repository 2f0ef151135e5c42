// What others may call of the room Player. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace calls {

// ---- Profile

// ---- Mail

// ---- Reward

// ---- HeadFrame

// ---- Title

// ---- IdleReward

}    // namespace calls
