// The replay of a duel, as a player watches, skips and leaves it.
#include "tests/FightPVP/Duels.h"

#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/FightPVP/GameObjPVP.h"
#include "Classes/FightPVP/PvpBattleCells.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Dice.h"
#include "stage/Audio.h"
#include "stage/Skeleton.h"

using namespace duels;
using stage::director;

namespace {

// Plays duels through the test driver and checks what a player sees and hears while they run, when
// they are skipped and after they end. A test builds or samples its fight records, starts them,
// lets simulated time pass until a moment comes, then looks at the stage, the sound log or the
// playback. The helpers search the tree of the running scene, a node before its children, and keep
// no state. Where a test plays several duels, it leaves each result before it starts the next.
template<class T> std::vector<T*> allIn(Node& root) {
    std::vector<T*> all;
    if (T* found = dynamic_cast<T*>(&root)) all.push_back(found);
    for (const Ref<Node>& child : root.getChildren()) std::ranges::copy(allIn<T>(*child), std::back_inserter(all));
    return all;
}

// The whole text must match, sign included. A label that has faded to opacity 0 but still hangs in
// the tree doesn't count.
bool numberShows(const std::string& text) {
    return std::ranges::any_of(allIn<BitmapLabel>(*director().running()),
                               [&](BitmapLabel* number) { return number->getString() == text && number->getOpacity() > 0; });
}
// The named node must be a progress timer or hold one, since front() of an empty list is
// undefined.
float bar(const char* name) { return allIn<ProgressTimer>(play::find(name)).front()->getPercentage(); }
// Counts since the log was last cleared, so a test clears it at the moment from which it wants to
// count.
long timesPlayed(const std::string& file) { return std::ranges::count(stage::audio().played, "effect " + file); }

}    // namespace

TEST_F(Duels, NumberSoundAndBarComeWhenTheWeaponLands) {
    play::startDuel({fight({hero(zhaoYun)}, {hero(guanYu)}, {blow(ByLeft, 500), blow(ByLeft | Kills, 500, 250)})});
    const std::string& sound = HeroTableData::getById(zhaoYun)->attackSound;
    // The playback takes off the HP before anything is seen of it. This moment is the zero for the
    // waits below: nothing after 0.3 s, number, sound and bar by 0.5 s, and the bar at rest by 1.1
    // s.
    ASSERT_TRUE(until([] { return replay().playback().team(RightSide).current().hp == 500; }));
    stage::audio().played.clear();
    play::wait(0.3f);
    // The three are joined with "or" under a false expectation, so not one of them may have come
    // yet.
    EXPECT_FALSE(numberShows("-500") || timesPlayed(sound) || bar("ccbBloodRIght") < 99);
    play::wait(0.2f);
    EXPECT_TRUE(numberShows("-500") && timesPlayed(sound) && bar("ccbBloodRIght") < 99);
    play::wait(0.6f);
    EXPECT_NEAR(bar("ccbBloodRIght"), 66.7, 0.1);    // the last half of the HP has two thirds of the bar
    EXPECT_GT(bar("ccbBloodLeft"), 99);
}

TEST_F(Duels, WhoIsKilledByASkillFallsWhenItHasOpened) {
    // The left hero kills twice in a row, first with a skill and then with a plain blow. The
    // second kill is what brings the banner awaited at the end.
    play::startDuel({fight({hero(zhaoYun)}, {hero(guanYu), hero(zhangFei), hero(zhaoYun)},
                           {blow(ByLeft | Skill | Kills, 1000), blow(ByLeft | Kills, 1000), blow(ByRight, 1)})});
    ASSERT_TRUE(until([] { return shown("MaskLayer"); }));
    play::wait(0.3f);
    EXPECT_FALSE(shown("ccbRightHeroList.spDefeated"));
    EXPECT_TRUE(until([] { return numberShows("-1000"); }, 2));
    EXPECT_TRUE(until([] { return shown("ccbRightHeroList.spDefeated"); }, 2));
    EXPECT_TRUE(until([] { return play::shownText("lblRightHero") == "Zhang Fei"; }, 2));
    // Each skeleton's current animation is compared with the name, and a count above zero ends the
    // wait.
    EXPECT_TRUE(until([] {
        return std::ranges::count(allIn<stage::SkeletonNode>(replay()), "liansha2",
                                  [](stage::SkeletonNode* banner) { return banner->currentAnimation(); });
    }));
}

