// The two hubs: what they list, how entries open, and what features can ask of them.
#include "tests/Activity/Events.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Activity/ActivityChooseCCB.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventId.h"
#include "Classes/public/names/Module.h"
#include "app/play/Sight.h"
#include "app/play/WayHome.h"
#include "base/UserDefaults.h"
#include "protocol/moneytree.h"

namespace {

using Hubs = Events;
using Names = std::vector<std::string>;

// The event needs a row in the table, since the result is dereferenced at once.
int levelOf(int event) { return ActivityTableData::getById(event)->level; }

// The names come in the order in which the buttons are found, so a comparison with this list
// checks the sequence as well as the content.
Names listed() {
    Names names;
    for (const Node* button : play::buttons("svMenu")) names.push_back(button->getOrigin()->name);
    return names;
}

// Their mark only says that he hasn't looked; that of the others, that something can be taken or done.
Names marked(bool waits) {
    // A cell without a visible "tips" is in neither list. Among the others "waits" decides, so
    // marked(true) and marked(false) never share a cell. The casts are to references and throw if
    // the menu or a child is of another type.
    Names names;
    for (const auto& child : dynamic_cast<NewScrollViewV2&>(play::find("svMenu")).getNodeContainer()->getChildren()) {
        auto& cell = dynamic_cast<ActivityChooseCCB&>(*child);
        if (cell.getMapNode()["tips"]->isVisible() && cell.getMapNode()["waits"]->isVisible() == waits)
            names.push_back(play::buttons(cell).front()->getOrigin()->name);
    }
    return names;
}

Names newOnes() { return marked(false); }

// A further page of the holiday quiz, as a feature would have it.
constexpr LocalMessage<> pageCame{9999001}, pageFailed{9999002};
// The tests read the counter to see how often the hub redraws its panel, and set `leaves` to make
// the panel go away in the middle of such a redraw.
struct SparePage : stage::Layer, HubPanel {
    static SparePage* createInstance() { return stage::create<SparePage>(); }
    void redraw() override {
        ++redrawn;
        if (leaves) calls::showHubList();
    }
    int redrawn = 0;
    bool leaves = false;
};

// `hub` chooses which of the two hubs opens. The list is then asked for explicitly, so that
// callers start from it whatever panel was open before.
void openList(void (*hub)()) {
    play::goHome();
    play::wait(1);
    play::goHome();    // past what greets him there
    hub();
    calls::showHubList();
    play::wait(0.5f);
}

// His values, his things and his deeds, as the server knows them.
std::string state() {
    // Everything goes into one string so that two snapshots can be compared with a plain !=. The
    // text has no other use, and its format matters only in that equal states must print equally.
    std::string all;
    OwnServer::get()->happen([&](const server::Player& p, server::Answer&) {
        for (const auto& [kind, value] : p.values()) all += format("%d %d ", kind, value);
        for (const auto& [uuid, item] : p.items()) all += wire::print(item);
        all += wire::print(p.role());
    });
    return all;
}

// Whether any button of an entry's panel changes that, or any in a dialog that it opens. `way` has their places.
bool somethingComesOf(const std::string& entry, void (*hub)(), std::vector<size_t> way = {}) {
    // The last number in `way` is the button being tried, those before it are the fixed path to
    // it. The order is {0}, then {0, 0}, {0, 1} and so on until the buttons run out, then {1}.
    // Only a path of length one goes deeper, so no path is longer than two. Every try begins again
    // at the list and taps the whole path anew, because the try before may have left any screen
    // behind.
    for (way.push_back(0);; ++way.back()) {
        openList(hub);
        play::tap(entry);
        play::wait(0.5f);
        // Taken after the entry has opened, so that a change caused by merely opening it doesn't
        // count as something a button did.
        const std::string before = state();
        for (const size_t place : way) {
            Node* panel = calls::hubPanel();
            if (!panel) return false;    // he has left it
            // With a dialog in front, the next place counts among its buttons. If the tap before
            // opened none, it counts among the panel's own buttons again.
            const bool dialog = &play::front() != stage::director().running();
            const std::vector<Node*> all = play::buttons(dialog ? play::front() : *panel);
            if (place >= all.size()) return false;
            try {
                play::tap(*all[place]);
            } catch (const play::Trouble&) {    // something lies above it
            }
            play::wait(0.6f);
        }
        // The deeper search runs only when this button alone changed nothing.
        if (state() != before || (way.size() == 1 && somethingComesOf(entry, hub, way))) return true;
    }
}

}    // namespace

