// The ladder across servers, as a player uses it.
#include "tests/FightPVP/Duels.h"

#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/Pvp/Ladder/PvpRankRewardLayer.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/Hero.h"
#include "Classes/public/LadderDraft.h"
#include "Classes/public/names/Page.h"
#include "protocol/crossladder.h"
#include "protocol/rankfight.h"
#include "stage/Menu.h"
#include "tests/Hands.h"

using stage::Point;

namespace {

// Plays the ladder across servers from the search to the result. A match runs through search,
// draft, battle and result; the helpers match and choose take it to the end of the draft, and the
// tests leave, cut the line or log in again at points between. The match lives on the server and
// goes on without the client, so a test that walks away must still be told the end. The scores
// checked build on one another within a test, so the order of its matches matters.
class Ladder : public Duels {
protected:
    Ladder() { order("seed 3"); }

    static void open() {
        tap("PvpRankBtn");
        play::wait(1);
    }
    // Starts from the main page, so that it can be called again after a finished match. It returns
    // once the draft is on the screen, not when the battle begins.
    static void match() {
        mainScene().enterMainPage();
        open();
        tap("Fightbtn");
        ASSERT_TRUE(until([] { return shown("PvpRankStandbyLayer"); }, 10));
    }
    // Takes the first hero who is on offer, as often as it is his turn, until the order can be changed.
    static void choose() {
        // The condition does the work: at each try it bans or picks if it is his turn, and it
        // becomes true when the text about changing the order appears.
        ASSERT_TRUE(until(
            [] {
                for (const char* button : {"forbiddenBtn", "chooseBtn"}) {
                    if (!shown(button)) continue;
                    // A hero has to be selected before the button is pressed, otherwise the button
                    // only asks for one.
                    tap("PvpRankStandbyCCB.heroBg");
                    tap(button);
                }
                return play::reads(textOf("TIANTISAI_ADJUST"));
            },
            60));
    }
    // Enters as the same player again, so that the server can find the match he was in.
    void relogin() {
        mainScene().reloginConfirm();
        play::wait(1);
        enter("veteran");
    }
    static std::vector<int> fighters() {
        std::vector<int> ids;
        // The ids are reduced to those of the base heroes, which is what the figures in the draft
        // carry as tags. The first pending fight must exist, so this is called once the battle is
        // shown.
        for (const PvpFightHeroInfo& hero : role<RolePvp>().pendingFights.at(0).ownHeroes) ids.push_back(baseHeroOf(hero.heroId));
        return ids;
    }
};

}    // namespace

TEST_F(Ladder, AsksForALevelAndEightHeroes) {
    enter("Xu Shu");
    mainScene().enterPvpRank();
    EXPECT_TRUE(play::reads(textOf("PVP_BUTTON_OPEN_BY_LEVEL", 30)));
    // The level is asked for first. Only when it is reached does the lack of eight heroes come up.
    order("level 30");
    mainScene().enterPvpRank();
    EXPECT_TRUE(play::reads(textOf("Shangzhen_hero", 8)));
    EXPECT_FALSE(shown("PvpRankLayer"));
}

TEST_F(Ladder, ASearchLocksTheMenusAndCanBeCancelled) {
    open();
    look("PvpRankLayer");
    tap("Fightbtn");
    play::wait(1.5f);
    // After a second and a half the clock of the search has counted one full second.
    EXPECT_EQ(play::shownText("nodeCostTime.lblTimes"), "00:00:01");
    // While he searches, both ways out are refused and the page stays.
    for (const char* way : {"StartPvp", "backToTheCity"}) {
        tap(way);
        EXPECT_TRUE(shown("PvpRankLayer") && says("TIANTISAI_CAN_NOT_REPLACE")) << way;
    }
    tap("Fightbtn");
    // Long enough for a rival to turn up if the search had gone on in spite of the cancelling.
    play::wait(5);
    EXPECT_TRUE(role<RoleLadders>().idle && shown("PvpRankLayer") && !shown("PvpRankRandom"));
}

TEST_F(Ladder, ASearchThatABrokenLineEndsLocksNobodyIn) {
    open();
    tap("Fightbtn");
    // The line breaks in the middle of a search, before any answer can end it. The lock on the
    // menus must go with it.
    server().cut();
    play::wait(1);
    tap("Reconnect.miOK");
    play::wait(4);
    tap("StartPvp");
    EXPECT_TRUE(shown("ContestPvpLayer"));
}

