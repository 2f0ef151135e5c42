// The melee between servers, on its days.
#include "tests/FightPVP/Duels.h"
#include "tests/Signs.h"

#include "Classes/Core/role/RoleMelee.h"
#include "Classes/GameMain/kit/Heroes/HeroBoard.h"
#include "Classes/public/MeleeRules.h"
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "protocol/account.h"
#include "server/Answers.h"
#include "tests/Hands.h"

namespace {

// Plays the melee from sign-up to closing by tapping the game's pages, while orders to the server
// move the phase and bring attacks. A test sets a phase, enters, and then reads the result from
// the pages or from the RoleMelee model. Some requests are sent by hand through mainScene(), past
// the buttons, to see how the server answers what a page wouldn't ask. Answers and pages take
// time, so steps are followed by a wait before anything is checked.
class Melee : public Duels {
protected:
    Melee() { order("seed 5"); }

    // The wait lets a page that is already open follow the new phase. Several tests rely on this
    // and check right after it, without entering again.
    void phase(const char* name) {
        order(format("phase melee %s", name));
        play::wait(2);
    }
    // Enters by the request and not by a tap, so it works from whatever page is open. Tests call
    // it again after a change of phase to get the page that belongs to it.
    static void enterMelee() {
        mainScene().request(STRUCT_NCS_ROLE_CROSS_MELEE_ENTER{}, {.wait = true});
        play::wait(1.5f);
    }
    // Two steps: the button opens PvpTopChallenge, and the fight is started from there. The choice
    // to skip isn't touched, so the last one holds: PvpPeakQuick follows if it was made, PvpBattle
    // if not.
    static void fightFirst(const char* button) {
        tap(button);
        tap("PvpTopChallenge.menuCallbackFight");
        play::wait(1.5f);
    }
    // This refers to the live model, which changes with the next answer. Whatever is compared
    // across a step has to be copied first, as the tests do with scores and role ids.
    static const RoleMelee& model() { return role<RoleMelee>(); }
};

// Moves the start and leaves the clock alone: began<0> starts now, began<2> two days ago, and
// began<-1> only tomorrow.
template<int daysAgo> void began() { role<RoleMelee>().season.startTime = signs::now() - daysAgo * signs::day; }

}    // namespace

TEST(MeleePhases, FollowFromItsStart) {
    // A boundary belongs to the phase that begins there: rest - 1 is still 2, and rest is already
    // 3. The days in between share their numbers, so day + rest and 4 * day + rest both give 5,
    // while the rest of the last day has its own, 6. Before the start it is 1, and from 6 * day on
    // 0.
    constexpr int day = melee::day, rest = melee::restBegins;
    const struct {
        int64_t since;
        int phase;
    } cases[] = {{-1, 1},          {0, 2},          {rest - 1, 2},       {rest, 3},
                 {day, 4},         {day + rest, 5}, {4 * day + rest, 5}, {5 * day + rest, 6},
                 {6 * day - 1, 6}, {6 * day, 0}};
    for (const auto& c : cases) EXPECT_EQ(melee::phaseAt(c.since), c.phase) << c.since;
}

TEST_F(Melee, SignUpTakesEightHeroesAndOneDay) {
    enterMelee();
    EXPECT_TRUE(shown("NodeDone"));    // he is a regular
    // Going back before the sign-up drops the entry he had, so the next sign-up finds him not yet
    // joined.
    phase("before");
    phase("signup");
    enterMelee();
    look("PvpRandomSignLayer");
    // No opponents are handed out during the sign-up, even if the game asks for them.
    mainScene().request(STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK{}, {.wait = true});
    play::wait(1);
    EXPECT_TRUE(model().enemies.empty());
    enterMelee();
    // He let the sign-up pass without joining, so the first day turns him away. The phase is then
    // set back to give him a second chance.
    phase("day1");
    enterMelee();
    EXPECT_TRUE(says("CROSS_MELEE_NOT_SIGN"));
    phase("signup");
    enterMelee();
    tap("BtnSign");
    play::wait(1);
    EXPECT_TRUE(model().entry.joined && shown("NodeDone") && !shown("BtnSign"));
}

