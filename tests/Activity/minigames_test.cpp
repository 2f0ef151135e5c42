// Rock, paper and scissors, golden eggs, boats of straw, balloons, the love god's cards, and the tribute.
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/Activity/Games/StrawShop.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/GuessingRules.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StrawBoatRules.h"
#include "Classes/public/TributeRules.h"
#include "protocol/event.h"
#include "protocol/guessing.h"
#include "protocol/lovegod.h"
#include "protocol/tribute.h"
#include "stage/Touch.h"
#include "tests/Activity/Events.h"
#include "tests/Signs.h"

namespace {

class MiniGames : public Events {
protected:
    // The event ids here go to open() and close(), the item ids on the next line to own(), held()
    // and lose(). loveGod and thread are both 755084, so the same number means an event in one
    // call and an item in another; swapping the two names would still compile and run.
    static constexpr int goldenEggs = 755010, boats = 213, balloons = 755050, loveGod = 755084;
    static constexpr int hammer = 151, strawMan = 7304, straw = 117, thread = 755084, token = 806;

    // Runs after the Events constructor and before the body of a test, so both flags are set by
    // the time a test opens one of these pages.
    MiniGames() {
        for (const char* page : {"PlayGameLayerIntrPic", "PayTributeLayerIntrPic"}) userDefaults().setBool(page, true);
    }
    static int numberOf(const char* label) { return std::atoi(text(label).c_str()); }
};

// ================================================================ Rock, paper and scissors

class Guessing : public MiniGames {
protected:
    static constexpr int taishiCi = 5, zhaoYun = 1;    // he has had the first only

