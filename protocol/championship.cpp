/*
 * Lists, for each championship message, the fields that w visits and their order. Small records
 * such as a player's common data are walked as parts of the larger messages that hold them.
 * Several replies test result after walking it and go on to their content only when it is 0, so a
 * refusal ends early. A field that decides about others must therefore stay ahead of them.
 */
#include "protocol/championship.h"

#include "protocol/Catalogue.h"

WALK(ZhengBaRoleCommonData) { w(zoneId, roleId, headId, name, level, value1, headFrameId); }
WALK(CrossZhengBaMemberInfoClient) { w(place, zoneId, roleId, name, headId, headFrameId, wins, fightIds, gaveUp); }
WALK(CrossZhengBaZhengBaSaiQuInfoClient) { w(area, inBracket, lineUpChanged, value1, open); }
WALK(CrossZhengBaUpHeroInfoClient) { w(area, heroUuids, heroes); }
WALK(CrossZhengBaUpHeroHero) { w(area, heroUuids); }
WALK(CrossZhengBaGuanJunInfoClient) { w(area, zoneId, roleId, name, guildName, headId, taken); }
WALK(CrossZhengBaChangFightInfoClient) { w(number, outcome, zoneId, name, fightId); }
WALK(CrossZhengBaScoreRank) { w(value1, zoneId, value2, name, level, value3, headId, score, titleId, headFrameId); }
WALK(CrossZhengBaFightBriefInfoClient) { w(zoneId, power, headId, name, value1, titleId, headFrameId, heroes); }
// first and second are whole player records, so each brings its seven fields into the log entry at
// this point.
WALK(GuessLogData) { w(round, first, second, firstWon, choseFirst, fightId); }
WALK(STRUCT_NS_ROLE_ZHENGBA_PUSH_TIME_STATUS) { w(step); }
WALK(STRUCT_NS_ROLE_ZHENGBA_REDSIGN) { w(canCheck, update, bet); }
WALK(STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_REQUEST) { w(value1); }

// With result 1, say, only value1 and result are walked; the lists are not even walked as empty
// ones.
WALK(STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_RESPONSE) {
    w(value1, result);
    if (result == 0) w(edition, step, lineUps, areas, champions);
}

WALK(STRUCT_NCS_ROLE_ZHENGBA_JOIN_REQUEST) { w(areas); }
WALK(STRUCT_NCS_ROLE_ZHENGBA_JOIN_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_REQUEST) { w(value1, area); }

WALK(STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_RESPONSE) {
    w(value1, area, result);
    if (result == 0) w(score1, score2, ownRank, fights1, fights2);
}

WALK(STRUCT_NCS_ROLE_ZHENGBA_GET_FIGHT_REPORT_REQUEST) { w(value1, area, number); }
// The echoed area and number come before the test, so a refused reply still tells which report was
// asked for.
WALK(STRUCT_NCS_ROLE_ZHENGBA_GET_FIGHT_REPORT_RESPONSE) { w(value1, area, number, result); if (result == 0) w(fight); }
WALK(STRUCT_NCS_ROLE_ZHENGBA_SCORE_RANK_REQUEST) { w(value1, area, page); }
// There is no result here, so players and ownRank are walked in every case, even when the page is
// empty.
WALK(STRUCT_NCS_ROLE_ZHENGBA_SCORE_RANK_RESPONSE) { w(value1, area, page, lastPage, players, ownRank, ownScore); }
WALK(STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_REQUEST) { w(value1, area); }

WALK(STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_RESPONSE) {
    w(value1, area, result);
    if (result == 0) w(members, inBracket, betArea, betZoneId, betRoleId, lastBetWon, lastBet, lastBetRound);
}

WALK(STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_REQUEST) { w(value1, fightId); }
// The two sides come ahead of the fight itself, and all three are left out together when result is
// not 0.
WALK(STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_RESPONSE) { w(value1, fightId, result); if (result == 0) w(first, second, fight); }
WALK(STRUCT_NCS_ROLE_ZHENGBA_GUESS_REQUEST) { w(value1, zoneId, roleId); }
WALK(STRUCT_NCS_ROLE_ZHENGBA_GUESS_RESPONSE) { w(value1, result); }
WALK(STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_REQUEST) { w(value1); }
WALK(STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_RESPONSE) { w(value1, area, number, first, second, firstBets, secondBets, log); }
WALK(STRUCT_NCS_ROLE_ZHENGBA_HISTORY_REQUEST) { w(value1, edition); }
WALK(STRUCT_NCS_ROLE_ZHENGBA_HISTORY_RESPONSE) { w(value1, edition, champions); }
WALK(STRUCT_NCS_ROLE_ZHENGBA_GET_ENVELOPE_REQUEST) { w(area); }
// Unlike the summary, this walks rewards whatever result says, so result has to be checked by the
// one who uses them.
WALK(STRUCT_NCS_ROLE_ZHENGBA_GET_ENVELOPE_RESPONSE) { w(area, result, rewards); }

#include "protocol/championship.ids"
