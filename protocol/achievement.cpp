/*
 * Walks the achievement records; the containers hold records that have walks of their own.
 */
#include "protocol/achievement.h"

#include "protocol/Catalogue.h"

// The field sizes add up to 2 + 4 + 1 = 7 bytes, the number in the record's FIXED.
WALK(RoleAchievement) { w(id, progress, taken); }
WALK(RoleAchievementList) { w(achievements); }
WALK(BoxAchievement) { w(taken, liveness); }
WALK(STRUCT_NS_ROLE_ACHIEVEMENT) { w(changed, removed); }
WALK(STRUCT_NS_REFRESH_ACHIEVEMENT_BOX) { w(boxes); }

#include "protocol/achievement.ids"
