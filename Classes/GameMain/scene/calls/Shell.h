// What others may call of the shell. Each is defined beside its feature, as `calls::name`.
#pragma once

namespace calls {

bool isReconnecting();    // the line is broken, and what follows leads back to the city

}    // namespace calls
