// A difficulty of a dungeon of old, to pick from six. No screen holds it.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class MenuBiaoQianV2;

class ActivityDaLvCCB1 : public Screen<ActivityDaLvCCB1> {
public:
    static void describe(Spec& s) {
        s.click("HardLevelChangeBtnClick", &Self::HardLevelChangeBtnClick, "HardLevelChangeBtn")
            .clickEach("hardLv%dClick", 1, 6, &Self::choose);
    }
    // Type 1 shows the first pair of names, 2 the other.
    void setShowType(int type, int difficulty, const Callback<int>& picked);

private:
    void loaded() override { HardLvPickNode->setVisible(false); }
    void HardLevelChangeBtnClick() { HardLvPickNode->setVisible(!HardLvPickNode->isVisible()); }
    void choose(int difficulty);

    Callback<int> picked_;
    BIND(Label, EntrustHardLv)
    BIND(Node, EntrustName_1357, EntrustName_2467, EntrustPic_1357, EntrustPic_2467, HardLvPickNode)
    BIND(stage::Layer, hardSelectLayer)
    BIND(MenuBiaoQianV2, menuList)
    BoundList<Label> lblHardLv{*this, "lblHardLv%d", 1, 6};
};
