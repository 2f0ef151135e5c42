/*
 * Sets which fields of the finger-guessing messages are walked, and in what order. No walk here
 * branches: a refused request is answered with the same fields as a granted one, and requests
 * without fields have an empty walk. Lists of games and log entries are built from small records
 * walked by their own rules.
 */
#include "protocol/guessing.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NC_OPENSHENJIANG_UI) {}
WALK(STRUCT_NS_OPENSHENJIANG) { w(value1, value2, value3, value4); }
WALK(STRUCT_NS_ACTIVITY_CAIQUAN_INFO) { w(gamesPlayed, purchases, wins, claimedBoxes); }
WALK(STRUCT_NC_CAIQUAN_GAMESTART) { w(opponentId, hand); }
WALK(STRUCT_NS_CAIQUAN_RESULT) { w(outcome, result); }
WALK(STRUCT_NCS_ACTIVITY_CAIQUAN_GAMEMORE) { w(opponentId, hand, count); }
WALK(CAIQUAN_RESULT) { w(outcome, hand, opponentHand); }
// The list stands in the middle, so opponentId and result are reached only after all the games.
WALK(STRUCT_NCS_ACTIVITY_CAIQUAN_GAMEMORE_RESULT) { w(value1, games, opponentId, result); }
WALK(STRUCT_NC_ACTIVITY_CAIQUAN_BUYTIME) {}
WALK(STRUCT_NS_CAIQUAN_BUYTIMES_RESULT) { w(purchases, value1, value2, result); }
WALK(STRUCT_NC_CAIQUANSHENGJIANG_DUIHUAN) { w(value1, value2); }
WALK(CaiQuanLog) { w(time, winStreak, souls, opponentId); }
WALK(STRUCT_NCS_ACTIVITY_CAIQUAN_LOG) {}
WALK(STRUCT_NS_ACTIVITY_CAIQUAN_LOG) { w(entries); }
WALK(STRUCT_NS_ACTIVITY_CAIQUAN_MTV) { w(value1); }
WALK(STRUCT_ASK_CLIENT_GAME_COUNT) { w(value1); }

#include "protocol/guessing.ids"