TEST_F(Ladder, TheyFightInTheOrderThatIsShown) {
    match();
    look("PvpRankStandbyLayer");
    choose();
    std::vector<Point> at;
    // All places are noted before the first drag, since the figures move with each exchange. The
    // 40 lift the point from the feet into the figure.
    for (int i = 1; i <= 3; ++i) at.push_back(play::find(format("HeroSpineB_%d", i)).convertToWorldSpace({}) + Point{0, 40});
    std::vector<int> order;
    for (int i = 1; i <= 3; ++i) order.push_back(play::find(format("HeroSpineB_%d", i)).getTag());
    // The three exchanges turn A B C into B A C, then B C A, then A C B, so the result differs
    // from the order at the start.
    for (const auto& [from, to] : {std::pair{0, 1}, {1, 2}, {2, 0}}) {
        play::drag(at[size_t(from)], at[size_t(to)] - at[size_t(from)]);
        std::swap(order[size_t(from)], order[size_t(to)]);
    }
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    EXPECT_EQ(fighters(), order);
    // The new score is known when the battle begins, and the page must show it after the result is
    // closed.
    const int score = role<RoleLadders>().crossLadderFightEnd.score;
    skipToResult();
    tap("menuCallbackOk");
    ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
    play::wait(1);
    EXPECT_EQ(play::shownText("PvpRankLayer.lblRank"), std::to_string(score));
}

TEST_F(Ladder, WhoDoesNothingStillGetsHisFight) {
    match();
    ASSERT_TRUE(until([] { return shown("forbiddenBtn"); }));
    tap("forbiddenBtn");
    EXPECT_TRUE(says("TIANTISAI_TAP_A_HERO"));
    // He neither bans nor picks, so the time of each phase has to run out first; hence the long
    // limit.
    EXPECT_TRUE(until([] { return shown("PvpBattle"); }, 120));
    EXPECT_EQ(fighters().size(), 3u);
}

TEST_F(Ladder, GivingUpCostsScoreAndARivalsWinsIt) {
    // The order of the rounds counts: giving up first leads to 1200, and the rival's giving up
    // adds 20 to that.
    for (const bool own : {true, false}) {
        match();
        if (own) {
            tap("QuitBtn");
            tap("OKButton");
        } else {
            order("rivalquits");
        }
        play::wait(0.5f);
        look("PvpRankGiveUp_result");
        EXPECT_EQ(play::shownText(own ? "lblScore" : "lblScore_win"), own ? "-10" : "+20");
        tap("OkBtn");
        play::wait(1);
        EXPECT_EQ(play::shownText("PvpRankLayer.lblRank"), own ? "1200" : "1220");
        mainScene().enterMainPage();
        play::wait(1);
    }
}

TEST_F(Ladder, AMatchTellsItsEndWhereverHeHasGone) {
    match();
    // First case: he has left the draft for the main page, and the end finds him there.
    mainScene().enterMainPage();    // as through somebody's flowers
    order("rivalquits");
    EXPECT_TRUE(until([] { return shown("PvpRankGiveUp_result"); }, 5));
    press("OkBtn", 1, 1);

    match();
    // Second case: he is watching another fight when the rival gives up. The news has to wait
    // until he has left that battle.
    play::startDuel({duels::fight({duels::hero(duels::zhaoYun)}, {duels::hero(duels::guanYu)}, {})});
    order("rivalquits");
    skipToResult();
    leave();
    EXPECT_TRUE(until([] { return shown("PvpRankGiveUp_result"); }, 5));
    press("OkBtn", 1, 1);

    // Third case: nobody gives up, and the battle starts although he is not in the draft.
    match();
    mainScene().enterMainPage();
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }, 120));
    skipToResult();
    tap("menuCallbackOk");
    ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
    play::wait(1);
    EXPECT_EQ(play::shownText("PvpRankLayer.lblRank"), std::to_string(role<RoleLadders>().crossLadderFightEnd.score));
}

TEST_F(Ladder, ADraftGoesOnAfterANewLogin) {
    match();
    relogin();
    // The draft comes back by itself after the login, without a tap on the ladder.
    ASSERT_TRUE(until([] { return shown("PvpRankStandbyLayer"); }, 3));
    choose();
    // This time he logs in after the draft, and the next thing he sees must be the battle.
    relogin();
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }, 10));
    skipToResult();
    leave();
    // The draft that was restored must not be left lying under the battle.
    EXPECT_FALSE(shown("PvpRankStandbyLayer"));
    tap("menuCallbackLog");
    EXPECT_EQ(play::shownText("PvpRankLog.lblTimes"), "35");
    look("PvpRankLog");
}

