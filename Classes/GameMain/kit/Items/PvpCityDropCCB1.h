// A small badge with three faces: how hard an opponent is, how likely a drop, or the frame of a treasure's skill. Layouts embed
// it around its middle: <include file="UI/PvpCityDropCCB1"/>.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class PvpCityDropCCB1 : public Screen<PvpCityDropCCB1> {
public:
    void setDifficultyData(int difficulty);    // 1 to 6; others show none
    void setProbability(float chance);         // what is certain shows none
    void setSkillFrame(int tier);              // 1 to 5; others show none

private:
    void showFace(const Bound<Node>*);

    BIND(Node, difficulty_node, probability_node, skillframe_node)
    BoundList<Node> difficulties_{*this, "difficulty_node%d", 1, 6}, bands_{*this, "probability_node%d", 1, 5};
    Bound<Node> frames_[5]{{*this, "putong_frame"},
                           {*this, "xiyou_frame"},
                           {*this, "zhuoyue_frame"},
                           {*this, "chuanqi_frame"},
                           {*this, "wushuang_frame"}};
};
