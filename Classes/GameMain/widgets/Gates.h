// Whether the player may do something. Each answers, and tells him why not; the last argument is another text for that, or
// null for none. Buttons ask in an order of their own.
//
//     if (!serverAllows(Module::Tribute) || !functionOpen(Building::Tribute) || !holds(RV_YUANBAO, price)) return;
#pragma once

#include "Classes/public/Kinds.h"

#include <cstdint>

bool serverAllows(ClientModule, const char* key = "GAME_PROTOCOL_FORBIDDEN");    // it can switch features off
bool activityOpen(ActivityType, const char* key = "ACTIVITY_CLOSED");            // an event of this type runs
bool levelFrom(int level, const char* key = "PVP_BUTTON_OPEN_BY_LEVEL");         // the text names the level
bool vipFrom(int vipLevel, const char* key = "TEHUI_NEED_VIP_LEVEL");            // the text names the level
bool bagRoom(int64_t entries, const char* key = "BAG_NEAR_FULL");    // for so many more; 0: it isn't over its limit yet

bool functionOpen(BuildingType);    // days, campaign and level, each with its own text
bool functionOpen(BuildingType, const char* key);
bool buildingOpen(BuildingType);    // the same without the days
bool ladderIdle();                  // nobody leaves while a match is being sought for him

bool holds(ROLE_ATTR_VALUES, int64_t amount);    // who lacks ingots may buy some
bool holds(ROLE_ATTR_VALUES, int64_t amount, const char* key);
bool holdsItems(int itemId, int64_t count, const char* key = nullptr);