TEST_F(Duels, TheDisplayFitsTheLongestNames) {
    PvpFightHeroInfo great = hero(25040);
    great.petId = 25001, great.petSkills = {{1}, {2}}, great.flyUpSkills = {33001, 33002, 33001, 33002, 33001};
    // Only the right side gets pets and fly-up skills, so the same look can prove that the left
    // side's marks stay hidden.
    PVPFightInfo record = fight({hero(zhaoYun)}, std::vector(8, great), {blow(ByRight, 1, 250)});
    record.ownName = record.enemyName = longName;
    record.ownPower = record.enemyPower = 9999999;
    play::startDuel({record});
    look("PvpBattle", 2.8f);
    EXPECT_TRUE(shown("Node_PowerDown") && shown("SpeedHigh_R") && shown("SpeedLow_L"));
    EXPECT_TRUE(shown("petbuff_right") && shown("flyskillR4") && !shown("petbuff_left") && !shown("flyskillL1"));
    tap("TypeRelationBtnClick");
    look("CommTypeRelation", 0.1f);
    play::tap(Point{560, 46});    // where the skip button lies below it
    EXPECT_FALSE(shown("CommTypeRelation"));
    // The record's only blow takes 1 HP from the left side. The full 1000 shows that it hasn't
    // been played, so the tap closed the upper page without reaching the skip button.
    EXPECT_EQ(replay().playback().team(LeftSide).current().hp, 1000);
}

TEST_F(Duels, WhatHeHasOpenedGoesWithTheFight) {
    for (const char* button : {"TypeRelationBtnClick", "TypeAddBtnClick"}) {
        play::startDuel(play::sampleDuel(FightType::Sparring));
        tap(button);
        // The page opened above is left open on purpose: it has to vanish with the fight, or it
        // would still cover the city.
        skipToResult();
        tap("OkBtn");
        EXPECT_TRUE(until([] { return mainScene().isOnStage(); }, 5)) << button;
        play::wait(0.5f);
    }
}

TEST_F(Duels, WhoOnlyWatchesIsNeitherWinnerNorLoser) {
    // Both records are lost by the left side and differ in nothing but the left fighter's name,
    // which alone decides between the loser's screen and the neutral one.
    const struct {
        const char *fighter, *screen;
    } cases[] = {{"Huang Zhong", "FightLoseLayer"}, {"Somebody else", "AssociationBattleEndLayer"}};
    for (const auto& c : cases) {
        PVPFightInfo record = fight({hero(zhaoYun)}, {hero(guanYu)}, {}, false);
        record.ownName = c.fighter;
        play::startDuel({record});
        ASSERT_TRUE(ends());
        EXPECT_TRUE(shown(c.screen)) << c.screen;
        leave();
    }
}

TEST_F(Duels, TheFastSpeedMustBeEarnedAndIsRemembered) {
    play::startDuel(play::sampleDuel(FightType::Sparring));
    // At level 1 the tap changes nothing and the speed stays 1.3. The same tap at level 100 gives
    // the 1.6 that the next duel starts with.
    Role::self()->SetRoleValue(RV_LEVEL, 1);
    tap("1speedbtn");
    EXPECT_FLOAT_EQ(director().getTimeScale(), 1.3f);
    Role::self()->SetRoleValue(RV_LEVEL, 100);
    tap("1speedbtn");
    skipToResult();
    // The result has to put the scale back to 1, or the whole game would go on at the speed of the
    // fight.
    EXPECT_EQ(director().getTimeScale(), 1);
    leave();
    play::startDuel(play::sampleDuel(FightType::Sparring));
    EXPECT_FLOAT_EQ(director().getTimeScale(), 1.6f);
    tap("2speedbtn");
    EXPECT_FLOAT_EQ(director().getTimeScale(), 1.3f);
}

TEST_F(Duels, ABossCanBeSkippedAfterTenSecondsAndANewFloorNever) {
    play::startDuel(play::sampleDuel(FightType::DemonGod));
    EXPECT_EQ(play::shownText("lblnowOverBtn"), "10");
    EXPECT_TRUE(play::buttons("nowOverBtn").empty());
    play::wait(8);
    EXPECT_NE(play::shownText("bossDamageNum"), "0");
    tap("nowOverBtn");
    EXPECT_TRUE(ends(2));
    leave();

    // This fight is started by hand, so that the flag is set after the reset and before the fight
    // begins.
    Role::self()->resetPvp();
    role<RolePvp>().isAboveHighest = true;
    Role::self()->setPvpResult(play::sampleDuel(FightType::TowerClimb).at(0));
    mainScene().startPvp();
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    tap("nowOverBtn");
    EXPECT_TRUE(play::reads(textOf("TOWER_PVP_NOT_FINISHED_BEFORE")));
    EXPECT_FALSE(ends(2));
}

