// The question before spending, and the small notices.
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/kit/Dialogs/AutoHideMenu.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/Greeting.h"
#include "Classes/GameMain/widgets/NewProgressTimer.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/profile.h"
#include "tests/Signs.h"

namespace {

// Asks for payments and opens small notices, taps their buttons as a player would, and checks what
// is shown, which page follows and whether the callback ran. A test first sets the purse, a table
// row or a server answer, then opens the pop-up and waits for it before it taps. The payment
// fixtures share one counter, confirmed, which their callbacks raise, so it tells an agreed
// question from a refused one.
constexpr ConsumeTipsType inspire = 33;

class ConsumeTip : public Game {
protected:
    void ask(const Pay& question) {
        pay(question, counted());
        play::wait(0.4f);
    }
    Callback<bool> counted() {
        return {&mainScene(), [this](GameMainScene*) { ++confirmed; }};
    }
    // Waits for the closing first, so it is meant to follow the tap that ends the question. It
    // looks for CommonConsumeTip alone; tests of PlayGameTips check that name themselves.
    static bool goes() {
        play::wait(0.4f);
        return !shown("CommonConsumeTip");
    }
    // Runs on through a test: one that asks several times compares the total, not the last answer.
    int confirmed = 0;
};

class Notices : public Game {};

class PlayGameTip : public ConsumeTip {
protected:
    void open(int type, int count) {
        mainScene().enterCaiQuanTip(type, count, {&mainScene(), [this](GameMainScene*) { ++confirmed; }});
        play::wait(0.4f);
    }
};

}    // namespace

TEST_F(PlayGameTip, NamesThePriceOfWhatTheGameSells) {
    constexpr int opponent = 743999;
    // A reference into the table itself, so the prices set here stay until restoreRows. The checks
    // below are EXPECTs, which let the test go on after a failure; an ASSERT would return early
    // and leave the changed row to later tests.
    CaiQuanXiaoHaoTableData& row = signs::row<CaiQuanXiaoHaoTableData>(opponent);
    row.sureWinPrice = 20, row.buyPrice = 35;
    role<RoleGameEvents>().currentOpponent = opponent;
    // Type 0 costs the row's buyPrice, 35. Type 1 costs sureWinPrice for each win, so three cost 3
    // x 20 = 60. Type 2 uses neither price: a count of 3 costs 150 and a count of 4 nothing.
    const struct {
        int type, count;
        const char* cost;
        std::string text;
        bool mayStopAsking;    // only for one: who agrees to 20 ingots hasn't agreed to 60
    } cases[] = {{0, 1, "35", textOf("CAIQUAN_BUY", 5), false},
                 {1, 1, "20", textOf("CAIQUAN_WIN", 1), true},
                 {1, 3, "60", textOf("CAIQUAN_WIN", 3), false},
                 {2, 3, "150", textOf("CROSS_SHENWANG_BUY_TIP"), false},
                 {2, 4, "0", textOf("CROSS_SHENWANG_BUY_TIP"), false}};
    for (const auto& c : cases) {
        open(c.type, c.count);
        EXPECT_EQ(play::shownText("cost_txt"), c.cost);
        EXPECT_EQ(play::shownText("info_txt"), c.text);
        EXPECT_EQ(shown("skip_node"), c.mayStopAsking);
    }
    signs::restoreRows();
}

TEST_F(PlayGameTip, BuysOnlyOnOkAndRemembersToAskNoMore) {
    open(1, 1);
    tap("skip_btn");
    // The flag in RoleGameEvents follows each tap on the box at once, before OK or Cancel is
    // chosen.
    EXPECT_TRUE(shown("skip_img") && role<RoleGameEvents>().skipsSureWinTip);
    tap("skip_btn");
    EXPECT_FALSE(shown("skip_img") || role<RoleGameEvents>().skipsSureWinTip);
    tap("PlayGameTips.CancelButton");
    play::wait(0.4f);
    EXPECT_FALSE(shown("PlayGameTips"));
    EXPECT_EQ(confirmed, 0);
    // The cancelled question left confirmed at 0, so the 1 below can come from this OK alone.
    open(2, 1);
    tap("PlayGameTips.OKButton");
    play::wait(0.4f);
    EXPECT_FALSE(shown("PlayGameTips"));
    EXPECT_EQ(confirmed, 1);
}

