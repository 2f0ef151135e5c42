// The monthly sign-in: a calendar with a gift for each day, on a free track and two that are bought.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/GameMain/Activity/SignIn/signIn.h"
#include "Classes/GameMain/Activity/rowOnTop.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/SignInRules.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/HubEntry.h"

using signIn::Track;

// ================================================================ A day

class Activity_MonthCCB : public Screen<Activity_MonthCCB> {
public:
    // A signed day changes no more than the marks of a cell, so each cell renews its own and the
    // list need not be filled again.
    static void describe(Spec& s) { s.click("iconClick", &Self::iconClick, "item").hear(daySigned, &Self::mark); }
    void setData(const SigninRewardTableData&, int track);

private:
    // The effect is put into its node once; `mark` then just shows or hides that node.
    void loaded() override { loopIn(*kelingquEffect, 81, "uitaozhuangjin"); }
    void mark();
    bool isSigned() const;
    bool hasCome() const;
    void iconClick();

    // An `itemId_` of 0 means that the day has no item to show, and a tap then opens no item page.
    int day_ = 0, track_ = Track::Normal, itemId_ = 0;
    BIND(MenuItemImage, item)
    BIND(Label, num, day)
    BIND(Node, today, kelingquEffect, yilingqu)
};
SCREEN(Activity_MonthCCB)

class Activity_month4CCB : public Screen<Activity_month4CCB> {
public:
    void setData(const DayRow& days, int track) {
        // Runs over the cells, not the days, so that a short last row hides what it does not use.
        // With 31 days the seventh row holds one day, and its other four cells are hidden.
        for (int i = 0; i < cells_.size(); ++i) {
            cells_[i]->setVisible(i < std::ssize(days));
            if (i < std::ssize(days)) cells_[i]->setData(*days[size_t(i)], track);
        }
    }

private:
    BoundList<Activity_MonthCCB> cells_{*this, "A%d", 1, daysInRow};
};
SCREEN(Activity_month4CCB)

// ================================================================ The page

class Activity_month : public Screen<Activity_month>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("helpClick", &Self::helpClick)
            .click("OnSignTagClick", &Self::showTrack, "sign_tag", Track::Normal)
            .click("OnAdvancedTagClick", &Self::showTrack, {}, Track::Advanced)
            .click("OnExtremeTagClick", &Self::showTrack, {}, Track::Extreme)
            .click("OnActiveBtn1Click", &Self::buy, {}, Track::Advanced)
            .click("OnActiveBtn2Click", &Self::buy, {}, Track::Extreme)
            .hear(signInChanged, &Self::refreshShow);
    }
    void setData();

private:
    struct Offer {
        Bound<Node> panel;
        Bound<Label> price, needsCard;
    };

    void open(ActivityChooseCCB_Type) override { setData(); }
    // Draws the two offers and leaves the list alone, so the calendar is not rebuilt when nothing
    // but an offer may have changed. `refreshShow` uses it as well.
    void redraw() override {    // he may have bought a month card
        showOffer(advanced_, Track::Advanced);
        showOffer(extreme_, Track::Extreme);
    }
    void refreshShow();
    void showOffer(const Offer&, int track);

    void helpClick() { mainScene().openMonthHelp(); }
    void showTrack(int track) {
        track_ = track;
        refreshShow();
    }
    void buy(int track) { buyTrack(track); }

    // Kept between refreshes: when `signInChanged` arrives, the page redraws the track the player
    // is looking at.
    int track_ = Track::Normal;
    Offer advanced_{{*this, "AdvancedNotAct"}, {*this, "cost_txt1"}, {*this, "condition_txt1"}};
    Offer extreme_{{*this, "ExtremeNotAct"}, {*this, "cost_txt2"}, {*this, "condition_txt2"}};
    BIND(NewScrollViewV2, scrollview1, scrollview2)
    BIND(MenuBiaoQian, tabs)
    BIND(Node, normal_node, advanced_node, extreme_node)
};
SCREEN(Activity_month)

static const HubPanels panels{{HubEntry::MonthSignIn, newPanel<Activity_month>, signInOpened.id}};

// ---- How it draws itself

static const RoleSignInInfo& state() { return role<RoleLoginEvents>().signIn; }

std::vector<DayRow> calendarRows() {
    std::vector<DayRow> rows;
    // Days keep the order of `dataMap`, as nothing here sorts them. The pointers lead into the
    // table, which keeps owning the rows.
    for (const auto& [id, day] : SigninRewardTableData::dataMap) {
        if (day->period != state().period) continue;
        // A new row is begun just before a day that needs it, so no empty row is left at the end:
        // 7 days give rows of 5 and 2, 10 give two full ones, and none give no row at all.
        if (rows.empty() || rows.back().size() == daysInRow) rows.emplace_back();
        rows.back().push_back(day);
    }
    return rows;
}

void Activity_month::setData() { tabs->defaultSelect(0, true); }

void Activity_month::refreshShow() {
    normal_node->setVisible(track_ == Track::Normal);
    advanced_node->setVisible(track_ == Track::Advanced);
    extreme_node->setVisible(track_ == Track::Extreme);
    // The free track has a list of its own, and the two bought ones share the other. The choice of
    // `list` below must match what is made visible here, or the hidden one would be filled.
    scrollview2->setVisible(track_ == Track::Normal);
    scrollview1->setVisible(track_ != Track::Normal);
    redraw();

    NewScrollViewV2& list = track_ == Track::Normal ? *scrollview2 : *scrollview1;
    fillList<Activity_month4CCB>(list, calendarRows(),
                                 [this](Activity_month4CCB& row, const DayRow& days) { row.setData(days, track_); });
    // Turns a day into its row, counted from 1: day 13 gives 12 / 5 + 1 = 3. One is taken off
    // first because day 5 would otherwise land in row 2. A current day of 0 passes 0.
    rowOnTop(list, state().currentDay > 0 ? (state().currentDay - 1) / daysInRow + 1 : 0);
}

