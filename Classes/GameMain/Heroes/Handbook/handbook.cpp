/*
 * Answers the handbook's questions from the player's record and the hero table, and brings that
 * record up to date from the server's replies. The map handbookLove is the shared state: having an
 * entry makes a hero activated, and its value is his love. Both lists go through sorted(), which
 * filters by tab and by a rule of the caller and then orders by a key. Successful replies end in
 * setLove(), so later questions see the new entry.
 */
#include "Classes/GameMain/Heroes/Handbook/handbook.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/HeroClass.h"
#include "base/Lookup.h"
#include "base/Whole.h"
#include "protocol/handbook.h"

namespace handbook {

static const RoleHandbook& his() { return role<RoleHandbook>(); }

bool isActivated(int heroId) { return his().handbookLove.contains(heroId); }
// The stored list alone is not enough, as it may still name a hero who has been activated since.
bool canActivate(int heroId) { return std::ranges::count(his().handbookActiveHeroes, heroId) && !isActivated(heroId); }
bool loveIsOpen() { return FunctionInterface::isFunctionOpened(Building::HandbookLove, false); }
Love loveOf(int heroId) { return loveAt(valueIn(his().handbookLove, heroId)); }

std::string loveTitle(int heroId, int stage) {
    const HeroLoveTitleTableData* row = RoleAssist::GetHeroTuJianLoveTitleTableData(heroId, stage);
    return row ? row->title : std::string();
}

const std::vector<int>& giftsFor(int heroType) {
    // Static, so that the reference returned for a type without a row stays valid.
    static const std::vector<int> none;
    const HeroLoveItemTableData* row = firstWhere(&HeroLoveItemTableData::heroType, heroType);
    return row ? row->items : none;
}

// ---- Lists

template<class Shows, class Key> static std::vector<int> sorted(int tab, Shows shows, Key key) {
    std::vector<int> ids;
    // The cast turns a negative tab into a huge number, so one comparison rejects both ends: -1
    // fails just as 8 does, and the list is empty.
    if (unsigned(tab) >= std::size(tabTypes)) return ids;
    for (const auto [id, hero] : HeroTableData::dataMap)
        if (lists(*hero) && shows(*hero) && (tabTypes[tab] == everyType || hero->heroType == tabTypes[tab])) ids.push_back(id);
    std::ranges::sort(ids, std::greater{}, [&](int id) { return key(*HeroTableData::getById(id)); });
    return ids;
}

// Sorted from greatest to least, true comes before false: a waiting hero of rarity 3 stands ahead
// of a settled one of rarity 6. Equal rarity puts the higher id first.
static std::tuple<bool, int, int> waitingFirst(const HeroTableData& hero) { return {canActivate(hero.id), hero.rarity, hero.id}; }
// The constant false keeps the type equal to that of waitingFirst, so that pagesOf() can choose
// between the two. The minus puts the lower id first: of 10 and 12, -10 is the greater.
static std::tuple<bool, int, int> rarestFirst(const HeroTableData& hero) { return {false, hero.rarity, -hero.id}; }

std::vector<int> heroesOf(int tab) {
    const RoleHeroes& open = role<RoleHeroes>();
    const auto shows = [&](const HeroTableData& hero) {
        return (hero.battleClass != HeroClass::Light || open.isUrLightHeroOpen) &&
               (hero.battleClass != HeroClass::Dark || open.isUrDarkHeroOpen);
    };
    return sorted(tab, shows, waitingFirst);
}

std::vector<int> pagesOf(int tab, bool fromList) {
    constexpr int highest = 6;
    const RoleHeroes& open = role<RoleHeroes>();
    const auto shows = [&](const HeroTableData& hero) {
        // Here rarity is tested and either flag is enough, unlike heroesOf(), where each class
        // waits for its own flag.
        return hero.rarity != highest || open.isUrLightHeroOpen || open.isUrDarkHeroOpen;
    };
    return sorted(tab, shows, fromList ? waitingFirst : rarestFirst);
}

}    // namespace handbook

// ---- What the server says

static void setLove(int heroId, int exp) {
    // The love is stored first, so that the recalculation works with the new value.
    Role::self()->setHandbookLove(heroId, exp);
    Role::self()->recaluateFightPoint();
}
static void activated(const STRUCT_NCS_ROLE_HEROTUJIAN_OPEN_RTN& r) {
    // Zero love still makes an entry, and the entry is what isActivated() looks for.
    if (r.result == 0) setLove(r.heroId, 0);
}
static void fed(const STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM_RTN& r) {
    // The reply carries the gain and not the total, so the old value is read before the store: 120
    // and a gain of 30 give 150.
    const double before = valueIn(role<RoleHandbook>().handbookLove, r.heroId);
    if (r.result == 0) setLove(r.heroId, toInt(before + r.lovePoints));
}
static const ModelRows stored{activated, fed};
