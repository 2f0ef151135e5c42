// The championship: its bracket without pictures, and its week as the veteran plays it.
#include "Classes/GameMain/Pvp/Championship/bracket.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "tests/FightPVP/Duels.h"

#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/public/ChampionshipRules.h"
#include "Classes/public/StaticData/ChampionshipTables.h"
#include "server/Answers.h"
#include "tests/Hands.h"

using namespace championship;

namespace {

// 64 of whom the stronger half of each pair has won so many rounds.
Members played(int rounds) {
    Members all;
    for (int place = 1; place <= places; ++place) {
        // A place goes on winning while place - 1 divides by 2, then 4, then 8. With three rounds,
        // place 9 wins three times (8 divides by all), place 5 twice (4 doesn't divide by 8) and
        // place 2 never.
        int wins = 0;
        while (wins < rounds && (place - 1) % (2 << wins) == 0) ++wins;
        // The role id equals the place, so the strings of rolesOf can be read as places; an empty
        // seat shows as 0.
        all.push_back({.place = place, .zoneId = 1, .roleId = place, .wins = wins, .fightIds = {7, 8, 9}});
    }
    return all;
}

std::string rolesOf(const Members& level) {
    std::string roles;
    for (const Member& member : level) roles += std::to_string(member.roleId) + ' ';
    return roles;
}

std::string litOf(const BracketPage& page) {
    std::string lit;
    for (const auto& level : litLines(page)) {
        for (const bool line : level) lit += line ? '1' : '.';
        lit += ' ';
    }
    return lit;
}

class Championship : public Duels {
protected:
    Championship() { order("seed 5"); }

    static void gate() {
        // A failed ASSERT leaves only this helper, not the test that called it, which then runs on
        // without the gate.
        mainScene().enterPvpTopBattleLayerReq();
        play::wait(2);
        ASSERT_TRUE(shown("PvpTopBattleGateLayer"));
    }
    void phase(const char* name) {
        // Tests read the model and the screen right after this call, so the wait for the new phase
        // belongs in here.
        order(format("phase championship %s", name));
        play::wait(3);
    }
    // He has looked before, so he isn't signed up for the new one.
    void newSeason() {
        gate();
        phase("signup1");
    }
    static void closeResults() {
        // It taps a fixed point rather than a named window, so it can be called whether or not a
        // result is open. The second tap is for a result that lies under the first.
        for (int i = 0; i < 2; ++i) {
            play::tap(stage::Point{8, 700});
            play::wait(1);
        }
    }
    // The point is measured inside the first division's node and turned into world space, so the
    // set-up layer must be open when this is called. The result is a plain point and can still be
    // used after the layer was closed and opened again.
    static stage::Point firstSeat() { return play::find("PvpTopBattleSetLayer.setA").convertToWorldSpace({78, 80}); }
    static void dragTo(const char* hero, stage::Point to) {
        // A drag takes a distance, not an end point: the target minus the point (50, 50) of the
        // hero, both in world space.
        play::drag(play::Target(hero), to - play::find(hero).convertToWorldSpace({50, 50}));
        play::wait(0.2f);
    }
    static const RoleChampionship& model() { return role<RoleChampionship>(); }
    static int silver() { return Role::self()->GetRoleValue(RV_SILVER); }
};

}    // namespace

