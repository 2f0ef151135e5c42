// What others may call of the room City. Each is defined beside its feature, as `calls::name`.
#pragma once

namespace calls {

// ---- City
void revealCity();    // the page and its task bar, unless another page is up; dialogs stay

}    // namespace calls
