// Four pieces of one class become one of the next. The screen and its pop-ups share this.
#pragma once

#include <cstdint>
#include <vector>

struct EquipQualityTableData;

bool isClassOpen(const EquipQualityTableData&);    // to the player's level

// Free pieces of a class, the weakest first.
std::vector<int64_t> toMelt(int classId, size_t atMost = SIZE_MAX);

// Asks the server, unless the silver is missing. The smithy gets the reply.
void composeEquipment(int classId, const std::vector<int64_t>& pieces);
