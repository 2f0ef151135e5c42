// The hub of the cross-server modes, its score fights, its past seasons, and the guesses on the final ladder.
#include "tests/FightPVP/Duels.h"

#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/scene/calls/Pvp.h"
#include "Classes/public/names/FightType.h"
#include "protocol/crossscore.h"
#include "protocol/finalladder.h"
#include "server/Answers.h"
#include "tests/Hands.h"

namespace {

// Plays the cross-server modes as a player would: orders move the server's calendar, the helpers
// tap their way from the main page through the hub, and the tests read what is shown, what is said
// and what the role holds afterwards. Each opening helper builds on openHub, which returns to the
// main page first, so a test may open a page again from where it stands. The calendar is shared by
// server and screens, so a phase is turned before a page is opened, unless the test is about an
// open page that must follow. Handlers put into the server replace its answers where an outcome
// has to be fixed.
class CrossServer : public Duels {
protected:
    // Each test gets a fresh fixture and so the same seed, which keeps the enemies and the course
    // of the fights alike from run to run.
    CrossServer() { order("seed 3"); }

    // The wait gives the client time to hear of the new phase; without it the next look would
    // still find the old one.
    void turnTo(const char* mode, const char* phase) {
        order(format("phase %s %s", mode, phase));
        play::wait(1.5f);
    }
    // Going to the main page first makes this work from another page too, and builds the hub anew
    // for the present phase.
    static void openHub() {
        mainScene().enterMainPage();
        play::wait(0.5f);
        tap("TOPPvpBtn");
        play::wait(0.5f);
    }
    static void openFights() {
        openHub();
        tap("PvpPeakLayer.menuCallbackScoreFight");
        play::wait(0.5f);
    }
    static void openGuesses() {
        openHub();
        tap("PvpPeakLayer.guessBtn");
        play::wait(0.5f);
    }
    // The next fights end like this, whoever is the stronger.
    void letHimWin(bool won) {
        // The lambda copies won, because it is called long after letHimWin has returned. Score and
        // merit are 20 in either case, so only isWin tells a victory from a defeat.
        server().answer([won](const STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_REQUEST&, server::Answer& a) {
            a.reply(STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_RESPONSE{.fight = {.isWin = won}, .score = 20, .merit = 20});
        });
    }
};

}    // namespace

TEST_F(CrossServer, TheHubTellsWhatIsOpen) {
    // One row for each phase, with the nodes that must be visible and the messages of the two
    // buttons. In "fights", for example, the score fights refuse with PVPCS_SCORE_NOT_OPEN, while
    // climb is null and the ladder must open.
    const struct {
        const char *phase, *scores, *ladder;
        bool hasPlace;
        const char *fight, *climb;    // what their buttons say; null: they lead on
    } week[] = {{"scores", "nodeOpen", "Ready", false, nullptr, "PVPCS_TOP_NOT_OPEN"},
                {"eve", "nodeClose", "nodeTopClose", true, "PVPCS_SCORE_CLOSED", "PVP_TOP_NEXT_NOT_READY"},
                {"fights", "nodeClose", "nodeTopOpen", false, "PVPCS_SCORE_NOT_OPEN", nullptr},
                {"over", "nodeClose", "Ready", false, "PVPCS_SCORE_NOT_OPEN", "PVPCS_TOP_NOT_OPEN"}};
    for (const auto& c : week) {
        turnTo("peak", c.phase);
        openHub();
        look("PvpPeakLayer");
        EXPECT_TRUE(shown(c.scores) && shown(c.ladder) && shown("PvpPeakLayer.get")) << c.phase;
        EXPECT_EQ(shown("startRank"), c.hasPlace) << c.phase;
        // Where the score fights are open the button is left alone: it would lead away from the
        // hub, and the next tap needs the hub.
        if (c.fight) tap("PvpPeakLayer.menuCallbackScoreFight");
        EXPECT_TRUE(!c.fight || says(c.fight)) << c.phase;
        tap("PvpPeakLayer.menuCallbackRankFight");
        if (c.climb) EXPECT_TRUE(says(c.climb)) << c.phase;
        else EXPECT_TRUE(shown("PvpTopLayer")) << c.phase;
    }
    turnTo("peak", "eve");
    openHub();
    press("PvpPeakLayer.menuCallbackGroup");
    // Keeps back the answer to the summary that the hub asks for when the phase turns, so that the
    // moment between question and answer can be looked at.
    server().hold(STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_REQUEST::message_id_);
    turnTo("peak", "fights");
    play::wait(6);
    EXPECT_THROW(tap("PvpPeakGroup.menuCallbackClose"), play::Trouble) << "the answer would bring him back from another page";
    // With the answer delivered, the hub below changes to the open ladder, while the page of
    // groups stays on top of it.
    server().release();
    play::wait(0.5f);
    EXPECT_TRUE(shown("nodeTopOpen") && shown("PvpPeakGroup")) << "midnight opens it before his eyes";

    // The phase is still "fights", so this refusal comes from his missing place and not from the
    // calendar; hence another message than in the table.
    order("finalrank 0");
    openHub();
    EXPECT_TRUE(shown("PvpPeakLayer.lose"));
    tap("PvpPeakLayer.menuCallbackRankFight");
    EXPECT_TRUE(says("PVP_TOP_CANOT_FIGHT"));
}

