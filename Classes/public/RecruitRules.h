// What a draw of heroes costs, and what comes with the purple tens. The game and our server ask the same.
#pragma once

#include <cstdint>

namespace recruiting {

enum Kind { Green = 1, Blue, Purple };

inline constexpr int greenToken = 10, friendshipPoint = 11, purpleToken = 133;
inline constexpr int ten = 10;
inline constexpr int tensForTheBox = 3;
inline constexpr int coinsForEachDraw = 10;    // power coins, with a purple one

// Tokens go first. Where the missing ones can be bought, ingots pay for them.
struct Price {
    int token = 0, needed = 0, held = 0;
    int ingotsEach = 0;

    int missing() const { return held < needed ? needed - held : 0; }
    int64_t ingots() const { return int64_t(missing()) * ingotsEach; }
};
Price priceOf(int kind, int draws);    // for the player; one draw or ten
Price eventPriceOf(int draws, int ingotsEach);

bool superMonthCardRuns();
bool superMonthCardGiftWaits();    // today's

int tensUntilRareHero(int purpleTens);    // 1: the next one holds him
bool luckyBoxWaits();

}    // namespace recruiting
