// Why an entry of the events' hubs has a mark. Only what can be taken or done has a red dot.
#pragma once

#include "Classes/public/Kinds.h"

#include <cstdint>

enum class HubMark : uint8_t { None, New, Waits };    // New: he hasn't looked yet

void markEntry(ActivityChooseCCB_Type, bool isNew, bool waits = false);
HubMark markOf(ActivityChooseCCB_Type);
