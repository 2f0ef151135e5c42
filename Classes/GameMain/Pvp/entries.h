// The eight modes behind the hub of challenges: whether each is open, what it says while it isn't, and where it leads.
#pragma once

#include "Classes/public/Kinds.h"

#include <string>

struct BuildingOpenTableData;

namespace challenges {

struct EntryState {
    bool open = false;
    std::string text;     // what it waits for. The melee always tells its phase
    bool soon = false;    // the melee is about to begin
};

struct Entry {
    BuildingType feature;
    const char* suffix;    // of the names of its members
    const char* button;    // its selector has "Click" behind it
    EntryState (*state)(const BuildingOpenTableData&);
    bool (*waits)();    // for its red dot, while it is open
    void (*enter)();
};

enum EntryIndex { Contest, HeroStory, TreasureRaid, Championship, Peak, WorldBoss, Melee, GodKing, entryCount };
extern const Entry entries[entryCount];

}    // namespace challenges
