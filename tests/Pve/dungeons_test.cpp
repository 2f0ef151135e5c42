// The daily dungeons: their days, difficulties and challenges.
#include "tests/Hands.h"
#include "tests/OnServer.h"
#include "tests/Pve/Travelling.h"

#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/DungeonRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/dungeon.h"

namespace {

// Tests the daily dungeons from two sides. DungeonServer sends requests over the veteran's line
// and reads the replies, which settles the rules for days, sweeps, purchases and booty. Dungeons,
// further down, plays the same rules through the client's screens, from the list to the battle and
// back. Both move the clock, because the weekday decides what is open, and several tests place
// midnight between two steps of one action.
struct DungeonServer : OnServer {
    STRUCT_NCS_ACTIVITY_GET_DA_INFO open() {
        return line("veteran").ask<STRUCT_NCS_ACTIVITY_GET_DA_INFO>(STRUCT_NCS_ACTIVITY_GET_DA_INFO{});
    }
    // Zero means that the sweep was granted; any other result is a refusal.
    int sweeps(int campaign) {
        return line("veteran")
            .ask<STRUCT_NCS_ACTIVITY_PVE_RESULT_RESPONSE>(
                STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST{.campaignId = uint16_t(campaign), .sweep = true})
            .result;
    }
    // Returns how many challenges have been bought that day, not whether this purchase succeeded:
    // a refused one still reports the old count.
    int buys(int dungeon) {
        return line("veteran").ask<STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY_RTN>(STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY{dungeon}).bought;
    }
};

TEST_F(DungeonServer, TheWeekdayOpensThem) {
    std::string days;
    // The clock moves on after each reading, so the seven rounds cover a week and end on a
    // Wednesday again.
    for (int day = 0; day < 7; ++day, wait(86400)) {    // from Wednesday on
        const auto today = open();
        days += today.expOpen ? "e" : "-";
        days += today.coinOpen ? "c " : "- ";
    }
    // Read from Wednesday: e and c take turns, Saturday has c, Sunday both, and Monday begins with
    // e.
    EXPECT_EQ(days, "e- -c e- -c ec e- -c ");
    EXPECT_FALSE(open().diamondOpen);
    order("event open 350");
    EXPECT_TRUE(open().diamondOpen);
}

TEST_F(DungeonServer, WhoIsThereAtMidnightHearsOfTheOneThatAnEventOpens) {
    order("calendar");
    // Puts him on the line before midnight; the message below is then one he received without
    // asking.
    line("veteran");
    wait(3 * 86400);    // to Saturday
    EXPECT_TRUE(line("veteran").last<STRUCT_NCS_ACTIVITY_GET_DA_INFO>().diamondOpen);
}

TEST_F(DungeonServer, ASweepNeedsThreeStarsAndAChallenge) {
    EXPECT_NE(sweeps(1001), 0);
    EXPECT_EQ(line("veteran").order("master 1001"), "");
    EXPECT_EQ(sweeps(1001), 0);
    EXPECT_EQ(sweeps(1001), 0);
    EXPECT_NE(sweeps(1001), 0);    // two a day
    EXPECT_EQ(buys(EventType::ExpDungeon), 1);
    EXPECT_EQ(sweeps(1001), 0);
    EXPECT_NE(sweeps(1001), 0);
    // One was bought above, so only two of these five count: the day's limit is three.
    for (int i = 0; i < 5; ++i) buys(EventType::ExpDungeon);
    EXPECT_EQ(buys(EventType::ExpDungeon), 3);
    EXPECT_NE(sweeps(1011), 0);    // closed on Wednesdays
    // Thursday opens this dungeon, which needs three stars of its own.
    wait(86400);
    EXPECT_EQ(line("veteran").order("master 1011"), "");
    EXPECT_EQ(sweeps(1011), 0);
}

// The victory screen marks the second thing as the card's.
TEST_F(DungeonServer, AMonthCardAddsOneToEveryFive) {
    constexpr int campaign = 1001;
    const auto goods = [&] {
        const auto won = line("veteran").ask<STRUCT_NCS_ACTIVITY_PVE_RESULT_RESPONSE>(
            STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST{.campaignId = campaign, .sweep = true});
        std::string all;
        // Counts stay in the order of the booty, and other kinds are left out, so the string shows
        // where an extra share stands.
        for (const FightBooties& booty : won.booties)
            if (booty.kind == DropKind::Item || booty.kind == DropKind::Silver) all += format("%d ", booty.count);
        return all;
    };
    EXPECT_EQ(line("veteran").order(format("master %d", campaign)), "");
    EXPECT_EQ(goods(), "160 1000 ");
    EXPECT_EQ(line("veteran").order("pay 1"), "");
    // A fifth is added right behind its source: 160 / 5 = 32 and 1000 / 5 = 200.
    EXPECT_EQ(goods(), "160 32 1000 200 ");

    // A fifth of fewer than five is nothing in whole numbers, so the first drop of each difficulty
    // must be at least five for the card to add to it.
    for (const Dungeon& dungeon : dungeons())
        for (const DaQianddaoFight& difficulty : difficultiesOf(dungeon))
            EXPECT_GE(drops(PveCampaignTableData::getById(difficulty.gate)->gates.at(0).dropId).at(0).count, 5)
                << difficulty.gate;
}

struct Dungeons : Travelling {
    static void toList() {
        mainScene().enterActivityDaLayer();
        play::wait(1);
    }
    // Expects a dungeon to be chosen already. The clock is moved after the battle has begun and
    // before it is won, so a long enough time puts midnight inside the battle.
    void winLasting(const char* time) {
        tap("TakeButton");
        play::awaitBattle();
        // The report does not stand there every time, and it is closed only when it does.
        if (shown("closezhanbao")) tap("closezhanbao");
        tap("buzhenBtn");
        tap("BtnStart");
        order(format("skip %s", time));
        play::battle().gmWin();
        play::wait(3);
        tap("OkBtn");
        comeBack();
    }
};

TEST_F(Dungeons, ThreeStarsOpenTheNextDifficulty) {
    toList();
    tap("DaQiangdaoBtn");
    play::wait(0.3f);
    EXPECT_EQ(play::shownText("EntrustHardLv"), "Normal");    // he has mastered the first
    tap("HardLevelChangeBtnClick");
    tap("hardLv3Click");
    // The third difficulty is still locked, because the second, campaign 1001, lacks its three
    // stars.
    EXPECT_TRUE(shown("kaiqidengji"));

    order("master 1001");
    tap("HardLevelChangeBtnClick");
    tap("hardLv3Click");
    EXPECT_FALSE(shown("kaiqidengji"));
}

TEST_F(Dungeons, AVictoryIsPaidAndLeadsBack) {
    toList();
    tap("DaQiangdaoBtn");
    play::wait(0.3f);
    const int64_t stamina = value(RV_STAMINA);
    winLasting("5m");
    EXPECT_TRUE(shown("ActivityDaLayer"));
    EXPECT_EQ(value(RV_STAMINA), stamina - 6);
    // Two challenges a day, less the one just won.
    EXPECT_EQ(dungeonChallengesLeft(EventType::ExpDungeon), 1);
    EXPECT_EQ(valueIn(role<RoleDailyDungeon>().dailyEventLevels, 1001), 3);
}

TEST_F(Dungeons, AFirstRewardIsPromisedOnlyUntilTheFirstVictory) {
    constexpr int tenBooks = 740114;
    struct Promise {
        // A reference into the static table, which outlives this test. The usual value is copied
        // from it on construction, before the test writes its own, and put back at the end.
        int& drop;
        const int usual = drop;
        ~Promise() { drop = usual; }    // also when a tap fails
    } const first{PveCampaignTableData::getById(1001)->gates.front().firstDrop};
    first.drop = tenBooks;
    toList();
    tap("DaQiangdaoBtn");
    play::wait(0.3f);
    EXPECT_EQ(play::shownText("lblDropNum"), "10");
    winLasting("5m");
    toList();
    tap("DaQiangdaoBtn");
    play::wait(0.3f);
    // The victory has opened the third difficulty, so the second must be chosen again to compare
    // the same gate.
    tap("HardLevelChangeBtnClick");
    tap("hardLv2Click");
    EXPECT_NE(play::shownText("lblDropNum"), "10");
}

TEST_F(Dungeons, AVictoryAfterMidnightCountsThoughTheDungeonHasClosed) {
    toList();
    tap("DaQiangdaoBtn");
    play::wait(0.3f);
    // Begun on Wednesday and won on Thursday, when this dungeon is closed: the stars are kept all
    // the same.
    winLasting("15h");
    EXPECT_EQ(valueIn(role<RoleDailyDungeon>().dailyEventLevels, 1001), 3);
    EXPECT_FALSE(role<RoleDailyDungeon>().dailyEventInfo.expOpen);
}

TEST_F(Dungeons, NoBattleBeginsOnceMidnightHasClosedIt) {
    toList();
    tap("DaQiangdaoBtn");
    play::wait(0.3f);
    tap("TakeButton");
    play::awaitBattle();
    if (shown("closezhanbao")) tap("closezhanbao");
    tap("buzhenBtn");
    // Midnight falls between placing and starting. The start is refused and the battle stays in
    // its placing state.
    order("skip 15h");
    play::wait(0.5f);
    tap("BtnStart");
    EXPECT_TRUE(says("DUNGEON_CLOSED"));
    EXPECT_EQ(play::battle().state(), FightState::Placing);
}

TEST_F(Dungeons, NoChallengeIsSoldOnceMidnightHasClosedIt) {
    const int ingots = value(RV_YUANBAO);
    toList();
    press("add2Btn");
    // The purchase is already on the screen when the day changes, so the refusal has to come at
    // the confirmation, and no ingots may be lost.
    order("skip 15h");
    press("OKButton");
    EXPECT_TRUE(says("DUNGEON_CLOSED"));
    EXPECT_EQ(value(RV_YUANBAO), ingots);
}

TEST_F(Dungeons, AChallengeThatMidnightOvertakesIsBought) {
    order("skip 4d");    // to Sunday: on Monday the same one is open
    toList();
    for (int i = 0; i < 3; ++i) {
        // The first two purchases go through at once. The third request is held back, so it is
        // made on Sunday and reaches the server on Monday.
        if (i == 2) server().hold(STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY::message_id_);
        press("add2Btn");
        press("OKButton", 1, 2);
    }
    order("skip 14h");
    play::wait(1);
    server().release();
    play::wait(0.5f);
    EXPECT_TRUE(says("HEROSTORY_BUYCHALLENGE"));
}

TEST_F(Dungeons, AFullBagOrAWearyLordStaysOutside) {
    constexpr int sword = 10001;
    toList();
    tap("DaQiangdaoBtn");
    play::wait(0.3f);
    // Fills exactly the places that are left, up to bagLimit.
    order(format("give %d %d", sword, bagLimit - Role::self()->bag.getAllStackNum()));
    for (const char* button : {"TakeButton", "WipeButton"}) {
        tap(button);
        EXPECT_TRUE(play::reads(textOf("BAG_NEAR_FULL"))) << button;
        // Gives the first message time to go, so that the second button has to bring its own.
        play::wait(3);
    }
    EXPECT_FALSE(mainScene().bFighting);

    server().happen([](server::Player& p, server::Answer&) {
        // The ids are gathered first, since removing items while walking over them could upset the
        // loop.
        std::vector<int64_t> swords;
        for (const auto& [uuid, item] : p.items())
            if (item.itemId == sword) swords.push_back(uuid);
        for (const int64_t uuid : swords) p.remove(uuid);
    });
    // One less than the six that this challenge costs.
    setValue(RV_STAMINA, 5);
    toList();    // he is led back there with each change
    tap("DaQiangdaoBtn");
    play::wait(0.3f);
    press("TakeButton");
    EXPECT_TRUE(shown("PveGateNeedHpTips"));
    EXPECT_FALSE(mainScene().bFighting);
}

TEST_F(Dungeons, AChallengeIsBoughtForTheRightOne) {
    toList();
    press("add2Btn");
    press("OKButton");
    EXPECT_EQ(play::shownText("leftNumA"), "3/3");
    // The other dungeon keeps its two, so the purchase went to the first alone.
    EXPECT_EQ(dungeonChallengesLeft(EventType::CoinDungeon), 2);

    press("add2Btn");
    // Read while the second purchase is still open, since the price rises with each one and the
    // label must match what is then taken.
    const int ingots = value(RV_YUANBAO), price = number("lblBuyHeroStoryCost");    // higher than the first
    press("OKButton");
    EXPECT_EQ(value(RV_YUANBAO), ingots - price);
}

}    // namespace
