// Sky gifts: each is earned by recharging during the event, or bought for ingots, once.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "protocol/skygift.h"

#include <numeric>

static const ActivityTableData* skyEvent() {
    // Null when the table has no row for the event; giftWithId and claimed both allow for that.
    return ActivityTableData::getById(Role::self()->activities.getActivityIdByType(EventType::SkyGift));
}

// All zero when there is none.
static ChongZhiHuiKuiStruct giftWithId(int id) {
    if (const ActivityTableData* event = skyEvent())
        for (const ChongZhiHuiKuiStruct& gift : event->rebates)
            if (gift.id == id) return gift;
    return {};
}

static RewardItem contentOf(const ChongZhiHuiKuiStruct& gift) {
    // A gift is shown as one thing, so just the first of its drops counts. An empty drop gives a
    // blank reward.
    const std::vector<RewardItem> things = drops(gift.drop, 1);
    return things.empty() ? RewardItem{} : things.front();
}

static bool isTaken(int id) { return role<RoleDrawEvents>().skyGiftsTaken.contains(id); }
// The request goes out from the main scene, not from a cell, so it doesn't depend on a cell that
// the list may replace.
static void claim(int id) { mainScene().request(ACTIVITY_RECEIVE_SKYGIFT{id}, {.once = true}); }

// The cell that asked may have been drawn anew by the time of the answer.
constexpr ConsumeTipsType buySkyGift = 62;
// The id of the gift travels in the question's data: goumaiBtnU puts it in, and the confirmed
// question hands it to claim.
static const ConsumeKinds questions{
    {.kind = buySkyGift, .group = "OfferQuestions.skyGift", .ok = [](const Pay& question) { claim(int(question.data.number)); }}};

// ================================================================ One gift

class TianGiftCCB : public Screen<TianGiftCCB> {
public:
    static void describe(Spec& s) {
        s.click("iconBtn", &Self::iconBtn, "icon").click("goumaiBtnU", &Self::goumaiBtnU, "goumaiBtn");
    }
    void setItem(int giftId);

private:
    void iconBtn();
    void goumaiBtnU();

    // Only the id is kept; each click looks the gift up again in the table.
    int id_ = 0;
    BIND(Node, RMB, goumai, lingqu1, lingquButton, yigoumai, jinbi)
    BIND(MenuItem, goumaiBtn)
    BIND(MenuItemImage, icon)
    BIND(Label, name, num, neednum, gold)
};
SCREEN(TianGiftCCB)

void TianGiftCCB::setItem(int giftId) {
    // The id is stored within the call, before the early return below, so the clicks refer to this
    // gift even when its item can't be drawn.
    const ChongZhiHuiKuiStruct gift = giftWithId(id_ = giftId);
    const RewardItem content = contentOf(gift);
    const ItemTableData* item = ItemTableData::getById(itemShownFor(content));
    if (!item) return;
    name->setString(item->name);
    name->setColor(getItemColorByQuality(item->quality));
    num->setString("%d", content.count);
    dressButtonAsItem(*icon, item->id);

    const bool open = !isTaken(giftId);
    // What is still to be recharged; a gift for ingots has no such need and counts as 0. With a
    // cost of 500, 320 recharged leaves 180 and a disabled button, while 700 gives -200 and an
    // enabled one.
    const int64_t missing = gift.forIngots ? 0 : int64_t(gift.cost) - role<RoleDrawEvents>().skyGiftRecharged;
    goumaiBtn->setVisible(open);
    goumaiBtn->setEnabled(missing <= 0);
    // From here four cases are told apart by two questions, whether the gift is taken and whether
    // it costs ingots. An open one shows its price or lingquButton, a taken one yigoumai or
    // lingqu1. RMB joins in only while some recharge is missing.
    goumai->setVisible(open && gift.forIngots);
    jinbi->setVisible(open && gift.forIngots);
    gold->setString("%d", gift.cost);
    lingquButton->setVisible(open && !gift.forIngots);
    RMB->setVisible(open && missing > 0);
    neednum->setString(textOf("SKYGIFT_CHONGZHI", missing));
    yigoumai->setVisible(!open && gift.forIngots);
    lingqu1->setVisible(!open && !gift.forIngots);
}

void TianGiftCCB::iconBtn() {
    // An id of 0 means there is no item to tell about, so the click does nothing.
    if (const int item = itemShownFor(contentOf(giftWithId(id_)))) mainScene().enterItemInfo(item, 1, 1);
}

