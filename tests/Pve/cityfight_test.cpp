// The two city fights, from the line-up to the reward.
#include "tests/Pve/Besieging.h"

#include "Classes/GameMain/Pve/CityFight/NewPveFightScene.h"
#include "Classes/GameMain/Pve/CityFight/heroCells.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/Shell/AppDelegate.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/names/Page.h"
#include "base/Clock.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "server/BareLine.h"
#include "server/goods.h"
#include "tests/Hands.h"
#include "tests/Signs.h"

namespace {

using cityfight::Refusal;
using play::wait;
using Cities = Besieging;

// ================================================================ The line-up

TEST_F(Cities, ALineUpRefusesWhatItCannotHold) {
    // A CityRecord refers to the lists it was made from. That is why a const one can be assigned
    // to below, and why doing so changes the game's own line-up.
    const CityRecord record = recordToChange(newCities, 1);
    // What a hero costs depends on the bag, so an empty one keeps the sums below the same for any
    // player.
    const RoleItemsAttr nobodyOwned;
    constexpr int ofThird = 13, firstOfAll = 11, mages = 21, warlocks = 31;
    const auto heroGets = [&](const Ids& heroes, int id) {
        record.heroes = heroes;
        record.tactics.clear();
        return cityfight::placeForHero(newCities, nobodyOwned, record, id).refusal;
    };
    EXPECT_EQ(heroGets({}, archer), Refusal::None);
    EXPECT_EQ(heroGets({archer, 0}, archer), Refusal::There);
    EXPECT_EQ(heroGets({zuoCi, 25030, 25026, 25002}, archer), Refusal::None);    // 72 + 8
    // The four heroes cost 72 of 80. The archer's 8 fit exactly, while 25001 costs more than what
    // is left.
    EXPECT_EQ(heroGets({zuoCi, 25030, 25026, 25002}, 25001), Refusal::TooDear);
    // Round brackets make a list of eight mages; braces would make a list of the two numbers 8 and
    // 25011.
    EXPECT_EQ(heroGets(Ids(8, mage), archer), Refusal::Full);

    const auto tacticGets = [&](const Ids& tactics, int id) {
        record.tactics = tactics;
        return cityfight::placeForTactic(newCities, nobodyOwned, record, id);
    };
    record.heroes = {zuoCi, 25030, 25026};                           // 57
    // Two tactics fill the line-up. 13 may still come in because 11 gives way to it at index 1,
    // whereas 31 finds none to replace and is refused as Full.
    EXPECT_EQ(tacticGets({mages, firstOfAll}, ofThird).place, 1);    // instead of the lower one
    EXPECT_EQ(tacticGets({mages, firstOfAll}, warlocks).refusal, Refusal::Full);
    EXPECT_EQ(tacticGets({ofThird, 0}, ofThird).refusal, Refusal::There);
    // With heroes for 57 the same tactic found room; with 72 spent it no longer fits into the 80,
    // even though both places for tactics are free.
    record.heroes = {zuoCi, 25030, 25026, 25002};
    EXPECT_EQ(tacticGets({}, ofThird).refusal, Refusal::TooDear);
}

TEST_F(Cities, APlayerHiresDismissesAndBuysCost) {
    mainScene().OpenNewPveCityFight();
    wait(1);
    tap("miCity1");
    wait(0.5f);
    tap("tiaozhan");
    EXPECT_TRUE(play::reads(textOf("PVE_NEW_NO_HERO")));
    tap("buzhen");
    wait(0.5f);
    tap("shangzhen", 1);
    wait(0.3f);
    // at(0) throws if the tap has hired nobody, so the sums below can't be checked against an
    // empty line-up.
    const int hired = recordToChange(newCities, 1).heroes.at(0), cost = newCities.costOf(Role::self()->bag, hired);
    EXPECT_EQ(play::shownText("costnum"), format("%d/80", cost));
    const int silver = Role::self()->GetRoleValue(RV_SILVER);
    // The first round confirms the purchase and raises the limit from 80 to 100. The second tap
    // must open no question and take no silver, so exactly one price is missing afterwards.
    for (int i = 0; i < 2; ++i) {
        tap("addCostNum");
        wait(0.5f);
        if (i == 0) tap("miOK");
        wait(0.3f);
    }
    EXPECT_EQ(play::shownText("costnum"), format("%d/100", cost));
    EXPECT_EQ(Role::self()->GetRoleValue(RV_SILVER), silver - cityfight::moreCostPrice);
    EXPECT_FALSE(shown("PveNewCostTip"));
    tap("xiazhen");
    wait(0.3f);
    // The bought 20 stay although the last hero has gone.
    EXPECT_EQ(play::shownText("costnum"), "0/100");
    tap("zhanfaClick");
    wait(0.3f);
    EXPECT_EQ(play::shownText("upnum"), "10");
}

TEST_F(Cities, MoreCostIsSoldOnceInTheDailyFight) {
    mainScene().OpenFightPveBuZhen(1, 1);
    wait(0.5f);
    mainScene().OpenFightPveBuyCost(1);
    wait(0.5f);
    tap("miOK");
    wait(0.5f);
    // The call opens the question a second time, past any button, so here the refusal comes after
    // the confirmation.
    mainScene().OpenFightPveBuyCost(1);
    wait(0.5f);
    tap("miOK");
    EXPECT_TRUE(play::reads(textOf("PVE_NEW_COST_BUY_MAX_TIME")));
}

// Also not by a request that no button sends.
TEST_F(Cities, OnlyWhatIsOfferedCanBeHired) {
    mainScene().OpenNewPveBuZhen(1);
    bool& hidden = NewPveHeroTableData::getById(archer)->hidden;
    // The refused round has to come first: after the other one the archer would already stand in
    // the line-up, and a count of 0 could not be reached. It also leaves the shared table with the
    // hero offered.
    for (const bool offered : {false, true}) {
        hidden = !offered;
        askForHero(newCities, 1, CityMove::Up, 0, archer);
        wait(0.5f);
        EXPECT_EQ(std::ranges::count(recordToChange(newCities, 1).heroes, archer), offered);
    }
}

// ================================================================ The battle

NewPveFightScene& siege() { return dynamic_cast<NewPveFightScene&>(play::battle()); }

TEST_F(Cities, EveryTacticChangesTheBattle) {
    const Ids heroes{archer, mage, warlock, warrior};
    hire(newCities, 1, heroes);
    besiege(newCities, 1);
    std::map<int, int> plain;
    // Fight points without any tactic, as the measure for the rounds below.
    for (const int id : heroes) plain[id] = siege().fightPointOf(id);
    const int energy = panel().energy(), drum = Role::self()->getSkillaId(), frost = Role::self()->getSkillbId();
    constexpr int drills[] = {13, 23, 33, 43};
    for (size_t i = 0; i < heroes.size(); ++i) {
        // hire replaces the whole list, so each round has one drill, and the towers that already
        // stand must follow. The drill at index i strengthens the hero at index i by 1.3, cut to a
        // whole number: 105 points become 136, and the other three keep theirs.
        hire(newCities, 1, heroes, {drills[i]});
        for (size_t other = 0; other < heroes.size(); ++other)
            EXPECT_EQ(siege().fightPointOf(heroes[other]), int(float(plain[heroes[other]]) * (other == i ? 1.3f : 1)))
                << i << other;
    }
    hire(newCities, 1, heroes, {73, 83});
    EXPECT_EQ(Role::self()->getSkillaId(), 2031);
    EXPECT_EQ(Role::self()->getSkillbId(), 2032);
    // Without this the two equalities above could hold even if the tactics did nothing.
    EXPECT_TRUE(drum != 2031 && frost != 2032);
    hire(newCities, 1, heroes, {53, 63});
    // The additional energy shows once the battle begins anew, hence the replay. The 1000 added
    // afterwards must stop at 100.
    panel().replay();
    wait(2);
    EXPECT_EQ(panel().energy(), energy + 30);
    panel().AddEnergy(1000);
    EXPECT_EQ(panel().energy(), 100);
}

TEST_F(Cities, WeatherStrengthensItsHeroes) {
    hire(dailyCities, 1, {warlock, warrior});
    std::map<int, std::pair<int, int>> points;
    for (const int weather : {1, 4}) {
        // Set before the battle is opened. City and heroes stay the same in both rounds, so a
        // difference in points comes from the weather: 4 favours the warlock, 1 the warrior.
        role<RoleCityFight>().fightPve.cities[1].weather = weather;
        besiege(dailyCities, 1);
        points[weather] = {siege().fightPointOf(warlock), siege().fightPointOf(warrior)};
        battle().backGameBtnClickHandler();
        ASSERT_TRUE(isBackInTheCity());
    }
    EXPECT_GT(points[4].first, points[1].first);
    EXPECT_GT(points[1].second, points[4].second);
}

TEST_F(Cities, ARefusedStartCanBeTriedAgain) {
    hire(newCities, 1, {archer, mage});
    recordToChange(newCities, 1).heroes.push_back(warrior);    // of whom the server knows nothing
    besiege(newCities, 1);
    const int energy = Role::self()->GetRoleValue(newCities.energy);
    battle().startGameCallback();
    wait(0.5f);
    EXPECT_TRUE(play::reads(textOf("PVE_NEW_FIGHT_START_ERROR")));
    ASSERT_EQ(battle().state(), FightState::Placing);
    battle().removeTower(1);    // where he stands
    battle().startGameCallback();
    ASSERT_TRUE(reaches(FightState::Fighting, 8));
    // Started twice but paid once: the refused start has cost nothing.
    EXPECT_EQ(Role::self()->GetRoleValue(newCities.energy), energy - 1);
}

TEST_F(Cities, ARestartWithoutEnergySaysSo) {
    for (const CityMode& mode : {newCities, dailyCities}) {
        // One energy pays for the first start and leaves 0, so it is the start after the replay
        // that is refused.
        order(format("value %d 1", int(mode.energy)));
        hire(mode, 1, {archer});
        besiege(mode, 1);
        battle().startGameCallback();
        ASSERT_TRUE(reaches(FightState::Fighting, 8));
        panel().replay();
        wait(2);
        battle().startGameCallback();
        wait(0.5f);
        EXPECT_TRUE(play::reads(textOf(mode.daily ? "FIGHT_PVE_NO_JINGLI" : "PVE_NEW_NO_JINGLI")));
        battle().backGameBtnClickHandler();
        ASSERT_TRUE(isBackInTheCity());
    }
}

TEST_F(Cities, EachStartCostsEnergyUnlessTheLineLostItsAnswer) {
    const int energy = Role::self()->GetRoleValue(newCities.energy);
    const auto paid = [energy] { return energy - Role::self()->GetRoleValue(newCities.energy); };
    hire(newCities, 1, {archer});
    for (const int starts : {1, 2}) {
        besiege(newCities, 1);
        battle().startGameCallback();
        ASSERT_TRUE(reaches(FightState::Fighting, 8));
        EXPECT_EQ(paid(), starts);
        battle().backGameBtnClickHandler();
        ASSERT_TRUE(isBackInTheCity());
    }
    besiege(newCities, 1);
    // The next answer gets lost and the game falls back to placing. The two battles before have
    // cost 2; starting again must bring the sum to 3 and not to 4, so the lost start isn't charged
    // in addition.
    server().cut(1);
    battle().startGameCallback();
    ASSERT_TRUE(reaches(FightState::Placing, 10));
    battle().startGameCallback();
    ASSERT_TRUE(reaches(FightState::Fighting, 8));
    EXPECT_EQ(paid(), 3);
}

TEST(CityRules, CostThatWasBoughtGoesOnWithItsLineUp) {
    struct {
        int32_t stars, bestSeconds, costBuys;
        std::vector<int32_t> heroes, tactics;
    } won{.costBuys = 1, .heroes = {25002}}, next{}, dearer{.costBuys = 2};
    for (const CityMode& mode : {newCities, dailyCities}) {
        // What was bought goes from the second argument to the third, but doesn't lower a higher
        // number there: 0 becomes 1, while 2 stays 2. next is emptied after each round, or the
        // second mode would find the 1 of the first and prove nothing.
        cityfight::carryOn(mode, CityRecord(won), CityRecord(next));
        cityfight::carryOn(mode, CityRecord(won), CityRecord(dearer));
        EXPECT_EQ(std::pair(next.costBuys, dearer.costBuys), std::pair(1, 2));
        next = {};
    }
}

TEST_F(Cities, AVictoryCountsOnceAndItsLineUpGoesOn) {
    for (const CityMode& mode : {newCities, dailyCities}) {
        SCOPED_TRACE(mode.daily);
        hire(mode, 1, {25002, 25013, 25009, 25006}, {13});
        besiege(mode, 1);
        battle().startGameCallback();
        ASSERT_TRUE(reaches(FightState::Fighting, 8));
        stage::director().setTimeScale(Role::pveSpeedFactor4);
        ASSERT_TRUE(reaches(FightState::Ended, 100));
        // The cut falls between the end of the battle and its result. The window that offers to
        // connect again may or may not come, hence the condition before its tap; the result must
        // show in either case.
        server().cut(1);    // the reply is lost
        wait(2);
        if (shown("Reconnect.miOK")) tap("Reconnect.miOK");
        ASSERT_TRUE(reaches(FightState::ResultShown, 10));
        wait(1);
        EXPECT_TRUE(shown("PveNewCityWinLayer.bestrecord"));
        EXPECT_FALSE(shown("NodeHistoryMost"));
        EXPECT_GT(starsOf(mode, 1), 5);
        // The test hires nobody for city 2, so its line-up has come over with the victory.
        EXPECT_EQ(recordToChange(mode, 2).heroes, recordToChange(mode, 1).heroes);
        tap("menuCallbackOk");
        ASSERT_TRUE(isBackInTheCity());
        wait(1);
    }
}

TEST_F(Cities, NoPauseCountsForTheRanking) {
    hire(newCities, 1, {25002, 25013, 25009, 25006}, {13});
    besiege(newCities, 1);
    play::key("back");
    wait(60);    // before the fight it is no pause of it
    tap("CancelClick");
    battle().startGameCallback();
    ASSERT_TRUE(reaches(FightState::Fighting, 8));
    // Taken after the first pause, so those 60 seconds lie outside the difference and just the 200
    // must be subtracted: a result 260 seconds after this moment means 60 seconds of fighting. The
    // tolerance of 8 covers the time until the result shows.
    const int64_t begun = nowSeconds();
    play::key("back");
    wait(200);
    tap("CancelClick");
    stage::director().setTimeScale(Role::pveSpeedFactor4);
    ASSERT_TRUE(reaches(FightState::ResultShown, 100));
    const int64_t fought = nowSeconds() - begun - 200;
    const int told = recordToChange(newCities, 1).bestSeconds;
    EXPECT_NEAR(double(told), double(fought), 8);
    // The server must have kept the very number that the game shows, without any tolerance.
    server().happen(
        [&](server::Player& p, server::Answer&) { EXPECT_EQ(p.kept<server::NewCities>().state.gates[1].bestSeconds, told); });
}

// What a changed game tells is worth no rank.
TEST_F(Cities, ATimeThatIsTooShortForTheWavesIsMeasured) {
    constexpr int passed = 100, grain = 1;
    server::BareLine& other = server().bareLine("comrade");
    EXPECT_EQ(other.order("level 100"), "");
    // The start request below names the archer, and the server refuses heroes that it doesn't know
    // to be hired.
    other.happen([](server::Player& p, server::Answer&) { p.kept<server::NewCities>().state.gates[1].heroes = {archer}; });
    // Each pair is the time the game tells and the time that should count. After 100 seconds a
    // told 80 is taken as it is; 3, 0, -80 and 1000000 are replaced by the measured 100. The first
    // pair names its type, from which the bare braces get theirs.
    for (const auto& [told, counted] : {std::pair(80, 80), {3, passed}, {0, passed}, {-80, passed}, {1000000, passed}}) {
        // Every round needs its own start, because the server measures from there to the result.
        EXPECT_EQ(
            other.ask<STRUCT_NCS_ROLE_NEW_PVE_START_RESPONSE>(STRUCT_NCS_ROLE_NEW_PVE_START_REQUEST{1, {{1, {archer}}}}).result,
            0);
        passTime(passed);
        // The digest is made from the same gate and grain as the fields beside it; change one and
        // the other has to follow.
        const STRUCT_NCS_ROLE_NEW_PVE_RESULT_REQUEST won{
            .gateId = 1, .granaryLeft = grain, .digest = cityfight::digestOf(1, grain, {}), .seconds = told};
        EXPECT_NEAR(other.ask<STRUCT_NCS_ROLE_NEW_PVE_RESULT_RESPONSE>(won).seconds, counted, 1) << told;
    }
}

// What the server reads of a battle, in which one soldier can't be killed.
TEST_F(Cities, EachResultTellsHowTheBattleWent) {
    struct {
        int seconds = 0, grain = 0;
        STRUCT_NC_ROLE_SEC_ROUND_END_FLOW log;
    } heard;
    // Both modes send their own kind of request, but the two answers fill the same record, so one
    // set of checks serves both. It is captured by reference and has to outlive the battles.
    server().answer([&heard](const STRUCT_NCS_ROLE_NEW_PVE_RESULT_REQUEST& ask, server::Answer& a) {
        heard = {ask.seconds, ask.granaryLeft, ask.flow};
        a.reply(STRUCT_NCS_ROLE_NEW_PVE_RESULT_RESPONSE{ask.gateId});
    });
    server().answer([&heard](const STRUCT_NCS_ROLE_FIGHT_PVE_RESULT_REQUEST& ask, server::Answer& a) {
        heard = {ask.seconds, ask.granaryLeft, ask.flow};
        a.reply(STRUCT_NCS_ROLE_FIGHT_PVE_RESULT_RESPONSE{ask.city});
    });
    for (const CityMode& mode : {newCities, dailyCities}) {
        SCOPED_TRACE(mode.daily);
        hire(mode, 1, {archer, mage, warrior, warlock});
        besiege(mode, 1);
        battle().startGameCallback();
        ASSERT_TRUE(reaches(FightState::Fighting, 8));
        const int begun = int(nowSeconds());
        panel().AddEnergy(20);
        // drag takes a start and a way, not a target, so the button's middle is subtracted from
        // the slot's point.
        play::drag(panel().buttonOf(LordSkill::A).middle(), play::slotPoint(1) - panel().buttonOf(LordSkill::A).middle());
        // The back key asks its question while the menu has already stopped the battle. Two waits
        // of 2 seconds and the time of the taps give the 5000 ms, within 1000, that are checked
        // below.
        tap("PveMenuBtn");
        wait(2);
        play::key("back");
        wait(2);
        tap("CancelClick");
        tap("BackGame");
        Enemy* immortal = battle().release({.enemyId = soldier, .pathId = 1});
        // With this much health he outlives the whole battle and walks to the end of his road. So
        // at least one enemy escapes, grain is lost, and more than 90,000,000 of his health is
        // left when he does.
        immortal->attr.hp = immortal->attr.maxHp = 100'000'000;
        play::fightToTheEnd();
        ASSERT_TRUE(reaches(FightState::ResultShown, 5));

        const auto fight = readRow<FightFigures>(heard.log.figures);
        const auto enemies = readRow<EnemyFigures>(heard.log.enemyFigures);
        EXPECT_NEAR(double(heard.log.startTime), begun, 5);
        EXPECT_EQ(fight.seconds, heard.seconds);
        EXPECT_NEAR(fight.pausedMs, 5000, 1000) << "the question lay within the pause";
        // The moment differs from run to run, so just the length of the text is compared: 19
        // characters.
        EXPECT_EQ(heard.log.endTime.size(), std::string_view("2026-01-07 10:00:00").size());
        EXPECT_TRUE(heard.log.clientVersion == std::to_string(GameUtils::getClientVersion()) && heard.log.unit == "1000");

        EXPECT_TRUE(fight.escaped >= 1 && fight.escaped == enemies.ordinary.escaped + enemies.bosses.escaped);
        // Two ways to the same number: the full granary less all losses, and what the request
        // itself tells as left.
        EXPECT_EQ(fight.granaryFull - fight.losses.total, heard.grain);
        EXPECT_EQ(fight.granaryLeft, heard.grain);
        // Each enemy that came out was either killed or has escaped; a sum that falls short means
        // that one was lost from the count.
        EXPECT_EQ(enemies.released, enemies.ordinary.killed + enemies.bosses.killed + fight.escaped);
        EXPECT_GT(enemies.ordinary.escapedHealth, 90'000'000);
        EXPECT_GT(enemies.ordinary.distance, enemies.roadLength);

        EXPECT_TRUE(fight.casts[0] == 1 && fight.spentOnA == fight.costOfA && fight.workMsOfA > 0);
        // Energy has to balance: what he began with, plus what he gained, less the one cast of A,
        // is what is left.
        EXPECT_EQ(fight.energyAtStart + fight.energyGained - fight.spentOnA, fight.energyLeft);
        EXPECT_EQ(fight.towers[0], 4);
        EXPECT_LE(fight.damage0 + fight.damage1 + fight.damage2 + fight.damage3, enemies.ordinary.hits.total);    // fire burns on
        // One hero of each class was placed, so no row may be empty: every class must have a
        // cool-down above 0.
        for (const TowerFigures& heroes : {fight.class0, fight.class1, fight.class2, fight.class3}) {
            EXPECT_LE(heroes.weakestHit, heroes.hardestHit);
            EXPECT_LE(heroes.longestShot, heroes.widestRange);
            EXPECT_GT(heroes.longestCoolDownMs, 0);
        }
        tap("menuCallbackOk");
        ASSERT_TRUE(isBackInTheCity());
    }
}

// The device's clock has gone on for five minutes.
struct LongCall : Machine {
    // Takes the place of the global machine as soon as it is made and puts the former one back
    // when it goes, so it must not outlive that one. Just the clock is changed, by 300,000,000
    // microseconds; log lines are passed on.
    Machine* before = std::exchange(machine, this);
    ~LongCall() override { machine = before; }
    int64_t microseconds() override { return before->microseconds() + 300'000'000; }
    void log(Level level, const char* tag, std::string_view line) override { before->log(level, tag, line); }
};

TEST_F(Cities, TheTimeInTheBackgroundIsNoTimeOfTheBattle) {
    int told = 0;
    server().answer([&told](const STRUCT_NCS_ROLE_NEW_PVE_RESULT_REQUEST& ask, server::Answer& a) {
        told = ask.seconds;
        a.reply(STRUCT_NCS_ROLE_NEW_PVE_RESULT_RESPONSE{ask.gateId});
    });
    hire(newCities, 1, {archer});
    besiege(newCities, 1);
    battle().startGameCallback();
    ASSERT_TRUE(reaches(FightState::Fighting, 8));
    AppDelegate game;
    game.toBackground();
    // Made between the two calls, so that the five minutes pass while the game is in the
    // background. It lives to the end of the test, because the clock would jump back if it went
    // earlier.
    const LongCall call;
    game.toForeground();
    battle().gmWin();
    wait(1);
    // 0 would mean that no result has arrived, and 300 or more that the absence was counted.
    EXPECT_TRUE(told > 0 && told < 60) << told;
}

TEST_F(Cities, WhatTheServerDoesNotBelieveIsLost) {
    hire(newCities, 1, {archer});
    besiege(newCities, 1);
    battle().startGameCallback();
    ASSERT_TRUE(reaches(FightState::Fighting, 8));
    // Won right after the start. No time is skipped before it, as fightAndWin does in
    // Travelling.h, so too little has passed for the waves.
    battle().gmWin();
    wait(1);
    EXPECT_TRUE(shown("PveNewCityLoseLayer") && play::reads(textOf("PVE_ERROR_CODE_CHEAT")));
    EXPECT_EQ(starsOf(newCities, 1), 0);
}

TEST_F(Cities, ABattleOfLastSeasonIsLost) {
    hire(newCities, 1, {archer});
    besiege(newCities, 1);
    battle().startGameCallback();
    ASSERT_TRUE(reaches(FightState::Fighting, 8));
    // Eight days carry the battle past the end of its weekly season. They are also time enough for
    // the waves, so the refusal must name the season and not the short time.
    order("skip 8d");
    battle().gmWin();
    wait(1);
    EXPECT_TRUE(shown("PveNewCityLoseLayer") && play::reads(textOf("PVE_NEW_TIME_OFF")));
    EXPECT_FALSE(shown("PveNewCityLoseLayer.beaten")) << "he has won it";
}

// The last cities ask for a good choice.
TEST_F(Cities, TheLastOneFallsToTheRightLineUp) {
    order("seed 1");    // he wins narrowly
    standBefore(newCities, 10);
    hire(newCities, 10, {25002, 25013, 25009, 25006}, {13, 23});
    besiege(newCities, 10);
    EXPECT_GT(fight(), 0);
    tap("menuCallbackOk");
    ASSERT_TRUE(isBackInTheCity());
    // The same city, now with one hero of each class. Leaving out the tactics empties their list
    // too, so 13 and 23 don't help this time, and 0 stars mean defeat.
    hire(newCities, 10, {archer, mage, warlock, warrior});
    besiege(newCities, 10);
    EXPECT_EQ(fight(), 0);
}

// ================================================================ Around the battles

TEST_F(Cities, ASweepTakesWhatHasBeenWonBefore) {
    mainScene().OpenNewPveCityFight();
    wait(1);
    const int energy = Role::self()->GetRoleValue(newCities.energy);
    tap("menuSaoDang");
    wait(0.5f);
    // The number picks one of several buttons with the same name: 1 and 2 belong to cities 1 and
    // 2, as the stars below show. Each swept city costs one energy, 2 together.
    tap("PveNewCitySaoDangCCD.buttonClick", 1);
    tap("PveNewCitySaoDangCCD.buttonClick", 2);
    tap("sureBtn");
    wait(4);
    EXPECT_TRUE(shown("PveNewCitySaoDangResult"));
    EXPECT_TRUE(starsOf(newCities, 1) > 0 && starsOf(newCities, 2) > 0 && starsOf(newCities, 3) == 0);
    EXPECT_EQ(Role::self()->GetRoleValue(newCities.energy), energy - 2);
}

// The daily fight asks for more than its number, the new one for no less.
TEST_F(Cities, ReviewAndSweepAgreeAboutTheRecord) {
    // The number comes from the daily city's row but serves both modes, so the table below holds
    // as long as the new fight's first city asks for the same. If it is 5, the new fight is
    // content with 5 and the daily one wants 6.
    const int chapter = role<RoleCityFight>().fightPve.chapterId, needed = dailyCities.city(chapter, 1)->sweepStars;
    const struct {
        const CityMode& mode;
        int stars;
        bool enough;
    } records[] = {
        {newCities, needed - 1, false}, {newCities, needed, true}, {dailyCities, needed, false}, {dailyCities, needed + 1, true}};
    for (const auto& [mode, stars, enough] : records) {
        SCOPED_TRACE(format("%d %d", mode.daily, stars));
        // Both modes get the same stars in one step; each round then looks at the windows of its
        // own mode.
        role<RoleCityFight>().newPve.records[1].stars = role<RoleCityFight>().fightPve.cities[1].best[chapter] = stars;
        showCityReview(mode, 1);
        wait(0.5f);
        EXPECT_EQ(shown("SaoDangOk"), enough);
        tap("PveNewCityFightReview.menuCallbackClose");
        wait(0.5f);
        mode.daily ? mainScene().enterDailyPveSweep(nullptr) : mainScene().enterNewPveSweep();
        wait(0.5f);
        EXPECT_EQ(shown(mode.daily ? "B1.kesaodang" : "P1.kesaodang"), enough);
        tap("PveNewCitySaoDang.closeClick");
        wait(0.5f);
    }
}

TEST_F(Cities, ASweepLeavesOutWhatIsWonAlready) {
    order("conquer new 1 10");
    mainScene().OpenNewPveCityFight();
    wait(1);
    tap("menuSaoDang");
    wait(0.5f);
    // City 1 is won in this season, so it can't be chosen and the sweep is left with city 2.
    EXPECT_FALSE(enabled("PveNewCitySaoDangCCD.buttonClick", 1));
    tap("PveNewCitySaoDangCCD.buttonClick", 2);
    tap("sureBtn");
    wait(2);
    EXPECT_TRUE(shown("PveNewCitySaoDangResult"));
    EXPECT_GT(starsOf(newCities, 2), 0);
}

TEST_F(Cities, ARankingThatHasBecomeShorterShowsItsLastPage) {
    mainScene().enterPveNewRankList();
    wait(1);
    // The last page counts from 0, so 7 reads as 8 pages. INT32_MAX plus one doesn't fit into 32
    // bits, and the ranking must still work with the next answer.
    server().push(STRUCT_NS_ASK_NEW_PVE_RANKLIST{.lastPage = INT32_MAX, .players = {{.name = "Somebody"}}});    // a false count
    wait(0.3f);
    server().push(STRUCT_NS_ASK_NEW_PVE_RANKLIST{.lastPage = 7, .players = {{.name = "Somebody"}}});
    wait(0.3f);
    EXPECT_EQ(play::shownText("Page"), "1/8");
    // From the first page it goes round to the end, where the game still expects page 8. The
    // server has just 3, so the last of these shows, and with ten players to a page it begins with
    // rank 2 x 10 + 1 = 21.
    tap("PageUp");
    EXPECT_EQ(play::shownText("Page"), "3/3");
    EXPECT_EQ(play::shownText("lblRank"), "21");
}

TEST_F(Cities, AnOpenMapFollowsTheSeason) {
    order("conquer new 2 10");
    mainScene().OpenNewPveCityFight();
    wait(1);
    EXPECT_EQ(play::shownText("StarNum"), "20");
    order("skip 1w");
    EXPECT_TRUE(shown("NodeRecord"));
    mainScene().OpenFightPveCityFight();
    wait(1);
    const std::string first = play::shownText("lblCity");
    // The review is left open while another week passes. It must close by itself, because its city
    // belongs to the season that is over, and the map beneath must name a new one.
    showCityReview(dailyCities, 1);
    wait(0.5f);
    order("skip 1w");
    wait(0.5f);
    EXPECT_FALSE(shown("PveNewCityFightReview"));
    EXPECT_NE(play::shownText("lblCity"), first);
}

TEST_F(Cities, NoBattleBeginsInAnotherSeason) {
    hire(newCities, 1, {archer});
    besiege(newCities, 1);
    // The season changes when the towers stand but the fight hasn't begun. The refusal is read
    // without a wait, and the battle has to stay in placing.
    order("skip 1w");
    battle().startGameCallback();
    EXPECT_TRUE(play::reads(textOf("WALKMALL_CLOSED")));
    EXPECT_EQ(battle().state(), FightState::Placing);
}

TEST_F(Cities, AFullBagLeavesTheRewardWhereItIs) {
    constexpr int sword = 10001;
    order("conquer new 3 10");
    server().happen([](server::Player& p, server::Answer&) { server::addItems(p, server::newItem(sword), bagLimit); });
    mainScene().enterNewPveReward();
    wait(0.5f);
    for (const char* button : {"UseButton", "boxiconclick"}) {
        tap(button);
        EXPECT_TRUE(play::reads(textOf("BAG_NEAR_FULL"))) << button;
        // The message must be gone before the next button is tried, or its text would be taken for
        // the second refusal.
        wait(3);
    }
    EXPECT_FALSE(role<RoleCityFight>().newPve.gates[1].firstRewardTaken);
}

TEST_F(Cities, ACityThatIsTakenForGoodSaysSo) {
    // Even with 10 stars the review offers no sweep once the city is captured.
    role<RoleCityFight>().newPve.records[9] = {.stars = 10, .captured = true};
    mainScene().OpenNewPveRereiw(9);
    wait(0.5f);
    EXPECT_TRUE(shown("gongkeOk"));
    EXPECT_FALSE(shown("SaoDangOk"));
}

TEST_F(Cities, ALineWaitsUntilTheOneBeforeHasMadeRoom) {
    const Point background{320, 1000};
    const std::string second = "With fire, General. Let them follow you into the narrow pass.";
    mainScene().enterHeroChat(1, {});
    wait(0.3f);
    // Without the usual rest after a tap the 0.1 seconds can be measured and the second tap comes
    // early enough to be ignored. An ASSERT before the old value is put back could leave the test
    // with the rest still at 0.
    const float rest = std::exchange(play::rest, 0.f);
    play::tap(background);
    const double tapped = stage::director().now();
    EXPECT_TRUE(comes([&] { return play::reads(second); }, 1));
    EXPECT_NEAR(stage::director().now() - tapped, 0.1, 0.05);
    play::tap(background);    // too soon
    play::rest = rest;
    wait(0.5f);
    EXPECT_FALSE(play::reads("Running away? That part I leave to others!"));
    play::tap(background);
    EXPECT_TRUE(play::reads("Running away? That part I leave to others!"));
}

TEST_F(Cities, TheDailyPrizesNameTheirRanks) {
    mainScene().enterPveDailyReward();
    wait(0.5f);
    tap("RankRewardBtn");
    wait(0.5f);
    EXPECT_TRUE(play::reads("10") && play::reads("11-20"));
    EXPECT_FALSE(play::reads("4-10"));
}

TEST_F(Cities, ASeasonsEndPaysAndBeginsAnew) {
    order("conquer new 10 10");
    order("conquer daily 2 10");
    EXPECT_EQ(starsOf(newCities, 10), 10);
    order("skip 8d");
    wait(1);
    EXPECT_EQ(starsOf(newCities, 1) + starsOf(dailyCities, 1), 0);
    // The stars of the season are gone, while the records outlast it; the sweep goes by these.
    EXPECT_EQ(valueIn(role<RoleCityFight>().newPve.records, 10).stars, 10);    // may be swept from now on
    mainScene().enterRewardLayer(::Page::Mailbox);
    wait(1);
    EXPECT_TRUE(play::reads("The city fight"));
    mainScene().OpenNewPveCityFight();
    wait(1);
    tap("menuCallbackQice");
    wait(1);
    EXPECT_EQ(play::shownText("jienum"), "3");
    EXPECT_TRUE(play::reads(Role::self()->name));
}

TEST_F(Signs, OfTheCityFight) {
    using namespace signs;
    const auto runs = [] { role<RoleCityFight>().newPve.open = true; };
    // The sign needs two things, the open fight and the level. Each of the two last functions
    // takes one of them away.
    expect({{"PveNewBtn", 0, runs, {[] { role<RoleCityFight>().newPve.open = false; }, [] { level(49); }}}});
}

// ================================================================ Looks

struct CityLooks : Besieging {};

TEST_F(CityLooks, EverythingHasRoomForLongTexts) {
    // The long name and the conquered cities are there before the first window opens, so the
    // windows are filled with them from the start.
    becomeGreat(longName);
    order("conquer new 9 10");
    order("conquer daily 2 10");
    for (const CityMode& mode : {newCities, dailyCities}) {
        SCOPED_TRACE(mode.daily);
        hire(mode, 1, {maChao, zuoCi, 25030, 25002}, {13});
        mode.daily ? mainScene().OpenFightPveCityFight() : mainScene().OpenNewPveCityFight();
        wait(4);
        look(mode.daily ? "PveDailyFightLayer" : "PveNewFightLayer");
        tap("menuSaoDang");
        look("PveNewCitySaoDang");
        tap("PveNewCitySaoDang.closeClick");
        showCityReview(mode, 1);
        look("PveNewCityFightReview");
        tap("buzhen");
        look("PveNewPlayer");
        tap("zhanfaClick");
        // The same window once more, because the tap before has changed what it shows.
        look("PveNewPlayer");
        tap("menuCallbackBack");
        wait(0.5f);
        tap("PveNewCityFightReview.menuCallbackClose");
        wait(0.5f);
        // From here on the modes differ in the names of buttons and windows, even of the closing
        // ones, so each line chooses. Every window is closed before the next is opened, or the
        // next tap and look would meet two at once.
        tap(mode.daily ? "menuCallbackFamous" : "menuCallbackTop");
        look(mode.daily ? "PveDailyTopLayer" : "PveNewTopLayer");
        tap(mode.daily ? "PveDailyTopLayer.closeClick" : "PveNewTopLayer.closeClick");
        wait(0.5f);
        tap(mode.daily ? "menuCallbackRewardPreview" : "menuCallbackReward");
        look(mode.daily ? "PveDailyRewardLayer" : "PveNewRewardLayer");
        tap(mode.daily ? "PveDailyRewardLayer.closeHandler" : "PveNewRewardLayer.closeClick");
        wait(0.5f);
    }
}

}    // namespace