TEST_F(CrossServer, ServersAndPastSeasonsLeadBack) {
    openHub();
    tap("PvpPeakLayer.menuCallbackGroup");
    look("PvpPeakGroup");
    tap("PvpPeakGroup.menuCallbackClose");
    play::wait(0.5f);
    tap("PvpPeakLayer.menuCallbackHistory");
    look("PvpPeakHistory");
    EXPECT_EQ(play::shownText("lblSession"), "3");
    // Season 3 is the newest, so there is nothing to go on to and the button can't be tapped.
    EXPECT_THROW(tap("miNext"), play::Trouble);
    tap("miPrev");
    tap("miNext");
    EXPECT_EQ(play::shownText("lblSession"), "3");
    tap("PvpPeakHistory.menuCallbackRankFight");
    EXPECT_TRUE(shown("lblPvptop"));
    tap("PvpPeakHistory.menuCallbackScoreFight");
    // Kind 0 gets the season it asked for, any other kind gets season 0, which the screen must
    // take as having no history.
    server().answer([](const STRUCT_NCS_ROLE_PVPCS_HISTORY_REQUEST& ask, server::Answer& a) {
        a.reply(STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE{.season = ask.kind == 0 ? ask.season : 0});
    });
    // Two steps back lead from season 3 to season 1.
    tap("miPrev");
    tap("miPrev");
    // The switch to the ladder is refused, and the heading of the score fights has to stay.
    tap("PvpPeakHistory.menuCallbackRankFight");
    EXPECT_TRUE(says("PVPDF_SCORE_FIGHT_NO_HISTORY") && shown("lblPvppeak"));
    // Two steps from season 1 reach 3 again. This works only if the refused switch has changed
    // neither the season nor the kind that is being shown.
    tap("miNext");
    tap("miNext");    // of the score fights, up to their newest
    EXPECT_EQ(play::shownText("lblSession"), "3");
    tap("PvpPeakHistory.menuCallbackClose");
    EXPECT_TRUE(shown("PvpPeakLayer"));
}

TEST_F(CrossServer, AVictoryBringsPointsAndMerit) {
    openFights();
    look("PvpPeakFightLayer");
    // Both are read before the fight, as the checks below are for the gain of 10 and not for a
    // total.
    const int score = role<RoleLadders>().scoreFights.ownScore, merit = value(RV_MERIT);
    tap("ccbEnemy2.miEnemy");
    tap("PvpPeakChallenge.menuCallbackFight");
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    skipToResult();
    ASSERT_TRUE(shown("PvpPeakWin"));    // against the weakest
    look("PvpPeakWin");
    tap("menuCallbackOk");
    // The battle runs on a stage of its own; the pages can be read only once the main scene is
    // back.
    ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
    play::wait(1);
    EXPECT_TRUE(shown("PvpPeakFightLayer"));
    EXPECT_EQ(role<RoleLadders>().scoreFights.ownScore, score + 10);
    EXPECT_EQ(value(RV_MERIT), merit + 10);
    // One of the ten fights is used up: 10 - 1 = 9.
    EXPECT_EQ(play::shownText("PvpPeakFightLayer.lblCount"), "9");
    EXPECT_TRUE(shown("ccbEnemy2.NodeDefeat"));
    // An enemy who is beaten can't be challenged a second time.
    tap("ccbEnemy2.miEnemy");
    EXPECT_FALSE(shown("PvpPeakChallenge"));
}

