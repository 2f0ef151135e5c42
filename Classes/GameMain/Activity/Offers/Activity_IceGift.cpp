// The ice gift: bought for money, it gives something at once, and more when its countdown is over.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/Activity/GiftPreview.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/names/EventId.h"
#include "Classes/public/names/HubEntry.h"

// Sells a gift of two parts: one can be taken once it is paid, the other when a countdown has run
// out. The server's message lies in the role's data, reached through gift(), next to the moment
// when the second part is ready. One group of handlers writes there, another updates the page if
// the hub shows it, and the page itself only reads. open() sets the dates, words and previews,
// while showState() sets whatever depends on the purchase, the claims and the clock, and can be
// called again at will.
static STRUCT_NC_ACTIVITY_SUMMER_LCY& gift() { return role<RoleGameEvents>().iceGiftInfo; }
static int readyTime() { return role<RoleGameEvents>().iceGiftReadyTime; }
static const IceGiftTableData* words() { return IceGiftTableData::getById(1); }

class Activity_IceGift : public Screen<Activity_IceGift>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("RechargeBtn", &Self::RechargeBtn, "Recharge")
            .click("BuyBtn", &Self::BuyBtn, "buy")
            .click("helpClick", &Self::helpClick)
            .click("IconHandler", &Self::IconHandler, "SaleGift");
    }
    void showState();

private:
    // The arrows are checked ten times a second, as they depend on where the list has been
    // scrolled to.
    void loaded() override { every(0.1f, &Self::showArrows); }
    void open(ActivityChooseCCB_Type) override;
    void showWords();
    void showArrows();
    void RechargeBtn();
    void BuyBtn();
    void helpClick() { mainScene().openIceHelp(); }
    void IconHandler();

    BIND(Label, Activity_GiftDetail, Activity_GiftSlogon, Activity_GiftTitle, GiftName_1, GiftName_2, money, RMB, payText)
    BIND(Label, BeginBuyTime, EndBuyTime, BeginRewardTime, EndRewardTime, time)
    BIND(MenuItemImage, SaleGift)
    BIND(MenuItem, Recharge, buy)
    BIND(Node, RechargeBuy, Get, Reward_Sale, mianfeilingqu, Reward_Gift, daojishi, spLeft, spRight)
    BIND(NewScrollViewV2, giftItems)
};
SCREEN(Activity_IceGift)
static const HubPanels panels{{HubEntry::IceGift, newPanel<Activity_IceGift>, iceGiftCame.id}};

// Once the moment has passed this stays at 0 instead of going negative. Ready at 1000, it gives 60
// at 940 and 0 at 1010.
static int secondsLeft() { return int(std::clamp<int64_t>(readyTime() - TimeOffSetManager::getServerUTCSecond(), 0, INT_MAX)); }

void Activity_IceGift::open(ActivityChooseCCB_Type) {
    const auto date = [](int time) { return dateText(textOf("ACTIVITY_ICEGIFT_TIME"), time, DateFrom::Month); };
    BeginBuyTime->setString(date(gift().buyBegin));
    EndBuyTime->setString(date(gift().buyEnd));
    BeginRewardTime->setString(date(gift().rewardBegin));
    EndRewardTime->setString(date(gift().rewardEnd));
    showWords();
    showGiftPreviews(*giftItems, drops(gift().dropId));
    showState();
}

void Activity_IceGift::showWords() {
    const IceGiftTableData* row = words();
    // Without its row the page keeps the texts of the layout; dates, previews and state are set
    // all the same.
    if (!row) return;
    GiftName_1->setString(row->names[0]);
    GiftName_2->setString(row->names[1]);
    Activity_GiftSlogon->setString(row->slogan);
    Activity_GiftTitle->setString(row->title);
    Activity_GiftDetail->setString(row->detail);
    money->setString(row->money);
    RMB->setString(row->currency);
    const ItemTableData* item = ItemTableData::getById(row->itemId);
    // The texts are already set by now, so a missing item costs nothing but the icon.
    if (!item) return;
    // Both images are made from the same icon, so the button looks no different while it is
    // pressed.
    SaleGift->setNormalImage(Sprite::create(item->icon));
    SaleGift->setSelectedImage(Sprite::create(item->icon));
}

void Activity_IceGift::showState() {
    // The sale counts as taken only together with a purchase, while the gift is judged by its own
    // flag. Bought but nothing taken gives: RechargeBuy hidden, Get shown, Reward_Sale hidden, and
    // both buttons enabled.
    const bool bought = gift().bought >= 1, saleTaken = bought && gift().saleClaimed >= 1, giftTaken = gift().giftClaimed >= 1;
    RechargeBuy->setVisible(!bought);
    Get->setVisible(bought && !saleTaken);
    Reward_Sale->setVisible(saleTaken);
    // One button first buys and then takes, so it stays enabled until the sale has been taken. Its
    // text follows in the next line.
    Recharge->setEnabled(!saleTaken);
    payText->setString(textOf(bought ? "OFFER_TAKE" : "OFFER_BUY"));
    Reward_Gift->setVisible(giftTaken);
    mianfeilingqu->setVisible(!giftTaken);
    // Stays enabled during the countdown too, because BuyBtn() then says how long it will take.
    buy->setEnabled(!giftTaken);
    const bool waits = bought && secondsLeft() > 0;
    daojishi->setVisible(waits);
    time->setVisible(waits);
    // Calls this method again at the end. secondsLeft() is 0 by then, so the clock disappears and
    // no new countdown starts.
    if (waits) countdown(*time, readyTime(), clockText, {this, &Self::showState});
}

