/*
 * Passes the fields of the hero handbook and hero comment messages to the walker w in a fixed
 * order and without conditions. One comment is a record of its own, walked both as an element of a
 * hero's list and in the answer to a new comment.
 */
#include "protocol/handbook.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NCS_ROLE_HEROTUJIAN_DATA) { w(lovePoints); }
WALK(STRUCT_NCS_ROLE_HEROTUJIAN_OPEN) { w(heroId); }
WALK(STRUCT_NCS_ROLE_HEROTUJIAN_OPEN_RTN) { w(heroId, result, rewards); }
WALK(STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM) { w(heroId, itemId, count); }
// result comes before heroId here, while the answer to opening has heroId first; both are int32_t,
// so a swap would compile unnoticed.
WALK(STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM_RTN) { w(result, heroId, lovePoints); }
WALK(STRUCT_NCS_ROLE_HEROTUJIAN_GETGIFT_RTN) { w(heroId, titleStage, rewards); }
WALK(STRUCT_NSC_HERO_COMMENT_ONE) { w(commentUuid, likes, name, text, time, liked); }
WALK(STRUCT_NCS_HERO_COMMENT_HERO) { w(heroId); }
WALK(STRUCT_NSC_HERO_COMMENT_INFO) { w(heroId, commentCount, likes, ownComments, liked, comments); }
WALK(STRUCT_NCS_HERO_COMMENT_NEW) { w(heroId, text); }
WALK(STRUCT_NSC_HERO_COMMENT_NEW) { w(value1, comment); }
WALK(STRUCT_NCS_HERO_COMMENT_ZAN_HERO) { w(heroId); }
WALK(STRUCT_NSC_HERO_COMMENT_RTN_CODE) { w(value1, result); }
WALK(STRUCT_NCS_HERO_COMMENT_ZAN_COMMENT) { w(heroId, commentUuid); }
WALK(STRUCT_NSC_HERO_COMMENT_ZAN_COMMENT) { w(heroId, commentUuid, result); }
WALK(STRUCT_NS_HERO_COMMENT_DELETE) { w(heroId, commentUuid); }

#include "protocol/handbook.ids"
