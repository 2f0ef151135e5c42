// What others may call of the room City. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace calls {

// ---- City

// ---- Menu

}    // namespace calls
