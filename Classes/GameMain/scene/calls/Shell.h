// What others may call of Shell and Login. Each is defined beside its feature, as `calls::name`.
#pragma once

namespace calls {

// ---- Shell

// ---- Login

}    // namespace calls
