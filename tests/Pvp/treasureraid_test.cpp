// The raids for treasures: maps, opponents, tokens, buffs, sweeps and what a win presents.
#include "protocol/treasureraid.h"
#include "Classes/Core/role/RoleRaid.h"
#include "Classes/public/Item.h"
#include "Classes/public/RaidRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "app/play/WayHome.h"
#include "protocol/strongesttreasure.h"
#include "server/BareLine.h"
#include "server/goods.h"
#include "tests/FightPVP/Duels.h"
#include "tests/Hands.h"
#include "tests/OnServer.h"

namespace {

// The kind that the booty entries below carry in their first field, before the count, the item's
// id and the uuid.
constexpr uint8_t item = 5;
constexpr int jadeSeal = 12001;

// Tests that press the game's own buttons share this fixture; those that only talk to the server
// use RaidsOnServer and need none of these settings.
class Raids : public Duels {
protected:
    Raids() {
        for (const char* seen : {"PvpCityChooseLayerIntrPic", "PvpCityFightLayerIntrPic"}) userDefaults().setBool(seen, true);
        userDefaults().setInt(Role::getIsSkipFight(), 1);
        // The opponents and buffs on offer are drawn at random, so a fixed seed makes each run of
        // a test meet the same ones.
        order("seed 1");
    }
    // Ends on the stages of the first map, where the city_x_y buttons are. A test that changes
    // what is won by an order calls this afterwards.
    static void enterMap() {
        mainScene().enterPvpCityChooseLayer();
        play::wait(1);
        press("miChangAn", 1, 1.5f);
    }
    static int tokens() { return Role::self()->GetItemCountByItemId(raid::token); }
    // A reference into the game's own copy, not the server's, so a test reads through it whatever
    // the last answer has brought.
    static const raid::State& state() { return role<RoleRaid>().treasureFightInfo; }
    // A stage must have been chosen before. The number of treasure panels depends on the booty, so
    // they are closed one by one until none is shown.
    void fightHere() {    // and see it through, whatever it has brought
        press("miStart", 1, 1);
        while (shown("BaoWuGet")) press("close_btn", 1, 1);
    }
};

using RaidsOnServer = OnServer;

// Builds a state of map 1 in which just these stages are won. The number beside a place is the
// index of the buff taken there: 0 and 2 both give buff 5, 1 gives buff 8, and -1 leaves the
// choice open.
raid::State won(std::vector<std::pair<raid::Place, int>> stages) {    // with the buffs chosen there
    raid::State state{.zhangId = 1};
    for (const auto& [place, buff] : stages)
        state.zhang.cities[raid::citiesOf(1)[size_t(place.city)]].stages[place.stage] = {
            .opponent = 0, .fought = true, .conquered = true, .buffChoice = buff, .buffOptions = {5, 8, 5}};
    return state;
}

}    // namespace

// ---- Rules

TEST_F(RaidsOnServer, TheMapFollowsFromWhatIsWon) {
    using P = raid::Place;
    // An open choice holds the focus back but not the road: after one win with -1 the focus stays
    // at city 0 while city 1 is open, and only a choice moves the focus on. Three waiting choices
    // count as a sweep. In the last row the fourth city is won, and open stays at 3 since there is
    // no fifth.
    const struct {
        std::vector<std::pair<P, int>> stages;
        int focus, open;
        size_t waiting;
        bool sweep;
    } cases[] = {{{}, 0, 0, 0, false},
                 {{{P{0, 0}, -1}}, 0, 1, 1, false},
                 {{{P{0, 0}, 1}}, 1, 1, 0, false},
                 {{{P{0, 0}, -1}, {P{1, 0}, -1}, {P{2, 0}, -1}}, 2, 3, 3, true},
                 {{{P{0, 0}, 0}, {P{1, 0}, 0}, {P{2, 0}, 0}, {P{3, 0}, -1}}, 3, 3, 1, false}};
    for (const auto& c : cases) {
        const raid::Front front = raid::frontOf(won(c.stages));
        // Comparing tuples shows all four values of a row at once when one of them is wrong.
        EXPECT_EQ(std::tuple(front.focus(), front.open, front.waiting.size(), front.isAfterSweep()),
                  std::tuple(c.focus, c.open, c.waiting, c.sweep))
            << c.stages.size();
    }
    const raid::State first = won({{P{0, 0}, 0}});
    // Winning a city's first stage opens its harder ones together, so {0, 2} doesn't wait for {0,
    // 1}, and it opens the first stage of the next city as well.
    EXPECT_TRUE(raid::isOpen(first, {0, 2}) && raid::isOpen(first, {1, 0}));
    // The last three places lie outside the map, with city 4, stage 3 and city -1. The rule has to
    // answer false for them instead of reaching past its tables.
    EXPECT_FALSE(raid::isOpen(first, {1, 1}) || raid::isOpen(first, {2, 0}) || raid::isOpen(first, {4, 0}) ||
                 raid::isOpen(first, {0, 3}) || raid::isOpen(first, {-1, 0}));
}

