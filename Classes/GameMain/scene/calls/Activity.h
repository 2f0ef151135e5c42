// What others may call of the room Activity. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace stage {
class Node;
}

namespace calls {

// ---- Hubs

// ---- Offers
void refreshSuperMonthPage(stage::Node& page);    // that another layout embeds as "UI/Activity_SuperMonth"

// ---- Goals

// ---- SignIn

// ---- Invites

// ---- Boxes

// ---- Exchange

// ---- Draws
int timeHeroDrawPrice();         // in ingots, for each missing ticket
void drawTimeHero(int draws);    // one or ten, without any further check

// ---- Wheels

// ---- Games

}    // namespace calls
