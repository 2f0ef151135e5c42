// The tower climb: floors, skipped fights, sweeps, resets, rewards and ranks.
#include "Classes/GameMain/Pvp/TowerPvp/towerclimb.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleTowerClimb.h"
#include "Classes/GameMain/Pvp/TowerPvp/TowerQuickFightInfo.h"
#include "app/play/WayHome.h"
#include "platform/Analytics.h"
#include "protocol/towerrank.h"
#include "server/BareLine.h"
#include "server/Deeds.h"
#include "stage/Menu.h"
#include "tests/Hands.h"
#include "tests/Looks.h"
#include "tests/OnServer.h"

namespace {

// Climbs the towers through the client's screens and then through bare server lines. A fight or a
// sweep changes how far he has come, his resets and his rewards, and the tests read these from the
// windows, from the climb's data or from the replies. Tests on the screens start with the same
// account and seed, on floor 15 of the first tower with two resets left. Orders and pushed
// messages set up the other cases, and must arrive before the window that shows them is read.
constexpr uint8_t experience = 1, silver = 2, item = 5, ingots = 6;

class Towers : public Looks {
protected:
    Towers() : Looks(false) {
        enter("veteran");
        order("seed 1");
    }
    // Goes in by way of the hub's own button and waits long enough for the tower to open.
    static void enterFirst() {
        mainScene().enterPvpTowerFightLayer(0);
        press("miEnter1", 1, 3);
    }
    // The switch is kept on the device under a key for each tower. Tests set it themselves, as it
    // decides whether a fight is played or goes straight to its result.
    static void skipFights(int tower, bool on = true) { userDefaults().setInt(Role::getIsSkipTowerFight(tower), on); }
    // A tap beside the buttons closes the result, and the wait lets it disappear before the next
    // press.
    static void closeResult() {
        play::tap(stage::Point{320, 100});
        play::wait(0.6f);
    }
};

using TowersOnServer = OnServer;

}    // namespace

TEST_F(Towers, AWonFloorLeadsOneUpAndALostOneDoesNot) {
    skipFights(0);
    enterFirst();
    // The number is the floor to fight next: 15 are won, so it shows 16.
    EXPECT_EQ(play::shownText("lblLvNum"), "16");
    press("buttonPlayer");
    press("miStart", 1, 1);
    EXPECT_TRUE(shown("FastSkipFightResultLayer.NodeWin"));
    EXPECT_FALSE(role<RolePvp>().isNewTowerFight);    // the next replay, of whatever fight, can be skipped at once
    closeResult();
    EXPECT_EQ(play::shownText("TowerPvpLayer.lblLvNum"), "17");
    // The report names the floor that was won, 16, while the screen already shows 17.
    EXPECT_EQ(reported().back(), "onEvent PvpTower TowerFloor=16");

    // A reply left at its defaults counts as a lost fight. It is pushed without a request, and
    // afterwards the tower must still show 17.
    STRUCT_NCS_ROLE_TOWER_FIGHT_RESPONSE lost;
    server().push(lost);
    play::wait(0.6f);
    press("Btn_EquipLvUp");
    EXPECT_FALSE(shown("FastSkipFightResultLayer"));
    enterFirst();
    EXPECT_EQ(play::shownText("lblLvNum"), "17");

    // Floor 30 is the last one. There is no 31 to show, so the number stays and the button for the
    // fight goes.
    order("tower 0 30");
    enterFirst();
    EXPECT_TRUE(shown("NodeFinal") && !shown("buttonPlayer"));
    EXPECT_EQ(play::shownText("lblLvNum"), "30");
}

