/*
 * Answers questions about pets from the static tables, the settings and the player's own bag,
 * without changing any of them. Costs and limits depend on a pet's form and level, which together
 * pick a row of the growth table. A pet's skills are one list, cut by position into the young and
 * the adult set. Skill texts are made by computing the numbers for a level and filling them into
 * the row's pattern. The stage of a collection is built up from single pets, through pairs, to the
 * whole row.
 */
#include "Classes/public/PetRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RolePets.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/names/PetSkillKind.h"
#include "base/CountOn.h"
#include "base/Format.h"
#include "base/Whole.h"

#include <cmath>
#include <variant>

namespace pets {

// ---- Growth

float attribute(const PetTableData& row, int which, int level) { return float(level) * row.growth[which] + row.base[which]; }

int levelCap() { return CMakeConfigInt::GetValueToInt("CONFIG_PET_LV_FULL", 0); }

// Rows are keyed by id, not by form and level, so the whole table is searched. If several match,
// the last one is returned, and without a match null.
const PetLvTableData* levelRow(int form, int level) {
    const PetLvTableData* found = nullptr;
    for (const auto& [id, row] : PetLvTableData::dataMap)
        if (row->type == form && row->level == level) found = row;
    return found;
}

std::vector<Cost> levelUpCosts(const PetTableData& row, int level) {
    const PetLvTableData* step = levelRow(row.type, level);
    // Without a row for this level both items are still listed, with a count of 0. A count of 0
    // therefore does not prove that the step exists.
    return {{row.levelItems[0], step ? step->itemCounts[0] : 0}, {row.levelItems[1], step ? step->itemCounts[1] : 0}};
}

std::vector<Cost> evolutionCosts(const PetTableData& row) {
    return {{CMakeConfigInt::GetValueToInt("CONFIG_PET_EVOLVE_ITEM_JIN", 0), row.evolutionCosts[0]},
            {CMakeConfigInt::GetValueToInt("CONFIG_PET_EVOLVE_ITEM_MU", 0), row.evolutionCosts[1]},
            {CMakeConfigInt::GetValueToInt("CONFIG_PET_EVOLVE_ITEM_SHUI", 0), row.evolutionCosts[2]},
            {CMakeConfigInt::GetValueToInt("CONFIG_PET_EVOLVE_ITEM_HUO", 0), row.evolutionCosts[3]},
            {CMakeConfigInt::GetValueToInt("CONFIG_PET_EVOLVE_ITEM_TU", 0), row.evolutionCosts[4]}};
}

// ---- Skills

const PetTableData* formOf(const PetTableData& row, int form) {
    // Both sides are reduced to young or adult before they are compared, so a pet already in the
    // wanted form is returned without a lookup.
    return (row.type > Youth) == (form > Youth) ? &row : PetTableData::getById(row.otherForm);
}

// The spans point into the pet's own list, so they must not outlive it or a change to it. Of 11
// skills the first 8 are the young set and the other 3 the adult one; with 8 or fewer the adult
// set is empty.
std::span<const SPetSkill> skillsOf(const ROLE_ITEM_INFO& pet, int set) {
    const std::span<const SPetSkill> all = pet.petSkills.skills;
    const size_t young = std::min(all.size(), size_t{slotsPerSet});
    return set == Adult ? all.subspan(young) : all.first(young);
}

int lockedSkills(const ROLE_ITEM_INFO& pet, int set) {
    return int(std::ranges::count(skillsOf(pet, set), true, &SPetSkill::locked));
}

// Each lock has its own price and they add up: three locks cost rows 1, 2 and 3 together. A lock
// without a row adds nothing.
int lockCost(int locked) {
    int cost = 0;
    for (int lock = 1; lock <= locked; ++lock)
        if (const PetSkillLockTableData* row = PetSkillLockTableData::getById(lock)) cost += row->cost;
    return cost;
}

int comprehensionEnergy(int set) {
    if (set == Youth) return CMakeConfigInt::GetValueToInt("CONFIG_PET_SKILL_ENERGY_0", 0);
    return set == Adult ? CMakeConfigInt::GetValueToInt("CONFIG_PET_SKILL_ENERGY_1", 0) : 0;
}

const PetLvTableData* skillLimits(const PetTableData& row, int level, int set) {
    // An adult's young set reads the youth row at the level cap, whatever his present level. The
    // result can be null, as with levelRow.
    return row.type == Adult && set == Youth ? levelRow(Youth, levelCap()) : levelRow(row.type, level);
}

using SkillValue = std::variant<int, double>;

static std::vector<SkillValue> skillValues(const PvpPetSkillTableData& skill, int level) {
    constexpr int lastWholeAttribute = 5;    // chances follow, which are told in per cent
    const bool adds = PetSkillKind::addsAttributes(skill.kind);
    // Pair n is parameters 2n and 2n + 1, a base and its growth. The pairs left out for a kind are
    // not amounts: for skills that add attributes, parameters 0 and 4 name the attribute.
    std::vector<int> pairs{0, 1, 2, 3};
    if (skill.kind == PetSkillKind::Phantom) pairs = {0, 2};
    else if (skill.kind == PetSkillKind::EightTrigrams || adds) pairs = {1, 3};
    else if (skill.kind == PetSkillKind::Weaker || skill.kind == PetSkillKind::Stronger) pairs = {0, 1, 3};

    std::vector<SkillValue> values;
    for (const int pair : pairs) {
        const double base = skill.parameters[2 * pair], growth = skill.parameters[2 * pair + 1];
        // An empty pair is dropped, so the values after it move up to earlier places in the text.
        if (base <= 0 && growth <= 0) continue;
        // Added attributes grow by a fixed step, the others in proportion to their base. With base
        // 20, growth 5 and level 4 the latter give 20 * 1200 = 24000, shown as 24.
        const double value = std::abs(adds ? base + growth * level : base * (growth * level * 10 + 1000));
        if (!adds) values.push_back(value * 0.001);
        else if (skill.parameters[values.empty() ? 0 : 4] <= lastWholeAttribute) values.push_back(toInt(value * 0.001));
        else values.push_back(value * 0.1);
    }
    return values;
}

// format needs its arguments and their types at compile time, but the values are known only at run
// time. Each call moves one value from the span into the arguments. The limit of four ends the
// recursion for the compiler and matches the most pairs skillValues can yield.
template<class... A> static std::string filled(const std::string& form, std::span<const SkillValue> rest, A... taken) {
    if constexpr (sizeof...(A) < 4)
        if (!rest.empty()) return std::visit([&](auto next) { return filled(form, rest.subspan(1), taken..., next); }, rest[0]);
    return format(form, taken...);
}

std::string skillDescription(const PvpPetSkillTableData& skill, int level) {
    return filled(skill.details, skillValues(skill, level));
}

// ---- Of the player

const Pet* owned(int petId) {
    const Pet* found = nullptr;
    // Later matches replace earlier ones, so the order of the bag decides between pets of one
    // kind. Pets without a table row are passed over.
    for (const auto& [uuid, pet] : Role::self()->bag.pets)
        if (pet->info.itemId == petId && pet->row) found = pet;
    return found;
}

int trainingsLeft() {
    return minus(CMakeConfigInt::GetValueToInt("CONFIG_PET_TRAIN_MAXTIME", 0), role<RolePets>().trainingsToday);
}

Stage heldOf(const std::vector<int>& forms) {
    if (forms.size() != 2) return NotHeld;
    // The adult is looked for first, so a player holding both forms counts as holding the adult.
    // Any list that is not a pair counts as not held.
    return owned(forms[Adult]) ? HeldAdult : owned(forms[Youth]) ? HeldYoung : NotHeld;
}

Stage heldOf(const PetCollectTableData& row) {
    const Stage ofTwo = std::min(heldOf(row.pairs[0]), heldOf(row.pairs[1]));
    // The third pair is optional. It must be left out when absent, because heldOf would call it
    // NotHeld and pull the whole collection down.
    return row.pairs[2].size() == 2 ? std::min(ofTwo, heldOf(row.pairs[2])) : ofTwo;
}

}    // namespace pets
