// The welcome for players who come back: a daily gift, more experience, what is new, gifts for recharging and for being active.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/Activity/GiftPreview.h"
#include "Classes/GameMain/Activity/ways.h"
#include "Classes/GameMain/kit/Gifts/Activity_ContinuousItem.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/ReturnRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "protocol/finalladder.h"

using returning::Claimable, returning::Claimed;

// Gives a reference into the role's data, so each call reads the present state and neither the
// page nor its rows hold a copy that could grow old.
static const STRUCT_NS_ACTIVITY_QUNXIONGHUIGUI_DATA& state() { return role<RoleLoginEvents>().heroesReturn; }

// ================================================================ A gift for recharging

class Activity_AllMalesReturnRechargeGift : public Screen<Activity_AllMalesReturnRechargeGift> {
public:
    static void describe(Spec& s) { s.click("claimSelector", &Self::claimSelector, "claimBtn"); }
    void setData(const returning::RechargeGift&);    // one of the table

private:
    void claimSelector() {
        // index_ is the place in the table that setData() worked out, so a row must be filled
        // before it can claim the right gift.
        if (bagRoom(1)) request(STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETCHONGZHI{index_}, {.wait = true, .once = true});
    }

    int index_ = 0;
    BIND(Label, rechargeNum)
    BIND(Node, onceRechargeText, totalRechargeText, claimBtnText, claimedBtnStateText)
    BIND(MenuItem, claimBtn)
    BoundList<Activity_ContinuousItem> item{*this, "item%d", 1, 4};
};
SCREEN(Activity_AllMalesReturnRechargeGift)

void Activity_AllMalesReturnRechargeGift::setData(const returning::RechargeGift& gift) {
    // The index is the distance from the start of the table, so the reference must point into
    // rechargeGifts itself: its third entry gives 2, while a copy of that entry would give a
    // meaningless number. The same index picks the state, the bag of contents and the gift to
    // claim.
    index_ = int(&gift - returning::rechargeGifts);
    const int gained = valueIn(state().rechargeGiftStates, index_);
    showGifts(item, mall::contentsOf(returning::rechargeBag(index_)), 2);
    // The amount means one single payment or a sum of payments, and just one of the two captions
    // says which.
    onceRechargeText->setVisible(gift.atOnce);
    totalRechargeText->setVisible(!gift.atOnce);
    rechargeNum->setString("%d", gift.amount);
    // Three looks come out of the state: Claimable turns the button on, Claimed turns it off and
    // swaps its text, and any other state leaves it off with the claim text still on it.
    claimBtn->setEnabled(gained == Claimable);
    claimedBtnStateText->setVisible(gained == Claimed);
    claimBtnText->setVisible(gained != Claimed);
}

// ================================================================ The page

struct Activity_AllMalesReturnHelp : Help<Activity_AllMalesReturnHelp> {};
SCREEN(Activity_AllMalesReturnHelp)

void GameMainScene::enterActivity_AllMalesReturnHelp() {
    if (auto* s = pop<Activity_AllMalesReturnHelp>(1, 1057)) s->setVisible(true);
}

// Whatever happens on the page ends in fillTab(), which draws from state() and remembers the tab
// in tab_. Replies and notices redraw the tab that is open, while heroesReturnChanged brings a tab
// of its own and can switch the page to it.
class Activity_AllMalesReturn : public Screen<Activity_AllMalesReturn>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.clickEach("tabsSelector%d", 1, tabs, &Self::chooseTab)
            .clickEach("goNowSelector%d", 1, 4, &Self::leadTo)
            .click("claimSelector", &Self::claimDaily, "claimBtn")
            .click("claimBBtnSelector", &Self::claimActive, "claimBBtn")
            .click("goNowSelector", &Self::openCampaign)
            .click("goNowBBtnSelector", &Self::openTasks)
            .click("rechargeSelector", &Self::openRecharge)
            .click("helpSelector", &Self::openHelp)
            .hear(heroesReturnChanged, &Self::fillTab)
            .reply(&Self::claimed<STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETEVERYDAY_RESULT>)
            .reply(&Self::claimed<STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETCHONGZHI_RESULT>)
            .reply(&Self::claimed<STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETHUOYUE_RESULT>)
            .reply(&Self::noticed, MessageId::ReturningNotice);
    }

