// The envelopes of ingots that friends send each other.
#pragma once

#include "Classes/Core/role/RoleRechargeEvents.h"

inline const STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE& envelopes() { return role<RoleRechargeEvents>().redEnvelope; }
bool isServed(int friendId);    // he has had one from the player
