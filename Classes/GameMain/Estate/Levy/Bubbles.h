// The bubbles over the farm. A tap takes what one holds; the page shows how it flies.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/friend.h"

// What a farmer has gathered.
class CollectBubble : public Screen<CollectBubble> {
public:
    static void describe(Spec& s) { s.click("CollectBtnClick", &Self::CollectBtnClick); }
    void setCollectBubbleData(int amount, int index);

private:
    void CollectBtnClick();

    int amount = 0, bubbleIndex = 0;
    BIND(Label, lblFamerName)
};

// What a visitor has left. Only one is taken at a time.
class CollectBubble_other : public Screen<CollectBubble_other> {
public:
    static void describe(Spec& s) { s.click("CollectBtnClick", &Self::CollectBtnClick); }
    void setCollectBubbleData(const CSFriendVisitRewardData&, int index);

private:
    void CollectBtnClick();

    CSFriendVisitRewardData left;
    int bubbleIndex = 0;
    BIND(Sprite, IMGdiamond, IMGgold)
    BIND(Label, lblFamerName, lblFriendName)
};
