// One kind of enemy in the list of a gate: how he looks, how many of them come, and what they withstand. 116 x 150.
//
//     for (const auto& [npcId, count] : counts) addCell<AssociationBattleRole>(*svEnemy).setData(npcId, count);
//     svEnemy->align({.flow = Flow::Across});
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class AssociationBattleRole : public Screen<AssociationBattleRole> {
public:
    void setData(int npcId, int count);

    BIND(Node, PveNewRoleBG)    // a ground, which is hidden unless the screen has none

private:
    BIND(Label, lblName)
    BIND(Sprite, spAvatar)
    BIND(Node, spNormal, spWukang, spFakang, spBoss, spSpecial)
};

// As he walks towards the player; null when nobody has drawn him.
stage::SpriteFrame* getNpcSpriteFrame(int npcId);