TEST_F(Towers, TheDeviceCountsThirtyTriesForTheFloorThatWasOpenedLast) {
    // The count is kept on the device, under a key with the role's id and the tower. It is removed
    // first, so that earlier runs don't matter.
    const std::string key = format("tower_time_ch%d_0", Role::self()->roleId);
    userDefaults().remove(key);
    skipFights(0);
    enterFirst();
    press("buttonPlayer");
    press("miStart", 1, 1);
    closeResult();
    // Opening the window is itself part of the test, as it can start the count afresh for another
    // floor.
    const auto triesAt = [](int floor) {
        mainScene().enterTowerPvpFightInfoCCB(floor, 0);
        play::wait(0.5f);
        return play::shownText("battlenumleft_txt");
    };
    order("tower 0 15");    // back below the floor that he has just won
    // One fight leaves 30 - 1 = 29. Only one floor is remembered, so looking at 17 starts a new
    // count, and going back to 16 gives 30 again.
    EXPECT_EQ(triesAt(16), "29");
    EXPECT_EQ(triesAt(17), "30");
    // He stands on 15, so 16 is next and 17 can't be fought yet.
    EXPECT_FALSE(enabled("miStart"));
    EXPECT_EQ(triesAt(16), "30");
    // Writes a used-up count by hand: the floor, the tries that are left and the server's time.
    // The button can still be pressed then, but it answers with a message.
    userDefaults().setText(key, format("16_0_%d", TimeOffSetManager::getServerUTCSecond()));
    EXPECT_EQ(triesAt(16), "0");
    press("miStart");
    EXPECT_TRUE(play::reads(textOf("TOWER_NO_TIMES")));
}

TEST_F(Towers, SkippingNeedsItsLevelOrVipAndIsKeptForEachTower) {
    // The value is pushed as the server would send it, and the short wait lets it arrive before
    // the next press.
    const auto setValue = [&](ROLE_ATTR_VALUES kind, int value) {
        server().push(STRUCT_NS_ROLE_VALUE{uint8_t(kind), value});
        play::wait(0.1f);
    };
    skipFights(0, false);
    skipFights(1, false);
    enterFirst();
    press("buttonPlayer");
    // Level 39 and VIP 3 are both one too low. Raising VIP to 4 is enough while the level stays,
    // so either of the two will do.
    setValue(RV_LEVEL, 39);
    setValue(RV_VIP, 3);
    press("menuCallbackSkip");
    EXPECT_FALSE(shown("tipsSkip"));
    setValue(RV_VIP, 4);
    press("menuCallbackSkip");
    EXPECT_TRUE(shown("tipsSkip"));
    // Skipping is on for the first tower by now. The second must still have it off.
    mainScene().enterTowerPvpFightInfoCCB(1, 1);
    play::wait(0.5f);
    EXPECT_FALSE(shown("tipsSkip"));
}

TEST_F(Towers, TheHubsSweepCostsAResetAndShowsTheSum) {
    enterFirst();
    press("menuCallbackStartAuto");
    // The window names the floor that the sweep will reach again, his best. Going through with it
    // takes one of the two resets.
    EXPECT_EQ(play::shownText("lblFloor"), "15");
    press("TowerPveFastPKTip.menuCallbackOk", 1, 1);
    EXPECT_TRUE(shown("BagGiftOpenInfo"));
    EXPECT_EQ(climbOf(0).resets, 1);
    EXPECT_EQ(reported().back(), "onEvent PvpTower TowerQuickFight=1");
}

