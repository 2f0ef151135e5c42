#include "protocol/divination.h"

#include "protocol/Catalogue.h"

WALK(BuGuaItem) { w(itemId, count); }
WALK(STRUCT_ACTIVITY_RECEIVE_BUGUA_DATE) {}
WALK(STRUCT_NS_ACTIVITY_BUGUA_STATE) { w(hasState, dealCount, recharged, tierStates); }
WALK(STRUCT_NS_ACTIVITY_BUGUA_RECEIVE) { w(tierId); }
WALK(STRUCT_NCS_ACTIVITY_BUGUA_STATE) { w(result, tierStates); }
WALK(STRUCT_NCS_ACTIVITY_BUGUA_OLD_DATA) {}

WALK(STRUCT_NCS_ACTIVITY_BUGUA_OLD_DATA_RES) {
    w(stored, heroId, dealt, turnedOver, value1);
    if (stored) w(openCost, cardItems, cardStates);
}

WALK(STRUCT_NCS_ACTIVITY_BUGUA_CHOOSEHERO) { w(heroId); }
WALK(STRUCT_NCS_ACTIVITY_BUGUA_CHOOSEHERO_RES) { w(heroId, dealt); }
WALK(STRUCT_NCS_ACTIVITY_BUGUA_HERO) {}
WALK(STRUCT_NCS_ACTIVITY_BUGUA_HERO_RES) { w(value1); }
WALK(STRUCT_NCS_ACTIVITY_BUGUA_HERO_ID) { w(heroId); }
WALK(STRUCT_NCS_ACTIVITY_BUGUA_HERO_INFO) { w(result, dealCount, turnedOver, dealt, heroId, openCost, cardStates, cardItems); }
WALK(STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT) {}
WALK(STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT_RES) { w(result); }
WALK(STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD) { w(position, heroId); }
WALK(STRUCT_NC_ACTIVITY_BUGUA_OPENCARD_ALL) { w(heroId); }

WALK(STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES) {
    w(result);
    if (result != 0) w(position, heroId, openCost, doubled, cardItems, cardStates);
}

WALK(BuguaItemLog) { w(time, heroId, itemId, count); }
WALK(STRUCT_NCS_ACTIVITY_BUGUA_LOG) {}
WALK(STRUCT_NCS_ACTIVITY_BUGUA_LOG_RES) { w(entries); }

#include "protocol/divination.ids"
