// The three lessons, played by what hand and ring show.
#include "tests/Fight/Leading.h"

#include "Classes/Fight/Lessons/RookiePveEvent.h"
#include "Classes/Fight/Scenes/RookiePveFightScene.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "app/play/leading.h"
#include "protocol/role.h"
#include "stage/Window.h"

#include <numeric>

namespace {

using play::wait;

// Plays a lesson as it asks to be played and collects the steps that reach the server. Tests
// compare the collected list as a whole, so a step that is missing, doubled or out of order fails
// them.
struct Lessons : Leading {
    Lessons() : Leading("pupil") {
        listen();
        // User defaults can outlast a test, so what an earlier one left for these gates and this
        // role is removed first.
        for (const auto& [campaign, gate] : {std::pair{1, 1}, {1, 2}, {2, 1}})
            userDefaults().remove(format("lesson_%d_%d_%d", campaign, gate, Role::self()->roleId));
    }
    // The answer is registered with the server that runs now. A test that starts another has to
    // call this again, or its reports go uncounted.
    void listen() {
        server().answer([this](server::Player&, const STRUCT_NC_ROLE_JINGFEN_ROOKIESTEP& ask, server::Answer&) {
            reports.push_back(ask.step);
        });
    }

    // Null if an ordinary fight is running, which is how tests tell that a gate doesn't teach.
    static RookiePveFightScene* rookie() { return dynamic_cast<RookiePveFightScene*>(PveFightScene::running()); }
    static bool enemiesLive() { return std::ranges::any_of(battle().enemies(), &Enemy::isAlive); }

    // Where something is shown in the fight, there are enemies, also in the ring for the blizzard; and before each step he tries
    // what isn't shown.
    void followWithWrongTaps() {
        // A failed ASSERT in here ends this helper but not the test that called it, which goes on
        // to its own checks.
        constexpr Point ring{325, 760};
        const LordSkillButton& blizzard = panel().buttonOf(LordSkill::B);
        for (int turn = 0; battle().state() != FightState::ResultShown; ++turn) {
            ASSERT_LT(turn, 3000) << "the lesson doesn't go on";
            // Held by a `Ref`, so its address can't be given to a new event before the comparison
            // below.
            const Ref<RookiePveEvent> event = rookie()->currentEvent();
            if (shown("guideRing") || shown("guideHand")) {
                const int energy = panel().energy();
                for (const Point wrong : {play::slotPoint(1), play::slotPoint(5), Point{48, 1094}, Point{512, 1094}})
                    play::tap(wrong);
                if (shown("guideHand")) play::tap(blizzard.middle()), play::tap(ring);
                play::drag(blizzard.middle(), {400, 300});
                ASSERT_EQ(rookie()->currentEvent(), event.get());
                // Energy may grow meanwhile, but a wrong tap or drag mustn't spend any.
                ASSERT_GE(panel().energy(), energy);
                ASSERT_FALSE(shown("HeroTypePicker") || shown("HeroTypeChange") || panel().isPVEPaused());
            }
            if (battle().isHeld() && (shown("NewTalk") || shown("guideHand")))
                EXPECT_TRUE(enemiesLive()) << "after " << reports.size() << " reports";
            // Casts and enemies are counted before the step is followed, since the cast itself may
            // kill some of them. If a count of casts has risen afterwards, the skill must have had
            // targets: at least two in the ring, or at least three on the field.
            const int casts = blizzard.casts(), artifactCasts = panel().buttonOf(LordSkill::C).casts();
            const auto onField = std::ranges::count_if(battle().enemies(), &Enemy::isAlive);
            const size_t inRing = battle().getEnemyInCircle(ring, blizzard.row()->radius).size();
            // If there was nothing to follow, time has to pass, or the loop would use up its turns
            // while the fight stands still.
            if (!play::followLessonOnce()) wait(0.1f);
            if (blizzard.casts() > casts) EXPECT_GT(inRing, 1u);
            if (panel().buttonOf(LordSkill::C).casts() > artifactCasts) EXPECT_GT(onField, 2);
        }
    }

