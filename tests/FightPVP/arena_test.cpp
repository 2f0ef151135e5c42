// The arena, as a player uses it.
#include "tests/FightPVP/Duels.h"

#include "Classes/Core/role/RoleArena.h"
#include "Classes/FightPVP/Arena/PvpJJCzr.h"
#include "Classes/GameMain/kit/Heroes/PVPHeroContrastListItem.h"
#include "Classes/public/ArenaRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"
#include "base/UserDefaults.h"
#include "protocol/bag.h"
#include "tests/Hands.h"

namespace {

// Plays the arena through its pages: taps buttons by name, then compares shown texts, coins,
// ingots and stored values. A test sets its rank or values by order, opens the page and
// challenges; seeItThrough then waits for the duel, skips it and returns to the main scene. State
// lasts through a test, so later numbers build on earlier steps. Where a purchase is asked about,
// confirm agrees to it, and declineRecharge turns down the offer that follows when ingots are
// short.
class Arena : public Duels {
protected:
    // The seed is fixed before any fight, as the tests below expect particular wins and defeats.
    Arena() { order("seed 1"); }

    static void open() {
        mainScene().selectPvp(false);
        play::wait(0.5f);
    }
    void set(ROLE_ATTR_VALUES kind, int to) { order(format("value %d %d", int(kind), to)); }
    static int64_t coins() { return Role::self()->GetItemCountByItemId(arena::coinItem); }
    static std::string ownRank() { return play::shownText("PVPSelfItem.rank"); }

    // The challenge has been sent.
    static void seeItThrough() {
        // A question about a purchase has to be answered before this is called, or the wait for
        // the duel runs out.
        ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
        skipToResult();
        tap("OkBtn");
        ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
        play::wait(1);
    }
    static void declineRecharge() {
        tap("CancelButton");
        play::wait(0.5f);
        EXPECT_TRUE(mainScene().isOnStage());
    }
    static void confirm() {
        tap("OKButton");
        play::wait(0.5f);
    }
};

}    // namespace

TEST_F(Arena, AWinFromBelowTakesTheRankAndPaysForANewBest) {
    order("arenarank 150");
    open();
    // Read before the fight, so that the rise in ingots can be compared with the reward. Going
    // from 150 to 143 makes the 7 places shown.
    const int ingots = value(RV_YUANBAO), reward = RoleAssist::getPvpBestRankRewardJinbi(143, 150);
    tap("fight_handler");
    seeItThrough();
    look("PvpBestRank");
    EXPECT_EQ(play::shownText("changedNum"), "7");
    EXPECT_EQ(play::shownText("rewardJinbiNum"), std::to_string(reward));
    EXPECT_EQ(value(RV_YUANBAO), ingots + reward);
    tap("PvpBestRank.OK");
    EXPECT_EQ(ownRank(), "143");
    EXPECT_EQ(play::shownText("JJCNum"), "4/5");
    EXPECT_EQ(play::shownText("lblTotal"), "1");
    EXPECT_EQ(coins(), 20);
    order("skip 1d");
    // The page is still open, so the new day's challenges have to reach it without reopening.
    EXPECT_EQ(play::shownText("JJCNum"), "5/5");
}

TEST_F(Arena, ADefeatKeepsTheRankAndMarksTheLog) {
    order("arenarank 8");
    open();
    tap("fight_handler");
    seeItThrough();
    EXPECT_EQ(ownRank(), "8");
    EXPECT_EQ(coins(), 10);
    EXPECT_TRUE(shown("logTip"));
    tap("logClick");
    EXPECT_TRUE(shown("PvpJJCLog.lose1") && !shown("logTip"));
    order("skip 1d");
    look("PvpJJCLog");
    EXPECT_EQ(play::shownText("timeri", 1), "8");    // rivals have attacked meanwhile
    EXPECT_EQ(play::shownText("timeri", 2), "7");
    // The rank depends on what rivals did during the skipped day, so it is compared with the log's
    // last entry and not with a fixed number.
    EXPECT_EQ(ownRank(), std::to_string(role<RoleArena>().pvpLog.items.back().number2)) << "whoever has taken his place";
}

TEST_F(Arena, AnotherAccountsBestRankIsNoRise) {
    order("arenarank 150");
    open();
    mainScene().reloginConfirm();
    play::wait(1);
    enter("comrade");
    order("arenarank 40");
    open();
    EXPECT_EQ(ownRank(), "40");
    // A best rank of 150 kept from the first account would make the second one's 40 look like a
    // rise.
    EXPECT_FALSE(shown("PvpBestRank"));
}

