// The lucky boxes: a draw of one or ten for ingots. The first one of a day is free.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "stage/SecondTap.h"
#include "stage/Timeline.h"

// Runs the lucky box page and the dialog that shows what a draw brought. A tap on the page or on
// the dialog's retry button goes through openBoxes, which sends the request. The reply is used
// twice: countDraw lowers the stored free count, and Activity_XSBX::drawn handles errors or opens
// the dialog with the rewards. Both screens work out prices with priceOf, from the event's table
// row. The free count, the title and the reward list live in RoleDrawEvents, written by the
// handlers at the end.
static constexpr int ten = 10;

static int eventId() { return Role::self()->activities.getActivityIdByType(EventType::LimitedBoxes); }

// Takes the prices from the first entry of the event's draws. Only a count of ten gets the tenfold
// price, and any other count gets the single one. Without a row or an entry the price is 0.
static int priceOf(int draws) {
    const ActivityTableData* event = ActivityTableData::getById(eventId());
    if (!event || event->draws.empty()) return 0;
    return draws == ten ? event->draws.front().tenfoldPrice : event->draws.front().price;
}

// Shared by the page and the result dialog, so it goes through the main scene and looks up the
// event id at the moment of sending. Without bag room nothing is sent.
static void openBoxes(int count) {
    if (bagRoom(0))
        mainScene().request(STRUCT_NC_ACTIVITY_XIANSHICHOUJIANG_REQUEST{eventId(), count}, {.wait = true, .once = true});
}

// ================================================================ The page

class Activity_XSBX : public Screen<Activity_XSBX>, public HubPanel {
public:
    // The last argument of the first two rows is handed to choose: yici asks for 1 box and shici
    // for 10.
    static void describe(Spec& s) {
        s.click("yici", &Self::choose, {}, 1)
            .click("shici", &Self::choose, {}, ten)
            .click("Btn_XYB", &Self::askForWins)
            .reply(&Self::drawn)
            .reply(&Self::winsCame);
    }

private:
    void loaded() override;
    void open(ActivityChooseCCB_Type) override { initData(); }
    void redraw() override { initData(); }
    void initData();
    void setFreeState();
    void choose(int count) { openBoxes(count); }
    void askForWins() { request(STRUCT_NC_ACTIVITY_XIANSHICHOUJIANG_LOG{eventId()}, {.wait = true}); }
    void drawn(const STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_RESPONSE&);
    void winsCame(const STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_LOG& r) { mainScene().enterXianShiChouJiangXYB(r); }

    BIND(Label, title, ItemName, lblDate, jinbiNum, lblCost)
    BIND(Node, bencimianfei, chest)
    BIND(Sprite, jinbiTubiao)
    BIND(NewScrollViewV2, giftItems)
};
SCREEN(Activity_XSBX)

static const HubPanels panels{{HubEntry::LimitedBoxes, newPanel<Activity_XSBX>}};

void Activity_XSBX::loaded() {
    constexpr int luckyBox = 754001;
    loopIn(*chest, luckyBox);
}

void Activity_XSBX::initData() {
    const ActivityCommonInfo::Notice run = Role::self()->activities.getActivityInfo(EventType::LimitedBoxes);
    // With the event closed or its row missing, the widgets keep what they showed before.
    if (!run.open || !ActivityTableData::getById(run.activityId)) return;
    const auto& info = role<RoleDrawEvents>().limitLotteryInfo;
    setFreeState();
    // The single price is written even while setFreeState hides it. After the free draw is used,
    // drawn only calls setFreeState, and the label it uncovers must already be right.
    jinbiNum->setString("%d", priceOf(1));
    lblCost->setString("%d", priceOf(ten));
    title->setString(info.title);
    ItemName->setString(info.itemName);
    lblDate->setString(periodTextToTheHour(run));
    const auto fill = [](BagGiftOpenInfoCCB& cell, const RewardItem& reward) { cell.setData(reward, true); };
    fillList<BagGiftOpenInfoCCB>(*giftItems, info.rewards, fill, {.flow = Flow::Across});
}