TEST_F(Towers, AResetClimbsBackByItselfAndReturnsToTheChoice) {
    mainScene().enterPvpTowerChooseLayer();
    play::wait(0.5f);
    EXPECT_TRUE(enabled("miNew") && !shown("lock2"));
    EXPECT_TRUE(enabled("miMonster") && !shown("lock3")) << "its door is open";
    EXPECT_TRUE(!enabled("Tower5") && shown("lock5"));
    order("value 10 3");    // bought before
    EXPECT_TRUE(shown("zhanjiang.yijiansaodang"));
    order("value 10 2");
    // The reset takes him down and the climb brings him back up to his best. So the floor reads 15
    // as before, and only the missing reset tells that something happened.
    press("zhanjiang.jinxingxuanzhanBtn", 1, 2);
    EXPECT_TRUE(shown("TowerQuickFightInfo.PveGateQuickFightInfoCCB2"));
    EXPECT_EQ(std::pair(climbOf(0).floor, climbOf(0).resets), std::pair(15, 1));
    press("endClick");
    EXPECT_TRUE(shown("NewTowerChooseNew"));

    press("miNew", 1, 3);
    EXPECT_TRUE(shown("nodeInsideMess"));
    EXPECT_EQ(role<RoleTowerClimb>().tower, 1);

    mainScene().enterPvpTowerChooseLayer();
    // The last tower opens only when those before it have been climbed. The first already stands
    // at 15, so the loop begins with the second.
    for (int tower = 1; tower < towers::last; ++tower) order(format("tower %d 10", tower));
    press("TowerBtn5", 1, 3);
    EXPECT_TRUE(shown("nodeInsideMess") && shown("buttonPlayer"));
    EXPECT_EQ(role<RoleTowerClimb>().tower, towers::last);
}

TEST_F(Towers, AFullBagStopsSweepsAndResetsBeforeTheyCost) {
    // So many things fill the bag. Both ways of sweeping must then stop early, with the floor at
    // 15 and the two resets untouched.
    order("give 10001 900");
    enterFirst();
    press("menuCallbackStartAuto");
    EXPECT_FALSE(shown("TowerPveFastPKTip"));
    mainScene().enterPvpTowerChooseLayer();
    play::wait(0.5f);
    press("zhanjiang.jinxingxuanzhanBtn", 1, 1);
    EXPECT_EQ(std::pair(climbOf(0).floor, climbOf(0).resets), std::pair(15, 2));
}

TEST_F(Towers, ResetsAreBoughtInBothPlacesUpToTheVipLimit) {
    enterFirst();
    // The window tells how many can still be bought, from 5 down to 1. Five bought and the two he
    // had make the 7 of 7 below.
    for (int i = 0; i < 5; ++i) {
        press("AddBtnClick");
        EXPECT_EQ(play::shownText("lblCount"), std::to_string(5 - i));
        press("TowerPvpAdd.menuCallbackOk");
    }
    EXPECT_EQ(play::shownText("lblFastPKCount"), "7/7");
    EXPECT_EQ(play::shownText("lblBuyCount"), "0/5");
    press("AddBtnClick");
    EXPECT_FALSE(shown("TowerPvpAdd"));    // but what a higher VIP level allows
    play::goHome();

    order("value 6 10");
    order("tower 1 3");
    order("value 53 0");
    mainScene().enterPvpTowerChooseLayer();
    play::wait(0.5f);
    press("qunying.jinxingxuanzhan2Btn");
    EXPECT_EQ(play::shownText("lblCost"), "200");
    // Compared with the climb's own number instead of a fixed one, so the window has to offer the
    // same as the data.
    EXPECT_EQ(play::shownText("lblCount"), std::to_string(climbOf(1).forSale)) << "all that are on sale";
    press("TowerPvpAdd.menuCallbackOk");
    EXPECT_EQ(std::pair(climbOf(1).resets, climbOf(1).bought), std::pair(1, 1));
    EXPECT_TRUE(shown("qunying.free2") && !shown("qunying.free"));    // the one that he has bought
}

TEST_F(Towers, EveryFifthFloorIsRewardedOnce) {
    enterFirst();
    EXPECT_TRUE(shown("NodeGift"));
    press("menuCallbackDrop");
    // The rewards wait for floors 10 and 15, and that of floor 5 has been taken. Taken ones go to
    // the end, so 10 stands first and 5 sixth and last.
    EXPECT_EQ(play::shownText("fightTime", 1), "10");
    EXPECT_EQ(play::shownText("fightTime", 6), "5");
    // Two rounds take the rewards of floors 10 and 15. Then 20 stands first, which he has not
    // reached, so its button is off and the hub's sign is gone.
    for (int i = 0; i < 2; ++i) {
        press("lingquBtn");
        closeResult();
        play::wait(1);
        // The list may have closed with the result. It is opened again only if needed, so that the
        // next round finds its button.
        if (!shown("TowerPvpDrop")) mainScene().enterPvpTowerDropInfo(0);
        play::wait(0.5f);
    }
    EXPECT_EQ(play::shownText("fightTime", 1), "20");
    EXPECT_FALSE(enabled("lingquBtn"));
    press("miClose");
    EXPECT_FALSE(shown("NodeGift"));
}