TEST_F(Arena, TheCoolDownIsBoughtOffForTenIngots) {
    set(RV_VIP, 0);
    open();
    tap("oneTimesClick");
    seeItThrough();
    set(RV_YUANBAO, 9);
    // With 9 ingots, one short of the price, agreeing must end in the offer to recharge and cost
    // no challenge: the 3/5 below counts just the first duel and the one paid for.
    tap("oneTimesClick");
    confirm();
    declineRecharge();
    set(RV_YUANBAO, 10);
    tap("oneTimesClick");
    confirm();
    EXPECT_TRUE(role<RoleArena>().isArenaChallengeFight) << "or its result wouldn't be the arena's";
    seeItThrough();
    EXPECT_EQ(value(RV_YUANBAO), 0);
    EXPECT_EQ(play::shownText("JJCNum"), "3/5");

    set(RV_YUANBAO, 10);
    tap("manyTimesClick");
    confirm();
    seeItThrough();
    EXPECT_EQ(play::shownText("JJCNum"), "2/5") << "as the question says, this is one challenge";

    order("skip 5m");
    // There is no confirm here: after the five minutes the duel starts without a question.
    tap("oneTimesClick");
    EXPECT_TRUE(until([] { return shown("PvpBattle"); }));
}

TEST_F(Arena, UsedUpChallengesAreBoughtAsOftenAsTheVipLevelAllows) {
    set(RV_VIP, 0);
    set(RV_ARENA_CHALLENGES, 0);
    set(RV_YUANBAO, 49);
    open();
    // The price is 50, so 49 ingots lead to the offer to recharge and 50 leave 0. Buying fills the
    // challenges up to 5/5 but starts no duel by itself.
    tap("fight_handler");
    confirm();
    declineRecharge();
    set(RV_YUANBAO, 50);
    tap("fight_handler");
    confirm();
    EXPECT_EQ(value(RV_YUANBAO), 0);
    EXPECT_EQ(play::shownText("JJCNum"), "5/5");

    set(RV_ARENA_CHALLENGES, 100);
    // Though neither value is 0, 100 and 9900 both leave nothing to play and nothing to buy. The
    // two VIP levels differ in the text that refuses.
    tap("manyTimesClick");
    EXPECT_TRUE(play::reads(textOf("PVP_RESET_TIMES_EXCEED", 1)));
    set(RV_VIP, 15);
    set(RV_ARENA_CHALLENGES, 9900);
    tap("manyTimesClick");
    EXPECT_TRUE(play::reads(textOf("TEHUI_NO_BUY_TIME")));
}

TEST_F(Arena, ABagWithoutRoomForCoinsRefuses) {
    open();
    // Tops the bag up to 900 stacks: with 40 in use, 860 heroes are given. The refusal must come
    // before a challenge is spent, hence the 5 below.
    order(format("give %d %d", duels::zhaoYun, 900 - Role::self()->bag.getAllStackNum()));
    tap("fight_handler");
    EXPECT_TRUE(play::reads(textOf("BAG_NEAR_FULL")));
    EXPECT_EQ(value(RV_ARENA_CHALLENGES), 5);
}

TEST_F(Arena, ARefusedChallengeOrSweepStartsAndCountsNothing) {
    open();
    // Empty replies are how the server refuses. These handlers force that answer for both
    // requests, whatever the account would be allowed.
    server().answer([](const STRUCT_NCS_PVP_START_REQUEST&, server::Answer& a) { a.reply(STRUCT_NCS_PVP_START_RESPONSE{}); });
    server().answer([](const STRUCT_NCS_ROLE_PVP_SWEEP&, server::Answer& a) { a.reply(STRUCT_NCS_ROLE_PVP_SWEEP_RTN{}); });
    for (const char* button : {"fight_handler", "manyTimesClick"}) {
        tap(button);
        play::wait(2);
        EXPECT_TRUE(mainScene().isOnStage() && !shown("ContestPvpManyTimes")) << button;
        EXPECT_EQ(play::shownText("lblTotal"), "0");
    }
}

TEST_F(Arena, SweepsAddTheirRowsAndFillTheBoxes) {
    set(RV_ARENA_CHALLENGES, 7);
    open();
    tap("manyTimesClick");
    look("ContestPvpManyTimes", 4);
    EXPECT_EQ(play::shownText("times", 5), "5");
    tap("finish");
    EXPECT_EQ(play::shownText("JJCNum"), "2/5");
    EXPECT_EQ(coins(), 100);

    play::wait(0.5f);
    tap("manyTimesClick");
    // Two of the seven challenges are left, so this sweep stops early. Together 5 + 2 make 7,
    // enough for the second box but not for the third.
    ASSERT_TRUE(until([] { return shown("finish"); }, 3));
    EXPECT_TRUE(play::reads(textOf("PVP_NOFIGHT_TIMES")));
    tap("finish");
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("lblTotal"), "7");
    EXPECT_TRUE(shown("StepBox2.giftTip") && !shown("StepBox3.giftTip"));
    tap("StepBox2.boxicon");
    EXPECT_TRUE(shown("BagGiftOpenInfo") && shown("StepBox2.yilingqu"));

    order("skip 1d");
    EXPECT_EQ(play::shownText("lblTotal"), "0");
    EXPECT_FALSE(shown("StepBox2.yilingqu"));
    EXPECT_EQ(value(RV_ARENA_CHALLENGES), 5);
    EXPECT_EQ(std::ranges::count(Role::self()->mails, "The arena", [](const auto& mail) { return mail.second.sender; }), 1);
}