TEST_F(Melee, EachOpponentIsFoughtOnceAndThreeTriesCountForNothing) {
    phase("day2");
    enterMelee();
    look("PvpRandomLayer_top");
    const int before = model().entry.ownScore;
    EXPECT_GT(before, 0);    // of the first day
    tap("start_btn");
    play::wait(1);
    look("PvpRandomFightLayer");
    ASSERT_EQ(model().enemies.size(), 3u);
    tap("try_btn");
    look("PvpTopChallenge");
    // Chosen once, this holds for the later tries and for the fight that counts. That is why each
    // of them ends in PvpPeakQuick.
    tap("PvpTopChallenge.menuCallbackSkipFight");
    tap("PvpTopChallenge.menuCallbackFight");
    play::wait(1.5f);
    look("PvpPeakQuick");
    EXPECT_FALSE(shown("scoreGet_random"));
    tap("PvpPeakQuick.OkButtonClick");
    play::wait(1);
    for (int i = 0; i < 2; ++i) {
        fightFirst("try_btn");
        tap("PvpPeakQuick.OkButtonClick");
        play::wait(1);
    }
    // One try above and two in the loop make three, so this fourth is refused. The score is
    // compared only now, after all of them.
    tap("try_btn");
    EXPECT_TRUE(says("CROSS_MELEE_TRY_OUT"));
    EXPECT_EQ(model().entry.ownScore, before);

    fightFirst("battle_btn");
    look("PvpPeakQuick");
    const int score = model().entry.ownScore;
    // Only this fight moves the score, and by just what the opponent's own entry says it won.
    EXPECT_EQ(score, before + model().enemies[0].scoreWon);
    EXPECT_EQ(model().attacksToday, 1);
    tap("reviewClick");    // the very fight that was skipped
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    skipToResult();
    // Either side may win the fight, so the page is chosen by what is shown.
    look(shown("PvpPeakWin") ? "PvpPeakWin" : "PvpPeakLose");
    leave();
    const CrossMeleeRoleInfo beaten = model().enemies[0].role;
    // The same opponent is asked for again by hand. The refusal must also leave the score where
    // the first fight put it.
    mainScene().request(STRUCT_NCS_ROLE_CROSS_MELEE_FIGHT{beaten.zoneId, beaten.roleId, beaten.key, lineUpUuids()},
                        {.wait = true});
    play::wait(1);
    EXPECT_TRUE(says("OPERATION_FAILED"));    // his button is off by now
    EXPECT_EQ(model().entry.ownScore, score);

    const int first = model().enemies[0].role.roleId;
    order("skip 1d");    // others come with the next day
    play::wait(2);
    // A new day has to change all three together: another opponent, no outcome yet, and no attack
    // counted.
    EXPECT_TRUE(model().enemies[0].role.roleId != first && model().enemies[0].outcome == 0 && model().attacksToday == 0);
}

