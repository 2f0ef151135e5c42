/*
 * Lays out the guild war messages, from sign-up and line-up to reports, watched fights, ranks and
 * prestige, by handing their fields to the walker w in order. Records such as one side of a fight
 * or a beast are walked inside the messages that hold them. The answers for an exchange, a report,
 * the details and a watched fight stop early when their result or flag says so, which is why that
 * value is walked before it is tested.
 */
#include "protocol/guildwar.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_FAMILY_WAR_DETAILS_ONE_SIDE) { w(roleId, level, name, headId, power, post); }
WALK(STRUCT_FAMILY_WAR_DETAILS) { w(warType, fightIndex, addScore, redWin, redSide, blackSide); }

WALK(STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_ITEM) {
    // generalsScore comes before beastScore, although beasts are kind 2 and generals kind 3.
    w(guildName, flagWord, name, guildExp, score, vanguardScore, generalsScore, beastScore, commanderScore);
}

WALK(FamilyWarSSCommonData) { w(type, exp); }
WALK(FamilyWarMakeData) { w(roleId, lineupKind, position); }
// flagWord comes before guildName here, the reverse of the report item; both are strings, so a
// swap would still compile.
WALK(CSFamilyWarRankFamilyData) { w(flagWord, guildName, leaderName, guildExp, score); }
WALK(CSFamilyWarRankRoleData) { w(name, guildName, level, headId, prestigeId, score); }
WALK(FamilyWarShengWangExchangeData) { w(id, prestige, rewards); }
WALK(STRUCT_NC_FAMILY_WAR_ASK_MAIN_DATA) {}

WALK(STRUCT_NS_FAMILY_WAR_ASK_MAIN_DATA) {
    // The two calls form one sequence: the second goes on with generalCount right after
    // vanguardCount.
    w(result, value1, guildName, flagWord, value2, rank, score, seasonStart, signUpLeft, leftBeast, rightBeast, vanguardCount);
    w(generalCount, commanderCount, joined, truce, secondTip, reportReady, beastExps, beastsKnown);
}

WALK(STRUCT_NC_FAMILY_WAR_ASK_JOIN) {}
WALK(STRUCT_NS_FAMILY_WAR_ASK_JOIN) { w(result); }
WALK(STRUCT_NC_FAMILY_WAR_ASK_LIST_DATA) { w(lineupKind); }
WALK(STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA) { w(result, lineupKind, places, beasts); }
WALK(STRUCT_NC_FAMILY_WAR_ASK_MAKE_LIST) { w(from, to); }
WALK(STRUCT_NS_FAMILY_WAR_ASK_MAKE_LIST) { w(result, value1); }
WALK(STRUCT_NC_FAMILY_WAR_ASK_LAST_SEASON) {}
WALK(STRUCT_NS_FAMILY_WAR_ASK_LAST_SEASON) { w(champion, members); }
WALK(STRUCT_NC_FAMILY_WAR_ASK_RANK_FAMILIY) {}
WALK(STRUCT_NS_FAMILY_WAR_ASK_RANK_FAMILIY) { w(guilds, ownRank, own); }
WALK(STRUCT_NC_FAMILY_WAR_ASK_RANK_ROLE) {}
WALK(STRUCT_NS_FAMILY_WAR_ASK_RANK_ROLE) { w(members, ownRank, own); }
WALK(STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA) {}
WALK(STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA) { w(prestige, title, offers, exchanged); }
WALK(STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE) { w(id); }
WALK(STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE) { w(id, result); if (result == 0) w(rewards); }
WALK(STRUCT_NC_FAMILY_WAR_AUTO_JOIN) { w(enabled); }
WALK(STRUCT_NS_FAMILY_WAR_AUTO_JOIN) { w(enabled); }
WALK(STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_REQUEST) { w(yesterday); }

WALK(STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_RESPONSE) {
    w(yesterday, result);
    if (result == 0) {
        w(leftItem, rightItem);
        // Only today's report has a start time. With yesterday false, result 0 and startTime -1,
        // warType and secondsLeft follow; with any other startTime the message ends there.
        if (!yesterday) {
            w(startTime);
            if (startTime == -1) w(warType, secondsLeft);
        }
    }
}

WALK(STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_REQUEST) { w(warType); }

WALK(STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_RESPONSE) {
    w(warType, hasData);
    if (hasData) {
        w(leftGuildName, leftFlagWord, leftGuildExp, rightGuildName, rightFlagWord, rightGuildExp, value1, value2, fights);
    }
}

WALK(STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_REQUEST) { w(warType, fightIndex); }
// The test is on a bool, so here 1 goes on and 0 stops, the opposite of the result tests above.
WALK(STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_RESPONSE) { w(warType, fightIndex, success); if (success) w(addScore, fight); }

#include "protocol/guildwar.ids"
