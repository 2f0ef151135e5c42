// Gifts for the ingots that a player spends during the event. He takes each once.
#include "Classes/public/names/EventType.h"
#include "protocol/limitedevents.h"
#include "server/events.h"
#include "server/goods.h"
#include "server/leftovers.h"
#include "server/worldfiles.h"

namespace server {

namespace {

struct MoneyHome {
    // The sum for this run. Taking a gift doesn't lower it, so one sum opens every gift whose
    // requirement it reaches.
    int32_t spent{};
    std::vector<int32_t> taken;
    FIELDS(spent, taken)
};

}    // namespace

KEPT(MoneyHome, "moneyHome")

static std::vector<sXiaoXiaoLeData> giftsOf(const Player& p) {
    // The list is read once and shared, while each call copies it, because the claimed marks
    // differ from player to player.
    static const std::vector<sXiaoXiaoLeData> all = readWorldList<sXiaoXiaoLeData>("moneyhome");
    std::vector<sXiaoXiaoLeData> gifts = all;
    for (sXiaoXiaoLeData& gift : gifts) gift.claimed = std::ranges::count(p.kept<MoneyHome>().taken, gift.giftId) > 0;
    return gifts;
}

static STRUCT_NC_ACTIVITY_XIAOXIAOLE_DATA stateOf(const Player& p) { return {p.kept<MoneyHome>().spent, giftsOf(p)}; }
static void tell(const Player& p, const Run&, Answer& a) { a.push(stateOf(p)); }
static void open(const Player& p, const STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETDATA&, Answer& a) { a.reply(stateOf(p)); }

static void count(Player& p, int32_t ingots, Answer& a) {
    const Run run = runOf(p, EventType::MoneyGoHome);
    if (!run) return;
    int32_t& spent = p.kept<MoneyHome>().spent;
    // Stops at the largest number instead of overflowing: with room for 10 more and 50 spent, only
    // 10 are added.
    spent += std::min(ingots, INT32_MAX - spent);
    tell(p, run, a);
}

static void take(Player& p, const STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT& ask, Answer& a) {
    constexpr int32_t refused = 1;
    const std::vector<sXiaoXiaoLeData> gifts = giftsOf(p);
    // Points into the local copy above, which has to live until the gift is given. That copy keeps
    // its old marks, so the reply builds a new one.
    const auto gift = std::ranges::find(gifts, ask.giftId, &sXiaoXiaoLeData::giftId);
    if (!eventRuns(p, EventType::MoneyGoHome) || gift == gifts.end() || gift->claimed ||
        p.kept<MoneyHome>().spent < gift->requiredScore)
        return a.refuse(STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT_RESPONSE{refused});
    // Marked before giving; the next request for this gift finds it claimed.
    p.kept<MoneyHome>().taken.push_back(ask.giftId);
    give(p, {items(gift->itemId, gift->count)}, a);
    a.reply(STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT_RESPONSE{0, giftsOf(p)});
}

static void begin(Player& p, const Run&, Answer&) { p.kept<MoneyHome>() = {}; }

// Delivers the gifts that he had earned but not taken. Each is also marked as taken, so that it
// isn't owed a second time.
static void end(Player& p, const Run& run, Answer& a) {
    Amounts rest;
    for (const sXiaoXiaoLeData& gift : giftsOf(p)) {
        // The same two conditions as in take, but without asking whether the event runs, since it
        // is ending.
        if (gift.claimed || p.kept<MoneyHome>().spent < gift.requiredScore) continue;
        p.kept<MoneyHome>().taken.push_back(gift.giftId);
        rest.push_back(items(gift.itemId, gift.count));
    }
    deliverRest(p, run, rest, a);
}

ANSWERS(open, take)
HOOKS(onRunBegins(EventType::MoneyGoHome, begin), onRunEnds(EventType::MoneyGoHome, end),
      afterNotice(EventType::MoneyGoHome, tell), onIngotsSpent(count))

}    // namespace server
