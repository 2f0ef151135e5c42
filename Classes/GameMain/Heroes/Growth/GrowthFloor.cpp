/*
 * Looks up the hero for the floors and opens the two places where missing material can be had, the
 * mall and the list of sources.
 */
#include "Classes/GameMain/Heroes/Growth/GrowthFloor.h"

#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/MallTables.h"

// Looked up on each call, so callers should ask again after a wait.
Hero* GrowthFloor::hero() const { return hero_ && hero_.get()->row ? hero_.get() : nullptr; }

void offerInMall(int mallRow) {
    if (const MallTableData* row = MallTableData::getById(mallRow)) mainScene().enterMallBuyLayer(row, 1, true);
}

void tellWhereToGet(int itemId, int64_t heroUuid) {
    constexpr int fromUpgradeScreen = 1;
    mainScene().enterPropsGetDetails(itemId, fromUpgradeScreen);
    role<RoleHeroes>().returnHeroUUID = heroUuid;
}
