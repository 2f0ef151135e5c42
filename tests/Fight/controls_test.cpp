// The panel's controls: speeds, pauses, reports about the enemy, war books, and lent heroes.
#include "tests/Fight/Leading.h"

#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Fight/Panel/speeds.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/Shell/AppDelegate.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/Cells.h"
#include "protocol/campaign.h"

namespace {

using play::wait;
using stage::director;

// Taps the panel's named controls and checks what follows in the battle, in the time scale and in
// the role's settings. The helpers read the outcome from outside: the speed from whichever button
// is shown, movement from two pictures of the field taken two seconds apart. A test calls deploy
// and then start; restart needs a battle under way, because it goes through the menu, and it
// leaves a new one already fighting. The chosen speed outlives a battle, so the steps of the speed
// test build on one another and must keep their order.
struct Controls : Leading {
    // Gives the number of the first button shown, or 0 when there is none, which the speed test
    // expects once the fourth speed has lost its card.
    static int speedShown() {
        for (int button = 1; button <= speedCount; ++button)
            if (shown(format("%dspeedbtn", button))) return button;
        return 0;
    }
    static std::vector<float> tapSpeed(int times) {
        std::vector<float> scales;
        for (int i = 0; i < times; ++i) {
            // The shown button changes with the speed, so it is looked up anew before each tap.
            // The scale is read after the tap, so the list starts with the speed that follows the
            // current one.
            tap(format("%dspeedbtn", speedShown()));
            scales.push_back(director().getTimeScale());
        }
        return scales;
    }
    static void setLifetimeCard(bool on) { role<RoleEvents>().activityBlock.foreverCard = on; }
    static void restart() {
        tap("PveMenuBtn");
        tap("RePlay");
        wait(2);
        // The report about a new enemy may cover the panel again, and start needs BtnStart within
        // reach.
        if (shown("NewzhaobaoNewUI")) tap("closezhanbao");
        start();
    }
    // All that stands on the field, and where.
    static std::string pictureOfField() {
        std::string places;
        // Takes direct children only. Opacity is included, so a fade counts as movement too.
        for (const Ref<Node>& child : battle().getChildren())
            places += format("%f %f %d,", child->getPositionX(), child->getPositionY(), child->getOpacity());
        return places;
    }
    // Costs two seconds of play, which the callers below also rely on to let time pass.
    static bool fieldMoves() {
        const std::string before = pictureOfField();
        wait(2);
        return pictureOfField() != before;
    }
};

TEST_F(Controls, TheBattleWaitsForWhoeverIsAskedWhetherToLeave) {
    deploy();
    start();
    play::key("back");
    EXPECT_FALSE(fieldMoves());
    tap("CancelClick");
    EXPECT_TRUE(fieldMoves());
}

TEST_F(Controls, SpeedsOpenOneByOneAndAreRemembered) {
    deploy();
    start();
    EXPECT_EQ(director().getTimeScale(), 1.4f);
    EXPECT_EQ(tapSpeed(3), (std::vector{1.8f, 2.3f, 1.4f}));
    EXPECT_TRUE(play::reads(textOf("PVE_BATTLE_SPEED")));
    // At level 11 the third speed is closed: two taps go 1.8 and back to 1.4, where three were
    // needed before.
    Role::self()->SetRoleValue(RV_LEVEL, 11);
    EXPECT_EQ(tapSpeed(2), (std::vector{1.8f, 1.4f}));
    setLifetimeCard(true);
    // With the card all four are open at the same level. Seven taps go once round and three
    // further, so they end on 2.8, the speed the restart has to bring back.
    EXPECT_EQ(tapSpeed(7), (std::vector{1.8f, 2.3f, 2.8f, 1.4f, 1.8f, 2.3f, 2.8f}));
    restart();
    EXPECT_EQ(speedShown(), 4);

    // Without the card the remembered 2.8 still holds, but no button is shown for it.
    setLifetimeCard(false);
    restart();
    EXPECT_EQ(director().getTimeScale(), 2.8f);
    EXPECT_EQ(speedShown(), 0);
    // 2 is none of the factors seen above, and the battle falls back to 1.4.
    userDefaults().setFloat(Role::getPVESpeedKey(), 2);
    restart();
    EXPECT_EQ(director().getTimeScale(), 1.4f);
}

TEST_F(Controls, NothingMovesInAPauseAlsoAfterATripToTheBackground) {
    startAlone();
    // With the heroes idle it takes an enemy to move the field; without one the checks for
    // stillness would prove nothing.
    ASSERT_TRUE(comes([] { return !battle().enemies().empty(); }, 5));
    ASSERT_TRUE(fieldMoves());
    for (const auto& [open, close] : {std::pair{"PveMenuBtn", "BackGame"}, {"zhanbaoBtn", "closezhanbao"}}) {
        SCOPED_TRACE(open);
        tap(open);
        AppDelegate game;
        // Coming back to the foreground must not wake a field that an open window has paused, nor
        // let a tap through to the skill beneath.
        game.toBackground();
        game.toForeground();
        play::tap(Point{60, 64});    // on skill A
        EXPECT_FALSE(fieldMoves() || panel().isCastingRoleSkill());
        tap(close);
        EXPECT_TRUE(fieldMoves());
    }
    // The menu was open for the two seconds of fieldMoves and the taps around them. The report was
    // open as long, and both together would come to four or more.
    EXPECT_NEAR(panel().pausedSeconds(), 3, 1);    // the report doesn't count

    tap("PveMenuBtn");
    look("PveMenuLayer");
    tap("miVol");
    EXPECT_FALSE(Sound::isMusicEnable() || Sound::isSoundEnable());
    tap("miVol");
    EXPECT_TRUE(Sound::isMusicEnable() && Sound::isSoundEnable());
    // With the music switched off by itself, miVol may turn only the sound: off with the first
    // tap, on with the second.
    Sound::disableMusic();
    for (const bool heard : {false, true}) {
        tap("miVol");
        EXPECT_FALSE(Sound::isMusicEnable()) << "he wants none";
        EXPECT_EQ(Sound::isSoundEnable(), heard);
    }
    tap("ExitGame");
    EXPECT_TRUE(isBackInTheCity());
    EXPECT_EQ(director().getTimeScale(), 1);
}

TEST_F(Controls, TheReportCountsWhoIsLeftAndShowsTenKindsAtMost) {
    // Gates are counted from 1 on entry but from 0 in the table, so gates[0] belongs to gate 1.
    const int newEnemy = PveCampaignTableData::getById(2)->gates[0].newEnemy;
    play::enterBattle(2, 1);
    EXPECT_EQ(play::shownText("desA"), NPCTableData::getById(newEnemy)->reportTexts[0]);
    look("NewzhaobaoNewUI");
    tap("closezhanbao");
    battle().quickBuildTowers();
    start();
    const int atFirst = battle().enemiesLeft().begin()->second;
    // Waits for a loss, so that the number in the report can't be the one from the start.
    ASSERT_TRUE(comes([&] { return battle().enemiesLeft().begin()->second < atFirst; }, 20));
    tap("zhanbaoBtn");
    EXPECT_EQ(csv::toInt(play::shownText("num1_1")), battle().enemiesLeft().begin()->second);
    tap("Btn2");
    EXPECT_EQ(play::shownText("desA"), NPCTableData::getById(std::next(battle().enemiesLeft().begin())->first)->reportTexts[0]);
    EXPECT_TRUE(shown("MarkSelect2") && !shown("MarkSelect1") && !shown("node4"));

    std::map<int, int> all;
    for (const auto& [id, npc] : NPCTableData::dataMap) all[id] = 999;
    dynamic_cast<PveDailyZhanbao&>(play::find("NewzhaobaoUI")).setData(all);
    tap("Btn10");
    look("NewzhaobaoUI");
}

TEST_F(Controls, TheKilledStandInRowsByTheirType) {
    std::map<int, int> killed;
    std::vector<int> foot;
    for (const auto& [id, npc] : NPCTableData::dataMap) {
        // The count equals the id, so a number on the screen tells which kind stands there: "x3"
        // opens the fourth row with kind 3.
        killed[id] = id;
        if (npc->type == 0) foot.push_back(id);
    }
    deploy();
    PveZhanbao* report = PveZhanbao::createInstance();
    battle().addUI(report, 0);
    report->setData(killed);
    report->open(true);
    EXPECT_EQ(play::shownText("PveZhanbao.num1_3"), format("x%d", foot.at(2)));
    EXPECT_EQ(play::shownText("num4_1"), "x3");
    tap("PveZhanbao.closezhanbao");
    EXPECT_FALSE(battle().isHeld());
}

TEST_F(Controls, AWarBookCountsOnceTheServerAgreesAndStaysWithItsGate) {
    // The book's button depends on this gate of another campaign: it is missing while the gate is
    // unwon and there once it is won.
    order("unwon 20 4");
    deploy();
    EXPECT_FALSE(shown("bingshuBtn"));
    tap("BtnQuit");
    ASSERT_TRUE(isBackInTheCity());
    order("won 20 4");
    order("give 261 1");

    deploy();
    tap("bingshuBtn");
    look("nodeBook");
    EXPECT_TRUE(shown("lblFreeTip"));
    // Holds back the reply, to show that the tap alone neither reports success nor sets bookId.
    server().hold(5000124);
    tap("miBookJunior");
    EXPECT_FALSE(play::reads(textOf("PVE_BOOK_USE_SUCCEED")) || battle().bookId);
    server().release();
    wait(0.5f);
    EXPECT_TRUE(play::reads(textOf("PVE_BOOK_USE_SUCCEED")));

    tap("bingshuBtn");
    EXPECT_EQ(play::shownText("lblJuniorTimes"), "4");
    tap("miBookJunior");
    EXPECT_TRUE(play::reads(textOf("PVE_BOOK_USED")));
    // Replaces the junior book before the start; this later choice is the one a restart must keep.
    tap("miBookSenior");
    start();
    EXPECT_FALSE(shown("bingshuBtn"));
    restart();
    EXPECT_EQ(battle().bookId, seniorWarBook);
}

TEST_F(Controls, LentHeroesIntroduceThemselvesOneAfterAnother) {
    order("unwon 3 3");
    play::enterBattle(3, 3);
    for (const char* name : {"Dian Wei", "Zuo Ci"}) {
        look("PveHelperInfo");
        EXPECT_EQ(play::shownText("modelName"), name);
        tap("Skill2");
        EXPECT_TRUE(shown("HeroTransformSkill"));
        play::tap(stage::Point{4, 4});    // beside its description
        wait(0.5f);
        tap("PveHelperInfo.close");
    }
    EXPECT_FALSE(shown("PveHelperInfo"));
}

}    // namespace
