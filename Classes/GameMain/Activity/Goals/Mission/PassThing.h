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

// What a level pays for nothing: one thing, or two that share its place.
struct FreeThings {
    Bound<Node> place;
    PassThing first, second;

    void show(const std::vector<RewardItem>& things) const {
        const bool two = things.size() > 1;
        first.show(things, 0);
        second.show(things, 1);
        first.holder->setPositionX(two ? -second.holder->getPositionX() : 0);
        const float scale = two ? 0.68f : 1;
        place->setScale(scale);
        for (const PassThing* thing : {&first, &second}) thing->count->setScale(1 / scale);    // it stays legible
    }
};

inline void tellAbout(const std::vector<RewardItem>& things, int place) {
    if (place < std::ssize(things)) mainScene().enterItemInfoSecondPop(itemShownFor(things[size_t(place)]));
}