TEST_F(Hubs, ARedDotMeansThatSomethingCanBeTakenOrDone) {
    // With payments refused, a button that merely sells something for money changes nothing and
    // can't justify a dot.
    simulatedPhone().payment = SimulatedPhone::Refusal;
    logInAgain("lady");
    order("calendar");
    setValue(RV_LEVEL, 16);
    std::set<std::string> followed;
    // The loop header moves the clock only after both hubs have been looked at, so the first pass
    // sees the day of the login.
    for (int day = 1; day <= 14; ++day, order("skip 1d"))
        for (const auto hub : {toHub, toLimitedHub}) {
            openList(hub);
            Names entries;
            // The names are gathered before any entry is followed, because following one leaves
            // this list and opens it anew. The dot sits two levels below its row, and the row's
            // first button carries the name that can be tapped later.
            for (int dot = count("svMenu.waits"); dot > 0; --dot) {
                Node& row = *play::find("svMenu.waits", dot).getParent()->getParent();
                entries.push_back(play::buttons(row).front()->getOrigin()->name);
            }
            // An entry is followed only the first time its dot is seen, whichever day or hub that
            // is. This keeps the slow search from being repeated on each of the fourteen days.
            for (const std::string& entry : entries)
                if (followed.insert(entry).second) EXPECT_TRUE(somethingComesOf(entry, hub)) << entry << " on day " << day;
        }
    // Without a lower bound the test would also pass if no dot ever appeared.
    EXPECT_GE(followed.size(), 5u);
}

TEST_F(Hubs, WhatWaitsStillWaitsAfterALook) {
    // Opening every event in the table gives both hubs long lists, so the bound on the waiting
    // entries below can be met.
    for (const auto& [id, event] : ActivityTableData::dataMap) order(format("event open %d 9d", id));
    order("give 7304 1");    // a straw man
    logInAgain();
    for (const auto hub : {toHub, toLimitedHub}) {
        openList(hub);
        // This copy is the yardstick: each of its entries is opened once, and afterwards the same
        // names must be marked in the same order.
        const Names waiting = marked(true);
        EXPECT_GT(waiting.size(), 3u);
        for (const std::string& entry : waiting) {
            openList(hub);
            tap(entry);
            play::wait(0.5f);
        }
        openList(hub);
        EXPECT_EQ(marked(true), waiting);
    }
}

TEST_F(Hubs, WhatHeHasLookedAtIsNotNewAfterTheNextLogin) {
    for (const auto& [id, event] : ActivityTableData::dataMap) order(format("event open %d 9d", id));
    logInAgain();
    size_t looked = 0;
    for (const auto hub : {toHub, toLimitedHub}) {
        openList(hub);
        // newOnes() is evaluated once, before the loop, so the marks that vanish with each look
        // don't shorten the walk.
        for (const std::string& entry : newOnes()) {
            openList(hub);
            tap(entry);
            play::wait(0.5f);
            ++looked;
        }
    }
    EXPECT_GT(looked, 20u);
    logInAgain();
    for (const auto hub : {toHub, toLimitedHub}) {
        openList(hub);
        EXPECT_EQ(newOnes(), Names());
    }

    // These new marks are only read and no entry is tapped, so unlike those above they must still
    // be there after another login.
    order("skip 14h");    // some are new each day
    openList(toLimitedHub);
    const Names ofTheDay = newOnes();
    EXPECT_GT(ofTheDay.size(), 2u);
    logInAgain();
    openList(toLimitedHub);
    EXPECT_EQ(newOnes(), ofTheDay);
}

