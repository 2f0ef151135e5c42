// The thanks to players who were away: their history, told in a comic, above a gift and on a card.
#pragma once

#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/GameMain/widgets/Screen.h"

inline STRUCT_NS_ACTIVITY_OPEN_OLDPLAYERBACK_UI& history() { return role<RoleLoginEvents>().returnPlayerUi; }
void showGratitudeGift();    // in the hub

// What the three have in common. The gift shows only days and title, the comic writes its days in one number.
class History {
public:
    enum Parts : uint8_t { Digits = 1, Deeds = 2 };
    History(ScreenCore&, int parts);
    void fill();

private:
    void showTitle();

    Bound<Label> hundreds_, tens_, units_;
    Bound<Label> power_, campaign_, hero_, rank_;
    Bound<Node> elite_, legend_, highest_;
};
