// The gift for being online so long.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/ItemTables.h"

// Offers a gift that becomes due at a certain server time. show() dresses the page with the first
// reward of the drop, and timeUpdate() puts it into one of three states: waiting, due or taken.
// The end of the countdown and a change of the stored data both lead back to timeUpdate(). A claim
// sends the request and closes the page, so the rewards are shown by a handler outside the class.
static bool isTaken() { return role<RoleShops>().onlineVip.taken; }
static bool isDue() { return TimeOffSetManager::getServerUTCSecond() >= onlineGiftTime(); }

class Act_freeVIP : public Screen<Act_freeVIP, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("BtnGetClick", &Self::BtnGetClick, "BtnGet")
            .click("closeBtnClick", &Self::dismiss)
            .click("ItemPic1Click", &Self::ItemPic1Click, "ItemPic")
            .hear(onlineVipChanged, &Self::timeUpdate);
    }

    void show() {
        const std::vector<RewardItem> gift = drops(CMakeConfigInt::GetValueToInt("online_vip_dropId"), 1);
        // The test for an empty drop has to come before front() is read. Without a reward or an
        // item row the button stays undressed and itemId_ stays 0.
        if (const ItemTableData* item = gift.empty() ? nullptr : ItemTableData::getById(itemShownFor(gift.front()))) {
            dressButtonAsItem(*ItemPic, itemId_ = item->id);
            ItemNum->setString("%d", gift.front().count);
            ItemName->setString(item->name);
        }
        timeUpdate();
    }

private:
    void timeUpdate() {
        // Taken switches off button, tip and clock. Before the due time only the clock shows,
        // afterwards only the button and its tip.
        const bool waits = !isTaken() && !isDue();
        BtnGet->setEnabled(!isTaken() && isDue());
        Tip->setVisible(!isTaken() && isDue());
        lblTime->setVisible(waits);
        // At its end timeUpdate() runs again, finds the gift due and swaps the clock for the
        // button.
        if (waits) countdown(*lblTime, onlineGiftTime(), minutesText, {this, &Self::timeUpdate});
    }

    void BtnGetClick() {
        // The state is tested anew at the tap. The page closes only if request() returns true,
        // otherwise it stays for another try.
        if (isTaken()) toast("BUGUA_RECEIVE_OVER");
        else if (!isDue()) toast("ONLINE_TIME_NO");
        else if (mainScene().request(STRUCT_NCS_ROLE_ONLINEVIP_GETGIFT{}, {.wait = true, .once = true})) dismiss();
    }

    void ItemPic1Click() {
        // Without an item from show() the id is still 0 and there is nothing to open.
        if (itemId_ >= 1) mainScene().enterItemInfo(itemId_, 1, 0);
    }

    int itemId_ = 0;
    BIND(MenuItemImage, ItemPic)
    BIND(Label, ItemNum, ItemName, lblTime)
    BIND(MenuItem, BtnGet)
    BIND(Node, Tip)
};
SCREEN(Act_freeVIP)

static void gotGift(const STRUCT_NCS_ROLE_ONLINEVIP_GETGIFT_RTN& r) {
    // A result other than 0 is passed over without a message.
    if (r.result == 0) mainScene().enterGiftBagPrompt(r.rewards);
}
static const SceneRows shown{gotGift};

void GameMainScene::enterAct_freeVIP() {
    if (auto* s = showLocked<Act_freeVIP>(1)) s->show();
}