private:
    static constexpr int tabs = 5;
    // These numbers are shared: the pages in fillTab(), the dots in tips_, the keys of tabDots and
    // the tab sent to the server all follow this order, so a new tab has to fit into each of them.
    enum Tab : int { Daily, Experience, Features, Recharge, Active };

    void open(ActivityChooseCCB_Type) override;
    void redraw() override { fillTab(tab_); }
    void fillTab(int tab);
    void showDaily();
    void showActive();
    void markTabs();
    static bool waits(int tab);

    void chooseTab(int number);
    void leadTo(int feature);
    void claimDaily();
    void claimActive();
    void openCampaign();
    void openTasks() { mainScene().enterTaskLayer(true, 0); }
    void openRecharge() { mainScene().enterMallRecharge(true); }
    void openHelp() { mainScene().enterActivity_AllMalesReturnHelp(); }
    // One body serves the three claim replies, since it needs nothing of them but a result.
    template<class Reply> void claimed(const Reply&);
    void noticed(const None&) { fillTab(tab_); }

    int tab_ = Daily;
    BIND(Label, dayNum, timeNum, livenessNum)
    BIND(Node, dailyRewardsInfo, expBuffInfo, funBuffInfo, rechargeGiftInfo, activeGiftInfo)
    BIND(NewScrollViewV2, dailyRewardScrollView, activeGiftScrollView, rechargeGiftScrollView)
    BIND(MenuBiaoQian, tabBar)
    BIND(MenuItem, claimBtn, claimBBtn)
    BIND(Node, claimBtnText, claimedBtnStateText, claimBBtnText, claimedStateText, noFinishState)
    BIND(Sprite, richangProgressSprite)
    BoundList<Node> tips_{*this, "tips%d", 1, tabs};
};
SCREEN(Activity_AllMalesReturn)

static const HubPanels panels{{HubEntry::HeroesReturn, newPanel<Activity_AllMalesReturn>}};

static std::string restText(int rest) {
    // Each unit is cut down to what the next larger one leaves over: 93784 seconds give 1 day, 2
    // hours, 3 minutes and 4 seconds. Days have no upper limit.
    return textOf("Activity_AllMalesReturn_timenum", rest / 86400, rest / 3600 % 24, rest / 60 % 60, rest % 60);
}

void Activity_AllMalesReturn::open(ActivityChooseCCB_Type) {
    const ActivityCommonInfo::Notice run = Role::self()->activities.getActivityInfo(EventType::HeroesReturn);
    // Whole days only, as the division drops the rest: 200000 seconds show as 2.
    dayNum->setString("%d", state().dayNumSeconds / 86400);
    // The start is widened to 64 bits before the length is added, so the end time cannot overflow
    // a 32-bit sum. Without an open run there is no end to count down to, and the label is left
    // alone.
    if (run.open) countdown(*timeNum, int64_t(run.beginTime) + run.lengthSeconds, restText);
    tabBar->defaultSelect(0, true);
}

// ---- The tabs. What has been paid for shows its gifts, whichever tab is marked.

void Activity_AllMalesReturn::fillTab(int tab) {
    // Set before anything is drawn, because markTabs() below reads tab_ to leave the dot off the
    // open tab.
    tab_ = tab;
    // The order must be that of Tab, as the loop compares the position in this array with the tab
    // number.
    Node* const pages[tabs] = {&*dailyRewardsInfo, &*expBuffInfo, &*funBuffInfo, &*rechargeGiftInfo, &*activeGiftInfo};
    for (int i = 0; i < tabs; ++i) pages[i]->setVisible(i == tab);
    if (tab == Daily) showDaily();
    if (tab == Active) showActive();
    // The rows are filled again from the whole table each time the tab is drawn, which is how a
    // gift claimed meanwhile gets its new look.
    if (tab == Recharge)
        fillList<Activity_AllMalesReturnRechargeGift>(*rechargeGiftScrollView, returning::rechargeGifts,
                                                      &Activity_AllMalesReturnRechargeGift::setData);
    markTabs();
}

// Tells whether a tab has something for the player. A claimable gift is enough on the recharge and
// active tabs, even with no dot from the server; failing that, the entry in tabDots decides.
// Experience and Features have no gift, so for them only tabDots counts.
bool Activity_AllMalesReturn::waits(int tab) {
    const auto isClaimable = [](const auto& gift) { return gift.second == Claimable; };
    // Returns either way, so the daily tab goes by its gift alone and an entry in tabDots has no
    // effect on it.
    if (tab == Daily) return state().dailyGiftState == Claimable;
    if (tab == Recharge && std::ranges::any_of(state().rechargeGiftStates, isClaimable)) return true;
    if (tab == Active && state().activeGiftState == Claimable) return true;
    return valueIn(state().tabDots, tab, false);
}

void Activity_AllMalesReturn::markTabs() {
    // The open tab gets no dot, whatever waits there, since the player is already looking at it.
    for (int tab = 0; tab < tabs; ++tab) tips_[tab]->setVisible(tab != tab_ && waits(tab));
}