    // Both ends are included, so 10001 to 10018 are 18 steps. `last` mustn't be below `first`.
    static std::vector<int> from(int first, int last) {
        std::vector<int> steps(size_t(last - first + 1));
        std::iota(steps.begin(), steps.end(), first);
        return steps;
    }
    std::vector<int> reports;
};

TEST_F(Lessons, TheFirstBringsThreeAlliesAndSkillsAAndB) {
    play::enterBattle(1, 1);
    // One tower stands from the start; the other three slots fill in the course of the lesson, and
    // each ally must have done damage by its end.
    EXPECT_EQ(battle().getTower(2)->getHeroId(), 25015);
    EXPECT_FALSE(battle().getTower(1)->isVisible());
    followWithWrongTaps();
    EXPECT_EQ(reports, from(10001, 10018));
    for (const int slot : {1, 3, 4}) EXPECT_GT(battle().getTower(slot)->damage().total, 0) << slot;
    EXPECT_EQ(panel().buttonOf(LordSkill::A).casts() + panel().buttonOf(LordSkill::B).casts(), 2);
    wait(1.2f);
    EXPECT_TRUE(shown("xingxing03"));
    tap("OkBtn");
    ASSERT_TRUE(isBackInTheCity());

    play::enterBattle(1, 1);
    // The gate is won now, so it opens as an ordinary fight, with the one hero of his own.
    EXPECT_FALSE(rookie());
    EXPECT_EQ(battle().towers().size(), 1u);
}

TEST_F(Lessons, ALineThatBreaksAtEveryStepLosesNeitherLessonNorReportNorVictory) {
    play::enterBattle(1, 1);
    for (int turn = 0; battle().state() != FightState::ResultShown; ++turn) {
        ASSERT_LT(turn, 3000) << "the lesson doesn't go on";
        const bool atStart = battle().state() == FightState::Placing && shown("guideRing");
        // Without a server from the first ring until a hand is shown, then cut off at every ring
        // and hand. `server()` is left alone while none is running.
        if (atStart) OwnServer::stop();
        else if (OwnServer::get() && (shown("guideRing") || shown("guideHand"))) server().cut();
        wait(0.3f);
        play::followLessonOnce();
        if (!OwnServer::get() && shown("guideHand")) {
            // By now steps have been taken with no server to report to. The wait gives the line
            // time to come back and bring them.
            OwnServer::start("players-ALineThatBreaksAtEveryStepLosesNeitherLessonNorReportNorVictory");
            listen();
            wait(3);
        }
    }
    // The reports made while the line was down must have arrived too, in order and once each.
    EXPECT_EQ(reports, from(10001, 10018));
    EXPECT_TRUE(shown("FightWinLayer"));
}

TEST_F(Lessons, WhoeverBreaksOneOffDoesItAgainWithoutItsDialogues) {
    play::enterBattle(1, 1);
    // The condition does the playing: every time it is asked it follows one step, until the fight
    // has begun.
    ASSERT_TRUE(comes([] { return play::followLessonOnce() && battle().state() == FightState::Fighting; }, 10));
    ASSERT_TRUE(comes([] { return shown("NewTalk"); }, 30));
    // Left in the middle of a dialogue, so the lesson has begun but the gate isn't won.
    battle().backGameBtnClickHandler();
    ASSERT_TRUE(isBackInTheCity());

    play::enterBattle(1, 1);
    while (battle().state() != FightState::ResultShown) {
        ASSERT_FALSE(shown("NewTalk"));
        if (!play::followLessonOnce()) wait(0.1f);
    }
    EXPECT_TRUE(shown("FightWinLayer"));
}

TEST_F(Lessons, TheSecondRepeatsSkillB) {
    order("won 1 1");
    play::enterBattle(1, 2);
    EXPECT_EQ(battle().towers().size(), 4u);
    followWithWrongTaps();
    EXPECT_EQ(panel().buttonOf(LordSkill::B).casts(), 1);
    EXPECT_TRUE(shown("FightWinLayer"));
}

TEST_F(Lessons, TheThirdTeachesPlacingSpeedAndSkillCAlsoToOneWhoPlaysFast) {
    order("won 1 4");
    order("level 3");
    // He comes with a faster speed saved, and the lesson must still work and leave
    // `pveSpeedFactor` in his settings.
    userDefaults().setFloat(Role::getPVESpeedKey(), Role::pveSpeedFactor3);
    play::enterBattle(2, 1);
    followWithWrongTaps();
    EXPECT_EQ(reports, from(11001, 11005));
    EXPECT_TRUE(battle().getTower(1));
    EXPECT_EQ(userDefaults().getFloat(Role::getPVESpeedKey()), Role::pveSpeedFactor);
    EXPECT_EQ(panel().buttonOf(LordSkill::C).casts(), 1);
}

TEST_F(Lessons, TheThirdPointsAtACardOnceItHasComeAlsoWithoutWordsBefore) {
    order("won 1 4");
    order("level 3");
    play::enterBattle(2, 1);
    // Going in and out once is enough to lose the dialogues. The second visit must then wait for
    // the card by itself, without words to fill the time.
    battle().backGameBtnClickHandler();
    ASSERT_TRUE(isBackInTheCity());
    play::enterBattle(2, 1);
    EXPECT_TRUE(comes([] { return play::followLessonOnce() && battle().getTower(1); }, 15));
}

TEST_F(Lessons, ASkipPassesTheDialoguesInARowAndTheEndOfTheFightEndsTheLesson) {
    order("won 1 1");
    play::enterBattle(1, 2);
    ASSERT_TRUE(comes([] { return play::followLessonOnce() && battle().state() != FightState::Placing; }, 5));
    ASSERT_TRUE(comes([] { return shown("NewTalk"); }, 15));
    wait(0.5f);
    // One tap has to pass all dialogues up to the next step that wants his hand.
    tap("BtnJump");
    EXPECT_TRUE(shown("guideHand") && !shown("NewTalk"));

    // Won while the hand still waits for a tap. The lesson must take it away and let go of the
    // field, though its step was not done.
    battle().gmWin();
    wait(1.5f);
    EXPECT_FALSE(shown("guideHand") || battle().isHeld());
    tap("OkBtn");
    EXPECT_TRUE(isBackInTheCity());
}

TEST_F(Lessons, WithoutTheTutorialTheFirstAlliesComeByThemselves) {
    Role::self()->SetRoleValue(RV_GUIDE, 99);
    play::enterBattle(1, 1);
    // The allies are introduced one after another: closing one window brings the next, and after
    // the third none is left.
    for (const int slot : {1, 3, 4}) {
        EXPECT_TRUE(battle().getTower(slot)->isVisible());
        tap("PveHelperInfo.close");
    }
    EXPECT_FALSE(shown("PveHelperInfo"));
}

TEST_F(Lessons, OnlyUnclearedEarlyGatesTeachAndOnlyDuringTheTutorial) {
    EXPECT_TRUE(RookiePveFightScene::teachesAt(1, 1) && RookiePveFightScene::teachesAt(2, 3));
    EXPECT_FALSE(RookiePveFightScene::teachesAt(1, 3) || RookiePveFightScene::teachesAt(2, 2));
    Role::self()->SetRoleValue(RV_GUIDE, 99);
    EXPECT_FALSE(RookiePveFightScene::teachesAt(1, 1));
    // The limit lies between 98 and 99: at 99 the first gate no longer teaches, at 98 the tutorial
    // still runs.
    Role::self()->SetRoleValue(RV_GUIDE, 98);
    userDefaults().setFloat(Role::getPVESpeedKey(), Role::pveSpeedFactor);
    deploy(3);
    ASSERT_TRUE(rookie());
    // The scene of the lessons is used here although no event is waiting, so callers of
    // `currentEvent` must expect null.
    EXPECT_FALSE(rookie()->currentEvent());
    start();
    EXPECT_EQ(stage::director().getTimeScale(), Role::pveSpeedFactor) << "his own, since nothing points at its button";
}

}    // namespace
