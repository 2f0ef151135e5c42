// The ways to what is on offer: into the mall, and to an entry of the event hub.
#pragma once

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/names/Building.h"

inline constexpr int staminaInMall = 200, enduranceInMall = 201;    // its rows, for enterPveNeedHp

inline void openMall(MallTab tab) {
    mainScene().enterShangchengLayer();
    mainScene().selectMallTab(int(tab));
}

// By a button that calls the player to recharge. It has done so for today, even if the mall is still closed.
inline void visitMall(MallTab tab) {
    if (!ladderIdle()) return;
    if (buildingOpen(Building::Mall)) openMall(tab);
    role<RoleEvents>().rechargeEntryFlag = false;
}

inline void openHubAt(ActivityChooseCCB_Type entry) {
    if (!functionOpen(Building::Events)) return;
    mainScene().enterActivityLayer();
    broadcast(hubEntryChosen, entry);
}

// Only the list, when the event has ended meanwhile.
inline void openLimitedHubAt(ActivityChooseCCB_Type entry, ActivityType event) {
    mainScene().enterActivityLayer_limit();
    if (activityOpen(event)) broadcast(hubEntryChosen, entry);
}
