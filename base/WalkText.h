// Values that were stored as text, perhaps by an older program.
#pragma once

#include "base/Walk.h"

namespace wire {

// The text is one value and nothing more. Records may end early: their further fields stay as they are.
bool scanStored(std::string_view text, const Field&);

}    // namespace wire
