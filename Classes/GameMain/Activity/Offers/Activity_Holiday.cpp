// The holiday carnival: packs that are free once, and packs that are sold so often a day or in all.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/Activity/Offers/SalePackCells.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/missionpass.h"

// Lists the packs of the running carnival and lets the player take the free ones and pay for the
// others. leftOf() works out from the player's stored purchases how many are left, and both the
// sorting and the cells use it. Opening, a change of the event or the records, and both replies
// all call show(), which builds the list anew. A tap is handled by the cell, its reply by the page
// around it.
static int leftOf(const ActivityKuangHuanTableData& pack) {
    const JieRiKuangHuanData& state = role<RoleEvents>().activityBlock.carnival;
    return purchasesLeft(pack, state.onceTaken, state.timesTaken);
}

class Activity_HolidayCCB : public Screen<Activity_HolidayCCB, EventPackCell> {
public:
    void setData(const ActivityKuangHuanTableData*);

private:
    void BuyClick() override;
    void tellAbout(int item) override;

    // The id is kept instead of the row, and BuyClick() looks the row up again. It is 0 until
    // setData() has run.
    int pack_ = 0;
};
SCREEN(Activity_HolidayCCB)

class Activity_Holiday : public Screen<Activity_Holiday> {
public:
    static void describe(Spec& s) {
        s.click("backBtnClick", &Self::backBtnClick)
            .reply(&Self::freePackTaken)
            .reply(&Self::packPaid)
            .hear(eventChanged, &Self::show)
            .hear(activityRecordChanged, &Self::show);
    }
    void show();

private:
    void backBtnClick() { mainScene().enterMainPage(); }
    void freePackTaken(const STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT_RTN&);
    // Only draws anew, whereas freePackTaken() also shows the rewards from its reply.
    void packPaid(const STRUCT_NCS_ACTIVITY_KUANGHUAN_RECHARGEGIFT_RTN&) { show(); }

    BIND(Label, lblTime)
    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_Holiday)

void GameMainScene::enterActivityHoliday() {
    if (auto* s = page<Activity_Holiday>()) {
        // The list is filled before the page is uncovered.
        s->show();
        uncover(*s, Page::Carnival);
    }
}

// ---- How it draws itself

void Activity_Holiday::show() {
    // This one notice decides both the packs and the line below them. If the event is closed no
    // pack passes the test, so the list is empty and the label says so.
    const ActivityCommonInfo::Notice run = Role::self()->activities.getOpenActivityInfo(EventType::Carnival);
    std::vector<const ActivityKuangHuanTableData*> packs;
    for (const auto& [id, pack] : ActivityKuangHuanTableData::dataMap)
        if (run.open && pack->activity == run.activityId) packs.push_back(pack);
    // Sorts by a yes or no, and false comes first, so packs that are used up sink to the end.
    // Being stable, it keeps the table order within both groups: packs with 0, 3, 0 and 1 left are
    // shown as 3, 1, 0, 0.
    std::ranges::stable_sort(packs, {}, [](const auto* pack) { return leftOf(*pack) == 0; });
    fillList<Activity_HolidayCCB>(*list, packs, &Activity_HolidayCCB::setData);
    lblTime->setString(run.open ? periodText(run) : textOf("ACTIVITY_CLOSED"));
}

void Activity_HolidayCCB::setData(const ActivityKuangHuanTableData* pack) {
    pack_ = pack->id;
    showPack(*pack, leftOf(*pack));
}

// ---- Taps and replies

void Activity_HolidayCCB::BuyClick() {
    const auto* pack = ActivityKuangHuanTableData::getById(pack_);
    if (!pack) return;
    // Free packs are asked for directly and come back to freePackTaken(). The others go through
    // payment, with the recharge kind and price of their row.
    if (pack->kind == Free) request(STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT{pack_}, {.wait = true, .once = true});
    else doBuy(CHONGZHI_TYPE{pack->recharge}, pack->price);
}

void Activity_HolidayCCB::tellAbout(int item) {
    constexpr int heroPage = 12;
    // The same id is tried as a hero first. Only if there is no such hero does the item window
    // open.
    if (HeroTableData::getById(item)) mainScene().enterFarmousHeroDetail(item, heroPage);
    else mainScene().enterItemInfoSecondPop(item);
}

void Activity_Holiday::freePackTaken(const STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT_RTN& r) {
    mainScene().enterGiftBagPrompt(r.rewards);
    // What is left is read from the player's stored data, not from this reply, so the pack shows
    // as used up only once that data has changed.
    show();
}

// What it holds comes by itself; only the open page draws itself anew.
static void paidElsewhere(const STRUCT_NCS_ACTIVITY_KUANGHUAN_RECHARGEGIFT_RTN&) {}
static const SceneRows unseen{paidElsewhere};
