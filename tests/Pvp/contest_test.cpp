// The contest, as a player uses it.
#include "tests/FightPVP/Duels.h"

#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Pvp/PvpContest/ContestExchange.h"
#include "Classes/GameMain/Pvp/PvpContest/ContestPvpPlayerCCB.h"
#include "Classes/public/ContestRules.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "base/UserDefaults.h"
#include "protocol/contestlist.h"
#include "server/Answers.h"
#include "tests/Hands.h"

namespace {

class Contest : public Duels {
protected:
    Contest() {
        order("seed 3");
        userDefaults().setBool("ContestPvpLayerIntrPic", true);
    }

    static void open() {
        mainScene().enterPvpContest(0);
        play::wait(0.5f);
        EXPECT_TRUE(shown("ContestPvpLayer"));
    }
    void set(ROLE_ATTR_VALUES kind, int to) { order(format("value %d %d", int(kind), to)); }
    // Written straight into the client's record: 1 turns the skipping on, and off is -1, not 0.
    static void skipFights(bool on) { role<RoleScreens>().roleRecords[5] = on ? 1 : -1; }
    // It returns a second after the fight was asked for, which may be before the battle stands, so
    // tests that need the battle wait for it themselves.
    static void challenge() {
        tap("PlayerBtn");
        tap("PkBtn");
        play::wait(1);
    }
    static void backToCity() {
        mainScene().reloginConfirm();
        play::wait(1);
    }
};

}    // namespace

TEST_F(Contest, ADuelIsWonTakesCoinsAndLeadsBackToTheRing) {
    open();
    look("ContestPvpLayer");
    // This refers to the live list, which may change with the duel, so the rival's money is copied
    // below before the fight starts.
    const std::vector<CONTEST_ENEMY_DATA>& enemies = role<RoleContest>().contestEnemies;
    // Against the weakest rival the duel is won, which the checks on the coins depend on.
    const auto weakest = std::ranges::min_element(enemies, {}, &CONTEST_ENEMY_DATA::power);
    const int coins = value(RV_CONTEST_COINS), theirs = weakest->money;
    // The place in the list counts from 0 and the buttons from 1.
    tap("PlayerBtn", int(weakest - enemies.begin()) + 1);
    EXPECT_EQ(play::shownText("PlayerOtherInfo.lblMoney_LT"), std::to_string(theirs));
    tap("PkBtn");
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    skipToResult();
    // The winner takes a tenth, rounded down: 25 coins would yield 2.
    EXPECT_EQ(play::shownText("LoserNum"), std::to_string(theirs / 10));
    tap("miOpen");
    play::wait(2);
    tap("miOK");
    ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
    play::wait(1);
    EXPECT_TRUE(shown("Player6"));
    // A point of endurance comes back in half an hour. Just after the duel the clock therefore
    // stands at 29 minutes, and a skip of 30 turns 26 into 27.
    EXPECT_EQ(play::shownText("lblCurNaili"), "26/30");
    EXPECT_EQ(play::shownText("lblCDtime").substr(0, 2), "29");    // it is ten o'clock
    EXPECT_EQ(play::shownText("ContestPvpLayer.lblCount"), "1");
    EXPECT_EQ(value(RV_CONTEST_COINS), coins + theirs / 10);
    order("skip 30m");
    EXPECT_EQ(play::shownText("lblCurNaili"), "27/30");
}

TEST_F(Contest, WhatAWinBringsIsntInThePowerThatTheDuelShows) {
    open();
    // Taken before the duel, because the win is credited as soon as the answer arrives. When the
    // battle appears his power has already risen, but its label must still show the old one.
    const int before = Role::self()->getFightPoint();
    challenge();
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    EXPECT_GT(Role::self()->getFightPoint(), before);    // by a title
    EXPECT_EQ(number("lblFightPointL"), before);
}

TEST_F(Contest, AQuickResultLeadsBackToo) {
    skipFights(true);
    // The ring returns to where he came from, so this screen has to be entered first for the last
    // check to hold.
    mainScene().enterContestPvpChooseLayer();
    open();
    challenge();
    look("ContestPvpFast_Result");
    play::tap(stage::Point{320, 40});
    play::wait(1);
    EXPECT_FALSE(shown("ContestPvpFast_Result"));
    tap("menuCallbackReturn");
    EXPECT_TRUE(shown("ContestPvpChoose"));
}