TEST(ChampionshipBracket, WinnersMoveUpAlongLitLines) {
    // A page holds eight places, so page 2 begins with place 9. As long as a match has no winner,
    // both of its lines are lit.
    BracketPage page = pageOf(played(0), 8, 2);
    EXPECT_EQ(rolesOf(page.levels[0]), "9 10 11 12 13 14 15 16 ");
    EXPECT_EQ(rolesOf(page.levels[1]), "0 0 0 0 ");
    EXPECT_EQ(litOf(page), "11111111 .... .. ");
    // Places 11 and 15 have one win and stop at the second level, while 9 and 13 have two and
    // stand in the third. Those two haven't met yet, so both of their lines are lit.
    page = pageOf(played(2), 12, 2);
    EXPECT_EQ(rolesOf(page.levels[1]), "9 11 13 15 ");
    EXPECT_EQ(rolesOf(page.levels[2]), "9 13 ");
    EXPECT_EQ(litOf(page), "1.1.1.1. 1.1. 11 ");
    // Only those with three wins are left: 1, 9, 17 and so on up to 57, one from each group of
    // eight. They aren't listed by place but paired so that the numbers of their groups add up to
    // 9: 1 and 57 are groups 1 and 8, 25 and 33 are 4 and 5.
    page = pageOf(played(3), 14, 5);    // the last eight have one page
    EXPECT_EQ(rolesOf(page.levels[0]), "1 57 25 33 9 49 17 41 ");
    EXPECT_EQ(litOf(page), "11111111 .... .. ");
    // Without any members the page still has its eight seats, each with a default member.
    EXPECT_EQ(rolesOf(pageOf({}, 10, 1).levels[0]), "0 0 0 0 0 0 0 0 ");
}

TEST(ChampionshipBracket, APlaceTellsWhoIsOut) {
    const Member loser{.zoneId = 1, .wins = 1, .fightIds = {7, 8}, .gaveUp = true},
        winner{.zoneId = 1, .wins = 2, .fightIds = {7, 8}};
    // The first fight id belongs to the seat among 32 and the second to the one among 16, so a
    // seat among 64 has none to show. The name stands at the furthest seat he has reached by that
    // status: the loser's win moves him on from status 10, and his defeat shows from 12. That he
    // gave up is told only at the seat where he went out.
    const struct {
        const Member& member;
        int size, status;
        bool named, out, gaveUp;
        int fight;
    } cases[] = {{loser, 64, 9, true, false, false, 0},  {loser, 64, 10, false, false, false, 0},
                 {loser, 32, 11, true, false, false, 7}, {loser, 32, 12, true, true, true, 7},
                 {loser, 64, 12, false, true, false, 0}, {winner, 32, 12, false, false, false, 7},
                 {winner, 16, 12, true, false, false, 8}};
    for (const auto& c : cases) {
        const PlaceLook look = lookOf(c.member, c.size, c.status);
        EXPECT_TRUE(look.isNamed == c.named && look.isOut == c.out && look.gaveUp == c.gaveUp && look.fightId == c.fight)
            << c.size << " in " << c.status;
    }
}

TEST_F(Championship, TheGateFollowsTheWeek) {
    gate();
    look("PvpTopBattleGateLayer");
    // The rows jump back and forth in the week, so the gate must follow the status alone and not
    // what it showed before. Only the beginning of the clock is compared, because its end runs on
    // during the waits.
    const struct {
        const char *phase, *label, *text, *clock;
        int status;
        bool mayChange;
    } week[] = {{"last32", "lblStepInfo_Final", "The last 32", "Ends in 08:59", 10, true},
                {"finalfight", "lblStepInfo_Final", "The final", "Ends in 00:04", 19, false},
                {"signup1", "lblStepInfo_Junior", "Stage 1: sign-up", "Ends in 19:59", 2, true},
                {"results2", "lblStepInfo_Junior", "Stage 2: the results", "Ends in 03:54", 7, false}};
    for (const auto& c : week) {
        phase(c.phase);
        EXPECT_EQ(model().status, c.status) << c.phase;
        EXPECT_EQ(play::shownText(c.label), c.text);
        EXPECT_TRUE(play::shownText("lblTime").starts_with(c.clock)) << play::shownText("lblTime");
        EXPECT_EQ(shown("LoginBtn"), c.mayChange) << c.phase;
    }
    // This leans on the loop above, which led through a sign-up phase without signing him up. In
    // another order he might be among the entrants here, and the gate would show other marks.
    phase("last64");    // he didn't sign up
    look("PvpTopBattleGateLayer");
    EXPECT_TRUE(shown("NodeMark_GuessA") && shown("NodeMark_passA") && !shown("LoginBtn"));
    phase("resting");
    look("PvpTopBattleGateLayer");
    EXPECT_TRUE(shown("Node_close") && !shown("EnterBtnA"));
}

