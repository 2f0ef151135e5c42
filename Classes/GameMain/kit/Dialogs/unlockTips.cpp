// Bonds and line-up bonuses that have just begun to work are told once, one above the other.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "base/Lookup.h"
#include "stage/Director.h"

using Tips = std::vector<std::string>;    // an empty one keeps its place

// Tells the bonds whose id wasn't in the map at the last call. The current map replaces the
// remembered one at once, so a second call without a change adds nothing.
static void addNewBonds(Tips& tips) {
    std::map<int, bool>& seen = role<RoleHeroes>().relationUnlockSeen;
    const std::map<int, bool> before = std::exchange(seen, Role::self()->getChosedHeroRelation());
    for (const auto& [id, active] : seen) {
        if (before.contains(id)) continue;
        const RelationTableData* bond = RelationTableData::getById(id);
        const HeroTableData* hero = bond ? HeroTableData::getById(bond->heroId) : nullptr;
        tips.push_back(hero ? textOf("UNLOCK_RELATION_TIP", hero->name, bond->name) : "");
    }
}

static bool isComplete(const ZhenrongTypeAll& bonus) { return std::ranges::all_of(bonus.types, std::identity()); }

static void addNewBonuses(Tips& tips) {
    static constexpr std::pair<int, const char*> rarities[] = {{3, "SR"}, {4, "SSR"}, {5, "SSSR"}, {6, "UR"}};
    static constexpr std::pair<int, const char*> camps[] = {{6, "ZHENGRONG_GOD"}, {12, "ZHENGRONG_GUANG"}, {13, "ZHENGRONG_AN"}};
    RoleHeroes& heroes = role<RoleHeroes>();
    // The old state is moved out for comparison, which also leaves both members empty for
    // getZhengrongAdd() to fill.
    const auto typesBefore = std::exchange(heroes.lineupTypes, {});
    const auto countsBefore = std::exchange(heroes.lineupCounts, {});
    Role::self()->getZhengrongAdd(heroes.lineupTypes, heroes.lineupCounts);
    // Only the step from incomplete to complete counts. A bonus that stays complete is silent, and
    // one that was lost and completed again is told again.
    for (const auto& [rarity, name] : rarities)
        if (isComplete(valueIn(heroes.lineupTypes, rarity)) && !isComplete(valueIn(typesBefore, rarity)))
            tips.push_back(textOf("ZHENGRONG_BUFF", name));
    // Here a rise of the number is enough: from 1 to 2 is told, from 2 to 2 or back to 1 isn't.
    for (const auto& [camp, key] : camps)
        if (valueIn(countsBefore, camp) < valueIn(heroes.lineupCounts, camp)) tips.push_back(textOf(key));
}

void GameMainScene::popTipsAfterUnlockRelation() {
    Tips tips;
    addNewBonds(tips);
    addNewBonuses(tips);
    const Size window = stage::director().getWinSize();
    // Bonds come first, then bonuses, each 50 higher than the last. In a window 1000 high, three
    // tips stand at 500, 550 and 600.
    Point at{window.width / 2, window.height / 2};
    for (const std::string& tip : tips) {
        if (!tip.empty()) StringManager::PopString(tip, stage::director().running(), at);
        at.y += 50;
    }
}
