#include "protocol/exploration.h"

#include "protocol/Catalogue.h"

WALK(ExpoloreData) { w(id, endTime, heroes, stateFlag); }
WALK(STRUCT_NS_ROLE_EXPOLRE_DATA) { w(explorations); }
WALK(STRUCT_NCS_ROLE_EXPOLRE_START) { w(exploreId, heroes); }
WALK(STRUCT_NCS_ROLE_EXPOLRE_START_RTN) { w(result, exploreId, heroes); }
WALK(STRUCT_NCS_ROLE_EXPOLRE_GETGIFT) { w(exploreId, kind); }
WALK(STRUCT_NCS_ROLE_EXPOLRE_GETGIFT_RTN) { w(result, exploreId, firstFlag, promptFlag, rewards); }
WALK(STRUCT_NS_ROLE_GUAJI_DATA_RTN) { w(idleStartTime, idleItems); }
WALK(STRUCT_NCS_ROLE_GUAJI_GETGIFT) {}
WALK(STRUCT_NCS_ROLE_GUAJI_GETGIFT_RTN) { w(rewards); }
WALK(RoleDaobao) { w(raids, grave, value1); }
WALK(STRUCT_NC_ROLE_DAOBAO) { w(grave, jump); }
WALK(STRUCT_NS_ROLE_DAOBAO) { w(state, rewards); }

#include "protocol/exploration.ids"
