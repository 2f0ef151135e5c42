// The final ladder with its week and its champion, and the shop of the cross-server modes.
#include "tests/FightPVP/Duels.h"

#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/kit/Heroes/HeroBoard.h"
#include "Classes/public/FinalLadderRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "protocol/crossscore.h"
#include "server/heroes.h"
#include "tests/Hands.h"

namespace {

// Plays the final ladder from its calendar to its shop: orders set the phase and the player's
// rank, open fetches the ladder and shows it, and the tests compare the screens with the state
// kept in the role. That state is what the last answer or push has brought, so a rank set by an
// order is not on the screen until the ladder is opened again or the server reports it. This is
// why many tests open, order a rank and open once more. Where the server's own judgement would get
// in the way, a handler answers instead.
class FinalLadder : public Duels {
protected:
    FinalLadder() { order("seed 3"); }

    // Turns the phase first, since the ladder is asked for under the rules of the phase. It also
    // serves to reload the page, as a rank set before stays when the same phase is ordered again.
    void open(const char* phase = "fights") {
        order(format("phase peak %s", phase));
        play::wait(1.5f);
        mainScene().GetPvpPeakInfo(0);
        play::wait(2);
    }
    // A reference into the role, so each call reads the present state; a number that must outlast
    // a fight has to be copied.
    static const auto& ladder() { return role<RoleLadders>().finalLadder; }
};

}    // namespace

TEST_F(FinalLadder, TheWeekTurns) {
    // The state that the client must work out for each phase. The end of the ladder and the
    // following score fights both give 5.
    const struct {
        const char* phase;
        int state;
    } week[] = {{"eve", 2}, {"fights", 3}, {"worship", 4}, {"over", 5}, {"scores", 5}};
    for (const auto& c : week) {
        order(format("phase peak %s", c.phase));
        play::wait(1.5f);
        EXPECT_EQ(finalLadder::CheckTopPeakState(), c.state) << c.phase;
        // He counts as qualified only while the ladder is fought and while the champion is
        // worshipped.
        EXPECT_EQ(role<RoleLadders>().qualified, c.state == 3 || c.state == 4) << c.phase;
    }
    // The phase is still "scores", which gave 5 above; a level of 59 comes before the calendar and
    // gives 1.
    Role::self()->SetRoleValue(RV_LEVEL, 59);
    EXPECT_EQ(finalLadder::CheckTopPeakState(), 1);
}

TEST_F(FinalLadder, AVictoryTakesTheRankAndItsOwnerRests) {
    open();
    ASSERT_TRUE(shown("PvpTopLayer"));
    look("PvpTopLayer");
    order("finalrank 49");    // the second of his floor
    open();
    // Read after the second open, when the rank of 49 has been loaded, so that the differences
    // below come from the fight alone.
    const int coins = value(RV_PEAK_COINS), fights = ladder().challengesLeft;
    tap("PvpTopEnemy.miEnemy", 1);
    look("PvpTopChallenge");
    tap("PvpTopChallenge.menuCallbackSkipFight");
    tap("PvpTopChallenge.menuCallbackFight");
    play::wait(2);
    ASSERT_TRUE(shown("PvpTopQuick"));
    look("PvpTopQuick");
    // The first enemy on his floor held No. 48, and the victory moves him up from 49 to that
    // place.
    EXPECT_EQ(ladder().ownRank, 48);
    EXPECT_EQ(ladder().challengesLeft, fights - 1);
    EXPECT_EQ(value(RV_PEAK_COINS), coins + 40);
    tap("PvpTopQuick.OkButtonClick");
    play::wait(1);
    tap("PvpTopEnemy.miEnemy", 2);    // who stood there before
    EXPECT_TRUE(says("PVP_TOP_CD"));
    // His own place on the floor opens the order of his defence instead of a challenge.
    tap("PvpTopEnemy.miEnemy", 1);    // himself
    EXPECT_TRUE(shown("PvpTopUpdataTeam"));
}

