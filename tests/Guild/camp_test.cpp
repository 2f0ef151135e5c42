// The camp of the war for cities, and all that is done there between the battles.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/names/Page.h"
#include "protocol/MessageId.h"
#include "protocol/citywarcamp.h"
#include "server/citywar.h"
#include "tests/Guild/InGuild.h"

using play::shownText;

namespace {

// Puts the player into the camp of the war for cities and uses its buildings page by page. A
// comrade on a bare line sends what the pages wouldn't, such as negative counts, and so tests the
// limits that the server itself keeps. Orders move the war through its phases, and open pages have
// to follow without being opened again. Each test starts in the camp, because the constructor
// visits it after the guild page.
struct WarCamp : InGuild {
    explicit WarCamp(const char* account = "veteran") : InGuild(account) { visit(); }

    // The summary is asked for before the entry, and each gets a second to arrive. Also used to
    // come back after joining a guild again.
    static void visit() {
        mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST{}, {.wait = true});
        play::wait(1);
        mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_REQUEST{}, {.wait = true});
        play::wait(1);
    }
    static int coins() { return Role::self()->GetItemCountByItemId(citywar::siegeCoin); }
    void giveCoins(int count) { order(format("give %d %d", citywar::siegeCoin, count)); }
};

// Neither leader nor strategist.
struct WarCampOfAMember : WarCamp {
    // The base has already visited the camp once by now; join makes him a member and visits again.
    WarCampOfAMember() : WarCamp("comrade") { join(); }
    void join() {
        // The admission runs on the veteran's line, as it needs his guild. The id is copied,
        // because p is the veteran there and not the player.
        server().bareLine("veteran").happen([id = Role::self()->roleId](server::Player& p, server::Answer& a) {
            admit(*a.world.player(id), *guildOf(p), GuildPost::Member, a);
        });
        // The game has to hear of the admission before it asks for the camp.
        play::wait(0.5f);
        visit();
    }
};

}    // namespace

TEST_F(WarCamp, EnginesAreBuiltAndScrappedWithinTheirLimits) {
    look("Siegelord_Camp_MainPanel");
    const int wood = warStock(citywar::Wood);
    press("JunxieshiClick");
    look("Siegelord_Camp_Junxieshi");
    press("BuildBtn");
    look("Siegelord_Camp_JunxieshiBuild");
    // The count starts at 1, so one press makes it two engines.
    press("addBuyNumOne");
    press("queding");
    EXPECT_EQ(shownText("ZaoNum"), "2/9");
    EXPECT_LT(warStock(citywar::Wood), wood);
    const int left = warStock(citywar::Wood);
    press("RemoveBtn");
    // From 1 to 2, which is all there are, so the button goes dead. One step back scraps a single
    // engine and leaves 1 of 99.
    press("addBuyNumOne");    // both of them
    EXPECT_FALSE(enabled("addBuyNumOne"));
    press("decBuyNumOne");
    press("queding");
    EXPECT_EQ(shownText("LeijiNum"), "1/99");
    EXPECT_GT(warStock(citywar::Wood), left);

    server::BareLine& his = comrade();
    const auto build = [&](int engine, int count) {
        return his
            .ask<STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_RESPONSE>(
                STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_REQUEST{engine, count})
            .result;
    };
    for (const int count : {0, -1, 10, INT32_MAX}) EXPECT_NE(build(1, count), 0) << count;
    EXPECT_NE(build(9, 1), 0) << "there is no such engine";
    // The refused requests above used up nothing: all nine of the day still go through at once.
    EXPECT_EQ(build(1, 9), 0);
    EXPECT_NE(build(1, 1), 0) << "nine a day";
}

TEST_F(WarCamp, TheShopKeepsTheLimitsOfTheWeek) {
    giveCoins(1000);
    press("ShopClick");
    look("Siegelord_Bigmap_Exchange");
    server::BareLine& his = comrade();
    EXPECT_EQ(his.order(format("give %d 5000", citywar::siegeCoin)), "");
    const auto buy = [&](int row, int count) {
        return his.ask<STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_RESPONSE>(
            STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_REQUEST{row, count});
    };
    EXPECT_EQ(buy(3, 4).count, 4);
    // The reply counts the whole week and not this purchase: 4 + 6 = 10.
    EXPECT_EQ(buy(3, 6).count, 10) << "all of this week";
    // In turn: row 3 is sold out for him, 11 is over the limit, then come zero, a negative count,
    // an unknown row and a count whose price would overflow.
    for (const auto& [row, count] : {std::pair(3, 1), {4, 11}, {4, 0}, {4, -3}, {99, 1}, {1, INT32_MAX}})
        EXPECT_NE(buy(row, count).result, 0);

    const auto left = [] { return shownText("Siegelord_Bigmap_ExchangeCCB.yongshi", 3); };
    const std::string all = left();
    press("OpenButton", 3);
    press("queding");
    // Some wares open a page of what was gained, which would cover the shop.
    if (shown("BagGiftOpenInfo")) press("BagGiftOpenInfo.OK");
    EXPECT_NE(left(), all);
    EXPECT_EQ(his.order("skip 1w"), "");
    play::wait(1);
    // The new week reaches the player's open page although the order came over the comrade's line.
    EXPECT_EQ(left(), all) << "also on an open page";
    EXPECT_EQ(buy(3, 1).count, 1);
}