TEST_F(RaidsOnServer, BuffsAddUpAndEachWonStageCounts) {
    using P = raid::Place;
    const int attack = TreasureFightBuffTableData::getById(5)->value, hp = TreasureFightBuffTableData::getById(8)->value;
    // Choices 0 and 2 are both buff 5, so its value counts twice under key 4, and choice 1 puts
    // buff 8 under key 7. The stage with -1 adds no buff but is still won, so four stages at 10
    // each make 40.
    EXPECT_EQ(raid::buffsOn(won({{P{0, 0}, 0}, {P{0, 1}, 2}, {P{1, 0}, 1}, {P{0, 2}, -1}})),
              (std::map<int, int>{{4, 2 * attack}, {7, hp}, {raid::wonStages, 40}}));
    EXPECT_TRUE(raid::buffsOn(won({})).empty());
}

// ---- Our server

TEST_F(RaidsOnServer, BuffsStrengthenTheNextFight) {
    server::BareLine& p = line("veteran");
    // Draws an opponent before it starts the fight, because a start is refused while nobody stands
    // on the stage. The health is read from the first own hero in the fight that comes back.
    const auto hpBefore = [&] {
        const int city = raid::citiesOf(1)[1];
        (void)p.ask<STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_RESPONSE>(
            STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_REQUEST{1, city, 0, false});
        return p
            .ask<STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE>(STRUCT_NCS_ROLE_TREASURE_FIGHT_START_REQUEST{1, city, 0, false})
            .fight.ownHeroes.at(0)
            .maxHp;
    };
    EXPECT_EQ(p.order("raid 1 1 8"), "");
    const uint32_t strong = hpBefore();
    (void)p.ask<STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_RESPONSE>(STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_REQUEST{1});
    // After the reset the same city is won again with buff 5, which doesn't touch health. Both
    // measurements thus have one city won, and only the buff differs.
    EXPECT_EQ(p.order("raid 1 1 5"), "");
    // The table holds thousandths, so a value of 100 would mean a factor of 1.1. The tolerance
    // leaves room for health being a whole number.
    EXPECT_NEAR(double(strong) / hpBefore(), 1 + TreasureFightBuffTableData::getById(8)->value / 1000., 0.001);
}