TEST_F(Melee, TheFightThatCountsBeginsInTheOrderOfHisTries) {
    // The cast is to a reference, so a cell of another type throws and fails the test instead of
    // giving a wrong hero.
    const auto heroAt = [](const char* cell) { return dynamic_cast<PVPHeroContrastListItem&>(play::find(cell)).heroId(); };
    const auto toOpponents = [] {
        enterMelee();
        tap("start_btn");
        play::wait(1);
    };
    phase("day2");
    toOpponents();
    tap("try_btn");
    play::wait(0.5f);
    const int second = heroAt("jifang2");
    // The drag carries the first hero over to the second cell, so the former second moves up to
    // the front.
    play::drag("jifang1", {124, 0});
    EXPECT_EQ(heroAt("jifang1"), second);
    tap("PvpTopChallenge.menuCallbackSkipFight");
    tap("PvpTopChallenge.menuCallbackFight");
    play::wait(1.5f);
    tap("PvpPeakQuick.OkButtonClick");
    play::wait(1);
    // The order belongs to the opponent it was tried against: another one is still met in the old
    // order.
    tap("battle_btn", 2);    // somebody else
    play::wait(0.5f);
    EXPECT_NE(heroAt("jifang1"), second);

    mainScene().dealLoginOut();
    // The game's own role is deleted before he enters again, so an order found afterwards can't
    // come from what that role still held.
    Role::delSelf();
    enter("veteran");
    toOpponents();
    tap("battle_btn");
    play::wait(0.5f);
    EXPECT_EQ(heroAt("jifang1"), second);
    EXPECT_TRUE(shown("spSkipFight")) << "as on the final ladder";
}

TEST_F(Melee, WhatAReplayHasHiddenIsSeenAfterIt) {
    phase("day2");
    enterMelee();
    tap("start_btn");
    play::wait(1);
    // Changes the phase while the battle is still playing, then goes to the result and leaves. An
    // ASSERT needs a function that returns void, and when it fails it ends only this lambda, not
    // the test.
    const auto fightUntil = [&](const char* name) {
        fightFirst("battle_btn");
        ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
        phase(name);
        skipToResult();
        leave();
        play::wait(1);
    };
    const int first = model().enemies[0].role.roleId;
    fightUntil("day3");
    // Back from the replay he finds the page as the new phase wants it: other opponents on the
    // next day, and no melee page at all once it is closed.
    EXPECT_TRUE(shown("PvpRandomFightLayer") && model().enemies[0].role.roleId != first);
    fightUntil("closed");
    EXPECT_TRUE(shown("ContestPvpChooseLayer"));
}

TEST_F(Melee, HisPlaceFollowsAttacksAndTheDay) {
    phase("day2");
    enterMelee();
    // Both readers put rank and score into one text of the same form, so what two different pages
    // show can be compared directly.
    const auto onMainPage = [] { return text("lblRank_me") + ", " + text("lblScoreCount_me"); };
    const auto besideOpponents = [] { return text("lblMyRank") + ", " + text("lblMyScore"); };
    // Takes either reader, and attacks up to 20 times until its text changes, since a single
    // attack may leave rank and score as they were. It returns the new text for the next
    // comparison.
    const auto isAttacked = [this](const auto& place) {    // who beats all his heroes gives him no point
        const std::string before = place();
        for (int i = 0; i < 20 && place() == before; ++i) order("meleeattack"), play::wait(1);
        EXPECT_NE(place(), before);
        return place();
    };
    std::string seen = isAttacked(onMainPage);
    press("start_btn", 1, 1);
    EXPECT_EQ(besideOpponents(), seen);
    seen = isAttacked(besideOpponents);
    phase("day3");    // all others have fought on
    // std::exchange hands out the text from before the new day and stores the current one in seen.
    // The line thus checks that the place has changed, and keeps the new one for the main page
    // below.
    EXPECT_NE(std::exchange(seen, besideOpponents()), besideOpponents());
    press("menuCallbackBack", 1, 1);
    EXPECT_EQ(onMainPage(), seen);
}

TEST_F(Melee, HeIsAttackedAndSeesItAgain) {
    phase("day3");
    enterMelee();
    order("meleeattack");
    EXPECT_TRUE(shown("info_tips"));
    tap("info_btn");
    look("PvpRandomReport");
    // Opening the reports is enough to clear the mark; he needn't look at a single fight.
    EXPECT_FALSE(model().newLog);
    tap("myExploit");
    look("PvpRandomReport");
    tap("playback_btn");
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    skipToResult();
    EXPECT_TRUE(shown("AssociationBattleEndLayer"));    // he neither won nor lost it now
}

