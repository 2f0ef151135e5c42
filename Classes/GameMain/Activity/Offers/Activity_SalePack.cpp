// Special offers that renew by day, week and month, and the free box of each day.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Activity/Offers/SalePackCells.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/RingOfLight.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/Page.h"
#include "base/UserDefaults.h"
#include "base/Whole.h"
#include "stage/Timeline.h"

// Shows the sale packs of one period at a time, with the day's free box and the clocks of the week
// and the month. Server messages fill the model first: offersCame sorts pack ids into
// role<RoleShops>().salePackLists by period, and stateCame replaces the state. Then showState
// broadcasts specialOffersChanged, which brings the page to refresh. A tap on a tab goes through
// choose, which sets period_ and redraws everything from the same model. Replies to a purchase or
// to the box open the gift prompt and redraw only their own part.
class Activity_SalePack : public Screen<Activity_SalePack> {
public:
    static void describe(Spec& s) {
        s.click("DayClick", &Self::choose, "Day", SalePeriod::Day)
            .click("WeekClick", &Self::choose, "Week", SalePeriod::Week)
            .click("MonthClick", &Self::choose, "Month", SalePeriod::Month)
            .click("FreeDailyPackClick", &Self::FreeDailyPackClick, "FreeDailyPack")
            .click("backBtnClick", &Self::backBtnClick)
            .reply(&Self::packTaken)
            .reply(&Self::boxTaken)
            .hear(specialOffersChanged, &Self::refresh)
            .timelines("freeBox", "Default Timeline");
    }
    void initSalePackLayer();
    void setVisible(bool) override;

private:
    void loaded() override;
    void refresh();
    void refreshList();
    void setFreeDayBox(bool available);
    void onUpdateTime();

    void choose(int period);
    void FreeDailyPackClick();
    void backBtnClick() { mainScene().enterMainPage(); }

    void packTaken(const STRUCT_NCS_ROLE_TEHUIGIFT_GETGIFT_RTN&);
    void boxTaken(const STRUCT_NCS_ROLE_TEHUI_DAYFREEGIFT_RTN&);

    // Must stay within Day to Month, because offersOf uses it minus 1 as an index.
    int period_ = SalePeriod::Day;
    bool opened_ = false;
    BIND(MenuBiaoQian, tabs)
    BIND(Node, TipTabDay, TipTabWeek, TipTabMonth, NodeDay, NodeWeek, NodeMonth)
    BIND(Node, TipFreeDailyPack, NodeSpineUnget, NodeGotFreeDailyPack)
    BIND(Label, CD_Week, CD_Month)
    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_SalePack)

static const TeHuiGiftData& state() { return role<RoleShops>().salePacks.state; }

// ---- How it opens and closes

void GameMainScene::enterSalePackClickLayer() {
    if (auto* s = page<Activity_SalePack>()) {
        setCurrentLayerState(Page::SalePacks);
        s->setVisible(true);
        s->initSalePackLayer();
        runEnterActionByBlackLayer();
    }
}

void Activity_SalePack::loaded() {
    addRingOfLight(*NodeSpineUnget);
    every(1, &Self::onUpdateTime);
}

void Activity_SalePack::initSalePackLayer() {
    // Marks a real opening, so that the next setVisible(false) records the levels. Each opening
    // also selects the tab at index 0 again, whichever one was chosen last.
    opened_ = true;
    tabs->defaultSelect(0, true);
}

// What the player could see is no longer new.
void Activity_SalePack::setVisible(bool on) {
    Screen::setVisible(on);
    // When the page is shown, the test stops at the first half and leaves opened_ alone. When it
    // is hidden, exchange clears the flag, so hiding a page that was not opened, or hiding it
    // twice, writes nothing.
    if (on || !std::exchange(opened_, false)) return;
    // The values are read on leaving, so a level gained while the page was open is recorded as
    // well.
    userDefaults().setInt(Role::getSalePackVipLevel(), Role::self()->GetRoleValue(RV_VIP));
    userDefaults().setInt(Role::getSalePackPlayerLevel(), Role::self()->GetRoleValue(RV_LEVEL));
}

// ---- How it draws itself

// What can still be bought stands first, the cheapest at the top.
static std::vector<const ActivityTeHuiGiftTableData*> offersOf(int period) {
    std::vector<const ActivityTeHuiGiftTableData*> offers;
    // The lists are indexed by period - 1, the same shift that offersCame uses to fill them. An id
    // without a table row is skipped.
    for (const int id : role<RoleShops>().salePackLists[period - 1])
        if (const auto* offer = ActivityTeHuiGiftTableData::getById(id); offer && isSalePackListed(*offer))
            offers.push_back(offer);
    // False sorts before true, so sold out packs sink to the end whatever they cost: (false, 30,
    // 7), (false, 60, 2), (true, 6, 1). The id settles equal prices, which keeps the order the
    // same from one redraw to the next.
    std::ranges::sort(offers, {},
                      [](const auto* offer) { return std::tuple(purchasesLeft(*offer) == 0, offer->price, offer->id); });
    return offers;
}

