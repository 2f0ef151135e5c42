// Every tenth of the stronger rivals has a first hero with all that a hero can carry, for whoever looks at him.
#include "Classes/public/HeroRules.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/TreasureRules.h"
#include "server/Rivals.h"
#include "server/goods.h"

namespace server {

// The first hero becomes one who has variants and can fly up, unless the line-up has such a one.
static ROLE_ITEM_INFO* showpieceOf(Player& p) {
    // Picks the first variant whose base hero has a class for fly-up stage 1. It is the base hero
    // himself, not the variant, whose row is used from here on.
    const HeroTableData* variant = firstWhere<HeroTableData>(
        [](const auto& hero) { return hero.baseHero != hero.id && HeroFlyUpAssist::getClass(hero.baseHero, 1); });
    const HeroTableData* row = variant ? HeroTableData::getById(variant->baseHero) : nullptr;
    int64_t first = 0;
    for (const auto& [uuid, thing] : p.items()) {
        if (row && thing.itemId == row->id) return p.change(uuid);
        if (thing.fightPos == 1) first = uuid;
    }
    ROLE_ITEM_INFO* hero = p.change(first);
    if (!row || !hero) return nullptr;
    hero->itemId = row->id;
    // The record keeps its uuid and place, so what depends on the hero's id has to be taken from a
    // fresh item of the new id.
    hero->qianZhi = newItem(row->id).qianZhi;
    return hero;
}

// Returns the record that p now holds, not a copy, so callers can go on setting fields of it.
static ROLE_ITEM_INFO& wear(Player& p, const ROLE_ITEM_INFO& hero, int32_t itemId, int32_t level = 0) {
    ROLE_ITEM_INFO& thing = p.add(newItem(itemId, level));
    thing.ownerUuid = hero.uuid;
    return thing;
}

// Gives nothing unless there is both a gold treasure and a row of buffs to put on it.
static void giveTreasure(Player& p, const ROLE_ITEM_INFO& hero) {
    const TreasureTableData* gold =
        firstWhere<TreasureTableData>([](const auto& row) { return classOf(row) == TreasureClass::Gold; });
    if (!gold || TreasureBuffTableData::dataMap.empty()) return;
    wear(p, hero, gold->id, 2).treasure = {TreasureBuffTableData::dataMap.begin()->first, 3};
}

// Goes by hero.itemId, so showpieceOf must have changed the hero before.
static void giveWeapon(Player& p, const ROLE_ITEM_INFO& hero) {
    const ShenBingTableData* weapon =
        firstWhere<ShenBingTableData>([&](const auto& row) { return ShenBingUtils::isHeroQualified(hero.itemId, row.id); });
    if (weapon) wear(p, hero, weapon->id, 2).forgingStage = 1;
}

static void giveRunes(Player& p, ROLE_ITEM_INFO& hero) {
    constexpr size_t most = 3;
    std::set<int> kinds;
    // The size is asked before the insertion, so a fourth kind is never noted. The insertion comes
    // before the slot is worked out: the first rune makes the size 1 and goes into slot 0, the
    // third into slot 2.
    for (const auto [id, rune] : FuWenTableData::dataMap)
        if (rune->wornItem && kinds.size() < most && kinds.insert(rune->kind).second)
            hero.runes[kinds.size() - 1] = wear(p, hero, rune->wornItem).uuid;
}

static void outfit(Player& p, const Rival& rival, Dice&) {
    // Rivals 10, 20, 30 and so on qualify if their strength is above 0.5. The pointer is used
    // through all the gifts, so adding items must leave the hero's record where it is.
    ROLE_ITEM_INFO* hero = rival.number % 10 == 0 && rival.strength > 0.5f ? showpieceOf(p) : nullptr;
    if (!hero) return;
    hero->flyUp.flyUpClass = 1;
    giveTreasure(p, *hero);
    giveWeapon(p, *hero);
    giveRunes(p, *hero);
}

HOOKS(onRivalMade(outfit))

}    // namespace server