TEST_F(Championship, HeroesAreDraggedIntoTheirSeats) {
    newSeason();
    tap("LoginBtn");
    look("PvpTopBattleSetLayer");
    // Kept for the second visit below, when the first hero already sits there and the layer has
    // been opened anew.
    const stage::Point seat = firstSeat();
    dragTo("PvpTopBattleSetLayer.jifang1", seat);
    EXPECT_TRUE(shown("PvpTopBattleSetCCB.hero1") && !shown("PvpTopBattleSetLayer.jifang1"));
    dragTo("PvpTopBattleSetLayer.jifang2", seat);    // who sat there is free again
    EXPECT_TRUE(shown("PvpTopBattleSetLayer.jifang1") && !shown("PvpTopBattleSetLayer.jifang2"));
    tap("PvpTopBattleSetLayer.LoginBtn");    // the other divisions are empty
    look("CommonConsumeTip");
    tap("CommonConsumeTip.OKButton");
    play::wait(1);
    EXPECT_TRUE(says("SIGNUPSUCCESS"));
    // The cancelling below works on this very sign-up, so there is no use in going on without it.
    ASSERT_EQ(pairOf(1).size(), 1u);
    EXPECT_TRUE(shown("NodeMark_LoginOKA") && shown("NodeMark_LoginNOB") && shown("NodeEmptySit"));

    tap("LoginBtn");
    // Let go 600 below his seat, the hero leaves it. With nobody seated, the same button and the
    // same question withdraw him instead of signing him up, and the message differs accordingly.
    dragTo("PvpTopBattleSetCCB.hero1", seat + stage::Point{0, -600});
    tap("PvpTopBattleSetLayer.LoginBtn");
    tap("CommonConsumeTip.OKButton");
    play::wait(1);
    EXPECT_TRUE(says("SIGNUPCANCELED") && pairOf(1).empty());
}

TEST_F(Championship, AReportArrivesWithEachFight) {
    // It counts the buttons in the reports, so a report without one wouldn't be counted.
    const auto rows = [] { return int(play::buttons("PvpTopBattleRecordCCB").size()); };
    gate();
    phase("signup1");
    tap("LoginBtn");
    play::wait(1);
    dragTo("PvpTopBattleSetLayer.jifang1", firstSeat());
    tap("PvpTopBattleSetLayer.LoginBtn");
    tap("CommonConsumeTip.OKButton");
    play::wait(1);
    tap("EnterBtnA");
    play::wait(1);
    phase("fights1");
    look("PvpTopBattleLayer");
    play::wait(64);    // two are known, and the third is fought
    EXPECT_TRUE(shown("PvpTopBattleRecordCCB.lblTime"));
    // Remembered before the tabs are changed: the way to the second division, for which he isn't
    // signed up, and back must not lose or recount the score.
    const std::string score = play::shownText("PvpTopBattleLayer_junior.lblScore1");
    tap("TabB");
    play::wait(1);
    EXPECT_TRUE(shown("NodeForbidden"));
    tap("TabA");
    play::wait(1);
    EXPECT_EQ(play::shownText("PvpTopBattleLayer_junior.lblScore1"), score);
    EXPECT_GE(rows(), 1);

    // The cast to a reference throws if the node is of another type, so the test can't go on with
    // a null list. The same list is used until the results, across the reports that arrive
    // meanwhile.
    auto& list = dynamic_cast<NewScrollViewV2&>(play::find("PvpTopBattleLayer_junior.ScrollView"));
    // At an offset of 0 the bottom of the list is in view, and further up the offset is negative.
    // A list shorter than its window counts as being at the end, too.
    const auto isAtEnd = [&] { return list.getContentOffset().y >= 0; };
    // The list has to outgrow its window first, or its top and its end would be the same place and
    // the check after the scrolling would mean nothing.
    play::wait(120);
    EXPECT_TRUE(isAtEnd());
    list.scrollContainerToTop();
    // Two fights were over after about a minute, so half a minute brings roughly one more report,
    // and that one must not pull him down from the top.
    play::wait(31);
    EXPECT_FALSE(isAtEnd()) << "he reads how the first ones went";
    phase("results1");
    look("PvpTopBattleLayer");
    EXPECT_GE(rows(), 9);    // all but the bye

    phase("signup2");
    tap("Btn_Tab2");
    EXPECT_TRUE(shown("lblRecordEmpty"));
    // If the redrawing fell back to the first stage, its nine or more reports would be listed and
    // the label for an empty list would be gone.
    broadcast(championshipChanged);    // as after a replay: the same stage stays
    play::wait(1);
    EXPECT_TRUE(shown("lblRecordEmpty"));
}