TEST_F(Contest, FromTheMenuHeMeetsTheSameRivalsAndGoesBackToTheCity) {
    open();
    const auto rivals = [] {
        // A set, so only who the rivals are counts and not their order.
        std::set<int> ids;
        for (const CONTEST_ENEMY_DATA& enemy : role<RoleContest>().contestEnemies) ids.insert(enemy.roleId);
        return ids;
    };
    const std::set<int> before = rivals();
    // He enters, leaves and enters again; coming back must not draw new rivals.
    for (const char* button : {"StartPvpBtn", "MainPageBtn", "StartPvpBtn"}) {
        tap(button);
        play::wait(1);
    }
    EXPECT_EQ(rivals(), before);
    tap("menuCallbackReturn");
    EXPECT_FALSE(shown("ContestPvpChoose") || shown("ContestPvpLayer"));
}

TEST_F(Contest, ARefusedFightIsNeitherReplayedNorALoss) {
    open();
    // An empty answer stands for the refusal. It takes the place of the usual one for both passes
    // of the loop, with the fight shown and with it skipped.
    server().answer([](const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_REQUEST&, server::Answer& a) {
        a.reply(STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE{});
    });
    for (const bool skips : {false, true}) {
        skipFights(skips);
        challenge();
        EXPECT_TRUE(mainScene().isOnStage() && !shown("ContestPvpFast_Result"));
        EXPECT_TRUE(play::reads(textOf("CONTEST_REFUSED")));
        tap("PlayerOtherInfo.closeBtn");
        play::wait(3);
    }
}

TEST_F(Contest, TooLittleEnduranceOffersSome) {
    set(RV_ENDURANCE, 3);
    open();
    challenge();
    EXPECT_TRUE(shown("PveGateNeedHpTips"));
    // The duel was not fought, so it must not have cost anything either.
    EXPECT_EQ(value(RV_ENDURANCE), 3);
}

TEST_F(Contest, OtherOpponentsCanBeHadEverySixSeconds) {
    open();
    const auto names = [] {
        std::string all;
        for (int i = 1; i <= 6; ++i) all += play::shownText("playerplayerName1", i);
        return all;
    };
    const std::string before = names();
    tap("refresh");
    EXPECT_NE(names(), before);
    // The six seconds are shown rounded down, hence 5 at once. After 4 + 0.5 + 0.5 seconds less
    // than one is left: the label says 0, but the button is still locked and tapping it throws.
    // Another 1.1 seconds take it past six.
    EXPECT_EQ(play::shownText("cdRefresh"), "5");
    play::wait(4);
    mainScene().enterMainPage();    // a new page doesn't unlock it
    play::wait(0.5f);
    mainScene().enterPvpContest(0);
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("cdRefresh"), "0");
    EXPECT_THROW(tap("refresh"), play::Trouble);
    play::wait(1.1f);
    EXPECT_EQ(play::shownText("cdRefresh"), textOf("LEITAI_UPDATE"));
    tap("refresh");
}

TEST_F(Contest, TheDaysFightsFillFourBoxes) {
    set(RV_CONTEST_PROGRESS, 9);
    open();
    // Nine fights are enough for the first three boxes but not for the fourth.
    for (const char* box : {"box1", "box2", "box3"}) {
        tap(format("%s.boxicon", box));
        play::wait(1);
        tap("BagGiftOpenInfo.OK");
        play::wait(0.5f);
        EXPECT_TRUE(shown(format("%s.yilingqu", box)));
    }
    tap("box4.boxicon");
    EXPECT_FALSE(shown("BagGiftOpenInfo"));    // only what it holds
    order("skip 1d");
    EXPECT_EQ(play::shownText("ContestPvpLayer.lblCount"), "0");
}

TEST_F(Contest, PlundersThoseWhomHeTicks) {
    set(RV_ENDURANCE, 7);
    open();
    // Set only in the client's list and before the window opens, so that at least one rival can't
    // be ticked, however strong he himself is.
    role<RoleContest>().contestEnemies.at(1).power = INT_MAX;    // too strong to be ticked
    tap("yjldBtn");
    look("xuanzemubiao02");
    const std::vector<CONTEST_ENEMY_DATA>& enemies = role<RoleContest>().contestEnemies;
    const auto isWeaker = [](const auto& enemy) { return enemy.power <= Role::self()->getFightPoint(); };
    const int weaker = int(std::ranges::count_if(enemies, isWeaker));
    // A plunder costs 2 points, so 7 pay for three. Only the first three rivals are looked at, and
    // the second is too strong, so at most two are ticked at the start.
    int ticked = int(std::count_if(enemies.begin(), enemies.begin() + 3, isWeaker));    // as many as 7 points would pay
    EXPECT_EQ(play::shownText("xiaohaonaili"), std::to_string(2 * ticked));
    ASSERT_GE(weaker, 3);
    EXPECT_EQ(shown("xuanzemubiao01.message"), weaker < 6);
    // Brings the ticks to exactly two: with none it taps buttons 1 and 2, with one only button 2.
    // The count is moved on after each tap.
    for (; ticked != 2; ticked += ticked < 2 ? 1 : -1) tap("ZhaoMuClick", ticked < 2 ? ticked + 1 : ticked);
    EXPECT_EQ(play::shownText("xiaohaonaili"), "4");
    tap("songhua");
    play::wait(4);
    EXPECT_TRUE(shown("PveGateEndCCB"));
    EXPECT_EQ(play::shownText("PveGateQuickFightInfoCCB.time", 2), "2");
    // Two plunders at 2 points each: 7 - 4 = 3.
    EXPECT_EQ(value(RV_ENDURANCE), 3);
    tap("PveGateQuickFightInfo.btnclose");
    play::wait(1.5f);
    challenge();    // and the next duel is one again
    // The 3 points left would pay for a plunder but not for a duel, so this question proves that
    // the fight was asked for as a duel.
    EXPECT_TRUE(shown("PveGateNeedHpTips"));
}

