// The guild's mall: six goods for each member, drawn anew each day and for ingots.
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/names/Building.h"
#include "server/answers/Guild/Hall/coins.h"
#include "server/guilds.h"
#include "server/salemall.h"

namespace server {

namespace {

struct GuildMall : CSFamilyerMall {};    // without goods until he first looks on a day

}    // namespace

KEPT(GuildMall, "guildmall")

static bool mayShop(const Player& p) {
    const Guild* guild = guildOf(p);
    return guild && guild->hasOpened(Building::GuildMall);
}

// The scrolls that call beasts, and pieces of them, are of no use before beasts come.
static bool callsNoBeast(const FamilyMallItemTableData& goods) {
    return !firstWhere<SSZhaohuanxiaohaoTableData>(
        [&](const auto& call) { return goods.itemId == call.scrollItem || goods.itemId == call.pieceItem; });
}

static void draw(Player& p, Dice& dice) {
    GuildMall& mall = p.kept<GuildMall>();
    const bool beastsCome = guildOf(p)->hasOpened(Building::GuildBeastChallenge);
    drawOffers<FamilyMallItemTableData>(mall, RoleAssist::calculateFamilyXingyunzhiFromFamilyBuyCount(mall.buyCount),
                                        {.chanceAt100 = 30, .percents = {80, 80, 80, 80, 80, 80, 50, 50, 50, 10}}, dice,
                                        beastsCome ? everything<FamilyMallItemTableData> : callsNoBeast);
}

static STRUCT_NS_FAMILY_ASK_MALL_DATA mallOf(const Player& p) {
    return {guildCoinsOf(p), mayShop(p) ? p.kept<GuildMall>() : GuildMall()};
}

static void look(Player& p, const STRUCT_NC_FAMILY_ASK_MALL_DATA&, Answer& a) {
    if (mayShop(p) && p.kept<GuildMall>().items.empty()) draw(p, a.dice);
    a.reply(mallOf(p));
}

static void refresh(Player& p, const STRUCT_NC_FAMILY_REFRESH_MALL_DATA&, Answer& a) {
    constexpr int32_t refused = -1;
    using Reply = STRUCT_NS_FAMILY_REFRESH_MALL_DATA;
    GuildMall& mall = p.kept<GuildMall>();
    const int limit = RoleAssist::getFamilyMallRefreshTimes(p.value(RV_VIP));
    if (!mayShop(p) || !payForNewOffers<FamilyMallRefreshTableData>(p, mall, limit, a)) return a.refuse(Reply{refused});
    draw(p, a.dice);
    a.reply(Reply{0, mallOf(p)});
}

static void buy(Player& p, const STRUCT_NCS_FAMILY_BUY_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_BUY_RESPONSE;
    const auto price = RoleAssist::getFamilyBuyNeedCoinNum;
    if (!mayShop(p) || !buyOffer<FamilyMallItemTableData>(p, p.kept<GuildMall>(), ask.mallItemId, price, guildCoins, a))
        return a.refuse(Reply{ask.mallItemId, false});
    a.reply(Reply{ask.mallItemId, true});
    a.push(mallOf(p));    // after the reply, from whose cell the goods fly
}

// Who has the mall before him at midnight sees the new goods.
static void newDay(Player& p, Answer& a) {
    const bool hadLooked = !p.kept<GuildMall>().items.empty();
    p.kept<GuildMall>() = {};
    if (!hadLooked || !mayShop(p) || !a.world.isOnline(p)) return;
    draw(p, a.dice);
    a.push(mallOf(p));
}

ANSWERS(look, refresh, buy)
HOOKS(onNewDay(newDay))

}    // namespace server