TEST_F(Championship, HeIsToldOnceHowHeHasDone) {
    gate();
    tap("EnterBtnD");
    play::wait(2);
    look("PvpTopBattleLayer");
    phase("last32");
    // Whether he won or lost depends on the fights; what counts is that he is told.
    EXPECT_TRUE(shown("PvpTopBattleResult_win") || shown("PvpTopBattleResult_lose"));
    closeResults();
    tap("TabA");
    play::wait(2);
    closeResults();
    // Back at the division whose result he has already closed, no window may open a second time.
    tap("TabD");
    play::wait(2);
    EXPECT_FALSE(shown("PvpTopBattleResult_win") || shown("PvpTopBattleResult_lose"));
    tap("pageNext");
    look("PvpTopBattleLayer");
    // The group is compared before and after a change of the championship, since a redrawn page
    // could easily start again from the first group.
    const std::string group = play::shownText("lblNo");
    broadcast(championshipChanged);
    play::wait(1);
    EXPECT_EQ(play::shownText("lblNo"), group);
    tap("RewardBtnClick");
    look("PvpTopBattleRewardLayer");
    tap("closeHandler");
    play::wait(1);
    phase("over");
    closeResults();
    look("PvpTopBattleLayer");
    // The last eight have a single page, so there is nothing to turn to.
    EXPECT_FALSE(shown("pageNext"));
    const Members& all = model().bracket.members;
    // From 64 down to one takes six rounds, so exactly one member has six wins.
    EXPECT_EQ(std::ranges::count(all, 6, &Member::wins), 1);
    EXPECT_EQ(std::ranges::count(all, true, &Member::gaveUp), 1);
}

TEST_F(Championship, AResultThatIsLeftOpenTellsOfTheNextRoundToo) {
    gate();
    phase("last32");
    mainScene().enterPvpTopBattleResult(false, {});
    play::wait(1);
    const std::string first = play::shownText("PvpTopBattleResult_win.lblTitle");
    phase("last16");
    // The first window was never closed, so this call meets it still open and has to fill it anew
    // rather than leave the old title.
    mainScene().enterPvpTopBattleResult(false, {});
    play::wait(1);
    EXPECT_NE(play::shownText("PvpTopBattleResult_win.lblTitle"), first);
}

TEST_F(Championship, ABetCostsSilverAndIsPaidByMail) {
    gate();
    tap("EnterBtnA");
    play::wait(1);
    tap("guessBtn");
    look("PvpTopBattleGuessLayer");
    const int before = silver(), stake = CrossZhengBaRoundTableData::getById(0)->stake;
    // One silver short of the stake is the closest case that must still be refused. The old sum is
    // put back afterwards, so that the price of the bet can be checked against it.
    server().push(STRUCT_NS_ROLE_VALUE{uint8_t(RV_SILVER), stake - 1});
    play::wait(0.2f);
    tap("GuessABtn");
    EXPECT_TRUE(says("FAMILY_YINBI_BUZU"));
    server().push(STRUCT_NS_ROLE_VALUE{uint8_t(RV_SILVER), before});
    play::wait(0.2f);
    tap("GuessBBtn");
    play::wait(1);
    EXPECT_EQ(silver(), before - stake);
    // Once he has bet, the shares take the place of the buttons. The news stays off until the
    // round is decided.
    EXPECT_TRUE(!shown("GuessABtn") && shown("percentA") && !model().news.bet);
    look("PvpTopBattleGuessLayer");
    tap("PvpTopBattleGuessLayer.menuCallbackClose");
    play::wait(1);
    // The buttons are gone by now, so the second bet is sent as a bare request. It names the role
    // he has already backed and still must cost nothing.
    mainScene().request(STRUCT_NCS_ROLE_ZHENGBA_GUESS_REQUEST{.roleId = model().bracket.betRoleId}, {.wait = true});
    play::wait(1);
    EXPECT_EQ(silver(), before - stake);    // one bet a round

    phase("last32");
    EXPECT_TRUE(std::ranges::any_of(Role::self()->mails, [](const auto& m) { return m.second.title.ends_with("your bet"); }));
    EXPECT_TRUE(model().news.bet);
    closeResults();
    tap("guessBtn");
    play::wait(1);
    tap("LogBtn");
    look("PvpTopBattleGuessLayer");
    EXPECT_TRUE(shown("PvpTopBattleGuessCCB"));
}