TEST_F(ConsumeTip, CallsBackOnceOnOkAndNeverOnCancel) {
    // Exactly the price: 10 ingots for a question of 10 must be enough, so the OK further down
    // leads to the callback and not to the recharge prompt.
    Role::self()->SetRoleValue(RV_YUANBAO, 10);
    ask({.kind = inspire, .amount = 10});
    EXPECT_EQ(play::shownText("moshenguwucost"), "10");
    // A tap outside the buttons must leave the question open, or the Cancel on the next line would
    // have nothing to hit.
    play::tap(Point{20, 20});
    tap("CancelButton");
    EXPECT_TRUE(goes());
    EXPECT_EQ(confirmed, 0);

    ask({.kind = inspire, .amount = 10});
    play::wait(0.2f);    // until it takes taps
    // The place is looked up once, before the first tap, because the button may be on its way out
    // by the second. Both taps come without a wait between them, and still confirmed may rise only
    // by one.
    const Point ok = play::find("OKButton").convertToWorldSpaceAR({});
    stage::touches().tap(0, ok);
    stage::touches().tap(0, ok);
    EXPECT_TRUE(goes());
    EXPECT_EQ(confirmed, 1);
}

TEST_F(ConsumeTip, OffersIngotsWhenTheyLackAndClosesForAnythingElse) {
    // One ingot short of the price. The first OK swaps the group moshenguwu for chongzhiTip within
    // the same dialog, and the second OK leads to the mall.
    Role::self()->SetRoleValue(RV_YUANBAO, 9);
    ask({.kind = inspire, .amount = 10, .layer = 1});
    tap("OKButton");
    play::wait(0.4f);
    EXPECT_TRUE(shown("chongzhiTip"));
    EXPECT_FALSE(shown("moshenguwu"));
    tap("OKButton");
    EXPECT_TRUE(goes());
    EXPECT_EQ(mainScene().m_nLayerState, Page::Mall);

    // Silver has no such prompt: the question closes on the first OK. The callback stays uncalled
    // here as well as above, so confirmed is 0 for both halves.
    Role::self()->SetRoleValue(RV_SILVER, 9);
    ask({.kind = inspire, .amount = 10, .of = RV_SILVER});
    tap("OKButton");
    EXPECT_TRUE(goes());
    EXPECT_EQ(confirmed, 0);
}

TEST_F(ConsumeTip, LeavesNoEmptyPopLayerBehindTheRechargePrompt) {
    Role::self()->SetRoleValue(RV_YUANBAO, 9);
    ask({.kind = inspire, .amount = 10, .layer = 1});
    tap("OKButton");
    play::wait(0.4f);
    tap("CancelButton");
    EXPECT_TRUE(goes());
    // The mail button lies on the main page below. An empty layer left over from the prompt would
    // swallow this tap, and RewardLayer wouldn't open.
    tap("MainOtherBtn.miMail");
    EXPECT_TRUE(shown("RewardLayer"));
}

TEST_F(ConsumeTip, LeavesOpenWhatItsCallbackOpens) {
    // The callback opens another pop-up while the question is being answered. The closing that
    // belongs to the OK must take away the question alone and not what has just come.
    pay({.kind = inspire}, {&mainScene(), [](GameMainScene* scene) { scene->enterCommGoldTip(); }});
    play::wait(0.4f);
    tap("OKButton");
    EXPECT_TRUE(goes());
    EXPECT_TRUE(shown("CommGoldTip"));
}

TEST_F(ConsumeTip, LeavesTheTouchesToWhatOpensAboveIt) {
    ask({.kind = inspire, .layer = 1});
    mainScene().enterCommGoldTip();
    play::wait(0.4f);
    // The upper pop-up has to get its tap although the question below is still open; once it is
    // gone, the question must take taps again.
    tap("CommGoldTip.closeBtn");
    play::wait(0.4f);
    EXPECT_FALSE(shown("CommGoldTip"));
    tap("CommonConsumeTip.CancelButton");
    EXPECT_TRUE(goes());
}

TEST_F(ConsumeTip, IsNotAskedAgainOnceItsBoxIsTicked) {
    bool skip = false;
    ask({.kind = inspire, .skip = &skip});
    // Each tap turns the box over and writes through the pointer at once. An odd number of taps
    // leaves skip at true for the OK that follows.
    for (const bool expected : {true, false, true}) {
        tap("Skip");
        EXPECT_EQ(skip, expected);
        EXPECT_EQ(shown("tipsSkip"), expected);
    }
    tap("OKButton");
    EXPECT_TRUE(goes());
    bool other = false;
    // A question with another flag starts with an empty box: the tick belongs to the flag passed
    // in, not to the kind. Without a flag, as in the next question, there is no box at all.
    ask({.kind = inspire, .skip = &other});
    EXPECT_TRUE(shown("Skip") && !shown("tipsSkip"));
    ask({.kind = inspire});
    EXPECT_FALSE(shown("Skip"));
    tap("CancelButton");

    // With the flag set, pay calls back straight away and asks nothing. That is the second
    // confirmation, after the OK above; the two questions in between were replaced and cancelled.
    ask({.kind = inspire, .skip = &skip});
    EXPECT_TRUE(goes());
    EXPECT_EQ(confirmed, 2);
}