TEST_F(Contest, APlunderEndsWithTheFirstRefusal) {
    open();
    tap("yjldBtn");
    int asked = 0;
    server().answer([&](const STRUCT_NCS_ROLE_LUEDUO_FIVE&, server::Answer& a) {
        // Counts the requests: the first refusal must end the series, whatever else was ticked,
        // and the closing window still comes.
        ++asked;
        a.reply(STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE{});
    });
    tap("songhua");
    play::wait(3);
    EXPECT_EQ(asked, 1);
    EXPECT_TRUE(shown("PveGateEndCCB"));
}

TEST_F(Contest, ReportsOfferRevengeAndRansomOnce) {
    open();
    EXPECT_TRUE(shown("ContestPvpLayer.Tip"));
    tap("logClick");
    look("ContestPvpReport");
    tap("BuyBtnClick");
    EXPECT_EQ(play::shownText("ContestPvpBack.lblPrice"), "10");
    const int coins = value(RV_CONTEST_COINS), ingots = value(RV_YUANBAO);
    tap("OKClick");
    play::wait(0.5f);
    // The ransom is a tenth of the loss rounded up: 9.5 for 95 coins becomes 10 ingots.
    EXPECT_EQ(value(RV_CONTEST_COINS), coins + 95);
    EXPECT_EQ(value(RV_YUANBAO), ingots - 10);
    tap("PkBtn1Click");
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    leave();

    // The second pass logs in anew, so revenge and ransom must be remembered as used beyond the
    // session and not only by the open window.
    for (const bool again : {false, true}) {
        if (again) {
            backToCity();
            enter("veteran");
        }
        open();
        tap("logClick");
        EXPECT_TRUE(shown("PkBtnClick") && !shown("PkBtn1Click") && !shown("BuyBtnClick"));
        tap("menuCallbackClose");
        play::wait(0.5f);
    }
    EXPECT_FALSE(shown("ContestPvpLayer.Tip"));
    order("robbed 31");
    EXPECT_TRUE(shown("ContestPvpLayer.Tip"));
    tap("logClick");
    EXPECT_EQ(play::shownText("ContestPvpReportCCB.lblNum"), "31");
}

TEST_F(Contest, TheOldExchangeAndItsCardsStillWork) {
    open();
    contest::askForOffer(false);
    play::wait(0.5f);
    // A copy, since asking again below may replace the list in the model.
    const std::vector<int32_t> offers = role<RoleContest>().contestExchange.ids;
    ASSERT_EQ(offers.size(), 4u);
    const int coins = value(RV_CONTEST_COINS), price = PvpContestExchangeTableData::getById(offers[0])->price;
    contest::buyOffer(offers[0]);
    play::wait(0.5f);
    EXPECT_EQ(value(RV_CONTEST_COINS), coins - price);
    contest::askForOffer(false);
    play::wait(0.5f);

    auto* card = ContestPvpBuy::createInstance();
    const struct {
        int id;
        bool known;
    } cards[] = {{1, true}, {INT32_MIN + 1, true}, {77, false}};
    // INT32_MIN + 1 is the id 1 with the top bit set, and the card must know it as well as the
    // plain 1.
    for (const auto& c : cards) EXPECT_EQ(card->setExchangeID(c.id), c.known);
    auto* opponent = ContestPvpPlayerCCB::createInstance();
    // Nothing is read back; the card only has to take a real rival's data.
    opponent->setEnemyData(role<RoleContest>().contestEnemies.at(0));
}

// Rounded up, unlike the winner's share of a duel: 25 coins cost 3 and a single coin costs 1,
// while 30 cost exactly 3 and nothing lost costs nothing.
TEST(Ransom, IsATenthOfTheLossAndNoCoinLess) {
    for (const auto& [coins, price] : {std::pair{0, 0}, {1, 1}, {25, 3}, {30, 3}})
        EXPECT_EQ(contest::ransomOf(coins), price) << coins;
}
