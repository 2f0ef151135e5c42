// The arena tournament, with its week and its bets: as it is played, and what its server allows.
#include "tests/FightPVP/Duels.h"
#include "tests/OnServer.h"

#include "Classes/Core/role/RolePvp.h"
#include "Classes/Core/role/RoleTournament.h"
#include "Classes/public/TournamentRules.h"
#include "protocol/hero.h"
#include "server/Answers.h"
#include "stage/Menu.h"
#include "tests/Hands.h"

namespace {

// Plays the arena tournament from sign-up to prizes, first through the client's screens and then
// by bare requests to the server. Orders move the server to a named phase, its messages change the
// tournament model and the open windows, and the tests compare both with what the phase allows.
// The hub has to be open before a bracket, and the bracket before its players are read. The later
// fixture does without screens and judges the server by its replies alone.
class Tournament : public Duels {
protected:
    // A fixed seed makes the draw and the fights repeat. Tests below depend on how far he gets,
    // for instance that he is among the last four.
    Tournament() { order("seed 3"); }

    void phase(const char* name) {
        order(format("phase tournament %s", name));
        // The wait lets the change of phase reach the client. A test that needs the client to be
        // still unaware sends the order itself, without this wait.
        play::wait(1.5f);
    }
    void hub() {
        mainScene().sendLT_enterMsg();
        play::wait(1);
        ASSERT_TRUE(shown("LT_Layer"));
    }
    // The hub is entered anew each time, so this can be called from wherever a test stands.
    void bracket(const char* button) {
        hub();
        tap(button);
        play::wait(1);
        ASSERT_TRUE(shown("LT_quarter"));
    }
    static const RoleTournament& model() { return role<RoleTournament>(); }
    static int coins() { return Role::self()->GetItemCountByItemId(tournament::coin); }
    static int ingots() { return Role::self()->GetRoleValue(RV_YUANBAO); }
    static const CrossLeiTaiPlayerInfoClient& own() {
        // The result of the search is used without a check, so the bracket must have been loaded
        // and he must be in it.
        return *std::ranges::find(model().leiTaiSihaiPlayers, Role::self()->roleId, &CrossLeiTaiPlayerInfoClient::roleId);
    }
};

}    // namespace

TEST_F(Tournament, TheHubFollowsTheWeek) {
    hub();
    look("LT_Layer");
    // Each row gives the phase to order, then the text, state and round that the client must show
    // for it. The round is 0 in the phases between and after the fights.
    const struct {
        const char *phase, *text;
        int state, round;
        bool canUpdate;
    } week[] = {{"seas3fight", "Four Seas: the last four", 4, 3, false},
                {"between", "The Four Seas are decided", 5, 0, true},
                {"wilds2", "Eight Wilds: the last eight", 6, 2, false},
                {"over", "The tournament is over", 8, 0, false},
                {"signup", "Sign-up is open", 1, 0, false}};
    // The rows run in order on one open hub, which must follow each phase without being entered
    // again. The last row starts a new edition, after which the champion of the old one is shown.
    for (const auto& c : week) {
        phase(c.phase);
        EXPECT_EQ(play::shownText("lbl1"), c.text);
        EXPECT_TRUE(model().leiTaiState == c.state && model().leiTaiRound == c.round) << c.phase;
        EXPECT_EQ(model().leiTaiCanUpdateLineup, c.canUpdate) << c.phase;    // so he was among the last four
        EXPECT_EQ(shown("nodeTip"), c.canUpdate) << c.phase;
        EXPECT_EQ(shown("nodeSignup"), c.state == 1) << c.phase;    // a new edition asks anew
    }
    EXPECT_EQ(play::shownText("lblTeam"), textOf("LEITAI_LAST_CHAMPION", 4));
}