void Activity_AllMalesReturn::chooseTab(int number) {
    // Buttons count from 1 and tabs from 0: the fourth button gives 3, which is Recharge.
    const int tab = number - 1;
    // The server hears of the visit only if the tab's dot is set, so going back and forth between
    // tabs without dots sends nothing. Daily is left out because waits() does not read its dot.
    // The tab is then drawn at once, without waiting for an answer.
    if (tab != Daily && valueIn(state().tabDots, tab, false))
        request(STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_XIAOHONGDIAN{tab}, {.wait = true});
    fillTab(tab);
}

// ---- The two gifts

void Activity_AllMalesReturn::showDaily() {
    // Only Claimed switches this button off; any other state leaves it on, unlike the recharge
    // rows, which ask for Claimable.
    const bool taken = state().dailyGiftState == Claimed;
    showGiftPreviews(*dailyRewardScrollView, mall::contentsOf(returning::dailyBag()));
    claimBtn->setEnabled(!taken);
    claimedBtnStateText->setVisible(taken);
    claimBtnText->setVisible(!taken);
}

void Activity_AllMalesReturn::showActive() {
    const int gained = state().activeGiftState, today = role<RoleTasks>().boxAchievements.liveness;
    const bool claimable = gained == Claimable;
    // Liveness is counted for today, but the goal may have been reached earlier, so a reached goal
    // never shows less than the full number. If 100 were needed and today stood at 30, NotReached
    // would show 30 and the other states 100; with 120 today they would show 120.
    const int points = gained == returning::NotReached ? today : std::max(today, returning::livenessNeeded);    // on any day
    livenessNum->setString("%d", points);
    gauge(*richangProgressSprite, Grow::Right).set(points, returning::livenessNeeded);
    showGiftPreviews(*activeGiftScrollView, mall::contentsOf(returning::activeBag()));
    // A claimed gift keeps its button in sight but switched off, and the texts below tell the two
    // cases apart.
    claimBBtn->setVisible(claimable || gained == Claimed);
    claimBBtn->setEnabled(claimable);
    claimBBtnText->setVisible(claimable);
    claimedStateText->setVisible(gained == Claimed);
    noFinishState->setVisible(gained == 0);
}

void Activity_AllMalesReturn::claimDaily() {
    if (bagRoom(1)) request(STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETEVERYDAY{}, {.wait = true, .once = true});
}
void Activity_AllMalesReturn::claimActive() {
    if (bagRoom(1)) request(STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETHUOYUE{}, {.wait = true, .once = true});
}

template<class Reply> void Activity_AllMalesReturn::claimed(const Reply& r) {
    // A refusal ends here with its own message, and the page stays as it was drawn.
    if (!passed(r.result, {{1, "Activity_ALLMalesReturn_OVER"}, otherwise("Activity_ALLMalesReturn_GetGiftFail")})) return;
    toast("Activity_ALLMalesReturn_GetGiftOK");
    // The reply changes no state here; the tab is drawn again from what state() holds by now.
    fillTab(tab_);
}

// ---- The ways out

void Activity_AllMalesReturn::openCampaign() {
    if (buildingOpen(Building::Campaign)) mainScene().enterPveLayer(false);
}

static void openHeroStory() {
    // The gate comes before noteVisit(), so a visit is noted only when the player really gets in.
    if (!functionOpen(Building::DivineWeapons)) return;
    noteVisit(Role::getHeroStoryKey());
    mainScene().enterHeroStory();
}
static void openCrossServer(int place) {
    if (!functionOpen(Building::Peak)) return;
    if (role<RoleLadders>().scoreFightClosed) return toast("PVPCS_CLOSE");
    // Stored before the request goes out, because the request itself carries no place and the
    // choice between the two ladders would otherwise be lost. As this function belongs to no
    // screen, it sends through mainScene().
    role<RoleLadders>().peakEnterType = place;
    mainScene().request(STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_REQUEST{}, {.wait = true});
}

// The number is that of the goNowSelector button, 1 to 4. Buttons 2 and 4 share one way out and
// differ only in the place they pass, 1 for the score fights and 2 for the final ladder, which
// falls under default.
void Activity_AllMalesReturn::leadTo(int feature) {
    constexpr int scoreFights = 1, finalLadder = 2;
    switch (feature) {
        case 1: return goToArena();
        case 2: return openCrossServer(scoreFights);
        case 3: return openHeroStory();
        default: return openCrossServer(finalLadder);
    }
}

static void changedMeanwhile(const None&) {}    // whoever comes to the page later sees it there
// The open page takes the same message in noticed() and redraws; this row gives the scene a
// handler with nothing to do.
static const SceneRows unseen{{changedMeanwhile, MessageId::ReturningNotice}};
