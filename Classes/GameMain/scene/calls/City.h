// What others may call of the room City. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace calls {

// ---- City
void revealCity();    // the page and its task bar, without hiding what else is up

// ---- Menu

}    // namespace calls
