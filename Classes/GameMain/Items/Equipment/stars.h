// Stars of equipment, as its tab and the shared screen both feed them.
#pragma once

#include "Classes/GameMain/kit/Strengthen/Selection.h"

class Equip;
struct ItemStarTableData;

std::vector<Stack> starMaterialsFor(const Equip&);    // the stones, then spare pieces from the plainest on

// Where what is chosen would bring a piece.
struct StarOutlook {
    int stars = 0, starsAfter = 0;
    int64_t gained = 0, range = 0;    // towards the star after that
    bool full = false;
    int valueAfter = 0;
};
StarOutlook outlookOf(const Equip&, const Selection&);

int addStarMaterial(const Equip*, Selection&, Stack, bool tip);    // no more than its last star takes; it answers how many

// He reads what has come of a request, or hears a new star. It answers whether there is one.
bool tellOfStars(int result, const Equip*, int starsBefore);
