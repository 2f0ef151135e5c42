// The rows of the mall: props and boxes for silver or ingots, packs for money. And the two daily gifts of a VIP level.
#include "protocol/mall.h"

#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "server/Deeds.h"
#include "server/events.h"
#include "server/payments.h"

namespace server {

namespace {

// Sells the rows of the mall in two ways and hands out the VIP gifts. Silver and ingots go through
// buy, which checks, charges, gives and counts at once. Packs for money go through the functions
// listed in sold, which the payments call. Both share mayHave for the conditions and count for the
// limits, so a purchase either way lowers what is left of an item. A new day clears the counts
// that end with it.
struct MallPurchases : std::map<int32_t, int32_t> {};    // by item. The role sync has them too, but only up to 255

}    // namespace

KEPT(MallPurchases, "mallpurchases")

// ---- Limits

static int32_t bought(const Player& p, const MallTableData& row) { return valueIn(p.kept<MallPurchases>(), row.itemId); }
static int32_t limitFor(const Player& p, const MallTableData& row) {
    return RoleAssist::getCanBuyCountPerDay(&row, p.value(RV_VIP));
}

// With a limit of 5 and 3 bought, up to 2 more pass. A limit below 0 means none, and endless rows
// are sold one at a time.
static bool isWithinLimit(const Player& p, const MallTableData& row, int32_t count) {
    if (mall::isEndless(row)) return count == 1;
    return limitFor(p, row) < 0 || count <= limitFor(p, row) - bought(p, row);
}

static bool mayHave(const Player& p, const MallTableData& row, int32_t count) {
    if (!mall::fitsLevel(row, p.level()) || p.value(RV_VIP) < row.vipLevel || !isWithinLimit(p, row, count)) return false;
    // An activityType of 0 ties the row to no event; otherwise that event must be running.
    return row.activityType == 0 || eventRuns(p, ActivityType{row.activityType});
}

// As in the game, what has no limit isn't counted: its price never rises.
static void count(Player& p, const MallTableData& row, int32_t more, Answer& a) {
    // The full number is kept here, while the role's copy has to fit a byte: 250 and 10 more are
    // kept as 260 and shown as 255.
    if (limitFor(p, row) >= 0)
        p.role().mall.bought[row.itemId] = uint8_t(std::min(p.kept<MallPurchases>()[row.itemId] += more, 255));
    did(p, Deed::Buy, more, a, row.id);
}

// ---- For silver and ingots

static void buy(Player& p, const STRUCT_NC_MALL_BUY_ITEM& ask, Answer& a) {
    using Reply = STRUCT_NS_MALL_BUY_ITEM_RES;
    // Echoes the request, so that the game can tell which purchase failed.
    const Reply refusal{.mallItemId = ask.mallItemId, .count = ask.count, .quiet = ask.quiet};
    const MallTableData* row = MallTableData::getById(ask.mallItemId);
    // Rows for money are turned down here, or they could be had without a payment.
    if (!row || row->tab == mall::Cards || mall::isForMoney(*row)) return a.refuse(refusal);
    if (ask.count < 1 || ask.count > mall::mostAtOnce || !mayHave(p, *row, ask.count)) return a.refuse(refusal);
    // The price depends on how many he bought before, so it must be worked out before count raises
    // that number.
    const int32_t price = RoleAssist::getBuyTotalPrice(row, bought(p, *row), ask.count);
    if (!pay(p, {points(mall::purseOf(row->currency), price)}, a)) return a.refuse(refusal);
    give(p, {items(row->itemId, ask.count)}, a);
    count(p, *row, ask.count, a);
    a.reply(Reply{row->id, ask.count, true, bought(p, *row), ask.quiet});
}

// ---- Packs

static void tellOwnPacks(const Player& p, Answer& a) {
    // Here ups are the packs he has bought and downs those on offer.
    a.push(STRUCT_NCS_ROLE_UPDOWN_DATA{p.role().mall.ups, p.role().mall.downs});
}

// Those for his level that he hasn't bought. False: they are the same as before.
static bool offerOwnPacks(Player& p) {
    const RoleShangcheng& known = std::as_const(p).role().mall;
    std::vector<int32_t> offered;
    for (const auto [id, row] : MallTableData::dataMap)
        if (row->tab == mall::OwnPacks && mall::fitsLevel(*row, p.level()) && !std::ranges::count(known.ups, id))
            offered.push_back(id);
    // Both lists follow the order of the table, so comparing them as they are is enough.
    if (offered == known.downs) return false;
    p.role().mall.downs = offered;
    return true;
}

static bool mayBuyPack(const Player& p, CHONGZHI_TYPE kind) {
    const MallTableData* row = RoleAssist::getMallDataByChongZhiType(kind);
    if (!row || !mall::isForMoney(*row) || !mayHave(p, *row, 1)) return false;
    // One of his own packs must be on his present offer; once bought it has left that list and is
    // refused.
    return row->tab != mall::OwnPacks || std::ranges::count(p.role().mall.downs, row->id);
}

static int32_t priceOfPack(const Player& p, CHONGZHI_TYPE kind) {
    // Expects a kind that has a row, as mayBuyPack demands.
    return RoleAssist::getMoneyOfChongzhiType(kind, bought(p, *RoleAssist::getMallDataByChongZhiType(kind)));
}

// True for a pack paid on an earlier day whose limit ends with the day: by now he may buy it
// again.
static bool hasReturned(const Payment& payment) {
    const MallTableData* row = RoleAssist::getMallDataByChongZhiType(payment.kind);
    return row && !payment.isOfToday() && mall::endsWithTheDay(row->itemId);
}

// It comes opened: he has paid for what its dialog lists.
static Rewards givePack(Player& p, const Payment& payment, Answer& a) {
    const MallTableData* row = RoleAssist::getMallDataByChongZhiType(payment.kind);
    if (!row) return giveIngotsFor(p, payment, a);    // the row has gone since the order was opened
    // A pack that has returned doesn't use up today's limit, but the deed still counts. The other
    // branch reports it inside count, so it is told once either way.
    if (!hasReturned(payment)) count(p, *row, 1, a);
    else did(p, Deed::Buy, 1, a, row->id);
    // Must come before the new offer is made, or the pack just bought would stay in it.
    if (row->tab == mall::OwnPacks) p.role().mall.ups.push_back(row->id);
    offerOwnPacks(p);
    const GiftBagTableData* bag = GiftBagTableData::getById(row->itemId);
    // A pack without a gift bag row is given as the item itself.
    return bag ? giveDrop(p, bag->dropId, a) : give(p, {items(row->itemId, 1)}, a);
}

static void tellPack(const Player& p, Payment& payment, Answer& a) {
    const MallTableData* row = RoleAssist::getMallDataByChongZhiType(payment.kind);
    if (!row) return;
    tellOwnPacks(p, a);
    a.push(STRUCT_NS_MALL_BUY_ITEM_RES{
        .mallItemId = row->id, .count = 1, .success = true, .boughtToday = bought(p, *row), .quiet = true});
}

// Pushes nothing, as pushState sends the whole role with these lists.
static void offerAtLogin(Player& p, Answer&) { offerOwnPacks(p); }

static void offerForLevel(Player& p, int32_t, Answer& a) {
    // Not every level changes the offer, so the game hears only of a new one.
    if (offerOwnPacks(p)) tellOwnPacks(p, a);
}

// ---- The daily gifts

static void takeVipGift(Player& p, const STRUCT_NC_ROLE_VIP_DAY_GIFT_GET& ask, Answer& a) {
    constexpr int32_t free = 0, paid = 1;
    ROLE_ACTIVITY_INFO& info = p.role().activity;
    const VipTableData* vip = VipTableData::getById(p.value(RV_VIP));
    // Each gift is taken once until beginDay clears its mark. Payment is the last condition, so a
    // second request for the paid gift costs nothing. Whatever happens, the reply carries the
    // marks as they now stand.
    if (vip && ask.gift == free && !info.vipFreeGiftTaken) {
        info.vipFreeGiftTaken = true;
        giveDrop(p, vip->freeWelfareDrop, a);
    } else if (vip && ask.gift == paid && !info.vipPaidGiftBought && pay(p, {ingots(vip->welfarePrice)}, a)) {
        info.vipPaidGiftBought = true;
        giveDrop(p, vip->welfareDrop, a);
        did(p, Deed::Buy, 1, a);
    }
    a.reply(STRUCT_NS_ROLE_VIP_DAY_GIFT_UPDATE{.paidTaken = info.vipPaidGiftBought, .freeTaken = info.vipFreeGiftTaken});
}

// ---- The day

static void beginDay(Player& p, Answer& a) {
    // Counts of other items outlast the day. Both maps are cleared by the same test, so that the
    // role's copy doesn't drift from the full one.
    const auto endsToday = [](const auto& entry) { return mall::endsWithTheDay(entry.first); };
    std::erase_if(p.kept<MallPurchases>(), endsToday);
    std::erase_if(p.role().mall.bought, endsToday);
    a.push(MessageId::MallNewDay, None{});

    ROLE_ACTIVITY_INFO& info = p.role().activity;
    info.vipFreeGiftTaken = info.vipPaidGiftBought = false;
    a.push(STRUCT_NS_ROLE_VIP_DAY_GIFT_UPDATE{});
}

// Ties the payment kinds from 1000 to 2000 to the pack functions above.
static const RechargeKinds sold{{.from = 1000,
                                 .to = 2000,
                                 .mayBuy = mayBuyPack,
                                 .price = priceOfPack,
                                 .give = givePack,
                                 .tell = tellPack,
                                 .hasReturned = hasReturned}};
ANSWERS(buy, takeVipGift)
HOOKS(onNewDay(beginDay), onLogin(offerAtLogin), onLevelUp(offerForLevel))

}    // namespace server
