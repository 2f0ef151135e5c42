// When a red dot leads to the handbook.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/GameMain/Heroes/Handbook/handbook.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"

using namespace handbook;

// The stored list may name heroes who have no row, are not listed or are activated already; none
// of them lights the dot. An empty list gives false.
bool calls::isAllHeroCanActive() {
    return std::ranges::any_of(role<RoleHandbook>().handbookActiveHeroes, [](int id) {
        const HeroTableData* hero = HeroTableData::getById(id);
        return hero && lists(*hero) && !isActivated(id);
    });
}

bool calls::isCanAddLoveNum(int heroType) {
    const auto isHeld = [](int item) { return Role::self()->GetItemCountByItemId(item) > 0; };
    // Without a held gift for this very type there is nothing to feed, so the heroes are not
    // searched.
    if (!loveIsOpen() || std::ranges::none_of(giftsFor(heroType), isHeld)) return false;
    return std::ranges::any_of(role<RoleHandbook>().handbookLove, [&](const auto& entry) {
        const HeroTableData* hero = HeroTableData::getById(entry.first);
        return hero && hero->inHandbook && (heroType == everyType || hero->heroType == heroType) &&
               HeroLoveLevelTableData::getById(loveAt(entry.second).level + 1);
    });
}