TEST_F(Tournament, HeSignsUpOnceAndMayChangeHisLineUp) {
    hub();
    phase("signup");
    hub();
    // Taken before he signs up, so that the count can be compared later: it must rise by one and
    // stay there when he tries again.
    const int entrants = int(model().leiTaiSignupCount);
    tap("baomingBtn");
    look("LT_array_2");
    EXPECT_FALSE(shown("registeredHalf"));
    const int first = Role::self()->getPvpListInfo(false).heroes[0].heroId;
    // The first tap picks the hero up and the second puts him back. The third picks him up again
    // and the tap on jifang3 sets him down there, so he moves from index 0 to index 2.
    tap("LT_array_2.jifang1");
    tap("LT_array_2.jifang1");    // lets go of him
    tap("LT_array_2.jifang1");
    tap("LT_array_2.jifang3");
    EXPECT_EQ(Role::self()->getPvpListInfo(false).heroes[2].heroId, first);
    tap("LT_array_2.signupClick");
    play::wait(1);
    look("LT_array_2");
    EXPECT_TRUE(shown("registeredHalf") && model().leiTaiSignedUp);
    EXPECT_EQ(model().leiTaiSignupCount, entrants + 1);
    EXPECT_EQ(model().leiTaiMyLineup[2].heroId, first);

    // Moving heroes on the screen doesn't touch the entered line-up. It still has him at index 2
    // until updateClick sends the change, and only then at index 0.
    tap("LT_array_2.jifang3");
    tap("LT_array_2.jifang1");
    EXPECT_EQ(model().leiTaiMyLineup[2].heroId, first);
    tap("LT_array_2.updateClick");
    play::wait(1);
    EXPECT_EQ(model().leiTaiMyLineup[0].heroId, first);
    tap("LT_array_2.menuCallbackClose");
    // Asks for the sign-up directly, past the window and its buttons. The count must not rise a
    // second time.
    mainScene().LT_SignUp();
    play::wait(0.5f);
    EXPECT_EQ(model().leiTaiSignupCount, entrants + 1);
}

TEST_F(Tournament, ARoundTakesOneBet) {
    phase("seas1");
    bracket("btn4");
    look("LT_quarter");
    tap("LT_bet.bet");
    look("LT_stake");
    // The button needs both a stake and a side. It is still off after bet3 alone and works once
    // betR is chosen too.
    EXPECT_FALSE(enabled("LT_stake.ok"));
    tap("LT_stake.bet3");
    EXPECT_FALSE(enabled("LT_stake.ok"));
    tap("LT_stake.betR");
    // With 99 ingots the confirmation can't be paid. The stake window has to survive this, so that
    // after the push of 1000 the same choice is confirmed without choosing again.
    server().push(STRUCT_NS_ROLE_VALUE{uint8_t(RV_YUANBAO), 99});
    tap("LT_stake.ok");
    tap("CommonConsumeTip.OKButton");
    EXPECT_TRUE(shown("LT_stake"));    // too dear, and his choice stands
    tap("CommonConsumeTip.CancelButton");
    play::wait(0.5f);
    server().push(STRUCT_NS_ROLE_VALUE{uint8_t(RV_YUANBAO), 1000});
    tap("LT_stake.ok");
    look("CommonConsumeTip");
    tap("CommonConsumeTip.OKButton");
    play::wait(1);
    EXPECT_FALSE(shown("LT_stake"));
    EXPECT_TRUE(shown("LT_head1.spBet"));
    tap("LT_bet.bet");    // the only one that still opens
    EXPECT_TRUE(shown("lightBetR") && shown("lightBet3") && !enabled("LT_stake.ok") && !enabled("LT_stake.betL"));
    tap("LT_stake.close");
    // No second button can be tapped any more, which shows as the exception that tap throws when
    // it finds nothing to press.
    EXPECT_THROW(tap("LT_bet.bet", 2), play::Trouble);

    phase("seas2");    // the next round starts afresh
    EXPECT_FALSE(shown("LT_head1.spBet"));
    tap("LT_bet.bet");
    tap("LT_stake.bet1");
    tap("LT_stake.betL");
    const int before = ingots();
    // Sent without the wait of phase(), so the stake window is still open while the server has
    // already begun the fights. The bet must then be refused and cost nothing.
    order("phase tournament seas2fight");
    tap("LT_stake.ok");
    tap("CommonConsumeTip.OKButton");
    EXPECT_TRUE(play::reads("The fights of this round have begun"));
    EXPECT_EQ(ingots(), before);
}

// Else he would pay the next round's price for what he was told costs less.
TEST_F(Tournament, AnOpenBetEndsWithItsRound) {
    phase("seas1");
    bracket("btn4");
    tap("LT_bet.bet");
    tap("LT_stake.betL");
    tap("LT_stake.bet2");
    // This leaves the confirmation open with the price of the first round. The phase changes
    // beneath it.
    tap("LT_stake.ok");
    const int before = ingots();
    phase("seas2");
    EXPECT_FALSE(shown("LT_stake"));
    // The confirmation can still be tapped after the stake window has gone. It must no longer
    // place a bet, so the ingots stay as they were.
    tap("CommonConsumeTip.OKButton");
    play::wait(0.5f);
    EXPECT_EQ(ingots(), before);
    look("LT_quarter");
}

