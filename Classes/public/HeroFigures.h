// The figures by which pages describe a hero, and compare him before and after a step. Each is a group of four.
#pragma once

#include <array>
#include <memory>

class Hero;
struct HeroTableData;

// Attack, armour, HP and speed with all that raises them. A star row or fly-up class above 0 takes the place of his own.
std::array<int, 4> mainValuesOf(const Hero&, int starRow = 0, int flyUpClass = 0);

// What each of his levels adds to these, at this level of awakening.
std::array<double, 4> growthOf(const HeroTableData&, int awakening);
constexpr int unawakened = 1;    // the level at which each begins

// Hit, dodge, critical and anti-critical, in per cent.
std::array<float, 4> ratesOf(const Hero&);

// What a god would be after his breakthrough, with all that he wears; the bag doesn't know of it. Null when he has no such form.
std::unique_ptr<Hero> urFormOf(const Hero&);
