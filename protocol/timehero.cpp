/*
 * Walks the records of the limited hero event. Both draw answers end in a whole
 * STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE, so a field changed in that walk changes three
 * messages at once.
 */
#include "protocol/timehero.h"

#include "protocol/Catalogue.h"

#include "protocol/mansion.h"

WALK(TimeHeroScoreInfo) { w(name, score); }

WALK(STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE) {
    w(activityId, startTime, endTime, secondsLeft, secondsToNext, value1, value2, rank, score, scores);
}

WALK(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE) { w(activityId); }
WALK(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO) { w(activityId, free, swap); }
WALK(STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO) { w(value1, result, itemId, count, silver, state); }
WALK(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN) { w(activityId, swap); }
// The ids and the counts are two lists with lengths of their own, so the index of an item may lie
// past the end of counts.
WALK(STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN) { w(value1, result, itemIds, counts, silver, state); }
WALK(STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_FREE_TIME) { w(value1, secondsLeft); }
WALK(STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_PROGRESS_RTN) { w(boxes, progress); }
WALK(STRUCT_NCS_ROLE_ACTIVITY_TIME_HERO_GET_BOX) { w(box); }
WALK(STRUCT_NCS_ROLE_ACTIVITY_TIME_HERO_GET_BOX_RTN) { w(result, box, rewards); }

#include "protocol/timehero.ids"
