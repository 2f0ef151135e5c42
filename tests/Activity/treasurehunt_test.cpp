// The treasure hunt: dice, the walk, what its cells hold, and the bets.
#include "tests/Activity/Events.h"

#include "Classes/GameMain/Activity/Hunt/hunt.h"
#include "stage/Touch.h"

namespace {

// Plays the hunt on its board with dice whose numbers are ordered beforehand, so that the cell
// where a walk ends is known. A walk leaves something to take, and the die stays away until that
// is done; this is why roll() and take() go in pairs. The tests compare the screen with
// hunt::state(), the client's picture of the board, also after a cut line, a new login or a leap
// over midnight. HuntRoad and HuntGuess check the rules for walking and for the hands without a
// server.
class Hunt : public Events {
protected:
    static constexpr int event = 753033;

    void toBoard() {
        mainScene().askActivity_FindTreasureLayer();
        play::wait(1);
    }
    // The order fixes the number before the die is tapped. The wait grows with the walk: four
    // points take 2.8 + 4 * 0.55 = 5 seconds, and a shorter wait would look at the board while he
    // is still walking.
    void roll(int points) {
        order(format("huntroll %d", points));
        tap("diceClick");
        play::wait(2.8f + 0.55f * float(points));
    }
    static void take() { tap("takeClick"), play::wait(1); }
    static void closeReward() { play::wait(1), play::tap(stage::Point{320, 1000}), play::wait(0.5f); }
    // The first cell of the list is the one where he stands. With no board received yet, at(0)
    // throws.
    static int place() { return hunt::state().cells.at(0).cellNumber; }
};

}    // namespace

TEST(HuntRoad, LeadsAsFarAsTheDieSays) {
    // All cells are coins, so a blank on the road can only have been put there by the road itself.
    const auto cells = [](int from, int count) {
        hunt::Road::Cells list;
        for (int i = 0; i < count; ++i) list.push_back({.cellNumber = from + i, .cellType = hunt::Coins});
        return list;
    };
    // The road shows seven cells, and points are held between 0 and 6. In the first case he walks
    // six steps from cell 1 to 7; cells 8 and 9 are known ahead, and the other four places are
    // blank. The 99 walks only six steps, the -3 none.
    const struct {
        int shown, ahead, points, steps, first, blanks;
    } cases[] = {{7, 2, 6, 6, 7, 4}, {7, 6, 6, 6, 7, 0}, {3, 0, 1, 1, 2, 5}, {7, 1, 99, 6, 7, 5}, {7, 0, -3, 0, 1, 0}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.points);
        hunt::Road road;
        road.show(cells(1, c.shown));
        road.lead(cells(8, c.ahead), c.points);
        int steps = 0;
        while (c.steps && road.walkOn()) ++steps;
        // The last step makes walkOn() return false, so the loop counts one too few and the sum
        // adds it. With no steps to take, walkOn() isn't called at all.
        EXPECT_EQ(steps + (c.steps > 0), c.steps);
        EXPECT_EQ(road[0].cellNumber, c.first);
        int blanks = 0;
        for (int i = 0; i < hunt::Road::steps; ++i) blanks += road[i].cellType == hunt::Blank;
        EXPECT_EQ(blanks, c.blanks);
    }
}

TEST(HuntGuess, ShowsTheHandThatFitsTheResult) {
    using namespace hunt;
    // The first argument is the player's own hand and the result is the other's: scissors win
    // against paper and lose against rock.
    EXPECT_EQ(against(Scissors, true), Paper);
    EXPECT_EQ(against(Rock, true), Scissors);
    EXPECT_EQ(against(Paper, true), Rock);
    EXPECT_EQ(against(Scissors, false), Rock);
    EXPECT_EQ(against(Rock, false), Paper);
    EXPECT_EQ(against(Paper, false), Scissors);
}