TEST_F(CrossServer, WhoBeatsAllThreeMeetsNewOnes) {
    openFights();
    letHimWin(true);
    tap("ccbEnemy1.miEnemy");
    // Tapped just once, before the loop: the choice holds for the fights that follow, and each of
    // them ends on PvpPeakQuick without a battle.
    tap("PvpPeakChallenge.menuCallbackSkipFight");
    for (const char* enemy : {"ccbEnemy1", "ccbEnemy2", "ccbEnemy3"}) {
        // On the first round the challenge is already open from the taps above, so the enemy is
        // tapped only on the later ones.
        if (!shown("PvpPeakChallenge")) tap(format("%s.miEnemy", enemy));
        tap("PvpPeakChallenge.menuCallbackFight");
        play::wait(0.5f);
        look("PvpPeakQuick");
        tap("PvpPeakQuick.OkButtonClick");
        play::wait(1);
    }
    // The third victory replaces all three enemies. Had the old ones stayed, their marks of defeat
    // would still be there.
    for (const char* mark : {"ccbEnemy1.NodeDefeat", "ccbEnemy2.NodeDefeat", "ccbEnemy3.NodeDefeat"}) EXPECT_FALSE(shown(mark));
}

TEST_F(CrossServer, ADefeatLeadsToGrowth) {
    using namespace duels;
    PVPFightInfo record = fight({hero(zhaoYun)}, {hero(guanYu)}, {blow(ByLeft, 5)}, false);
    // The type of the fight chooses the result screen; as a score fight it must end on
    // PvpPeakLose. The record is made here, so no enemy has to be strong enough to win.
    record.fightType = FightType::ScoreFight;
    play::startDuel({record});
    skipToResult();
    look("PvpPeakLose");
    tap("PvpPeakLose.Btn_EquipLvUp");
    ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
    play::wait(0.5f);
    EXPECT_TRUE(shown("FightHeroMain"));
}

TEST_F(CrossServer, TheWeekPaysByMail) {
    // Looks for the exact title among all his mails, however many others have come in between.
    const auto hasMail = [](const std::string& title) {
        return std::ranges::any_of(Role::self()->mails, [&](const auto& mail) { return mail.second.title == title; });
    };
    turnTo("peak", "eve");
    EXPECT_TRUE(hasMail("The score fights are over"));
    // The calendar jumps from the eve straight to the end, and the mail for the closed ladder must
    // come all the same.
    turnTo("peak", "over");
    EXPECT_TRUE(hasMail("The final ladder has closed"));
}

TEST_F(CrossServer, RefreshingIsFreeThreeTimes) {
    openFights();
    const int ingots = value(RV_YUANBAO);
    // Three refreshes are free and the fourth costs 10, so four of them take 10 in all. The comma
    // keeps the wait inside the loop.
    for (int i = 0; i < 4; ++i) tap("PvpPeakFightLayer.menuCallbackRefresh"), play::wait(1);
    EXPECT_EQ(value(RV_YUANBAO), ingots - 10);
    EXPECT_TRUE(shown("nodeBuyPrice") && !shown("nodeFreeCount"));
    order(format("value %d 10", int(RV_YUANBAO)));    // just enough
    tap("PvpPeakFightLayer.menuCallbackRefresh");
    play::wait(1);
    EXPECT_EQ(value(RV_YUANBAO), 0);
    // A new day brings the free refreshes back, and the open screen has to show it without being
    // entered again.
    order("skip 1d");    // under the open screen
    play::wait(1);
    EXPECT_TRUE(shown("nodeFreeCount") && !shown("nodeBuyPrice"));
    // Now the score fights close under the open screen: the refresh is refused and he is led back
    // to the hub.
    turnTo("peak", "eve");
    tap("PvpPeakFightLayer.menuCallbackRefresh");
    play::wait(0.5f);
    EXPECT_TRUE(says("PVPCS_SCORE_CLOSED") && shown("PvpPeakLayer") && shown("RoleInfoLayer"));
}

TEST_F(CrossServer, WhoShopsComesBackToTheFightsOrToTheHubWhenTheyAreOver) {
    // The order of the two rounds matters: the second one closes the score fights, after which
    // openFights could no longer reach them.
    for (const char* back : {"PvpPeakFightLayer", "PvpPeakLayer"}) {
        openFights();
        tap("PvpPeakFightLayer.menuCallbackShop");
        play::wait(1);
        // strcmp gives 0 for equal names, so the phase turns only in the round that expects the
        // hub, and while the shop is still open.
        if (!std::strcmp(back, "PvpPeakLayer")) turnTo("peak", "eve");
        tap("ShopLayer.closeBtn");
        play::wait(0.5f);
        EXPECT_TRUE(shown(back)) << back;
    }
}

