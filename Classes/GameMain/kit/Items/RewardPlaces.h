// The places of a page in which rewards stand side by side, as a member of it:
//
//     RewardPlaces gifts_{*this, 1, 3, {.holder = "node%d", .icon = "icon%d", .count = "num%d"}};
//     gifts_.show(drops(dropId));
#pragma once

#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"

class RewardPlaces {
public:
    struct Names {    // what a RewardSlot holds; without "%d" all have the same
        const char *holder = nullptr, *icon = nullptr, *count = nullptr, *name = nullptr, *button = nullptr;
    };
    RewardPlaces(ScreenCore& page, int from, int to, const Names&);
    void show(const std::vector<protocol::RewardItem>&, const Slots& = {}) const;

private:
    BoundList<Node> holders_;
    BoundList<Sprite> icons_;
    BoundList<Label> counts_, names_;
    BoundList<MenuItem> buttons_;
};