TEST_F(Hubs, ListWhatIsOpenWhileThePlayerWatches) {
    tap("huodongBtn");
    play::wait(1);
    EXPECT_EQ(listed(), (Names{"qiandao", "Chibaozi", "supermonth", "miPveNew", "miPVEDaily"}));
    // The hub stays on screen and isn't entered again, so the list has to follow the events by
    // itself. Four events open but only three entries join the five, since the rebate belongs to
    // the limited hub.
    for (const int event : {skyGifts, rebate, double50, fund}) open(event);
    EXPECT_EQ(listed(), (Names{"qiandao", "Chibaozi", "supermonth", "Chengzhangjihua", "miPveNew", "miPVEDaily", "shuangbei_50",
                               "TianGift"}));
    close(double50);
    EXPECT_EQ(listed().size(), 7u);

    open(dailyRebate), open(rechargeDays);
    toLimitedHub();
    EXPECT_EQ(listed(), (Names{"TotalRMBDays", "chongzhihuikui", "AmassRecharge"}));
    EXPECT_EQ(text("svMenu.activityTime", 1), "1/7 10:00 to 1/21 10:00");
    EXPECT_EQ(text("svMenu.activityTime", 2), "1/7 10:00 to 1/19 10:00");
    // One level below what its table row asks for, the daily rebate loses its entry AmassRecharge,
    // while the other two stay.
    setValue(RV_LEVEL, levelOf(dailyRebate) - 1);
    toLimitedHub();
    EXPECT_EQ(listed(), (Names{"TotalRMBDays", "chongzhihuikui"}));
}

TEST_F(Hubs, TheListHasItsDatesAlsoWhenAnEventBeganBehindAPanel) {
    open(rebate);
    toLimitedHub();
    tap("chongzhihuikui");
    // The new event begins while the rebate's panel covers the list. Its entry goes to the first
    // row and pushes the rebate to the second, so both rows need their dates filled in on the way
    // back.
    open(rechargeDays);
    tap("backBtn");
    play::wait(0.2f);
    EXPECT_EQ(text("svMenu.activityTime", 1), "1/7 10:00 to 1/21 10:00");
    EXPECT_NE(text("svMenu.activityTime", 2), "");
}

TEST_F(Hubs, HeaderAndBackButtonReturnToTheList) {
    toLimitedHub();
    EXPECT_TRUE(shown("lblNothing"));
    open(rebate);
    toLimitedHub();
    EXPECT_TRUE(shown("svMenu.tips") && !shown("lblNothing"));
    tap("chongzhihuikui");
    EXPECT_TRUE(shown("Activity_CZHK"));
    EXPECT_FALSE(shown("svMenu"));
    // The icon in the header leads back to the list just as the back button does. The look at the
    // panel has also cleared the entry's mark.
    tap("NodeActivityType.chongzhihuikui");
    EXPECT_FALSE(shown("Activity_CZHK"));
    EXPECT_TRUE(shown("svMenu"));
    EXPECT_FALSE(shown("svMenu.tips"));

    tap("chongzhihuikui");
    role<RoleScreens>().returnTarget = 4;    // only the main hub looks at it
    tap("backBtn");
    EXPECT_TRUE(shown("svMenu"));
    role<RoleScreens>().returnTarget = 0;
    // The same button does two things: from a panel it leads to the list, and from the list it
    // leaves the hub.
    tap("backBtn");
    EXPECT_TRUE(shown("GameMainLayer"));
}

TEST_F(Hubs, TheBackButtonLeadsToWhereThePlayerCameFrom) {
    constexpr int toRecruitment = 4;
    toHub();
    tap("supermonth");
    // The same value 4 that the limited hub ignores takes the player out of the main hub, past the
    // list and straight to the recruitment.
    role<RoleScreens>().returnTarget = toRecruitment;
    tap("backBtn");
    EXPECT_TRUE(cameTo("BagHeroLayer"));
}

TEST_F(Hubs, TheWayBackToAnEventThatHasEndedLeadsToTheList) {
    constexpr int zhaoYun = 25001, fromRecharge = 7, heroExchange = 754023;
    for (const bool ended : {false, true}) {
        open(rechargeDays), open(heroExchange);
        mainScene().enterFarmousHeroDetail(zhaoYun, fromRecharge);
        // The event ends while the hero's details are on screen. Closing them then finds no panel
        // to return to and shows the list, whereas with the event still open the list must stay
        // hidden.
        if (ended) close(rechargeDays);
        play::wait(1);
        tap("FarmousHeroDetail.closeClick");
        play::wait(1);
        EXPECT_EQ(shown("ActivityLayer_Limit.svMenu"), ended);
    }
}

