// The mining shop: six goods for each player, drawn anew each day and for ingots.
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/BossTables.h"
#include "server/answers/Estate/mining.h"
#include "server/salemall.h"

namespace server {

namespace {

// Has the shape in which the game gets the shop, so mallOf can put the kept record straight into
// its answer.
struct MiningMall : CSCrossMiningMall {};    // without goods until he first looks on a day

}    // namespace

KEPT(MiningMall, "miningmall")

static void draw(MiningMall& mall, Dice& dice) {
    // What he has bought so far weighs in the draw: buyCount goes through RoleAssist first.
    drawOffers<CrossMiningMallItemTableData>(mall, RoleAssist::calculateXingyunzhiFromCrossMiningBuyCount(mall.buyCount),
                                             {.chanceAt100 = 40, .percents = {90, 90, 90, 80, 80, 70}}, dice);
}

// Serves as the price that buyOffer takes and, with a count of 1, to name what held counts.
static Amount ore(int64_t count) { return inBag(mining::ore, count); }

static STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_RESPONSE mallOf(const Player& p) {
    return {int32_t(held(p, ore(1))), p.kept<MiningMall>()};
}

static void look(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_REQUEST&, Answer& a) {
    // Draws only when there are no goods, so looking again doesn't change the offers. A player who
    // may not mine gets the shop as it is kept, perhaps empty.
    if (mayMine(p) && std::as_const(p).kept<MiningMall>().items.empty()) draw(p.kept<MiningMall>(), a.dice);
    a.reply(mallOf(p));
}

static void refresh(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MALL_DATA_REQUEST&, Answer& a) {
    constexpr int32_t refused = 1;
    using Reply = STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MALL_DATA_RESPONSE;
    MiningMall& mall = p.kept<MiningMall>();
    const int limit = mining::mallRenewals(p.value(RV_VIP));
    // Permission, then payment, then the draw: a refusal leaves the offers standing. The limit
    // depends on his VIP level.
    if (!mayMine(p) || !payForNewOffers<CrossMiningMallRefreshTableData>(p, mall, limit, a)) return a.refuse(Reply{refused});
    draw(mall, a.dice);
    a.reply(Reply{0, mallOf(p)});
}

static void buy(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_RESPONSE;
    const auto price = RoleAssist::getCrossMiningBuyNeedCoinNum;
    // The price goes along as a function, so buyOffer can reckon it for the offer it finds.
    if (!mayMine(p) || !buyOffer<CrossMiningMallItemTableData>(p, p.kept<MiningMall>(), ask.mallItemId, price, ore, a))
        return a.refuse(Reply{ask.mallItemId, false});
    a.reply(Reply{ask.mallItemId, true});
}

// Only empties the shop; the next look draws, so nothing is drawn for players who stay away.
static void newDay(Player& p, Answer&) { p.kept<MiningMall>() = {}; }

ANSWERS(look, refresh, buy)
HOOKS(onNewDay(newDay))

}    // namespace server
