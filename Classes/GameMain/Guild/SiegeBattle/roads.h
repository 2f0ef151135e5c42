// A battlefield as its file draws it: where the strongholds stand, and the roads between them. Places count from the lower left
// corner of its picture.
#pragma once

#include "stage/Geometry.h"

#include <map>
#include <vector>

class SiegeGround {
public:
    SiegeGround() = default;
    // Of the picture's size; whoever defends sees it mirrored.
    SiegeGround(bool greatCity, stage::Size, bool mirrored);

    const stage::Point* spotOf(int stronghold) const;          // null: it has no place there
    std::vector<stage::Point> road(int from, int to) const;    // in the order of the walk; empty when there is none

private:
    bool greatCity_ = false;
    std::map<int, std::vector<stage::Point>> paths_;
    std::map<int, stage::Point> spots_;
};

struct Road {
    int path = 0;    // 0: there is none
    bool forward = true;
};
Road roadBetween(int from, int to, bool greatCity);
