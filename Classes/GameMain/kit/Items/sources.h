// The places at which an item is found: whether one is open to the player, and the way there.
#pragma once

struct ItemSource {
    enum Kind { Gate = 1, EliteGate = 2, NoPlace = 99 };    // of PropsGetTableData; sources.cpp has all

    int kind = Gate;
    int target = 0, secondTarget = 0;    // of gates: the campaign, and the gate from 1
    bool anyGate = false;                // the newest one will do
};

// Values of RoleScreens::returnTarget.
enum WayBack { ToRecruitment = 4, ToHeroGrowth, ToBag, ToPieces, ToChampionship = 20, ToPeak };

bool isOpen(const ItemSource&);
void goTo(const ItemSource&);    // and "main page" leads back once to the screen that asked for the item's sources

struct EliteAttempts {
    int left, allowed;
};
EliteAttempts eliteAttemptsAt(const ItemSource&);
