// The beasts of a guild: offerings with their boxes, and beasts that are summoned and fought.
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/names/Building.h"
#include "protocol/guildfight.h"
#include "protocol/guildmall.h"
#include "server/mail.h"
#include "tests/Guild/InGuild.h"

using play::shownText;

namespace {

// Tests the beasts of a guild from two sides: the veteran plays on the screen, while a comrade on
// a bare line sends requests straight to the same server. What one of them does is then checked in
// what the other sees or is answered. Time moves by orders to the server or, with the phone
// asleep, by passTime. Beasts have to be summoned before their uuid can be asked for.
struct Beasts : InGuild {
    Beasts() : InGuild("veteran") {}

    // Needs a summoned beast: at(0) throws on an empty list.
    static int64_t uuidOfFirst(server::BareLine& his) {
        return his.ask<STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_RESPONSE>(STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_REQUEST{})
            .beasts.at(0)
            .beastUuid;
    }
    static int fight(server::BareLine& his, int64_t uuid) {
        return his.ask<STRUCT_NCS_FAMILY_SS_FIGHT_TIAOZHAN_RESPONSE>(STRUCT_NCS_FAMILY_SS_FIGHT_TIAOZHAN_REQUEST{uuid}).result;
    }
};

// These are the server's result codes 0, 1 and 2, so their order must stay.
enum { Gone, Resting, Fought };

}    // namespace

TEST_F(Beasts, OfferingsBringPrestigeAndOpenBoxes) {
    press("gongfengBtn");
    look("AssociationBeastMainLayer");
    // Both are read before the first offering, because the checks below compare with them and
    // don't rest on what the sample player owns.
    const int prestige = number("AssociationBeastMainLayer.expNum"), ingots = value(RV_YUANBAO);
    press("silverBtn");
    EXPECT_GE(number("AssociationBeastMainLayer.expNum"), prestige + 10);
    EXPECT_EQ(shownText("sliverTimes"), "4");
    EXPECT_FALSE(shown("mianfeigongfengTips"));
    press("silverBtn");
    EXPECT_TRUE(says("FAMILY_TIMES_ERR")) << "ten minutes lie between two free ones";
    passTime(300);    // the phone sleeps, and draws no frame
    press("chaofengBeastBtn");
    // 300 of the 600 seconds are over and the presses took a little more, so the clock stands just
    // under five minutes, at 04 and some seconds.
    EXPECT_EQ(shownText("lastTime").substr(0, 3), "04:");
    passTime(300);
    play::wait(0.2f);
    EXPECT_TRUE(shown("mianfeigongfengTips"));
    press("chiyanBeastBtn");
    press("goldBtn");
    EXPECT_EQ(value(RV_YUANBAO), ingots - 20);
    press("LV1Btn");
    play::wait(2);
    press("closecallback");
    // The first press took what the box held; the second opens only the list of its contents.
    press("LV1Btn");
    EXPECT_TRUE(shown("AssociationBeastRewardCheck")) << "it is empty, and tells what it held";
    press("AssociationBeastRewardCheck.close");
    press("chaofengBeastBtn");
    EXPECT_EQ(shownText("goldTimes"), "9") << "all beasts share them";
    press("beastDetailButton");
    look("AssociationBeastDetail");
    press("closeHandler");
    pressAll({"worshipBtn", "goldprayBtn"});
    EXPECT_EQ(shownText("AssociationBeastPray.costGold"), "8/10");
    // Claims the largest int as already used. What is left must stop at 0 and not wrap round when
    // one more is added.
    server().push(STRUCT_NS_FAMILY_SS_ASK_FEED{.type = 1, .goldUsed = INT_MAX});
    press("goldprayBtn");
    EXPECT_EQ(shownText("AssociationBeastPray.costGold"), "0/10") << "no count from the server overflows";

    order("skip 14h");
    // Two labels joined: "5" silver offerings and "0/120" in the box give "50/120". The new day
    // has reset both.
    EXPECT_EQ(shownText("sliverTimes") + shownText("boxExpNum"), "50/120");
}

TEST_F(Beasts, OneWithAllItsStarsTakesNoIngots) {
    press("gongfengBtn");
    const int prestige = number("AssociationBeastMainLayer.expNum"), ingots = value(RV_YUANBAO);
    std::map<int, int> needs;
    for (const auto [id, star] : SSStarTableData::dataMap) {
        needs[id] = star->exp;
        // Lowers each need to the prestige the beast already has, and raises none: with a prestige
        // of 50, a need of 200 becomes 50 and one of 30 stays. The rows are pointers, so this
        // changes the table itself.
        star->exp = std::min(star->exp, prestige);
    }
    press("goldBtn");
    EXPECT_TRUE(says("FAMILY_BEAST_HAS_ALL_STARS"));
    EXPECT_EQ(value(RV_YUANBAO), ingots);
    // Stars belong to the single beast, so another one still takes its 20 ingots.
    pressAll({"chaofengBeastBtn", "goldBtn"});
    EXPECT_EQ(value(RV_YUANBAO), ingots - 20);
    // The tables are loaded once for the whole program. Without this, later tests would meet the
    // lowered needs, so nothing above may leave the test early.
    for (const auto [id, star] : SSStarTableData::dataMap) star->exp = needs[id];
}

