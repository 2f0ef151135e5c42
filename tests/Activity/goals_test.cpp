// The trials of heroes, the gifts of the first days, and the days that pay double.
#include "tests/Activity/Events.h"
#include "tests/Looks.h"
#include "tests/OnServer.h"

#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/public/HeroTrialRules.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/StepHeroRules.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/event.h"
#include "protocol/herotrial.h"
#include "protocol/levy.h"
#include "protocol/offer.h"
#include "server/battles.h"

namespace {

// Checks the trials of heroes, the gifts of the first days and the events that double rewards.
// Rules are tested on bare server lines, where a call gives the bare answer and waiting moves the
// clock; what the player sees is tested on the screens, often after a push that puts the client in
// a chosen state. Events are opened and closed by orders, and a reopened one counts as a new run.
// The last test walks through the screens with a long name, for their looks.
constexpr int trial = 740072, hour = 3600;

// ================================================================ The trials

struct TrialServer : OnServer {
    using Fight = STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT_RTN;
    // Returns the whole answer: a result of 0 means that the fight took place, and other values
    // are refusals, for which the fight's data says nothing.
    Fight challenge(int gate) { return line("veteran").ask<Fight>(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT{trial, gate}); }
    std::vector<RewardItem> box() {
        return line("veteran")
            .ask<STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD_RTN>(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD{trial})
            .rewards;
    }
};

TEST_F(TrialServer, GatesAreWonInTheirOrderWhileItRuns) {
    line("veteran");
    EXPECT_NE(challenge(0).result, 0);
    order("event open 740072 7d");
    // The second gate is refused while the first is unbeaten. Below, a gate already won can't be
    // fought again in the same run.
    EXPECT_NE(challenge(1).result, 0);
    const Fight fight = challenge(0);
    ASSERT_EQ(fight.result, 0);
    EXPECT_TRUE(fight.fight.isWin);
    EXPECT_EQ(fight.fight.enemyPower, 8000);
    EXPECT_NE(challenge(0).result, 0);
    EXPECT_NE(challenge(-1).result, 0);

    order("event close 740072");
    order("event open 740072 7d");
    EXPECT_EQ(challenge(0).result, 0);    // a new run begins anew
}

// The box is empty until a first gate is won, and fills by one step for each full four hours, up
// to three steps.
TEST_F(TrialServer, TheBoxGrowsInThreeSteps) {
    line("veteran");
    order("event open 740072 7d");
    EXPECT_TRUE(box().empty());
    challenge(0);
    // One second short of the first step. Asking in vain doesn't restart the clock, since a single
    // second more is enough to fill the box.
    wait(4 * hour - 1);
    EXPECT_TRUE(box().empty());
    wait(1);
    const auto once = box();
    ASSERT_FALSE(once.empty());
    // Opening the box starts the count again, so these times are counted from the opening before.
    // After 8 hours there are two steps, after 12 three, and after 48 still three.
    for (const auto& [after, times] : {std::pair{8 * hour + 1, 2}, {12 * hour + 1, 3}, {48 * hour, 3}}) {
        wait(after);
        EXPECT_EQ(box().at(0).count, times * once[0].count) << after;
    }
}

struct Trial : Events {
    Trial() { logInAgain("veteran"); }
};

TEST_F(Trial, AWonGateShowsItsRewardOnceAndTheEndLeadsHome) {
    order("event open 740072 2h");
    mainScene().enterHeroShiLian(trial);
    play::wait(0.5f);
    EXPECT_FALSE(shown("BagGiftOpenInfo"));
    tap("HeroTrialCCB.lvBtn", 2);
    tap("challenge_btn");
    EXPECT_TRUE(says("HERO_SHI_LIAN_NOTGATE"));
    tap("get_btn");
    EXPECT_TRUE(says("NO_HAVE_HERO_TONGGUAN"));
    // Tells the client that gate 0 is won without a fight there, so the test can choose the moment
    // at which the reward is due.
    server().happen([](server::Player&, server::Answer& a) {
        a.push(STRUCT_NS_ACTIVITY_HEROSHILIAN_PUSH_DATA{{{trial, {.lastGate = 0, .idleBoxTime = 1}}}});
    });
    // Marks gate 0 as the one whose reward is still to be shown. The first visit must use the mark
    // up, so the second shows nothing.
    role<RoleHeroEvents>().heroTrialGate = 0;
    for (const bool told : {true, false}) {
        mainScene().enterHeroShiLian(trial);
        play::wait(1);
        EXPECT_EQ(gotAGift(), told);
    }
    EXPECT_EQ(heroTrial::gateToShow(trial), 1);
    EXPECT_TRUE(shown("tips"));
    // The event was opened for two hours, so this takes the clock past its end with the page still
    // open, and the page must close itself.
    order("skip 2h");
    play::wait(1.5f);
    EXPECT_FALSE(shown("HeroTrialLayer"));
}

TEST_F(Trial, SaysFromWhichLevelOnAWeaponCanBeHad) {
    constexpr int ofTheSpear = 740073;
    logInAgain("graduate");
    order(format("event open %d 2h", ofTheSpear));
    // One level short of the 45 that the tip names, so the way to the weapon is still shut and the
    // trial's page must stay.
    setValue(RV_LEVEL, 44);
    mainScene().enterHeroShiLian(ofTheSpear);
    play::wait(0.5f);
    tap("HeroTrialCCB.lvBtn", 3);    // a divine weapon
    tap("go_btn");
    EXPECT_TRUE(play::reads("Opens at level 45"));
    EXPECT_TRUE(shown("HeroTrialLayer"));
}

// Raises all his weapons to their highest stage and awakening, then checks the gates with
// conditions 5 to 7. A gate that still isn't met asks for something no player could reach.
TEST_F(Trial, NoGateAsksForMoreThanADivineWeaponCanBecome) {
    for (const auto& [uuid, weapon] : Role::self()->bag.shenBings) {
        weapon->info.level = uint8_t(weapon->row->stages.size());
        weapon->info.jueXingLevel = uint8_t(ShenBingUtils::GetShenBingMaxJueXingLevel(weapon->info.itemId));
    }
    for (const auto& [id, gate] : HeroShiLianGateTableData::dataMap)
        if (gate->condition >= 5 && gate->condition <= 7) EXPECT_TRUE(heroTrial::isReadyFor(*gate)) << gate->conditionText;
}

TEST_F(Trial, ItsBoxTellsHowLongItStaysClosed) {
    order("event open 740072 2h");
    // The minutes are rounded up from what is left of four hours. 65 seconds after the start 14335
    // remain, or 3:58:55, which shows as 3 and 59; with 20 seconds left it shows 0 and 1, not 0
    // and 0.
    for (const auto& [since, hours, minutes] : {std::tuple{2, 4, 0}, {65, 3, 59}, {3605, 3, 0}, {4 * 3600 - 20, 0, 1}}) {
        server().happen([since = since](server::Player&, server::Answer& a) {
            a.push(STRUCT_NS_ACTIVITY_HEROSHILIAN_PUSH_DATA{{{trial, {.lastGate = 0, .idleBoxTime = server::now() - since}}}});
        });
        play::wait(0.1f);
        mainScene().enterHeroShiLianOnTime(trial);
        play::wait(0.5f);
        EXPECT_EQ(play::shownText("idleTimeLeft"), textOf("HERO_SHI_LIAN_FULL4", hours, minutes));
    }
}

// ================================================================ The first days

struct FirstGifts : Events {
    FirstGifts() {
        logInAgain("lady");
        order("level 10");    // about when the first of them begin
    }
    // It goes to the city before it looks, so whatever page was open is left, and a test has to
    // enter its own again afterwards.
    static bool offered(const char* button) {    // in the city
        mainScene().enterMainPage();
        play::wait(1);
        return shown(button);
    }
    // Taps the hero's painting away and tells whether there was one. This is noted before the
    // loop, because afterwards it is gone in any case.
    static bool greetHero() {
        const bool came = shown("RecruitSetPainting");
        for (; shown("RecruitSetPainting"); play::wait(1)) play::tap(stage::Point{20, 20});
        return came;
    }
};

TEST_F(FirstGifts, ThreeGoalsCallALastHero) {
    EXPECT_TRUE(offered("StepHeroBtn"));
    mainScene().enterStepHeroGiftUI();
    play::wait(0.5f);
    // Tapped too early on purpose: the last hero can't be had before the three goals are reached.
    tap("getBtn");
    EXPECT_TRUE(says("STEPHERO_GETHEROTIPS"));
    EXPECT_FALSE(stepHero::isAllTakeGift());
    for (const int goal : stepHero::goals) order(format("task %d 2", goal));
    order("won 1 4");
    mainScene().enterStepHeroGiftUI();
    play::wait(0.5f);
    EXPECT_EQ(text("lblProcess"), "3/3");
    for (const char* button : {"getBtn1", "getBtn2", "getBtn3"}) {
        tap(button);
        play::wait(1);
        EXPECT_TRUE(gotAGift()) << button;
        // A gift may bring a hero whose painting would cover the next button. The result is
        // ignored, as not every gift has to.
        greetHero();
    }
    const int hero = 25006;
    EXPECT_TRUE(offered("StepHeroBtn.Tip")) << "the last one waits";
    mainScene().enterStepHeroGiftUI();
    play::wait(0.5f);
    tap("getBtn");
    play::wait(1);
    EXPECT_TRUE(greetHero());
    EXPECT_EQ(Role::self()->GetItemCountByItemId(hero), 1);
    EXPECT_TRUE(stepHero::isAllTakeGift());
    EXPECT_FALSE(offered("StepHeroBtn"));
}

TEST_F(FirstGifts, TheOneForSigningUpComesADayLater) {
    order("won 1 4");
    EXPECT_TRUE(offered("zhenjiBtn"));
    mainScene().enterActivityZhenJi();
    play::wait(0.5f);
    EXPECT_TRUE(shown("okbtn"));
    EXPECT_FALSE(shown("lingqubtn"));
    // The page stays open over the change of day and must swap its two buttons by itself.
    order("skip 1d");
    play::wait(1.5f);
    EXPECT_FALSE(shown("okbtn"));
    tap("lingqubtn");
    play::wait(1);
    EXPECT_EQ(Role::self()->GetItemCountByItemId(2400315), 1);
    EXPECT_TRUE(greetHero());
    EXPECT_FALSE(offered("zhenjiBtn"));
}

// ================================================================ Double rewards

TEST_F(Events, EachDoubledModeHasItsWays) {
    logInAgain("veteran");
    const struct {
        int event;
        ActivityChooseCCB_Type entry;
        int ways;
        const char* screen;
    } cases[] = {{151, HubEntry::DoubleCampaign, 2, "ChoosePveLayer"},
                 {351, HubEntry::DoubleArena, 2, "PvpLayer"},
                 {352, HubEntry::DoubleThieves, 1, "ActivityDaLayer"}};
    // The page has one row for each way that is doubled, and its button must lead to the screen of
    // that mode.
    for (const auto& each : cases) {
        SCOPED_TRACE(each.event);
        open(each.event);
        toLimitedHub();
        choose(each.entry);
        play::wait(0.5f);
        EXPECT_EQ(count("Activity_DoubleCCB"), each.ways);
        tap("goBtn");
        play::wait(1);
        EXPECT_TRUE(shown(each.screen));
    }
}

struct DoubledDays : OnServer {
    static bool isExperience(int kind) { return kind == DropKind::Experience || kind == DropKind::HeroExperience; }
    // Sums up what one win at the campaign brings, apart from experience. The same seed before
    // each win makes the drops alike, so two sums can be compared exactly, and the stamina is
    // refilled so that no win fails for lack of it.
    int64_t spoilsAt(int campaign) {
        order("seed 5");
        int64_t sum = 0;
        line("veteran").happen([&](server::Player& p, server::Answer& a) {
            p.value(RV_STAMINA) = 100;
            for (const FightBooties& booty : server::winGate(p, {campaign, 0}, 3, a))
                if (!isExperience(booty.kind)) sum += booty.count;
        });
        return sum;
    }
    // Seeded like the wins above, so that luck can't change the silver between two levies.
    int64_t levied() {
        order("seed 5");
        return line("veteran").ask<STRUCT_NS_ROLE_ZHENGSHOU>(STRUCT_NC_ROLE_ZHENGSHOU{}).silverGained;
    }
};

TEST_F(DoubledDays, GatesDungeonsAndLeviesPayTwice) {
    for (const auto& [event, campaign] : {std::pair{151, 2}, {352, 1010}}) {
        // This win is thrown away, since its extra reward would spoil the usual sum taken next.
        spoilsAt(campaign);    // the first time pays more
        const int64_t usual = spoilsAt(campaign);
        EXPECT_GT(usual, 0);
        order(format("event open %d", event));
        EXPECT_EQ(spoilsAt(campaign), 2 * usual) << event;
        order(format("event close %d", event));
        // Back to the usual sum, which shows that the event caused the doubling and not the number
        // of wins.
        EXPECT_EQ(spoilsAt(campaign), usual) << event;
    }
    const int64_t usual = levied();
    EXPECT_GT(usual, 0);
    // A full day passes, so that the second levy is the first of its day, like the one it is
    // compared with.
    wait(86400);    // the first one of a day
    order("event open 150");
    EXPECT_EQ(levied(), 2 * usual);
}

struct GoalLooks : Looks {
    GoalLooks() : Looks(false) {
        enter("veteran");
        becomeGreat(longName);
    }
};

TEST_F(GoalLooks, TrialsAndGifts) {
    // The four trials have ids in a row, starting with the one named above.
    for (int event = trial; event < trial + 4; ++event) {
        order(format("event open %d 7d", event));
        for (int gate = 0; gate < heroTrial::gateCount(event); ++gate) {
            SCOPED_TRACE(format("%d, gate %d", event, gate));
            // The gate before is told as the last one won, so the page opens with this one as the
            // next. For gate 0 that is -1, which stands for none.
            server().push(STRUCT_NS_ACTIVITY_HEROSHILIAN_PUSH_DATA{{{event, {.lastGate = gate - 1, .idleBoxTime = 1}}}});
            mainScene().enterHeroShiLian(event);
            look("HeroTrialLayer", 0.4f);
        }
        mainScene().enterHeroShiLianOnTime(event);
        look("HeroTrialIdle");
    }
    mainScene().enterStepHeroGiftUI();
    look("Activity_StepHeroGift");
    mainScene().enterActivityZhenJi();
    look("Activity_zhenji");
}

}    // namespace