TEST_F(FinalLadder, TenChallengesComeWithEachDayAndAddUp) {
    order("phase peak fights");
    play::wait(1);
    EXPECT_EQ(role<RoleLadders>().finalFightsLeft, 10);
    order("skip 1d");
    play::wait(1);
    // None of the first ten was used, so the next day makes it 10 + 10 = 20.
    EXPECT_EQ(role<RoleLadders>().finalFightsLeft, 20);
}

TEST_F(FinalLadder, FloorsTurnAsFarAsHeMaySee) {
    open();
    order("finalrank 49");
    open();
    EXPECT_EQ(ladder().ownFloor, 12);
    const auto swipe = [](float way) {
        play::drag(stage::Point{320, 590}, {0, way});
        play::wait(1.5f);
    };
    // A floor has four ranks, and his begins at No. 48. Two floors down lead to the one that
    // begins at 56.
    swipe(20), swipe(20);
    EXPECT_TRUE(play::reads(textOf("PVP_TOP_RANK", 56)));
    // The third swipe goes beyond what he may see. There is no wait here, so that the message is
    // read while it stands.
    play::drag(stage::Point{320, 590}, {0, 20});
    EXPECT_TRUE(says("PVPCS_TOP_PAGE_DOWN"));
    tap("TopPositionBtn");
    play::wait(1.5f);
    EXPECT_TRUE(play::reads(textOf("PVP_TOP_RANK", 8)));
    // The top floor may be looked at, but its owners are out of his reach.
    tap("PvpTopEnemy.miEnemy", 1);
    EXPECT_TRUE(says("PVP_OUT_CANCHALLENGE"));
    tap("Btn1Click");
    EXPECT_TRUE(says("PVP_CHANLLENGE_FIRST"));
}

TEST_F(FinalLadder, ASkippedFightLeavesHimOnTheFloorWhereHeFought) {
    // This setting on the device skips the battle without a tap in the challenge.
    userDefaults().setInt(Role::getIsDianFengTiaoguo(), 1);
    open();
    order("finalrank 49");
    open();
    // Swipes the other way go up: from the floor of No. 48 over 44 to 40.
    for (int i = 0; i < 2; ++i) {
        play::drag(stage::Point{320, 590}, {0, -20});
        play::wait(1.5f);
    }
    ASSERT_TRUE(play::reads(textOf("PVP_TOP_RANK", 40)));
    tap("PvpTopEnemy.miEnemy", 1);
    tap("PvpTopChallenge.menuCallbackFight");
    play::wait(2);
    tap("PvpTopQuick.OkButtonClick");
    play::wait(3);
    EXPECT_TRUE(play::reads(textOf("PVP_TOP_RANK", 40)));
    // The setting would outlast this test and skip the fights of later ones.
    userDefaults().remove(Role::getIsDianFengTiaoguo());
}

TEST_F(FinalLadder, WhoeverHasFallenIsFoughtOnlyAfterAQuestion) {
    open();
    order("finalrank 49");
    open();
    // The floor on the screen may be out of date, so the client asks for the real rank before it
    // fights. 77 is far from the one shown and must raise the question.
    server().answer([](const STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_REQUEST&, server::Answer& a) {
        a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_RESPONSE{.rank = 77});
    });
    // Only wanted is filled here; sent stays empty until a fight request arrives, which is how the
    // cancelled challenge is recognised.
    std::vector<int64_t> sent, wanted = lineUpUuids();
    server().answer([&](const STRUCT_NCS_ROLE_CROSS_FINAL_FIGHT_REQUEST& ask, server::Answer& a) {
        sent = ask.lineUp;
        a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_FIGHT_RESPONSE{.result = 9});
    });
    const auto challenge = [] {
        tap("PvpTopEnemy.miEnemy", 1);
        play::wait(1);
        const auto at = [](const char* hero) { return play::find(hero).convertToWorldSpace({}); };
        // Drags the second hero onto the fifth by the distance between their places on the screen,
        // so no layout is written down here.
        play::drag("PvpTopChallenge.jifang2", at("PvpTopChallenge.jifang5") - at("PvpTopChallenge.jifang2"));
        tap("PvpTopChallenge.menuCallbackFight");
        EXPECT_TRUE(play::reads("He is now No. 77"));
    };
    challenge();
    tap("CommonConsumeTip.CancelButton");
    play::wait(1);
    EXPECT_TRUE(!shown("PvpTopChallenge") && shown("PvpTopLayer") && sent.empty());
    challenge();
    tap("CommonConsumeTip.OKButton");
    // Places 2 and 5 are the indices 1 and 4. One exchange is expected although two challenges
    // were opened: had the cancelled one kept its order, the second drag would have undone it.
    std::swap(wanted.at(1), wanted.at(4));
    EXPECT_EQ(sent, wanted) << "he fights in the order that he has given them";
}

