// A page of the knock-out without its pictures: who stands where, which lines are lit, and how each place shows its player.
#pragma once

#include "protocol/championship.h"

#include <array>

namespace championship {

using Member = protocol::CrossZhengBaMemberInfoClient;    // of zone 0: nobody
using Members = std::vector<Member>;

// Eight begin; then come the winners of each of its rounds. Until the last eight are known there are eight pages, one for each
// group.
struct BracketPage {
    std::array<Members, 4> levels;    // 8, 4, 2 and 1
    int firstSize;                    // how many are in the contest at the first level: 64, or 8
    int decided;                      // rounds of this page
};
BracketPage pageOf(const Members&, int status, int number);    // from 1
int pageWith(const Member&);

// A line leaves a place as soon as somebody stands there. Once his fight is over, it stays lit if he has won it.
using Lines = std::array<std::vector<bool>, 3>;    // 8, 4 and 2
Lines litLines(const BracketPage&);

// `size` is how many are in the contest at his level: 64 down to 2, and 1 for the winner.
struct PlaceLook {
    bool isNamed;    // his next fight is open, or he has lost it
    bool isOut;      // and shows grey
    bool gaveUp;
    int32_t fightId;    // that brought him here; 0: none that can be seen
};
PlaceLook lookOf(const Member&, int size, int status);

}    // namespace championship
