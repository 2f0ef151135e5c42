// What mounts are worth to the one that eats them, and what its ranks cost. The screens preview by these, and our server acts
// by them.
#pragma once

#include <cstdint>

class Flag;
namespace protocol {
struct ROLE_ITEM_INFO;
}

inline constexpr int spiritGrass = 234;                              // the item that ranks cost
inline constexpr int firstMountFeed = 3000, lastMountFeed = 3004;    // items that are offered beside mounts

bool hasRanks(const Flag&);    // it has one, or can gain the first
int rankOf(const Flag&);
int rankAfter(const Flag&, int exp);
int expUpToRank(int rank);
int grassFor(const Flag&, int exp);
int grassToChangeAttribute(const Flag&);    // the first choice is free

// A mount that nobody rides.
bool isFodderForRank(const Flag& eater, const protocol::ROLE_ITEM_INFO&);
bool isFodderForLevel(const Flag& eater, const protocol::ROLE_ITEM_INFO&);    // also of its own type, or of none

// The experience in what is chosen as feed. Anything but mounts and feed items adds nothing.
struct FeedWorth {
    int plain = 0;      // of a mount: what its kind is worth, and its experience towards the next level
    int full = 0;       // with its experience for ranks: what a level gains
    int forRank = 0;    // what a rank gains
    int onRankBar = 0;

    void add(const protocol::ROLE_ITEM_INFO& material, int count);
};
