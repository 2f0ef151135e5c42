/*
 * Defines the field order of the ladder's records for a walker w. No walk here has a condition, so
 * a record keeps the same sequence of fields whatever its values are, and a failed request still
 * brings its full reply.
 */
#include "protocol/crossladder.h"

#include "protocol/Catalogue.h"

WALK(TianTiZhanBao) { w(serverName, name, headId, level, score, tier); }
WALK(TianTiScoreRankPlayerInfo) { w(zoneId, roleId, serverName, name, level, headId, score, power); }
WALK(STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA) {}

WALK(STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA_RTN) {
    w(value1, showTime, endTime, fights, wins, winFigure, score, boxProgress, boxTaken, log);
}

WALK(STRUCT_NCS_CROSS_TIANTI_BSTART) { w(value1); }
WALK(STRUCT_NCS_CROSS_TIANTI_MATCH) {}
WALK(STRUCT_NCS_CROSS_TIANTI_MATCH_RTN) { w(roleId, enemyId, headId, name, serverName, heroes); }
WALK(STRUCT_NCS_CROSS_TIANTI_CANCEL_MATCH) {}
// match is a complete STRUCT_NCS_CROSS_TIANTI_MATCH_RTN at the end, so a field added to that reply
// also lengthens this one.
WALK(STRUCT_NCS_CROSS_TIANTI_RECOVER) { w(roleId, value1, phase, endTime, forbidden1, forbidden2, picks, otherPicks, match); }
WALK(STRUCT_NCS_CROSS_TIANTI_QUIT) {}
WALK(STRUCT_NCS_CROSS_TIANTI_QUIT_RTN) { w(roleId, score); }
WALK(STRUCT_NCS_CROSS_TIANTI_FORBID_HERO) { w(heroId); }
WALK(STRUCT_NCS_CROSS_TIANTI_FORBID_HERO_RTN) { w(roleId, heroId); }
WALK(STRUCT_NCS_CROSS_TIANTI_CHOOSE_HERO) { w(heroId); }
WALK(STRUCT_NCS_CROSS_TIANTI_CHOOSE_HERO_RTN) { w(roleId, heroId); }
WALK(STRUCT_NCS_CROSS_TIANTI_ADJUST_HERO) { w(roleId, heroIds); }
WALK(STRUCT_NCS_CROSS_TIANTI_FIGHT_RESULT) { w(fight); }
WALK(STRUCT_NCS_CROSS_TIANTI_FIGHTEND_RTN) { w(score, scoreChange); }
WALK(STRUCT_NCS_CROSS_TIANTI_ASK_RANK) {}
WALK(STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN) { w(ownRank, players); }
WALK(STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD) {}
// rewards is visited even when success is false, so reader and writer must not skip it.
WALK(STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD_RTN) { w(success, rewards); }

#include "protocol/crossladder.ids"