TEST_F(Tournament, PrizesAreTakenOnceAndWhatIsLeftComesByMail) {
    phase("between");
    // The bracket is visited only to load its players, which own() needs further down. The hub is
    // then entered again, as its tips are what is checked next.
    bracket("btn4");
    hub();
    EXPECT_TRUE(shown("TipsMyBattle") && shown("TipsStake"));
    // Claims the given number of rows from one list. Each row must pay exactly the sum that it
    // promised, and a second tap on the same button must fail. The list is closed at the end, so
    // the next call starts from the hub.
    const auto takeAll = [](const char* list, int rows) {
        tap(list);
        look("LT_history");
        for (int row = 1; row <= rows; ++row) {
            const int before = coins(), promised = std::stoi(play::shownText("LT_historyCCB.lblItem1", row));
            tap("LT_historyCCB.claim", row);
            EXPECT_EQ(coins(), before + promised) << row;
            EXPECT_THROW(tap("LT_historyCCB.claim", row), play::Trouble);
        }
        tap("LT_history.Back");
    };
    // Whoever has won n rounds has fought n + 1, as the lost fight counts too. The champion lost
    // none, hence the limit. A progress of 2 gives 2 + 3 = 5 rows.
    takeAll("myBattleClick", 2 + std::min(own().progress + 1, tournament::rounds));    // two were preliminary
    EXPECT_TRUE(!shown("TipsMyBattle") && shown("TipsStake"));
    // Only two bets are claimed here. What remains is needed for the mail that is looked for after
    // the new sign-up begins.
    takeAll("stakeClick", 2);

    phase("signup");
    const auto& mails = Role::self()->mails;
    const auto mail =
        std::ranges::find_if(mails, [](const auto& m) { return m.second.title == "What you left in the tournament"; });
    ASSERT_NE(mail, mails.end());
    EXPECT_FALSE(shown("TipsStake"));
    // Tournament coins are an item, while contest coins are a value of the role. The mail must add
    // to the first and leave the second alone.
    const int before = coins(), contestCoins = Role::self()->GetRoleValue(RV_CONTEST_COINS);
    mainScene().NCTakeEMail(mail->first);
    play::wait(1);
    EXPECT_GT(coins(), before);
    EXPECT_EQ(Role::self()->GetRoleValue(RV_CONTEST_COINS), contestCoins);
}

TEST_F(Tournament, ARefusedOrderOfTheTeamLeavesTheOldOne) {
    phase("wilds1");
    bracket("btn8");
    look("LT_quarter");
    tap("manageClick");
    look("LT_manage");
    const std::string first = play::shownText("LT_manage.player1.lblName"), second = play::shownText("LT_manage.player2.lblName");
    tap("LT_manage.playerFinal");    // can't be chosen first
    // A result other than 0 refuses the change. The two names must then stand where they stood
    // before.
    server().answer([](const STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_REQUEST&, server::Answer& a) {
        a.reply(STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_RESPONSE{.result = 1});
    });
    tap("LT_manage.player1");
    tap("LT_manage.player2");
    EXPECT_EQ(play::shownText("LT_manage.player1.lblName"), first);
    std::vector<int32_t> asked;
    // This answer replaces the first one. It refuses as well but keeps the order that was asked
    // for, so the test can see what the client sends after a refusal.
    server().answer([&](const STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_REQUEST& ask, server::Answer& a) {
        asked = ask.members;
        a.reply(STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_RESPONSE{.result = 1});
    });
    tap("LT_manage.player2");
    tap("LT_manage.playerFinal");
    // Five entries are sent: four places and, at index 4, the one for the final, which repeats one
    // of the others. Choosing player 2 for it must therefore make the last entry equal to index 1.
    ASSERT_EQ(asked.size(), 5u);
    EXPECT_EQ(asked[4], asked[1]);    // from the order that is shown
}

