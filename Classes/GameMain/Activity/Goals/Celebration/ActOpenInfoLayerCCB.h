// The gifts of one day of the celebration: a free one, one for each of three payments in their turn, and three at a discount.
// It stands in the page of the day, which reads the replies.
#pragma once

#include "Classes/GameMain/kit/Items/RewardPlaces.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/reward.h"

class ActOpenInfoLayerCCB : public Screen<ActOpenInfoLayerCCB> {
public:
    static void describe(Spec&);
    void show(int day);

private:
    void showFreeGift();
    void showTier();
    void showOffers();
    void getButtonClick();
    void rechargeButtonClick();
    void buy(int number);

    static constexpr int slots = 4;
    int day_ = 1;
    RewardPlaces free{
        *this, 1, slots, {.holder = "nodeDrop_login", .icon = "spDropIcon", .count = "lblDropNum", .button = "miDrop_login"}};
    RewardPlaces paid{
        *this,
        1,
        slots,
        {.holder = "nodeDrop_recharge", .icon = "spDropIcon_r", .count = "lblDropNum_r", .button = "miDrop_recharge"}};
    static constexpr RewardPlaces::Names boxes[] = {
        {.holder = "nodeDrop_box1_%d", .icon = "spDropIcon_box1_%d", .count = "lblDropNum_box1_%d", .button = "miDrop_box1_%d"},
        {.holder = "nodeDrop_box2_%d", .icon = "spDropIcon_box2_%d", .count = "lblDropNum_box2_%d", .button = "miDrop_box2_%d"},
        {.holder = "nodeDrop_box3_%d", .icon = "spDropIcon_box3_%d", .count = "lblDropNum_box3_%d", .button = "miDrop_box3_%d"},
    };
    RewardPlaces offers[3]{{*this, 1, slots, boxes[0]}, {*this, 1, slots, boxes[1]}, {*this, 1, slots, boxes[2]}};
    BIND(Node, NodeBtn1, NodeGot_login, NodeOut_login, NodeBtn2, NodeGot, Node_6, Node_30, Node_98)
    BIND(Label, lblPrice_mid)
    BoundList<Label> PriceOld{*this, "PriceOld%d", 1, 3}, PriceNew{*this, "PriceNew%d", 1, 3};
    BoundList<Node> NodeBtn3_{*this, "NodeBtn3_%d", 1, 3}, NodeBoxGot{*this, "NodeBoxGot%d", 1, 3};
};