TEST_F(RaidsOnServer, OnlyTheFirstFightOnAStageCostsAToken) {
    server::BareLine& p = line("comrade");    // the second map is too hard for him
    const int city = raid::citiesOf(2)[0];
    using Start = STRUCT_NCS_ROLE_TREASURE_FIGHT_START_REQUEST;
    using Fight = STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE;
    using Draw = STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_REQUEST;
    using Drawn = STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_RESPONSE;
    // Counts on the server's side, since there is no game here whose bag could be read.
    const auto tokens = [&] {
        int64_t held = 0;
        p.happen([&](server::Player& player, server::Answer&) { held = server::held(player, server::items(raid::token, 0)); });
        return held;
    };
    EXPECT_EQ(tokens(), raid::tokensADay);
    EXPECT_EQ(p.ask<Fight>(Start{2, city, 0, false}).result, 1);    // nobody stands there yet
    // No opponent has this number, so the comparison in the first round passes. After that
    // std::exchange hands back the previous opponent while storing the new one, and each draw is
    // compared with the one just before it.
    int opponent = -1;
    for (int i = 0; i < 4; ++i) {    // the first, and three for nothing
        const Drawn drawn = p.ask<Drawn>(Draw{2, city, 0, false});
        EXPECT_NE(drawn.opponent, std::exchange(opponent, drawn.opponent));
        EXPECT_EQ(drawn.refreshCount, i);
    }
    // The free draws are used up by now, and with this value at zero the fifth draw is refused.
    EXPECT_EQ(p.order("value 3 0"), "");
    EXPECT_EQ(p.ask<Drawn>(Draw{2, city, 0, false}).result, 1);
    // The count stays one below the daily number through all attempts: the first takes a token,
    // repeats after a defeat take none, and the start refused above took none either.
    for (int i = 0; i < 3; ++i) {
        const Fight fought = p.ask<Fight>(Start{2, city, 0, false});
        EXPECT_EQ(tokens(), raid::tokensADay - 1);
        if (fought.fight.isWin) break;
    }
    // In turn: a stage above and one below the range 0 to 2, a city 99, a map 9, and two cities
    // for which no opponent has been drawn.
    for (const Start& ask :
         {Start{2, city, 3, false}, Start{2, city, -1, false}, Start{2, 99, 0, false}, Start{9, city, 0, false},
          Start{2, raid::citiesOf(2)[1], 0, false}, Start{4, raid::citiesOf(4)[0], 0, false}})
        EXPECT_EQ(p.ask<Fight>(ask).result, 1);
}

TEST_F(RaidsOnServer, OnlyAMapOnWhichHeHasFoughtBeginsAnew) {
    server::BareLine& p = line("comrade");
    const int city = raid::citiesOf(1)[0];
    const auto draw = [&] {
        return p.ask<STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_RESPONSE>(
            STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_REQUEST{1, city, 0, false});
    };
    // Gives the map's count of refreshes after the request. An unchanged count means that nothing
    // was reset, and 0 that the map has begun anew.
    const auto reset = [&] {
        return p.ask<STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_RESPONSE>(STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_REQUEST{1})
            .info.zhang.refreshCount;
    };
    (void)draw();
    const int opponent = draw().opponent;
    // The first draw leaves the count at 0 and the second makes it 1. Without a fight the reset
    // must keep it, or free draws could be had without end.
    EXPECT_EQ(reset(), 1);
    EXPECT_NE(draw().opponent, opponent);    // the second free draw, and no first one
    EXPECT_EQ(reset(), 2);
    (void)p.ask<STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE>(STRUCT_NCS_ROLE_TREASURE_FIGHT_START_REQUEST{1, city, 0, false});
    // The result of the fight is not looked at, because having fought is enough for a reset, won
    // or lost.
    EXPECT_EQ(reset(), 0);
}

// ---- The game

TEST_F(Raids, ATooHighMapAndALockedStageSayWhatIsMissing) {
    // One short of the 50 that the message at the second map names.
    server().push(STRUCT_NS_ROLE_VALUE{0, 49});
    mainScene().enterPvpCityChooseLayer();
    play::wait(1);
    EXPECT_EQ(play::shownText("CZLNum"), "20/20");
    EXPECT_FALSE(shown("miMap3") || shown("closeBtn"));
    press("miZhongyuan");
    EXPECT_TRUE(play::reads(textOf("DUOBAO_KAIQI", 50, "The Central Plains")));
    play::wait(3);
    press("miChangAn", 1, 1);
    // The buttons count cities from 1 and stages from 0, so this is place {0, 1}, closed until {0,
    // 0} is won.
    press("city_1_1.miCity");
    EXPECT_TRUE(play::reads(textOf("DUOBAO_CHENG_OPEN", "Xianyang Gate")));
    play::wait(3);
    press("city_3_0.miCity");
    EXPECT_TRUE(play::reads(textOf("DUOBAO_CHENG_OPEN", "Bianhe Market")));
    play::wait(3);
    press("menuSaodang");
    EXPECT_TRUE(play::reads(textOf("DUOBAOSAODANG_NOTYET")));
}

