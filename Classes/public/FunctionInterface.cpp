/*
 * Draws random numbers, pauses and resumes whole trees of nodes, and decides whether a feature is
 * open. The checks turn the feature's row in BuildingOpenTableData into an OpenCondition.
 * isFunctionOpen compares it with values its caller hands in, while isBuildingOpen and
 * isFunctionOpened pass it to isReached, which asks the player's own role and can tell him what he
 * lacks.
 */
#include "Classes/public/FunctionInterface.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "base/Dice.h"
#include "base/Machine.h"
#include "stage/Node.h"

// ================================================================ Random numbers and ids

int FunctionInterface::getRand(int n) { return n > 0 ? int(randomNumber() % n) : 0; }

// Draws a number from 1 to the sum of the weights and takes weights off it in the order of the
// keys until nothing is left. With {1: 30, 2: 70} a draw of 30 gives key 1, and 31 gives key 2.
// Negative weights count as 0.
int FunctionInterface::getRandomByWeight(const std::map<int, int>& weights) {
    int64_t total = 0;
    for (const auto& [key, weight] : weights) total += std::max(weight, 0);
    if (total == 0) return -1;
    // Starting at 1 matters: a draw of 0 would be used up at once by a first key whose weight is
    // 0.
    int64_t draw = randomNumber() % total + 1;
    for (const auto& [key, weight] : weights)
        if ((draw -= std::max(weight, 0)) <= 0) return key;
    return -1;
}

// ================================================================ Whole trees of nodes

void FunctionInterface::pauseAllChildrenSchedule(stage::Node* node) {
    if (!node) return;
    node->pauseSchedulerAndActions();
    for (const Ref<stage::Node>& child : node->getChildren()) pauseAllChildrenSchedule(child.get());
}

// Wakes the nodes without regard to which of them were already paused before
// pauseAllChildrenSchedule ran.
void FunctionInterface::resumeAllChildrenSchedule(stage::Node* node) {
    if (!node) return;
    node->resumeSchedulerAndActions();
    for (const Ref<stage::Node>& child : node->getChildren()) resumeAllChildrenSchedule(child.get());
}

// ================================================================ What is open

OpenCondition FunctionInterface::getOpenCampGateByBuildingType(BuildingType feature) {
    const BuildingOpenTableData* row = BuildingOpenTableData::getById(feature);
    return row ? OpenCondition{row->campaign, row->gate, row->level, row->openServerDays, row->guildLevel} : OpenCondition();
}

// Counts calendar days, so it is 0 on the day of opening, and also while the opening time is
// unknown.
int FunctionInterface::getOpenServerDays() {
    const int opened = role<RoleEvents>().openServerTime;
    return opened ? RoleAssist::getSpanDays(TimeOffSetManager::getServerUTCSecond(), opened) : 0;
}

int FunctionInterface::getFunctionOpenLevel(BuildingType feature) { return getOpenCampGateByBuildingType(feature).level; }
bool FunctionInterface::isFunctionOpenByLevel(BuildingType feature, int level) {
    return !BuildingOpenTableData::getById(feature) || level >= getFunctionOpenLevel(feature);
}

bool FunctionInterface::isFunctionOpen(BuildingType feature, int level, int campaign, int gate, int guildLevel) {
    if (!BuildingOpenTableData::getById(feature)) return true;
    const OpenCondition needs = getOpenCampGateByBuildingType(feature);
    // A later campaign passes with any gate. If campaign 3, gate 5 is needed, 4/0 passes and 3/4
    // doesn't.
    const bool passed = campaign > needs.campaign || (campaign == needs.campaign && gate >= needs.gate);
    return level >= needs.level && passed && guildLevel >= needs.guildLevel;
}

// The campaign is asked first, so somebody who lacks both campaign and level is told of the
// campaign.
bool FunctionInterface::isReached(const OpenCondition& needs, bool showTip) {
    if (!Role::self()->isPassTheGampaignGate(needs.campaign, needs.gate, false)) {
        if (!showTip) return false;
        const PveCampaignTableData* campaign = PveCampaignTableData::getById(needs.campaign);
        if (!campaign) logError("model", "a feature waits for campaign %d, which doesn't exist", needs.campaign);
        else game.refuse("MAIN_BUILDING_OPEN_BY_LEVEL", campaign->name, needs.gate + 1);
        return false;
    }
    if (Role::self()->GetRoleValue(RV_LEVEL) >= needs.level) return true;
    if (showTip) game.refuse("PVP_BUTTON_OPEN_BY_LEVEL", needs.level);
    return false;
}

bool FunctionInterface::isBuildingOpen(BuildingType building, bool showTip) {
    return isReached(getOpenCampGateByBuildingType(building), showTip);
}

bool FunctionInterface::isFunctionOpened(BuildingType feature, bool showTip) {
    const OpenCondition needs = getOpenCampGateByBuildingType(feature);
    // Days count from 0: a need of 2 is met on the third day, which is why the tip shows one more.
    if (getOpenServerDays() < needs.openServerDays && !isOnlineZone()) {
        if (showTip) game.refuse("MAIN_OPEN_BYDAYS", needs.openServerDays + 1);
        return false;
    }
    return isReached(needs, showTip);
}