TEST_F(Towers, ANewBestOnSuchAFloorCanBeShared) {
    skipFights(0);
    // From 19 the next win is floor 20, a multiple of five and a new best. Both are needed for the
    // offer to share, and so is the flag set below.
    order("tower 0 19");
    enterFirst();
    role<RoleScreens>().shareFlag = true;
    press("buttonPlayer");
    press("miStart", 1, 2);
    EXPECT_TRUE(shown("ShareLayer"));
}

TEST_F(Towers, TheRankingTurnsPagesAndReopensOnTheLast) {
    enterFirst();
    press("menuCallbackOrder");
    EXPECT_EQ(play::shownText("TopItemPage.Page"), "1/5");
    press("PageDown");
    // Ten fill a page, so the second begins with rank 11. Closing and opening the list must come
    // back to that page.
    EXPECT_EQ(play::shownText("lblRank"), "11");
    EXPECT_EQ(play::shownText("lblLv_me"), "15");
    press("OKClick");
    press("menuCallbackOrder");
    EXPECT_EQ(play::shownText("lblRank"), "11");
    EXPECT_TRUE(shown("RankBg") && !shown("RankBgNew"));

    // Ranks from 1 to 100 are told as numbers. 101 lies beyond the list and 0 means no rank, and
    // both give the same text.
    const auto ownRank = [&](int rank) {
        mainScene().enterPvpTowerRankCCB(3, {.tower = 3, .ownRank = rank});
        play::wait(0.4f);
        return play::shownText("lblRank_me");
    };
    EXPECT_EQ(ownRank(100), "100");
    EXPECT_EQ(ownRank(101), textOf("TOP_LAYER_RANK_OUT"));
    EXPECT_EQ(ownRank(0), textOf("TOP_LAYER_RANK_OUT"));
}

TEST_F(Towers, ARefusalAndACutLineLeaveAWindowThatCloses) {
    climbTower(1);    // nothing is won there
    play::wait(1);
    press("btnclose");
    EXPECT_FALSE(shown("TowerQuickFightInfo"));

    order("tower 0 15");
    // The server holds back its answer to the sweep, and then the line is cut. The window waits
    // for an answer that won't come, and its button to close must appear all the same.
    server().hold(towers::tower(0).ask.sweep);
    climbTower(0);
    ClientNetwork::disconnectServer(SOCKET_GAME);
    play::wait(1);
    EXPECT_TRUE(play::find("TowerQuickFightInfo.btnclose").isVisible());
}

TEST_F(Towers, AClimbCanTellFloorByFloor) {
    order("tower 0 0");
    // One line is added after another. Half a second shows the first floor, and some four seconds
    // later all 15 up to his best are there.
    climbFloorByFloor(0);
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("TowerQuickFightInfo.fightTime", 1), "1");
    play::wait(4);
    EXPECT_EQ(play::shownText("TowerQuickFightInfo.fightTime", 15), "15");
    press("endClick");
    EXPECT_FALSE(shown("NewTowerChooseNew"));
}

TEST_F(Towers, LongTextsFit) {
    becomeGreat(longName);
    mainScene().enterPvpTowerFightLayer(0);
    look("TowerPvpLayer");
    press("miEnter1", 1, 3);
    STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE ranks{.ownRank = 100};
    // Twelve entries are more than one page holds, so the page is full and a second one exists.
    for (int i = 0; i < 12; ++i) ranks.players.push_back({longName, 100});
    server().push(ranks);
    look("TowerPvpLayer");
    press("menuCallbackOrder");
    look("TowerPvpRankCCB");
    for (int tower = 0; tower < towers::count; ++tower) {
        mainScene().enterTowerPvpFightInfoCCB(10, tower);
        look("NewTowerPvpFightInfoCCB");
        mainScene().enterPvpTowerDropInfo(tower);
        look("TowerPvpDrop");
    }
    mainScene().enterPvpTowerChooseLayer();
    look("NewTowerChooseNew");
}

