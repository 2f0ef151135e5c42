// What the pop-ups of the pets ask of their screen.
#pragma once

#include <cstdint>

int64_t selectedPetUuid();    // 0 without the screen, and for a pet that he hasn't got
