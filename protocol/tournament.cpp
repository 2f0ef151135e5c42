/*
 * Sets the field order of the tournament records, from the brackets and line-ups to bets, replays,
 * history and shop. Small records such as a player, a team or a duel have walks of their own,
 * which the answers reach through their lists and members. Many answers visit result first and go
 * on to their content only when it is 0. The order of the arguments is therefore part of the
 * format, and a flag has to come before the condition that tests it.
 */
#include "protocol/tournament.h"

#include "protocol/Catalogue.h"

WALK(CrossLeiTaiPlayerInfoClient) { w(value1, roleId, level, name, headId, power, progress, bet, stake, supporters, figureId); }
WALK(CrossLeiTaiTeamInfoClient) { w(teamId, serverId, serverName, teamName, headId, progress, bet, stake, supporters, figureIds); }
WALK(CrossLeiTaiTeamMemberInfoClient) { w(roleId, level, name, headId, power, heroes, formationId); }
WALK(STRUCT_NS_ROLE_LEITAI_PUSH_TIME_STATUS) { w(round, state, value1, signUpSeconds, playersSeconds, teamsSeconds); }
WALK(STRUCT_NCS_ROLE_LEITAI_JION_REQUEST) {}
WALK(STRUCT_NCS_ROLE_LEITAI_JION_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_LEITAI_UPDATE_LINEUP_REQUEST) {}
WALK(STRUCT_NCS_ROLE_LEITAI_UPDATE_LINEUP_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_REQUEST) {}
// A refused entry ends after result. State, round, time and players are then not visited and keep
// what the record held before.
WALK(STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_RESPONSE) { w(result); if (result == 0) w(state, round, playersSeconds, players); }
// The same four fields as in the entry answer, but without a result, so nothing here is
// conditional.
WALK(STRUCT_NS_ROLE_LEITAI_SIHAI_PUSH_FIGHT_RESULT) { w(state, round, playersSeconds, players); }
WALK(STRUCT_NCS_ROLE_LEITAI_ENTER_BAHUANG_LEITAI_REQUEST) { w(value1); }

// Both value1 and result come before the test, so a refusal still carries value1. With result 0
// five more fields follow; with any other value, none.
WALK(STRUCT_NCS_ROLE_LEITAI_ENTER_BAHUANG_LEITAI_RESPONSE) {
    w(value1, result);
    if (result == 0) w(state, teamsSeconds, ownTeamId, canManage, teams);
}

WALK(STRUCT_NS_ROLE_LEITAI_BAHUANG_PUSH_FIGHT_RESULT) { w(teams); }
WALK(STRUCT_NCS_ROLE_LEITAI_LOOK_SELF_LINEUP_REQUEST) { w(value1); }

// Has the same layout as the answer for another player's line-up below. The message id tells them
// apart, so a change to the shared fields has to be made in both.
WALK(STRUCT_NCS_ROLE_LEITAI_LOOK_SELF_LINEUP_RESPONSE) {
    w(value1, result);
    if (result == 0) w(value2, name, power, heroes, formationId);
}

WALK(STRUCT_NCS_ROLE_LEITAI_LOOK_ROLE_LINEUP_REQUEST) { w(roleId); }

WALK(STRUCT_NCS_ROLE_LEITAI_LOOK_ROLE_LINEUP_RESPONSE) {
    w(value1, result);
    if (result == 0) w(value2, name, power, heroes, formationId);
}

WALK(STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_LINEUP_REQUEST) { w(ownRoleId, teamId); }
WALK(STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_LINEUP_RESPONSE) { w(value1, result); if (result == 0) w(members); }
WALK(STRUCT_NCS_ROLE_LEITAI_LOOK_MY_TEAM_MEMBER_FIGHT_POS_REQUEST) { w(value1); }

WALK(STRUCT_NCS_ROLE_LEITAI_LOOK_MY_TEAM_MEMBER_FIGHT_POS_RESPONSE) {
    w(value1, result);
    if (result == 0) w(renamed, teamName, members);
}

