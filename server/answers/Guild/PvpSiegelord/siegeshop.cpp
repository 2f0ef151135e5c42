// The shop for siege coins. What it has little of is limited for each week.
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"
#include "server/citywar.h"
#include "server/goods.h"

namespace server {

namespace {

struct SiegeShop {
    int32_t week{};
    // Only rows bought from have an entry; look sends this map as it is.
    std::map<int32_t, int32_t> bought;    // in that week, by row
    FIELDS(week, bought)
};

}    // namespace

KEPT(SiegeShop, "siegeshop")

static std::map<int32_t, int32_t> boughtBy(const Player& p) {
    const SiegeShop& his = p.kept<SiegeShop>();
    // Another week's purchases read as an empty map, so the limits open again without a reset.
    return his.week == weekOf(now()) ? his.bought : std::map<int32_t, int32_t>();
}

static void look(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MALL_DATA_REQUEST&, Answer& a) {
    a.reply(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MALL_DATA_RESPONSE{.exchanges = boughtBy(p)});
}

static void exchange(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_REQUEST& ask, Answer& a) {
    constexpr int32_t mostAtOnce = 9999;
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_RESPONSE;
    const auto refuse = [&](const char* error) { a.refuse(Reply{ErrorCode::getIdByType(error, 1), ask.id}); };
    const auto* row = CityFightMallExchangeTableData::getById(ask.id);
    // A copy: until it is stored below, a refusal leaves the kept record as it was.
    std::map<int32_t, int32_t> bought = boughtBy(p);
    if (!row || ask.count < 1 || ask.count > mostAtOnce) return refuse("FAILED");
    // A limit of 0 or less means no limit. With a limit of 10 and 7 bought, 4 more are refused, as
    // only 3 remain.
    if (row->limit > 0 && ask.count > row->limit - valueIn(bought, row->id)) return refuse("SOLD_OUT");
    // Paying comes after the other checks because it takes the coins. The product is made in 64
    // bits, since a price of 300000 times 9999 would overflow 32.
    if (!pay(p, {inBag(citywar::siegeCoin, int64_t{row->price} * ask.count)}, a)) return refuse("NOT_ENOUGH_COINS");
    const int32_t total = bought[row->id] += ask.count;
    // Week and map are stored together, so the first purchase of a week also drops the counts of
    // the old one.
    p.kept<SiegeShop>() = {weekOf(now()), bought};
    give(p, {items(row->item, int64_t{row->count} * ask.count)}, a);
    a.reply(Reply{0, row->id, total});
}

ANSWERS(look, exchange)

}    // namespace server