TEST_F(Championship, EachChampionHasAnEnvelopeADay) {
    gate();
    phase("resting");
    ASSERT_EQ(model().champions.size(), 4u);
    tap("redPackBtn");
    look("PvpTopBattleKing_redPack");
    tap("openBtn");
    play::wait(2);
    // One tap opens one envelope; those of the other three champions stay closed.
    EXPECT_EQ(std::ranges::count(model().champions, true, &CrossZhengBaGuanJunInfoClient::taken), 1);
    const int silverNow = silver();
    // Asked for again without the window, the envelope of division 1 must bring no more silver.
    mainScene().request(STRUCT_NCS_ROLE_ZHENGBA_GET_ENVELOPE_REQUEST{1}, {.wait = true});
    play::wait(1);
    EXPECT_EQ(silver(), silverNow);
    // A new day closes all envelopes again without any request from him.
    order("skip 1d");
    play::wait(1);
    EXPECT_EQ(std::ranges::count(model().champions, true, &CrossZhengBaGuanJunInfoClient::taken), 0);
}

TEST_F(Championship, TheLongestNamesHaveRoom) {
    becomeGreat(longName);
    gate();
    tap("EnterBtnB");
    play::wait(2);
    // A copy, because the model can only be read here. With its names changed, the whole bracket
    // is sent back as if the server had answered.
    STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_RESPONSE bracket = model().bracket;
    for (Member& member : bracket.members) member.name = longName;
    server().push(bracket);
    look("PvpTopBattleLayer");

    // A zone the bracket already uses, so that the made-up players below belong to one that exists
    // here.
    const int32_t zone = bracket.members[0].zoneId;
    const ZhengBaRoleCommonData lord{.zoneId = zone, .roleId = 7, .headId = 1, .name = longName, .level = highest};
    // The same player stands on both sides and in the log, so the longest name has to fit in each
    // of these places at once.
    server().push(
        STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_RESPONSE{.area = 4,
                                                      .number = 8,
                                                      .first = lord,
                                                      .second = lord,
                                                      .firstBets = 1,
                                                      .log = {{.round = 5, .first = lord, .second = lord, .fightId = 1}}});
    look("PvpTopBattleGuessLayer");
    tap("LogBtn");
    look("PvpTopBattleGuessLayer");
    // The replay window opens on this answer alone, without any request. Both fighters have the
    // longest name together with a huge power.
    server().push(STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_RESPONSE{
        .first = {.zoneId = zone, .power = muchMoney, .headId = 1, .name = longName},
        .second = {.zoneId = zone, .power = muchMoney, .headId = 1, .name = longName}});
    look("PvpTopBattle_replay");
    tap("PvpTopBattle_replay.closeBtnClick");
    play::wait(1);
    // The gate shows its champions while the championship rests, so the step must be that one.
    // Each division gets a champion whose own name and guild name are both as long as can be.
    STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_RESPONSE weekend{.edition = 999, .step = Resting};
    for (int32_t division = 1; division <= divisions; ++division)
        weekend.champions.push_back(
            {.area = division, .zoneId = zone, .roleId = 7, .name = longName, .guildName = longName, .headId = 1});
    server().push(weekend);
    look("PvpTopBattleGateLayer");
}