TEST_F(Tournament, ATeamIsRenamedOnceWithADecentName) {
    phase("wilds1");
    bracket("btn8");
    tap("manageClick");
    tap("renameClick");
    look("LT_rename");
    // One name is too short and one too long, each with the text that refuses it. The empty one
    // comes first, while the field has not been typed in yet.
    const struct {
        const char *name, *refusal;
    } cases[] = {{"", "LEITAI_TEAM_NULL_NAME"}, {"Fifteen letters", "LEITAI_TEAM_LENGTH_NAME"}};
    for (const auto& c : cases) {
        if (*c.name) play::type("LT_rename.shurukuang", c.name);
        tap("LT_rename.OKButton");
        EXPECT_TRUE(says(c.refusal)) << c.name;
    }
    play::type("LT_rename.shurukuang", "Red Hares");
    play::tap(stage::Point{4, 4});    // it only ends the typing
    tap("LT_rename.OKButton");
    play::wait(0.5f);
    // The new name closes the window, and the button for another change is off from then on.
    EXPECT_TRUE(!shown("LT_rename") && !enabled("LT_manage.rename"));
    tap("LT_manage.menuCallbackClose");
    play::wait(0.5f);
    // The team may stand on the half of the bracket that isn't in view. In that case the view is
    // turned to the other side first.
    if (!play::reads("Red Hares")) tap("rightClick");
    EXPECT_TRUE(play::reads("Red Hares"));
}

TEST_F(Tournament, AFightIsSeenAgainFromEitherSide) {
    phase("between");
    bracket("btn4");
    const auto& players = model().leiTaiSihaiPlayers;
    ASSERT_EQ(players.size(), 16u);
    EXPECT_GE(own().progress, 2);
    // The first round pairs each place of the upper eight with the one eight further on, so places
    // 0 and 8 have surely met.
    const int32_t first = players[0].roleId, second = players[8].roleId;
    // Indexed by turned: 0 holds the fight as asked for and 1 the same fight with its sides
    // swapped. An empty value means that no fight was waiting when the battle opened, and it fails
    // the checks below.
    std::optional<bool> won[2];
    for (const bool turned : {false, true}) {
        mainScene().request(STRUCT_NCS_ROLE_LEITAI_SIHAI_WATCH_FIGHT_REQUEST{turned ? second : first, turned ? first : second, 3},
                            {.wait = true});
        ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
        won[turned] =
            role<RolePvp>().pendingFights.empty() ? std::nullopt : std::optional(role<RolePvp>().pendingFights[0].isWin);
        skipToResult();
        tap("menuCallbackOk");
        ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
    }
    // Swapping the sides must swap the outcome. The winner must also be the one who got further in
    // the bracket.
    EXPECT_EQ(won[0], !won[1].value());
    EXPECT_EQ(won[0], players[0].progress > players[8].progress);
    EXPECT_TRUE(shown("LT_quarter"));
}

TEST_F(Tournament, ReplaysLeadBackToWhereTheyBegan) {
    // Starts a replay with the given button, skips to its result and leaves it. It returns only
    // when the main scene is back, as the caller then looks for the window from which the replay
    // began.
    const auto watchAndReturn = [](const char* button) {
        tap(button);
        ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
        skipToResult();
        tap("menuCallbackOk");
        ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
        play::wait(0.5f);
    };
    phase("over");
    hub();
    tap("myBattleClick");
    tap("LT_historyCCB.play");    // a fight of his team, which has several duels
    play::wait(0.5f);
    look("LT_video");
    watchAndReturn("LT_videoCCB.play");
    // He has come through two windows, the history and the list of duels. The history must be
    // there again after the replay.
    EXPECT_TRUE(shown("LT_history"));
}

TEST_F(Tournament, AnOpenBracketOfTheLastEditionEndsWithTheSignUp) {
    phase("signup");
    bracket("btn4");
    // The bracket is open when the sign-up ends and must give way to the hub with a message. The
    // move from seas1 to seas1fight stays within one edition, so there the bracket remains.
    phase("closed");
    EXPECT_TRUE(shown("LT_Layer") && says("LEITAI_NOT_OPEN"));
    phase("seas1");
    bracket("btn4");
    phase("seas1fight");
    EXPECT_TRUE(shown("LT_quarter"));
}

TEST_F(Tournament, TheFirstEditionHasNoPast) {
    phase("signup");
    // Must come before the hub is entered. In the first edition there is no champion, ranking,
    // bracket or fight of the past to show, and each button has to say so instead of opening an
    // empty window.
    order("edition 1");
    hub();
    EXPECT_TRUE(shown("spUnknown"));
    tap("rankClick");
    EXPECT_TRUE(says("LEITAI_RANK_EMPTY"));
    tap("btn4");
    EXPECT_TRUE(says("LEITAI_NOT_OPEN"));
    tap("myBattleClick");
    EXPECT_TRUE(says("LEITAI_MY_BATTLE_HISTORY_EMPTY"));
}