TEST_F(Ladder, WhoseLineStaysCutReadsHowHisMatchHasEnded) {
    match();
    server().cut();
    // Longer than the rest of the match takes, so it ends while he is away, and a mail is what
    // tells him.
    play::wait(200);
    tap("Reconnect.miOK");
    play::wait(3);
    EXPECT_FALSE(shown("PvpRankStandbyLayer"));
    EXPECT_EQ(Role::self()->mails.rbegin()->second.sender, "The ladder");
}

TEST_F(Ladder, ARecoveryShowsTheButtonsOfItsPhase) {
    open();
    const int own = AccountData::s_iRoleID, rival = 101234;
    // The character at the index of the phase says which button must be shown. The first player
    // bans in phase 0 and picks in 2, 5 and 6, the second bans in 1 and picks in 3, 4 and 7; in
    // phase 8 both only change their order.
    const std::string ofFirst = "b-p--pp--";    // ban, pick or nothing, by phase
    const std::string ofSecond = "-b-pp--p-";
    for (const bool first : {true, false})
        for (int phase = 0; phase <= 8; ++phase) {
            // The state is pushed without a real match. The latest possible end keeps the
            // countdown from running out, and roleId decides whether he is the first or the
            // second.
            STRUCT_NCS_CROSS_TIANTI_RECOVER state{.roleId = first ? own : rival, .phase = phase, .endTime = INT32_MAX};
            state.match = {
                .roleId = state.roleId, .enemyId = rival, .headId = 1, .name = longName, .serverName = longChineseName};
            for (const int hero : {25024, 25032, 25015}) state.match.heroes.push_back({.heroId = hero});
            // A ban is known only after its phase: the first from phase 1 on, the second from
            // phase 2.
            if (phase > 0) state.forbidden1 = 25024;
            if (phase > 1) state.forbidden2 = 25001;
            server().push(state);
            play::wait(0.3f);
            const char expected = (first ? ofFirst : ofSecond)[size_t(phase)];
            EXPECT_EQ(shown("forbiddenBtn"), expected == 'b') << first << phase;
            EXPECT_EQ(shown("chooseBtn"), expected == 'p') << first << phase;
            EXPECT_EQ(play::reads(textOf("TIANTISAI_ADJUST")), phase == 8);
            EXPECT_EQ(shown("heroInfo2"), phase > 1);
        }
}

TEST_F(Ladder, TenWinsOpenTheBox) {
    open();
    tap("boxicon");
    // With too few wins a tap on the box only tells what is in it.
    EXPECT_TRUE(play::reads("Season Medal"));
    order("ladderwins 12");
    mainScene().enterPvpRank();
    play::wait(1);
    // Twelve wins are shown as 10/10, as the count stops at what the box needs.
    EXPECT_EQ(play::shownText("PvpRankLayer.lblRank1"), "10/10");
    tap("boxicon");
    play::wait(1);
    tap("BagGiftOpenInfo.OK");
    play::wait(0.5f);
    EXPECT_TRUE(shown("yilingqu") && !shown("boxicon"));
    order("skip 14h");    // past midnight
    play::wait(1);
    // A new day sets the wins back and closes the box again.
    EXPECT_EQ(play::shownText("PvpRankLayer.lblRank1"), "0/10");
    EXPECT_TRUE(shown("boxicon"));
}

TEST_F(Ladder, TheLeaderboardHasPagesAndTheOwnPlace) {
    order("skip 12d");    // two seasons later he stands lower
    open();
    tap("menuCallbackRank");
    look("PvpRankPHB");
    EXPECT_TRUE(shown("PvpRankPHB1.third") && !shown("spSelf"));
    // On the first page there is nothing before it.
    EXPECT_FALSE(dynamic_cast<stage::MenuItem&>(play::find("PageUp")).isEnabled());
    tap("jumpToSelf");
    EXPECT_TRUE(shown("PvpRankPHB2.spSelf"));
    // The jump leads to the page with his own place, far from the first.
    EXPECT_EQ(play::shownText("TopItemPage.Page"), "4/5");
    tap("PvpRankPHB2.menuCallbackDetail");
    EXPECT_TRUE(shown("OtherHeroInfo.Mark_select"));
}

