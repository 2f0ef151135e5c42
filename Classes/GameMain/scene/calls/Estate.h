// What others may call of the room Estate. Each is defined beside its feature, as `calls::name`.
#pragma once

namespace calls {

// ---- Mansion
void showMansionGuards();    // when it is open

}    // namespace calls