    // Hands out a reference into the role's own data, so each call reads what the server's latest
    // answer left there and not a copy from the start of the test.
    static const STRUCT_NS_ACTIVITY_CAIQUAN_INFO& today() { return role<RoleGameEvents>().guessGame; }
    // Leads from the main scene to his page in two steps. The list is asked for first and given a
    // second to arrive, since his page is entered directly by id and not by a tap on that list.
    static void toTaishiCi() {
        mainScene().sendCaiQuanMessage();
        play::wait(1);
        mainScene().enterMainCaiQuan(taishiCi);
        play::wait(0.5f);
    }
};

TEST_F(Guessing, AGameIsShownAndItsPrizeIsInTheBag) {
    mainScene().sendCaiQuanMessage();
    look("PlayGameLayer");
    EXPECT_EQ(text("leftNum"), "5");
    tap("OnHeroBtnClick", 3);    // Zhao Yun, whom he hasn't had, or a neighbour
    EXPECT_TRUE(says("FAMILY_HERO_LOCK"));

    mainScene().enterMainCaiQuan(taishiCi);
    look("PlayGameDetail");
    EXPECT_EQ(text("HeroName"), "Taishi Ci");
    // The prize may be any of these seven items, so their counts are added up and the later check
    // asks merely that the sum has grown.
    const int potions = held(98) + held(801) + held(723001) + held(10) + held(255) + held(99) + held(133);
    tap("shitouhandler");
    play::wait(1.5f);
    EXPECT_EQ(shown("PlayGameEndEffect.win"), today().wins == 1);
    EXPECT_TRUE(shown("shitouL"));
    // The outcome is random, so the expected hand is derived from it: against the player's rock, a
    // win must show scissors and anything else must show paper. A draw would fail here.
    EXPECT_TRUE(shown(today().wins ? "jiandaoR" : "buR"));
    EXPECT_GT(held(98) + held(801) + held(723001) + held(10) + held(255) + held(99) + held(133), potions);
    play::wait(1);
    look("PlayGameEndEffect");
    play::tap(stage::Point{320, 100});
    play::wait(1);
    EXPECT_EQ(text("leftnum"), "4");
}

// One sure win costs 20 ingots. The tick at skip_btn silences the question for single wins, while
// the button that plays all remaining games must go on asking, because it spends more at once.
TEST_F(Guessing, WhoWantsNoQuestionForOneSureWinIsStillAskedForAll) {
    toTaishiCi();
    setValue(RV_YUANBAO, 100);
    tap("bishenghandler");
    play::wait(0.5f);
    tap("skip_btn");
    confirm();
    // The first round checks the win that was confirmed, 100 - 20 = 80, and then taps again
    // without confirm(). The second round finds 60, which shows that the win was paid for and no
    // question held it up. Nothing is tapped in the second round, so 60 is also the stock before
    // the last check.
    for (const int left : {80, 60}) {
        play::wait(3);
        play::tap(stage::Point{320, 100});    // the result
        play::wait(1);
        EXPECT_EQ(ingots(), left);
        if (left == 80) tap("bishenghandler");
    }
    tap("OnWinOnceBtnClick");
    play::wait(0.5f);
    EXPECT_TRUE(shown("PlayGameTips") && !shown("skip_btn"));
    EXPECT_EQ(ingots(), 60);
}

TEST_F(Guessing, SureWinsOpenTheBoxes) {
    toTaishiCi();
    // Exactly enough for the whole day: five games at 20 ingots each leave 0, which the check on
    // the ingots and the attempt to buy more games further down both rely on.
    setValue(RV_YUANBAO, 100);
    tap("OnWinOnceBtnClick");
    confirm();
    play::wait(6);
    look("PlayGameAllResult");
    EXPECT_EQ(count("PlayGameAllResultCCB.leftwin2"), 5);
    tap("PlayGameAllResult.closeClick");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(ingots(), 0);
    EXPECT_EQ(text("wintime_txt"), "5");

    tap("box1.boxicon");
    EXPECT_TRUE(gotAGift());
    const int silver = value(RV_SILVER);
    // Sent directly to the server, past the buttons of the page, so that its own check is tested.
    // The silver is compared as well as the gift window, since a box paid out without a window
    // would otherwise go unnoticed.
    for (const int box : {2, 10}) mainScene().request(STRUCT_NCS_ROLE_CAIQUAN_GETBOXGIFT{box});
    EXPECT_FALSE(gotAGift()) << "he has had one, and hasn't earned the other";
    EXPECT_EQ(value(RV_SILVER), silver);

    tap("shitouhandler");    // no game is left: he can buy more, but has no ingots
    confirm();
    EXPECT_EQ(text("leftnum"), "0");
    order("skip 1d");
    mainScene().sendCaiQuanMessage();
    play::wait(1);
    EXPECT_EQ(text("leftNum"), "5");
}

TEST_F(Guessing, AtMidnightTheOpenPageHasNewGames) {
    toTaishiCi();
    tap("OnGuessOnceBtnClick");
    play::wait(5);
    tap("closeClick");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(text("leftnum"), "0");
    // The page stays open over the change of day and isn't entered again, so the new counts can
    // come to it only through its own refresh.
    order("skip 1d");
    play::wait(0.5f);
    EXPECT_EQ(text("leftnum"), "5");
    EXPECT_EQ(text("wintime_txt"), "0");
}

TEST_F(Guessing, TheServerRefusesWhatTheGameDoesNotOffer) {
    // The wait after each request gives the answer time to arrive; without it the checks below
    // could pass merely because nothing had come back yet.
    const auto ask = [](int opponent, int hand) {
        mainScene().request(STRUCT_NC_CAIQUAN_GAMESTART{opponent, hand}), play::wait(0.2f);
    };
    ask(zhaoYun, guessGame::Rock);
    ask(99, guessGame::Rock);
    ask(taishiCi, 7);
    EXPECT_EQ(today().gamesPlayed, 0);
    EXPECT_FALSE(shown("PlayGameEndEffect"));
    // The day has five games, so 0 and -1 are too few and 6 is one too many. The last number aims
    // at the price: at 20 ingots a win, (1 << 30) * 20 is 5 * 2^32, which cut to 32 bits is 0 and
    // would look affordable to anybody.
    for (const int games : {0, -1, 6, 1 << 30}) {
        mainScene().request(STRUCT_NCS_ACTIVITY_CAIQUAN_GAMEMORE{taishiCi, guessGame::SureWin, games});
        play::wait(0.2f);
    }
    EXPECT_EQ(today().gamesPlayed, 0);
    EXPECT_FALSE(shown("PlayGameAllResult"));
}

TEST_F(Guessing, PastGamesAreListedTheLatestFirst) {
    // The log is pushed without the page having asked for it, oldest entry first. The page turns
    // the order round: Taishi Ci, sent last, heads the list, and the streak of 3 belongs to the
    // second row.
    server().push(STRUCT_NS_ACTIVITY_CAIQUAN_LOG{.entries = {{.winStreak = 3, .opponentId = zhaoYun}, {.opponentId = taishiCi}}});
    look("PlayGameLog");
    EXPECT_EQ(text("PlayGameLogInfo.HeroName"), "Taishi Ci");
    EXPECT_EQ(text("liansheng", 2), textOf("CAIQUAN_LIANSHENG", 3));
}

// ================================================================ Golden eggs

TEST_F(MiniGames, AnEggPaysTheHammerBack) {
    open(goldenEggs);
    own(hammer, 2);
    setValue(RV_YUANBAO, 10);
    toEntry(toLimitedHub, "zajindan");
    look("Activity_ZJD");
    tap("eggclick", 2);
    play::wait(2);
    EXPECT_TRUE(shown("Activity_ZJD_BG"));
    EXPECT_EQ(held(hammer), 1);
    const int won = ingots();
    // He began with 10 ingots and now has exactly 50, 100 or 300, so the gain over his old stock
    // is 40, 90 or 290. The value read here is the whole stock, which is why it can be compared
    // with the label below.
    EXPECT_TRUE(won == 50 || won == 100 || won == 300) << won;
    // After two seconds the answer is already in the role's data, but the label must not give the
    // prize away before the animation does. It is read again two seconds later, when it has to
    // agree.
    EXPECT_EQ(text("RoleInfoLayer.YuanBao"), "10") << "the egg is still whole";
    play::wait(2);
    EXPECT_EQ(text("RoleInfoLayer.YuanBao"), std::to_string(won));
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(text("jinbishuliang"), std::to_string(won));
    play::wait(6);
    tap("eggclick", 2);
    EXPECT_EQ(held(hammer), 1) << "it is broken";
    // gotAGift() is called here for what it does to the gift window, and its result is dropped;
    // the check that matters is that the last hammer is gone.
    tap("eggclick", 1), play::wait(4), gotAGift();
    EXPECT_EQ(held(hammer), 0);
    tap("eggclick", 3);
    EXPECT_TRUE(says("HAMMER_NEED_MORE", 10));

    // A payment of 98 brings 9 hammers. A second one makes 196 for the day, yet adds a single
    // hammer, because the day's total stops at 10.
    recharge(pay98);
    EXPECT_EQ(held(hammer), 9);
    recharge(pay98);
    EXPECT_EQ(held(hammer), 10) << "no more in a day";
    // Eggs 2 and 1 were broken above, so this is the last whole one. Breaking it must reset all
    // three entries to 0 instead of leaving a board with nothing to hit.
    tap("eggclick", 3), play::wait(4), gotAGift();
    EXPECT_EQ(role<RoleEvents>().activityBlock.goldenEggs, std::vector(3, 0)) << "new ones are laid";

    close(goldenEggs);
    tap("OnRewardBtnClick");
    EXPECT_TRUE(says("ACTIVITY_CLOSED"));
}

// ================================================================ Boats of straw

TEST_F(MiniGames, BoatsGiveWhatTheyHoldAndOthersCome) {
    open(boats);
    own(strawMan, 60);
    toEntry(toLimitedHub, "caochuanjiejian");
    play::wait(3);
    look("Activity_caochuanjiejian");
    const auto seen = role<RoleGameEvents>().strawBoats.size();
    // An ASSERT, because the rest of the test reckons with a full row of boats and would say
    // little without one.
    ASSERT_EQ(seen, 7u);
    const int before = held(straw);
    tap("ShootBtnClick");
    // The button is locked while the shot is in the air, which keeps a second tap from sending
    // another. The bar, on the other hand, moves at once.
    EXPECT_FALSE(enabled("ShootBtn"));
    EXPECT_EQ(text("Activity_caochuanjiejian.expNum"), "1/30");
    play::wait(5);
    EXPECT_TRUE(enabled("ShootBtn"));
    EXPECT_EQ(held(strawMan), 59);
    EXPECT_GT(held(straw), before);

    // Each volley takes four straw men. Counting one point a shot, seven volleys bring the bar to
    // 1 + 7 * 4 = 29 and the eighth to 33, which is held at 30.
    for (int volley = 0; volley < 8; ++volley) tap("ShootManyClick"), play::wait(5);
    EXPECT_EQ(text("Activity_caochuanjiejian.expNum"), "30/30");
    // Adds up the straw that all boats now in the row would drop. This has to happen before the
    // shot, because the boats in the role's data may be others afterwards.
    int whole = 0;
    for (const int size : role<RoleGameEvents>().strawBoats)
        for (const RewardItem& each : drops(strawBoats::dropOf(size, boats))) whole += each.id == straw ? each.count : 0;
    const int had = held(straw);
    tap("ShootManyClick");
    play::wait(5);
    EXPECT_EQ(held(straw) - had, whole) << "a full bar hits all";
    // Of 60 straw men one went with the first shot and 32 with the volleys, and the full bar takes
    // one more: 26 are left. The button for volleys thus costs 1 and not 4 when the bar is full.
    EXPECT_EQ(held(strawMan), 59 - 8 * 4 - 1) << "with a single shot";
    EXPECT_EQ(text("Activity_caochuanjiejian.expNum"), "0/30");
}

TEST_F(MiniGames, TheLootOfBoatsFliesThoughTheirEventEndsMeanwhile) {
    open(boats);
    own(strawMan, 1);
    toEntry(toLimitedHub, "caochuanjiejian");
    play::wait(3);
    tap("ShootBtnClick");
    // Closed between the shot and its loot. The shot was accepted while the event ran, so its loot
    // must still be shown, while a new action on the page is refused.
    close(boats);
    // Empties the layer first, so that whatever is found on it 1.1 seconds later can only have
    // been added since.
    mainScene().checkAnimationLayer()->removeAllChildren();
    play::wait(1.1f);
    EXPECT_FALSE(mainScene().checkAnimationLayer()->getChildren().empty());
    play::wait(3);
    tap("getshovelBtnClick");
    EXPECT_TRUE(says("ACTIVITY_CLOSED"));
}

TEST_F(MiniGames, StrawIsExchangedAsOftenAsTheOfferHolds) {
    open(boats);
    own(straw, 55);
    toEntry(toLimitedHub, "caochuanjiejian");
    play::wait(3);
    tap("duihuanBtnClick");
    look("Activitycaochuanduihuan");
    EXPECT_EQ(text("shengyushuliang"), "5");
    tap("duihuanClick");
    play::wait(0.5f);
    tap("queding");
    settle();
    EXPECT_EQ(text("Activitycaochuanduihuan.num"), "45");
    EXPECT_EQ(text("shengyushuliang"), "4");

    // Opens the question for a single exchange directly, without the page's button. It goes
    // through the same offer, so the straw falls by another 10, from 45 to 35.
    askForOneExchange(role<RoleGameEvents>().strawOffers[0]);
    look("Activitycaochuanduihuantip");
    tap("Activitycaochuanduihuantip.queding");
    settle();
    EXPECT_EQ(held(straw), 35);

    const int buns = held(98);
    // Two of five exchanges are used and 35 straw is left, so four more are too many for the
    // offer, and at 10 straw each would cost 40. A count of -1 must not turn the exchange round
    // and pay straw out, and 99 stands for an unknown offer. Both sides of the trade are compared
    // afterwards.
    for (const auto& [offer, count] : {std::pair{1, 4}, {1, -1}, {99, 1}}) {
        mainScene().request(STRUCT_DAOCAOREN_EXCHANGE{offer, count});
        play::wait(0.2f);
    }
    EXPECT_EQ(held(98), buns);
    EXPECT_EQ(held(straw), 35);
    close(boats);
    mainScene().request(STRUCT_MISSILE_ONE{});
    play::wait(0.3f);
    EXPECT_TRUE(says("ACTIVITY_CLOSED"));
}

// ================================================================ Balloons

TEST_F(MiniGames, AllTwelveBalloonsHoldAPrizeAndATicketBringsNewOnes) {
    open(balloons);
    setValue(RV_YUANBAO, 1000);
    toEntry(toHub, "BallonShoot");
    look("BalloonShoot");
    EXPECT_EQ(text("gold"), "0");
    // The second tap falls into the flight of the first dart and has to be ignored: balloon 4
    // stays enabled, and the price moves from 0 to 10 and not on to 20.
    tap("qi3Btn");
    tap("qi4Btn");    // too early
    play::wait(3);
    EXPECT_EQ(ingots(), 1000) << "the first shot is free";
    EXPECT_EQ(text("gold"), "10");
    EXPECT_FALSE(enabled("qi3"));
    EXPECT_TRUE(enabled("qi4"));
    // The twelve nodes have different names, so their counts are added up. The sum must be 1 after
    // one shot, whichever of them it is.
    EXPECT_EQ(count("BalloonShoot.biao1") + count("biao2") + count("biao3") + count("biao4") + count("biao5") + count("biao6") +
                  count("biao7") + count("biao8") + count("biao9") + count("biao10") + count("biao11") + count("biao12"),
              1);

    // Balloon 3 was shot above and is left out. Each shot takes three seconds, and a tap during
    // one would be lost, hence the wait.
    for (int balloon = 1; balloon <= 12; ++balloon)
        if (balloon != 3) tap(format("qi%dBtn", balloon)), play::wait(3);
    // The price rises by 10 with each shot. After the free one the other eleven cost 10 + 20 + ...
    // + 110, which is 10 * 66 = 660, so 340 ingots remain.
    EXPECT_EQ(ingots(), 1000 - 10 * 66);
    EXPECT_EQ(role<RoleGameEvents>().balloonBoard.tickets, 1) << "one for both of the best";
    tap("RefreashBtn");
    look("BalloonShootReward");
    tap("lingquBtn");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(count("yilingqu"), 1);
    tap("BalloonShootReward.closeHandler");
    play::wait(0.5f);

    // Uses up the one ticket: the board is filled again and the price starts from 0, so the next
    // first shot is free as well. The second tap finds no ticket and must leave a message.
    tap("RefreashAllBtn");
    play::wait(2);
    EXPECT_EQ(text("cinum"), "1/3");
    EXPECT_EQ(text("gold"), "0");
    EXPECT_TRUE(enabled("qi3"));
    tap("RefreashAllBtn");
    EXPECT_TRUE(says("ATIVITY_BALLON_SHOOT_NOTICKET"));
}

TEST_F(MiniGames, AtMidnightTheOldBoardCannotBePlayed) {
    open(balloons);
    toEntry(toHub, "BallonShoot");
    // The page still shows yesterday's board, so its balloon may not be shot on the new day.
    // Entering the page again fetches the new board, and there the same tap counts.
    order("skip 1d");
    tap("qi1Btn");
    EXPECT_TRUE(says("ATIVITY_BALLON_SHOOT_REFRESH"));
    toEntry(toHub, "BallonShoot");
    tap("qi1Btn");
    play::wait(3);
    EXPECT_FALSE(enabled("qi1"));
}

// ================================================================ The love god

class LoveGod : public MiniGames {
protected:
    // The event is opened before the main page is entered, since the way in is a button on that
    // page. All tests of this fixture start here and find the love god's page on the screen.
    void visit() {
        open(loveGod);
        mainScene().enterMainPage();
        play::wait(0.5f);
        tap("GameMainLayer.LoveGodBtn");
        play::wait(1);
    }
    static const STRUCT_NS_UPDATE_DISCOVER_TREASURE& board() { return role<RoleDrawEvents>().loveBoard; }
};

TEST_F(LoveGod, ACardCostsAThreadAndTheFinalPrizeLeadsOn) {
    visit();
    look("Activity_LoveGod");
    tap("Activity_LoveGodCCB.BtnItem", 8);
    EXPECT_TRUE(says("LOVE_GOD_NEED"));
    own(thread, 40);
    tap("Activity_LoveGodCCB.BtnItem", 8);
    play::wait(3);
    EXPECT_EQ(held(thread), 39);
    EXPECT_EQ(board().opened.size(), 1u);
    gotAGift();

    // The second tap comes while the first search may still be turning cards, and mustn't start
    // another one. The checks below compare threads, open cards and the place of the prize to
    // prove it.
    tap("OnAutoFindClick");
    tap("OnAutoFindClick");
    play::wait(2);
    // If the very first card of the search is the prize, two cards are open in all, counting
    // number 8 from above, and the window isn't demanded in that case.
    EXPECT_TRUE(gotAGift() || board().opened.size() == 2);
    EXPECT_EQ(40 - held(thread), int(board().opened.size())) << "as many as it took";
    ASSERT_GE(board().nextWheelLattice, 0);
    // The search goes through the cards in order and stops at the prize. With the prize at 12
    // nothing beyond 12 may be open; with the prize at 3 the highest is 8, the card he turned by
    // hand, which explains the max().
    EXPECT_LE(board().opened.rbegin()->first, std::max(board().nextWheelLattice, 8)) << "his second tap doesn't search behind it";
    // The place of the button is kept as a point on the screen before it is tapped, because the
    // second touch must land there even if another node has taken its place.
    const stage::Point there = play::find("OnGoBtnClick").convertToWorldSpace({20, 20});
    // play::rest is shared by all taps, so it is set to 0.3 for this one alone and put back right
    // after. The raw touch then follows quickly enough to act as the second half of a double tap.
    const float usual = std::exchange(play::rest, 0.3f);
    tap("OnGoBtnClick");
    play::rest = usual;
    stage::touches().tap(0, there);
    play::wait(1);
    EXPECT_EQ(text("turns_txt"), "2");
    EXPECT_TRUE(board().opened.empty()) << "his second tap turns no card";
    tap("OnRewardPreviewBtnClick");
    look("Activity_LoveGod_preview");
}

TEST_F(LoveGod, WhoLeavesAtOnceSeesHisFindToo) {
    visit();
    own(thread, 1);
    tap("Activity_LoveGodCCB.BtnItem", 8);
    // Leaves before the card has finished turning, which takes up to three seconds in the test
    // above. The thread is spent by then, so the gift has to appear over whichever page he is on.
    play::wait(0.3f);
    tap("Activity_LoveGod.backBtn");
    play::wait(2.5f);
    EXPECT_FALSE(shown("Activity_LoveGod"));
    EXPECT_TRUE(gotAGift());
}

TEST_F(LoveGod, PacksTasksAndGiftsPayOnce) {
    visit();
    tap("OnTagTreasureClick");
    look("Activity_LoveGod");
    tap("BuyClick");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(held(thread), 1);
    // Asks for the free pack again without the page, whose button has already moved on to the next
    // pack.
    mainScene().request(STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE{755601});
    EXPECT_FALSE(gotAGift());
    tap("BuyClick");    // the next one is for money
    play::wait(1);
    settle();
    // One thread came from the free pack and six from the paid one. The gift for the recharge
    // below adds five more, which makes 12.
    EXPECT_EQ(held(thread), 7);
    EXPECT_EQ(moneyTaken(), 6);

    recharge(pay30);
    tap("OnTagFeedbackClick");
    look("Activity_LoveGod");
    tap("BuyClick");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(held(thread), 12);
    tap("OnTagDelegateClick");
    look("Activity_LoveGod");
    close(loveGod);
    play::wait(0.5f);
    EXPECT_FALSE(shown("Activity_LoveGod"));
}

TEST_F(LoveGod, AShuffleShowsAllCardsAndChangesNone) {
    visit();
    tap("OnShuffleBtnClick");
    // Caught in the middle of the animation, when all 36 cards lie face up. Six seconds later all
    // 36 must show their backs again, and none may count as opened.
    play::wait(1.2f);
    EXPECT_EQ(count("Activity_LoveGodCCB.ItemIcon"), 36);
    play::wait(6);
    EXPECT_EQ(count("Activity_LoveGodCCB.cardfont_img"), 36);
    EXPECT_TRUE(board().opened.empty());
    tap("OnTagTreasureClick");
    EXPECT_TRUE(shown("other_node")) << "touches reach the page again";
}

// ================================================================ The tribute

TEST_F(MiniGames, TheCourtPaysForWhatItWants) {
    // The bag gives up items by uuid and not by id, so each round looks up one entry of this id
    // and loses it, until none is counted. An item spread over several entries is thus removed
    // completely.
    const auto dropAll = [&](int item) {
        while (held(item) > 0) lose(Role::self()->bag.getItemByID(item)->info.uuid);
    };
    const auto itemOf = [](int good) { return GongPinTableData::getById(good)->itemId; };
    logInAgain("veteran");    // who has come far enough
    // Bound after the new login, as it refers to data of the role now playing. It follows the
    // server from here on, so values needed later are copied out of it.
    const STRUCT_NCS_CHAOGONG_INFO& wanted = role<RoleGameEvents>().tribute;
    // Takes away everything the court could ask for, whichever two goods it wants today, so that
    // the first offer is sure to fall short.
    for (const auto& [id, good] : GongPinTableData::dataMap) dropAll(good->itemId);
    mainScene().enterPayTributeLayer();
    look("PayTributeLayer");
    tap("jingong_click");
    EXPECT_TRUE(says("CHAOGONG_ITEM_NOT_ENOUGH"));

    // Copied, because wanted may name other goods once the offer is accepted, and the check that
    // this one was used up would then look at the wrong item.
    const int first = itemOf(wanted.good1);
    own(first, wanted.count1), own(itemOf(wanted.good2), wanted.count2);
    EXPECT_TRUE(tribute::canOffer());
    tap("jingong_click");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(held(first), 0);
    EXPECT_EQ(text("Number03"), "9/10");
    mainScene().request(STRUCT_NCS_CHAOGONG_JINGONG{wanted.times, wanted.good1, wanted.good2});
    EXPECT_FALSE(gotAGift());

    const int tokens = held(token), good = wanted.good1;
    // A new wish costs one token. When the tokens are gone, as arranged below, the same button
    // asks first and then takes 10 ingots, which is all he has.
    tap("shuaxin_click");
    EXPECT_NE(wanted.good1, good);
    EXPECT_EQ(held(token), tokens - 1);
    dropAll(token);
    setValue(RV_YUANBAO, 10);
    tap("shuaxin_click");
    play::wait(0.5f);
    look("PayTributeTips");
    tap("PayTributeTips.accept");
    play::wait(0.5f);
    EXPECT_EQ(ingots(), 0);
}

TEST_F(MiniGames, AStrawManLightsTheDotOfTheBoats) {
    open(boats);
    play::wait(0.5f);
    // An item that has nothing to do with the boats comes first, to show that the dot reacts to
    // the straw man and not to just any new item.
    order("give 98 1");
    EXPECT_FALSE(Role::self()->hasActivityNotification(HubEntry::StrawBoats));
    order(format("give %d 1", strawMan));
    EXPECT_TRUE(Role::self()->hasActivityNotification(HubEntry::StrawBoats));
}

// ================================================================ After a cut line

TEST_F(MiniGames, AreThereAgainAfterACutLine) {
    // The cost is the item one try uses up. It is 0 for the balloons, whose first shot is free, so
    // that game is judged by the price on its page instead.
    const struct {
        int event;
        void (*hub)();
        const char *entry, *button;
        int cost;
    } games[] = {{goldenEggs, toLimitedHub, "zajindan", "eggclick", hammer},
                 {boats, toLimitedHub, "caochuanjiejian", "ShootBtnClick", strawMan},
                 {balloons, toHub, "BallonShoot", "qi1Btn", 0}};
    for (const auto& game : games) {
        SCOPED_TRACE(game.entry);
        logInAgain("veteran");
        open(game.event);
        toEntry(game.hub, game.entry);
        play::wait(3);
        const int had = held(game.cost);
        // The server falls silent before the tap and speaks again only after the line is cut, so
        // the page never hears an answer to this try. After the next login he must still own what
        // the try would have cost, and one more try must take exactly one. The veteran has to own
        // these items already, as none are given here.
        server().setSilent(true);
        tap(game.button);
        server().cut();
        play::wait(1);
        server().setSilent(false);

        enter("veteran");
        toEntry(game.hub, game.entry);
        play::wait(3);
        EXPECT_EQ(held(game.cost), had);
        tap(game.button);
        play::wait(5);
        gotAGift();
        if (game.cost) EXPECT_EQ(held(game.cost), had - 1);
        else EXPECT_EQ(text("BalloonShoot.gold"), "10");
    }
}

// ================================================================ In the city

TEST_F(Signs, OfTheMiniGames) {
    using namespace signs;
    // Static lambdas can be used inside other lambdas without being captured. That keeps the
    // lambdas of the table free of captures too.
    static constexpr auto games = []() -> RoleGameEvents& { return role<RoleGameEvents>(); };
    static constexpr auto courtWants = [] {
        games().tribute = {.good1 = 1, .count1 = 1, .good2 = 2, .count2 = 1};
        own(755301, 1), own(755302, 1);
    };
    // All five games are played, so the reason of the first row, games left over, is out of the
    // way. What remains is the box for two wins, and claiming box 2 must remove the sign.
    static constexpr auto hasWonTwice = [] { games().guessGame = {.gamesPlayed = 5, .wins = 2}; };
    static constexpr auto hasAStrawTask = [] {
        runs<22>();
        row<ActivityTableData>(eventOf(22)).tasks = {45501};
        role<RoleTasks>().achievements[45501] = {45501, 5};
    };
    // Each row sets up a reason for a sign and then lists changes that take the reason away, one
    // by one. The court's sign, for example, must go once ten tributes are made, and equally when
    // one of the two goods is missing.
    expect({{"Tip_relax",
             54,
             [] { role<RoleScreens>().firstVisit.guessingGame = true; },
             {[] { games().guessGame.gamesPlayed = 5; }, [] { role<RoleScreens>().firstVisit.guessingGame = false; }}},
            {"Tip_relax", 54, hasWonTwice, {[] { games().guessGame.claimedBoxes = {2}; }}},
            {"Tip_trust", 38, courtWants, {[] { games().tribute.times = 10; }, [] { own(755302, 0); }}},
            {"CaochuanBtn.dot", 0, hasAStrawTask, {[] { role<RoleTasks>().achievements[45501].taken = true; }}}});
}

}    // namespace
