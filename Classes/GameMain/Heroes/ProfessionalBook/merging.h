// Books learn by eating others: who eats whom, and why some may not.
#pragma once

#include "protocol/professionbook.h"

#include <map>
#include <set>

class DoubleDutch;

struct Meal : STRUCT_NCS_BOOKHOLE_BOOKUP_ALL {
    int refusal = 0;           // an error of the table; then nobody eats
    bool byColours = false;    // else one was dragged onto the other
};

// One was dragged onto another. Outside the palace locked books stay whole, and two that can learn no more may try.
Meal mealInBag(const DoubleDutch& dragged, const DoubleDutch& onto);
Meal mealInPalace(const DoubleDutch& dragged, const DoubleDutch& onto);

// Of these colours the best book that can still learn eats the others, the poorest colour first, until it has had enough.
Meal mealByColours(const std::map<int64_t, DoubleDutch*>& books, const std::set<int>& colours, bool sparesLocked);
