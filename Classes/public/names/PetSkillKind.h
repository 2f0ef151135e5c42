// What a pet's skill does in duels: the `kind` of its row.
#pragma once

namespace PetSkillKind {

inline constexpr int Phantom = 19;    // changes a value while little of its hero's HP is left
inline constexpr int EightTrigrams = 20;    // changes one while he has less left than his opponent, and another while he has not
inline constexpr int Attributes = 23;    // adds to two of them
inline constexpr int MoreAttributes = 24;
inline constexpr int Weaker = 26;    // a share of attack or armour
inline constexpr int Stronger = 27;

constexpr bool addsAttributes(int kind) { return kind == Attributes || kind == MoreAttributes; }

}    // namespace PetSkillKind
