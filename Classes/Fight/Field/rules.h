// The arithmetic of a battle, without any node.
#pragma once

#include "Classes/public/BattleRules.h"
#include "stage/Geometry.h"

#include <optional>
#include <span>
#include <vector>

// ---- Damage

enum class DamageKind { Physical, Magical, Pure };    // the first two meet a resistance each

int damageOf(int attack, float factor, float resistance);
// The lord's attack is that of all his heroes: it counts for one of them, and for less in later campaigns.
int lordDamageOf(int attack, float factor, int heroes, int campaign);
int withWarBook(int damage, int bookId);

// ---- Targets

struct Target {
    stage::Point at;
    float wayLeft = 0;    // to the granary
    int weight = 0;
    bool stealthed = false, mounted = false;
};
bool hitsRiders(int battleClass);    // with normal attacks: warlocks and warriors don't

// Each gives a place in the list, the earlier one of equals.
std::optional<size_t> foremostTarget(std::span<const Target>, bool withRiders);
std::optional<size_t> mostCrowdedTarget(std::span<const Target>, float range);    // by the weights in the square around him

// ---- Roads

float lengthOf(std::span<const stage::Point> path);
// The way of one who appears at `start`, where another has fallen after walking so far.
std::vector<stage::Point> restOfPath(std::span<const stage::Point> path, stage::Point start, float walked);

// The row of an arrow's picture for this flight; -1 when it goes nowhere.
int getArrowDir(stage::Point from, stage::Point to, int directions);
