// The gifts of one day of the celebration: a free one, one for each of three payments in their turn, and three at a discount.
// It stands in the page of the day, which reads the replies.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/reward.h"

class ActOpenInfoLayerCCB : public Screen<ActOpenInfoLayerCCB> {
public:
    static void describe(Spec&);
    void show(int day);

private:
    struct Things {
        BoundList<Node> node;
        BoundList<Sprite> icon;
        BoundList<Label> count;
        BoundList<MenuItem> button;
        void show(const std::vector<RewardItem>&) const;
    };
    void showFreeGift();
    void showTier();
    void showOffers();
    void getButtonClick();
    void rechargeButtonClick();
    void buy(int number);

    static constexpr int slots = 4;
    int day_ = 1;
    Things free{{*this, "nodeDrop_login", slots},
                {*this, "spDropIcon", slots},
                {*this, "lblDropNum", slots},
                {*this, "miDrop_login", slots}};
    Things paid{{*this, "nodeDrop_recharge", slots},
                {*this, "spDropIcon_r", slots},
                {*this, "lblDropNum_r", slots},
                {*this, "miDrop_recharge", slots}};
    Things box1{{*this, "nodeDrop_box1_%d", 1, slots},
                {*this, "spDropIcon_box1_%d", 1, slots},
                {*this, "lblDropNum_box1_%d", 1, slots},
                {*this, "miDrop_box1_%d", 1, slots}};
    Things box2{{*this, "nodeDrop_box2_%d", 1, slots},
                {*this, "spDropIcon_box2_%d", 1, slots},
                {*this, "lblDropNum_box2_%d", 1, slots},
                {*this, "miDrop_box2_%d", 1, slots}};
    Things box3{{*this, "nodeDrop_box3_%d", 1, slots},
                {*this, "spDropIcon_box3_%d", 1, slots},
                {*this, "lblDropNum_box3_%d", 1, slots},
                {*this, "miDrop_box3_%d", 1, slots}};
    BIND(Node, NodeBtn1, NodeGot_login, NodeOut_login, NodeBtn2, NodeGot, Node_6, Node_30, Node_98)
    BIND(Label, lblPrice_mid)
    BoundList<Label> PriceOld{*this, "PriceOld%d", 1, 3}, PriceNew{*this, "PriceNew%d", 1, 3};
    BoundList<Node> NodeBtn3_{*this, "NodeBtn3_%d", 1, 3}, NodeBoxGot{*this, "NodeBoxGot%d", 1, 3};
};
