/*
 * Maps table columns to the exchange offers, races, ranks and texts of goal events.
 */
#include "Classes/public/StaticData/GoalEventTables.h"

TABLE(ActivityHeroExchangeTableData)
void ActivityHeroExchangeTableData::columns(csv::Columns& c) {
    c(1, id)(2, tab)(3, price)(4, rewardType)(5, rewardId)(6, rewardCount)(7, limit)(8, oldPrice)(9, discount);
    c(10, condition)(11, campaign)(12, unused12)(13, activity);
}

TABLE(ActivityShenBingExchangeTableData)
void ActivityShenBingExchangeTableData::columns(csv::Columns& c) {
    // The same layout as the hero exchange except for column 11, which names an achievement there
    // instead of a campaign, so the two conditions must not be checked by shared code without
    // telling them apart.
    c(1, id)(2, tab)(3, price)(4, rewardType)(5, rewardId)(6, rewardCount)(7, limit)(8, oldPrice)(9, discount);
    c(10, condition)(11, achievement)(12, unused12)(13, activity);
}

TABLE(ActivityLimitLevelTableData)
void ActivityLimitLevelTableData::columns(csv::Columns& c) { c(1, id)(2, drop)(3, cardDrop)(4, state)(5, activity)(6, level); }

TABLE(ActivityMissionTableData)
void ActivityMissionTableData::columns(csv::Columns& c) {
    c(1, id)(2, drop)(3, advancedDrop)(4, previewed)(5, level)(6, activity);
}

TABLE(ActivityPveStarRankTableData)
void ActivityPveStarRankTableData::columns(csv::Columns& c) { c(1, id)(2, firstRank)(3, lastRank)(4, rewards)(5, title); }

TABLE(ActivityDevelopTableData)
void ActivityDevelopTableData::columns(csv::Columns& c) {
    c(1, activity)(2, kind)(3, name)(4, animation)(5, unused5)(6, mainTasks)(7, sideTasks);
}

// The four tabs take columns 4 to 7 and the three title pictures 8 to 10; a fifth tab would push
// the pictures to 9.
TABLE(ActivityGodStringTableData)
void ActivityGodStringTableData::columns(csv::Columns& c) { c(1, id)(2, buttonPicture)(3, selectedPicture)(4, tabs)(8, titlePictures); }