TEST_F(Raids, AFightNeedsATokenAndRoomInTheBag) {
    // Takes the whole day's tokens, so that the first press on miStart leads to the offer to buy
    // one and not to a fight.
    server().happen([](server::Player& p, server::Answer& a) {
        EXPECT_TRUE(server::pay(p, {server::items(raid::token, raid::tokensADay)}, a));
    });
    enterMap();
    press("city_1_0.miCity");
    press("miStart");
    press("menuCallbackBuy", 1, 1);
    EXPECT_EQ(play::shownText("PvpCityFightChoose.CZLNum"), "1");
    order("give 10001 900");
    press("miStart");
    EXPECT_TRUE(play::reads(textOf("BAG_NEAR_FULL")));
    // The refusal for a full bag must come before the token is taken, so the one just bought is
    // still there.
    EXPECT_EQ(tokens(), 1);
}

TEST_F(Raids, AWinBringsABuffAndTheRoadRunsOn) {
    enterMap();
    press("city_1_0.miCity");
    press("miRefresh");
    // One of the three free draws is gone.
    EXPECT_EQ(play::shownText("lblFree"), "2");
    press("miStart", 1, 3);    // nothing can be skipped yet
    play::goHome();
    EXPECT_EQ(tokens(), 19);

    enterMap();    // the choice that he has left open is there again
    EXPECT_TRUE(shown("BuffChoice.BUFF1") && !shown("BuffChoice.BUFF2"));
    press("BuffChoice.menuCallbackBuff03");
    press("menuCallbacksure", 1, 5);
    // The buttons count from 01 and the stored choice from 0, so Buff03 is kept as 2.
    EXPECT_EQ(raid::stageAt(state(), {0, 0}).buffChoice, 2);
    // With the choice made nothing waits at the first city any more, and the mark for the next
    // fight moves on to the second.
    EXPECT_TRUE(shown("rote_1") && shown("city_2_0.fight") && !shown("city_1_0.fight"));
    press("moreClick");
    EXPECT_EQ(play::shownText("harm"), "10%");
    press("PvpCityFightBuff.OK");

    // Noted before the second choice, because changing a buff already taken costs ingots and asks
    // for a confirmation, while the first choice above needed neither.
    const int ingots = Role::self()->GetRoleValue(RV_YUANBAO);
    press("city_1_0.miCity");
    press("BuffChoice.menuCallbackBuff01");
    press("menuCallbacksure");
    press("OKButton");
    EXPECT_EQ(raid::stageAt(state(), {0, 0}).buffChoice, 0);
    EXPECT_EQ(Role::self()->GetRoleValue(RV_YUANBAO), ingots - raid::otherBuffPrice);
}

TEST_F(Raids, TheLastCityOffersAResetAndAllowsToSkip) {
    order("raid 1 3");
    enterMap();
    press("city_4_0.miCity");
    // This fight can't be skipped yet, so the test waits for the battle scene to run and later for
    // the main scene to return, which fightHere doesn't do.
    tap("miStart");
    ASSERT_TRUE(until([] { return PVPFightScene::running(); }));
    play::wait(2);
    skipToResult();
    tap("OkBtn");
    ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
    play::wait(1);
    look("PvpCityResert");
    press("resertBtn", 1, 3);
    // The reset clears the won stages but keeps the right to skip, which the rest of this test
    // relies on.
    EXPECT_EQ(raid::wonOn(state()), 0);
    EXPECT_TRUE(state().canSkip && shown("saodangTips"));

    press("city_1_0.miCity");
    fightHere();
    EXPECT_TRUE(shown("IndianaAttackResult.win"));
    press("OkButtonClick");
    EXPECT_TRUE(shown("nodeBuff"));

    order("raid 1 3");
    enterMap();
    press("city_4_0.miCity");
    fightHere();
    press("OkButtonClick");
    EXPECT_TRUE(shown("PvpCityResert"));
    EXPECT_FALSE(role<RoleRaid>().cityJustPassed) << "fireworks are for the return from its replay";
}

