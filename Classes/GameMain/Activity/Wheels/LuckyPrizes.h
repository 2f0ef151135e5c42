// What the lucky run and the lucky wheel have in common: the prizes of a draw, and the lucky list.
#pragma once

#include "Classes/GameMain/Activity/Draws/LuckyList.h"
#include "protocol/luckywheel.h"

#include <vector>

struct LuckyGame {
    int (*costItem)(int mode);              // the dice, or the key
    int (*markOf)(int itemId, int mode);    // of a prize: 1 scarce, 2 rare
    void (*again)(int mode, int count);
};

struct LuckyDraw {
    const LuckyGame& game;
    int mode;     // of the run; the wheel has but one, 0
    int count;    // of draws, 1 or 10
    int bonus;    // in silver
    std::vector<RewardItem> rewards;
};

// Under a title that bursts in: one prize, or ten one after another. The same dialog takes the prizes of "Again".
void showLuckyDraw(const LuckyDraw&);
bool isLuckyDrawShown();

// The lucky list. Its entries name rows of the game's own table; a prize without a count isn't there any more.
void showWinners(const std::vector<luckyrun_log>&, RewardItem (*prizeOfRow)(int), const LuckyListPlace&);
