/*
 * Walks the three reward records.
 */
#include "protocol/reward.h"

#include "protocol/Catalogue.h"

WALK(RewardItem) { w(kind, id, count, bonusType, bonusId, uuid); }
// The fields add up to 5 bytes, or to 17 for kind 5.
WALK(FightBooties) { w(kind, count); if (kind == 5) w(itemId, uuid); }
WALK(DropRewardItem) { w(kind, id, count); }
