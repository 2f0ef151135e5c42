// The mining shop: six goods for each player, drawn anew each day and for ingots.
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "server/answers/Estate/mining.h"

namespace server {

namespace {

struct MiningMall : CSCrossMiningMall {};    // without goods until he first looks on a day
enum Currency : int32_t { Ingots, Silver, Ore };

}    // namespace

KEPT(MiningMall, "miningmall")

// The luck, from 100 on, is the chance that the goods are cheaper.
static int32_t drawPricePercent(int luck, Dice& dice) {
    static constexpr int32_t sales[] = {90, 90, 90, 80, 80, 70};
    constexpr int chanceAt100 = 40;
    return dice.percent(chanceAt100 * luck / 100) ? dice.oneOf(sales) : 100;
}

// Two of each currency.
static void draw(CSCrossMiningMall& mall, Dice& dice) {
    const int luck = RoleAssist::calculateXingyunzhiFromCrossMiningBuyCount(mall.buyCount);
    mall.items.clear();
    for (const int32_t currency : {Ore, Silver, Ingots}) {
        std::vector<int32_t> goods;
        for (const auto& [id, row] : CrossMiningMallItemTableData::dataMap)
            if (row->currency == currency) goods.push_back(id);
        for (int i = 0; i < 2 && !goods.empty(); ++i) {
            const int32_t id = dice.oneOf(goods);
            std::erase(goods, id);
            mall.items.push_back({id, drawPricePercent(luck, dice)});
        }
    }
}

static STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_RESPONSE mallOf(const Player& p) {
    return {int32_t(held(p, inBag(miningOre, 1))), p.kept<MiningMall>()};
}

static void look(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_REQUEST&, Answer& a) {
    if (mayMine(p) && std::as_const(p).kept<MiningMall>().items.empty()) draw(p.kept<MiningMall>(), a.dice);
    a.reply(mallOf(p));
}

static void refresh(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MALL_DATA_REQUEST&, Answer& a) {
    constexpr int32_t refused = 1;
    using Reply = STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MALL_DATA_RESPONSE;
    MiningMall& mall = p.kept<MiningMall>();
    const auto* row = CrossMiningMallRefreshTableData::getById(mall.refreshCount + 1);
    const auto* vip = VipTableData::getById(p.value(RV_VIP));
    const bool may = row && vip && mayMine(p) && mall.refreshCount < vip->stoneMallRefreshes;
    if (!may || !pay(p, {ingots(row->price)}, a)) return a.refuse(Reply{refused});
    ++mall.refreshCount;
    draw(mall, a.dice);
    a.reply(Reply{0, mallOf(p)});
}

static Amount priceOf(const CrossMiningMallItemTableData& row, int32_t percent) {
    const int cost = RoleAssist::getCrossMiningBuyNeedCoinNum(row.id, percent);
    return row.currency == Ore ? inBag(miningOre, cost) : row.currency == Silver ? silver(cost) : ingots(cost);
}

static void buy(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_RESPONSE;
    MiningMall& mall = p.kept<MiningMall>();
    const auto offer = std::ranges::find(mall.items, ask.mallItemId, &CSCrossMiningMallItem::mallItemId);
    const auto* row = CrossMiningMallItemTableData::getById(ask.mallItemId);
    const bool may = row && mayMine(p) && offer != mall.items.end() && !offer->bought;
    if (!may || !pay(p, {priceOf(*row, offer->pricePercent)}, a)) return a.refuse(Reply{ask.mallItemId, false});
    offer->bought = 1;
    ++mall.buyCount;
    give(p, {items(row->item, row->count)}, a);
    a.reply(Reply{ask.mallItemId, true});
}

static void newDay(Player& p, Answer&) { p.kept<MiningMall>() = {}; }

ANSWERS(look, refresh, buy)
HOOKS(onNewDay(newDay))

}    // namespace server
