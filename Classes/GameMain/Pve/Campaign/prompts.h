// What the chapter map pops up by itself. Each tells whether it has.
#pragma once

#include "base/Callback.h"

bool isCornerGuided();    // the tutorial points at a corner of the map: nothing pops up meanwhile

bool openPlayerLeverUPUI();    // the level that a battle has brought
bool offerFirstRecharge();
bool offerSevenDays();
bool offerSuperMonthCard();

bool isShareAsked();
bool shareChapterClear(int chapter);
bool shareFriendsRank();

void announceChapter(int chapter, const Callback<>& covered, const Callback<>& parting);    // its title, on clouds that pass