void Activity_SalePack::refresh() {
    // The chosen tab shows its heading and no dot; the dot is left for the other two, when their
    // period has something to point out.
    const auto showTab = [&](int period, Node& heading, Node& dot) {
        heading.setVisible(period == period_);
        dot.setVisible(period != period_ && Role::self()->getRedPointByType(period));
    };
    showTab(SalePeriod::Day, *NodeDay, *TipTabDay);
    showTab(SalePeriod::Week, *NodeWeek, *TipTabWeek);
    showTab(SalePeriod::Month, *NodeMonth, *TipTabMonth);
    setFreeDayBox(!state().boxTaken);
    refreshList();
    // Sets the clocks at once; otherwise they would wait up to a second for the timer that loaded
    // starts.
    onUpdateTime();
}

void Activity_SalePack::refreshList() {
    fillList<Activity_SalePackCCB1>(*list, offersOf(period_), &Activity_SalePackCCB1::setData);
}

void Activity_SalePack::setFreeDayBox(bool available) {
    // Without a timeline only the animation is left out; the three nodes below still switch.
    if (auto* timelines = stage::timelineOf(this)) timelines->run(available ? "freeBox" : "Default Timeline");
    TipFreeDailyPack->setVisible(available);
    NodeSpineUnget->setVisible(available);
    NodeGotFreeDailyPack->setVisible(!available);
}

void Activity_SalePack::onUpdateTime() {
    // Counts from the server's second, not the device's: an end of 5000 at server second 4000
    // leaves 1000 seconds.
    const auto until = [](int end) { return clockText(toInt(double(end - TimeOffSetManager::getServerUTCSecond()))); };
    CD_Week->setString(until(state().weekEnd));
    CD_Month->setString(until(state().monthEnd));
}

// ---- Taps and replies

void Activity_SalePack::choose(int period) {
    // Has to be set before refresh, which reads it for the headings, the dots and the list.
    period_ = period;
    refresh();
}

void Activity_SalePack::FreeDailyPackClick() {
    // Once the box is taken, a tap only shows the contents of the configured drop and sends
    // nothing.
    if (state().boxTaken) mainScene().enterShowDropId(CMakeConfigInt::GetValueToInt("teHuiGift_dayFreeGift"));
    else request(STRUCT_NCS_ROLE_TEHUI_DAYFREEGIFT{}, {.wait = true, .once = true});
}

void Activity_SalePack::packTaken(const STRUCT_NCS_ROLE_TEHUIGIFT_GETGIFT_RTN& r) {
    if (r.result == 0) mainScene().enterGiftBagPrompt(r.rewards);
    // Runs on a refused purchase too, and sorts anew, so a pack that has just sold out moves down.
    refreshList();
}

void Activity_SalePack::boxTaken(const STRUCT_NCS_ROLE_TEHUI_DAYFREEGIFT_RTN& r) {
    if (r.result == 0) mainScene().enterGiftBagPrompt(r.rewards);
    setFreeDayBox(false);
}

// ---- What the server says at any time

static void offersCame(const STRUCT_NCS_ROLE_TEHUI_STATICDATA_RTN& r) {
    auto& lists = role<RoleShops>().salePackLists;
    // Each message brings the whole set; without clearing, a second one would list its packs
    // twice.
    for (std::vector<int>& ids : lists) ids.clear();
    // Packs with no table row or with a period outside Day to Month are dropped, since the period
    // becomes an index into the lists.
    for (const TeHuiGiftStaticTableData& pack : r.packs)
        if (const auto* row = ActivityTeHuiGiftTableData::getById(pack.id);
            row && row->period >= SalePeriod::Day && row->period <= SalePeriod::Month)
            lists[row->period - 1].push_back(pack.id);
}
static void stateCame(const STRUCT_NCS_ROLE_TEHUI_DATA_RTN& r) { role<RoleShops>().salePacks = r; }
static void showState(const STRUCT_NCS_ROLE_TEHUI_DATA_RTN&) { broadcast(specialOffersChanged); }

// offersCame only stores. An open page draws the new ids at its next refresh, for example when the
// state message comes.
static const ModelRows stored{offersCame, stateCame};
static void paid(const STRUCT_NCS_ROLE_TEHUI_RECHARGE_GIFT&) { mainScene().hideWaittingLayer(); }    // packs sell elsewhere, too
static const SceneRows shown{showState, paid};