TEST_F(FinalLadder, ADefenceIsLoggedAndSeenAgain) {
    open();
    order("finalrank 9");
    // The order has changed the rank on the server, but the client has not asked for it yet and
    // still holds the old one.
    EXPECT_GT(ladder().ownRank, 30);
    order("finalattack");
    play::wait(1);
    EXPECT_LT(ladder().ownRank, 30) << "he sees at once where he stands";
    EXPECT_TRUE(shown("PvpTopLayer.tips"));
    tap("BattleLogBtn");
    look("PvpTopLog");
    tap("ReplayBtnClick");
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    skipToResult();
    EXPECT_FALSE(shown("nodeItem1"));    // a replay pays nothing
    tap("menuCallbackOk");
    ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
}

TEST_F(FinalLadder, OnlyTheOrderOfTheDefenceCanBeSent) {
    open();
    const std::vector<int64_t> before = ladder().lineUp;
    ASSERT_EQ(before.size(), 8u);
    tap("UpdateTeamBtn");
    // The first hero is dropped on the place of the second, and the two change places.
    play::drag(play::Target("PvpTopUpdataTeam.jifang1"), {124, 0});
    tap("menuCallbackUpdate");
    EXPECT_EQ(ladder().lineUp[0], before[1]);
    // These ids belong to none of his heroes. Sent past the screen, they test the server, and the
    // reload shows that the order has stayed.
    mainScene().request(STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_REQUEST{{1, 2, 3, 4, 5, 6, 7, 8}});
    open();
    EXPECT_EQ(ladder().lineUp[0], before[1]);
}

TEST_F(FinalLadder, WhoeverIsNewInTheDefenceIsNamed) {
    constexpr int luBu = 25017;
    open();
    tap("UpdateTeamBtn");
    // Confirms the present defence, so that there is something to compare the later one with.
    tap("menuCallbackUpdate");
    server().happen([](server::Player& p, server::Answer&) {
        // Takes the last hero out of the line-up before the new one is enlisted, to leave a place
        // for him.
        p.change(server::lineUpOf(p).back())->fightPos = 0;
        server::enlist(p, server::addItems(p, server::newItem(luBu), 1).back());
    });
    open();
    ASSERT_TRUE(shown("changed_img"));
    tap("UpdateTeamBtn");
    EXPECT_EQ(play::shownText("lblHeroList"), HeroTableData::getById(luBu)->name);
    tap("CommonConsumeTip1.CheckBtn");
    // Looking at the team is enough to clear the mark.
    EXPECT_TRUE(shown("PvpTopUpdataTeam") && !shown("changed_img"));
}

