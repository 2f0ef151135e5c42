// Three corners of the chapter map, which lead to other features and tell what waits there.
#pragma once

#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"

// How long the idle reward has been gathering, and what it yields.
class IdleCorner : public Screen<IdleCorner> {
public:
    static void describe(Spec&);
    void showIdleData(bool withWeekCard);

private:
    void loaded() override;
    void refresh() { showIdleData(false); }
    void updateIdleTime();
    void OnBoxBtnClick();

    Gauge ring_;
    BIND(Node, dile_node, idleBox_tips, idlefull_img, boxspine_node, closedBox)
    BIND(Sprite, slider)
    BIND(Label, timeleft_txt)
    BoundList<Label> rate{*this, "item%d_txt", 1, 3};
};

// The way to the next divine artifact; with all of them, their growth.
class ArtifactCorner : public Screen<ArtifactCorner> {
public:
    static void describe(Spec&);
    void initShenQi();

private:
    void loaded() override { bar_ = gauge(*GodEquipBar, Grow::Right); }
    void GodEquipBtnClick();
    void GodEquipFULLBtnClick();

    Gauge bar_;
    BIND(Node, NodeGodEquip, NodeGodEquipFULL, GodEquipIcon)
    BIND(Sprite, GodEquipBar, artifactPicture)
    BIND(Label, lblGodEquipBar)
};

// Exploration.
class FindCorner : public Screen<FindCorner> {
public:
    static void describe(Spec& s) { s.click("FindBtnClick", &Self::FindBtnClick, "FindBtn"); }
    void refresh();

private:
    void loaded() override;
    void FindBtnClick();

    BIND(Node, NodeFind, FindBubble_can, FindBubble_gift)
    BIND(Sprite, findSign)
};
