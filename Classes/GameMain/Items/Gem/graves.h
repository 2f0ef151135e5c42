// Graves that are raided for jewels. The panel stands on the page of jewels.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/exploration.h"

struct DaobaoTableData;

// How often he has raided today, and the grave at which he is.
struct GraveRaids : RoleDaobao {
    bool isDeeper = false;    // the last raid has led on
};

class JewelDaobaoItem : public Screen<JewelDaobaoItem> {
public:
    static void describe(Spec& s) { s.file("JewelStealGraveCCB").click("junpInHandler", &Self::askToJump, "jumpIn"); }
    void setData(const DaobaoTableData&, bool highlighted);

private:
    void loaded() override { highLightSprite->setOpacity(0); }
    void askToJump();
    void jump();

    int grave_ = 0, price_ = 0;
    bool highlighted_ = false;
    BIND(Label, name, jinbiNum, yuanbaoNum)
    BIND(Node, ingots)
    BIND(MenuItem, jumpIn)
    BIND(Sprite, normalSprite, highLightSprite)
};

class JewelDaobao : public Screen<JewelDaobao> {
public:
    static void describe(Spec&);
    void refresh();

private:
    void raided(const STRUCT_NS_ROLE_DAOBAO&);
    bool mayRaid() const;
    void raid();
    void raidOn();
    void startSeries();

    bool series_ = false;    // one raid after the other, until something ends it
    BoundList<JewelDaobaoItem> grave_{*this, "item%d", 1, 6};
    BIND(Label, PlayerJinBi, PlayerYuanBao, TotalStealTimes, FreeStealTimes)
};
