// The mission pass. Its tasks raise a level, and each level brings rewards on two tracks.
#pragma once

#include "protocol/activity.h"

#include <vector>

struct ActivityMissionTableData;
struct ActivityTableData;

namespace mission {

inline constexpr int tasksOfPass = 8;    // their group
enum Tab : int { Daily = 1, Weekly, WholePass };

struct Track {
    int ActivityMissionTableData::* drop;
    std::vector<int32_t> protocol::MissionData::* taken;
    bool isSold;    // else everybody has it
};
extern const Track freeTrack, advancedTrack;

const ActivityTableData* event();                         // null: no pass runs
std::vector<const ActivityMissionTableData*> levels();    // of that pass
std::vector<int> tasks(int tab);
int level();    // the player's
bool hasAdvancedTrack();
bool isTaken(const ActivityMissionTableData&, const Track&);
bool canTake(const ActivityMissionTableData&, const Track&);
bool updateTaskRedPoint(int tab);    // one of its tasks waits
bool getGiftRed();                   // a level's reward does

}    // namespace mission