TEST_F(WarCamp, AFullBagBuysNothing) {
    constexpr int zhaoYun = 25001, places = 900;
    giveCoins(1000);
    // Fills the bag to exactly 900 places. It comes after the coins, which may take a place
    // themselves.
    order(format("give %d %d", zhaoYun, places - Role::self()->bag.getAllStackNum()));
    press("ShopClick");
    press("OpenButton");
    press("queding");
    EXPECT_TRUE(says("BAG_NEAR_FULL"));
    EXPECT_EQ(coins(), 1000);
}

TEST_F(WarCamp, MidnightBeginsANewDayOnOpenPages) {
    // Moves the clock by the phases of the war. The checks below hold only because a midnight lies
    // between the two.
    const auto passMidnight = [&] {
        order("phase citywar declare");
        order("phase citywar peace");
        play::wait(1);
    };
    const auto close = [] {
        mainScene().resetPopNode(1);
        play::wait(0.5f);
    };
    press("JunxieshiClick");
    press("BuildBtn");
    press("queding");
    EXPECT_EQ(shownText("ZaoNum"), "1/9");
    passMidnight();
    EXPECT_EQ(shownText("ZaoNum"), "0/9");
    close();

    // Three engines fulfil a task of the guild, so a reward waits for the player too, though he
    // built none of them.
    comrade().ask<STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_RESPONSE>(STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_REQUEST{1, 3});
    press("MissionClick");
    EXPECT_TRUE(war().cityFightTaskTip);
    passMidnight();
    EXPECT_FALSE(war().cityFightTaskTip) << "yesterday's reward is gone";
    close();

    press("RankClick");
    press("lingquBtn");
    EXPECT_FALSE(enabled("lingquBtn"));
    passMidnight();
    EXPECT_TRUE(enabled("lingquBtn"));
}

TEST_F(WarCamp, TheRankPaysOnceADay) {
    press("RankClick");
    look("Siegelord_Bigmap_Junxian");
    const int before = coins();
    press("lingquBtn");
    EXPECT_GT(coins(), before);
    EXPECT_FALSE(enabled("lingquBtn"));
    server::BareLine& his = comrade();
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_RESPONSE;
    EXPECT_EQ(his.ask<Reply>(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_REQUEST{}).result, 0);
    // The server refuses the second claim itself and doesn't rely on the button being dead.
    EXPECT_NE(his.ask<Reply>(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_REQUEST{}).result, 0);
}

TEST_F(WarCamp, MembersShareTheirTasks) {
    server::BareLine& his = comrade();
    his.ask<STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_RESPONSE>(STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_REQUEST{1, 3});
    press("MissionClick");
    look("Siegelord_Bigmap_JuntuanMission");
    press("InfoBtn", 6);
    // This was the only reward waiting, so the hint goes out with it.
    EXPECT_FALSE(war().cityFightTaskTip);
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TASK_AWARD_RESPONSE;
    const auto claim = [&](int task) { return his.ask<Reply>(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TASK_AWARD_REQUEST{task}).result; };
    EXPECT_EQ(claim(6), 0) << "each takes his own";
    // Task 6 succeeded just above; now it is refused like the others, as each member gets it once.
    for (const int task : {6, 1, 0, 99}) EXPECT_NE(claim(task), 0) << task;
}