TEST_F(Ladder, TheShopsGoodsAreOpenLockedOrSoldOut) {
    enter("comrade");
    order("value 86 5000");
    open();
    tap("menuCallbackShop");
    play::wait(1);
    look("PvpRankShopLayer");
    EXPECT_TRUE(shown("NodeLock"));
    tap("BuyBtn");
    // Four more than the one that is offered at first make five, which is all there is of this
    // item.
    for (int i = 0; i < 4; ++i) tap("addBuyNumOne");
    tap("queding");
    play::wait(1);
    tap("BagGiftOpenInfo.OK");
    play::wait(0.5f);
    EXPECT_TRUE(shown("SellOutMark"));
    // The five have cost 100 together: 5000 - 100 = 4900.
    EXPECT_EQ(play::shownText("yongshi"), "4900");
    tap("RankingGBtnClick");
    play::wait(0.5f);
    EXPECT_TRUE(play::reads(textOf("PVP_EXCHANGE_NEED_ROLELEVEL", 70)));
    EXPECT_TRUE(shown("SellOutMark"));    // the first page stays
}

TEST_F(Ladder, ScreensWithoutAButtonShowWhatTheyAreGiven) {
    open();
    STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE summary{.joined = true, .score = 600, .bestScore = 600, .rank = 2};
    summary.winRewardsTaken = {1};
    summary.enemy = {.serverName = longName, .name = longName, .level = 99, .power = muchMoney, .figureId = 40001, .score = 400};
    // The line about giving up is shown for 0 and hidden for 5.
    for (const int giveUps : {0, 5}) {
        mainScene().enterPvpRankContrast(summary, giveUps);
        look("PvpRankContrast");
        EXPECT_EQ(shown("giveuptimes"), giveUps < 5);
    }
    tap("PvpRankContrast.menuCallbackClose");
    play::wait(0.5f);

    auto* rewards = PvpRankRewardLayer::createInstance();
    // The layer is filled before the scene takes it, so it appears with its data.
    rewards->setData(summary);
    mainScene().enterPvpRankReward(rewards);
    play::wait(0.5f);
    for (const char* tab : {"everyday", "lvup", "season"}) {
        tap(tab);
        look("PvpRankRewardLayer");
    }
    EXPECT_TRUE(shown("PvpRankRewardLayer.NodeFirst"));
    tap("PvpRankRewardLayer.menuCallbackClose");
    play::wait(0.5f);

    mainScene().enterPvpRankGroup({.name = "The third group", .serverNames = {"Luoyang", "Jingzhou", "Chang'an"}});
    look("PvpRankGroup");
    // Two servers share a row, so the third leaves the second label of the second row empty.
    EXPECT_EQ(play::shownText("lblServer2", 2), "");

    STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE history{.season = 5};
    for (int i = 0; i < 5; ++i)
        history.players.push_back({.zoneId = 1, .roleId = 7 + i, .name = longName, .serverName = "Luoyang"});
    // With made-up players a tap on a detail finds no data, which has to end in a message.
    mainScene().enterPvpRankHistory(history);
    look("PvpRankHistory");
    tap("PvpRankHistory2.menuCallbackDetail");
    EXPECT_TRUE(play::reads(textOf("PVP_RANK_NO_DATA")));    // they are made up
    tap("miPrev");
    EXPECT_TRUE(play::reads(textOf("PVP_RANK_History_NO_DATA")));
}

// Puts a mount on the hero in front, turns the ring of heroes and takes the mount off again; gray
// marks a hero who is not in front.
TEST_F(Duels, AMountGoesToTheHeroInFrontAndComesBack) {
    tap("zhanqiBtn");
    play::wait(1);
    look("PVPFlag");
    tap("ItemIcon");
    play::wait(0.5f);
    EXPECT_TRUE(shown("item1.flagHead"));
    for (const char* way : {"rightTrun", "leftTrun"}) {
        tap(way);
        play::wait(0.3f);
        // Turning right moves the first hero out of the front, turning left brings him back.
        EXPECT_EQ(shown("item1.gray"), std::string(way) == "rightTrun");
    }
    // A drag to the left turns the ring as well and brings the second hero to the front.
    play::drag(play::find("item1").convertToWorldSpace({}), {-120, 0});
    play::wait(0.3f);
    EXPECT_FALSE(shown("item2.gray"));
    tap("leftTrun");
    play::wait(0.3f);
    // Works only after the turn back, with the first hero in front: a tap on his mount takes it
    // off.
    tap("item1.flagHead");
    play::wait(0.5f);
    EXPECT_FALSE(shown("item1.flagHead"));
    EXPECT_FALSE(shown("comButton"));    // mounts never stack
    tap("ReturnButton");
    play::wait(0.5f);
    EXPECT_FALSE(shown("PVPFlag"));
}
