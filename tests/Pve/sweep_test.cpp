// Sweeps of gates, and those that other features show in the same list.
#include "tests/Pve/Travelling.h"

#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Pve/Campaign/PveGateQuickFight.h"
#include "Classes/GameMain/kit/Items/sources.h"
#include "Classes/public/Item.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/treasureraid.h"

namespace {

// Runs sweeps from a gate's panel or directly through runPveQuickFight(), then compares the list's
// rows with what the role gained. Rows arrive over time and the buttons after the last of them, so
// the waits in these tests are part of what they check.
struct Sweep : Travelling {
    // Names the visible buttons in the fixed order below, each followed by a space. Expected texts
    // need that last space too, and an empty text means that no button is there.
    static std::string offered() {
        std::string names;
        for (const char* name :
             {"pve_1", "pve_3", "PveElite_1", "PveElite_10", "payTribute_1", "payTribute_3", "payTribute_10", "return"})
            if (shown(name)) names += std::string(name) + " ";
        return names;
    }
    static void close() {
        tap("btnclose");
        play::wait(0.5f);
    }
};

constexpr int token = 50040;    // of Liao Hua, which Luoyang drops

TEST_F(Sweep, EachSweepOfARunIsPaid) {
    openGate(4, 4);
    const int64_t stamina = value(RV_STAMINA), silver = value(RV_SILVER);
    tap("menuCallbackQuickFight");
    play::wait(2.5f);
    EXPECT_EQ(play::shownText("fightTime", 2), "2");
    // A sweep of this gate costs 6 stamina: two make 12, and the one more by pve_1 makes 18.
    EXPECT_EQ(value(RV_STAMINA), stamina - 12);
    // Silver has to grow by just what the two rows say.
    EXPECT_EQ(value(RV_SILVER) - silver, number("lblGold", 1) + number("lblGold", 2));
    tap("pve_1");
    play::wait(2);
    EXPECT_EQ(value(RV_STAMINA), stamina - 18);
    tap("btnclose");
    play::wait(0.5f);
    EXPECT_FALSE(shown("PveGateQuickFightInfo"));
}

TEST_F(Sweep, EachThingThatItBringsIsListed) {
    constexpr int redCliffs = 12;
    // Adds up the counts of the stacks, since a drop may enlarge a stack without adding one.
    const auto owned = [] {
        int64_t all = 0;
        for (const Item* item : Role::self()->bag.getAllItems()) all += item->info.count;
        return all;
    };
    // Adds up one label over the rows. The text is "x6", so its first character is cut off before
    // the number is read.
    const auto listed = [](const std::string& label) {
        int64_t all = 0;
        // The number of rows isn't known here. Asking for one too many throws Trouble, which ends
        // the sum.
        try {
            for (int which = 1;; ++which) all += std::stoi(play::shownText(label, which).substr(1));
        } catch (const play::Trouble&) {
            return all;
        }
    };
    // A fixed seed, so that the drops are the same in each run of the test.
    order("seed 1");
    const int64_t before = owned();
    mainScene().runPveQuickFight(redCliffs, 0, 10, false, -1);
    play::wait(12);
    int64_t all = 0;
    // Each row has five places, from item1NameNum to item5NameNum.
    for (int place = 1; place <= 5; ++place) all += listed(format("PveGateQuickFightInfoCCB.item%dNameNum", place));
    // Without this, a run that brought nothing would pass as 0 equal to 0.
    EXPECT_GT(all, 10);
    EXPECT_EQ(owned() - before, all);
}

TEST_F(Sweep, EliteSweepsEndWithTheAttemptsWhichReturnAtMidnight) {
    constexpr int campaign = 4;
    openGate(campaign, 1, true);
    // With no attempts left at the start, the zero below would prove nothing.
    ASSERT_GT(eliteFightsLeft(campaign), 0);
    tap("PveChoose2.menuCallbackQuickFight");
    play::wait(8);
    EXPECT_EQ(eliteFightsLeft(campaign), 0);
    tap("btnclose");
    play::wait(0.5f);
    // The panel beneath the list must have followed, and after midnight it must show the full
    // number without being opened again.
    EXPECT_EQ(play::shownText("PveChoose2.lblChance"), "0");
    order("skip 1d");
    EXPECT_EQ(number("PveChoose2.lblChance"), eliteFightsAllowed());
}

// A panel can't show them, and a gate can be won again and again.
TEST_F(Sweep, NoEliteGatePaysIngots) {
    for (const auto& [id, campaign] : PveCampaignTableData::dataMap)
        for (const CampaignLevel& gate : campaign->eliteGates)
            for (const int dropId : {gate.dropId, gate.secondDrop})
                for (const DROPITEM& drop : Role::self()->getDropVecByDropId(dropId))
                    EXPECT_FALSE(drop.type == DropKind::Ingots) << id;
}

TEST_F(Sweep, ARefusedSweepShowsNoFightAndEndsTheRun) {
    openGate(4, 4);
    // Changed on the server after the panel is open. The client still offers the sweep, and the
    // server refuses it for want of the third star. Index 3 is gate 4.
    server().happen([](server::Player& p, server::Answer&) { p.role().campaigns[4].stars[3] = 2; });
    const int64_t stamina = value(RV_STAMINA);
    tap("menuCallbackQuickFight");
    play::wait(2);
    EXPECT_FALSE(shown("PveGateQuickFightInfoCCB"));
    EXPECT_TRUE(shown("btnclose"));
    EXPECT_EQ(value(RV_STAMINA), stamina);
}

TEST_F(Sweep, WhatIsHuntedDecidesTheButtons) {
    // An item on hunt turns the pve buttons into payTribute ones and adds the way back. At elite
    // gates the longer run is of ten, not three, and it is missing when a tribute item is hunted.
    const struct {
        int tribute, item;
        bool elite;
        const char* buttons;
    } cases[] = {{0, 0, false, "pve_1 pve_3 "},
                 {0, 0, true, "PveElite_1 PveElite_10 "},
                 {token, 0, false, "payTribute_1 payTribute_3 return "},
                 {0, token, false, "payTribute_1 payTribute_3 return "},
                 {token, token, true, "payTribute_1 return "},
                 {0, token, true, "payTribute_1 payTribute_10 return "}};
    for (const auto& c : cases) {
        role<RoleScreens>().farmedTributeItem = c.tribute;
        role<RoleScreens>().farmedItem = c.item;
        const int before = held(token);
        mainScene().runPveQuickFight(4, 0, 1, c.elite, -1);
        // No button may show while the run goes on.
        EXPECT_EQ(offered(), "");
        play::wait(1.5f);
        EXPECT_EQ(offered(), c.buttons);
        EXPECT_EQ(shown("PveGateQuickFightInfoCCB1"), c.tribute > 0);
        // The extra row counts what this run brought of the hunted item, not what he owns.
        if (c.tribute) EXPECT_EQ(number("Num"), held(token) - before);
        close();
    }
}

TEST_F(Sweep, AHuntLeadsBackToWhereTheItemWasWanted) {
    mainScene().enterPropsGetDetails(token, 2);
    role<RoleScreens>().returnTarget = ToBag;
    mainScene().runPveQuickFight(4, 0, 1, false, -1);
    play::wait(1.5f);
    tap("return");
    play::wait(0.5f);
    EXPECT_TRUE(shown("BagLayer"));
    // Going back ends the hunt, or the next sweep would still show its buttons.
    EXPECT_EQ(role<RoleScreens>().farmedItem, 0);
}

TEST_F(Sweep, AHuntEndsWhereThePlayerOpensAnotherCampaign) {
    openMap();
    // Refers to the role's field itself, so the checks below see its present value.
    const int& hunted = role<RoleScreens>().farmedTributeItem = token;
    // This way to the gate belongs to the hunt and keeps it. Going to a campaign from the map, as
    // visit() does, must end it.
    calls::enterCampaignGate(4, 0, false);
    play::wait(0.5f);
    EXPECT_EQ(hunted, token);
    tap("PveChoose1.Close");
    play::wait(0.5f);
    visit(2);
    ASSERT_TRUE(shown("PveChoose1"));
    EXPECT_EQ(hunted, 0);
}

TEST_F(Sweep, ANewLevelIsToldAtTheEndAndClosesTheList) {
    order("level 30");
    order("value 1 43300");    // he is about to rise by two
    mainScene().runPveQuickFight(4, 0, 2, false, -1);
    play::wait(0.8f);
    EXPECT_FALSE(shown("PlayerLevelUp"));
    play::wait(2.5f);
    // The two levels are told one after the other, each closed by a tap. The list is gone after
    // them.
    for (const char* level : {"31", "32"}) {
        ASSERT_TRUE(shown("PlayerLevelUp"));
        EXPECT_EQ(play::shownText("PlayerLevelUp.newLv"), level);
        play::tap(stage::Point{320, 300});
        play::wait(0.5f);
    }
    EXPECT_FALSE(shown("PveGateQuickFightInfo"));
}

TEST_F(Sweep, EachKindOfBonusDelaysTheCloseButton) {
    // The server keeps silent, so that the test can send answers with chosen bonuses.
    server().hold(STRUCT_NCS_PVE_RESULT_REQUEST::message_id_);
    // The button comes after half a second, and value1 and value4 add another half each when they
    // aren't 0. value2 is 7 in all four cases and makes no difference between them.
    for (const auto& [first, fourth, seconds] : {std::tuple{0, 0, 0.5f}, {7, 0, 1.f}, {0, 7, 1.f}, {7, 7, 1.5f}}) {
        mainScene().runPveQuickFight(4, 0, 1, false, -1);
        play::wait(0.7f);
        server().push(
            STRUCT_NCS_PVE_RESULT_RESPONSE{.campaignId = 4, .stars = 3, .value1 = first, .value2 = 7, .value4 = fourth});
        // Looks 0.2 seconds before the button is due, and closes the list 0.2 seconds after.
        play::wait(seconds - 0.2f);
        EXPECT_FALSE(shown("btnclose")) << seconds;
        play::wait(0.4f);
        close();
    }
}

TEST_F(Sweep, ARunWhoseLineIsCutCanBeClosed) {
    mainScene().runPveQuickFight(4, 0, 5, false, -1);
    play::wait(0.7f);
    // Placed after the first row has come, so a later sweep of the five waits for an answer. The
    // cut must end that wait, keep the first row and bring the close button.
    server().hold(STRUCT_NCS_PVE_RESULT_REQUEST::message_id_);
    play::wait(1);
    EXPECT_FALSE(shown("btnclose"));
    ClientNetwork::disconnectServer(SOCKET_GAME);
    play::wait(2);
    EXPECT_EQ(play::shownText("fightTime"), "1");
    close();
    EXPECT_FALSE(shown("PveGateQuickFightInfo"));
}

TEST_F(Sweep, ADungeonPaysItsSilverAsAnItemUntilTheChallengesEnd) {
    constexpr int hall = 1001, ofExperience = 1;
    mainScene().runPveQuickFight(hall, 0, 1, false, ofExperience);
    play::wait(1.5f);
    EXPECT_FALSE(shown("PveGateQuickFightInfoCCB"));    // not mastered
    // Lifts the refusal above, so the same button now brings a row.
    order("master 1001");
    tap("PveElite_1");
    play::wait(1.5f);
    // The silver stands as an item with its count, so the label for silver must be missing.
    EXPECT_TRUE(play::reads("x1000"));
    EXPECT_FALSE(shown("lblGold"));

    // Uses up the day's challenges on the client. A further tap may cost no stamina.
    role<RoleEvents>().activityBlock.expDungeonCount = 2;
    const int64_t stamina = value(RV_STAMINA);
    tap("PveElite_1");
    play::wait(1.5f);
    EXPECT_EQ(value(RV_STAMINA), stamina);
}

TEST_F(Sweep, ARaidShowsItsCitiesOneByOne) {
    STRUCT_NCS_ROLE_TREASURE_FIGHT_START_Saodang_RESPONSE raid;
    // The token is among the ordinary and the extra booties. The row must show it once, as 2 + 4 =
    // x6.
    raid.fights[0].booties = {{.kind = 2, .count = 70}, {.kind = 5, .count = 2, .itemId = token}};
    raid.fights[0].extraBooties = {{.kind = 1, .count = 5}, {.kind = 5, .count = 4, .itemId = token}};
    mainScene().runPvpCityQuickFight(raid);
    play::wait(0.7f);
    EXPECT_EQ(play::shownText("lblGold"), "70");
    EXPECT_EQ(play::shownText("item1NameNum"), "x6");
    // find() throws for a node that isn't there: the second city has yet to come. A little later
    // even the third stands there, though its fight was given no booty.
    EXPECT_THROW(play::find("Cityname", 2), play::Trouble);
    play::wait(1.5f);
    EXPECT_NO_THROW(play::find("Cityname", 3));
    EXPECT_EQ(offered(), "");
    close();
}

TEST_F(Sweep, APlunderAsksForEachEnemyInTurn) {
    server().hold(STRUCT_NCS_ROLE_LUEDUO_FIVE::message_id_);    // the test answers
    RoleContest& contest = role<RoleContest>();
    // Three fights in all: the one already won, passed in below, and one for each of these two
    // enemies.
    contest.quickPlunderTargets = {7, 8};
    contest.quickPlunderCount = 3;
    const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE won{.success = true};
    mainScene().runPvpQuickFight(won);
    for (size_t left : {1u, 0u}) {
        play::wait(0.6f);
        // An enemy leaves the list when he is asked for, not when the answer comes. So the list is
        // empty one answer before the plunder is done.
        EXPECT_EQ(contest.quickPlunderTargets.size(), left);
        EXPECT_FALSE(contest.quickPlunderDone);
        server().push(won);
        play::wait(0.1f);
    }
    play::wait(1);
    EXPECT_EQ(play::shownText("time", 3), "3");
    EXPECT_TRUE(contest.quickPlunderDone);
    EXPECT_TRUE(play::reads("The plunder is over"));
    close();
}

TEST_F(Sweep, TheCountGoesAsFarAsTheStamina) {
    // Enough for three sweeps at 6 each. The four taps to the right try to go beyond that, and the
    // need must stay at 18.
    setValue(RV_STAMINA, 18);
    auto* chooser = mainScene().pop<PveGateQuickFight>(1, 0);
    chooser->setData(4, 0, false);
    chooser->setVisible(true);
    play::wait(0.5f);
    tap("left");
    for (int i = 0; i < 4; ++i) tap("right");
    EXPECT_EQ(play::shownText("needhp"), "18");
    tap("fight");
    play::wait(3);
    EXPECT_EQ(value(RV_STAMINA), 0);
}

}    // namespace