void TianGiftCCB::goumaiBtnU() {
    const ChongZhiHuiKuiStruct gift = giftWithId(id_);
    // The checks run before anything is asked or sent: first that the gift is still open, then
    // room in the bag. A gift earned by recharging is then claimed at once; one for ingots needs
    // enough of them and a confirmed question. The missing recharge isn't tested here, because
    // setItem has disabled the button in that case.
    if (isTaken(id_)) return toast("BUGUA_RECEIVE_OVER");
    if (!bagRoom(1)) return;
    if (!gift.forIngots) claim(id_);
    else if (holds(RV_YUANBAO, gift.cost, "PVP_TOWER_NO_YUANBAO")) pay({.kind = buySkyGift, .amount = gift.cost, .data = id_});
}

// ================================================================ All of them

class TianGiftPanel : public Screen<TianGiftPanel>, public HubPanel {
public:
    // Every change of the state or of a claim fills the whole list again, so the cells need no
    // listening of their own.
    static void describe(Spec& s) { s.hear(skyGiftsChanged, &Self::setItem); }

private:
    void open(ActivityChooseCCB_Type) override { setItem(); }

    void setItem() {
        const int event = role<RoleEvents>().skyGiftActivityId;
        Time->setString(periodText(Role::self()->activities.getActivityInfoById(event)));
        const ActivityTableData* row = ActivityTableData::getById(event);
        std::vector<int> ids(row ? row->rebates.size() : 0);
        // The gifts are numbered, not read: three rebates give 1, 2 and 3. Their ids in the table
        // must therefore run from 1 without a gap. Each cell finds its gift through skyEvent, so
        // that has to lead to the same event as this row. Without a row the list is empty.
        std::iota(ids.begin(), ids.end(), 1);
        fillList<TianGiftCCB>(*GiftView, ids, &TianGiftCCB::setItem, {.flow = Flow::Grid, .columns = 3, .columnGap = 10});
    }

    BIND(NewScrollViewV2, GiftView)
    BIND(Label, Time)
};
SCREEN(TianGiftPanel)

static const HubPanels panels{{HubEntry::SkyGift, newPanel<TianGiftPanel>}};

// ================================================================ What the server says

static void stateCame(const ACTIVITY_SKYGIFT_LOGIN& r) {
    // Both figures are replaced together, as the cells judge a gift by the two of them.
    role<RoleDrawEvents>().skyGiftRecharged = r.rechargeTotal;
    role<RoleDrawEvents>().skyGiftsTaken = r.taken;
}

// The dot is worked out while the gift still counts as not taken; the hub corrects it.
static void claimed(const ACTIVITY_RECEIVE_SKYGIFT_RESULT& r, const ACTIVITY_RECEIVE_SKYGIFT& asked) {
    const ActivityTableData* event = skyEvent();
    // A refused claim, or an event that has no row, leaves the dot and the taken gifts as they
    // were.
    if (r.result != 0 || !event) return;
    // Which gift it was is read from the request, which is handed over along with its answer.
    const ChongZhiHuiKuiStruct gift = giftWithId(asked.giftId);
    bool someLeft = false;
    for (int id = 1; id <= std::ssize(event->rebates); ++id) someLeft = someLeft || !isTaken(id);
    Role::self()->setActivityNotification(HubEntry::SkyGift,
                                          someLeft && !gift.forIngots && role<RoleDrawEvents>().skyGiftRecharged >= gift.cost);
    role<RoleDrawEvents>().skyGiftsTaken = r.taken;
}
static const ModelRows stored{stateCame, claimed};

static void showState(const ACTIVITY_SKYGIFT_LOGIN&) { broadcast(skyGiftsChanged); }

static void showClaim(const ACTIVITY_RECEIVE_SKYGIFT_RESULT& r, const ACTIVITY_RECEIVE_SKYGIFT& asked) {
    if (r.result != 0) return toast("GUBI_EXCHANGE");
    const RewardItem content = contentOf(giftWithId(asked.giftId));
    // The reward is shown only if it has an item, but the broadcast below follows in either case,
    // so that the list marks the gift as taken.
    if (const int item = itemShownFor(content)) mainScene().enterRewardItemInfo(item, content.count);
    broadcast(skyGiftsChanged);
}
static const SceneRows shown{showState, showClaim};
