// The guild's mall: six goods for each member, drawn anew each day and for ingots.
#include "protocol/guildmall.h"

#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/names/Building.h"
#include "server/answers/Guild/Hall/coins.h"
#include "server/guilds.h"

namespace server {

namespace {

struct GuildMall : CSFamilyerMall {};    // without goods until he first looks on a day

}    // namespace

KEPT(GuildMall, "guildmall")

static bool mayShop(const Player& p) {
    const Guild* guild = guildOf(p);
    return guild && guild->hasOpened(Building::GuildMall);
}

// The luck, from 100 on, is the chance that the goods are cheaper.
static int32_t drawPricePercent(int luck, Dice& dice) {
    static constexpr int32_t sales[] = {80, 80, 80, 80, 80, 80, 50, 50, 50, 10};
    constexpr int chanceAt100 = 30;
    return dice.percent(chanceAt100 * luck / 100) ? dice.oneOf(sales) : 100;
}

// Two of each currency.
static void draw(CSFamilyerMall& mall, Dice& dice) {
    const int luck = RoleAssist::calculateFamilyXingyunzhiFromFamilyBuyCount(mall.buyCount);
    mall.items.clear();
    for (const int currency : {guilds::Coins, guilds::Silver, guilds::Ingots}) {
        std::vector<int32_t> goods;
        for (auto [id, row] : FamilyMallItemTableData::dataMap)
            if (row->currency == currency) goods.push_back(id);
        for (int i = 0; i < 2 && !goods.empty(); ++i) {
            const int32_t id = dice.oneOf(goods);
            std::erase(goods, id);
            mall.items.push_back({id, drawPricePercent(luck, dice)});
        }
    }
}

static STRUCT_NS_FAMILY_ASK_MALL_DATA mallOf(const Player& p) {
    return {guildCoinsOf(p), mayShop(p) ? p.kept<GuildMall>() : GuildMall()};
}

static void look(Player& p, const STRUCT_NC_FAMILY_ASK_MALL_DATA&, Answer& a) {
    if (mayShop(p) && p.kept<GuildMall>().items.empty()) draw(p.kept<GuildMall>(), a.dice);
    a.reply(mallOf(p));
}

static void refresh(Player& p, const STRUCT_NC_FAMILY_REFRESH_MALL_DATA&, Answer& a) {
    constexpr int32_t refused = -1;
    using Reply = STRUCT_NS_FAMILY_REFRESH_MALL_DATA;
    GuildMall& mall = p.kept<GuildMall>();
    const FamilyMallRefreshTableData* row = FamilyMallRefreshTableData::getById(mall.refreshCount + 1);
    const bool may = row && mayShop(p) && mall.refreshCount < RoleAssist::getFamilyMallRefreshTimes(p.value(RV_VIP));
    if (!may || !pay(p, {ingots(row->price)}, a)) return a.refuse(Reply{refused});
    ++mall.refreshCount;
    draw(mall, a.dice);
    a.reply(Reply{0, mallOf(p)});
}

static Amount priceOf(const FamilyMallItemTableData& row, int32_t percent) {
    const int cost = RoleAssist::getFamilyBuyNeedCoinNum(row.id, percent);
    return row.currency == guilds::Coins ? guildCoins(cost) : row.currency == guilds::Silver ? silver(cost) : ingots(cost);
}

static void buy(Player& p, const STRUCT_NCS_FAMILY_BUY_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_BUY_RESPONSE;
    GuildMall& mall = p.kept<GuildMall>();
    const auto offer = std::ranges::find(mall.items, ask.mallItemId, &CSFamilyerMallItem::mallItemId);
    const FamilyMallItemTableData* row = FamilyMallItemTableData::getById(ask.mallItemId);
    const bool may = row && mayShop(p) && offer != mall.items.end() && !offer->bought;
    if (!may || !pay(p, {priceOf(*row, offer->pricePercent)}, a)) return a.refuse(Reply{ask.mallItemId, false});
    offer->bought = 1;
    ++mall.buyCount;
    give(p, {items(row->itemId, row->count)}, a);
    a.reply(Reply{ask.mallItemId, true});
    a.push(mallOf(p));    // after the reply, from whose cell the goods fly
}

// Who has the mall before him at midnight sees the new goods.
static void newDay(Player& p, Answer& a) {
    const bool hadLooked = !p.kept<GuildMall>().items.empty();
    p.kept<GuildMall>() = {};
    if (!hadLooked || !mayShop(p) || !a.world.isOnline(p)) return;
    draw(p.kept<GuildMall>(), a.dice);
    a.push(mallOf(p));
}

ANSWERS(look, refresh, buy)
HOOKS(onNewDay(newDay))

}    // namespace server
