// The handbook of heroes: whom it lists, what love they have, and what making or dismissing one costs and gives.
#pragma once

#include <cstdint>

struct HeroLoveLevelTableData;
struct HeroTableData;

namespace handbook {

bool lists(const HeroTableData&);

struct Love {
    int level = 0, expInLevel = 0;
    const HeroLoveLevelTableData* row = nullptr;    // null without a row for that level
};
Love loveAt(int exp);
int loveExpAtTop();

// Tokens make only the hero whom they compose, not the other forms of him that share them.
bool canBeMade(const HeroTableData&);

// What is missing of his tokens is paid in hero souls.
struct MakePrice {
    int needed = 0;    // tokens; 0: he has none
    int souls = 0;
};
MakePrice makePrice(const HeroTableData&, int tokensHeld);

// What a dismissed hero leaves.
inline constexpr int returnedScroll = 800, returnedPearl = 256;
struct Remains {
    int souls = 0, scrolls = 0, pearls = 0;
    bool knowsScrolls = false;    // there is a row for his level
};
Remains remainsOf(const HeroTableData&, int level, int starExp);

}    // namespace handbook