TEST(TowerLoot, AddsUpCurrenciesAndEqualThings) {
    // Two floors are added up: silver 100 + 100 = 200 and item 3001 2 + 2 = 4, while 3002 stays at
    // 1. The unknown kind 99 is dropped. Currencies come before things, in an order of their own.
    const std::vector<FightBooties> loot = lootOf(
        {{1, {{silver, 100}, {item, 2, 3001}, {ingots, 5}}}, {2, {{silver, 100}, {item, 2, 3001}, {item, 1, 3002}, {99, 7}}}});
    std::vector<std::pair<int, int>> sums;
    // Things are told apart by their item id and currencies by their kind, so one list of pairs
    // can hold both.
    for (const FightBooties& one : loot) sums.emplace_back(one.kind == item ? one.itemId : one.kind, one.count);
    EXPECT_EQ(sums, (std::vector<std::pair<int, int>>{{ingots, 5}, {silver, 200}, {3001, 4}, {3002, 1}}));
    EXPECT_EQ(lootOf({{1, {{experience, 3}}}}).size(), 1u);
}

// ---- Our server

TEST_F(TowersOnServer, EachCardTellsTheTruePowerOfItsGuards) {
    server::BareLine& veteran = line("veteran");
    for (int tower = 0; tower < towers::count; ++tower) {
        // A tower opens behind the one before it, so that one is set to its last floor first.
        if (tower > 0) EXPECT_EQ(veteran.order(format("tower %d %d", tower - 1, towers::lastFloor(tower - 1))), "");
        for (int floor = 1; floor <= towers::lastFloor(tower); ++floor) {
            // Standing one floor below makes the next fight the one on this floor, whether or not
            // the last one was won.
            EXPECT_EQ(veteran.order(format("tower %d %d", tower, floor - 1)), "");
            const uint32_t id = towers::tower(tower).ask.fight;
            // The first tower has a request type of its own. The answers are read with one type
            // for all, found by the id of the fight.
            if (tower == 0) veteran.send(id, STRUCT_NCS_ROLE_TOWER_FIGHT_REQUEST{});
            else veteran.send(id, STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_REQUEST{});
            const auto fought = veteran.last<STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_RESPONSE>(id);
            EXPECT_EQ(fought.fight.enemyPower, towers::floorOf(tower, floor).power) << tower << ' ' << floor;
            EXPECT_EQ(fought.fight.enemyHeroes.size(), towers::floorOf(tower, floor).enemies.size());
        }
    }
}

TEST_F(TowersOnServer, EachDoorOpensWithItsOwnLevel) {
    server::BareLine& comrade = line("comrade");
    const auto fights = [&](int tower) {
        const uint32_t id = towers::tower(tower).ask.fight;
        if (tower == 0) comrade.send(id, STRUCT_NCS_ROLE_TOWER_FIGHT_REQUEST{});
        else comrade.send(id, STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_REQUEST{});
        return comrade.last<STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_RESPONSE>(id).result == 0;
    };
    // Each door is tried one level too early and then at its exact level. The levels rise from row
    // to row, so a door opened before stays open.
    for (const auto& [tower, level] : {std::pair{0, 12}, {1, 30}, {2, 45}, {3, 60}}) {
        EXPECT_EQ(comrade.order(format("level %d", level - 1)), "");
        EXPECT_FALSE(fights(tower)) << tower;
        EXPECT_EQ(comrade.order(format("level %d", level)), "");
        EXPECT_TRUE(fights(tower)) << tower;
    }
}

