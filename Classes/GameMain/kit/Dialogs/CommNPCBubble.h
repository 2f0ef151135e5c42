// What a shopkeeper says: the texts of a row of CommonBubbleTipTableData, one after another, with pauses.
// <include file="UI/CommNPCBubble"/> is 260 x 120, and its tail points to the lower left.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class CommNPCBubble : public Screen<CommNPCBubble> {
public:
    void setBubbleData(int tipId, bool mirrored = false);    // mirrored: the speaker stands to the right

private:
    void loaded() override { wordsX_ = lblWords->getPositionX(); }
    void speak();
    void fallSilent();

    int tipId_ = 0;
    size_t next_ = 0;
    float wordsX_ = 0;
    BIND(Label, lblWords)
    BIND(Sprite, NPCBubbleBg)
};