TEST_F(Hunt, SellsDiceInTiers) {
    open(event);
    // Enough for two dice at 50 ingots, but neither for a third nor for five at 220. After buying
    // two he has 20 left.
    setValue(RV_YUANBAO, 120);
    toHub();
    tap("findtreasure");
    play::wait(0.5f);
    EXPECT_EQ(all("condition"), (std::vector<std::string>{"For every hunter", "For 50 ingots each", "Five for 220 ingots",
                                                          "Recharge ¥30", "Recharge ¥98", "Recharge ¥328"}));
    tap("lingquBtn"), closeReward();
    EXPECT_EQ(text("DiceNum"), "2");
    // Offers that can be taken stand first. The free one is used up, so it comes right behind the
    // single dice.
    EXPECT_EQ(placeOf("For every hunter", "condition"), 2) << "only one other can be taken now";

    tap("lingquBtn");
    play::wait(0.5f);
    tap("addBuyNumOne");
    EXPECT_EQ(text("Price"), "100");
    EXPECT_FALSE(enabled("addBuyNumOne")) << "he can't pay three";
    tap("QueDing"), closeReward();
    EXPECT_EQ(ingots(), 20);
    EXPECT_EQ(held(hunt::die), 4);
    EXPECT_FALSE(enabled("lingquBtn"));

    recharge(pay30);
    EXPECT_EQ(text("money_progress"), "30/328");
    // The order changes with every purchase and recharge, so the row is looked up by its text.
    EXPECT_TRUE(enabled("lingquBtn", placeOf("Recharge ¥30", "condition")));

    tap("lingquBtn", placeOf("Five for 220 ingots", "condition"));
    play::wait(0.5f);
    EXPECT_EQ(text("itemname"), "Hunter's Die x5");
}

TEST_F(Hunt, KeepsWhatWaitsWhenTheLineIsCut) {
    open(event);
    toBoard();
    order("huntroll 1");
    tap("diceClick");
    play::wait(1.5f);    // the number is on the die, and he hasn't walked
    server().cut();
    play::wait(12);
    if (shown("miOK")) tap("miOK"), play::wait(5);
    toBoard();
    // The server had moved him from cell 1 to 2 before the line was cut, though he never saw the
    // walk.
    EXPECT_EQ(place(), 2);
    ASSERT_EQ(hunt::state().eventType, hunt::Item);
    // There is no die while the item waits, or he could roll past it.
    EXPECT_FALSE(shown("diceClick"));
    take();
    EXPECT_EQ(hunt::state().eventType, hunt::Nothing);
    EXPECT_TRUE(shown("diceClick"));

    // Cell 2 and four more make cell 6. Nothing can be taken there before he has chosen a hand and
    // guessed.
    roll(4);    // to the stranger
    EXPECT_FALSE(shown("takeClick"));
    tap("menuCallbackGuessSure");
    EXPECT_TRUE(says("FINDTREASURE_GUESS_CHOOSE"));
    tap("buhandler");
    tap("menuCallbackGuessSure");
    logInAgain();    // he didn't see how it ended
    toBoard();
    EXPECT_EQ(shown("win"), hunt::state().guessWon);
    // Exactly one of the two is shown, so the board can't come back without a result or with both.
    EXPECT_NE(shown("lose"), shown("win"));
    take();
    EXPECT_TRUE(shown("diceClick"));
}

TEST_F(Hunt, WhoLeavesDuringARollIsFree) {
    open(event);
    toBoard();
    tap("diceClick");
    mainScene().enterMainPage();
    play::wait(2);
    // The roll locks the screen while it runs. Leaving must take the lock off, or nothing could be
    // tapped afterwards.
    EXPECT_FALSE(stage::TouchLock::any() || mainScene().isWaittingLayerOn());
    toBoard();
    // He left right after the tap, and all three free rolls are still there.
    EXPECT_EQ(hunt::state().freeRolls, 3);
}