// The free mark and the price take turns: a count of 1 shows bencimianfei and hides the icon and
// the number, and 0 does the reverse.
void Activity_XSBX::setFreeState() {
    const bool isFree = role<RoleDrawEvents>().limitLotteryFreeState > 0;
    bencimianfei->setVisible(isFree);
    jinbiTubiao->setVisible(!isFree);
    jinbiNum->setVisible(!isFree);
}

void Activity_XSBX::drawn(const STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_RESPONSE& r) {
    constexpr int tooPoor = 2;
    // This result leads to the recharge prompt and not to a message, so it is picked out before
    // the table below.
    if (r.result == tooPoor) return pay({.kind = rechargePrompt});
    if (!passed(r.result, {{1, "ACTIVITY_CLOSED"}, otherwise(nullptr)})) return;
    setFreeState();
    mainScene().enterXianShiChouJiangEffect(r.rewards, r.bonus);
}

// ================================================================ What was in them

class Activity_XSBX_effect : public Screen<Activity_XSBX_effect, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("retrycallback", &Self::again).click("closecallback", &Self::dismiss).timelines("onetime");
    }
    void show(const std::vector<RewardItem>&, int bonus);

private:
    void loaded() override {
        m_bPopAction = false;
        setOperatorState();
    }
    void onClose() override { stage::skipSecondTap(); }    // "Back" lies on the page's "Open one"
    // Repeats the size of the draw on show. The price beside the button was set from the same
    // count_, so the two agree.
    void again() { openBoxes(count_); }

    int count_ = 1;
    Bound<Node> one_{*this, "one"}, ten_{*this, "ten"};
    BIND(Node, single, many, NodeEffect, NodeSpineTitle)
    BIND(Label, retryyuanbao, MoneyNum)
};
SCREEN(Activity_XSBX_effect)

void GameMainScene::enterXianShiChouJiangEffect(const std::vector<RewardItem>& rewards, int bonus) {
    if (auto* s = pop<Activity_XSBX_effect>(2, 1019)) {
        s->show(rewards, bonus);
        s->setVisible(true);
        Sound::playSound("Sound/Chest.ogg");
    }
}

void Activity_XSBX_effect::show(const std::vector<RewardItem>& rewards, int bonus) {
    constexpr int opening = 754002;
    // The number of rewards decides the layout, not what was asked for: exactly 10 gives the big
    // one, anything else the single one.
    count_ = rewards.size() == ten ? ten : 1;
    retryyuanbao->setString("%d", priceOf(count_));
    single->setVisible(count_ == 1);
    many->setVisible(count_ == ten);
    // Both nodes are filled each time, and the one not in use gets an empty list.
    fillNode(*one_, count_ == 1 ? rewards : std::vector<RewardItem>());
    fillNode(*ten_, count_ == ten ? rewards : std::vector<RewardItem>());
    MoneyNum->setString("%d", bonus);
    if (auto* player = stage::timelineOf(this)) player->run("onetime");
    playOnceIn(*NodeEffect, opening);
    playTitleIn(*NodeSpineTitle, "getltem");
}

// ================================================================ What the server says

static void setFreeDraws(int count) {
    // The count and the hub's notification change together here, so both callers keep them in
    // step: 1 turns the notification on, 0 turns it off.
    role<RoleDrawEvents>().limitLotteryFreeState = count;
    Role::self()->setActivityNotification(HubEntry::LimitedBoxes, count > 0);
}
static void infoCame(const STRUCT_NS_ACTIVITY_GET_XIANSHICHOUJIANG_INFO& r) { role<RoleDrawEvents>().limitLotteryInfo = r; }
static void freeDrawsCame(const STRUCT_NS_ACTIVITY_GET_XIANSHICHOUJIANG_FREE_INFO& r) { setFreeDraws(r.free); }

// A single one uses up what is free, without a word of the server.
static void countDraw(const STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_RESPONSE& r) {
    const int free = role<RoleDrawEvents>().limitLotteryFreeState;
    // With one free draw, a successful reply with 1 reward brings the count to 0. A reply with 10
    // rewards or a failed one leaves it at 1, and the test for free > 0 keeps it from going
    // negative.
    if (r.result == 0 && r.rewards.size() == 1 && free > 0) setFreeDraws(free - 1);
}
static const ModelRows stored{infoCame, freeDrawsCame, countDraw};
