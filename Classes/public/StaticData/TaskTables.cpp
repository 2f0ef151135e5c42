/*
 * Binds the columns of the achievement table and of the daily boxes; gifts and box contents are
 * elements of lists within a row.
 */
#include "Classes/public/StaticData/TaskTables.h"

void giftData::columns(csv::Columns& c) { c(1, type)(2, id)(3, count); }

// drops takes parts 2 to 8 of the element, so Sunday is part 2 and Saturday part 8.
void REWARDITEM::columns(csv::Columns& c) { c(1, maxLevel)(2, drops); }

TABLE(AchievementBoxTableData)
void AchievementBoxTableData::columns(csv::Columns& c) { c(1, id)(2, points)(3, previews); }

TABLE(AchievementTableData)
void AchievementTableData::columns(csv::Columns& c) {
    c(1, id)(2, showLevel)(3, type)(4, group)(5, unused5)(6, unused6)(7, unused7)(8, target)(9, parameter1);
    c(10, parameter2)(11, rewards)(12, displayItem)(13, unused13)(14, unused14)(15, description)(16, title);
    c(17, after)(18, unused18)(19, unused19)(20, unused20)(21, points)(22, unused22)(23, exp)(24, unused24);
    c(25, tab);
}
