// Two pop-ups that only tell: the privileges of a VIP level, and what a gift holds.
#include "Classes/GameMain/Shop/Vip/VIPtequanLable.h"
#include "Classes/GameMain/Shop/Vip/VipBox.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "protocol/reward.h"

SCREEN(VIPtequanLable, "VIPtequanLable", "VIPtequanCCB")

class VIPtequan : public Screen<VIPtequan, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("close", &Self::close); }
    void setLvData(int level);

private:
    void loaded() override { setOperatorState(); }
    void close() { dismiss(); }

    BIND(VIPtequanLable, QuanbuTequan)
    BIND(Sprite, VipLv)
    BIND(Label, VIPMoney)
};
SCREEN(VIPtequan, "VIPtequan", "VipTequan")

class VipGiftYulanCCB : public Screen<VipGiftYulanCCB> {
public:
    void setDropItem(const RewardItem&);

private:
    BIND(Sprite, icon)
    BIND(Label, name, desc, num)
};
SCREEN(VipGiftYulanCCB)

class VipGiftYulan : public Screen<VipGiftYulan, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("close", &Self::close).click("OKClick", &Self::close, "OK"); }
    void setDropItemID(int giftId);

private:
    void loaded() override { setOperatorState(); }
    void close() { dismiss(); }

    BIND(Label, GiftName)
    BIND(NewScrollViewV2, list)
};
SCREEN(VipGiftYulan)

void GameMainScene::enterVipTequan(int vipLevel) {
    // The data goes in while the pop-up is being prepared; it is made visible after that. Without
    // a pop-up there is nothing to fill.
    if (auto* s = pop<VIPtequan>(1, 10)) {
        s->setLvData(vipLevel);
        s->setVisible(true);
    }
}

void GameMainScene::enterVipGiftYulan(int giftId) {
    if (auto* s = pop<VipGiftYulan>(1, 41)) {
        s->setDropItemID(giftId);
        s->setVisible(true);
    }
}

// The title picture depends on the number alone and is set first. The page and the sum need a
// table row: for a level without one they stay as they were.
void VIPtequan::setLvData(int level) {
    VipLv->initWithFile(vipTitlePicture(level));
    const VipTableData* row = VipTableData::getById(level);
    if (!row) return;
    // Shows the page whose index is the level. A level outside 0 to 15 would match no page and
    // hide all sixteen.
    QuanbuTequan->setLv(level);
    VIPMoney->setString(textOf("ALL_VIP_EXP", row->recharge));
}

void VipGiftYulan::setDropItemID(int giftId) {
    // The bag's row gives just the title. The list below is filled from the gift's contents,
    // whether or not that row exists.
    if (const GiftBagTableData* bag = GiftBagTableData::getById(giftId)) GiftName->setString(bag->title);
    // Each reward gets a cell of its own, which setDropItem fills.
    fillList<VipGiftYulanCCB>(*list, mall::contentsOf(giftId), &VipGiftYulanCCB::setDropItem);
}

void VipGiftYulanCCB::setDropItem(const RewardItem& reward) {
    const ItemTableData* item = itemOf(reward);
    // Without an item row the cell keeps what its layout holds, for the list has already made it.
    if (!item) return;
    initItemIconWithID(*icon, item->id);
    name->setString(item->name);
    name->setColor(getItemColorByItemId(item->id, 1));
    desc->setString(item->description);
    // The count is written in full, whatever the kind of reward: 50000 stays 50000.
    num->setString("%d", reward.count);
}
