/*
 * Decides what state each exploration slot is in, which heroes may go, and in what order they are
 * offered. All of it rests on one map in RoleLevy: while a slot's endTime is 0 its heroes are a
 * mere choice, and once it is set they are away. The state of a slot is derived anew on each call
 * from the table row, that map and the server's time. choose does no checks of its own; those for
 * setting out are in maySetOut.
 */
#include "Classes/public/ExplorationRules.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/HeroClass.h"
#include "base/Lookup.h"

namespace exploration {

static std::map<int, ExpoloreData>& slots() { return role<RoleLevy>().explorations; }
static bool has(const ExpoloreData& slot, int heroId) { return std::ranges::count(slot.heroes, heroId) > 0; }
static bool owns(int heroId) {
    return std::ranges::any_of(Role::self()->bag.heroes, [&](const auto& hero) { return hero.second->info.itemId == heroId; });
}

// ---- Slots

bool isOpen(const ExploreTableData& row) {
    const Role& player = *Role::self();
    const PveCampaignTableData* campaign = PveCampaignTableData::getById(row.campaignId);
    // Gates count from 0, so size - 1 is the last one: the whole campaign must be passed. The test
    // of campaign must stay before it.
    return player.GetRoleValue(RV_LEVEL) >= row.needLevel && campaign &&
           player.isPassTheGampaignGate(row.campaignId, int(campaign->gates.size()) - 1, false);
}

int32_t endOf(int slot) {
    const ExpoloreData* entry = findIn(slots(), slot);
    return entry ? entry->endTime : 0;
}

int heroOf(int slot) {
    const ExpoloreData* entry = findIn(slots(), slot);
    return entry && !entry->heroes.empty() ? entry->heroes.front() : 0;
}

SlotState stateOf(const ExploreTableData& row) {
    if (!isOpen(row)) return SlotState::Lock;
    // An end time of 0 means no trip. Any other is compared with the server's clock, and a trip
    // that ends this very second is done.
    if (const int32_t end = endOf(row.id))
        return end <= int64_t(TimeOffSetManager::getServerUTCSecond()) ? SlotState::Done : SlotState::Doing;
    const int hero = heroOf(row.id);
    // A chosen hero who has since left the player doesn't count, and the slot falls back to
    // Before.
    return hero && owns(hero) ? SlotState::Enough : SlotState::Before;
}

int ChechFindChooseRedTip() {
    enum Waiting { Nothing, FreeSlot, Finds };
    if (!FunctionInterface::isFunctionOpened(Building::Exploration, false)) return Nothing;
    int waiting = Nothing;
    for (const auto [id, row] : ExploreTableData::dataMap) {
        const SlotState state = stateOf(*row);
        // Finds outrank a free slot, so the first finished trip settles the answer, while a free
        // slot must wait for the rest of the rows.
        if (state == SlotState::Done) return Finds;
        if (state == SlotState::Before || state == SlotState::Enough) waiting = FreeSlot;
    }
    return waiting;
}

// ---- Who may go

static bool isOneHero(int form, int other) {
    // Two forms are one hero when isSameMan says so or when their rows share a base hero. This
    // keeps a second form at home while the first is away.
    const HeroTableData *one = HeroTableData::getById(form), *two = HeroTableData::getById(other);
    return isSameMan(form, other) || (one && two && one->baseHero == two->baseHero);
}

bool isAway(int heroId) {
    return std::ranges::any_of(slots(), [&](const auto& slot) {
        const auto& [id, trip] = slot;
        return trip.endTime && std::ranges::any_of(trip.heroes, [&](int form) { return isOneHero(form, heroId); });
    });
}

static bool isFit(const HeroTableData& hero) { return hero.rarity > 2; }

bool maySetOut(const ExploreTableData& row, int heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    return isOpen(row) && !endOf(row.id) && hero && isFit(*hero) && owns(heroId) && !isAway(heroId);
}

// ---- The choice

std::vector<int> candidates() {
    // The map does the sorting, and false comes before true: heroes at home first, then those
    // chosen for a slot, higher rarity, the God class, and the smaller id. The id in the key keeps
    // equals apart and merges several copies of one hero.
    std::map<std::tuple<bool, bool, int, bool, int>, int> inOrder;
    for (const Hero* owned : Role::self()->getAllHeroArray()) {
        const HeroTableData* hero = HeroTableData::getById(owned->info.itemId);
        if (!hero || !isFit(*hero)) continue;
        const bool chosen =
            std::ranges::any_of(slots(), [&](auto& slot) { return !slot.second.endTime && has(slot.second, hero->id); });
        inOrder[{isAway(hero->id), !chosen, -hero->rarity, hero->heroType != HeroClass::God, hero->id}] = hero->id;
    }
    std::vector<int> ids;
    for (const auto& [key, id] : inOrder) ids.push_back(id);
    return ids;
}

void choose(int slot, int heroId) {
    // The index creates the entry for a slot that has none yet.
    ExpoloreData& entry = slots()[slot];
    entry.id = slot;
    // A hero id of 0 assigns no elements and so clears the choice.
    entry.heroes.assign(heroId ? 1 : 0, heroId);
}

// Empties the first slot that holds the hero and returns its number; 0 means that no slot did.
int release(int heroId) {
    for (auto& [slot, entry] : slots())
        if (has(entry, heroId)) {
            entry.heroes.clear();
            return slot;
        }
    return 0;
}

void forgetLostHeroes() {
    // Slots with an end time keep their heroes, even those no longer owned; only mere choices are
    // dropped.
    for (auto& [slot, entry] : slots())
        if (!entry.endTime) std::erase_if(entry.heroes, [](int hero) { return !owns(hero); });
}

}    // namespace exploration