TEST_F(Tournament, ALineUpStaysBelowWhatIsToldOfItsHeroes) {
    // One hero is enough, as the test taps him, closes what is told of him and expects the line-up
    // to be still open underneath.
    mainScene().enterLeiTaiArrayOne("Ma Chao", {{.heroId = 25001}}, 0);
    play::wait(0.6f);
    tap("LT_array_1.buttonClick");
    play::wait(0.6f);
    ASSERT_TRUE(shown("BagItemInfo"));
    tap("BagItemInfo.OKClick");
    play::wait(0.6f);
    EXPECT_TRUE(shown("LT_array_1"));
}

TEST_F(Tournament, HasRoomForLongNames) {
    constexpr int bets = 12345, hero = 25001;
    phase("seas4");
    bracket("btn4");
    STRUCT_NS_ROLE_LEITAI_SIHAI_PUSH_FIGHT_RESULT players{tournament::FourSeasBets, tournament::rounds};
    // Fills the whole bracket with the widest values. Only the first two have a progress of 3, so
    // the final has exactly two names to show, and the bet lies on the first of them.
    for (int i = 0; i < tournament::places; ++i)
        players.players.push_back({.roleId = i + 1,
                                   .level = highest,
                                   .name = longName,
                                   .headId = 1,
                                   .power = muchMoney,
                                   .progress = i < 2 ? 3 : 0,
                                   .bet = i == 0,
                                   .stake = 2,
                                   .supporters = bets,
                                   .figureId = 40001});
    server().push(players);
    look("LT_quarter");
    tap("finalClick");
    look("LT_quarter");
    tap("LT_quarter_finals_4.bet.bet");
    look("LT_stake");
    tap("LT_stake.close");
    // Eight equal heroes with high values.
    mainScene().enterLeiTaiArrayOne(longName, {8, {.heroId = hero, .level = 99, .starLevel = 30, .jueXingLevel = 3}}, 0);
    look("LT_array_1");

    // The same team or player is used for both sides of a fight, so long texts meet from left and
    // right in one row.
    const CrossLeiTaiBaHuangDuiZhanTeamInfoClient team{1, 1, "Red Cliffs", "Thunder Wolves", 1, true, 2, bets};
    const CrossLeiTaiSiHaiDuiZhanRoleInfoClient player{0, 1, highest, longName, 1, 0, true, 2, bets};
    mainScene().enterLeiTaiFightHistory(
        {.playerFights = {{false, 4, player, player, true}}, .teamFights = {{4, team, team, true}}});
    look("LT_history");
    const STRUCT_LEITAI_FIGHT_DETAILS_ONE_SIDE side{highest, longName, 1, muchMoney};
    mainScene().enterLeiTaiTeamFightDetail({1,
                                            "Red Cliffs",
                                            "Thunder Wolves",
                                            2,
                                            "Red Cliffs",
                                            "Thunder Wolves",
                                            false,
                                            {{0, true, side, side}, {4, false, side, side}}});
    look("LT_video");
}

TEST_F(Tournament, ChampionsAndShopAndHelp) {
    hub();
    tap("rankClick");
    play::wait(0.5f);
    look("LT_Rank");
    // Two steps back lead from the third edition to the first, where the button must be off.
    // Choosing the other list with btn8 starts at the third again.
    tap("miPrev");
    tap("miPrev");
    EXPECT_EQ(play::shownText("lblSession"), "1");
    EXPECT_FALSE(enabled("miPrev"));
    tap("LT_Rank.btn8");
    look("LT_Rank");
    EXPECT_EQ(play::shownText("lblSession"), "3");
    tap("LT_Rank.menuCallbackClose");
    tap("menuCallbackHelp");
    look("LT_help");
    tap("LT_help.guanbi");
    play::wait(0.5f);
    tap("shopClick");
    play::wait(1);
    look("LT_Shop");
    // Contest coins are set to 0 to show that the shop takes its price of 40 from the tournament
    // coins alone.
    order(format("value %d 0", int(RV_CONTEST_COINS)));    // another purse
    const int before = coins();
    tap("ExchangeItem.OpenButton");
    tap("PvpExchangeBuy.queding");
    play::wait(1);
    EXPECT_EQ(coins(), before - 40);
    tap("BagGiftOpenInfo.OK");
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("ExchangeItem.time"), "1/5");
    tap("ExchangeItem.OpenButton");
    // One of five is bought already, so adding ten stops at 5 - 1 = 4.
    tap("addBuyNumTen");
    EXPECT_EQ(play::shownText("buyNum"), "4") << "as many as are left today";
}

