// Rewards of earlier days that the player missed, and buys back.
#pragma once

#include <vector>

struct giftData;

enum BuyBackKind { VipGift = 5, ByHeroPower, ExpDungeon, CoinDungeon };    // rows of its table; those before them list items

int strongestHeroPower();                   // in duels
int bestDungeonLevel(int firstCampaign);    // of its six, the last with stars; 0 for none

// What so many units of a kind give. False when a row is missing.
bool addBuyBackGifts(std::vector<giftData>&, int kind, int times);
