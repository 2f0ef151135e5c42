// Rows for a ranking by flowers. No list has them: the leaderboards draw their own.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/flower.h"

// What both rows show. A tap opens the head menu.
class FlowerRankRow : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec& s) { s.click("click", &FlowerRankRow::click); }

protected:
    void showPlayer(const STRUCT_FLOWER_RANKLIST_ITEM&);
    BIND(Node, selfNode)

private:
    void click();

    STRUCT_FLOWER_RANKLIST_ITEM item_;
    BIND(Sprite, Icon)
    BIND(Label, pvpplayername, pvpplayerlv, FlowerNum, RewardNum)
};

// One of the first three.
class FriendFlowerRankInfo1 : public Screen<FriendFlowerRankInfo1, FlowerRankRow> {
public:
    void setData(const STRUCT_FLOWER_RANKLIST_ITEM&);

private:
    BIND(Node, first, second, third, boxNode, wenzi)
};

class FriendFlowerRankInfo2 : public Screen<FriendFlowerRankInfo2, FlowerRankRow> {
public:
    void setData(const STRUCT_FLOWER_RANKLIST_ITEM&);

private:
    BIND(Label, pvprank)
    BIND(Node, otherNode)
};
