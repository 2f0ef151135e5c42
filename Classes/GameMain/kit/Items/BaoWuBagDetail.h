// A treasure as a row of the replace list, 548 x 120.
#pragma once

#include "Classes/GameMain/kit/Items/ItemCCB.h"

class BaoWuBagDetail : public Screen<BaoWuBagDetail, ItemCCB> {
public:
    enum Mode { ForHero = 1, ForTransfer = 2 };

    static void describe(Spec&);
    void setInfo(Item*) override {}
    void setRootLayer(Node* list) { list_ = list; }
    // `other` is the hero who would wear it, or the treasure whose growth it would take.
    void setBaowuInfo(Item*, int mode, int64_t other);

private:
    void HeroDetail();
    void genghuanClick();
    void xuanzeClick();

    Weak<Node> list_;
    int64_t uuid_ = 0, other_ = 0;
    BIND(MenuItemImage, icon)
    BIND(Label, BaoWuName, LV, LV_strength)
    BIND(Node, forge_img, zhuangbei, genghuanNode, xuanzeNode)
};

void showTreasureOrStone(const Item&, int popLayer);    // what a tap on its icon opens
void showTreasureTransfer(int64_t from, int64_t to);
