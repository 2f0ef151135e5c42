/*
 * Sets the field order of the messages of both city fights, from the pushed state through the
 * battle to rewards and ranks. Most of the work is plain lists, but some values switch others on
 * or off: open for a mode's state, result for a start, stars for a battle's end and kind for a
 * rank list. Each such value is walked before it is tested. The two modes have parallel messages
 * that differ in places, so a change in one should be compared with the other and not copied
 * blindly.
 */
#include "protocol/cityfight.h"

#include "protocol/Catalogue.h"

WALK(NewPveTowerHeroInfo) { w(heroId, towerState); }
WALK(FightPveTowerHeroInfo) { w(heroId, towerState); }
WALK(NewPveGateInfoClient) { w(stars, bestSeconds, team, heroes, tactics, costBuys, firstRewardTaken, captured); }
// A closed mode is one single field. Whatever the other members held before is left as it was, so
// they count only while open is true.
WALK(RoleNewPveInfo) { w(open); if (open) w(startTime, endTime, records, gates, starRewards, sweeps); }
// Here open is an ordinary field: a closed city still walks its stars, team and the rest, unlike a
// closed mode.
WALK(FightPveGateInfoClient) { w(open, stars, bestSeconds, team, heroes, tactics, weather, costBuys, captured, best); }
WALK(RoleFightPveInfo) { w(open); if (open) w(chapterId, startTime, endTime, cities, sweeps); }
WALK(STRUCT_NS_ROLE_NEW_PVE_PUSH_OPEN) { w(state); }
WALK(STRUCT_NS_ROLE_FIGHT_PVE_PUSH_OPEN) { w(state); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_REQ_END_LEFT_TIME_REQUEST) {}
WALK(STRUCT_NCS_ROLE_NEW_PVE_REQ_END_LEFT_TIME_RESPONSE) { w(secondsLeft); }
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_REQ_END_LEFT_TIME_REQUEST) {}
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_REQ_END_LEFT_TIME_RESPONSE) { w(secondsLeft); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_START_REQUEST) { w(gateId, team); }
// The test runs the other way round from most: success carries nothing more, and a refusal brings
// the team along.
WALK(STRUCT_NCS_ROLE_NEW_PVE_START_RESPONSE) { w(result); if (result != 0) w(team); }
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_START_REQUEST) { w(city, team); }
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_START_RESPONSE) { w(result); if (result != 0) w(team); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_SAVE_TEAM_INFO_REQUEST) { w(gateId, team); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_SAVE_TEAM_INFO_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_RESULT_REQUEST) { w(gateId, granaryLeft, team, powers, digest, seconds, flow); }

// A lost battle walks three fields, gateId, stars and result; a won one walks six. result comes
// after the optional part, so its position depends on stars.
WALK(STRUCT_NCS_ROLE_NEW_PVE_RESULT_RESPONSE) {
    w(gateId, stars);
    if (stars != 0) w(seconds, oldStars, oldSeconds);
    w(result);
}

// maxSkillDamage sits between seconds and flow and has no counterpart in the other mode's report.
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_RESULT_REQUEST) { w(city, granaryLeft, team, powers, digest, seconds, maxSkillDamage, flow); }

WALK(STRUCT_NCS_ROLE_FIGHT_PVE_RESULT_RESPONSE) {
    w(city, stars);
    if (stars != 0) w(seconds, oldStars, oldSeconds);
    w(result);
}