TEST_F(Hubs, AnEntrySaysWhyItDoesNotOpen) {
    open(rebate);
    setValue(RV_LEVEL, 9);
    Role::self()->forbidProtocols.insert(Module::SuperMonthCard);
    const struct {
        ActivityChooseCCB_Type entry;
        std::string why;
        // Where a key is given, a positive number under it in the user defaults shows that the tap
        // was noted as a look although the entry refused to open.
        std::string (*seen)() = nullptr;
    } cases[] = {{HubEntry::SuperMonthCard, textOf("GAME_PROTOCOL_FORBIDDEN")},
                 {HubEntry::GoldPalace, textOf("ACTIVITY_CLOSED")},
                 {HubEntry::Divination, textOf("BUGUA_GET_INTEM_SHUANGBEI")},
                 {HubEntry::Fund, textOf("ACTIVITY_CLOSED"), Role::getJijinKey},
                 {HubEntry::RechargeRebate, textOf("ACTIVITY_MALL_LEVEL_ERR", levelOf(rebate)), Role::getChongZhiHuiKuiKey}};
    toHub();
    for (const auto& c : cases) {
        SCOPED_TRACE(int(c.entry));
        // The pause lets the previous message go, as play::reads could otherwise be satisfied by
        // an old one.
        play::wait(4);
        choose(c.entry);
        EXPECT_TRUE(play::reads(c.why));
        EXPECT_FALSE(calls::hubPanel());
        if (c.seen) EXPECT_GT(userDefaults().getInt(c.seen()), 0);
        tap("backBtn");
    }
    EXPECT_EQ(userDefaults().getInt(Role::getCangJingGe()), 0);
}

TEST_F(Hubs, ATapOnAGatedEntryAsksFirst) {
    const int level = levelOf(EventId::IceGift);
    open(EventId::IceGift);
    // One level short, the tap names the level needed and the list stays. At exactly that level
    // the entry opens, so the limit is inclusive.
    setValue(RV_LEVEL, level - 1);
    toHub();
    tap("IceGift");
    EXPECT_TRUE(play::reads(textOf("PVP_BUTTON_OPEN_BY_LEVEL", level)));
    EXPECT_TRUE(shown("svMenu"));

    setValue(RV_LEVEL, level);
    // Set by hand, so that the check after the tap proves that opening the entry clears it.
    Role::self()->setActivityNotification(HubEntry::IceGift, true);
    tap("IceGift");
    EXPECT_FALSE(Role::self()->hasActivityNotification(HubEntry::IceGift));
    EXPECT_TRUE(shown("Activity_IceGift"));
}

TEST_F(Hubs, AnUnknownEntrySendsNothing) {
    for (const auto to : {toHub, toLimitedHub}) {
        to();
        // The two numbers lie just below zero and just past Share. The hub takes such an entry as
        // the chosen one but has no panel for it, and no request may leave: lastSendPtl is zeroed
        // first so that any sending would show.
        for (const int entry : {-1, HubEntry::Share + 1}) {
            ClientNetwork::lastSendPtl = 0;
            broadcast(hubEntryChosen, entry);
            EXPECT_EQ(ClientNetwork::lastSendPtl, 0) << entry;
            EXPECT_TRUE(calls::hubShows(entry) && !calls::hubPanel()) << entry;
            calls::showHubList();
        }
    }
}

TEST_F(Hubs, TheLuckyRunIsAPageOfItsOwn) {
    constexpr int luckyRun = 756045;
    open(luckyRun);
    toHub();
    broadcast(hubEntryChosen, int(HubEntry::LuckyRun));
    play::wait(1);
    EXPECT_TRUE(shown("LuckyRun") && !shown("ActivityLayer"));
}

TEST_F(Hubs, FeaturesBringPanelsLaterAndSendThemAway) {
    // Both rows are for the same entry, and the message that arrives decides which one is used.
    // The second yields no panel, and the page already on show must survive that.
    static const HubPanels pages{{HubEntry::HolidayQuiz, newPanel<SparePage>, pageCame.id},
                                 {HubEntry::HolidayQuiz, [](ActivityChooseCCB_Type) -> Node* { return nullptr; }, pageFailed.id}};
    // No hub is on screen yet, so there is nowhere to show the page. The same call succeeds once
    // the limited hub is open.
    EXPECT_FALSE(showInHub<SparePage>(HubEntry::MoneyTree));
    toLimitedHub();
    broadcast(pageCame);
    EXPECT_FALSE(calls::hubPanel()) << "the quiz is the other hub's";
    EXPECT_TRUE(showInHub<SparePage>(HubEntry::MoneyTree));
    EXPECT_TRUE(shown("NodeActivityType.MoneyTree"));

    toHub();
    broadcast(pageCame);
    broadcast(pageFailed);
    SparePage* page = shownInHub<SparePage>();
    ASSERT_TRUE(page);
    EXPECT_TRUE(calls::hubShows(HubEntry::HolidayQuiz));
    setValue(RV_SILVER, 1);
    // One changed value means one redraw, and neither bringing up the page nor the failed second
    // page has counted as one.
    EXPECT_EQ(page->redrawn, 1);
    // The opening event makes the hub redraw the page, which now leaves during that very call. The
    // hub must cope with losing its panel at that moment and end up at the list.
    page->leaves = true;
    open(rebate);
    EXPECT_TRUE(shown("svMenu"));
}