TEST_F(Melee, HisAttackStaysHisOwnWhenHeHasAnotherName) {
    phase("day3");
    enterMelee();
    press("start_btn", 1, 1);
    fightFirst("battle_btn");
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    skipToResult();
    leave();
    // The fight was fought under the old name and is watched under the new one. The ending must
    // still be that of his own fight.
    mainScene().request(STRUCT_NCS_ROLE_CHANGE_NAME_REQUEST{"Another Name"}, {.wait = true});
    play::wait(1);
    ASSERT_EQ(Role::self()->name, "Another Name");
    press("menuCallbackBack", 1, 1);
    press("info_btn", 1, 1);
    press("myExploit", 1, 1);
    press("playback_btn", 1, 1);
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    skipToResult();
    EXPECT_TRUE(shown("PvpPeakWin") || shown("PvpPeakLose")) << "a stranger's fight ends otherwise";
}

TEST_F(Melee, AReportTellsWhoHeldOutAndWhatItBrought) {
    const auto attacked = [](int roundsWon) {
        return CrossMeleeLogInfo{
            .attackerName = "Ma Su", .roundsWon = roundsWon, .defenderRankBefore = 8, .defenderRank = 6, .kind = 2};
    };
    mainScene().enterPvpRandomLogLayer({{}, {attacked(3), attacked(2)}});
    play::wait(0.5f);
    tap("myExploit");    // the latest first
    EXPECT_EQ(play::shownText("PvpRandomReportCCB.battle_txt", 1), textOf("CROSS_MELEE_LOG_SELF_WIN_DEFIND", "Ma Su"));
    // The 6 is his rank after the attack; the 8 he had before isn't named.
    EXPECT_EQ(play::shownText("PvpRandomReportCCB.scoreRank_txt", 1), textOf("CROSS_MELEE_LOG_SCOREANDRANK", 10, 6));
    EXPECT_EQ(play::shownText("PvpRandomReportCCB.battle_txt", 2), textOf("CROSS_MELEE_LOG_SELF_LOSE_DEFIND", "Ma Su"));
}

TEST_F(Melee, TheDefenceKeepsItsOrderAndNamesNewcomers) {
    phase("day1");
    enterMelee();
    role<RoleMelee>().changedHeroes = {duels::zhaoYun, 7};
    tap("def_btn");
    play::wait(0.5f);
    EXPECT_TRUE(shown("lblHeroList") && play::reads("Zhao Yun"));
    tap("CommonConsumeTip1.CheckBtn");
    play::wait(0.5f);
    look("PvpTopUpdataTeam");
    // This has to be a copy, as the update replaces the model's defence. After the drag the former
    // second hero, before[1], must stand first.
    const std::vector<int64_t> before = model().defence;
    ASSERT_EQ(before.size(), 8u);
    play::drag(play::Target("PvpTopUpdataTeam.jifang1"), {124, 0});
    tap("menuCallbackUpdate");
    play::wait(1);
    EXPECT_EQ(model().defence[0], before[1]);
}

TEST_F(Melee, RewardsAreTakenOnceAndAllRestAtNight) {
    phase("day4");
    enterMelee();
    tap("score_btn");
    look("PvpRandomRankLayer");
    tap("get_btn");
    play::wait(3);
    ASSERT_EQ(model().entry.rewardsTaken.size(), 1u);
    const int ingots = Role::self()->GetRoleValue(RV_YUANBAO);
    // The same reward is asked for again by hand, and the ingots counted after the first time must
    // not grow.
    mainScene().request(STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD{model().entry.rewardsTaken[0]}, {.wait = true});
    play::wait(1);
    EXPECT_EQ(Role::self()->GetRoleValue(RV_YUANBAO), ingots);
    play::tap(stage::Point{320, 60});    // what it brought
    play::wait(1);
    tap("rankReward_btn");
    look("PvpRandomRankLayer");
    tap("rank_btn");
    play::wait(1);
    look("PvpRandomRankLayer");
    tap("PvpRandomRankLayer.closeClick");
    play::wait(1);
    phase("rest4");
    EXPECT_TRUE(shown("rest_img") && !shown("start_btn") && !shown("def_btn"));
    phase("closed");
    EXPECT_TRUE(shown("ContestPvpChooseLayer"));
    EXPECT_TRUE(std::ranges::any_of(Role::self()->mails, [](const auto& m) { return m.second.title == "The melee is over"; }));
    // lower_bound finds the reward already taken, and next the one after it in the table. His
    // score must reach that one, or the refusal below would prove nothing about the mail.
    const auto next = std::next(CrossMeleeScoreRewardTableData::dataMap.lower_bound(model().entry.rewardsTaken[0]));
    ASSERT_GE(model().entry.ownScore, (*next).first);    // the mail had this one
    mainScene().request(STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD{(*next).first}, {.wait = true});
    play::wait(1);
    EXPECT_EQ(Role::self()->GetRoleValue(RV_YUANBAO), ingots);
}

