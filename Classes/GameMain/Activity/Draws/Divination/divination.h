// The oracle: eight cards are dealt for a hero, turned over and mixed, and opened one by one for a rising price.
#pragma once

struct HeroTableData;
struct ItemTableData;

namespace divination {

inline constexpr int talisman = 119, cards = 8;

const ItemTableData* itemOfCard(int code);    // null for the card that doubles the next
const HeroTableData* hero();                  // for whom the player asks; null: nobody yet
bool hasClosedCards();                        // of a deal that lies on the board

bool stillRuns();    // else the hub opens, and says so

}    // namespace divination
