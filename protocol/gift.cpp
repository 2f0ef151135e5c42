/*
 * Lists the fields of the messages for gift bags, boxes, gift codes, books, pieces and
 * achievements in the order in which they travel. Answers bring back rewards, a bare result or
 * both, and only the one for an achievement box leaves fields out after a failure.
 */
#include "protocol/gift.h"

#include "protocol/Catalogue.h"

WALK(RewardChooseItem) { w(choice, count, kind); }
WALK(STRUCT_NC_ROLE_OPEN_GIFTBAG) { w(itemUuid, choice); }
WALK(STRUCT_NC_ROLE_OEPN_GIFTBAG_MANY) { w(itemUuid, count, choice); }
WALK(STRUCT_NS_ROLE_OEPN_GIFTBAG_MANY) { w(value1); }
WALK(STRUCT_NS_ROLE_OPEN_GIFTBAG_RESPONSE) { w(rewards); }
WALK(STRUCT_NS_ROLE_GIFTBAG_CHONGZHI_ITEMS) { w(rewards); }
WALK(STRUCT_NC_ROLE_OPEN_BOXCHOOSE) { w(itemUuids, count, choices); }
WALK(STRUCT_NS_ROLE_OPEN_BOXCHOOSE) { w(result); }
WALK(STRUCT_NCS_ROLE_OPEN_BOX_REQUEST) { w(kind, count); }
WALK(STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE) { w(kind, count, rewards, money); }
WALK(STRUCT_NC_USE_CODE_GIFT) { w(code); }
// The rewards travel whatever the result is, so a reader has to expect the list after a refused
// code too.
WALK(STRUCT_NS_USE_CODE_GIFT) { w(result, rewards); }
WALK(STRUCT_NCS_USE_BOOK_REQUEST) { w(elite, campaignId, gateIndex, itemId); }
WALK(STRUCT_NCS_USE_BOOK_RESPONSE) { w(result, itemId); }
WALK(STRUCT_NC_ROLE_PIECE_COMPOUND) { w(itemUuid); }
WALK(STRUCT_NS_ROLE_PIECE_COMPOUND) { w(rewards); }
WALK(STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT) { w(achievementId); }
WALK(STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE) { w(achievementId, success); }
WALK(STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT) { w(achievementIds); }
WALK(STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT_RTN) { w(achievementIds, success); }
WALK(STRUCT_NC_TAKE_ACHIEVEMENT_BOX) { w(box); }
// Here the box and its rewards are left out unless result is 0, so the result has to stay first.
WALK(STRUCT_NS_TAKE_ACHIEVEMENT_BOX) { w(result); if (result == 0) w(box, rewards); }
WALK(STRUCT_NCS_ROLE_OFFICER_PROMOTE_REQUEST) {}
WALK(STRUCT_NCS_ROLE_OFFICER_PROMOTE_RESPONSE) { w(success); }

#include "protocol/gift.ids"
