/*
 * Walks the leaderboard request and the answer, whose kind chooses the list.
 */
#include "protocol/ranklist.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NC_RANKLIST_REQUEST) { w(listKind, page); }

WALK(STRUCT_NS_RANKLIST_RESPONSE) {
    w(listKind, page, value1, lastPage, myRank);
    // With kind 2 just heroList and heroSelf are walked; a kind outside the chain, such as 5, goes
    // straight on to value2.
    if (listKind == 0) w(powerList, powerSelf);
    else if (listKind == 1) w(otherList);
    else if (listKind == 2) w(heroList, heroSelf);
    else if (listKind == 3) w(starList, starSelf);
    else if (listKind == 4) w(flowerList, flowerSelf);
    w(value2);
}

#include "protocol/ranklist.ids"