TEST_F(CrossServer, EachFurtherFightCostsMore) {
    openFights();
    const int ingots = value(RV_YUANBAO), allowed = role<RoleLadders>().scoreFights.purchases;
    // Three fights are bought below, so fewer allowed purchases would make the rest meaningless.
    ASSERT_GE(allowed, 3);
    tap("PvpPeakFightLayer.menuCallbackBuyCount");
    look("PvpPeakBuyTimes");
    // Ten more are cut down to what he may still buy.
    tap("menuCallbackAddTen");
    EXPECT_EQ(play::shownText("PvpPeakBuyTimes.lblCount"), std::to_string(allowed));
    // Ten fewer stop at none, so the three single steps that follow make exactly three.
    tap("menuCallbackRemoveTen");
    for (int i = 0; i < 3; ++i) tap("menuCallbackAddOne");
    // The first two cost 20 each and the third 30: 20 + 20 + 30 = 70.
    EXPECT_EQ(play::shownText("PvpPeakBuyTimes.lblPrice"), "70");
    tap("PvpPeakBuyTimes.menuCallbackOk");
    play::wait(0.5f);
    EXPECT_EQ(value(RV_YUANBAO), ingots - 20 - 20 - 30);
    // The ten fights of the day and the three he has bought.
    EXPECT_EQ(play::shownText("PvpPeakFightLayer.lblCount"), "13");
    tap("PvpPeakFightLayer.menuCallbackBuyCount");    // the next one goes on from there
    tap("menuCallbackAddOne");
    // The price depends on the purchases already made: this is the fourth, not a first one for 20
    // again.
    EXPECT_EQ(play::shownText("PvpPeakBuyTimes.lblPrice"), "30");
}

TEST_F(CrossServer, VictoriesEarnMeritOnce) {
    order("scorewins 9");
    openFights();
    EXPECT_TRUE(shown("ccbRewardTip"));
    const int merit = value(RV_MERIT);
    tap("PvpPeakFightLayer.menuCallbackReword");
    look("PvpPeakRewardLayer");
    // The second reward is taken before the first, to show that they don't depend on each other's
    // order: 60 now, then 30, together 90.
    tap("PvpPeakRewardCCB.miTake", 2);
    play::wait(0.5f);
    EXPECT_EQ(value(RV_MERIT), merit + 60);
    tap("PvpPeakRewardCCB.miTake");
    play::wait(0.5f);
    EXPECT_EQ(value(RV_MERIT), merit + 90);
    // The mark on the button goes out as soon as nothing is left to take.
    EXPECT_FALSE(shown("ccbRewardTip"));
    EXPECT_THROW(tap("PvpPeakRewardCCB.miTake"), play::Trouble);    // for 15
}

TEST_F(CrossServer, TheRankingHasPages) {
    openFights();
    tap("PvpPeakFightLayer.menuCallbackRank");
    look("PvpPeakRankLayer");
    const int pages = 17;    // all are listed: also the last finds himself
    EXPECT_EQ(play::shownText("PvpPeakRankLayer.Page"), format("1/%d", pages));
    tap("PvpPeakRankLayer.menuCallbackSelf");
    const int own = role<RoleLadders>().scoreFights.ownRank;
    // Ten players fill a page, and adding 9 before the division rounds up: rank 10 is on page 1,
    // rank 11 on page 2.
    EXPECT_EQ(play::shownText("PvpPeakRankLayer.Page"), format("%d/%d", (own + 9) / 10, pages));
    look("PvpPeakRankLayer");
    tap("PvpPeakRank2.menuCallbackDetail");
    play::wait(0.5f);
    EXPECT_TRUE(shown("PlayerOtherInfo"));

    // The same layer also shows the final ladder, which has neither score nor pages here. With
    // only two players the third place must stay empty.
    STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE two;
    two.players.resize(2, {.name = longName, .headId = 1});
    calls::showFinalRanking(two);
    EXPECT_FALSE(shown("PvpPeakRankLayer.lblScore") || shown("PvpPeakRankLayer.Page") || shown("PvpPeakRank1NEW.node3"));
}