void Activity_IceGift::showArrows() {
    // The offset is 0 at the left end and turns negative as the list moves on. With a view of 300
    // and a content of 500 the right end is at -200: at 0 only the right arrow shows, at -200 only
    // the left, in between both. Content that fits into the view shows no arrow at offset 0.
    const float x = giftItems->getContentOffset().x, width = giftItems->getNodeContainer()->getContentSize().width;
    const bool filled = giftItems->getItemCount() > 0;
    spLeft->setVisible(filled && x < 0);
    spRight->setVisible(filled && x > giftItems->getViewSize().width - width);
}

// ---- What each tap does

void Activity_IceGift::RechargeBtn() {
    // Kind and price are fixed here, while showWords() takes the price on the page from the table,
    // so the two have to be changed together.
    constexpr CHONGZHI_TYPE kind{15};
    constexpr int price = 40;
    if (gift().bought < 1) doBuy(kind, price);
    else mainScene().getRewardFirst();
}

void Activity_IceGift::BuyBtn() {
    // Read once, so that the test and the three numbers belong to the same second. 3725 seconds
    // are shown as 1, 2 and 5.
    const int rest = secondsLeft();
    if (gift().bought < 1) toast("ACTIVITY_ICEGIFT_BUYTIPS");
    else if (rest < 1) mainScene().getRewardSecond();
    else toast("ACTIVITY_ICEGIFT_LEFTTIMES", rest / 3600, rest % 3600 / 60, rest % 60);
}

void Activity_IceGift::IconHandler() {
    if (words()) mainScene().enterItemInfo(words()->itemId, 1, 1);
}

class Activity_IceGiftHelp : public Help<Activity_IceGiftHelp> {};
SCREEN(Activity_IceGiftHelp)

void GameMainScene::openIceHelp() { showLocked<Activity_IceGiftHelp>(1, 107); }

// ================================================================ What the server says

constexpr int saleTaken = 1, giftTaken = 2;

static void giftCame(const STRUCT_NC_ACTIVITY_SUMMER_LCY& r) {
    gift() = r;
    // The message says how many seconds are left, which is true only at its arrival. Stored as a
    // moment, it stays right however late the page is opened: 60 seconds at 1000 become 1060. The
    // sum is capped so that it fits into an int.
    role<RoleGameEvents>().iceGiftReadyTime =
        int(std::min<int64_t>(TimeOffSetManager::getServerUTCSecond() + r.secondsLeft, INT_MAX));
}
static void boughtCame(const STRUCT_ACTIVITY_SUMMERLCY_PAY_RESULT& r) {
    // A result of 0 or less does not undo a purchase that is already stored.
    if (r.bought > 0) gift().bought = r.bought;
}
static void taken(const STRUCT_NC_ACTIVITY_SUMMERLCY_RECEIVE& r) {
    // The result says which of the two parts was handed out. Other values change neither flag.
    if (r.result == saleTaken) gift().saleClaimed = 1;
    if (r.result == giftTaken) gift().giftClaimed = 1;
}
static void ready(const STRUCT_LCY_REWARD_READY&) {
    const ActivityTableData* row = ActivityTableData::getById(EventId::IceGift);
    // The notification is set only if the event has a row and the level test passes.
    if (row && levelFrom(row->level, nullptr)) Role::self()->setActivityNotification(HubEntry::IceGift, true);
}
static void begun(const STRUCT_LCY_SUMMLCY_BEGIN&) {}    // the notice of the event says it, too
static const ModelRows stored{giftCame, boughtCame, taken, ready};

static void redraw() {
    if (auto* s = shownInHub<Activity_IceGift>()) s->showState();
}
// redraw() would not be enough here, since a new message can change the dates and the drop, which
// only open() writes.
static void showGift(const STRUCT_NC_ACTIVITY_SUMMER_LCY&) { broadcast(iceGiftCame); }
static void showBought(const STRUCT_ACTIVITY_SUMMERLCY_PAY_RESULT&) {
    // Done whatever the result says, so that a failed payment does not leave the player waiting.
    mainScene().hideWaittingLayer();
    redraw();
}
static void showTaken(const STRUCT_NC_ACTIVITY_SUMMERLCY_RECEIVE& r) {
    // The second part is looked up by the drop in gift(), the first by the one in the reply. A
    // result below 1 shows no gift but still redraws.
    if (r.result >= 1) mainScene().enterGiftBagPrompt(drops(r.result == giftTaken ? gift().dropId : r.dropId));
    redraw();
}
static const SceneRows shown{showGift, showBought, showTaken, begun};
