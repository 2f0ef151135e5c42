#include "Classes/GameMain/kit/Items/TreasureFigure.h"

#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/public/StaticData/TreasureTables.h"

SCREEN(TreasureFigure)

void TreasureFigure::show(const TreasureTableData* row) {
    constexpr int light = 9;
    loopIn(*NodeSpine_effect, light);
    if (row && row->animation > 0) loopIn(*BaowuIcon, row->animation, row->animationName);
    else BaowuIcon->removeAllChildren();
}