TEST_F(Duels, ABeastThatHasTakenEnoughRages) {
    director().setAnimationInterval(0.1);
    play::startDuel(play::sampleDuel(FightType::GuildBeast));
    EXPECT_FALSE(shown("NodeBeastCrazy"));
    EXPECT_TRUE(until([] { return shown("NodeBeastCrazy"); }, 90));
}

TEST_F(Duels, ASeriesMarksItsBoutsAndNeedsThreeWins) {
    std::vector<PVPFightInfo> bouts;
    // Two wins and two losses: a win in bout one or three is not enough, as the series asks for
    // three.
    for (const bool won : {true, false, true, false}) {
        bouts.push_back(fight({hero(zhaoYun)}, {hero(guanYu)}, {blow(won ? ByLeft : ByRight, 10)}, won));    // nobody dies
        bouts.back().fightType = FightType::FinalLadder;
    }
    play::startDuel(bouts);
    // Bouts count from 0, so this is the third: A is won, B is lost and C still runs.
    ASSERT_TRUE(until([] { return replay().playback().bout() == 2; }));
    EXPECT_TRUE(shown("StateA.NodeWin") && shown("StateB.NodeLose") && shown("StateC.NodeING") && shown("frame_c"));
    EXPECT_EQ(play::shownText("lblRound"), "C");
    // One tap skips the rest of the series, not just this bout, so C and D both get their marks.
    tap("nowOverBtn");
    EXPECT_TRUE(shown("StateC.NodeWin") && shown("StateD.NodeLose"));
    stage::audio().played.clear();
    ASSERT_TRUE(ends(2));
    EXPECT_EQ(timesPlayed("Sound/fight_fail.ogg"), 1);
}

TEST_F(Duels, APlainDuelEndsAsItsChallengeAsked) {
    const struct {
        bool won, inArena;
        int chest;
        const char* screen;
    } cases[] = {{true, true, 0, "FightWinLayer"},
                 {true, false, 2, "ContestPvpFigthWin"},
                 {false, true, 0, "ContestPvpFightLose"},
                 {false, false, 1, "FightLoseLayer"}};
    for (const auto& c : cases) {
        role<RoleArena>().isArenaChallengeFight = c.inArena;
        play::startDuel({fight({hero(zhaoYun)}, {hero(guanYu)}, {}, c.won)}, c.chest);
        ASSERT_TRUE(ends());
        EXPECT_TRUE(shown(c.screen)) << c.screen;
        // The flag holds for one duel. Left set, it would choose the wrong screen for the next.
        EXPECT_FALSE(role<RoleArena>().isArenaChallengeFight);
        leave();
    }
}

TEST_F(Duels, AnEvenFightLastsUnderTwoMinutes) {
    director().setAnimationInterval(0.05);
    play::startDuel(play::sampleDuel(FightType::Arena));
    // The two waits add up: not over after 30 s, but over within 30 + 90 = 120 s.
    EXPECT_FALSE(ends(30));
    EXPECT_TRUE(ends(90));
}

// ---- Nothing hangs, and nothing stays

static PVPFightInfo anyFight(Dice& dice, int32_t type) {
    static const std::vector heroes{zhaoYun, guanYu, 25020, 25040, demonGod, 160001, beast, 7};
    static const std::vector teamSizes{0, 1, 2, 3, 10};
    // The last two lie at the edge of signed numbers: 0x7fffffff is the largest int32_t, and
    // 0xffffffff becomes -1 when cast to it.
    static const std::vector<uint32_t> amounts{0, 1, 500, 99999, 0x7fffffff, 0xffffffff};
    PVPFightInfo record{.winnerHpLeft = int32_t(dice.oneOf(amounts)), .isWin = dice.percent(50), .fightType = type};
    record.crazyFromEvent = dice.between(-1, 4);
    for (std::vector<PvpFightHeroInfo>* side : {&record.ownHeroes, &record.enemyHeroes})
        for (int n = dice.oneOf(teamSizes); n > 0; --n) {
            side->push_back(hero(dice.oneOf(heroes), dice.oneOf(amounts)));
            // Drawn apart from the amount given to hero, so the two may contradict each other. Nor
            // do the blows below have to agree with isWin.
            side->back().curHp = dice.oneOf(amounts);
            side->back().jueXingLevel = dice.between(-1, 9);
        }
    for (int n = dice.below(9); n > 0; --n) {
        PvpTimeline event = blow(dice.below(256), dice.oneOf(amounts), uint8_t(dice.below(3) * 20));
        event.kind = uint8_t(dice.below(5));
        event.heal = event.counterDamage = dice.oneOf(amounts);
        event.targetPetEffects = {{uint16_t(dice.below(4)), uint8_t(dice.below(6)), dice.oneOf(amounts)}};
        record.timeline.push_back(event);
    }
    return record;
}

