/*
 * Numbers the parts of one list entry, counting from 1 within the entry, so that tables can hold
 * whole lists of these records.
 */
#include "Classes/public/StaticData/Elements.h"

void HeroAttrStu::columns(csv::Columns& c) { c(1, kind)(2, value); }
void ItemCount::columns(csv::Columns& c) { c(1, itemId)(2, count); }
void rewardStu::columns(csv::Columns& c) { c(1, type)(2, id)(3, count); }
void DROPITEM::columns(csv::Columns& c) { c(1, type)(2, id)(3, count)(4, chance); }
void RankDrop::columns(csv::Columns& c) { c(1, lastRank)(2, drop); }
void RankPrize::columns(csv::Columns& c) { c(1, rank)(2, item)(3, secondItem); }