TEST_F(Arena, FindsThePlayerOnHisPageOfTheRanks) {
    // Ten players fill a page: rank 10 ends the first, 11 begins the second and 100 ends the
    // tenth. Rank 101 is off the list, so the jump stays on the first page and no selfNode is
    // shown.
    for (const auto& [rank, page] : {std::pair{10, "1/10"}, {11, "2/10"}, {100, "10/10"}, {101, "1/10"}}) {
        order(format("arenarank %d", rank));
        role<RoleArena>().bestRank = 0;
        open();
        tap("rankListBtn");
        tap("jumpToSelf");
        EXPECT_EQ(play::shownText("TopItemPage.Page"), page);
        EXPECT_EQ(shown("selfNode"), rank <= 100);
    }
    EXPECT_TRUE(play::reads(textOf("PVP_PHB_100")));
}

TEST_F(Arena, LeadsBackToTheEventsWhateverHeHasLookedAt) {
    mainScene().enterActivityLayer();
    open();
    for (const char* tab : {"rankListBtn", "arenaBtn", "PVPTargetSelector.backBtn"}) tap(tab);
    EXPECT_TRUE(shown("ActivityLayer"));
}

TEST_F(Arena, ALikeCountsOnceOnListAndPodium) {
    order("arenarank 2");
    open();
    const int ingots = value(RV_YUANBAO);
    tap("rankListBtn");
    // At rank 2 the second button is his own, and a like for himself is refused.
    tap("PvpLayerRankCCB1.goodBtn", 2);
    EXPECT_TRUE(play::reads(textOf("PVP_DIANZANSELF_TIPS")));
    play::tapTwice("PvpLayerRankCCB1.goodBtn");
    EXPECT_EQ(play::shownText("PvpLayerRankCCB1.goodCount"), "+1");
    tap("PVPTargetSelector.backBtn");
    look("PvpLayer_top");
    EXPECT_EQ(play::shownText("goodCount1"), "+1");
    EXPECT_TRUE(play::buttons("goodBtn1").empty() && shown("selfNode2"));
    tap("goodBtn3");
    EXPECT_EQ(play::shownText("goodCount3"), "+1");
    EXPECT_EQ(role<RoleArena>().likedToday.size(), 2u);
    // Two likes pay: the one for the first player, tapped twice but counted once, and the one for
    // the third.
    EXPECT_EQ(value(RV_YUANBAO), ingots + 2 * arena::ingotsOfALike());
    order("skip 14h");
    EXPECT_FALSE(play::buttons("goodBtn1").empty()) << "a new day";
}

TEST_F(Arena, TheComparisonSwapsByDraggingAndChallenges) {
    const auto heroAt = [](const char* cell) { return dynamic_cast<PVPHeroContrastListItem&>(play::find(cell)).heroId(); };
    const auto way = [](const char* from, const char* to) {
        return play::find(to).getPosition() - play::find(from).getPosition();
    };
    userDefaults().setBool("PVPHeroContrastIntrPic", true);
    open();
    tap("PVPTargetSelectorItem.playerheadimage");
    look("PVPHeroContrast");
    tap("difang1");
    look("BagItemInfo");
    EXPECT_EQ(play::shownText("BagItemInfo.ItemName"), ItemTableData::getById(heroAt("difang1"))->name);
    tap("BagItemInfo.OKClick");
    const int first = heroAt("jifang1"), sixth = heroAt("jifang6");
    play::drag("jifang1", way("jifang1", "difang6"));
    // Dropped on an enemy's cell, the hero goes back to his own. The next drag, between two of the
    // player's cells, swaps them.
    EXPECT_EQ(heroAt("jifang1"), first);
    play::drag("jifang1", way("jifang1", "jifang6"));
    EXPECT_EQ(std::pair(heroAt("jifang1"), heroAt("jifang6")), std::pair(sixth, first));
    tap("gongfengBtnClick");
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    // The new order has to reach the duel: the hero moved to the first cell is the first to fight.
    EXPECT_EQ(replay().playback().team(LeftSide).current().hero.heroId, sixth);
    skipToResult();
    leave();

    mainScene().enterPvpContrast({}, false, true, false);
    look("FightHeroSet");
    // The swap has outlived the duel, so first now sits in the sixth cell. Dragging him back must
    // change the chosen heroes themselves, not just the page.
    play::drag("jifang6", way("jifang6", "jifang1"));
    EXPECT_EQ(Role::self()->getChosedHeroArray().front()->info.itemId, first);
}

TEST_F(Arena, ItsPagesFitTheLongestTexts) {
    order("arenarank 100");
    becomeGreat(longName);
    open();
    look("PVPTargetSelector");
    for (const char* tab : {"rankListBtn", "rewardBtn"}) {
        tap(tab);
        look("PVPTargetSelector");
    }
    tap("desc");
    look("PvpJJCgz");
    tap("PvpJJCgz.close");

    // The line-up is opened directly with the player's own entry, so no row of the list has to be
    // tapped for it.
    auto* lineUp = mainScene().pop<PvpJJCzr>(1, 0);
    lineUp->setData(Role::self()->getPvpListInfo(false));
    lineUp->setVisible(true);
    look("PvpJJCzr");
    EXPECT_EQ(play::shownText("heroname1"), "Zhao Yun");
}
