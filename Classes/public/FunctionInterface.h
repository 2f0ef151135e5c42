// Random draws, ids of requests, pausing of whole trees, and whether a feature is open.
//
// Three rules are called "open": this one knows the days since the server opened, Role::isFunctionOpened knows guild
// levels, the buildings of the city neither.
#pragma once

#include "Classes/public/Kinds.h"

#include <cstdint>
#include <map>
#include <string>

namespace stage {
class Node;
}

// What a feature waits for. Without a row all is 0: it is open.
struct OpenCondition {
    int campaign = 0, gate = 0, level = 0, openServerDays = 0, guildLevel = 0;
};

class FunctionInterface {
public:
    static int getRand(int n);                                          // 0 to n - 1; 0 when there is nothing to choose from
    static int getRandomByWeight(const std::map<int, int>& weights);    // one of the keys, or -1

    static void pauseAllChildrenSchedule(stage::Node*);
    static void resumeAllChildrenSchedule(stage::Node*);

    static OpenCondition getOpenCampGateByBuildingType(BuildingType);
    static int getOpenServerDays();
    static int getFunctionOpenLevel(BuildingType);
    static bool isFunctionOpenByLevel(BuildingType, int level);
    static bool isFunctionOpen(BuildingType, int level, int campaign, int gate, int guildLevel);
    static bool isFunctionOpened(BuildingType, bool showTip);
    static bool isBuildingOpen(BuildingType, bool showTip);       // of the city and the menus
    static bool isReached(const OpenCondition&, bool showTip);    // by campaign and role level, which all of them ask for
};
