/*
 * Walks the player's whole state in the header's order; the three calls run on as one sequence,
 * split for length alone.
 */
#include "protocol/rolesync.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NS_ROLE_SELF_SYNC) {
    w(base, mails, campaigns, skillStars, achievements, boxAchievements, recruit, mall, pvpRank, towers, contestExchange);
    w(activity, pvpLog, guildPveTeams, texts, juniorWarBooks, seniorWarBooks, friendInvitations, shenBings, treasureMap);
    w(qianZhiExchange, records, value1, contestList, contestValue, guildSciences);
}

#include "protocol/rolesync.ids"
