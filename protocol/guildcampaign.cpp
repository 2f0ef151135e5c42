/*
 * Sets which fields of the guild campaign's messages are walked, and in what order. Small records
 * for enemies, gates and heroes are nested into summaries, and these into the answers. Some walks
 * branch on a value they have just walked, such as a result or a flag, and then leave out fields
 * that have no meaning. Others send the same data in any case, so each answer must be checked by
 * itself.
 */
#include "protocol/guildcampaign.h"

#include "protocol/Catalogue.h"

WALK(SCFamilyFightEnemyInfo) { w(npcId, time, pathId, health); }
WALK(FamilyPveTeamInfo) { w(uuid, form); }
WALK(FamilyEnemySummary) { w(npcId, health); }
WALK(FamilyGateSummary) { w(gateId, health, enemies); }
// The flag goes before the test that uses it. With nobody fighting, the record ends after it, and
// name and secondsLeft are left out.
WALK(FamilyCampSummary) { w(gates, fighting); if (fighting) w(name, secondsLeft); }
WALK(FamilyPveSummary) { w(state, progress, bonusSeconds); }
WALK(STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_RESPONSE) { w(campaigns); }
WALK(STRUCT_NCS_FAMILY_REFRESH_FAMILY_FIGHT_REQUEST) { w(campaignId); }
// The summary follows whatever result is, unlike in the campaign answers below.
WALK(STRUCT_NCS_FAMILY_REFRESH_FAMILY_FIGHT_RESPONSE) { w(result, funds, summary); }
WALK(STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_REQUEST) { w(campaignId); }
// A failed request still repeats its campaignId, and then ends with the result.
WALK(STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_RESPONSE) { w(campaignId, result); if (result == 0) w(summary); }
WALK(STRUCT_NCS_FAMILY_REGET_CAMPAIGN_SUMMARY_REQUEST) { w(campaignId); }
WALK(STRUCT_NCS_FAMILY_REGET_CAMPAIGN_SUMMARY_RESPONSE) { w(campaignId, result); if (result == 0) w(summary); }
WALK(STRUCT_NCS_FAMILY_BUY_PVE_CHANCE_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_BUY_PVE_CHANCE_RESPONSE) { w(result); }
WALK(STRUCT_NS_FAMILY_PVE_NO_FAMILY) {}
WALK(STRUCT_NCS_FAMILY_START_FAMILY_FIGHT_REQUEST) { w(campaignId); }

// Three layouts share one beginning. Result 0 adds the enemies, result 3 adds the name of the one
// who is fighting, and any other, such as 2, ends after gateId. A new result with data of its own
// needs a branch here.
WALK(STRUCT_NCS_FAMILY_START_FAMILY_FIGHT_RESPONSE) {
    w(result, value1, gateId);
    if (result == 0) w(enemies);
    else if (result == 3) w(name);
}

WALK(STRUCT_NC_FAMILY_REALLY_START_FAMILY_FIGHT) { w(campaignId, heroes); }
WALK(STRUCT_NSC_FAMILY_IS_IN_FAMILY_FIGHT_REQUEST) {}
WALK(STRUCT_NSC_FAMILY_IS_IN_FAMILY_FIGHT_RESPONSE) { w(fighting); }
// digest and flow come after two maps and a list. Moving any field changes what the other side
// reads from there on.
WALK(STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST) { w(campaignId, gateId, enemies, heroes, powers, digest, flow); }
WALK(STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_RESPONSE) { w(result, damage, value1); }
WALK(FamilyCampDamage) { w(roleId, name, level, damage, order, headId, heroIds, power, post, headFrameId, titleId); }
WALK(FamilyDamageServerRankItem) { w(member, serverName); }
WALK(FamilyDamageServerRank) { w(members); }

// name and the fields up to post describe the best member, and leaderName the leader. The pictures
// and titles come in a second call but belong to the same record.
WALK(FamilyPveFinishRank) {
    w(guildName, flagWord, leaderName, seconds, value1, name, level, time, headId, heroIds, power, post, bestGuildName);
    w(headFrameId, titleId);
}

WALK(STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_REQUEST) { w(campaignId); }
WALK(STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE) { w(campaignId, members, servers, finished); }
WALK(FamilyFightBootyRole) { w(name, headId, roleId, level, headFrameId, titleId); }
WALK(FamilyFightBootyQueueClient) { w(count, applicants, secondsLeft); }

// An explicit flag says whether text follows, so an empty text and a missing one stay different.
// name and value2 come in both cases.
WALK(BOOTY_LOG_CLIENT) {
    w(value1, itemId, time, hasText);
    if (hasText) w(text);
    w(name, value2);
}

WALK(STRUCT_NCS_FAMILY_GET_BOOTY_LIST_REQUEST) { w(campaignId); }
WALK(STRUCT_NCS_FAMILY_GET_BOOTY_LIST_RESPONSE) { w(campaignId, queues); }
WALK(STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_REQUEST) { w(itemId); }
// The queues come only with result 0; after a refusal keep the ones already known.
WALK(STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_RESPONSE) { w(result); if (result == 0) w(queues); }
WALK(STRUCT_NCS_FAMILY_MASTER_BOOTY_REQUEST) { w(itemId, roleId); }
// Unlike the answer above, this one brings the queues even on refusal.
WALK(STRUCT_NCS_FAMILY_MASTER_BOOTY_RESPONSE) { w(result, queues); }
WALK(STRUCT_NCS_FAMILY_GET_BOOTY_LOG_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_GET_BOOTY_LOG_RESPONSE) { w(logs); }

#include "protocol/guildcampaign.ids"
