// Pets: their values, what their growth takes, their two sets of skills, and their collections. Screens and server share these.
#pragma once

#include "protocol/bag.h"

#include <span>
#include <string>
#include <vector>

class Pet;
struct PetCollectTableData;
struct PetLvTableData;
struct PetTableData;
struct PvpPetSkillTableData;

namespace pets {

enum Form : int { Youth = 0, Adult = 1 };    // of a pet, and of a set of skills

enum Refusal : int { TooFewItems = 284, CannotComprehend = 307 };    // results that the table of errors explains

// ---- Growth

inline constexpr int attributes = 6;    // attack, armor, HP, speed, penetration, its resistance
float attribute(const PetTableData&, int which, int level);
int levelCap();
const PetLvTableData* levelRow(int form, int level);

struct Cost {
    int itemId = 0, count = 0;
};
std::vector<Cost> levelUpCosts(const PetTableData&, int level);    // two
std::vector<Cost> evolutionCosts(const PetTableData&);             // the five elements

// ---- Skills

inline constexpr int slotsPerSet = 8;
inline constexpr int lockItem = 1300008;
inline constexpr int sated = 99999;    // the energy from which it takes no more crystals

const PetTableData* formOf(const PetTableData&, int form);    // itself, or what it was or will be; null without that row
std::span<const SPetSkill> skillsOf(const ROLE_ITEM_INFO& pet, int set);
int lockedSkills(const ROLE_ITEM_INFO& pet, int set);
int lockCost(int locked);
int comprehensionEnergy(int set);

// The step of its growth that limits the skills of a set: an adult's first set stays where his youth has ended.
const PetLvTableData* skillLimits(const PetTableData&, int level, int set);
std::string skillDescription(const PvpPetSkillTableData&, int level);

// ---- Of the player

const Pet* owned(int petId);    // the newest of that kind
int trainingsLeft();

// Stages of a collection, and how far he has a pet of it.
enum Stage : int { NotHeld = 0, HeldYoung = 1, HeldAdult = 2 };
Stage heldOf(const std::vector<int>& youthAndAdult);
Stage heldOf(const PetCollectTableData&);    // the least of its pets

}    // namespace pets
