/*
 * Sets the order in which the world boss records are walked. No walk here tests the result, so a
 * failed answer has the same layout as a good one, with its lists and ranks included.
 */
#include "protocol/worldboss.h"

#include "protocol/Catalogue.h"

WALK(BossRankInfo) { w(rank, value1, headId, headFrameId, titleId, level, name, fightPoints, damage, serverName); }
WALK(STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO) { w(value1); }

WALK(STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN) {
    // Both calls form one sequence: topRanks follows directly on takenAchievementIds.
    w(result, value1, bossId, bossPresent, bossTime, challengeCount, rankGroupId, achievementProgress, takenAchievementIds);
    w(topRanks, ownRank, nextFightTime);
}

WALK(STRUCT_NS_ROLE_WORLD_BOSS_RED_INFO_RTN) { w(bossPresent, challengeCount, achievementProgress, takenAchievementIds); }
WALK(STRUCT_NS_ROLE_WORLD_BOSS_STATE_CHANGE__RTN) {}
WALK(STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO) { w(value1, rankGroupId); }
WALK(STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO_RTN) { w(value1, result, ranks, ownRank); }
WALK(STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD) { w(rewardId); }
WALK(STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD_RTN) { w(result, rewardId, rewards); }
WALK(STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START) {}
WALK(STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START_RTN) { w(result, damage, fight, nextFightTime); }

#include "protocol/worldboss.ids"
