// One of the four boxes on a beast's track. <include file="UI/AssociationBeastRewardBox"/> is 100 x 100.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

enum class RewardBoxState { Locked, Claimable, Taken };

class AssociationBeastRewardBox : public Screen<AssociationBeastRewardBox> {
public:
    static void describe(Spec& s) { s.click("LV1Btn", &Self::open); }
    void setState(int beastType, int index, RewardBoxState);    // both count from 0

private:
    void loaded() override;
    void open();

    int number_ = 0;
    RewardBoxState state_ = RewardBoxState::Locked;
    BIND(Node, chiyan, chaofeng, qiongqi, Icon03, NodeEffect)
};