TEST_F(WarCamp, AnOfficerChoosesTheGovernor) {
    press("MengjiangyingClick");
    look("Siegelord_Camp_Mengjianying");
    EXPECT_FALSE(shown("Siegelord_Camp_MengjiangyingCCB.RemoveBtn")) << "the roster is only to be read";
    mainScene().resetPopNode(1);

    server::BareLine& his = comrade();
    int city = 0, before = 0;
    // Runs to its end before the next line, so city and before are filled when they are used. The
    // guild must own a city, or at(0) throws.
    his.happen([&](server::Player& p, server::Answer& a) {
        city = citiesOf(*guildOf(p), a.world).at(0);
        before = warCities(a.world).at(city).governor;
    });
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_TAISHOU_RESPONSE;
    EXPECT_NE(his.ask<Reply>(STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_TAISHOU_REQUEST{city, his.roleId()}).result, 0)
        << "he is no officer";

    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{city},
                        {.wait = true, .id = MessageId::CityWarCity});
    play::wait(1);
    press("ChangeBtn");
    look("Siegelord_Camp_Mengjianying");
    // Chooses the second of the roster, since the first choice might be the governor he already
    // has.
    press("RemoveBtn", 2);
    his.happen([&](server::Player&, server::Answer& a) { EXPECT_NE(warCities(a.world).at(city).governor, before); });
    // The player's own game must learn that he has lost the post, not only the server.
    EXPECT_NE(war().cityFightRoleDetails.garrisonCityId, city) << "the veteran was it until now";
    EXPECT_TRUE(shown("Siegelord_Bigmap_CityInfo"));
    EXPECT_FALSE(shown("Siegelord_Camp_Mengjianying"));
}

TEST_F(WarCamp, TheOfficeShowsWhatAnotherOfficerDeclares) {
    constexpr int townOfNobody = 11, moreThanOthersHave = 20000;
    server::BareLine& his = comrade();
    // A plain member may not declare war, so the comrade is promoted first.
    his.happen([](server::Player& p, server::Answer& a) { toChange(*guildOf(p), a).members[p.id].post = GuildPost::Strategist; });
    press("JunjichuClick");
    EXPECT_TRUE(shown("Noxuanzhan"));
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_RESPONSE;
    // The office has been open since before the declaration and must turn from the one view to the
    // other by itself.
    EXPECT_EQ(his.ask<Reply>(STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_REQUEST{townOfNobody, moreThanOthersHave}).result, 0);
    play::wait(1);
    EXPECT_TRUE(shown("xuanzhanAllInfo"));
    order("phase citywar signup");
    play::wait(1);
    EXPECT_NE(shownText("renshuNum"), "0") << "the first have signed up";
}

TEST_F(WarCamp, TheOtherBuildingsOpen) {
    for (const auto& [button, page] : {std::pair("JuntuanziyuanClick", "Siegelord_Camp_JunxieshiProductInfo"),
                                       {"XianzhenyingClick", "Siegelord_FightStart_XianBingZhen"},
                                       {"RankListClick", "Siegelord_Bigmap_JuntuanList"},
                                       {"JunjichuClick", "Siegelord_Camp_Junjichu"}}) {
        press(button);
        look(page);
        mainScene().resetPopNode(1);
        play::wait(0.5f);
    }
}

TEST_F(WarCamp, TheBarCountsCoinsAtOnce) {
    const int before = coins();
    giveCoins(7);
    play::wait(0.5f);
    EXPECT_EQ(shownText("Siegelord_Common_TopInfo.CoinNum"), std::to_string(before + 7));
}

TEST_F(WarCampOfAMember, SeesInTheOfficeThatABattleIsNear) {
    order("phase citywar declared");
    order("siege 20 attack");
    order("phase citywar lineup");
    press("JunjichuClick");
    EXPECT_TRUE(shown("Siegelord_Camp_Junjichu.Start"));
    // He sees that the battle is near, but the button to change the lineup belongs to the
    // officers.
    EXPECT_FALSE(shown("Siegelord_Camp_Junjichu.ZhenrongChange"));
}

// However he has lost it: no way back leads to nothing.
TEST_F(WarCampOfAMember, ReturnsToTheCityOnceHeHasNoGuild) {
    // The last name in each row is the way back. A name before it opens a page first, while he
    // still has his guild.
    for (const std::vector<const char*>& way : {std::vector{"leave2Click"}, {"ShopClick", "Back"}, {"No2Click", "BackBtn"}}) {
        SCOPED_TRACE(way.back());
        if (way.size() > 1) press(way.front(), 1, 1);
        // He loses the guild with the page open, so the way back is pressed on a page that no
        // longer has a guild behind it.
        order("noguild");
        play::wait(0.5f);
        press(way.back(), 1, 1);
        EXPECT_EQ(mainScene().m_nLayerState, Page::City);
        // Back into the guild and the camp, where the next round has to begin.
        join();
    }
}
