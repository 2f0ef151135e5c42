// What things cost, to the last coin. What is sold has a limit, too: he can have all of it at once, and then none.
#include "Classes/public/CityWar.h"
#include "Classes/public/TowerClimbRules.h"
#include "Classes/public/names/EventType.h"
#include "protocol/arena.h"
#include "protocol/ascension.h"
#include "protocol/citywarcamp.h"
#include "protocol/coinshop.h"
#include "protocol/crossscore.h"
#include "protocol/dungeon.h"
#include "protocol/equipment.h"
#include "protocol/exchange.h"
#include "protocol/guessing.h"
#include "protocol/guild.h"
#include "protocol/hero.h"
#include "protocol/herostory.h"
#include "protocol/levy.h"
#include "protocol/limitedevents.h"
#include "protocol/mall.h"
#include "protocol/mallsale.h"
#include "protocol/mansion.h"
#include "protocol/merchant.h"
#include "protocol/pet.h"
#include "protocol/professionbook.h"
#include "protocol/role.h"
#include "protocol/shenbing.h"
#include "protocol/strawboats.h"
#include "protocol/tournament.h"
#include "protocol/tower.h"
#include "server/books.h"
#include "tests/server/Seasons.h"

namespace server {
namespace {

// One row of the sales test. Price and goods are those of a single purchase, and the limit counts
// purchases, not things: in the coin shop 60 of item 754001 bring 5 of item 50170, six times over,
// so 30 in the end.
struct Sale {
    const char* name;
    int32_t event;    // 0: it is always there
    Amount price, goods;
    int32_t limit;
    // Sends the request and checks no reply. Whether it worked shows in what he holds afterwards.
    std::function<void(BareLine&, int32_t count)> buy;
    // The test then buys in steps of one up to the limit, and skips the attempt to order more than
    // there is, which such a request can't express.
    bool oneByOne = false;    // his requests name no count
};

// Two rows may share an event, as the lanterns and the timed sales do. Every offer must still
// reach its own full limit, whatever was bought from its neighbour. Price and goods of a row must
// be different things, since the test sets the one while it counts the other.
const Sale sales[] = {
    {"coin shop", 754044, inBag(754001, 60), inBag(50170, 5), 6,
     [](BareLine& his, int32_t count) { his.send(STRUCT_NCS_ACTIVITY_GUBI_RECEIVE{5, count}); }},
    {"heroes for tickets", 754023, inBag(229, 5), inBag(50010, 10), 10,
     [](BareLine& his, int32_t count) { his.send(STRUCT_NC_ACTIVITY_EXCHANGE_HERO_EXCHANGE{754001, count}); }},
    {"lanterns", 754063, inBag(754002, 15), ingots(50), 5,
     [](BareLine& his, int32_t count) { his.send(STRUCT_NCS_ACTIVITY_ITEMEXCHANGE{4, count}); }},
    {"lanterns for ingots", 754063, ingots(60), inBag(754002, 10), 5,
     [](BareLine& his, int32_t count) { his.send(STRUCT_NCS_ACTIVITY_ITEMEXCHANGE{6, count}); }},
    {"straw boats", 213, inBag(117, 15), inBag(801, 5), 10,
     [](BareLine& his, int32_t count) { his.send(STRUCT_DAOCAOREN_EXCHANGE{2, count}); }},
    {"mysterious merchant", 753009, inBag(98, 1), inBag(99, 3), 5,
     [](BareLine& his, int32_t) { his.send(STRUCT_NCS_ACTIVITY_XIANSHIDUIHUAN{1}); }, true},
    {"timed sale", 728049, ingots(140), inBag(133, 1), 5,
     [](BareLine& his, int32_t count) { his.send(STRUCT_NCS_NCS_ACTIVITY_MALLSALE_GETGIFT{1, count}); }},
    {"timed sale for silver", 728049, silver(7000), inBag(10, 1), 10,
     [](BareLine& his, int32_t count) { his.send(STRUCT_NCS_NCS_ACTIVITY_MALLSALE_GETGIFT{4, count}); }},
    {"arena shop", 0, inBag(96, 40), inBag(50030, 5), 2,
     [](BareLine& his, int32_t count) { his.send(STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST{1113, count}); }},
    {"contest shop", 0, points(RV_CONTEST_COINS, 40), inBag(27001, 1), 5,
     [](BareLine& his, int32_t count) { his.send(STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST{4101, count}); }},
    {"tournament shop", 0, inBag(94, 40), inBag(27011, 1), 5,
     [](BareLine& his, int32_t count) { his.send(STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_REQUEST{4102, count}); }},
    {"siege shop", 0, inBag(citywar::siegeCoin, 30), inBag(98, 2), 10,
     [](BareLine& his, int32_t count) { his.send(STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_REQUEST{3, count}); }},
};

// ---- Growing

struct Growth {
    const char* what;
    // Amounts for exactly one step. Where there are several, the test has him lack one unit of
    // each in turn.
    Amounts costs;
    int32_t item;    // that grows; 0: nothing in the bag does
    // Brings the new thing to the state just before the step. It is called only when there is an
    // item, so it may be null where item is 0.
    std::function<void(ROLE_ITEM_INFO&)> prepare;
    // It runs at least twice while a cost is short and then once with everything paid, so a
    // refusal has to give the same number each time and success one more.
    std::function<int32_t(BareLine&, int64_t uuid)> grow;    // the step on which it stands then; 0: refused
};

// Makes the grow function for requests that consist of a uuid alone. The argument ask is there for
// its type; a fresh request is built at each call. The step is read from the thing itself and not
// from a reply, so after a refusal it is simply the old one.
auto stepOf(auto ROLE_ITEM_INFO::* step, auto ask) {
    return [=](BareLine& his, int64_t uuid) {
        his.send(decltype(ask){uuid});
        int32_t now = 0;
        his.happen([&](const Player& p, Answer&) { now = int32_t(p.item(uuid)->*step); });
        return now;
    };
}

constexpr int32_t zhaoYun = 25001, tigerCub = 22001, blade = 170002, plainSword = 730101;

// One player goes through the rows from top to bottom, so their order counts: both grades of the
// book's place need the place that the row before them has opened.
const Growth growths[] = {
    {"a hero's first whole star",
     {inBag(722010, 4)},
     zhaoYun,
     [](ROLE_ITEM_INFO& hero) { hero.heroStar = 3; },
     stepOf(&ROLE_ITEM_INFO::heroStar, STRUCT_NCS_ROLE_HERO_UP_STAR_FROM_JIE{})},
    {"a hero's first star in the air",
     {inBag(731001, 2)},
     zhaoYun,
     [](ROLE_ITEM_INFO& hero) { hero.level = 60, hero.jueXingLevel = 5; },
     [](BareLine& his, int64_t uuid) {
         // The star lies in a nested struct, which a pointer to a member of ROLE_ITEM_INFO can't
         // reach, so this row does by hand what stepOf does for others.
         his.send(STRUCT_NC_ROLE_HERO_FLYUP_STAR_UPGRADE{uuid});
         int32_t star = 0;
         his.happen([&](const Player& p, Answer&) { star = p.item(uuid)->flyUp.star; });
         return star;
     }},
    {"a pet's second level",
     {inBag(734010, 4), inBag(734011, 2)},
     tigerCub,
     [](ROLE_ITEM_INFO& pet) { pet.level = 1; },
     stepOf(&ROLE_ITEM_INFO::level, STRUCT_NCS_ROLE_PET_UPLEVEL{})},
    {"a weapon's second star",
     {inBag(520, 6)},
     blade,
     [](ROLE_ITEM_INFO& weapon) { weapon.starExp = 1; },
     stepOf(&ROLE_ITEM_INFO::starExp, STRUCT_NCS_ROLE_SHENBING_STAR_REQUEST{})},
    {"a sword's third level",
     {silver(20)},
     plainSword,
     [](ROLE_ITEM_INFO& sword) { sword.level = 2; },
     stepOf(&ROLE_ITEM_INFO::level, STRUCT_NCS_ROLE_EQUIP_LV_UP_REQUEST{})},
    {"a tower's range",
     {inBag(91, 5)},
     0,
     nullptr,
     [](BareLine& his, int64_t) {
         his.send(STRUCT_NCS_ROLE_TOWER_STRENGTH_REQUEST{.heroType = 2, .group = 1, .kind = 0});
         int32_t level = 0;
         his.happen([&](Player& p, Answer&) { level = p.role().towers.towers.at(2).levels2[0]; });
         return level;
     }},
    {"the first of the skill stars",
     {points(RV_SKILL_STARS, 5)},
     0,
     nullptr,
     [](BareLine& his, int64_t) {
         his.send(STRUCT_NCS_ROLE_PVE_SKILL_STAR_REQUEST{1});
         int32_t stars = 0;
         his.happen([&](Player& p, Answer&) { stars = p.role().skillStars[1]; });
         return stars;
     }},
    {"the mansion's second level",
     {inBag(1970001, 6)},
     0,
     nullptr,
     [](BareLine& his, int64_t) {
         his.send(STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK{});
         // The comparison makes 0 or 1 of the reply: 0 while the price is short, 1 once the
         // mansion has reached level 2, which is the rise by one that the test wants.
         return 2 == his.ask<STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL_RESPONSE>(STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL{}).level;
     }},
    {"artifacts",
     {silver(5000), inBag(733001, 3)},
     0,
     nullptr,
     [](BareLine& his, int64_t) {
         EXPECT_EQ(his.order("artifacts 99"), "");
         // Here the step comes from the reply, so the level in a refused reply is what the paid
         // one must exceed by one.
         return his.ask<STRUCT_NCS_ROLE_ROLE_SHENQI_LEVELUP_RTN>(STRUCT_NCS_ROLE_ROLE_SHENQI_LEVELUP{}).level;
     }},
    {"the first place for a book",
     {inBag(1911111, 5)},
     0,
     nullptr,
     [](BareLine& his, int64_t) {
         // Result 0 means that it was done, and becomes step 1; a refusal becomes step 0.
         return int32_t(his.ask<STRUCT_NCS_BOOKHOLE_OPENHOLE_RETURN>(STRUCT_NCS_BOOKHOLE_OPENHOLE{1}).result == 0);
     }},
    {"its grade",
     {inBag(1955555, 1)},
     0,
     nullptr,
     [](BareLine& his, int64_t) {
         // The second number is the grade he asks for, and the price rises with it: one thing for
         // grade 1, two for grade 2 in the next row.
         return int32_t(his.ask<STRUCT_NCS_BOOKHOLE_HOLEUP_RETURN>(STRUCT_NCS_BOOKHOLE_HOLEUP{1, 1}).result == 0);
     }},
    {"and the next",
     {inBag(1955555, 2)},
     0,
     nullptr,
     [](BareLine& his, int64_t) {
         return int32_t(his.ask<STRUCT_NCS_BOOKHOLE_HOLEUP_RETURN>(STRUCT_NCS_BOOKHOLE_HOLEUP{1, 2}).result == 0);
     }},
};

// ---- More of what a day allows

struct Allowance {
    const char* what;
    // Given once before the first day, so what it opens has to last through the second. Null if
    // nothing must be prepared.
    const char* order;
    std::function<void(BareLine&)> buy;
    // What he pays in one day, in this order. Its length is the day's limit. Tries that cost
    // nothing are not in it, such as the first levy.
    std::vector<int64_t> prices;    // for VIP 3, in ingots
};

const Allowance allowances[] = {
    {"arena", nullptr, [](BareLine& his) { his.send(STRUCT_NC_PVP_RESET_CHALLENGE_TIMES_REQUEST{}); }, {50, 50, 50, 50}},
    {"first tower", nullptr, [](BareLine& his) { his.send(STRUCT_NCS_ROLE_BUG_PVP_TOWER_RESET_COUNT_REQUEST{}); }, {100, 100}},
    {"second tower",
     nullptr,
     [](BareLine& his) { his.send(towers::tower(1).ask.buyReset, STRUCT_NCS_ROLE_BUG_PVP_NEW_TOWER_RESET_COUNT_REQUEST{}); },
     {200, 200}},
    {"fights for points",
     "phase peak scores",
     [](BareLine& his) { his.send(STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_REQUEST{1}); },
     {20, 20, 30, 30, 50}},
    {"dungeons, of which each day opens another",
     nullptr,
     [](BareLine& his) {
         // Both are asked in one try, and the money is counted after the two. If both sold on the
         // same day, the first sum would be 40 instead of 20, and the list wouldn't match.
         for (const ActivityType dungeon : {EventType::ExpDungeon, EventType::CoinDungeon})
             his.send(STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY{int32_t(dungeon)});
     },
     {20, 40, 60}},
    {"hero stories", nullptr, [](BareLine& his) { his.send(STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE{1}); }, {50}},
    {"levies after the first", nullptr, [](BareLine& his) { his.send(STRUCT_NC_ROLE_ZHENGSHOU{}); }, {2, 4, 6}},
    {"a merchant's other goods",
     "event open 753038 2d",
     [](BareLine& his) { his.send(STRUCT_NC_ACTIVITY_WALKSHOP_REFRESH{}); },
     {30, 30, 30, 30, 30}},
    {"guessing games", nullptr, [](BareLine& his) { his.send(STRUCT_NC_ACTIVITY_CAIQUAN_BUYTIME{}); }, {50, 50, 50}},
    {"letters to his guild", nullptr, [](BareLine& his) { his.send(STRUCT_NC_FAMILY_SEND_MAIL{"We march"}); }, {50, 50, 50}},
};

// Sets what he holds to exactly count: with 300 ingots and a count of 1000 he first pays the 300
// and then gets 1000. Kind and id come from the amount, so ingots(0) will do to name ingots. A
// count of 0 occurs too, when a cost of one is to be one short.
void own(BareLine& his, const Amount& what, int64_t count) {
    his.happen([&](Player& p, Answer& a) {
        EXPECT_TRUE(pay(p, {Amount(what.kind, what.id, held(p, what))}, a));
        give(p, {Amount(what.kind, what.id, count)}, a);
    });
}

// Asks the server's own player instead of adding up replies. The tests rely on requests sent
// before this having taken effect.
int64_t countOf(BareLine& his, const Amount& what) {
    int64_t count = 0;
    his.happen([&](const Player& p, Answer&) { count = held(p, what); });
    return count;
}

}    // namespace

TEST_F(Seasons, EachStepOfGrowthTakesExactlyWhatItCosts) {
    BareLine& his = line("graduate");
    EXPECT_EQ(his.order("level 60"), "");
    for (const Growth& growth : growths) {
        SCOPED_TRACE(growth.what);
        int64_t uuid = 0;
        // For growth outside the bag the uuid stays 0, and those rows ignore it. Otherwise he gets
        // a new thing, and its uuid tells it from an equal one of an earlier row: the same hero is
        // added twice.
        if (growth.item)
            his.happen([&](Player& p, Answer&) {
                ROLE_ITEM_INFO thing = newItem(growth.item);
                growth.prepare(thing);
                uuid = p.add(thing).uuid;
            });
        int32_t before = 0;
        for (const Amount& missing : growth.costs) {    // one of it
            // Both loops walk the same list by reference, so equal addresses mean the same cost,
            // and the comparison subtracts 1 there. For the pet he holds 3 and 2 in the first
            // round, then 4 and 1.
            for (const Amount& cost : growth.costs) own(his, cost, cost.count - (&cost == &missing));
            // This attempt must fail as well. Had it gone through, the counts below would show
            // what it took.
            before = growth.grow(his, uuid);
            EXPECT_EQ(growth.grow(his, uuid), before) << "for nothing";
            // A refusal must not take part of the price either: with 4 and 1 for the pet, the 4
            // have to be there still.
            for (const Amount& cost : growth.costs) EXPECT_EQ(countOf(his, cost), cost.count - (&cost == &missing));
        }
        for (const Amount& cost : growth.costs) own(his, cost, cost.count);
        EXPECT_EQ(growth.grow(his, uuid), before + 1);
        for (const Amount& cost : growth.costs) EXPECT_EQ(countOf(his, cost), 0);
    }
}

TEST_F(Seasons, MoreTriesAreSoldEachDayAsOftenAsHisVipLevelAllows) {
    BareLine& his = line("comrade");
    his.happen([](Player& p, Answer&) { p.value(RV_VIP) = 3; });
    his.send(STRUCT_NC_FAMILY_CREATE_FAMILY{"Wolves", "W"});    // only who leads one writes to all of it
    for (const Allowance& more : allowances)
        if (more.order) order(more.order);
    for (const char* day : {"on the first day", "on the second"}) {
        for (const Allowance& more : allowances) {
            SCOPED_TRACE(format("%s %s", more.what, day));
            // Filled up for each kind, so that it is the allowance that ends the buying and not an
            // empty purse.
            own(his, ingots(0), 100000);
            std::vector<int64_t> paid;
            // Twelve tries are more than the longest list has prices, so the surplus ones show
            // that nothing is sold beyond it.
            for (int i = 0; i < 12; ++i) {
                const int64_t before = countOf(his, ingots(0));
                more.buy(his);
                // A free or refused try makes no difference in ingots and is left out.
                if (const int64_t price = before - countOf(his, ingots(0))) paid.push_back(price);
            }
            EXPECT_EQ(paid, more.prices);
        }
        // One second into the next day, where the same prices must start from the beginning.
        wait(secondsTo("midnight") + 1);
    }
}

// Two buns for 50 ingots each, and all further ones for 100.
TEST_F(Seasons, TheMallsPricesRiseWithTheDaysPurchases) {
    constexpr int32_t buns = 200;
    BareLine& his = line("comrade");
    his.happen([](Player& p, Answer&) { p.value(RV_VIP) = 3; });    // who may have four
    // He pays 50 for the first, then 50 + 100 for two. With three bought, two more would make
    // five: the whole order is refused, and he isn't sold the one that is left. That one then
    // costs 100, and after it there is nothing.
    for (const auto& [count, price] : {std::pair{1, 50}, {2, 150}, {2, 0}, {1, 100}, {1, 0}}) {
        own(his, ingots(0), 1000);
        his.send(STRUCT_NC_MALL_BUY_ITEM{buns, count});
        EXPECT_EQ(countOf(his, ingots(0)), 1000 - price) << count;
    }
}

// The first four lights ask 10, 20, 40 and 80 jade, and seven tenths of it in the discount. A day's draws may ask 1000, or 1500.
TEST_F(Seasons, TheGoldPalaceAsksJadeByTheLight) {
    struct Draws {
        bool discount;
        int32_t jade, spentBefore;
        size_t found;
        int32_t left;
    };
    BareLine& his = line("comrade");
    // The four lights make 150, and 850 + 150 just reaches 1000. With 149 he pays 70 for three,
    // and 79 is too little for the fourth. After 851 the fourth would bring the day to 1001, so 80
    // stay. In the discount they ask 7, 14, 28 and 56, together 105, and 1395 + 105 reaches 1500.
    for (const Draws& day : {Draws{false, 150, 850, 4, 0},
                             {false, 149, 0, 3, 79},
                             {false, 150, 851, 3, 80},
                             {true, 105, 1395, 4, 0},
                             {true, 104, 0, 3, 55},
                             {true, 105, 1396, 3, 56}}) {
        SCOPED_TRACE(format("%d jade, after %d%s", day.jade, day.spentBefore, day.discount ? ", in the discount" : ""));
        // It stays open for the cases after it, so those without the discount have to come first.
        if (day.discount) order("event open 252 1d");
        his.happen([&](Player& p, Answer&) {
            BookStock& shelf = p.kept<BookStock>();
            // Position 0 is the first light, so every case starts from the cheapest draw again.
            shelf.jade = day.jade, shelf.jadeSpent = day.spentBefore, shelf.lightPos = 0;
        });
        using All = STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_ALL_RETURN;
        // One request draws until the jade or the day's limit stops it.
        EXPECT_EQ(his.ask<All>(STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_ALL{}).found.size(), day.found);
        his.happen([&](const Player& p, Answer&) { EXPECT_EQ(p.kept<BookStock>().jade, day.left); });
    }
}

TEST_F(Seasons, GoodsCostTheirPriceUpToTheirLimit) {
    BareLine& his = line("comrade");
    for (const Sale& sale : sales) {
        SCOPED_TRACE(sale.name);
        if (sale.event) order(format("event open %d 1d", sale.event));
        const int64_t had = countOf(his, sale.goods), price = sale.price.count;
        // Sets his money, buys, and divides what arrived by the size of one purchase: 30 things
        // from the coin shop are 6. A broken pack would vanish in the division, which is why the
        // total is compared once more at the end.
        const auto bring = [&](int64_t money, int32_t count) {    // how many he gets
            own(his, sale.price, money);
            const int64_t before = countOf(his, sale.goods);
            sale.buy(his, count);
            return (countOf(his, sale.goods) - before) / sale.goods.count;
        };
        const int32_t atOnce = sale.oneByOne ? 1 : sale.limit;
        // He brings money for all of it, 7 times 60 in the coin shop, so the limit alone can be
        // the reason. Nothing may be handed out, not even the six that are there.
        if (!sale.oneByOne) EXPECT_EQ(bring(price * (sale.limit + 1), sale.limit + 1), 0) << "more than there are";
        // One coin short of the whole: 359 instead of 360. This failure must not use up the limit,
        // as he buys everything next.
        EXPECT_EQ(bring(price * atOnce - 1, atOnce), 0) << "too little money";
        // One round where he can take it all at once, and as many rounds as the limit where he
        // can't.
        for (int32_t bought = 0; bought < sale.limit; bought += atOnce) {
            EXPECT_EQ(bring(price * atOnce, atOnce), atOnce);
            EXPECT_EQ(countOf(his, sale.price), 0);
        }
        // He has the price of one again, so it isn't money that he lacks.
        EXPECT_EQ(bring(price, 1), 0) << "sold out";
        EXPECT_EQ(countOf(his, sale.goods) - had, sale.limit * sale.goods.count);
    }
}

}    // namespace server
