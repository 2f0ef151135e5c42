// The two gifts that a VIP level offers each day: one is free, one is cheap.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/Shop/Mall/MallPane.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/StaticData/VipTables.h"
#include "protocol/mall.h"

// Both buttons only send a request. The page changes when activityRecordChanged is heard, which
// runs open again and draws everything from the role's data.
class MallWelfare : public Screen<MallWelfare, MallPane> {
public:
    static void describe(Spec& s) {
        s.click("gift1_btnClick", &Self::takeFreeGift, "gift1_btn")
            .click("gift2_btnClick", &Self::buyGift, "gift2_btn")
            .hear(activityRecordChanged, &Self::open);
    }
    void open() override;

private:
    void showGifts(const VipTableData&);
    void takeFreeGift() { ask(0); }
    void buyGift();
    void ask(int gift);

    BIND(Sprite, PicVIPLv1, PlayerVip1, title1_img, title2_img)
    BIND(Label, money_txt, viplv_txt, pricebefore2_txt, pricenow2_txt)
    BIND(Node, NodeVipNoTop, gift1_btn, got_img1, gift2_btn, got_img2)
    BoundList<CommItemCCB> freeItems{*this, "item1_%d", 1, 4}, paidItems{*this, "item2_%d", 1, 4};
};
SCREEN(MallWelfare)

static const VipTableData* ownRow() { return VipTableData::getById(Role::self()->GetRoleValue(RV_VIP)); }

void MallWelfare::open() {
    const VipTableData* row = ownRow();
    // Without a row for the player's level the gifts keep what they last showed and the hint about
    // the next level is hidden, but the marks below are still brought up to date.
    if (row) showGifts(*row);
    // At level 3 this finds row 4 and the label reads "VIP4"; at the last level it finds nothing.
    const VipTableData* next = row ? VipTableData::getById(row->id + 1) : nullptr;
    NodeVipNoTop->setVisible(next);
    if (next) {
        money_txt->setString("%d", Role::self()->getNeedRMBToNextVipLevel());
        viplv_txt->setString("VIP%d", next->id);
    }
    // The same flag drives a gift's button and its mark, so exactly one of the two is visible.
    const ROLE_ACTIVITY_INFO& today = role<RoleEvents>().activityBlock;
    gift1_btn->setVisible(!today.vipFreeGiftTaken);
    got_img1->setVisible(today.vipFreeGiftTaken);
    gift2_btn->setVisible(!today.vipPaidGiftBought);
    got_img2->setVisible(today.vipPaidGiftBought);
}

void MallWelfare::showGifts(const VipTableData& row) {
    PicVIPLv1->initWithFile(row.levelPicture);
    // The list holds pointers to the bound members, hence the double dereference; all three
    // sprites get the same picture.
    for (const auto* title : {&PlayerVip1, &title1_img, &title2_img}) (*title)->initWithFile(row.titlePicture);
    pricenow2_txt->setString("%d", row.welfarePrice);
    pricebefore2_txt->setString("%d", row.welfareFullPrice);
    showInCells(freeItems, drops(row.freeWelfareDrop));
    showInCells(paidItems, drops(row.welfareDrop));
}

void MallWelfare::buyGift() {
    // The row is fetched at the tap, so the price tested is that of the level the player has now.
    if (const VipTableData* row = ownRow(); row && holds(RV_YUANBAO, row->welfarePrice)) ask(1);
}

// 0 asks for the free gift and 1 for the paid one. The request carries no price, and nothing is
// marked as taken here.
void MallWelfare::ask(int gift) {
    request(STRUCT_NC_ROLE_VIP_DAY_GIFT_GET{gift}, {.wait = true, .once = true, .log = "SendData NCS_ROLE_VIP_DAY_GIFT Error!"});
}
