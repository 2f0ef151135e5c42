// Records that many tables hold in their lists.
#pragma once

#include "base/Columns.h"

// What is added to an attribute: 1 attack, 2 armor, 3 HP, 4 speed, and so on to 37.
struct HeroAttrStu {
    int kind{};
    float value{};
    void columns(csv::Columns&);
};

struct ItemCount {
    int itemId{}, count{};
    void columns(csv::Columns&);
};

// The type tells what the id means: 5 an item, others a currency.
struct rewardStu {
    int type{}, id{}, count{};
    void columns(csv::Columns&);
};

struct DROPITEM {
    int type{}, id{}, count{};
    int chance{};    // roll() of our server tells what it means; raids count it otherwise
    void columns(csv::Columns&);
};

// A drop for all ranks after those of the row before.
struct RankDrop {
    int lastRank{}, drop{};
    void columns(csv::Columns&);
};

// What the first three get besides.
struct RankPrize {
    int rank{}, item{}, secondItem{};    // only the final ladder gives a second one
    void columns(csv::Columns&);
};

// A row of numbers that nothing tells apart.
template<size_t N> struct Numbers {
    std::array<int, N> numbers{};
    void columns(csv::Columns& c) { c(1, numbers); }
};
