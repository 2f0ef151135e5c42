/*
 * Gives the campaign messages their field order, from stored progress through battles and boxes to
 * side stories. Most walk the same fields every time; only the battle result request leaves some
 * out. Replies here don't make their payload depend on result or success.
 */
#include "protocol/campaign.h"

#include "protocol/Catalogue.h"

WALK(CampaignInfo) { w(stars, team, eliteStars, eliteFights, boxesTaken, counters, eliteCounters); }
WALK(PVE_ELITE_DAILY_INFO) { w(counts); }
WALK(STRUCT_NC_PVE_START) { w(campaignId, gate, elite); }
// Names the gate without the elite flag that START and the result request carry.
WALK(STRUCT_NC_PVE_SAVE_TEAM_INFO) { w(campaignId, gate, team); }

WALK(STRUCT_NCS_PVE_RESULT_REQUEST) {
    w(campaignId, gate, stars, elite, sweep);
    // A sweep sends no team and no powers, so digest follows the flag directly. The digest, length
    // and check are walked for a sweep too.
    if (!sweep) w(team, powers);
    w(digest, gateLength, check);
}

// The booties come before result, and for a result of 3 they still count.
WALK(STRUCT_NCS_PVE_RESULT_RESPONSE) { w(campaignId, gate, stars, booties, elite, result, value1, value2, value3, value4); }
WALK(STRUCT_NS_PVE_SYNC) { w(campaigns); }
WALK(STRUCT_NS_PVE_CHEAT) {}
WALK(STRUCT_NS_PVE_BOOK_TIMES_UPDATE) { w(juniorWarBooks, seniorWarBooks); }
WALK(STRUCT_NS_ROLE_PVE_ELITE_DAILY_INFO) { w(campaigns); }
WALK(STRUCT_NCS_ROLE_ROOKIE_STEP_REQUEST) { w(guide, step); }
WALK(STRUCT_NCS_ROLE_ROOKIE_STEP_RESPONSE) { w(booties); }
WALK(STRUCT_NCS_ROLE_PVE_BONUS_REQUEST) { w(campaignId, box); }
WALK(STRUCT_NCS_ROLE_PVE_BONUS_RESPONSE) { w(success, campaignId, box); }
WALK(STRUCT_NCS_ROLE_PVESTAR_GIFT) { w(giftId); }
WALK(STRUCT_NCS_ROLE_PVESTAR_GIFT_RTN) { w(giftId, rewards); }
WALK(STRUCT_NCS_ROLE_SENDTOCLIENT_PVESTAR_GIFT) { w(giftIds); }
WALK(STRUCT_NCS_ROLE_ROLE_PVE_STAR_PER) { w(share, stars, rank); }
WALK(STRUCT_NCS_JIAOFEI_XINGJI) { w(stars); }
WALK(RoleGuanqiaBranchData) { w(branchId, rewarded, eventId, choice); }
WALK(STRUCT_NCS_ROLE_GUANQIA_BRANCH_DATA) {}
WALK(STRUCT_NCS_ROLE_GUANQIA_BRANCH_DATA_RESULT) { w(branches); }
WALK(STRUCT_NCS_GUANQIA_BRANCH_GET_REWARDS) { w(branchId); }
WALK(STRUCT_NSC_GUANQIA_BRANCH_GET_REWARD_RES) { w(result, branchId); }
WALK(STRUCT_NCS_ROLE_GUANQIA_BRANCH_PROGRESS_REFRESH) { w(branchId, eventId); }
WALK(STRUCT_NCS_ROLE_GUANQIA_BRANCH_PROGRESS_REFRESH_RES) { w(result); }
WALK(STRUCT_NCS_ROLE_GUANQIA_BRANCH_CHOOSE_OPETYPE) { w(branchId, choice); }
WALK(STRUCT_NCS_ROLE_GUANQIA_BRANCH_CHOOSE_OPETYPE_RES) { w(result); }
WALK(STRUCT_NCS_ROLE_BRANCH_PVP_FIGHT) { w(battleId); }
// The fight is walked first, so it is there whatever result says.
WALK(STRUCT_NCS_ROLE_BRANCH_PVP_FIGHT_RESPONSE) { w(fight, result); }

#include "protocol/campaign.ids"
