// What others may call of the room Activity. Each is defined beside its feature, as `calls::name`.
#pragma once

#include "Classes/Core/role/HubMarks.h"

namespace stage {
class Node;
}

namespace calls {

// ---- Hubs: see kit/HubPanels.h
bool isHubUp();
HubMark strongestHubMark(bool limited);
bool hubShows(int entry);    // under its header, perhaps still without a panel
stage::Node* hubPanel();     // null: there is none
void showHubPanel(int entry, stage::Node& panel);
void reopenHubEntry();                                          // its steps run again, and make a new panel
void showHubList();                                             // a panel may call this inside its own handler
void setHeroTrialButton(stage::Node& button, int eventType);    // the city has one for each trial

// ---- Offers
void refreshSuperMonthPage(stage::Node& page);    // that another layout embeds as "UI/Activity_SuperMonth"

// ---- Boxes
void refreshBoxPage(stage::Node& page);    // that another layout embeds as "UI/Activity_kaixiangzi"

// ---- Draws
int timeHeroDrawPrice();         // in ingots, for each missing ticket
void drawTimeHero(int draws);    // one or ten, without any further check

}    // namespace calls
