// The mall's page of a VIP level: how far the next one is, what it allows, and its two boxes.
#pragma once

#include "Classes/GameMain/Shop/Mall/MallPane.h"
#include "Classes/GameMain/Shop/Vip/VIPtequanLable.h"
#include "Classes/GameMain/Shop/Vip/VipBox.h"
#include "Classes/GameMain/widgets/Displays.h"

struct MallTableData;

class MallVip : public Screen<MallVip, MallPane> {
public:
    static void describe(Spec&);
    void open() override;         // at the player's own level
    void showLevel(int level);    // nothing for one that the table lacks

private:
    void loaded() override;
    void showProgress();
    void showList();
    void showBoxes();
    const MallTableData* box(size_t place) const;
    void turn(int by) { showLevel(level_ + by); }
    void explain(int number);
    void freeBoxClick();
    void BuyBoxBtnClick();
    void rechargeBtnClick();

    int level_ = 0;
    Gauge progress_;
    Ref<VIPtequanLable> privileges_;
    VipBox contents_{*this};
    BIND(Sprite, PicVIPLv, PlayerVip, Bar, VipGiftTitle_des, VipGiftTitle_box)
    BIND(Label, lblprogress, lblMoney, nextLv, PackPrice_old, PackPrice2)
    BIND(Node, NodeBar, NodeTop, NodeVIPBox, markGot2, freeBox, freeBox_effect)
    BIND(MenuItem, BuyBoxBtn, lowerLevel, higherLevel)
    BIND(ScrollView, QuanbuTequan)
    BIND(NewScrollViewV2, VIPLvList)
};
