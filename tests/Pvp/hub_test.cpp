// The hub of challenges.
#include "tests/Looks.h"
#include "tests/Signs.h"

#include "Classes/Core/role/RoleGuides.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/names/EventType.h"

namespace {

// Checks what the entries of the hub say while they are closed, counting down or open. The tests
// write the conditions straight into the table rows, the role and the clock, then open the hub or
// let it stand open, and read its labels. The table rows are shared beyond one test, so the
// fixture restores them when it ends.
class Hub : public Looks {
protected:
    Hub() : Looks(false) { enter("veteran"); }
    ~Hub() override { signs::restoreRows(); }
    static void open() {
        tap("SelectMix");
        EXPECT_TRUE(shown("ContestPvpChoose"));
    }
    // Counts from the present age of the server, so the entry opens in that many days whatever the
    // age is.
    static void opensAfter(int feature, int days) {
        signs::row<BuildingOpenTableData>(feature).openServerDays = FunctionInterface::getOpenServerDays() + days;
    }
};

}    // namespace

TEST_F(Hub, AClosedEntrySaysWhatItWaitsFor) {
    opensAfter(81, 3);
    opensAfter(79, 1);
    // 36 hours are shown as two days, rounded up. The level is named as well, because waiting
    // alone won't open this entry.
    role<RoleBosses>().crossGodKingStatus.openTime = signs::now() + 36 * signs::hour;
    signs::level(49);
    open();
    EXPECT_EQ(play::shownText("lblOpen_story"), "In 3 d");
    EXPECT_EQ(play::shownText("lblOpen_bao").substr(0, 6), "In 13:");    // it is ten o'clock
    EXPECT_EQ(play::shownText("lblOpen_BOSS"), "Level 50");
    EXPECT_EQ(play::shownText("lblOpen_monstercross"), "In 2 d\nLevel 70") << "two days won't be enough";
    EXPECT_TRUE(shown("close_BOSS") && !shown("close_contestPvp") && shown("Tip_contestPvp"));

    signs::level(50);
    // From ten o'clock 14 hours lead to midnight, when the entry with one day to wait opens.
    order("skip 14h");
    play::wait(1.5f);
    EXPECT_FALSE(shown("close_BOSS") || shown("close_bao"));    // without coming back
}

TEST_F(Hub, TheMeleeTellsItsPhase) {
    open();
    const struct {
        // Seconds since the start; a negative value puts the start ahead, so -90 begins in a
        // minute and a half.
        int since;    // its start
        const char* text;
        bool open, soon, dot;
    } cases[] = {{7 * signs::day, "Nothing is planned here yet", false, false, false},
                 {-90, "Begins in\n00:0", false, true, false},
                 {10 * signs::hour, "Sign up within\n13:4", true, true, true},
                 {signs::day - 300, "The fights begin in\n13:5", true, true, false},
                 {signs::day + 60, "Ends in\n4 d 23:5", true, true, true}};
    for (const auto& c : cases) {
        role<RoleMelee>().season.startTime = signs::now() - c.since;
        // A little over a second, so that the running label has taken up the new start. The last
        // digits keep moving, hence only the beginnings of the texts are compared.
        play::wait(1.1f);
        EXPECT_TRUE(play::shownText("lblOpen_Random").starts_with(c.text)) << play::shownText("lblOpen_Random");
        EXPECT_EQ(shown("randombg_1"), c.soon) << c.text;
        EXPECT_EQ(shown("Tip_Random"), c.dot) << c.text;
    }

    order("level 20");
    // With too low a level the same label names the time and the level.
    role<RoleMelee>().season.startTime = signs::now() + 90;
    play::wait(1.1f);
    EXPECT_TRUE(play::shownText("lblOpen_Random").starts_with("Begins in 00:01:")) << play::shownText("lblOpen_Random");
    EXPECT_TRUE(play::shownText("lblOpen_Random").ends_with("\nLevel 55")) << "or he waits in vain";
    look("ContestPvpChooseLayer");
}

TEST_F(Hub, ShowsTheGodKingTheDoubleMarkAndTheFirstVisit) {
    // All three are set before the hub is opened: the name of the boss's last victor, the event
    // with its double mark and the guide of a first visit.
    role<RoleBosses>().crossGodKingBossName = {.name = longName, .roleId = 7, .serverId = 1, .headId = 1};
    signs::runs<int(EventType::DoubleArena)>();
    role<RoleGuides>().m_bIsBossBtnGuide = true;
    open();
    tap("guideRing");    // in view, though it stands far down
    // Following the ring ends the guide for good: both the ring and the flag in the role are gone.
    EXPECT_FALSE(shown("guideRing") || role<RoleGuides>().m_bIsBossBtnGuide);
    play::tap(stage::Point{320, 100});    // the boss has an introduction
    tap("BossLayer.menuCallbackBack");
    EXPECT_EQ(play::shownText("name_monstercross"), longName);
    EXPECT_TRUE(shown("double_contestPvp") && shown("lblTime_contestPvp"));
    look("ContestPvpChooseLayer");
    tap("Item2_contestPvpClick");
    EXPECT_TRUE(play::reads("Turtle Rune I"));
}
