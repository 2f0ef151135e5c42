// The two merchants in the city's streets. Each trades one or two things for a third while his event runs. The mysterious one
// has the same goods for everybody; the walking one carries a few of many, and fetches others when he is asked.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/limitedevents.h"
#include "protocol/merchant.h"
#include "server/events.h"
#include "server/goods.h"

#include <numeric>

namespace server {

namespace {

// One side of a trade. The two conversions let the same lists serve for paying, giving and the
// messages to the game.
struct Thing {
    DROP_TYPE kind;
    int32_t id, count;
    operator RewardItem() const { return {.kind = uint8_t(kind), .id = id, .count = count}; }
    operator activity_xianshiduihuan_config() const { return {kind, id, count}; }
};

// Its id is its place in the list, from 1.
struct Trade {
    // All of them are due together: two entries mean both, not a choice.
    std::vector<Thing> costs;
    Thing reward;
    int32_t limit;
    // Only the mysterious merchant's lists set it; it goes to the game as the entry's kind.
    int32_t badge = 0;
};

enum Badge : int32_t { GoodValue = 1, Fine, Rare };

struct MysteriousTrades {
    // Trades made in this run, by trade id.
    std::map<int32_t, int32_t> used;
    FIELDS(used)
};

struct WalkingTrades {
    // Ids into walkingGoods, as fetchOthers drew them. The counts in used belong to these goods
    // and are cleared with them.
    std::vector<int32_t> goods;
    std::map<int32_t, int32_t> used;
    // They count in opposite directions: the free ones down from freeADay to 0, the paid ones up
    // from 0 to paidADay.
    int32_t freeRefreshes{}, paidRefreshes{};
    FIELDS(goods, used, freeRefreshes, paidRefreshes)
};

}    // namespace

KEPT(MysteriousTrades, "mysteriousTrades")
KEPT(WalkingTrades, "walkingTrades")

static Thing item(int32_t id, int32_t count) { return {DropKind::Item, id, count}; }
// Coins, gold and souls have no item id; the kind alone says what they are, so the id is 0.
static Thing coins(int32_t count) { return {DropKind::Silver, 0, count}; }
static Thing gold(int32_t count) { return {DropKind::Ingots, 0, count}; }
static Thing souls(int32_t count) { return {DropKind::HeroSouls, 0, count}; }

constexpr int32_t greenToken = 10, bun = 98, chickenLeg = 99, amethyst = 100, spiritStone = 119, forgeStone = 120, crystal = 121,
                  purpleToken = 133, spiritGrass = 234, whetstone = 250, starPearl = 255, scroll = 800, book = 801, canon = 802,
                  zhangFei = 25003, huangZhong = 25005;

// The place in the list is the id that the game sends and that used is kept under. An insertion in
// the middle would move the counts of a running event to other trades. The first entry gives three
// chicken legs for one bun, up to five times a run.
static const std::vector<Trade>& mysteriousGoods() {
    static const std::vector<Trade> all{
        {{item(bun, 1)}, item(chickenLeg, 3), 5, GoodValue},
        {{item(greenToken, 10)}, item(purpleToken, 1), 5, Fine},
        {{item(purpleToken, 10), gold(300)}, item(huangZhong, 1), 1, Rare},
        {{coins(15000)}, item(book, 5), 5, GoodValue},
        {{item(book, 10)}, item(canon, 5), 3, Fine},
        {{souls(200)}, item(starPearl, 10), 3, Fine},
        {{item(spiritStone, 1), item(forgeStone, 5)}, item(crystal, 3), 3, Fine},
        {{item(greenToken, 20), coins(100000)}, item(zhangFei, 1), 1, Rare},
    };
    return all;
}

// Players keep ids from this list as their current goods, so a new trade belongs at the end. There
// must be at least as many entries as offered, since fetchOthers draws that many different ones.
static const std::vector<Trade>& walkingGoods() {
    static const std::vector<Trade> all{
        {{item(bun, 1)}, item(book, 3), 5},
        {{item(bun, 3)}, coins(30000), 3},
        {{item(scroll, 60)}, item(book, 1), 5},
        {{item(scroll, 100), coins(5000)}, item(canon, 1), 3},
        {{item(book, 5)}, item(greenToken, 1), 5},
        {{item(greenToken, 5)}, item(starPearl, 10), 3},
        {{item(greenToken, 8), coins(20000)}, item(purpleToken, 1), 2},
        {{item(purpleToken, 1)}, item(greenToken, 6), 3},
        {{coins(20000)}, item(bun, 2), 5},
        {{coins(15000)}, item(book, 5), 3},
        {{coins(30000)}, item(greenToken, 2), 2},
        {{coins(60000), item(whetstone, 5)}, item(amethyst, 2), 2},
        {{gold(30)}, item(canon, 2), 3},
        {{gold(60)}, item(starPearl, 12), 2},
        {{gold(100), item(greenToken, 5)}, item(purpleToken, 3), 1},
        {{souls(200)}, item(whetstone, 10), 3},
        {{souls(300), coins(10000)}, item(spiritStone, 5), 2},
        {{item(spiritStone, 1)}, item(forgeStone, 8), 3},
        {{item(forgeStone, 6)}, item(crystal, 1), 3},
        {{item(whetstone, 20)}, item(spiritGrass, 3), 2},
    };
    return all;
}

// Turns an id from 1 into a place from 0, and gives null for an id outside the list. With eight
// trades, 8 is the last and both 0 and 9 give null. The ids come from the game, so callers must
// test the result.
static const Trade* tradeIn(const std::vector<Trade>& all, int32_t id) {
    return id >= 1 && id <= std::ssize(all) ? &all[size_t(id) - 1] : nullptr;
}

enum class Traded { Yes, NoneLeft, TooPoor };
// The limit is tested before paying, so a sold-out trade costs nothing. The count is a reference
// into the player's kept data and rises only once the price is paid. All costs go to pay in a
// single call, so none is charged separately here.
static Traded trade(Player& p, const Trade& trade, int32_t& used, Answer& a) {
    if (used >= trade.limit) return Traded::NoneLeft;
    Amounts price;
    for (const Thing& cost : trade.costs) price.push_back(RewardItem(cost));
    if (!pay(p, price, a)) return Traded::TooPoor;
    ++used;
    give(p, {RewardItem(trade.reward)}, a);
    return Traded::Yes;
}

// ================================================================ The mysterious one

static void beginMysterious(Player& p, const Run&, Answer&) { p.kept<MysteriousTrades>() = {}; }

static void tellMysterious(const Player& p, const Run& run, Answer& a) {
    STRUCT_NS_ACTIVITY_GET_XIANSHIDUIHUAN_INFO info{.open = 1, .secondsLeft = run.end() - now()};
    // The id is counted along with the list, from 1, so that it matches what tradeIn expects when
    // the game sends it back.
    for (int32_t id = 1; const Trade& each : mysteriousGoods()) {
        info.entries[id] = {.id = id,
                            .kind = each.badge,
                            .costs = {each.costs.begin(), each.costs.end()},
                            .rewards = {each.reward},
                            .limit = each.limit,
                            .used = valueIn(p.kept<MysteriousTrades>().used, id, 0)};
        ++id;
    }
    a.push(info);
}

static void tellTimeLeft(const Player& p, const STRUCT_NCS_ACTIVITY_GET_XIANSHIDUIHUAN_LEFT_TIME&, Answer& a) {
    const Run run = runOf(p, EventType::MysteryMerchant);
    // Without a run the answer is -1, which can't be mistaken for a run in its last second.
    a.reply(STRUCT_NCS_ACTIVITY_GET_XIANSHIDUIHUAN_LEFT_TIME_RESULT{run ? run.end() - now() : -1});
}

static void tradeMysterious(Player& p, const STRUCT_NCS_ACTIVITY_XIANSHIDUIHUAN& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_XIANSHIDUIHUAN_RESULT;
    constexpr int32_t refused = 1, closed = 8;
    // A closed event has its own code; an unknown id, a used-up limit and a lack of means all
    // share the other one.
    if (!eventRuns(p, EventType::MysteryMerchant)) return a.refuse(Reply{ask.entryId, closed});
    const Trade* wanted = tradeIn(mysteriousGoods(), ask.entryId);
    // The id is tested first: looking it up in used creates an entry of 0, and an unknown id
    // mustn't leave one in the kept data.
    if (!wanted || trade(p, *wanted, p.kept<MysteriousTrades>().used[ask.entryId], a) != Traded::Yes)
        return a.refuse(Reply{ask.entryId, refused});
    a.reply(Reply{ask.entryId});
}

// ================================================================ The walking one

constexpr int32_t offered = 6, freeADay = 2, paidADay = 5, refreshCost = 30;
// The numbers depend on the question. -2 means too low a level when opening, none left when
// trading and no money when refreshing; -3 means too poor when trading and no refresh left when
// refreshing. Use the name that suits the message.
enum WalkingResult : int32_t { Agreed, Closed = -1, TooLow = -2, NoneLeft = -2, TooPoor = -3, NoMoney = -2, NoRefresh = -3 };

static int32_t levelForWalking(const Run& run) {
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    // Without a table row the level is 0. OpenWalking may therefore call this before it has tested
    // the run.
    return event ? event->level : 0;
}

// Draws six different trades and forgets the old counts. A trade that is drawn again after a
// refresh therefore has its full limit once more.
static void fetchOthers(WalkingTrades& his, Dice& dice) {
    std::vector<int32_t> all(walkingGoods().size());
    std::iota(all.begin(), all.end(), 1);
    his.goods.clear();
    his.used.clear();
    for (int32_t i = 0; i < offered; ++i) {
        // The range shrinks along with the list: 20 ids for the first draw, 15 for the sixth.
        // Erasing the drawn id below is what keeps the goods different.
        const auto drawn = all.begin() + dice.below(int(all.size()));
        his.goods.push_back(*drawn);
        all.erase(drawn);
    }
}

static std::map<int32_t, activity_walkshop_data> goodsOf(const Player& p) {
    std::map<int32_t, activity_walkshop_data> goods;
    const WalkingTrades& his = p.kept<WalkingTrades>();
    // A kept id that is no longer in the list is left out instead of being looked up. The map
    // sorts by id, so the order of drawing isn't passed on.
    for (const int32_t id : his.goods)
        if (const Trade* each = tradeIn(walkingGoods(), id))
            goods[id] = {id, {each->costs.begin(), each->costs.end()}, {each->reward}, each->limit, valueIn(his.used, id, 0)};
    return goods;
}

static void tellWalking(const Player& p, const Run& run, Answer& a) {
    const WalkingTrades& his = p.kept<WalkingTrades>();
    a.push(STRUCT_NS_ACTIVITY_WALKSHOP_SEND_INFO{.beginTime = run.begin,
                                                 .lengthSeconds = run.length,
                                                 .secondsLeft = run.end() - now(),
                                                 .level = levelForWalking(run),
                                                 .goods = goodsOf(p),
                                                 .freeRefreshes = his.freeRefreshes,
                                                 .freePerDay = freeADay,
                                                 .refreshCost = refreshCost,
                                                 .refreshLimit = paidADay,
                                                 .refreshes = his.paidRefreshes});
}

static void beginWalking(Player& p, const Run&, Answer& a) {
    // Replaces everything from the last run, then draws the first goods, as an empty list would
    // leave nothing to trade.
    WalkingTrades& his = p.kept<WalkingTrades>() = {.freeRefreshes = freeADay};
    fetchOthers(his, a.dice);
}

static void beginWalkingDay(Player& p, Answer& a) {
    const Run run = runOf(p, EventType::OldMerchant);
    if (!run) return;
    WalkingTrades& his = p.kept<WalkingTrades>();
    // A new day renews only the refreshes. The goods and their counts stay until he refreshes or a
    // new run begins.
    his.freeRefreshes = freeADay;
    his.paidRefreshes = 0;
    tellWalking(p, run, a);
}

static void openWalking(const Player& p, const STRUCT_NC_ACTIVITY_WALKSHOP_OPEN_UI&, Answer& a) {
    using Reply = STRUCT_NS_ACTIVITY_WALKSHOP_OPEN_UI;
    const Run run = runOf(p, EventType::OldMerchant);
    const int32_t level = levelForWalking(run);
    if (!run) return a.refuse(Reply{Closed});
    // The needed level goes along with the refusal, so that the game can show it.
    if (p.level() < level) return a.refuse(Reply{TooLow, 0, level});
    a.reply(Reply{Agreed, run.end() - now(), level});
}

static void refreshWalking(Player& p, const STRUCT_NC_ACTIVITY_WALKSHOP_REFRESH&, Answer& a) {
    WalkingTrades& his = p.kept<WalkingTrades>();
    // Reads the goods and the counts when it is called, not here. The same helper thus reports the
    // old state in a refusal and the new one after a refresh.
    const auto reply = [&](int32_t result) {
        return STRUCT_NS_ACTIVITY_WALKSHOP_REFRESH{result, goodsOf(p), his.freeRefreshes, refreshCost, his.paidRefreshes};
    };
    if (!eventRuns(p, EventType::OldMerchant)) return a.refuse(reply(Closed));
    // Free refreshes go first. After them the daily limit is tested before paying, and the count
    // rises only after paying. In a day he can refresh twice for nothing and five times for 30
    // ingots each, 150 in all.
    if (his.freeRefreshes > 0) --his.freeRefreshes;
    else if (his.paidRefreshes >= paidADay) return a.refuse(reply(NoRefresh));
    else if (!pay(p, {ingots(refreshCost)}, a)) return a.refuse(reply(NoMoney));
    else ++his.paidRefreshes;
    fetchOthers(his, a.dice);
    a.reply(reply(Agreed));
}

static void tradeWalking(Player& p, const STRUCT_NC_ACTIVITY_WALKSHOP_DUIHUAN& ask, Answer& a) {
    const auto answer = [&](int32_t result) { return STRUCT_NS_ACTIVITY_WALKSHOP_DUIHUAN{ask.goodsId, result}; };
    if (!eventRuns(p, EventType::OldMerchant)) return a.refuse(answer(Closed));
    WalkingTrades& his = p.kept<WalkingTrades>();
    // Only what the merchant carries for this player now can be traded; any other id counts as
    // none left, even if it is in the full list.
    const Trade* wanted = std::ranges::count(his.goods, ask.goodsId) ? tradeIn(walkingGoods(), ask.goodsId) : nullptr;
    const Traded traded = wanted ? trade(p, *wanted, his.used[ask.goodsId], a) : Traded::NoneLeft;
    if (traded == Traded::Yes) a.reply(answer(Agreed));
    else a.refuse(answer(traded == Traded::NoneLeft ? NoneLeft : TooPoor));
}

ANSWERS(tellTimeLeft, tradeMysterious, openWalking, refreshWalking, tradeWalking)
HOOKS(onRunBegins(EventType::MysteryMerchant, beginMysterious), afterNotice(EventType::MysteryMerchant, tellMysterious),
      onRunBegins(EventType::OldMerchant, beginWalking), afterNotice(EventType::OldMerchant, tellWalking),
      onNewDay(beginWalkingDay))

}    // namespace server
