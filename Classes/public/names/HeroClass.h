// How a hero fights: the `heroType` of his row. The first four are the common ones.
#pragma once

namespace HeroClass {

inline constexpr int Archer = 0;
inline constexpr int Magician = 1;
inline constexpr int Warlock = 2;
inline constexpr int Warrior = 3;
inline constexpr int GuildBeast = 5;
inline constexpr int God = 6;
inline constexpr int Light = 12;
inline constexpr int Dark = 13;

}    // namespace HeroClass