TEST_F(Melee, TheLongestNamesHaveRoom) {
    becomeGreat(longName);
    phase("day2");
    enterMelee();
    const int score = 1500;
    STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN entry = model().entry;
    // The answers pushed here start from what the server really sent. Only names and numbers are
    // stretched, and the other fields stay as the pages already know them.
    entry.ownScore = score;
    entry.ownRank = entry.fights = entry.wins = 100;
    for (CrossMeleeRoleInfo& lord : entry.top)
        lord.name = longName, lord.level = highest, lord.power = muchMoney, lord.score = score;
    server().push(entry);
    look("PvpRandomLayer_top");
    tap("score_btn");
    look("PvpRandomRankLayer");
    tap("rank_btn");
    play::wait(1);
    server().push(STRUCT_ROLE_CROSS_MELEE_SCORE_RANK_RTN{.players = {{.headId = 1,
                                                                      .level = highest,
                                                                      .name = longName,
                                                                      .zoneId = entry.top[0].zoneId,
                                                                      .fights = 15,
                                                                      .wins = 15,
                                                                      .score = score}},
                                                         .ownRank = 1});
    look("PvpRandomRankLayer");
    tap("PvpRandomRankLayer.closeClick");
    play::wait(1);

    tap("start_btn");
    play::wait(1);
    STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK_RTN others{model().enemies};
    for (CrossMeleeEnemyInfo& enemy : others.enemies) {
        enemy.role.name = longName;
        enemy.role.power = muchMoney;
        enemy.role.level = highest;
        enemy.role.rank = enemy.fights = enemy.wins = 100;
        enemy.role.score = score;
        enemy.outcome = 1;
        enemy.scoreWon = 100;
    }
    server().push(others);
    look("PvpRandomFightLayer");
    const CrossMeleeLogInfo line{.attackerName = longName,
                                 .defenderName = longName,
                                 .roundsWon = 4,
                                 .attackerRankBefore = 101,
                                 .attackerRank = 100,
                                 .kind = 1};
    // The same line goes into both lists, so the page is full before and after myExploit.
    server().push(STRUCT_NCS_ROLE_CROSS_MELEE_LOG_RTN{{line}, {line}});
    look("PvpRandomReport");
    tap("myExploit");
    look("PvpRandomReport");
}

TEST_F(Signs, OfTheMelee) {
    using namespace signs;
    // The first entry needs both a first visit and a melee that has begun: a start only tomorrow
    // puts it out, and so does a visit already made. The second is for one who has joined, and
    // goes out after his third attack of the day.
    expect({{"MixTip",
             99,
             [] { role<RoleScreens>().firstVisit.melee = true, began<0>(); },
             {[] { began<-1>(); }, [] { role<RoleScreens>().firstVisit.melee = false; }}},
            {"MixTip", 99, [] { role<RoleMelee>().entry.joined = true, began<2>(); }, {[] {
                 role<RoleMelee>().attacksToday = 3;
             }}}});
}
