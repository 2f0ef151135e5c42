// What the arena's screens and cells share: challenges with all that can stand in their way, likes, and rewards by rank.
#pragma once

#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/public/ArenaRules.h"
#include "protocol/arena.h"

namespace arena {

inline constexpr int shop = 2;    // its place among the shops

std::string challengesText(int counter);    // "3/5"
bool isOwn(int32_t roleId);
bool isCoolDownOver();
bool hasRoomForCoins();    // and tells him if not

// ---- Each asks, offers or refuses as it must. Their replies go to the list of opponents.
void challenge(const PVP_LIST_INFO& opponent);
void beginSweeps(const PVP_LIST_INFO& opponent);
bool sendSweep(int32_t roleId);    // the next of the series
bool offerReset();                 // false: his VIP level allows no more today
int vipLevelWithMoreResets();      // below 1: there is none

// ---- Other players
bool like(int32_t roleId);    // false: it wasn't sent
bool isLiked(int32_t roleId);
void askForDetails(int32_t roleId);

// ---- Rewards by rank
struct Band {
    int from, to;
    std::string text() const;    // "Rank 4-10"
};
std::vector<Band> bands(int arenaLevel);
std::vector<RewardItem> rewardsOf(int arenaLevel, int rank);
void showFromTheRight(const BoundList<CommItemCCB>&, const std::vector<RewardItem>&);    // the first ones, if there are too many

}    // namespace arena