TEST_F(Raids, ASweepTakesThreeCitiesForThreeTokens) {
    // With all four cities won there is nothing left to sweep, so the first press is turned down
    // until the map is reset.
    order("raid 1 4");
    enterMap();
    press("menuSaodang");
    EXPECT_TRUE(play::reads(textOf("DUOBAOSAODANG_NOCITY")));
    play::wait(3);
    press("menuCallbackReset");
    play::wait(3);
    // Leaves 2 of 20 tokens, one too few for three cities. Buying a single one then makes exactly
    // 3, and the sweep brings them to 0.
    server().happen(
        [](server::Player& p, server::Answer& a) { EXPECT_TRUE(server::pay(p, {server::items(raid::token, 18)}, a)); });
    play::wait(0.1f);
    press("menuSaodang");
    press("OKButton", 1, 1);
    EXPECT_TRUE(shown("PvpCityNeedCZL"));
    press("menuCallbackBuy", 1, 1);
    EXPECT_EQ(tokens(), 3);
    press("menuSaodang");
    press("OKButton", 1, 5);
    EXPECT_EQ(tokens(), 0);
    EXPECT_EQ(play::shownText("Cityname", 3), "At Weiyang Palace");
    press("endClick");
    press("sure");
    EXPECT_TRUE(play::reads(textOf("DUOBAO_CHOOSE_BUFF")));
    press("item1.menuCallbackBuff03", 1, 0.1f);
    press("item2.menuCallbackBuff01", 1, 0.1f);
    press("item3.menuCallbackBuff02", 1, 0.1f);
    press("sure", 1, 1);
    EXPECT_FALSE(shown("BaowuSaodang"));
    // Pairs of city and choice, as pressed above: Buff03, Buff01 and Buff02 become 2, 0 and 1. The
    // three differ, so a mix-up between the rows would show.
    for (const auto& [city, buff] : {std::pair{0, 2}, {1, 0}, {2, 1}})
        EXPECT_EQ(raid::stageAt(state(), {city, 0}).buffChoice, buff);
}

TEST_F(Raids, EachRareTreasureIsPresentedBeforeTheResult) {
    const Item* treasure = Role::self()->bag.getItemByID(jadeSeal);
    ASSERT_TRUE(treasure);
    STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE reply{.zhangId = 1, .cityId = 1, .buffOptions = {1, 2, 3}};
    reply.fight.isWin = true;
    // The first seal carries the uuid of the one in the bag, the second a uuid that isn't there,
    // and the third entry is a plain item. So two panels come one after the other, and the plain
    // item shows up only in the result.
    reply.fight.booties = {{item, 1, jadeSeal, treasure->info.uuid}, {item, 1, jadeSeal, 12345}, {item, 3, 123}};
    enterMap();
    // Both flags are needed to go without the replay: the map must allow skipping and the player
    // must want it.
    role<RoleRaid>().treasureFightInfo.canSkip = true;
    role<RoleRaid>().treasureFightSkip = true;
    server().push(reply);
    play::wait(3);
    EXPECT_EQ(play::shownText("baowuname_txt"), "Jade Seal");
    EXPECT_TRUE(shown("skilllabel_node"));
    look("BaoWuGet");
    press("close_btn", 1, 1);
    EXPECT_FALSE(shown("baowuname_txt")) << "one that isn't in the bag";
    press("close_btn", 1, 1);
    EXPECT_EQ(play::shownText("dropnameThree"), "Red Sand x3");
    look("IndianaAttackResult");
}

