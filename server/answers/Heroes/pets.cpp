// Pets: their owners, their growth, their skills and energy, and their collections.
#include "server/Deeds.h"
#include "server/heroes.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/StaticData/PetTables.h"
#include "protocol/pet.h"
#include "server/AsRole.h"

namespace server {

// Raises pets, which are ordinary items with a row in the pet table: form, level, energy and
// skills sit in itemId, level, exp and petSkills of the item. The record here holds what belongs
// to the player as a whole. Feeding and training add energy, and comprehending spends it to draw
// skills anew. Levelling and evolving open slots, which fillOpenSlots fills at once. The skills of
// both sets share one list, with the adult set starting at slotsPerSet, so the position of a skill
// tells its set and must not shift.
struct PetKeeping {
    int32_t trainingsToday{};
    std::map<int32_t, int32_t> collections;    // stages by id
    FIELDS(trainingsToday, collections)
};
KEPT(PetKeeping, "pets")

static constexpr int32_t refused = 1;

static int setting(const char* name) { return CMakeConfigInt::GetValueToInt(name, 0); }

// Once this is not null, p.item(uuid) can be used without another test.
static const PetTableData* rowOfPet(const Player& p, int64_t uuid) {
    return p.item(uuid) ? PetTableData::getById(p.item(uuid)->itemId) : nullptr;
}

// Puts the whole price into one payment, so the callers have a single result to test.
static bool payAll(Player& p, const std::vector<pets::Cost>& costs, Answer& a) {
    Amounts all;
    for (const pets::Cost& cost : costs) all.push_back(inBag(cost.itemId, cost.count));
    return pay(p, all, a);
}

// ---- Slots

// One that the pet hasn't got, and another than `before` while there is a choice. 0: there is none left.
static int32_t drawSkill(const PetTableData& form, const std::vector<SPetSkill>& known, int32_t before, Dice& dice) {
    std::vector<int> free = form.skills;
    // Callers pass the skills of both sets, so a skill can't be drawn that the other set already
    // has.
    std::erase_if(free, [&](int id) { return std::ranges::count(known, id, &SPetSkill::skillId); });
    // With 3 and 7 left and 3 as the former skill, 7 is drawn. With 3 alone left, it may come
    // again.
    if (free.size() > 1) std::erase(free, before);
    return free.empty() ? 0 : dice.oneOf(free);
}

// Also for a pet that was given to him as it is.
static void fillOpenSlots(Player& p, int64_t uuid, Dice& dice) {
    // The uuid must be that of a pet he holds, as the row is used without a test.
    const PetTableData& row = *rowOfPet(p, uuid);
    const int level = p.item(uuid)->level;
    // Counts the levels that he has reached. With slot levels 1, 10 and 20 a pet of level 12 has
    // two slots. For an adult the youth set counts as fully open, and the levels count for the
    // second set.
    const size_t open = size_t(std::ranges::count_if(row.slotLevels, [level](int from) { return from <= level; })) +
                        (row.type == pets::Adult ? pets::slotsPerSet : 0);
    // Starting behind the skills he has leaves those untouched, and makes a second call without
    // new slots do nothing.
    for (size_t slot = p.item(uuid)->petSkills.skills.size(); slot < open; ++slot) {
        const PetTableData* form = pets::formOf(row, slot >= pets::slotsPerSet);
        const int32_t skill = form ? drawSkill(*form, p.item(uuid)->petSkills.skills, 0, dice) : 0;
        // Stops at the first slot that can't be filled. Going on would append the next skill in
        // this slot's position, and perhaps in the wrong set.
        if (!skill) return;
        p.change(uuid)->petSkills.skills.push_back({.skillId = skill, .level = 1, .locked = false});
    }
}

// At login this catches up on pets with open slots that are still empty. The test for a pet row
// keeps the precondition of fillOpenSlots.
static void fillAllSlots(Player& p, Answer& a) {
    for (const auto& [uuid, thing] : p.items())
        if (PetTableData::getById(thing.itemId)) fillOpenSlots(p, uuid, a.dice);
}

// ---- Owner and growth

static void changeOwner(Player& p, const STRUCT_NCS_ROLE_PET_MODIFY_OWNER& ask, Answer& a) {
    // The test for a pet comes first, because giveToHero would accept equipment or a treasure just
    // as well. The hero's former pet becomes free.
    if (rowOfPet(p, ask.petUuid) && giveToHero(p, ask.heroUuid, ask.petUuid)) a.reply(STRUCT_NCS_ROLE_PET_MODIFY_OWNER_RESULT{});
    else a.refuse(STRUCT_NCS_ROLE_PET_MODIFY_OWNER_RESULT{refused});
}

static void levelUp(Player& p, const STRUCT_NCS_ROLE_PET_UPLEVEL& ask, Answer& a) {
    using Result = STRUCT_NCS_ROLE_PET_UPLEVEL_RESULT;
    const PetTableData* row = rowOfPet(p, ask.petUuid);
    if (!row || p.item(ask.petUuid)->level >= pets::levelCap()) return a.refuse(Result{refused});
    // The price goes by the level that he leaves, so it has to be worked out before the level is
    // raised.
    if (!payAll(p, pets::levelUpCosts(*row, p.item(ask.petUuid)->level), a)) return a.refuse(Result{pets::TooFewItems});
    ++p.change(ask.petUuid)->level;
    // Comes after the raise, so that a slot which opens at the new level gets its skill right
    // away.
    fillOpenSlots(p, ask.petUuid, a.dice);
    did(p, Deed::PetLevel, 1, a);
    a.reply(Result{});
}

static void evolve(Player& p, const STRUCT_NCS_ROLE_PET_EVOLVE& ask, Answer& a) {
    using Result = STRUCT_NCS_ROLE_PET_EVOLVE_RESULT;
    const PetTableData* row = rowOfPet(p, ask.petUuid);
    const PetTableData* adult = row ? pets::formOf(*row, pets::Adult) : nullptr;
    // When the adult form is the row he has already, he is grown up and can't evolve again. A
    // youth must have reached the level cap.
    if (!adult || adult == row || p.item(ask.petUuid)->level < pets::levelCap()) return a.refuse(Result{refused});
    if (!payAll(p, pets::evolutionCosts(*row), a)) return a.refuse(Result{pets::TooFewItems});
    ROLE_ITEM_INFO& pet = *p.change(ask.petUuid);
    // The uuid stays the same, so owner, energy and skills stay with him. Form and level must both
    // be set before the slots are filled, since fillOpenSlots reads them to count the open ones.
    pet.itemId = adult->id;
    pet.level = 0;
    fillOpenSlots(p, ask.petUuid, a.dice);
    a.reply(Result{});
}

// ---- Energy

static void addEnergy(Player& p, int64_t pet, int64_t energy) {
    int32_t& held = p.change(pet)->exp;
    // The sum is made in 64 bits and stops at the largest 32-bit value: 2147483600 and 100 more
    // give 2147483647.
    held = int32_t(std::min<int64_t>(held + energy, INT32_MAX));
}

// It has no reply.
static void feed(Player& p, const STRUCT_NCS_ROLE_PET_ADD_ENERGY& ask, Answer& a) {
    // Being sated bars the next meal but doesn't cut the present one, so a large count can carry
    // him past the limit. A count of zero or less is dropped before it reaches the payment.
    if (!rowOfPet(p, ask.petUuid) || p.item(ask.petUuid)->exp >= pets::sated || ask.count <= 0) return;
    // The count is widened before it is multiplied, as the product may not fit into 32 bits.
    if (pay(p, {inBag(setting("CONFIG_PET_SHUIJING_ITEMID1"), ask.count)}, a))
        addEnergy(p, ask.petUuid, int64_t{ask.count} * setting("CONFIG_PET_SHUIJING_ITEMID1_EXP"));
}

static void tellTrainings(const Player& p, Answer& a) {
    a.push(STRUCT_NS_ROLE_PET_PET_TRAIN_DATA{p.kept<PetKeeping>().trainingsToday});
}

static void train(Player& p, const STRUCT_NCS_ROLE_PET_PET_TRAIN& ask, Answer& a) {
    const PetTableData* row = rowOfPet(p, ask.petUuid);
    // The row for his type and level tells which ways of training are open to him: with
    // trainingWays at 2, ways 1 and 2 pass and 3 is refused.
    const PetLvTableData* step = row ? pets::levelRow(row->type, p.item(ask.petUuid)->level) : nullptr;
    const PetTrainTableData* way = PetTrainTableData::getById(int(ask.kind));
    // A reference into the kept record, so counting it up below is already the storing.
    int32_t& done = p.kept<PetKeeping>().trainingsToday;
    // The payment stands last in the chain, so no ingots are asked for when another condition
    // fails.
    if (!step || !way || way->id > step->trainingWays || done >= setting("CONFIG_PET_TRAIN_MAXTIME") ||
        !pay(p, {ingots(way->price)}, a))
        return a.refuse(STRUCT_NCS_ROLE_PET_PET_TRAIN_RESULT{refused});
    ++done;
    addEnergy(p, ask.petUuid, way->gain);
    tellTrainings(p, a);
    did(p, Deed::PetTrain, 1, a);
    a.reply(STRUCT_NCS_ROLE_PET_PET_TRAIN_RESULT{});
}

static void beginDay(Player& p, Answer& a) {
    // The exchange returns the old count, so the player is told only if there was something to
    // reset. His collections stay.
    if (std::exchange(p.kept<PetKeeping>().trainingsToday, 0)) tellTrainings(p, a);
}

// ---- Skills

static void comprehend(Player& p, const STRUCT_NCS_ROLE_PET_SKILL_GET& ask, Answer& a) {
    using Result = STRUCT_NCS_ROLE_PET_SKILL_GET_RESULT;
    const int set = int(ask.mode);
    const PetTableData* row = rowOfPet(p, ask.petUuid);
    const PetTableData* form = row && ask.mode <= pets::Adult ? pets::formOf(*row, set) : nullptr;
    if (!form || p.item(ask.petUuid)->exp < pets::comprehensionEnergy(set)) return a.refuse(Result{refused});
    ROLE_ITEM_INFO& pet = *p.change(ask.petUuid);
    // These are the skills that the set holds now, which may be fewer than slotsPerSet.
    const size_t count = pets::skillsOf(pet, set).size();
    const int locked = pets::lockedSkills(pet, set);
    // Also true for a set without skills, where both numbers are 0. Either way there is nothing to
    // draw, and he is told before he pays.
    if (size_t(locked) == count) return a.refuse(Result{pets::CannotComprehend});
    if (!pay(p, {inBag(pets::lockItem, pets::lockCost(locked))}, a)) return a.refuse(Result{pets::TooFewItems});

    pet.exp -= pets::comprehensionEnergy(set);
    // Cuts the chosen set out of the common list. If slotsPerSet were 5, an adult set with 3
    // skills would be the indexes 5 to 7.
    for (SPetSkill& skill : std::span(pet.petSkills.skills).subspan(size_t(set) * pets::slotsPerSet, count)) {
        if (skill.locked) continue;
        // The slot is emptied for the draw, so that its old skill isn't counted as known and
        // drawSkill can weigh it as the former one. Skills drawn earlier in this loop are in the
        // list already, which prevents doubles.
        const int32_t before = std::exchange(skill.skillId, 0);
        const int32_t drawn = drawSkill(*form, pet.petSkills.skills, before, a.dice);
        // If nothing is left to draw, the old skill returns. Only the id changes, so the slot
        // keeps its level.
        skill.skillId = drawn ? drawn : before;
    }
    a.reply(Result{});
}

// Points into the pet's own list, so the caller can write through it and tell the position from
// it. It holds only as long as the list doesn't grow.
static SPetSkill* skillToChange(Player& p, int64_t pet, int32_t skillId) {
    if (!rowOfPet(p, pet)) return nullptr;
    std::vector<SPetSkill>& skills = p.change(pet)->petSkills.skills;
    const auto skill = std::ranges::find(skills, skillId, &SPetSkill::skillId);
    return skill == skills.end() ? nullptr : &*skill;
}

// Its place tells the set, whatever the request says.
static void raiseSkill(Player& p, const STRUCT_NCS_ROLE_PET_SKILL_UPLEVEL& ask, Answer& a) {
    using Result = STRUCT_NCS_ROLE_PET_SKILL_UPLEVEL_RESULT;
    SPetSkill* skill = skillToChange(p, ask.petUuid, ask.skillId);
    if (!skill) return a.refuse(Result{refused});
    const ROLE_ITEM_INFO& pet = *p.item(ask.petUuid);
    // The distance from the start of the list is the slot. If slotsPerSet were 5, slot 4 would be
    // of the youth set and slot 5 of the adult one.
    const int set = skill - pet.petSkills.skills.data() < pets::slotsPerSet ? pets::Youth : pets::Adult;
    const PetLvTableData* limits = pets::skillLimits(*rowOfPet(p, ask.petUuid), pet.level, set);
    const PetSkillLvTableData* step = PetSkillLvTableData::getById(skill->level);
    // Without a row for the present level there is no further step, even below the cap.
    if (!limits || !step || skill->level >= limits->skillLevelCap) return a.refuse(Result{refused});
    if (!pay(p, {inBag(setting("CONFIG_PET_SKILLUP_ITEMID"), step->count)}, a)) return a.refuse(Result{pets::TooFewItems});
    ++skill->level;
    a.reply(Result{});
}

template<class Result> static void setLocked(Player& p, int64_t pet, int32_t skillId, bool locked, Answer& a) {
    SPetSkill* skill = skillToChange(p, pet, skillId);
    // The exchange returns the former state. If that equals the wanted one, nothing has changed
    // and the request is refused.
    if (!skill || std::exchange(skill->locked, locked) == locked) return a.refuse(Result{refused});
    a.reply(Result{});
}
static void lockSkill(Player& p, const STRUCT_NCS_ROLE_PET_SKILL_LOCK& ask, Answer& a) {
    setLocked<STRUCT_NCS_ROLE_PET_SKILL_LOCK_RESULT>(p, ask.petUuid, ask.skillId, true, a);
}
static void unlockSkill(Player& p, const STRUCT_NCS_ROLE_PET_SKILL_UNLOCK& ask, Answer& a) {
    setLocked<STRUCT_NCS_ROLE_PET_SKILL_UNLOCK_RESULT>(p, ask.petUuid, ask.skillId, false, a);
}

// ---- Collections

static void tellCollections(const Player& p, Answer& a) {
    a.push(STRUCT_NCS_ROLE_PET_TASK_DATA{p.kept<PetKeeping>().collections});
}

static int stageHeld(const Player& p, const PetCollectTableData& row) {
    // Has to stay alive during the next call, which is given the row alone and no player.
    const AsRole model = asRole(p);
    return pets::heldOf(row);
}

static void activate(Player& p, const STRUCT_NCS_ROLE_PET_TASK_ACTIVATE_REQUEST& ask, Answer& a) {
    const PetCollectTableData* row = PetCollectTableData::getById(ask.taskId);
    const int held = row ? stageHeld(p, *row) : 0;
    if (!row || ++p.kept<PetKeeping>().collections[row->id] > held)
        return a.refuse(STRUCT_NCS_ROLE_PET_TASK_ACTIVATE_RESPONSE{refused});
    // The whole map goes out, not just the stage that changed.
    tellCollections(p, a);
    a.reply(STRUCT_NCS_ROLE_PET_TASK_ACTIVATE_RESPONSE{});
}

ANSWERS(changeOwner, levelUp, evolve, feed, train, comprehend, raiseSkill, lockSkill, unlockSkill, activate)
HOOKS(onLogin(fillAllSlots), afterRoleSync(tellTrainings), afterRoleSync(tellCollections), onNewDay(beginDay))

}    // namespace server
