// The shops for the coins of each mode, and the hero mall with its changing offer.
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/ShopRules.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/TournamentRules.h"
#include "base/Lookup.h"
#include "protocol/exchange.h"
#include "protocol/login.h"
#include "protocol/tournament.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/goods.h"
#include "server/ladder.h"

namespace server {

namespace {

// What is kept is the very message that look sends, so the client sees the record as it stands.
struct ShopDay : STRUCT_NCS_ROLE_EXCHANGE_DATA_RESULT {};

}    // namespace

KEPT(ShopDay, "shops")

// ---- The hero mall

static std::vector<int32_t> drawHeroOffers(Player& p, Dice& dice) {
    // Ids are struck out at random until six remain; a table with fewer rows is offered whole.
    constexpr size_t offers = 6;
    std::vector<int32_t> ids;
    for (const auto [id, row] : MallHeroTableData::dataMap) ids.push_back(id);
    while (ids.size() > offers) ids.erase(ids.begin() + dice.between(0, int(ids.size()) - 1));
    // The keys are the present offer and the values how often each was bought. Starting over at 0
    // means that a row drawn again can be bought again.
    auto& bought = p.kept<ShopDay>().heroShop;
    bought.clear();
    for (const int32_t id : ids) bought[id] = 0;
    return ids;
}

// Neither reply can say no. This message ends any wait.
static void refuseInHeroMall(Answer& a) { a.push(STRUCT_NS_GAME_PROTOCOL_FORBID{int32_t(a.id)}); }

static void refreshHeroMall(Player& p, const STRUCT_NCS_ROLE_MALLHERO_REFRESH&, Answer& a) {
    // The first refresh of the day costs what row 1 says, the second what row 2 says. Where the
    // table ends, so do the refreshes.
    const MallHeroRefreshTableData* next = MallHeroRefreshTableData::getById(p.kept<ShopDay>().heroShopRefreshes + 1);
    if (!next || !pay(p, {points(RV_QIANZHI_COINS, next->cost)}, a)) return refuseInHeroMall(a);
    ++p.kept<ShopDay>().heroShopRefreshes;
    a.reply(STRUCT_NCS_ROLE_MALLHERO_REFRESH_RTN{drawHeroOffers(p, a.dice)});
}

static void buyInHeroMall(Player& p, const STRUCT_NCS_ROLE_MALLHERO_BUY& ask, Answer& a) {
    const MallHeroTableData* row = MallHeroTableData::getById(ask.id);
    // Null if the id isn't in his present offer, even if the table has such a row.
    int32_t* bought = findIn(p.kept<ShopDay>().heroShop, ask.id);
    // Each offer can be bought once until the next drawing. Paying stands last, so nothing is
    // taken for a purchase that fails another check.
    if (!row || !bought || *bought > 0 || !pay(p, {points(RV_QIANZHI_COINS, row->price)}, a)) return refuseInHeroMall(a);
    ++*bought;
    give(p, {items(row->itemId, row->count)}, a);
    a.reply(STRUCT_NCS_ROLE_MALLHERO_BUY_RTN{ask.id});
}

// ---- Exchanges

static void look(Player& p, const STRUCT_NCS_ROLE_EXCHANGE_DATA&, Answer& a) {
    // beginDay leaves the offer empty, so the first look of a day draws it, and later looks show
    // the same one.
    if (p.kept<ShopDay>().heroShop.empty()) drawHeroOffers(p, a.dice);
    a.reply(STRUCT_NCS_ROLE_EXCHANGE_DATA_RESULT(p.kept<ShopDay>()));
}

static Amount priceOf(const ExchangeTableData& row, int32_t count) {
    // Some shops charge a purse, a value of the role; where purseOf names none, the price is an
    // item in the bag.
    const int64_t price = int64_t{row.price} * count;
    const std::optional<ROLE_ATTR_VALUES> purse = shops::purseOf(row.shop, row.page);
    return purse ? points(*purse, price) : inBag(row.costItemId, price);
}

// The type of an error, or null.
static const char* objection(const Player& p, const ExchangeTableData* row, int32_t count) {
    // Bounds the count before it is multiplied with prices and goods.
    constexpr int32_t mostAtOnce = 9999;
    if (!row || count < 1 || count > mostAtOnce || p.level() < row->level) return "FAILED";
    if (row->shop == shops::Ladder && ladderScoreOf(p) < row->score) return "SCORE_TOO_LOW";
    if (row->shop == shops::Heroes && row->week != p.role().qianZhiExchange.week) return "GOODS_GONE";
    // A limit of 0 or less means none. With a limit of 10 and 8 exchanged, a count of 3 is more
    // than the 2 left.
    if (row->limit > 0 && count > row->limit - valueIn(p.kept<ShopDay>().exchanges, row->id)) return "SOLD_OUT";
    return nullptr;
}

// Answers an error, or 0.
static int32_t buy(Player& p, int32_t id, int32_t count, Amount (*priceOf)(const ExchangeTableData&, int32_t), Answer& a) {
    // In here priceOf is the caller's function, not the one above: the arena charges other coins
    // but shares the checks, limits and goods.
    const ExchangeTableData* row = ExchangeTableData::getById(id);
    const char* error = objection(p, row, count);
    // Paying is tried only when nothing speaks against the exchange, and objection has made sure
    // by then that row isn't null.
    if (!error && !pay(p, {priceOf(*row, count)}, a)) error = "NOT_ENOUGH_COINS";
    if (error) return ErrorCode::getIdByType(error, 1);
    // Rows without a limit aren't counted.
    if (row->limit > 0) p.kept<ShopDay>().exchanges[row->id] += count;
    give(p, {items(row->itemId, int64_t{row->count} * count)}, a);
    did(p, Deed::Exchange, count, a, row->shop);
    return 0;
}

static void exchange(Player& p, const STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_EXCHANGE_ITEM_RESPONSE;
    if (const int32_t error = buy(p, ask.id, ask.count, priceOf, a)) a.refuse(Reply{ask.id, ask.count, false, error});
    else a.reply(Reply{ask.id, ask.count, true});
}

// The tournament sells the goods of the contest, but for its own coins, which lie in the bag.
static Amount priceInArena(const ExchangeTableData& row, int32_t count) {
    return inBag(row.costItemId, int64_t{row.price} * count);
}
static void exchangeInArena(Player& p, const STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_RESPONSE;
    const ExchangeTableData* row = ExchangeTableData::getById(ask.id);
    // The id comes from the client. Without this check any row could be asked for here, and would
    // be charged in its cost item even if its shop uses a purse.
    const bool isSold = row && row->costItemId == tournament::coin;
    const int32_t error = isSold ? buy(p, ask.id, ask.count, priceInArena, a) : ErrorCode::getIdByType("FAILED", 1);
    if (error) a.refuse(Reply{error});
    else a.reply(Reply{0, ask.id, ask.count});
}

// ---- What lies in the bag, and is only spent as something else

static const struct Coin {
    int32_t itemId;
    // intoPurse takes only the kind and id from this, and the number from the bag, so things
    // change one for one.
    Amount as;    // for each
} coins[] = {{132, points(RV_LADDER_COINS, 1)},
             {340, points(RV_CHAMPIONSHIP_COINS, 1)},
             {341, points(RV_CHAMPIONSHIP_COINS2, 1)},
             {722003, inBag(5003, 1)}};    // the picture of a need, which was sold once: a box with such a hero

static void intoPurse(Player& p, const Coin& coin, Answer& a) {
    // The 0 only fills the amount; what counts is the item. Seven of item 132 become seven
    // RV_LADDER_COINS.
    const int64_t count = held(p, inBag(coin.itemId, 0));
    if (count > 0 && pay(p, {inBag(coin.itemId, count)}, a)) give(p, {{coin.as.kind, coin.as.id, count}}, a);
}

// Changes all that he holds of the item, not just what came now. What the last row turns into,
// 5003, isn't a coin itself, so it stays in the bag.
static void thingCame(Player& p, const ROLE_ITEM_INFO& thing, int32_t, Answer& a) {
    if (const auto* coin = std::ranges::find(coins, thing.itemId, &Coin::itemId); coin != std::end(coins)) intoPurse(p, *coin, a);
}
// Runs at login, for coins that are already in the bag and so don't pass through thingCame.
static void emptyBag(Player& p, Answer& a) {
    for (const Coin& coin : coins) intoPurse(p, coin, a);
}

// ---- The calendar

static void beginDay(Player& p, Answer& a) {
    // Clears the counts against the limits, the refreshes and the hero offer in one go.
    p.kept<ShopDay>() = {};
    a.push(STRUCT_NCS_ROLE_EXCHANGE_DATA_RESULT{});
}

static void turnHeroWeek(Player& p, Answer& a) {
    // Worked out from the calendar alone, so it can run at each login as well as at the turn of
    // the week with the same result. The value goes from 1 to heroWeeks(): with 4 of them, week 9
    // gives 9 % 4 + 1 = 2. objection compares it with the week of a row.
    p.role().qianZhiExchange.week = weekOf(now()) % shops::heroWeeks() + 1;
    a.push(p.role().qianZhiExchange);
}

ANSWERS(look, exchange, exchangeInArena, refreshHeroMall, buyInHeroMall)
HOOKS(onNewDay(beginDay), onNewWeek(turnHeroWeek), onLogin(turnHeroWeek), onLogin(emptyBag), onItemGiven(thingCame))

}    // namespace server
