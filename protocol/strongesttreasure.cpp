/*
 * Walks the treasure only when found is not 0; otherwise the answer ends after that one flag.
 */
#include "protocol/strongesttreasure.h"

#include "protocol/Catalogue.h"

WALK(ZuiQiangBaoWuClinetInfo) { w(treasureId, level, attack, armor, hp, speed, buffId, roleId, value1, name, guildName); }
WALK(STRUCT_NCS_GET_ZUIQIANGBAOWU_REQUEST) {}
WALK(STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE) { w(found); if (found) w(treasure); }

#include "protocol/strongesttreasure.ids"