// ================================================================ On the server

namespace {

// Talks to the server through the lines of accounts and has no screens. The phase is set by the
// same orders as above, but with a shorter wait.
class TournamentOnServer : public OnServer {
protected:
    void phase(const char* name) {
        order(format("phase tournament %s", name));
        wait(1);
    }
    std::vector<CrossLeiTaiPlayerInfoClient> players() {
        return line("veteran")
            .ask<STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_RESPONSE>(STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_REQUEST{})
            .players;
    }
    // Returns the server's result code, where 0 means that the bet was taken. The stake is an
    // index, not a sum.
    int bet(int32_t target, int stake) {
        return line("veteran")
            .ask<STRUCT_NCS_ROLE_LEITAI_GUESS_RESPONSE>(STRUCT_NCS_ROLE_LEITAI_GUESS_REQUEST{0, target, stake})
            .result;
    }
};

}    // namespace

TEST_F(TournamentOnServer, ABetNeedsAFightAndAStake) {
    phase("seas1");
    const auto entrants = players();
    // Sixteen places are sent even when one is empty. The empty one has a role id of 0, and
    // whoever is drawn against it has no fight to bet on.
    ASSERT_EQ(entrants.size(), 16u);
    EXPECT_EQ(std::ranges::count(entrants, 0, &CrossLeiTaiPlayerInfoClient::roleId), 1);
    EXPECT_NE(bet(entrants[7].roleId, 0), 0);    // he has a bye
    EXPECT_NE(bet(12345, 0), 0);
    // Stakes 3 and -1 lie outside the range and must be refused before the valid bet. The order
    // matters: a round takes one bet, so after the accepted one even a good request fails, as the
    // last line shows.
    EXPECT_NE(bet(entrants[0].roleId, 3), 0);
    EXPECT_NE(bet(entrants[0].roleId, -1), 0);
    EXPECT_EQ(bet(entrants[0].roleId, 0), 0);
    EXPECT_NE(bet(entrants[1].roleId, 0), 0);
}

TEST_F(TournamentOnServer, TwoAccountsMeetAndARestartLosesNothing) {
    players();
    phase("signup");
    for (const char* account : {"veteran", "comrade"}) {
        // The same account asks twice. The first answer must be 0 and the second must not.
        const auto join = [&] {
            return line(account).ask<STRUCT_NCS_ROLE_LEITAI_JION_RESPONSE>(STRUCT_NCS_ROLE_LEITAI_JION_REQUEST{}).result;
        };
        EXPECT_EQ(join(), 0);
        EXPECT_NE(join(), 0);
    }
    phase("seas2");
    const auto before = players();
    // A set drops equal ids, so equal sizes prove that nobody was drawn into two places.
    std::set<int32_t> ids;
    for (const auto& entrant : before) ids.insert(entrant.roleId);
    EXPECT_EQ(ids.size(), before.size());
    EXPECT_TRUE(ids.contains(line("veteran").roleId()));

    restart(60);
    // The phase was set before the restart and is not set again, so the progress must come from
    // what the server has kept.
    EXPECT_EQ(players()[0].progress, before[0].progress);
    const auto watch = [&](int32_t left, int32_t right) {
        return line("veteran").ask<STRUCT_NCS_ROLE_LEITAI_SIHAI_WATCH_FIGHT_RESPONSE>(
            STRUCT_NCS_ROLE_LEITAI_SIHAI_WATCH_FIGHT_REQUEST{left, right});
    };
    // Renames the player inside the server after his fight was fought. Both the bracket and the
    // replay must tell the new name, so neither may show the one he fought under.
    line("veteran").happen([&](server::Player&, server::Answer& a) { a.world.player(before[0].roleId)->rename("Another Name"); });
    EXPECT_EQ(players()[0].name, "Another Name");
    EXPECT_EQ(watch(before[0].roleId, before[8].roleId).fight.ownName, "Another Name");
    // One round is over in this phase, so a progress of 1 means that he won it. Asking from the
    // other side must give the result of the other player.
    EXPECT_EQ(watch(before[0].roleId, before[8].roleId).fight.isWin, before[0].progress == 1);
    EXPECT_EQ(watch(before[8].roleId, before[0].roleId).fight.isWin, before[8].progress == 1);
    EXPECT_NE(watch(before[0].roleId, before[1].roleId).result, 0);    // they haven't met
}
