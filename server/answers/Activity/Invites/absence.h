// Players who have once been away for two whole days: some events are only for them.
#pragma once

#include "server/Clock.h"

namespace server {

struct Absence {
    int32_t longest{};    // in seconds
    FIELDS(longest)
};
KEPT(Absence, "absence")

inline bool hasReturned(const Player& p) { return p.kept<Absence>().longest >= Seconds(Days(2)).count(); }

}    // namespace server
