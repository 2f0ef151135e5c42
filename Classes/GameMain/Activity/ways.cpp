/*
 * Each function asks first whether the player may enter and otherwise leaves the scene as it is;
 * then it moves the main scene there, the arena noting the visit before it opens.
 */
#include "Classes/GameMain/Activity/ways.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/names/Building.h"

void goCampaigning(bool elite) {
    if (!ladderIdle() || !buildingOpen(elite ? Building::EliteCampaign : Building::Campaign)) return;
    mainScene().enterPveLayer(elite);
    calls::showNewestGate(elite);
}

void goToArena() {
    if (!buildingOpen(Building::Arena)) return;
    noteVisit(Role::getPvpJJCKey());
    mainScene().selectPvp(true);
}