// Lies outside the fixture because the hook is a plain function without access to a test.
static int32_t climbed = 0;
static void countClimbs(server::Player&, const server::Done& done, server::Answer&) {
    if (done.deed == server::Deed::TowerClimbFight) climbed += done.count;
}
// The hook is set when the program starts and counts in other tests too. That is why the test
// below sets the sum to 0 before it reads it.
static const server::Hooked counting = server::onDeed(countClimbs);

TEST_F(TowersOnServer, ResetsAndSweepsAreCharged) {
    server::BareLine& veteran = line("veteran");
    climbed = 0;
    using Sweep = STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_RESPONSE;
    const auto sweep = [&] { return veteran.ask<Sweep>(STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_REQUEST{}); };
    const auto reset = [&] {
        const uint32_t id = towers::tower(0).ask.reset;
        return int(veteran.ask<STRUCT_NCS_ROLE_RESET_PVP_TOWER_RESPONSE>(id, STRUCT_NCS_ROLE_RESET_PVP_TOWER_REQUEST{}).result);
    };
    const auto take = [&](int tower, int floor) {
        return veteran.ask<STRUCT_NCS_ROLE_PVP_TOWER_GIFT_RTN>(STRUCT_NCS_ROLE_PVP_TOWER_GIFT{tower, floor}).rewards.size();
    };
    // Two resets are there. The first sweep pays one for the floor he stands on, and the reset
    // after it pays the other.
    EXPECT_EQ(sweep().floors.size(), 1u);    // the floor on which he stands, for a reset
    EXPECT_EQ(reset(), 0);
    EXPECT_EQ(reset(), 1);                    // none is left
    EXPECT_EQ(sweep().floors.size(), 15u);    // back to his best, for nothing
    // The single floor and the 15 after the reset both count as climbs: 1 + 15 = 16.
    EXPECT_EQ(climbed, 16) << "whoever has reached the top can still do his tasks";
    EXPECT_FALSE(sweep().success);    // no reset is left
    // Nothing comes for floor 5, which is taken, for 12, which is no fifth floor, or for 20, which
    // he has not reached. Tower 4 gives nothing either, and -1 is no tower.
    EXPECT_EQ(take(0, 5) + take(0, 12) + take(0, 20) + take(4, 5) + take(-1, 5), 0u);
    EXPECT_GT(take(0, 10), 0u);
    EXPECT_EQ(take(0, 10), 0u);

    // The next day brings two resets again. The first goes for the way down, and the repeated
    // request must not take the other. So the climb back is free, one sweep can still be paid, and
    // the third fails.
    EXPECT_EQ(veteran.order("skip 1d"), "");
    EXPECT_EQ(reset() + reset(), 0);    // the second one, asked for after a cut line, costs nothing
    EXPECT_EQ(sweep().floors.size(), 15u);
    EXPECT_EQ(sweep().floors.size(), 1u);
    EXPECT_FALSE(sweep().success);
}

TEST_F(TowersOnServer, WhoLosesStaysWhereHeIs) {
    server::BareLine& comrade = line("comrade");
    // Puts him before floor 30, which is too strong for him. The sweep afterwards must name floor
    // 29, so the defeat has moved him neither up nor down.
    EXPECT_EQ(comrade.order("tower 0 29"), "");
    const auto lost = comrade.ask<STRUCT_NCS_ROLE_TOWER_FIGHT_RESPONSE>(STRUCT_NCS_ROLE_TOWER_FIGHT_REQUEST{});
    EXPECT_FALSE(lost.fight.isWin);
    EXPECT_TRUE(lost.fight.booties.empty());
    EXPECT_EQ(
        comrade.ask<STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_RESPONSE>(STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_REQUEST{}).floors.at(0).floor,
        29);
    const uint32_t last = towers::tower(towers::last).ask.fight;
    comrade.send(last, STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_REQUEST{});
    EXPECT_EQ(comrade.last<STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_RESPONSE>(last).result, 1);    // it opens behind the others
}
