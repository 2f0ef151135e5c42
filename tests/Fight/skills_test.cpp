// Energy, and the lord's three skills under the player's finger.
#include "tests/Fight/Leading.h"

#include "Classes/Fight/Field/Buff.h"
#include "Classes/public/StaticData/SkillTables.h"

namespace {

using enum LordSkill;
using play::slotPoint, play::wait;
using stage::touches;

// Casts the lord's three skills with drags, taps and single touches, and reads what became of
// energy, cooling, towers and enemies. A cast needs enough energy and a button that isn't cooling,
// so tests add energy or wait before the next one. Enemies are dummies set at chosen points, whose
// wounds show where a skill struck. The fight runs faster than the test's clock, so some of its
// durations are divided by 1.4.
struct LordSkills : Leading {
    static constexpr Point meadow{320, 1000};    // no slot is near

    static Point at(LordSkill skill) { return panel().buttonOf(skill).middle(); }
    static int cost(LordSkill skill) { return panel().buttonOf(skill).cost(); }
    static void dragTo(LordSkill skill, Point to) { play::drag(at(skill), to - at(skill)); }
    static bool rallied(int slot) { return battle().getTower(slot)->getBuffByType(BuffType::Rally); }
    // The skill is chosen before the fight starts, and 50 more energy fills the store, so it can
    // be cast at once.
    static void startWithSkillC(int skillId) {
        Role::self()->setSkillC(skillId);
        startAlone();
        panel().AddEnergy(50);
    }
    // stoi throws if the label holds no number, so this is read only while the total is shown.
    static int total() { return std::stoi(play::shownText("SkillCDamageNum")); }
};

TEST_F(LordSkills, EnergyFliesInFromTheDeadAndStopsAtItsMaximum) {
    startAlone();
    wait(3);
    EXPECT_EQ(play::shownText("EnergyText"), "20/50");
    dummyAt(meadow)->changeHp(-200'000'000);
    wait(0.5f);
    // The energy is on its way and not yet counted; it arrives within the next two seconds.
    EXPECT_EQ(panel().energy(), 20);
    EXPECT_TRUE(comes([] { return panel().energy() > 20; }, 2));

    // 20 + 99 is cut to the maximum of 50.
    panel().AddEnergy(99);
    EXPECT_EQ(play::shownText("EnergyText"), "50/50");
    EXPECT_TRUE(shown("nodeGlow"));
    dragTo(A, slotPoint(1));
    EXPECT_FALSE(shown("nodeGlow") || comes([] { return shown("MAX"); }, 1));
}

TEST_F(LordSkills, SkillAIsDraggedOrTappedOntoATowerAndCostsNothingBesideOne) {
    startAlone();
    dragTo(A, meadow);
    dragTo(A, at(B));
    // The first tap readies the skill, the second puts it away again. The tap on slot 1 therefore
    // casts nothing, and the energy is still 20.
    play::tap(at(A));
    EXPECT_TRUE(shown("spCancel"));
    play::tap(at(A));
    play::tap(slotPoint(1));
    EXPECT_FALSE(shown("spCancel") || rallied(1));
    EXPECT_EQ(panel().energy(), 20);

    dragTo(A, slotPoint(1));
    EXPECT_TRUE(rallied(1) && !rallied(2));
    EXPECT_EQ(panel().energy(), 20 - cost(A));
    dragTo(A, slotPoint(2));
    EXPECT_TRUE(play::reads(textOf("PLAY_SKILL_IN_CD")) && !rallied(2));

    // A cast while it cools is refused, as just seen. The limit is 8 / 1.4, about 5.7 seconds.
    ASSERT_TRUE(comes([] { return !panel().buttonOf(A).isCooling(); }, 8 / 1.4f));
    play::tap(at(A));
    play::tap(slotPoint(2));
    EXPECT_TRUE(rallied(2));
    // Only the two that reached a tower count, not the refused or abandoned ones.
    EXPECT_EQ(panel().buttonOf(A).casts(), 2);
}

TEST_F(LordSkills, SkillBStrikesItsPlaceAndIsSpentAlsoOutsideTheField) {
    startAlone();
    const Ref<Enemy> near = dummyAt({320, 600}), far = dummyAt({320, 300});
    // About 14 points beside the near enemy, and some 300 from the far one.
    dragTo(B, {330, 610});
    wait(1);
    EXPECT_TRUE(woundsOf(*near) > 0 && near->getBuffByType(BuffType::Slow));
    EXPECT_EQ(woundsOf(*far), 0);

    ASSERT_TRUE(comes([] { return !panel().buttonOf(B).isCooling(); }, 15));
    // Brings the energy to one less than the cost, taking some away if there is more. One point
    // then makes it just enough.
    panel().AddEnergy(cost(B) - 1 - panel().energy());
    dragTo(B, far->getPosition());
    EXPECT_TRUE(play::reads(textOf("PVE_NO_ENERGY")));
    panel().AddEnergy(1);
    far->setPosition(10, 300);
    // The place is left of the field: the energy is spent, yet the enemy only 15 points away stays
    // unhurt.
    dragTo(B, {-5, 300});
    wait(1);
    EXPECT_EQ(panel().energy(), 0);
    EXPECT_EQ(woundsOf(*far), 0);
}

TEST_F(LordSkills, ASecondFingerDisturbsNothingAndAPauseDropsTheSkill) {
    startAlone();
    touches().began(0, at(A));
    touches().moved(0, slotPoint(1));
    // Another button, another slot and empty ground, while the first finger still holds the skill.
    for (const Point other : {at(B), slotPoint(2), meadow}) touches().tap(1, other);
    EXPECT_FALSE(shown("HeroTypeChange"));
    touches().ended(0, slotPoint(1));
    EXPECT_TRUE(rallied(1) && !rallied(2));

    panel().AddEnergy(50);
    touches().began(0, at(B));
    touches().moved(0, meadow);
    // The pause comes while the skill is being dragged, so letting go afterwards must cost
    // nothing.
    touches().tap(1, play::find("PveMenuBtn").convertToWorldSpaceAR({}));
    touches().ended(0, meadow);
    EXPECT_TRUE(panel().isPVEPaused());
    EXPECT_EQ(panel().energy(), 50);
    EXPECT_FALSE(panel().isCastingRoleSkill());
}

TEST_F(LordSkills, TheBeamBurnsOnlyUnderTheFingerForSixSeconds) {
    startWithSkillC(31);
    const Ref<Enemy> first = dummyAt({200, 700}), second = dummyAt({450, 400});
    play::tap(at(C));
    EXPECT_TRUE(battle().isHeld());
    EXPECT_FALSE(shown("PveFightSkillA") || shown("1speedbtn"));
    ASSERT_TRUE(comes([] { return !battle().isHeld(); }, 1));
    // Taken only once the battle moves again, so that the opening doesn't count towards the six
    // seconds.
    const double began = stage::director().now();
    wait(0.5f);
    // Half a second is 0.7 of the fight, leaving 5.3, shown as 5. No finger is down yet, so
    // nothing is dealt.
    EXPECT_EQ(play::shownText("lblCountdown"), "5");
    EXPECT_EQ(total(), 0);

    touches().began(0, first->getPosition());
    wait(0.5f);
    EXPECT_TRUE(woundsOf(*first) > 0 && woundsOf(*second) == 0);
    touches().moved(0, second->getPosition());
    wait(0.5f);
    touches().cancelled(0);    // ends the aim, but not the skill
    wait(0.2f);
    const int dealt = total();
    EXPECT_GT(woundsOf(*second), 0);
    EXPECT_GE(dealt, woundsOf(*first) + woundsOf(*second));
    wait(0.5f);
    // With the finger gone the total must stand still, although the skill goes on.
    EXPECT_EQ(total(), dealt);

    ASSERT_TRUE(comes([] { return shown("PveFightSkillC"); }, 4));
    // 6 / 1.4 is about 4.29 seconds of the test's clock.
    EXPECT_NEAR(stage::director().now() - began, 6 / 1.4, 0.1);
    EXPECT_TRUE(shown("1speedbtn") && !shown("lblCountdown"));
    EXPECT_EQ(panel().bestSkillCDamage(), dealt);
    EXPECT_TRUE(comes([] { return !shown("SkillCDamageNum"); }, 1.5f));
}

TEST_F(LordSkills, TheOtherKindsOfSkillCNeedNoAim) {
    const struct {
        int skill;
        bool rallies, wounds, counts;
    } kinds[] = {{32, true, false, false}, {33, false, true, false}, {34, false, true, true}};
    for (const auto& kind : kinds) {
        SCOPED_TRACE(kind.skill);
        startWithSkillC(kind.skill);
        const Ref<Enemy> enemy = dummyAt({40, 200});
        play::tap(at(C));
        wait(0.3f);
        for (const auto& [slot, tower] : battle().towers()) EXPECT_EQ(rallied(slot), kind.rallies);
        // The total is read only if its label is shown, because of the short circuit.
        EXPECT_EQ(shown("SkillCDamageNum") && total() > 0, kind.counts);
        EXPECT_TRUE(comes([] { return !panel().isCastingRoleSkill(); }, SkillTableData::getById(kind.skill)->hitEffectDuration));
        EXPECT_EQ(woundsOf(*enemy) > 0, kind.wounds);
        EXPECT_TRUE(panel().buttonOf(C).isCooling());
        // Each kind gets a battle of its own, so the city must be reached before the next start.
        panel().exitGame();
        ASSERT_TRUE(isBackInTheCity());
    }
}

TEST_F(LordSkills, APauseDuringTheOpeningHoldsTheBeamAndTheEndOfTheFightEndsIt) {
    startWithSkillC(31);
    play::tap(at(C));
    tap("PveMenuBtn");
    // Longer than the beam's six seconds: a countdown that ran on in the pause would be over by
    // now.
    wait(8);
    tap("BackGame");
    EXPECT_FALSE(battle().isHeld());
    EXPECT_EQ(play::shownText("lblCountdown"), "5");
    battle().gmWin();
    EXPECT_FALSE(shown("lblCountdown") || panel().isCastingRoleSkill());
}

}    // namespace