void Activity_month::showOffer(const Offer& offer, int track) {
    offer.panel->setVisible(!signIn::isOpen(state(), track));
    offer.price->setString(textOf("NEED_YUAN", RoleAssist::getMoneyOfChongzhiType(signIn::kindOf(track), 0)));
    // The hint goes by the same test that `buyTrack` makes, so it shows just when a tap on the
    // price would be turned down.
    offer.needsCard->setVisible(!hasMonthCard());
}

bool buyTrack(int track) {
    constexpr CommTipType needsMonthCard = 1;
    if (hasMonthCard()) doBuy(signIn::kindOf(track));
    else mainScene().enterCommonConsumeTip_new(needsMonthCard, 2, 0);
    // Tells whether the purchase could be started, not whether it was paid; the caller closes its
    // offer on this.
    return hasMonthCard();
}

// ---- A day

void Activity_MonthCCB::setData(const SigninRewardTableData& row, int track) {
    day_ = row.day;
    track_ = track;
    // Tracks count from 1 and `drops` from 0, so track 1 reads place 0. A track of 0 would wrap
    // round to a huge index. One gift is asked for, as a cell has a single icon.
    const std::vector<RewardItem> gifts = drops(row.drops[size_t(track - 1)], 1);
    const ItemTableData* gift = gifts.empty() ? nullptr : itemOf(gifts.front());
    // Set even when there is no gift, so that a cell filled again does not keep the item of its
    // former day.
    itemId_ = gift ? gift->id : 0;
    if (gift) {
        dressButtonAsItem(*item, itemId_);
        num->setString("x%d", gifts.front().count);
    }
    day->setString(textOf("ACTIVITY_MONTH_DAY", day_));
    today->setVisible(day_ == state().currentDay);
    // Comes last because the marks are worked out from `day_` and `track_`, set above.
    mark();
}

// Each track has its own list of signed days: a day signed on the free track still counts as open
// on the advanced one.
bool Activity_MonthCCB::isSigned() const { return std::ranges::count(signIn::signedDays(state(), track_), day_) > 0; }
bool Activity_MonthCCB::hasCome() const { return state().currentDay >= day_; }

void Activity_MonthCCB::mark() {
    yilingqu->setVisible(isSigned());
    // A day to come shows neither mark. The effect does not ask whether the track is bought, so
    // days of a locked track glow too.
    kelingquEffect->setVisible(!isSigned() && hasCome());
}

// Days that were missed can be signed until the period ends.
void Activity_MonthCCB::iconClick() {
    // With day 10 as the current one, day 12 and any signed day show their item, while an unsigned
    // day 8 goes on to the two branches below: a toast if the track is locked, otherwise the
    // request.
    if (isSigned() || !hasCome()) {
        if (itemId_ > 0) mainScene().enterItemInfo(itemId_, 1, 1);
    } else if (!signIn::isOpen(state(), track_)) {
        toast(track_ == Track::Advanced ? "SIGN_TYPE_HIGH_LOCKED" : "SIGN_TYPE_SUPER_LOCKED");
    } else {
        request(STRUCT_NC_AVTIVITY_ROLE_SIGNIN{track_, day_}, {.wait = true, .once = true});
    }
}

// ================================================================ What the server says

static void tableCame(const STRUCT_NS_AVTIVITY_OPEN_SIGNIN_UI& r) { role<RoleLoginEvents>().monthSignBoxes = r.value1; }
// Replaces the whole state, including days that `signedIn` has added since.
static void stateCame(const STRUCT_NS_AVTIVITY_SIGNIN_ROLE_INFO& r) { role<RoleLoginEvents>().signIn = r.info; }
static void signedIn(const STRUCT_NS_AVTIVITY_ROLE_SIGNIN_RESULT& r) {
    // The track is checked before it picks a list. The day must be stored by the time `daySigned`
    // goes out, since the cells read this list when they mark themselves.
    if (r.result == 0 && r.kind >= Track::Normal && r.kind <= Track::Extreme)
        signIn::signedDays(role<RoleLoginEvents>().signIn, r.kind).push_back(r.day);
}
static const ModelRows stored{tableCame, stateCame, signedIn};

static void showTable(const STRUCT_NS_AVTIVITY_OPEN_SIGNIN_UI& r) {
    // On 0 it sends `signInOpened`, the event that the hub entry above is registered with. Any
    // other value renews the page if the hub is showing it, and does nothing otherwise.
    if (r.refresh == 0) broadcast(signInOpened);
    else if (auto* page = shownInHub<Activity_month>()) page->setData();
}
static void showState(const STRUCT_NS_AVTIVITY_SIGNIN_ROLE_INFO&) {
    mainScene().hideWaittingLayer();
    // Makes an open page redraw its offers and its list from the state stored by `stateCame`.
    broadcast(signInChanged);
}
static void showBox(const STRUCT_NS_AVTIVITY_TAKE_SIGNIN_BOX_RESULT& r) {
    if (r.result == 0) mainScene().enterGiftBagPrompt(r.rewards);
}
static const SceneRows shown{showTable, showState, showBox};