TEST_F(CrossServer, GuessesOutliveTheScreenAndAreSentInWhole) {
    turnTo("guessing", "answers");
    openGuesses();
    look("PvpTopGuessLayer");
    // Six questions are on the first page and four are answered on the next, ten in all; a commit
    // after the first six is refused.
    for (int i = 1; i <= 6; ++i) tap("PvpTopGuessCCB.Selected1", i);
    tap("PvpTopGuessLayer.Commit");
    EXPECT_TRUE(says("PVPTOPGUESSNOTENOUGH"));
    tap("PvpTopGuessLayer.PageDown");
    for (int i = 1; i <= 4; ++i) tap("PvpTopGuessCCB.Selected1", i);
    EXPECT_THROW(tap("PvpTopGuessCCB.Selected1", 5), play::Trouble);    // ten are enough
    // Changing an answer already given is still possible with ten chosen, since it adds none.
    tap("PvpTopGuessCCB.Selected2", 2);
    tap("PvpTopGuessLayer.menuCallbackClose");
    openGuesses();
    // The two texts are read as one: "10/10" and "1/1".
    EXPECT_EQ(play::shownText("progress_1") + play::shownText("progress_2"), "10/101/1");

    tap("PvpTopGuessLayer.MyAnswer");
    look("PvpTopGuessLayer");
    tap("PvpTopGuessLayer.Commit");
    tap("CommonConsumeTip.OKButton");
    play::wait(0.5f);
    EXPECT_TRUE(says("PVPTOPGUESS_SUCCEED") && shown("PvpTopGuessLayer.changeanswer"));
    order("skip 25h");    // the device has forgotten them
    openGuesses();
    const int ingots = value(RV_YUANBAO);
    tap("PvpTopGuessLayer.changeanswer");
    tap("CommonConsumeTip.OKButton");
    play::wait(0.5f);
    // Changing guesses that were already sent costs 50.
    EXPECT_EQ(value(RV_YUANBAO), ingots - 50);
    EXPECT_TRUE(shown("PvpTopGuessLayer.Commit"));
    // The guesses kept on the device are gone by now, so these ten can only have come back from
    // the server.
    EXPECT_EQ(play::shownText("progress_1") + play::shownText("progress_2"), "10/101/1");
    turnTo("guessing", "ladder");    // the open screen follows
    EXPECT_TRUE(shown("PvpTopGuessLayer.waiting") && !shown("PvpTopGuessLayer.Commit"));
    // Sent past the screen, because its button is hidden by now. The server has to refuse it by
    // itself, and the client returns to the hub.
    mainScene().request(STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_REQUEST{});    // a last tap that came too late
    play::wait(0.5f);
    EXPECT_TRUE(says("PVP_TOP_STATUS_CHANGED") && shown("PvpPeakLayer"));

    turnTo("guessing", "prizes");
    turnTo("guessing", "none");
    const auto isOfGuesses = [](const auto& mail) { return mail.second.title == "Your guesses on the final ladder"; };
    EXPECT_TRUE(std::ranges::any_of(Role::self()->mails, isOfGuesses)) << "he has paid to change them, and they still count";
}

TEST_F(CrossServer, OpenGuessesFollowTheLadderToItsPrizes) {
    turnTo("guessing", "answers");
    openGuesses();
    // The screen stays open through both turns, and the grade may appear only with the prizes.
    turnTo("guessing", "ladder");
    EXPECT_FALSE(shown("PvpTopGuessLayer.garde"));
    turnTo("guessing", "prizes");
    EXPECT_TRUE(shown("PvpTopGuessLayer.garde"));
}

TEST_F(CrossServer, GuessesArePaidOnce) {
    openGuesses();    // on Wednesday the last ladder is known
    look("PvpTopGuessLayer");
    EXPECT_EQ(play::shownText("garde"), "90/100");
    tap("PvpTopGuessLayer.MyAnswer");
    EXPECT_EQ(play::shownText("garde"), "90/100");    // also beside his own ten
    const int ingots = value(RV_YUANBAO), coins = value(RV_PEAK_COINS);
    tap("miGetaward");
    play::wait(0.5f);
    tap("BagGiftOpenInfo.OK");
    EXPECT_EQ(value(RV_YUANBAO), ingots + 270);
    EXPECT_EQ(value(RV_PEAK_COINS), coins + 540);
    EXPECT_FALSE(shown("miGetaward"));
    // Opened again, the screen shows the mark of a taken award, so the server has remembered it
    // too.
    openGuesses();
    EXPECT_TRUE(shown("yilingqu"));
}
