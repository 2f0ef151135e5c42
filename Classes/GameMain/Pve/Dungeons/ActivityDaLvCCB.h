// One difficulty of a daily dungeon: what it drops, and the buttons that fight or sweep it. The player may pick another one.
#pragma once

#include "Classes/GameMain/kit/Payment/CardStrip.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/DungeonRules.h"
#include "Classes/public/StaticData/ActivityTable.h"

class MenuBiaoQianV2;

class ActivityDaLvCCB : public Screen<ActivityDaLvCCB> {
public:
    static void describe(Spec&);
    void setData(const Dungeon&, const DaQianddaoFight&);

    Callback<int> buyChallenge;    // when none is left; gets the type of the dungeon's event

private:
    void loaded() override;
    void showDoubling();
    void showState();
    void setDropInfo();
    void centreDrops(int count);
    bool mayFight();
    void HardLevelChangeBtnClick() { offerLevels(!HardLvPickNode->isVisible()); }
    void offerLevels(bool);    // in the place of the details
    void setLevelShow(int difficulty);
    void TakeButtonClick();
    void WipeButtonClick();
    void goToBuyClick();
    void tellAboutDrop(MenuItem*);

    const Dungeon* dungeon_ = nullptr;
    DaQianddaoFight entry_;
    std::vector<int> shownItems_;
    CardStrip card_{*this};
    BIND(Node, bgNode_1357, bgNode_2467, bgNode_67)
    BoundList<Sprite> xingxing{*this, "xingxing%d", 1, 3};
    BIND(Label, kaiqidengji, saodangKaiqi, EntrustHardLv)
    BIND(Node, HardLvPickNode, details, drops, mark_double)
    BIND(MenuBiaoQianV2, menuList)
    BoundList<Label> lblHardLv{*this, "lblHardLv%d", 1, 6};
    BIND(MenuItem, TakeButton, WipeButton)

    static constexpr int dropCells = 6;
    BoundList<Node> nodeDrop{*this, "nodeDrop", dropCells}, Mark_monthCard{*this, "Mark_monthCard", dropCells};
    BoundList<Sprite> spDropIcon{*this, "spDropIcon", dropCells};
    BoundList<Label> lblDropName{*this, "lblDropName", dropCells}, lblDropNum{*this, "lblDropNum", dropCells};
    BoundList<MenuItem> miDrop{*this, "miDrop", dropCells};
};

// The difficulty's name, copied from the list to pick from.
void copyName(const BoundList<Label>& names, int difficulty, Label& to);