TEST_F(Duels, AnyRecordOfAnyTypeReachesItsResultOnce) {
    expectError("heroInfo.id");
    director().setAnimationInterval(0.1);
    // The seed is fixed, so a failing round comes again. One more or one less draw anywhere
    // changes every record after it.
    Dice dice(21);
    for (int round = 0; round < 26; ++round) {
        SCOPED_TRACE(round);
        std::vector<PVPFightInfo> fights;
        // The round serves as the fight type, so types 0 to 25 each get one turn, with one to five
        // bouts.
        for (int n = dice.between(1, 5); n > 0; --n) fights.push_back(anyFight(dice, round));
        play::startDuel(fights);
        stage::audio().played.clear();
        // About half the rounds are watched for 0 to 11.9 s and stopped if they still run; the
        // others play to their end.
        if (dice.percent(50) && !ends(float(dice.below(120)) / 10)) replay().onStopGame();
        ASSERT_TRUE(ends(200));
        // Stopping again after the result must do nothing. A second result would play a second
        // sound, and the sum below would be 2.
        replay().onStopGame();
        play::wait(3);
        EXPECT_EQ(timesPlayed("Sound/fight_win.ogg") + timesPlayed("Sound/fight_fail.ogg"), 1);
        leave();
    }
}

TEST_F(Duels, ALogOutOrACutLineInTheMiddleLeavesACityThatAnswers) {
    const std::function<void()> interruptions[] = {[this] { server().cut(); }, [] { mainScene().reloginConfirm(); }};
    for (const auto& interrupt : interruptions) {
        play::startDuel(play::sampleDuel(FightType::Arena));
        ASSERT_TRUE(until([] { return shown("MaskLayer"); }, 120));
        interrupt();
        play::wait(1);
        play::goHome();
        // No result has come to clean up after this fight, so the interruption itself has to
        // restore the speed and the flag.
        EXPECT_EQ(director().getTimeScale(), 1);
        EXPECT_FALSE(mainScene().bFighting);
    }
}

TEST_F(Duels, TwentyFightsLeaveNoNodeOrSkeletonBehind) {
    const auto skeletons = [] {
        int alive = 0;
        for (const auto& [id, row] : SpineTableData::dataMap) alive += stage::SkeletonNode::getSpineRefCount(id);
        return alive;
    };
    director().setAnimationInterval(0.1);
    // The measure is taken after the first duel, not before it, so that what a first duel loads
    // and keeps doesn't count as a leak.
    int afterTheFirst = 0;
    const std::vector<PVPFightInfo> single = play::sampleDuel(FightType::Arena), series = play::sampleDuel(FightType::Melee);
    for (int round = 1; round <= 20; ++round) {
        play::startDuel(round % 2 ? single : series);
        // From 0.5 s to 10 s, so the duels are skipped at ever later moments.
        play::wait(float(round) / 2);
        const std::vector<Node*> nodes = allIn<Node>(replay());
        // Weak references don't keep the nodes alive. After leaving, each must be empty, or
        // something still holds a node of the replay.
        const std::vector<Weak<Node>> seen(nodes.begin(), nodes.end());
        skipToResult();
        leave();
        EXPECT_EQ(std::ranges::count_if(seen, [](const Weak<Node>& node) { return bool(node); }), 0);
        if (round == 1) afterTheFirst = skeletons();
    }
    EXPECT_EQ(skeletons(), afterTheFirst);
}

TEST_F(Duels, ATutorialsDialogueFreezesTheFight) {
    constexpr int plot = 10001;
    play::startDuel({fight({hero(zhaoYun)}, {hero(guanYu)}, {blow(ByLeft | Kills, 1000)})});
    replay().events().add(make<RookiePvpEventDelay>(1600));
    replay().events().add(make<RookiePvpEventDialog>(plot));
    ASSERT_TRUE(until([] { return shown("NewTalk"); }, 2));
    const Node& walker = *allIn<GameObjPVP>(replay()).front();
    const float x = walker.getPositionX();
    EXPECT_FALSE(ends(20));
    // The place must be exactly the same after 20 s: the fighters stand still, and it isn't only
    // the result that waits.
    EXPECT_EQ(walker.getPositionX(), x);
    // The limit keeps a dialogue that never closes from hanging the test.
    for (int taps = 0; taps < 20 && shown("NewTalk"); ++taps) play::tap(Point{320, 600});
    EXPECT_TRUE(ends(10));
}
