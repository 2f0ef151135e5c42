// What others may call of Shell and Login. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace calls {

// ---- Shell

// ---- Login

}    // namespace calls
