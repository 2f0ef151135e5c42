// Gifts for the sum of all stars of the campaign. They are taken in their order.
#pragma once

struct PveStarGiftTableData;
struct rewardStu;

int totalStars();    // as the server has told them

struct StarGift {
    const PveStarGiftTableData* row = nullptr;    // its id is the stars that it takes
    int itemId = 0, count = 0;                    // its first reward
    bool ready = false, taken = false;
};
StarGift nextStarGift();    // the last one when all are taken; without a row when there are none

int itemIdOf(const rewardStu&);    // 0: none stands for it
