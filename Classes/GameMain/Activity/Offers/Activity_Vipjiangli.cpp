// The two daily gifts of the player's VIP level: one is free, and one costs ingots.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/HubEntry.h"
#include "protocol/mall.h"

// Shows the two daily gifts of the current VIP level and sends the request for either. redraw
// looks up the level's row in VipTableData, and lets each Gift draw itself from its drop and its
// taken flag in the activity record. Each Gift keeps the items it drew, and itemClick reads them
// when a slot is tapped. Both requests use one message, with 0 for the free gift and 1 for the
// paid one; the paid one first passes through pay if it has a price.
constexpr ConsumeTipsType buyVipPack = 32;
static const ConsumeKinds questions{{.kind = buyVipPack, .group = "OfferQuestions.vipmeiri"}};

static int vipLevel() { return Role::self()->GetRoleValue(RV_VIP); }

class Activity_Vipjiangli : public Screen<Activity_Vipjiangli>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("chakanVtequan", &Self::chakanVtequan)
            .click("lingqu_Click", &Self::takeFree, "lingquBtn")
            .click("BuyClick", &Self::BuyClick, "Buy")
            .clickEach("Gift_%dClick", 1, slots, &Self::itemClick<&Self::free>)
            .clickEach("Item_%dClick", 1, slots, &Self::itemClick<&Self::paid>);
    }

private:
    // Sets the number of places per gift, and with it the node names, which run from 1 to 4.
    static constexpr int slots = 4;

    // The nodes of one gift, filled by position: the initialisers of free and paid must keep the
    // order of these fields.
    struct Gift {
        Bound<MenuItem> button;
        Bound<Node> caption, takenMark;
        BoundList<Node> holders, buttons;
        BoundList<Label> counts;
        // Empty until the first show, so an early tap on a slot finds nothing to open.
        std::vector<RewardItem> things = {};

        void show(int drop, bool taken);
    };

    void open(ActivityChooseCCB_Type) override { redraw(); }
    void redraw() override;
    void takeFree();
    void BuyClick();
    void buy(bool);
    void chakanVtequan() { mainScene().enterVipTequan(vipLevel()); }
    // The gift is a template argument, so one body serves both rows of buttons. Slots count from
    // 1: with two things in the gift, slot 2 opens things[1] and slot 3 does nothing.
    template<Gift Activity_Vipjiangli::* gift> void itemClick(int slot) {
        const std::vector<RewardItem>& things = (this->*gift).things;
        if (slot <= std::ssize(things)) mainScene().enterItemInfo(itemShownFor(things[size_t(slot - 1)]), 1, 1);
    }

    Gift free{{*this, "lingquBtn"},         {*this, "lingqu"},
              {*this, "yilingqu"},          {*this, "Gift_%d_S", 1, slots},
              {*this, "Gift_%d", 1, slots}, {*this, "Giftnum_%d", 1, slots}};
    Gift paid{{*this, "Buy"},
              {*this, "goumai"},
              {*this, "yigoumai"},
              {*this, "Item_%d_S", 1, slots},
              {*this, "Item_%d", 1, slots},
              {*this, "itemnum_%d", 1, slots}};
    BIND(Label, vipdengji, tejia)
};
SCREEN(Activity_Vipjiangli)

static const HubPanels panels{{HubEntry::VipDayGift, newPanel<Activity_Vipjiangli>}};

void Activity_Vipjiangli::Gift::show(int drop, bool taken) {
    button->setEnabled(!taken);
    button->setVisible(!taken);
    caption->setVisible(!taken);
    takenMark->setVisible(taken);
    things = drops(drop, slots);
    for (int i = 0; i < slots; ++i) {
        // A gift may hold fewer things than there are places; the rest get a null thing, item 0,
        // and are hidden.
        const RewardItem* thing = i < std::ssize(things) ? &things[size_t(i)] : nullptr;
        const int item = thing ? itemShownFor(*thing) : 0;
        counts[i]->setVisible(thing);
        counts[i]->setString("%d", thing ? thing->count : 0);
        holders[i]->setVisible(item != 0);
        buttons[i]->setVisible(item != 0);
        // show runs on every redraw, so the old icon has to go or the icons would pile up. It is
        // cleared before the test for item 0, so that a place that has become empty loses its icon
        // too.
        holders[i]->removeAllChildren();
        if (item == 0) continue;
        Sprite* icon = Sprite::create();
        initItemIconWithID(*icon, item);
        icon->setPosition(holders[i]->getContentSize().width / 2, holders[i]->getContentSize().height / 2);
        holders[i]->addChild(icon);
    }
}

void Activity_Vipjiangli::redraw() {
    const ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    // A level without a row gives drop 0 to both gifts and leaves the price label as it was.
    const VipTableData* vip = VipTableData::getById(vipLevel());
    vipdengji->setString(textOf("ACTIVITY_TEXT_VTEQUAN", vipLevel()));
    free.show(vip ? vip->freeWelfareDrop : 0, info.vipFreeGiftTaken);
    paid.show(vip ? vip->welfareDrop : 0, info.vipPaidGiftBought);
    if (vip) tejia->setString("%d", vip->welfarePrice);
}

void Activity_Vipjiangli::takeFree() {
    if (bagRoom(0)) request(STRUCT_NC_ROLE_VIP_DAY_GIFT_GET{0}, {.wait = true, .once = true});
}

void Activity_Vipjiangli::BuyClick() {
    // A bag without room and a level without a row both end here, before any question about
    // ingots.
    const VipTableData* vip = bagRoom(0) ? VipTableData::getById(vipLevel()) : nullptr;
    if (!vip) return;
    // A price of 0 skips the question and sends the request directly.
    if (vip->welfarePrice != 0) pay({.kind = buyVipPack, .amount = vip->welfarePrice}, {this, &Self::buy});
    else buy(false);
}

// The bool is there for the callback of pay and is not read; both ways send the same request.
void Activity_Vipjiangli::buy(bool) { request(STRUCT_NC_ROLE_VIP_DAY_GIFT_GET{1}, {.wait = true, .once = true}); }
