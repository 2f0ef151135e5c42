/*
 * Sets the order in which a walker visits the fields of the master and statue messages. Answers
 * with a result bring the new state only when it is 0.
 */
#include "protocol/master.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NSC_ROLE_MASTER_PUSH_DATA) { w(masterId, masters); }
WALK(STRUCT_NCS_ROLE_MASTER_BUY_REQUEST) { w(masterId); }
// On success this visits a whole push message: the master in use and the map of those owned.
WALK(STRUCT_NCS_ROLE_MASTER_BUY_RESPONSE) { w(result); if (result == 0) w(masters); }
WALK(STRUCT_NCS_ROLE_MASTER_CHOOSE_REQUEST) { w(masterId); }
WALK(STRUCT_NCS_ROLE_MASTER_CHOOSE_RESPONSE) { w(result); if (result == 0) w(masters); }
WALK(MasterShenXiangInfo) { w(id, open, exp); }
WALK(MasterShenXiangDBBlob) { w(statues); }
WALK(STRUCT_NS_ROLE_MASTER_SHENXIANG_INFO) { w(statues); }
// The id goes before the result, so even a refusal tells which statue it is about.
WALK(STRUCT_NS_ROLE_MASTER_OPEN_SHENXIANG) { w(id, result); if (result == 0) w(statues); }
WALK(STRUCT_NC_ROLE_MASTER_LEVELUP_SHENXIANG) { w(id, points); }
WALK(STRUCT_NS_ROLE_MASTER_LEVELUP_SHENXIANG) { w(id, result); if (result == 0) w(statues); }
WALK(mastershenxiangaddtion) { w(attribute, value); }
WALK(STRUCT_NC_ROLE_MASTER_GET_TOTAL_SHENXIANG_ADDITION) {}
WALK(STRUCT_NS_ROLE_MASTER_GET_TOTAL_SHENXIANG_ADDITION) { w(additions); }
WALK(STRUCT_NC_ROLE_MASTER_OPEN_SHENXIANG) { w(id); }

#include "protocol/master.ids"