TEST_F(PlayGameTip, ARefusalTakesTheTickBack) {
    bool skip = false;
    // The tick is written at once, so every way out except OK has to undo it: Cancel, a closing
    // from outside, and, after the loop, a new question in its place.
    for (const bool cancels : {true, false}) {
        ask({.kind = inspire, .skip = &skip});
        tap("Skip");
        if (cancels) tap("CommonConsumeTip.CancelButton");
        else closeConsumeTip();    // as a cut line does
        EXPECT_TRUE(goes() && !skip);
    }
    ask({.kind = inspire, .skip = &skip});
    tap("Skip");
    ask({.kind = inspire});    // another question takes its place
    EXPECT_FALSE(skip);
    tap("CommonConsumeTip.CancelButton");
    EXPECT_TRUE(goes());
    bool& skipsSureWin = role<RoleGameEvents>().skipsSureWinTip;
    // With 1 the box is ticked by a tap, and Cancel must reset the flag to false. With 0 the flag
    // is set by hand, and Cancel must leave it true, since that question didn't change it.
    for (const int sureWins : {1, 0}) {    // the other question has no box
        open(sureWins, 1);
        if (sureWins) tap("skip_btn");
        else skipsSureWin = true;
        tap("PlayGameTips.CancelButton");
        play::wait(0.4f);
        EXPECT_EQ(skipsSureWin, !sureWins);
    }
}

TEST_F(ConsumeTip, WorksOverABattle) {
    // The Ref keeps the scene alive for the check of isVisible, whatever the director does with
    // it.
    const Ref<stage::Scene> battle = stage::Scene::create();
    stage::director().push(battle.get());
    for (const char* button : {"CancelButton", "OKButton"}) {
        payOver(*battle, {.kind = inspire}, counted());
        play::wait(0.1f);
        tap(button);
        EXPECT_TRUE(goes());
        EXPECT_TRUE(battle->isVisible());
    }
    EXPECT_EQ(confirmed, 1);
}

TEST_F(ConsumeTip, FillsTheKindsThatNoFeatureOwns) {
    // There is no check in the loop on purpose of its own: what counts is that each kind can be
    // filled without an error.
    for (const int kind : {1, 3, 5, 6, 8, 9, 10, 11, 14, 16, 26, 30, 36, 41, 43, 46, 73, 77, 78, 81, 82, 96})
        pay({.kind = kind, .amount = 7, .data = 2});    // a missing group or name is an error in the log
    ask({.kind = 23, .amount = 50, .data = 305});
    EXPECT_EQ(play::shownText("kaixiangziopennum"), "Open 5 of these?");
    EXPECT_EQ(play::shownText("kaixiangziopentype"), "Gold box");
    ask({.kind = 6, .data = 201});
    EXPECT_TRUE(shown("lblBuyNali") && !shown("lblBuyTili"));
}

TEST_F(Notices, OfPlayTimeAreForgottenOnceReadOrWhenTheirKindIsUnknown) {
    // Of these four kinds, 2 alone has something to show. The second call in each pass finds
    // nothing left, whether the first one showed the notice or passed over its kind.
    for (const int kind : {2, 3, 5, 77}) {
        keepPlayTimeNotice(kind);
        mainScene().showPlayTimeNotice(GameMainScene::scene());
        EXPECT_EQ(shown("tishi2"), kind == 2);
        if (kind == 2) tap("CommonConsumeTip1.closeBtn");
        mainScene().showPlayTimeNotice(GameMainScene::scene());
        EXPECT_FALSE(shown("CommonConsumeTip1"));
    }
}

TEST_F(Notices, OfTooLittleLeadToWhereThereIsMore) {
    enter("veteran");
    mainScene().enterCommGoldTip();
    play::wait(0.4f);
    tap("CommGoldTip.Check");
    EXPECT_EQ(mainScene().m_nLayerState, Page::Levy);
    // The introduction has to be up before the tap that sends it away; otherwise it would still
    // lie over the page when the next notice opens.
    play::wait(1.5f);
    play::tap({320, 568});    // the farm introduces itself
    play::wait(0.5f);

    constexpr CommTipType rechargeMore = 4;
    mainScene().enterCommonConsumeTip_new(rechargeMore, 2, 60);
    play::wait(0.4f);
    EXPECT_EQ(play::shownText("tipsInfo_txt"), "Recharge ¥60 more to make this offering.");
    tap("OnBtn4Click");
    EXPECT_EQ(mainScene().m_nLayerState, Page::Mall);
}

