/*
 * Gives the order in which the fields of the cross-server messages travel, from small records to
 * the messages that hold them. Many answers put a result, a flag or a state ahead of the fields
 * that depend on it, and the walk branches on that value. Moved behind its dependants, such a
 * value would leave a reader to branch on whatever the object held before.
 */
#include "protocol/finalladder.h"

#include "protocol/Catalogue.h"

WALK(CrossFinalEnemyInfo) { w(zoneId, player, serverName, waitSeconds); }
WALK(CrossFinalFirstRankInfo) { w(enemy, challenges); }
WALK(CrossFinalCengInfo) { w(floor, enemies); }
WALK(CrossFinalLog) { w(time, kind, serverName, name, number1, number2, replayId); }
WALK(STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_REQUEST) {}

WALK(STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE) {
    w(success, scoreOpen);
    // One number of seconds follows in either case, and scoreOpen alone tells whether it runs to
    // the close or to the opening. Both are 32-bit numbers, so a mix-up of the branches would not
    // show in the length of the message.
    if (scoreOpen) w(scoreCloseSeconds);
    else w(scoreOpenSeconds);
    w(finalState);
    // State 0 sends no time at all, state 1 the time to the opening, and any other, such as 2, the
    // time to the close.
    if (finalState == 1) w(finalOpenSeconds);
    else if (finalState != 0) w(finalCloseSeconds);
    w(qualified);
    if (qualified) w(startRank);
    w(guessState, guessed, guessRewardTaken, hasChampion);
    if (hasChampion) w(championServerName, championName, championHeadId, worshipTotal, worshipsLeft);
}

WALK(STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_REQUEST) {}
WALK(STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_RESPONSE) { w(groupName, serverNames); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_REQUEST) { w(value1, floor); }

WALK(STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_RESPONSE) {
    w(value1, floor, result);
    // value1, floor and result travel in any case; after a result other than 0, such as -1 for
    // closed, nothing follows.
    if (result == 0) {
        w(secondsLeft, ownRank, value2, broadcast, challengesLeft, topThree, ownFloor, highestFloor, floors, changedHeroes);
        w(lineUp);
    }
}

WALK(STRUCT_NCS_ROLE_CROSS_FINAL_ONLINEDATA) { w(value1); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_ONLINEDATA_RTN) { w(value1, qualified, challengesLeft); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_REQUEST) { w(lineUp); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_RESPONSE) { w(result, lineUp); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_REQUEST) { w(value1, zoneId, roleId); }
// The ids of the player asked about come back even when the result is not 0; only the rank is left
// out.
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_RESPONSE) { w(value1, zoneId, roleId, result); if (result == 0) w(rank); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_FIGHT_REQUEST) { w(zoneId, roleId, lineUp); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_FIGHT_RESPONSE) { w(result); if (result == 0) w(fights, value1, rankChange); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_REQUEST) { w(value1); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE) { w(value1, result); if (result == 0) w(players, ownRank); }
WALK(STRUCT_NS_ROLE_CROSS_FINAL_NOTIFY_NEW_LOG) { w(rank); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_LOGS_REQUEST) { w(value1); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_LOGS_RESPONSE) { w(value1, result); if (result == 0) w(logs); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_LOOKCAMERA) { w(value1, replayId); }
// The result decides nothing in this walk: name, zone and fights follow it whatever it is.
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_LOOKCAMERA_RTN) { w(value1, value2, result, headId, headFrameId, name, zoneId, fights); }
WALK(STRUCT_NCS_ROLE_CROSSFINAL_CAMERA) { w(value1); }
WALK(STRUCT_NCS_ROLE_CROSSFINAL_CAMERA_RTN) { w(value1, fights); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_PUSH_NOTIFY) { w(kind); if (kind == 1) w(text); }
WALK(CrossFinalGuessInfo) { w(picks, zoneId, roleId); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_REQUEST) { w(value1, page); }

WALK(STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE) {
    // Both pools stand before the result and so arrive even with a failing answer.
    w(value1, page, moneyPool, secondPool, result);
    if (result == 0) {
        w(askedRank, phase);
        // In phases 3 and 4 neither time is sent, and the players follow the phase at once.
        if (phase == 1) w(readySeconds);
        if (phase == 2) w(answerSeconds);
        w(players, editing, guess, pageCount);
    }
}

WALK(STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_REQUEST) { w(guess); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_MY_GUESS_REQUEST) { w(value1, picks); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_MY_GUESS_RESPONSE) { w(value1, result); if (result == 0) w(players, zoneId, roleId); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_REWARD_REQUEST) {}
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_REWARD_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_MODIFY_GUESS_REQUEST) {}
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_MODIFY_GUESS_RESPONSE) { w(result); }
WALK(STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION) { w(value1); }

WALK(STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION_RTN) {
    w(value1, hasChampion);
    if (hasChampion) w(zoneId, name, headId, value2, titleId, worshipTotal, worshipsLeft);
}

#include "protocol/finalladder.ids"
