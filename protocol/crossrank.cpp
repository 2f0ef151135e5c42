/*
 * Gives w the fields of one ranking line in order.
 */
#include "protocol/crossrank.h"

#include "protocol/Catalogue.h"

WALK(PVPCSScoreRank) { w(zoneId, roleId, serverName, name, level, power, headId, score, headFrameId, titleId, guildName); }
