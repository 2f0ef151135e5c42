// The name of a server of the game; empty for an unknown one.
#pragma once

#include "Classes/public/StaticData/PlayerTables.h"

inline std::string zoneName(int id) {
    const ZoneNameTableData* zone = ZoneNameTableData::getById(id);
    return zone ? zone->name : "";
}
