// The old merchant's goods, the same for everybody.
#include "protocol/coinshop.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "server/events.h"
#include "server/goods.h"
#include "server/worldfiles.h"

namespace server {

namespace {

struct CoinShop {
    // How many of each goods id he has bought in this run. Begin empties it, so the limits start
    // afresh with every run.
    std::map<int32_t, int32_t> bought;
    FIELDS(bought)
};

}    // namespace

KEPT(CoinShop, "coinShop")

static const std::map<int32_t, BubiShopData>& goods() {
    // Read on the first call and kept until the process ends, so a later change of the list shows
    // only after a restart.
    static const std::map<int32_t, BubiShopData> all = [] {
        std::map<int32_t, BubiShopData> byId;
        // The id is the place in the list, from 1. With two entries present, the next gets 3. Kept
        // counts refer to these ids, so reordering the list during a run would move them to other
        // goods.
        for (const BubiShopData& one : readWorldList<BubiShopData>("coinshop")) byId[int32_t(byId.size()) + 1] = one;
        return byId;
    }();
    return all;
}

static void tell(const Player& p, const Run&, Answer& a) {
    const auto& bought = p.kept<CoinShop>().bought;
    // The last field is true until he buys something in this run.
    a.push(STRUCT_NC_ACTIVITY_GUBI_DATA{bought, goods(), bought.empty()});
}

static void buy(Player& p, const STRUCT_NCS_ACTIVITY_GUBI_RECEIVE& ask, Answer& a) {
    constexpr int32_t refused = 1;
    const BubiShopData* row = findIn(goods(), ask.goodsId);
    auto& bought = p.kept<CoinShop>().bought;
    // Payment comes last, so that a failed check costs nothing. With a limit of 5 and 3 bought, a
    // count of 2 passes and 3 is refused.
    if (!eventRuns(p, EventType::CoinShop) || !row || p.level() < row->level || ask.count < 1 ||
        ask.count > row->limit - valueIn(bought, ask.goodsId) ||
        !pay(p, {inBag(row->costItemId, int64_t{row->price} * ask.count)}, a))
        return a.refuse(STRUCT_NCS_ACTIVITY_GUBI_RECEIVE_RES{refused});
    bought[ask.goodsId] += ask.count;
    for (const stuBGiftItem& reward : row->rewards)
        give(p, {Amount(reward.kind, reward.itemId, int64_t{reward.count} * ask.count)}, a);
    a.reply(STRUCT_NCS_ACTIVITY_GUBI_RECEIVE_RES{0, bought});
}

static void begin(Player& p, const Run&, Answer&) { p.kept<CoinShop>() = {}; }

ANSWERS(buy)
HOOKS(onRunBegins(EventType::CoinShop, begin), afterNotice(EventType::CoinShop, tell))

}    // namespace server
