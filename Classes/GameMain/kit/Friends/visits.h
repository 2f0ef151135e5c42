// The way to a friend's farm.
#pragma once

#include <cstdint>

void visitFarm(int32_t roleId);    // or tells why the player can't yet