TEST_F(Hubs, AReconnectLosesNoEvent) {
    open(rebate), open(double30);
    server().cut();
    play::wait(0.2f);
    // The event ends while the line is cut, so the client can learn of it only through the
    // reconnect.
    close(double30);
    play::wait(10);
    // The dialog may or may not have come up by now, and the test goes on either way.
    if (shown("miOK")) tap("miOK"), play::wait(5);
    toHub();
    // Five is the length of the list with no extra event open, so double30 is gone. The rebate has
    // survived with its buttons.
    EXPECT_EQ(listed().size(), 5u);
    toLimitedHub();
    tap("chongzhihuikui");
    EXPECT_EQ(count("lingquBtn"), 5);
}

TEST_F(Hubs, SomeDotsHaveRulesOfTheirOwn) {
    // The cell stands alone, outside any hub, so its dot depends only on the role's data and the
    // call to updateTips.
    const Ref<ActivityChooseCCB> cell = ActivityChooseCCB::createInstance();
    const auto hasDot = [&](ActivityChooseCCB_Type entry) {
        cell->setActivityType(entry);
        cell->updateTips();
        return cell->getMapNode()["tips"]->isVisible();
    };
    Role::self()->setActivityNotification(HubEntry::Divination, true);
    Role::self()->SetRoleValue(RV_LEVEL, 74);
    EXPECT_FALSE(hasDot(HubEntry::Divination));
    Role::self()->SetRoleValue(RV_LEVEL, 75);
    EXPECT_TRUE(hasDot(HubEntry::Divination));

    RoleGameEvents& games = role<RoleGameEvents>();
    games.moneyHomeValue = 60;
    // With a value of 60 the first goal is already claimed and the second is out of reach, so
    // nothing can be taken and only hubTipFlag lights the dot. The goal of exactly 60 added later
    // is reached and lights it without the flag.
    games.moneyHomeList = {{.requiredScore = 10, .claimed = true}, {.requiredScore = 100}};
    EXPECT_TRUE(hasDot(HubEntry::MoneyGoHome)) << "on the first login of the day";
    role<RoleEvents>().hubTipFlag = false;
    EXPECT_FALSE(hasDot(HubEntry::MoneyGoHome));
    games.moneyHomeList.push_back({.requiredScore = 60});
    EXPECT_TRUE(hasDot(HubEntry::MoneyGoHome));
}

TEST_F(Hubs, SmallPushesSetTheirDots) {
    const auto dotAfter = [&](const auto& record, ActivityChooseCCB_Type entry) {
        server().push(record);
        play::wait(0.1f);
        return Role::self()->hasActivityNotification(entry);
    };
    EXPECT_TRUE(dotAfter(STRUCT_NS_ACTIVITY_MONEYTREE_INFO{.canHarvest = true, .minLevel = 60}, HubEntry::MoneyTree));
    // The dot was lit by the push before, so this one must also take it away: a player of level 60
    // meets a minimum of 60 but not of 61.
    EXPECT_FALSE(dotAfter(STRUCT_NS_ACTIVITY_MONEYTREE_INFO{.canShake = true, .minLevel = 61}, HubEntry::MoneyTree));

    // This first push only makes 5 the known score. After the dot is cleared, the same score again
    // must not light it, but a change to 6 must.
    dotAfter(STRUCT_NS_ACTIVITY_SCORESOCKS_DATA{{.score = 5}}, HubEntry::HappyPoints);
    Role::self()->setActivityNotification(HubEntry::HappyPoints, false);
    EXPECT_FALSE(dotAfter(STRUCT_NS_ACTIVITY_SCORESOCKS_DATA{{.score = 5}}, HubEntry::HappyPoints));
    EXPECT_TRUE(dotAfter(STRUCT_NS_ACTIVITY_SCORESOCKS_DATA{{.score = 6}}, HubEntry::HappyPoints));
}
