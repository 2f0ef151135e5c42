/*
 * Lets the player through to a friend's farm after two gates in turn, the level of the Levy
 * building and the FriendWorkers function; without a Levy row the first is skipped.
 */
#include "Classes/GameMain/kit/Friends/visits.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/names/Building.h"

void visitFarm(int32_t roleId) {
    const BuildingOpenTableData* levy = BuildingOpenTableData::getById(int(Building::Levy));
    if (levy && !levelFrom(levy->level, "VISIT_COLLECT_LV")) return;
    if (functionOpen(Building::FriendWorkers)) mainScene().selectCollectDagong(roleId);
}
