/*
 * Gives the walk order for the recharge packs and for the rewards earned by days of recharging.
 */
#include "protocol/rechargegifts.h"

#include "protocol/Catalogue.h"

WALK(sCZLiBao) { w(tier, bought, claimed, itemId); }
WALK(STRUCT_NS_ACTIVITY_CHONGZHILIBAO_DATA) { w(packs); }
// The packs follow only a result of 0; after any other result the receiver gets no new list.
WALK(STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_CHONGZHI_RESULT) { w(result); if (result == 0) w(packs); }
WALK(STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_GETLIBAO) { w(tier); }
WALK(STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_GETLIBAO_RESULT) { w(result); if (result == 0) w(packs); }
WALK(STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_SEND_DATA) { w(days, boxTaken, recharged, taken, rechargeSum, rewards); }
WALK(STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_SEND_BOXDATA) { w(boxes); }
WALK(STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKE) { w(result); }
WALK(STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOX) { w(box); }
WALK(STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOXRESULT) { w(result, box, rewards); }
WALK(STRUCT_NCS_ACTIVITY_RECHANGEDAYS_GETGIFT) { w(days); }
// Starts with value1, where the box answer starts with result.
WALK(STRUCT_NCS_ACTIVITY_RECHANGEDAYS_GETGIFT_RTN) { w(value1, rewards); }

#include "protocol/rechargegifts.ids"