TEST_F(Beasts, TheirScrollsAreSoldOnceTheyCome) {
    constexpr int days = 12;
    // Goes through twelve days of the mall and counts the offers that are a scroll, or a piece of
    // one, for any summoning.
    const auto scrollsOffered = [&] {
        int scrolls = 0;
        for (int day = 0; day < days; ++day) {
            order("skip 1d");
            const auto mall = comrade().ask<STRUCT_NS_FAMILY_ASK_MALL_DATA>(STRUCT_NC_FAMILY_ASK_MALL_DATA{}).mall;
            EXPECT_EQ(mall.items.size(), 6u);
            for (const CSFamilyerMallItem& offer : mall.items) {
                const int item = FamilyMallItemTableData::getById(offer.mallItemId)->itemId;
                scrolls += firstWhere<SSZhaohuanxiaohaoTableData>(
                               [=](const auto& call) { return call.scrollItem == item || call.pieceItem == item; }) != nullptr;
            }
        }
        return scrolls;
    };
    EXPECT_GT(scrollsOffered(), 0);
    server().happen([](server::Player& p, server::Answer& a) {
        // Raises the experience from 0 in steps of 100 and stops as soon as the mall opens, which
        // gives a guild with a mall but no beasts yet.
        server::Guild& guild = server::toChange(*server::guildOf(p), a);
        guild.exp = 0;
        while (!guild.hasOpened(Building::GuildMall)) guild.exp += 100;
    });
    EXPECT_EQ(scrollsOffered(), 0);
}

TEST_F(Beasts, ABeastIsSummonedOnceAndFoughtByAll) {
    press("shengshoutiaozhanBtn");
    press("miEnter");
    look("AssociationBeastCallLayer");
    pressAll({"Callbutton", "OKButton"});
    EXPECT_FALSE(shown("AssociationBeastCallLayer"));
    look("AssociationBeastChallengeLayer");
    EXPECT_EQ(shownText("lblProgress"), "100.00%");

    server::BareLine& his = comrade();
    const int64_t dragon = uuidOfFirst(his);
    // Type 0 is the beast that already stands there, so a second summoning is refused; type 1
    // fails for want of a scroll.
    STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_REQUEST again{0, 0};
    EXPECT_EQ(his.ask<STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_RESPONSE>(again).result, 0);
    again.type = 1;
    EXPECT_EQ(his.ask<STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_RESPONSE>(again).result, 1) << "he has no scroll";
    EXPECT_EQ(fight(his, dragon), Fought);
    EXPECT_EQ(fight(his, dragon), Resting);
    // Neither uuid belongs to a beast, and the answer is the same as for one that has left.
    EXPECT_EQ(fight(his, dragon + 4), Gone);
    EXPECT_EQ(fight(his, 7), Gone);

    press("Challengebtn");
    play::wait(3);
    EXPECT_TRUE(shown("PvpBattle"));
    press("nowOverBtn");
    play::wait(3);
    EXPECT_TRUE(shown("AssociationBattleEndLayer.booty"));
    press("OkBtn");
    play::wait(1);
    // stof stops at the percent sign. The blows of both players count towards this.
    EXPECT_LT(std::stof(shownText("lblProgress")), 95);
    EXPECT_TRUE(shown("lengquezhong"));
    // While the cooldown runs, the same button offers to end it for a price. Cancelling leaves it
    // running.
    press("Challengebtn");
    look("CommonConsumeTip");
    press("CancelButton");
    order("skip 2h");
    play::wait(1.5f);
    EXPECT_FALSE(shown("Challengebtn")) << "it has left while he looked";
}

TEST_F(Beasts, WhoHelpedGetsHisShareWhenItFalls) {
    server::BareLine& his = comrade();
    press("shengshoutiaozhanBtn");
    pressAll({"miEnter", "Callbutton", "OKButton"});
    const int64_t dragon = uuidOfFirst(his);
    EXPECT_EQ(fight(his, dragon), Fought);
    // The first call finds him resting. Each round then pays to end the rest, so the next call
    // strikes again, and tops up his money for the round after. The limit of 60 stops a beast that
    // never falls.
    for (int fights = 0; fight(his, dragon) != Gone; ++fights) {
        ASSERT_LT(fights, 60);
        his.send(STRUCT_NCS_FAMILY_SS_FIGHT_RESET_TIAOZHAN_CD_REQUEST{dragon});
        EXPECT_EQ(his.order("value 3 5000"), "");
    }
    his.happen([](server::Player& p, server::Answer&) { EXPECT_EQ(mailsOf(p).back().title, "Flame Whelp is beaten"); });

    // His page still shows the beast, so the button can be pressed. The refusal must also bring
    // the page up to date.
    press("Challengebtn");
    EXPECT_TRUE(says("JUNTUAN_SS_TIAOZHAN_EXCEPTION")) << "the player hasn't heard of it yet";
    EXPECT_TRUE(shown("nodeOpen"));
}

TEST_F(Beasts, HaveRoomForTheLongestTexts) {
    becomeGreat(longName);
    press("shengshoutiaozhanBtn");
    STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_RESPONSE list;
    // Taken from the server's clock, so the beasts count as summoned and fought this very second.
    const int now = int(TimeOffSetManager::getServerUTCSecond());
    for (int type = 0; type < 3; ++type)
        list.beasts.push_back({.type = type,
                               .challengeTime = now,
                               .beastUuid = 1,
                               .name = longName,
                               .health = 10000,
                               .level = highest,
                               .summonKind = type,
                               .summonTime = now});
    push(list);
    look("AssociationBeastChallengeLayer");
    press("ReturnClick");
    press("gongfengBtn");
    push(STRUCT_NS_FAMILY_SS_ASK_DATA{{{muchMoney}, {muchMoney}, {muchMoney}}, 120, 0, 5, 599, 20});
    look("AssociationBeastMainLayer");
}