TEST_F(FinalLadder, TheChampionIsWorshippedOnceADay) {
    mainScene().GetPeakLastChampoin();
    play::wait(1);
    look("PvpPeakKingLayer");
    const std::string before = play::shownText("lblWorshipCount");
    server().answer([](const STRUCT_NCS_ROLE_PVPCS_WORSHIP_REQUEST&, server::Answer& a) {
        // An empty response has success as false and stands for the refusal.
        a.reply(STRUCT_NCS_ROLE_PVPCS_WORSHIP_RESPONSE{});
    });
    tap("miWorship");
    tap("menuCallbackLv1");
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("lblWorshipCount"), before);    // a refusal counts for nothing

    tap("miWorship");
    // Early enough even after the tap above, as the request is sent only when the kind of worship
    // is chosen.
    server().answer([](const STRUCT_NCS_ROLE_PVPCS_WORSHIP_REQUEST&, server::Answer& a) {
        a.reply(STRUCT_NCS_ROLE_PVPCS_WORSHIP_RESPONSE{.success = true});
    });
    tap("menuCallbackLv1");
    play::wait(0.5f);
    EXPECT_FALSE(enabled("miWorship"));
    // Past midnight, when he may worship again.
    order("skip 14h");
    play::wait(0.5f);
    EXPECT_TRUE(enabled("miWorship"));

    // Without any data of a champion the page must still open and show its empty place.
    mainScene().enterPvpPeakKingLayer({});
    play::wait(0.5f);
    EXPECT_TRUE(shown("nodeNoChampion") && play::reads("???"));
}

TEST_F(FinalLadder, TheShopStopsAtPurseAndLimit) {
    mainScene().request(STRUCT_NCS_ROLE_PVPCS_EXCHANGE_DATA_REQUEST{}, {.wait = true});
    play::wait(1);
    look("PvpPeakExchangeLayer");
    tap("PvpPeakExchangeCCB.Open", 3);    // five of them in all
    const int merits = value(RV_MERIT);
    // One costs 100, so 299 are enough for two: ten more stop at 2, and even a single one can't be
    // added.
    server().push(STRUCT_NS_ROLE_VALUE{uint8_t(RV_MERIT), 299});    // for two
    play::wait(0.2f);
    tap("PvpPeakExchangeBuy.addBuyNumTen");
    EXPECT_EQ(play::shownText("PvpPeakExchangeBuy.buyNum"), "2");
    EXPECT_FALSE(enabled("PvpPeakExchangeBuy.addBuyNumOne"));
    server().push(STRUCT_NS_ROLE_VALUE{uint8_t(RV_MERIT), merits});
    play::wait(0.2f);
    // With the purse filled again the limit of five is what stops him.
    tap("PvpPeakExchangeBuy.addBuyNumTen");
    EXPECT_EQ(play::shownText("PvpPeakExchangeBuy.buyNum"), "5");
    const int merit = value(RV_MERIT);
    tap("PvpPeakExchangeBuy.queding");
    play::wait(1);
    EXPECT_EQ(value(RV_MERIT), merit - 500);
    tap("BagGiftOpenInfo.OK");
    play::wait(1);
    EXPECT_EQ(play::shownText("PvpPeakExchangeCCB.time", 1), "0/5");
    // Sold out for him, so the dialog can't be opened any more.
    EXPECT_THROW(tap("PvpPeakExchangeCCB.Open", 3), play::Trouble);
    // One level below the 75 that the other page of the shop asks for.
    Role::self()->SetRoleValue(RV_LEVEL, 74);
    tap("menuCallbackSenior");
    EXPECT_TRUE(play::reads(textOf("PVP_BUTTON_OPEN_BY_LEVEL", 75)));
}

TEST_F(FinalLadder, FridayCountsDownToMidnight) {
    order("phase peak eve");
    order("skip 11h");
    play::wait(1.5f);
    mainScene().enterPvpPeakPreLayer();
    play::wait(0.5f);
    look("PvpPeakPreLayer");
    // Only hours and minutes are compared, because the seconds have run on during the waits.
    EXPECT_TRUE(play::shownText("lblTime").starts_with("00:59:"));
    order("skip 1h");
    play::wait(2);
    // At midnight the countdown closes itself, with nobody tapping.
    EXPECT_FALSE(shown("PvpPeakPreLayer"));
}
