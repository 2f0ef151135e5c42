// The welcome for players who come back: its gifts, for the game and its server.
#pragma once

#include "Classes/public/CMakeConfigInt.h"
#include "base/Format.h"

namespace returning {

enum GiftState : int { NotReached, Claimable, Claimed };

struct RechargeGift {
    bool atOnce;    // in one payment; else in all
    int amount;
};
inline constexpr RechargeGift rechargeGifts[] = {{true, 6}, {false, 6}, {false, 30}, {false, 68}, {false, 128}};
inline constexpr int rechargeGiftCount = int(std::size(rechargeGifts));
inline constexpr int livenessNeeded = 120;

// ---- The gift bags
inline int dailyBag() { return CMakeConfigInt::GetValueToInt("CONFIG_COMEBACK_LIBAO_EVERYDAY"); }
inline int activeBag() { return CMakeConfigInt::GetValueToInt("CONFIG_COMEBACK_LIBAO_HUOYUE"); }
inline int rechargeBag(int gift) { return CMakeConfigInt::GetValueToInt(format("CONFIG_COMEBACK_LIBAO_CHONGZHI%d", gift)); }

}    // namespace returning
