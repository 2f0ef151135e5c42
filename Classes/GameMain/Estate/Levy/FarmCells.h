// What the screen of the workers is made of.
#pragma once

#include "Classes/GameMain/Estate/Levy/farms.h"
#include "Classes/GameMain/widgets/NodeContainer.h"
#include "Classes/GameMain/widgets/Screen.h"

// One of the player's workers: at home or away.
class DagongFarmer : public Screen<DagongFarmer> {
public:
    void setBusy(bool);

private:
    BIND(Node, busy, idle)
};

// A friend's farm. It shows the time when it was filled.
class CollectDaGongCCB : public Screen<CollectDaGongCCB> {
public:
    static void describe(Spec& s) { s.click("miFarmClick", &Self::miFarmClick).click("miFarmEndClick", &Self::miFarmEndClick); }
    void setData(const Farm&);

private:
    void showWorker(const Farm&);
    void showFind(int itemId, int count);
    void miFarmClick();
    void miFarmEndClick();

    int32_t roleId = 0;
    BIND(MenuItemImage, Icon)
    BIND(Label, PlayerLv, PlayerName, lblPlaceNum, lblNoPlace, lblCountdown, lblyinbi, lblyinbiEnd, dropNum, dropNum_end)
    BIND(Sprite, dropIcon, dropIcon_end)
    BIND(Node, placeNode, NodeFarm, silverNode, NodeFarmEnd, NodeTitle)
};

// An entry of the log: what a worker has brought home, or what a friend's worker has left here.
class CollectDaGongLogCCB : public Screen<CollectDaGongLogCCB> {
public:
    void setData(const protocol::WorkLogProtocol&);

private:
    BIND(Label, FriendName1, FriendName2, time1, time2, giftName1, giftName2, interval1, yinbi1)
    BIND(Node, dagong, dizu)
    BIND(NodeContainer, NodeLabelBack, NodeLabelGift, NodeLabelCome)
};