TEST_F(Hunt, AGuessEndsAsItsHandsSay) {
    open(event);
    order("huntlaps 4");
    order("give 118 9");
    toBoard();
    // Twenty cells complete the lap. The fourth roll is no longer one of the day's three free
    // ones.
    for (const int points : {4, 4, 6, 6}) roll(points), take();    // the fifth lap brings a try
    ASSERT_EQ(text("guesstimes"), "1");
    tap("GuessClick");
    play::wait(0.5f);
    tap("jiandaohandler");
    tap("menuCallbackGuessSure");
    play::wait(2);
    // The test doesn't know beforehand who wins, so it reads the result and expects the hand on
    // the right that fits it: paper if his scissors won, rock if they lost.
    const bool won = hunt::state().guessWon;
    EXPECT_TRUE(shown("Activity_FindTreasureGuess.jiandaoL"));
    EXPECT_TRUE(shown(won ? "Activity_FindTreasureGuess.buR" : "Activity_FindTreasureGuess.shitouR"));
    EXPECT_EQ(shown("Activity_FindTreasureGuess.winTXT"), won);
    tap("surecloseBtn");
    tap("buhandler");
    tap("menuCallbackGuessSure");
    EXPECT_TRUE(says("MIJINGXUNBAO_GUESS_NO_TIMES"));
}

TEST_F(Hunt, EndsWithTheFifthLap) {
    open(event);
    order("huntlaps 1");
    toBoard();
    tap("yinBtn");
    play::wait(0.5f);
    EXPECT_FALSE(shown("BagGiftOpenInfo")) << "only what it holds";
    toBoard();
    // After five laps the die refuses and both boxes give what they hold, each once.
    order("huntlaps 5");
    toBoard();
    tap("diceClick");
    EXPECT_TRUE(says("MIJINGXUNBAO_BOX_FULL"));
    tap("yinBtn");
    EXPECT_TRUE(gotAGift());
    tap("jinBtn");
    EXPECT_TRUE(gotAGift());
    EXPECT_FALSE(enabled("yinBtn"));
    EXPECT_FALSE(enabled("jinBtn"));
}

TEST_F(Hunt, OldCoinsLeadToWhoTakesThem) {
    open(event);
    toBoard();
    tap("OldBusinessmanClick");
    EXPECT_TRUE(says("ACTIVITY_CLOSED"));
    constexpr int merchant = 754044;
    open(merchant);
    tap("OldBusinessmanClick");
    play::wait(0.5f);
    EXPECT_TRUE(shown("OldBusinessmanPanel"));
}

TEST_F(Hunt, TheWayBackEndsAtItsPanelWhileThereIsOne) {
    open(event);
    toHub();
    tap("findtreasure");
    for (const char* there : {"giftItems", "svMenu"}) {
        play::wait(0.5f);
        tap("enter");
        play::wait(1);
        // In the second round the event closes while he is on the board. Its panel is gone by
        // then, so the way back ends at the menu. The comparison goes through std::string because
        // == on two char pointers would compare addresses.
        if (there == std::string("svMenu")) close(event);
        tap("Activity_FindTreasureLayer.backBtn");
        EXPECT_TRUE(shown(there)) << there;
    }
}

TEST_F(Hunt, HasADotWhileSomethingIsFree) {
    const auto dot = [] { return Role::self()->hasActivityNotification(HubEntry::TreasureHunt); };
    open(event);
    // Dice that wait to be taken are free as well and would keep the dot on after the last free
    // roll.
    mainScene().request(STRUCT_NC_ACTIVITY_TREASUREHUNT_LINGQU_SHAIZI{1, 0, 1});    // the dice for every hunter
    toBoard();
    for (const int points : {1, 2, 4}) {
        EXPECT_TRUE(dot());
        roll(points), take();
    }
    EXPECT_FALSE(dot());
    order("skip 1d");
    EXPECT_TRUE(dot());

    // With all laps done even a new day brings no free rolls, so the dot has no reason to return.
    order("huntlaps 5");
    order("skip 1d");
    EXPECT_FALSE(dot()) << "no die rolls any more";
    EXPECT_EQ(hunt::state().freeRolls, 0);
}

TEST_F(Hunt, ThreeRollsADayAreFree) {
    open(event);
    toBoard();
    for (const int points : {1, 2, 4}) roll(points), take();    // none of them ends on a lucky cell
    EXPECT_TRUE(shown("lblcost"));
    tap("diceClick");
    play::wait(0.5f);
    // He has no die to pay with, so OK leads to where they are had.
    tap("OKButton");
    EXPECT_TRUE(shown("giftItems")) << "the panel that has dice";
    toBoard();
    order("skip 1d");
    EXPECT_TRUE(shown("lblfree")) << "midnight finds him on the board";
    EXPECT_EQ(hunt::state().freeRolls, 3);
}