WALK(STRUCT_NCS_ROLE_NEW_PVE_HERO_UPDOWN_REQUEST) { w(gateId, operation, place, heroId); }
// The reply names the place and the hero but not the gate, so the asker has to remember which gate
// it was for.
WALK(STRUCT_NCS_ROLE_NEW_PVE_HERO_UPDOWN_RESPONSE) { w(result, operation, place, heroId); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_BUFF_UPDOWN_REQUEST) { w(gateId, operation, place, tacticId); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_BUFF_UPDOWN_RESPONSE) { w(result, operation, place, tacticId); }
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_HERO_UPDOWN_REQUEST) { w(city, operation, place, heroId); }
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_HERO_UPDOWN_RESPONSE) { w(result, operation, place, heroId); }
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_BUFF_UPDOWN_REQUEST) { w(city, operation, place, tacticId); }
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_BUFF_UPDOWN_RESPONSE) { w(result, operation, place, tacticId); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_BUY_COST_REQUEST) { w(gateId); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_BUY_COST_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_BUY_COST_REQUEST) { w(city); }
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_BUY_COST_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_SET_TIANQI_REQUEST) { w(city, weather); }
// Returns the weather without the city, which again has to be remembered from the request.
WALK(STRUCT_NCS_ROLE_FIGHT_PVE_SET_TIANQI_RESPONSE) { w(result, weather); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_GET_GATE_FIRST_REWARD_REQUEST) { w(gateId); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_GET_GATE_FIRST_REWARD_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_GET_TOTLE_STAR_REWARD_REQUEST) { w(rewardId); }
WALK(STRUCT_NCS_ROLE_NEW_PVE_GET_TOTLE_STAR_REWARD_RESPONSE) { w(result); }
WALK(STRUCT_NCS_NEW_PVE_SWEEP_REQUEST) { w(gateIds); }
WALK(STRUCT_NCS_NEW_PVE_SWEEP_RESPONSE) { w(result); }
WALK(STRUCT_NCS_NEW_FIGHT_PVE_SWEEP_REQUEST) { w(cities); }
WALK(STRUCT_NCS_NEW_FIGHT_PVE_SWEEP_RESPONSE) { w(result); }
WALK(FightPvePreviewReward) { w(drops); }
// cities goes first. ranks is the last field and the only one in this file that goes through
// ifLeft instead of straight to w.
WALK(STRUCT_NS_ROLE_FIGHT_PVE_PUSH_PREVIEW_REWARD) { w(cities), w.ifLeft(4, ranks); }
WALK(NewPVERoleRank) { w(roleId, figureId, level, name, guildName, stars, seconds, value1); }
WALK(FightPVERoleRank) { w(roleId, figureId, level, name, guildName, stars, seconds, value1); }
WALK(NewPVEFamilyRank) { w(value1, value2, value3, value4, value5, value6); }
WALK(STRUCT_NC_NEW_PVE_OPENUI) { w(kind); }
WALK(STRUCT_NS_NEW_PVE_OPENUI) { w(result, kind); }
WALK(STRUCT_NC_FIGHT_PVE_OPENUI) { w(kind); }
WALK(STRUCT_NS_FIGHT_PVE_OPENUI) { w(result, kind); }
WALK(STRUCT_NC_ASK_NEW_PVE_RANKLIST) { w(page, kind); }

// The four leading fields are common to both kinds. Any kind other than 0 and 1 ends after them.
WALK(STRUCT_NS_ASK_NEW_PVE_RANKLIST) {
    w(value1, kind, page, lastPage);
    if (kind == 0) w(players, ownRank, ownStars, ownSeconds);
    else if (kind == 1) w(guilds, value2, value3, value4);
}

WALK(STRUCT_NC_ASK_NEW_PVE_HISTORY) { w(kind, season); }

WALK(STRUCT_NS_ASK_NEW_PVE_HISTORY) {
    w(value1, kind, season);
    if (kind == 0) w(players);
    else if (kind == 1) w(guilds);
}

WALK(STRUCT_NC_ASK_FIGHT_PVE_RANKLIST) { w(page, kind); }

// Only players have a branch here: kind 1 walks the four leading fields and nothing else.
WALK(STRUCT_NS_ASK_FIGHT_PVE_RANKLIST) {
    w(value1, kind, page, lastPage);
    if (kind == 0) w(players, ownRank, ownStars, ownSeconds);
}

WALK(STRUCT_NC_ASK_FIGHT_PVE_HISTORY) { w(kind, season); }
WALK(STRUCT_NS_ASK_FIGHT_PVE_HISTORY) { w(value1, kind, season); if (kind == 0) w(players); }

#include "protocol/cityfight.ids"
