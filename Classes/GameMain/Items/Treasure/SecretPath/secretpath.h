// What the secret path and its pop-ups know together. The last state and the offers stand in RoleRaid.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "Classes/GameMain/widgets/Texts.h"

struct SecretPathMerchant {
    int64_t leaves = 0;            // a second of the server
    bool isClickYunYou = false;    // the player has looked at his offers once
};

int merchantSecondsLeft();    // 0: he has gone
bool merchantHasOffers();

inline constexpr Code anyRefusal = otherwise("EQUIP_LVUP_GOLD_UNKNOWN");
