/*
 * Each function reads a hero or his table row and changes neither. The main values and the rates
 * come from a PVPFightAttr computed anew on every call, while the growth comes straight from the
 * tables. For a breakthrough, a page can ask urFormOf for a second Hero and pass him to the same
 * functions, so both sides are reckoned alike.
 */
#include "Classes/public/HeroFigures.h"

#include "Classes/public/Hero.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/Whole.h"

std::array<int, 4> mainValuesOf(const Hero& hero, int starRow, int flyUpClass) {
    const PVPFightAttr fighter = hero.getPvpFightAttr(true, true, starRow, flyUpClass);
    return {fighter.m_attack, fighter.m_armor, toInt(double(fighter.m_hp)), toInt(fighter.m_speed)};
}

// With a growth of 12 and an awakening row of 25 per cent, the result is 12 * 1.25 = 15.
std::array<double, 4> growthOf(const HeroTableData& hero, int awakening) {
    static const HeroJueXingTableData none{};
    const HeroJueXingTableData* found = RoleAssist::getJueXingPData(hero.id, awakening);
    const HeroJueXingTableData& row = found ? *found : none;
    const auto raised = [](float growth, int percent) { return growth * (1 + percent * 0.01); };
    return {raised(hero.attackGrowth, row.attackPercent), raised(hero.armorGrowth, row.armorPercent),
            raised(hero.hpGrowth, row.hpPercent), raised(hero.speedGrowth, row.speedPercent)};
}

std::array<float, 4> ratesOf(const Hero& hero) {
    const PVPFightAttr fighter = hero.getPvpFightAttr();
    return {fighter.getHitPercent() * 100, fighter.getMissPercent() * 100, fighter.getCriticalWeight(),
            fighter.getAntiCriticalWeight()};
}

std::unique_ptr<Hero> urFormOf(const Hero& god) {
    const HeroTableData* row = HeroTableData::getById(RoleAssist::getURGodHeroIdBySSSRGodHeroId(god.info.itemId));
    if (!row) return nullptr;
    ROLE_ITEM_INFO info = god.info;
    // The id has to change before the Hero is built from this info.
    takeUrForm(info, row->id);
    auto form = std::make_unique<Hero>(info, god.bag);
    std::ranges::copy(god.equips, form->equips);
    form->treasure = god.treasure;
    form->shenBing = god.shenBing;
    form->pet = god.pet;
    return form;
}
