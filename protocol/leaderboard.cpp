#include "protocol/leaderboard.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_HERO_RANKINFO) { w(heroUuid, heroId, rank, roleId, name, heroLevel, power, level, heroStar); }
WALK(STRUCT_FLOWER_RANKINFO) { w(roleId, rank, name, level, flowers, headId, titleId, guildName, headFrameId); }

WALK(STRUCT_ZHUGONG_RANKINFO) {
    w(roleId, name, level, power, headId, powerRank, value1, value2, stars, starRank, value3, gate, value4, figureId, titleId);
    w(guildName, headFrameId);
}
