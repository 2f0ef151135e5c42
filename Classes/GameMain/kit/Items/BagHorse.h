// A mount as a row of a list, 548 x 150.
#pragma once

#include "Classes/GameMain/kit/Items/ItemCCB.h"

class Flag;

class BagHorse : public Screen<BagHorse, ItemCCB> {
public:
    // Every value but Plain brings up zbBtn, and only ToRide makes it act.
    enum State { Plain = 0, ToRide = 2 };

    static void describe(Spec&);
    void setInfo(Item*) override;
    void setState(int);
    void setReplaceHeroUUid(int64_t hero) { hero_ = hero; }    // who would ride it
    // Has to come after setInfo, which shows the button again for a mount with ranks.
    void setBtnVisible() { showTransform(false); }

private:
    void showTransform(bool);
    void showExtraAttribute(const Flag&, int rank);
    void icon_handler();
    void sxBtnClick();
    void menuCallbackTransform();
    void zbBtnClick();

    // Uuids instead of pointers, so a tap can find out that the mount or hero is gone.
    int64_t uuid_ = 0, hero_ = 0;
    // Kept for setInfo, which applies it to each mount drawn.
    int state_ = Plain;
    BIND(MenuItemImage, icon)
    BIND(MenuItem, sxBtn, zbBtn, miTransform)
    BIND(Label, horseName, horseLv, attrName, attrValue, expNum, WeaponHeroTips, heroName)
    BIND(Node, zhuangbei, sxLabel, zbLabel, NodeExArrt, lblTransfrom, zbImg, yizhuangbei)
    BIND(Sprite, spPromotion)
};
