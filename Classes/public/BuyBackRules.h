// Rewards of days that the player missed, which he may buy back. A kind is a row of GetGoodsBackTableData; messages and the
// model count kinds from 0, by their index.
#pragma once

#include <cstdint>
#include <map>
#include <vector>

struct giftData;

namespace buyBack {

enum Kind { VipGift = 5, GuildRewards, ExpDungeon, CoinDungeon };    // those before them list items

inline constexpr int fromLevel = 45, seconds = 86400;

using Counts = std::map<int32_t, int32_t>;    // units that are left, by index
constexpr int kindAt(int index) { return index < INT32_MAX ? index + 1 : 0; }
bool anyLeft(const Counts&);
int64_t priceOfAll(const Counts&);    // at once: a fifth less

// What so many units of a kind give the player. False when a row is missing.
bool addGifts(std::vector<giftData>&, int kind, int units);

}    // namespace buyBack
