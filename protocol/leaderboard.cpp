/*
 * Sets the field order of three kinds of leaderboard entry, which have no message number of their
 * own.
 */
#include "protocol/leaderboard.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_HERO_RANKINFO) { w(heroUuid, heroId, rank, roleId, name, heroLevel, power, level, heroStar); }
// Here level is an int32_t, while the other two entries hold it in a uint8_t.
WALK(STRUCT_FLOWER_RANKINFO) { w(roleId, rank, name, level, flowerCount, headId, titleId, guildName, headFrameId); }

WALK(STRUCT_ZHUGONG_RANKINFO) {
    w(roleId, name, level, power, headId, powerRank, value1, value2, pveStars, starRank, value3, gateCode, value4, figureId);
    // Continues the call above: titleId comes directly after figureId.
    w(titleId, guildName, headFrameId);
}
