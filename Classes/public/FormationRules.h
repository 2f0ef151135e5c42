// With a formation all fighters do more harm to one class, by the number of assistants of another.
#pragma once

class Role;

inline constexpr int formationLevel = 45;    // of the player, from which he has one
inline constexpr int formations = 4;

// Duels and messages carry a formation packed: its id, and above that the number of counted assistants.
inline int formationIdOf(int packed) { return packed & 0xffff; }
int packedFormationOf(const Role&);    // 0: he has none
