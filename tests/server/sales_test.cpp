// What is sold costs exactly its price, and there is as much of it as its limit says: all at once, and then none.
#include "Classes/public/CityWar.h"
#include "protocol/citywarcamp.h"
#include "protocol/coinshop.h"
#include "protocol/exchange.h"
#include "protocol/limitedevents.h"
#include "protocol/mallsale.h"
#include "protocol/strawboats.h"
#include "protocol/tournament.h"
#include "tests/server/Seasons.h"

namespace server {
namespace {

struct Sale {
    const char* name;
    int32_t event;    // 0: it is always there
    Amount price, goods;
    int32_t limit;
    std::function<void(BareLine&, int32_t count)> buy;
    bool oneByOne = false;
};

const Sale sales[] = {
    {"coin shop", 754044, inBag(754001, 60), inBag(50170, 5), 6,
     [](BareLine& his, int32_t count) {
         his.send(STRUCT_NCS_ACTIVITY_GUBI_RECEIVE{5, count});
     }},
    {"heroes for tickets", 754023, inBag(229, 5), inBag(50010, 10), 10,
     [](BareLine& his, int32_t count) {
         his.send(STRUCT_NC_ACTIVITY_EXCHANGE_HERO_EXCHANGE{754001, count});
     }},
    {"lanterns", 754063, inBag(754002, 15), ingots(50), 5,
     [](BareLine& his, int32_t count) {
         his.send(STRUCT_NCS_ACTIVITY_ITEMEXCHANGE{4, count});
     }},
    {"lanterns for ingots", 754063, ingots(60), inBag(754002, 10), 5,
     [](BareLine& his, int32_t count) {
         his.send(STRUCT_NCS_ACTIVITY_ITEMEXCHANGE{6, count});
     }},
    {"straw boats", 213, inBag(117, 15), inBag(801, 5), 10,
     [](BareLine& his, int32_t count) {
         his.send(STRUCT_DAOCAOREN_EXCHANGE{2, count});
     }},
    {"mysterious merchant", 753009, inBag(98, 2), inBag(99, 3), 5,
     [](BareLine& his, int32_t) { his.send(STRUCT_NCS_ACTIVITY_XIANSHIDUIHUAN{1}); }, true},
    {"timed sale", 728049, ingots(140), inBag(133, 1), 5,
     [](BareLine& his, int32_t count) {
         his.send(STRUCT_NCS_NCS_ACTIVITY_MALLSALE_GETGIFT{1, count});
     }},
    {"timed sale for silver", 728049, silver(7000), inBag(10, 1), 10,
     [](BareLine& his, int32_t count) {
         his.send(STRUCT_NCS_NCS_ACTIVITY_MALLSALE_GETGIFT{4, count});
     }},
    {"arena shop", 0, inBag(96, 40), inBag(50030, 5), 2,
     [](BareLine& his, int32_t count) {
         his.send(STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST{1113, count});
     }},
    {"contest shop", 0, points(RV_CONTEST_COINS, 40), inBag(27001, 1), 5,
     [](BareLine& his, int32_t count) {
         his.send(STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST{4101, count});
     }},
    {"tournament shop", 0, inBag(94, 40), inBag(27011, 1), 5,
     [](BareLine& his, int32_t count) {
         his.send(STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_REQUEST{4102, count});
     }},
    {"siege shop", 0, inBag(citywar::siegeCoin, 30), inBag(98, 2), 10,
     [](BareLine& his, int32_t count) {
         his.send(STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_REQUEST{3, count});
     }},
};

void own(BareLine& his, const Amount& what, int64_t count) {
    his.happen([&](Player& p, Answer& a) {
        EXPECT_TRUE(pay(p, {Amount(what.kind, what.id, held(p, what))}, a));
        give(p, {Amount(what.kind, what.id, count)}, a);
    });
}

int64_t countOf(BareLine& his, const Amount& what) {
    int64_t count = 0;
    his.happen([&](const Player& p, Answer&) { count = held(p, what); });
    return count;
}

}    // namespace

TEST_F(Seasons, GoodsCostTheirPriceUpToTheirLimit) {
    BareLine& his = line("comrade");
    for (const Sale& sale : sales) {
        SCOPED_TRACE(sale.name);
        if (sale.event) order(format("event open %d 1d", sale.event));
        const int64_t had = countOf(his, sale.goods), price = sale.price.count;
        const auto bring = [&](int64_t money, int32_t count) {    // how many he gets
            own(his, sale.price, money);
            const int64_t before = countOf(his, sale.goods);
            sale.buy(his, count);
            return (countOf(his, sale.goods) - before) / sale.goods.count;
        };
        const int32_t atOnce = sale.oneByOne ? 1 : sale.limit;
        if (!sale.oneByOne) EXPECT_EQ(bring(price * (sale.limit + 1), sale.limit + 1), 0) << "more than there are";
        EXPECT_EQ(bring(price * atOnce - 1, atOnce), 0) << "too little money";
        for (int32_t bought = 0; bought < sale.limit; bought += atOnce) {
            EXPECT_EQ(bring(price * atOnce, atOnce), atOnce);
            EXPECT_EQ(countOf(his, sale.price), 0);
        }
        EXPECT_EQ(bring(price, 1), 0) << "sold out";
        EXPECT_EQ(countOf(his, sale.goods) - had, sale.limit * sale.goods.count);
    }
}

}    // namespace server