WALK(STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_REQUEST) { w(ownRoleId, members); }
// The request sends bare role ids, but the answer walks full member records, and only on success.
WALK(STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_RESPONSE) { w(value1, result); if (result == 0) w(members); }
WALK(STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_NAME_REQUEST) { w(ownRoleId, teamName); }
WALK(STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_NAME_RESPONSE) { w(value1, result); if (result == 0) w(teamName); }
WALK(CrossLeiTaiSiHaiDuiZhanRoleInfoClient) { w(value1, roleId, level, name, headId, value2, bet, stake, supporters, won); }
// This fight has a preliminary flag in front of its round. The fight of two teams below has none,
// so the two walks cannot be exchanged.
WALK(CrossLeiTaiSiHaiDuiZhanInfoClient) { w(preliminary, round, first, second, canTake); }
WALK(CrossLeiTaiBaHuangDuiZhanTeamInfoClient) { w(teamId, serverId, serverName, teamName, headId, bet, stake, supporters, won); }
WALK(CrossLeiTaiBaHuangDuiZhanInfoClient) { w(round, first, second, canTake); }
WALK(STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_REQUEST) { w(ownRoleId); }
WALK(STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_RESPONSE) { w(value1, result); if (result == 0) w(playerFights, teamFights); }
WALK(STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_REQUEST) { w(ownRoleId); }

WALK(STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_RESPONSE) {
    w(value1, result);
    if (result == 0) w(ownRoleId, ownTeamId, playerFights, teamFights);
}

WALK(STRUCT_NCS_ROLE_LEITAI_GET_GUESS_REWARD_REQUEST) { w(bracket, round); }
WALK(STRUCT_NCS_ROLE_LEITAI_GET_GUESS_REWARD_RESPONSE) { w(bracket, round, result); }
WALK(STRUCT_NCS_ROLE_LEITAI_GET_FIGHT_REWARD_REQUEST) { w(bracket, preliminary, round, opponentRoleId); }
// Here result sits between round and opponentRoleId and guards nothing, so a refusal still names
// the reward that was asked for.
WALK(STRUCT_NCS_ROLE_LEITAI_GET_FIGHT_REWARD_RESPONSE) { w(bracket, preliminary, round, result, opponentRoleId); }
WALK(STRUCT_NCS_ROLE_LEITAI_GUESS_REQUEST) { w(ownRoleId, targetId, stake); }
WALK(STRUCT_NCS_ROLE_LEITAI_GUESS_RESPONSE) { w(value1, result); }
WALK(STRUCT_LEITAI_FIGHT_DETAILS_ONE_SIDE) { w(level, name, headId, power); }
WALK(STRUCT_LEITAI_FIGHT_DETAILS) { w(position, leftWon, left, right); }

// Walks the whole left team, then the whole right team, and the list of duels last. Each duel in
// turn walks its own two sides.
WALK(STRUCT_LEITAI_TEAM_FIGHT_INFO) {
    w(leftTeamId, leftServerName, leftTeamName, rightTeamId, rightServerName, rightTeamName, value1, duels);
}

WALK(STRUCT_NCS_ROLE_LEITAI_SIHAI_WATCH_FIGHT_REQUEST) { w(leftRoleId, rightRoleId, round); }
WALK(STRUCT_NCS_ROLE_LEITAI_SIHAI_WATCH_FIGHT_RESPONSE) { w(result); if (result == 0) w(fight); }
WALK(STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_FIGHT_DETAILS_REQUEST) { w(leftTeamId, rightTeamId); }
WALK(STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_FIGHT_DETAILS_RESPONSE) { w(result); if (result == 0) w(fight); }
WALK(STRUCT_NCS_ROLE_LEITAI_CROSS_WATCH_FIGHT_REQUEST) { w(leftTeamId, rightTeamId, position); }
WALK(STRUCT_NCS_ROLE_LEITAI_CROSS_WATCH_FIGHT_RESPONSE) { w(result); if (result == 0) w(fight); }
WALK(LeiTaiHistory) { w(name, time, headId); }
WALK(LeiTaiCrossHistory) { w(name, figureId); }
WALK(STRUCT_NCS_ROLE_LEITAI_HISTORY_REQUEST) { w(ownRoleId, bracket, edition); }

// The bracket chooses the content, so it has to be visited before the two tests. For bracket 1
// only champions follows, for bracket 2 the team's names and members, and for any other value the
// record ends after edition.
WALK(STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE) {
    w(value1, bracket, edition);
    if (bracket == 1) w(champions);
    if (bracket == 2) w(teamName, serverName, members);
}

WALK(STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_REQUEST) { w(id, count); }
// The id and count come back only on success; after a refusal they are not part of the answer.
WALK(STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_RESPONSE) { w(result); if (result == 0) w(id, count); }

#include "protocol/tournament.ids"
