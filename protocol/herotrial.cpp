/*
 * Sets the field order of the hero trial's messages; no walk tests result, so the fight and the
 * rewards are part of an answer even after a refusal.
 */
#include "protocol/herotrial.h"

#include "protocol/Catalogue.h"

WALK(HeroShiLianClientData) { w(value1, lastGate, idleBoxTime); }
WALK(STRUCT_NS_ACTIVITY_HEROSHILIAN_PUSH_DATA) { w(trials); }
WALK(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT) { w(activityId, gate); }
WALK(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT_RTN) { w(result, activityId, gate, fight); }
WALK(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD) { w(activityId); }
WALK(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD_RTN) { w(result, value1, rewards); }

#include "protocol/herotrial.ids"
