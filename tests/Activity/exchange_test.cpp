// The shops that take what events have brought, and events that only show the way.
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "protocol/coinshop.h"
#include "protocol/limitedevents.h"
#include "protocol/shenbing.h"
#include "server/BareLine.h"
#include "server/Deeds.h"
#include "server/battles.h"
#include "server/weaponscore.h"
#include "tests/Activity/Events.h"

namespace {

// Checks the shops that take tickets, points, coins and lanterns, the gifts for ingots spent, and
// the race for stars. A test opens its event, gives the player the currency, enters the shop
// through a hub, buys with the shared helper and compares stock, remaining count and buttons.
// Where a deed should bring the currency, it is done directly on the server, and refusals are
// often asked for on another player's bare line. An event has to be open before its shop is
// entered, and some tests close it midway on purpose.
class Exchanges : public Events {
protected:
    static constexpr int heroes = 754023, weapons = 754077, merchant = 754044, money = 754048, drop = 754062, lanterns = 754063,
                         stars = 727068, duels = 754057;
    static constexpr int ticket = 229, coin = 754001, lantern = 754002;

    // The dialog starts at one piece, so buy(3) taps the plus twice and then confirms. It expects
    // the dialog to be opening already, hence the wait before the first tap.
    void buy(int count = 1) {
        play::wait(0.4f);
        for (int i = 1; i < count; ++i) tap("addBuyNumOne");
        tap("queding");
        play::wait(0.5f);
    }
};

TEST_F(Exchanges, TicketsBuyHeroes) {
    open(heroes);
    own(ticket, 20);
    toEntry(toLimitedHub, "miRecruitExchange");
    look("Activity_SongHero");
    EXPECT_EQ(count("Activity_SongHeroCCB"), 6);
    EXPECT_EQ(text("lblScore"), "20");
    EXPECT_TRUE(shown("condition_txt"));
    // Two heroes at five tickets each take 10 of the 20. The next one on the list costs more than
    // the 10 that remain.
    tap("miExchange", 1);
    buy(2);
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(held(ticket), 10);
    EXPECT_EQ(text("lblRestCount", 1), "8");
    EXPECT_EQ(text("lblScore"), "10");
    tap("miExchange", 2);
    EXPECT_TRUE(says("HERO_EXCHANGE_JIFEN_BUZU"));

    tap("advancedreward_btn");
    play::wait(0.5f);
    EXPECT_TRUE(shown("BagHeroLayer_Card")) << "it is offered once for each run";
    dismiss(play::find("BagHeroLayer_Card"));
    play::wait(0.5f);
    // On the tab that the button has turned to, the same exchange button opens the hero's card
    // again and sells nothing.
    tap("miExchange", 1);
    EXPECT_TRUE(shown("BagHeroLayer_Card"));
    dismiss(play::find("BagHeroLayer_Card"));
    toEntry(toLimitedHub, "miRecruitExchange");
    EXPECT_EQ(text("lblRestCount", 1), "1") << "it opens at the tab where he left it";
}

TEST_F(Exchanges, EachDrawBringsATicketWhileTheyAreTaken) {
    own(greenToken, 2);
    const auto recruit = [&] {
        // The deed is reported on the server as a recruitment, without a real draw. The same deed
        // before and after the opening shows that the event alone makes the ticket.
        server().happen([](server::Player& p, server::Answer& a) { did(p, server::Deed::Recruit, 1, a, 1); });
        play::wait(0.1f);
    };
    recruit();
    EXPECT_EQ(held(ticket), 0);
    open(heroes);
    recruit();
    EXPECT_EQ(held(ticket), 1);
}

TEST_F(Exchanges, PointsBuyWeapons) {
    open(weapons);
    // The score is set on the server and pushed as well, because the page reads the client's copy.
    // Two weapons at 30 points each then leave 70 - 60 = 10.
    server().happen([](server::Player& p, server::Answer& a) {
        p.kept<server::WeaponScore>().score = 70;
        a.push(STRUCT_NCS_ROLE_SHENBINGSCORE_DATA_RTN(p.kept<server::WeaponScore>()));
    });
    toEntry(toLimitedHub, "SongWeapon");
    look("Activity_SongHero");
    EXPECT_EQ(text("lblScore"), "70");
    tap("miExchange", 1);
    buy(2);
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(text("lblScore"), "10");
    EXPECT_EQ(text("lblRestCount", 1), "3");
    EXPECT_TRUE(shown("condition_txt"));

    server::BareLine& other = server().bareLine("veteran");
    // Three of a weapon were left after two were bought, so five is the limit and six are too
    // many; zero and negative numbers must be refused too.
    for (const auto& [id, times] : {std::pair{754101, 0}, {754101, 6}, {754106, 1}, {754107, 1}, {1, 1}, {754101, -1}})
        EXPECT_NE(other.ask<STRUCT_NCS_ROLE_SHENBINGSCORE_RTN>(STRUCT_NCS_ROLE_SHENBINGSCORE{id, times}).result, 0) << id;
}

TEST_F(Exchanges, TheOldMerchantTakesAncientCoins) {
    open(merchant);
    own(coin, 45);
    toHub();
    EXPECT_TRUE(shown("svMenu.tips"));
    tap("OldBusinessman");
    play::wait(0.5f);
    look("OldBusinessmanPanel");
    EXPECT_EQ(count("OldBusinessmanItem"), 8);
    EXPECT_EQ(text("shuliang"), "45");
    EXPECT_TRUE(shown("LvOpen"));
    const int buns = held(98);
    tap("get", 1);
    // Three purchases at 10 coins each leave 45 - 30 = 15 and bring two buns each, so six in all.
    buy(3);
    EXPECT_EQ(text("RewardItemInfo.lblCount"), "6") << "two for each of three";
    tap("RewardItemInfo.OK");
    play::wait(0.6f);
    EXPECT_EQ(held(98), buns + 6);
    EXPECT_EQ(text("shuliang"), "15");
    EXPECT_EQ(text("duihuannum", 1), "7/10");
    EXPECT_FALSE(enabled("get", 2)) << "too dear by now";
}

TEST_F(Exchanges, MoneyComesHome) {
    open(money);
    setValue(RV_YUANBAO, 5000);
    // Set by hand, so that the check below proves that opening the page clears it.
    role<RoleEvents>().hubTipFlag = true;    // as after the first login of the day
    toEntry(toHub, "MoneyGoHome");
    EXPECT_FALSE(role<RoleEvents>().hubTipFlag) << "its red dot was for a first look";
    look("GiftView");
    EXPECT_EQ(count("MoneyGoHomeCCB"), 9);
    EXPECT_FALSE(enabled("get", 1));
    // Paid on the server, since what counts is ingots spent and not what they were spent on. With
    // 300 the second gift is earned and the third isn't.
    server().happen([](server::Player& p, server::Answer& a) { EXPECT_TRUE(pay(p, {server::ingots(300)}, a)); });
    play::wait(0.3f);
    EXPECT_EQ(text("Time"), "300");
    EXPECT_TRUE(enabled("get", 2) && !enabled("get", 3));
    const int tokens = held(purpleToken);
    tap("get", 2);
    EXPECT_TRUE(shown("RewardItemInfo"));
    EXPECT_EQ(held(purpleToken), tokens + 1);
    tap("RewardItemInfo.OK");
    play::wait(0.6f);
    EXPECT_FALSE(enabled("get", 2));
    using Taken = STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT_RESPONSE;
    // 0 and 10 lie outside the nine gifts, and 1 asks for spending that the other player hasn't
    // done here.
    for (const int gift : {0, 1, 10})
        EXPECT_NE(server().bareLine("veteran").ask<Taken>(STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT{gift}).result, 0) << gift;
}

TEST_F(Exchanges, GatesDropLanternsThatTheFestivalTakes) {
    open(drop), open(lanterns);
    const server::Gate first{1, 0};
    server().happen([&](server::Player& p, server::Answer& a) {
        const auto booties = winGate(p, first, 3, a);
        EXPECT_TRUE(std::ranges::any_of(booties, [](const FightBooties& b) { return b.itemId == lantern; }));
    });
    play::wait(0.2f);
    EXPECT_EQ(held(lantern), 1);
    // Adds to the one lantern from the gate, which makes ten. Three exchanges at three lanterns
    // each leave one, too few for a fourth.
    own(lantern, 9);
    toEntry(toLimitedHub, "LimitDrop");
    look("Activity_LimitDrop");
    EXPECT_EQ(count("Activity_LimitDropCCB"), 2);

    toEntry(toLimitedHub, "LimitExchange");
    look("Activity_LimitExchange");
    EXPECT_EQ(text("Activity_LimitExchangeCCB.num1"), "10/3");
    tap("duihuan", 1);
    buy(3);
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(held(lantern), 1);
    EXPECT_EQ(text("shengyushuliang", 1), "17");
    EXPECT_FALSE(enabled("duihuan", 1));

    own(lantern, 9);
    toEntry(toLimitedHub, "LimitExchange");
    tap("duihuan", 1);
    // Closed between the choice and the confirmation, so the dialog is still open and the server
    // has to refuse the purchase.
    close(lanterns);
    buy();
    EXPECT_TRUE(says("ACTIVITY_CLOSED")) << "it ended while he chose";
}

TEST_F(Exchanges, TheRaceForStarsPaysByRank) {
    open(stars), open(duels);
    toEntry(toLimitedHub, "LimitPVEStar");
    look("Activity_LimitPVEStar");
    // A title below 1 means that the tier has none; otherwise the title must be among the tier's
    // rewards, or the page would promise something that isn't paid.
    for (const auto [tier, row] : ActivityPveStarRankTableData::dataMap)
        EXPECT_TRUE(row->title < 1 || std::ranges::count(row->rewards, row->title, &rewardStu::id)) << tier << " shows a title";
    toEntry(toLimitedHub, "PKpvp");
    look("Activity_PKpvp");
    order("won 2 3");
    // The prizes are sent when the race closes, so the mail can be looked for only after this.
    close(stars);
    play::wait(0.5f);
    EXPECT_TRUE(std::ranges::any_of(Role::self()->mails, [](const auto& mail) { return mail.second.title == "Race for Stars"; }));
}

}    // namespace
