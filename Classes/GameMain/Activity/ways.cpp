#include "Classes/GameMain/Activity/ways.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/names/Building.h"

void goCampaigning(bool elite) {
    if (!ladderIdle() || !buildingOpen(elite ? Building::EliteCampaign : Building::Campaign)) return;
    mainScene().enterPveLayer(elite, false);
    calls::showNewestGate(elite);
}
