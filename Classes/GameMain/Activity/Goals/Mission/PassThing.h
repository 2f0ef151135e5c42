// One reward of the pass: its row and the page's preview show it alike.
#pragma once

#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"

struct PassThing {
    Bound<Node> holder;
    Bound<Sprite> icon;
    Bound<Label> count;

    void show(const std::vector<RewardItem>& things, size_t place) const {
        const int item = place < things.size() ? itemShownFor(things[place]) : 0;
        holder->setVisible(item != 0);
        if (item == 0) return;
        initItemIconWithID(*icon, item);
        count->setString("%d", things[place].count);
    }
};

inline void tellAbout(const std::vector<RewardItem>& things, int place) {
    if (place < std::ssize(things)) mainScene().enterItemInfoSecondPop(itemShownFor(things[size_t(place)]));
}
