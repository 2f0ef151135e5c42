// The first three who have hurt a boss most, and the player's own place.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/reward.h"

struct PodiumPlace {
    std::string name, server, damage;
    std::vector<RewardItem> prize;    // its first thing shows: the ranking lists them all
};

// 556 wide.
class BossPodium : public Screen<BossPodium> {
public:
    void showTop(const std::vector<PodiumPlace>&);
    void showOwn(const std::string& rank, const PodiumPlace&);

private:
    BoundList<Node> place{*this, "Node%d", 1, 3}, NullTip{*this, "NullTip_%d", 1, 3};
    BoundList<Label> lblName{*this, "lblName_%d", 1, 3}, lblServer{*this, "lblServer_%d", 1, 3},
        lblHurt{*this, "lblHurt_%d", 1, 3};
    BoundList<Sprite> spDropIcon{*this, "spDropIcon%d", 1, 3};
    BoundList<Label> DropNum{*this, "DropNum_%d", 1, 3};
    BIND(Label, lblRank_me, lblHurt_me, DropNum_me)
    BIND(Node, NodeGift_me)
    BIND(Sprite, spDropIcon_me)
};
