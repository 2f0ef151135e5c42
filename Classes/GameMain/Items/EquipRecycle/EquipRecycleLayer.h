// The smithy is opened by `mainScene().enterEquipRecycle(true, tab, panel)`.
#pragma once

#include <cstdint>

void putIntoFurnace(int slot, int64_t equip);    // from 0; when the smithy is open
