// Who comes back after whole days away may buy their rewards for a day: a unit of each kind for each day, three at most.
#include "Classes/public/BuyBackRules.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/Lookup.h"
#include "protocol/exchange.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/Orders.h"
#include "server/goods.h"
#include "server/guilds.h"

namespace server {

namespace {

// Sells a returning player the rewards of the days he missed. At login welcomeBack counts those
// days and opens an offer, which replaces an older one, and after the role sync tell sends it to
// the game. A purchase goes through judge, then payment, then the gifts, and lowers the units
// left. The offer holds units by index, one less than the kind in the table, and buyBack::kindAt
// leads back.
struct BuyBackOffer : STRUCT_NC_GETGOODS_IS_OPEN {};

// The game gets these numbers as results, so their order matters: they run from 1 to 8.
enum Result : int32_t { Bought = 1, LevelTooLow, FewerLeft, TooPoor, NothingLeft, TimeOver, NoOffer, TooPoorForAll };

}    // namespace

KEPT(BuyBackOffer, "buyback")

// What the game shows him for these units.
static Amounts giftsFor(const buyBack::Counts& units) {
    // Both callers hold an AsRole model of the player while they call this.
    std::vector<giftData> gifts;
    for (const auto& [index, count] : units) buyBack::addGifts(gifts, buyBack::kindAt(index), count);
    Amounts goods;
    for (const giftData& gift : gifts)
        goods.push_back(gift.type == DropKind::Item ? items(gift.id, gift.count) : Amount(gift.type, gift.id, gift.count));
    return goods;
}

// ---- The offer. It leaves out what he couldn't have earned: a dungeon that he never won, a guild that he hasn't.

static void open(Player& p, int32_t daysAway) {
    constexpr int32_t mostUnits = 3;
    buyBack::Counts counts;
    const bool inGuild = guildOf(p);
    {
        const AsRole model = asRole(p);
        // A kind whose single unit would give him nothing is left out. Kind 3 is stored under
        // index 2; after five days away it has 3 units, after two days 2.
        for (const auto [kind, row] : GetGoodsBackTableData::dataMap)
            if (!giftsFor({{kind - 1, 1}}).empty() && (kind != buyBack::GuildRewards || inGuild))
                counts[kind - 1] = std::min(daysAway, mostUnits);
    }
    p.kept<BuyBackOffer>() = {{.open = true, .day = daysAway, .startTime = now(), .counts = counts, .isNew = true}};
}

// The last second still counts: the offer ends only once more than buyBack::seconds have passed.
static bool hasEnded(const BuyBackOffer& offer) { return now() - offer.startTime > buyBack::seconds; }

static void welcomeBack(Player& p, Answer&) {
    // Counts whole days between the visits: last seen on day 10 and back on day 12 makes 1, back
    // on day 11 makes 0 and opens nothing.
    const int32_t daysAway = today() - dayOf(lastSeen(p)) - 1;
    if (daysAway > 0 && p.level() >= buyBack::fromLevel) open(p, daysAway);
}

static void tell(const Player& p, Answer& a) {
    const BuyBackOffer& offer = p.kept<BuyBackOffer>();
    // Without a running offer the game gets an empty one.
    a.push(offer.open && !hasEnded(offer) ? STRUCT_NC_GETGOODS_IS_OPEN(offer) : STRUCT_NC_GETGOODS_IS_OPEN{});
}

static void seen(Player& p, const STRUCT_ROLE_GETGOODSBACK_POING&, Answer&) { p.kept<BuyBackOffer>().isNew = false; }

// ---- Buying

static Result judge(const Player& p, const STRUCT_NCS_ROLE_GETGOODS_RECEIVE& ask) {
    const BuyBackOffer& offer = p.kept<BuyBackOffer>();
    if (p.level() < buyBack::fromLevel) return LevelTooLow;
    if (!offer.open) return NoOffer;
    if (hasEnded(offer)) return TimeOver;
    // For a purchase of everything, the kind and count of the request are not looked at.
    if (ask.all) return buyBack::anyLeft(offer.counts) ? Bought : NothingLeft;
    const int32_t left = valueIn(offer.counts, ask.kind);
    // The row is checked here because buy reads its price without asking again.
    if (left < 1 || !GetGoodsBackTableData::getById(buyBack::kindAt(ask.kind))) return NothingLeft;
    return ask.count >= 1 && ask.count <= left ? Bought : FewerLeft;
}

static void buy(Player& p, const STRUCT_NCS_ROLE_GETGOODS_RECEIVE& ask, Answer& a) {
    using Reply = STRUCT_NC_ROLE_GETGOODS_RESULE;
    if (const Result result = judge(p, ask); result != Bought) return a.refuse(Reply{result});
    buyBack::Counts& left = p.kept<BuyBackOffer>().counts;
    // A copy, since the loop below lowers the very counts that left refers to.
    const buyBack::Counts units = ask.all ? left : buyBack::Counts{{ask.kind, ask.count}};
    const int32_t kind = ask.all ? 0 : buyBack::kindAt(ask.kind);
    // Widened before multiplying, so that a large count can't overflow 32 bits.
    const int64_t price = ask.all ? buyBack::priceOfAll(left) : int64_t{GetGoodsBackTableData::getById(kind)->price} * ask.count;
    if (!pay(p, {ingots(price)}, a)) return a.refuse(Reply{ask.all ? TooPoorForAll : TooPoor});

    const Amounts goods = [&] {
        // The model ends with this block, before anything is given.
        const AsRole model = asRole(p);
        return giftsFor(units);
    }();
    give(p, goods, a);
    for (const auto& [index, count] : units) left[index] -= count;
    a.reply(Reply{Bought, ask.all, kind, ask.count, left});
}

static void missDays(Player& p, const Words& w, Answer& a) {
    if (w.number(0) < 1) throw BadOrder("he must have missed a day");
    open(p, w.number(0));
    // He is already in the game, so no role sync will bring him the offer.
    tell(p, a);
}

ANSWERS(buy, seen)
HOOKS(onLogin(welcomeBack), afterRoleSync(tell))
static const Orders orders{{"missed", "DAYS", missDays}};

}    // namespace server