// Who skips fights on another map watches them on this one.
TEST_F(Raids, ARareTreasureIsAlsoPresentedAfterAReplay) {
    using namespace duels;
    enterMap();
    // The player's wish alone doesn't skip the fight, so the pushed reply is replayed first and
    // the treasure has to wait for its end.
    role<RoleRaid>().treasureFightInfo.canSkip = false;
    role<RoleRaid>().treasureFightSkip = true;
    STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE reply{.zhangId = 1, .cityId = 1, .buffOptions = {1, 2, 3}};
    // A single deadly blow from the left keeps the replay short.
    reply.fight = fight({hero(zhaoYun)}, {hero(guanYu)}, {blow(ByLeft | Kills, 1000)});
    reply.fight.fightType = FightType::TreasureRaid;
    reply.fight.booties = {{item, 1, jadeSeal, Role::self()->bag.getItemByID(jadeSeal)->info.uuid}};
    server().push(reply);
    ASSERT_TRUE(until([] { return shown("PvpBattle"); }));
    skipToResult();
    EXPECT_TRUE(shown("BaoWuGet"));
}

TEST_F(Raids, ATreasureTappedAwayLeavesTheNextOneInOrder) {
    const int64_t uuid = Role::self()->bag.getItemByID(jadeSeal)->info.uuid;
    // The icon moves while the panel opens, so its position tells whether the movement is still
    // under way or has come to rest.
    const auto iconX = [] { return play::find("BaoWuGet.skillicon2").getPositionX(); };
    enterMap();
    mainScene().enterSkipBaoWuShow({item, 1, jadeSeal, uuid});
    play::wait(3);
    const float beside = iconX();
    mainScene().enterSkipBaoWuShow({item, 1, jadeSeal, uuid});
    play::wait(0.7f);
    EXPECT_NE(iconX(), beside);
    // This one arrives while the second is still moving. Its icon must come to rest exactly where
    // the first did, and not be shifted by the movement that was cut short.
    mainScene().enterSkipBaoWuShow({item, 1, jadeSeal, uuid});
    play::wait(3);
    EXPECT_EQ(iconX(), beside);
}

TEST_F(Raids, TheStrongestTreasureFillsItsOwnPopUpToo) {
    mainScene().enterPvpCityChooseLayer();
    play::wait(1);
    press("menuCallbackBestTreasure");
    EXPECT_TRUE(shown("closeBtn"));
    EXPECT_EQ(play::shownText("baowuName", 2), "Jade Seal+4");
    // The holder is now the player himself, so a press on the head gives a message instead.
    server().push(STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE{1, {.treasureId = jadeSeal, .roleId = Role::self()->roleId}});
    play::wait(0.1f);
    press("headClick", 2);
    EXPECT_TRUE(play::reads(textOf("DUOBAO_OWN_TREASURE")));
    // At level 1 the name stands without a plus and a number. The reply leaves juntuan out, and
    // the text must then be empty.
    server().push(STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE{1, {.treasureId = jadeSeal, .level = 1, .name = longName}});
    play::wait(0.1f);
    EXPECT_EQ(play::shownText("baowuName", 2), "Jade Seal");
    EXPECT_EQ(play::shownText("juntuan", 2), "");
}

TEST_F(Raids, LongTextsFit) {
    becomeGreat(longName);
    mainScene().enterPvpCityChooseLayer();
    look("PvpCityChooseLayer");
    // Each map is looked at with its own texts, since one that fits on the first map says nothing
    // about the others.
    for (int map = 1; map <= raid::maps; ++map) {
        mainScene().NCAskDuoBaoZhangData(map);
        look("PvpCityFightLayer");
        press("city_1_0.miCity");
        look("PvpCityFightChoose");
        mainScene().enterPvpCityDrop();
        look("PvpCityDrop");
    }
    // Three cities won on the last map give the sweep's panel and the list of buffs something to
    // show.
    order("raid 4 3");
    mainScene().NCAskDuoBaoZhangData(4);
    play::wait(1);
    mainScene().enterPvpCityFightChooseSD(4);
    look("BaowuSaodang");
    mainScene().enterPvpCityFightBuff();
    look("PvpCityFightBuff");
    mainScene().enterPvpCityResert();
    look("PvpCityResert");
    mainScene().enterPvpCityNeedCZL();
    look("PvpCityNeedCZL");
    mainScene().enterPvpCityHelp();
    look("PvpCityHelp");
}