TEST_F(Notices, APortraitIsAskedForOnlyOnOkAndOnlyOfAKnownHero) {
    constexpr CommTipType unlockHead = 3;
    constexpr int maChao = 25022;
    std::vector<int> asked;
    server().answer([&](server::Player&, const STRUCT_NCS_ROLE_JIESUO_HEAD_REQUEST& ask, server::Answer&) {
        // The binding works only while the request has exactly one field; a second one would stop
        // the test from compiling.
        const auto [hero] = ask;
        asked.push_back(hero);
    });
    // The first button refuses and the second agrees, and both close the notice. Two rounds
    // therefore leave a single request in asked.
    for (const char* button : {"OnBtn1Click", "OnBtn2Click"}) {
        mainScene().enterCommonConsumeTip_new(unlockHead, 2, maChao);
        play::wait(0.4f);
        EXPECT_EQ(play::shownText("tipsInfo_txt"), "Unlock the portrait of UR Ma Chao?");
        tap(button);
        play::wait(0.4f);
        EXPECT_FALSE(shown("CommonConsumeTip_new"));
    }
    EXPECT_EQ(asked, std::vector{maChao});
    // No hero has the id 7, so the button that would send the request must be missing.
    mainScene().enterCommonConsumeTip_new(unlockHead, 2, 7);
    play::wait(0.4f);
    EXPECT_FALSE(shown("OnBtn2Click"));
}

TEST_F(Notices, TheCallToLogInAgainLeadsToTheLogin) {
    mainScene().enterReLoginLayer();
    play::wait(0.4f);
    // A tap beside the button must not close this notice, as the OK on the next line still needs
    // it.
    play::tap(Point{20, 700});
    tap("GameEnterTip.OKButton");
    play::wait(1);
    EXPECT_FALSE(mainScene().isOnStage());
    EXPECT_EQ(Role::self()->name, "");
}

TEST_F(Notices, APickerGoesWithAnyTapButNotWithACancelledOne) {
    int chosen = 0;
    // The Ref keeps the picker alive after a tap has taken it from its parent, so that getParent
    // can be read and the same picker added again.
    const Ref<Node> picker = Node::create();
    auto* menu = AutoHideMenu::create();
    auto* item = MenuItemImage::create("UI/Common/red.png");
    item->setPosition(300, 500);
    item->setTarget({item, [&](MenuItem*) { ++chosen; }});
    menu->setPosition(0, 0);
    menu->addChild(item);
    menu->setAutoHideObject(picker.get());
    picker->addChild(menu);

    mainScene().addChild(picker.get(), 500);
    stage::touches().began(0, {300, 500});
    // A touch that is cancelled over the item counts neither as a choice nor as a tap, so the
    // picker stays.
    stage::touches().cancelled(0);
    EXPECT_TRUE(picker->getParent());
    play::tap(Point{20, 700});
    EXPECT_FALSE(picker->getParent());
    EXPECT_EQ(chosen, 0);

    mainScene().addChild(picker.get(), 500);
    play::tap(Point{300, 500});
    EXPECT_FALSE(picker->getParent());
    EXPECT_EQ(chosen, 1);
}

TEST_F(Notices, ABarRunsItsLapsBeforeItStops) {
    NewProgressTimer* bar = NewProgressTimer::createWithSpriteAndPos(Sprite::create("UI/Common/barGreen.png"));
    mainScene().addChild(bar);
    int frame = 0;
    std::vector<int> laps;
    bar->pendingLaps = 2;
    bar->targetPercent = 30;
    // The callback notes the frame in which a lap ends. It reads frame by reference, and so the
    // loop below has to count in this variable and not in one of its own.
    bar->lapCallback = {bar, [&](NewProgressTimer*) { laps.push_back(frame); }};
    for (frame = 1; frame <= 50; ++frame) stage::director().step(0.02f);
    // An ASSERT, because the next line reads laps[1]. The laps end 20 frames of 0.02 s apart,
    // which is 0.4 s for a lap; the 50 frames make 1 s, time enough for both laps and the last 30
    // percent.
    ASSERT_EQ(laps.size(), 2u);
    EXPECT_EQ(laps[1] - laps[0], 20);
    EXPECT_EQ(bar->getPercentage(), 30);
}
