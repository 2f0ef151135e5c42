// Packs that are offered for some time: which of them the city shows, and which pops up by itself.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/CitySigns.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/MallTables.h"
#include "base/UserDefaults.h"
#include "protocol/offer.h"

constexpr int forLevel = 0, forTime = 1, forHero = 2, forGrowth = 3, kinds = 4;

template<int kind> static bool isOffered() { return limitPack(kind); }
static const CitySigns signs{{.node = "LevelPackBtn", .shown = isOffered<forLevel>},
                             {.node = "LimitPackBtn", .shown = isOffered<forTime>},
                             {.node = "HeroPackBtn", .shown = isOffered<forHero>},
                             {.node = "GrowthPackBtn", .shown = isOffered<forGrowth>}};

void GameMainScene::checkLimitTimePackState() {
    for (int kind = 0; kind < kinds; ++kind) {
        const LimitTimeGiftData* pack = limitPack(kind);
        setLimitPackState(kind, pack, pack ? pack->endTime : 0);
    }
}

// One for a level pops up only while the player has just that level.
static bool mayPop(int kind) {
    const LimitTimeGiftData* pack = limitPack(kind);
    if (!pack || !userDefaults().getBool(limitPackFirstKey(pack->id), true)) return false;
    if (kind != forLevel) return true;
    const auto& conditions = LimitTimeGiftTableData::getById(pack->id)->conditions;
    return !conditions.empty() && conditions.front().value == Role::self()->GetRoleValue(RV_LEVEL);
}

// One at most. Which: 0 any, else the kind, from 1. Its opener notes that it was shown.
void GameMainScene::autoShowLimitPack(int which) {
    constexpr void (GameMainScene::*openers[])() = {&GameMainScene::enterLimitLevelPack, &GameMainScene::enterLimitLimitPack,
                                                    &GameMainScene::enterLimitHeroPack, &GameMainScene::enterLimitHeroGrowPack};
    for (int kind = 0; kind < kinds; ++kind)
        if ((which == 0 || which == kind + 1) && mayPop(kind)) return (this->*openers[kind])();
}
void GameMainScene::autoShowLimitPackCallback() { autoShowLimitPack(0); }
