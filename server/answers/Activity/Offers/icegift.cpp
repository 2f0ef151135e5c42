// The ice gift: sold for the first three days of its event. It gives something at once, and more when the ice has melted.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "protocol/skygift.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

static constexpr CHONGZHI_TYPE kind{15};
static constexpr int32_t saleDrop = 753161, giftDrop = 753162;
// The end of the sale and the start of the second gift are one moment. meltingTime caps it at the
// end of the run, so in a run of two days the ice would melt just as the run ends.
static constexpr Seconds melts = Days(3);

namespace {

// bought opens the way to both gifts, which are then marked separately. begin and end both empty
// the record.
struct IceGift {
    bool bought{}, saleTaken{}, giftTaken{};
    FIELDS(bought, saleTaken, giftTaken)
};

}    // namespace

KEPT(IceGift, "iceGift")

static int32_t meltingTime(const Run& run) { return std::min(run.begin + int32_t(melts.count()), run.end()); }

static void begin(Player& p, const Run&, Answer&) { p.kept<IceGift>() = {}; }

// The one test for the second gift, shared by the notice and the claim, so the game isn't told of
// a reward that takeGift would refuse at that moment.
static bool isReady(const Player& p, const Run& run) {
    return run && p.kept<IceGift>().bought && !p.kept<IceGift>().giftTaken && now() >= meltingTime(run);
}
static void tell(const Player& p, const Run& run, Answer& a) {
    if (isReady(p, run)) a.push(STRUCT_LCY_REWARD_READY{true});
}
// Runs when the ice melts, for players who are online at that time; the others hear of it through
// tell after their notice. Each one needs an Answer of his own, as tell pushes into the one it is
// given.
static void tellAll(const Run& run, Answer& a) {
    for (const Player* p : a.world.online()) {
        Answer his = a.to(*p);
        tell(*p, run, his);
    }
}

static void open(const Player& p, const STRUCT_NS_ACTIVITY_SUMMER_LCY&, Answer& a) {
    const Run run = runOf(p, EventType::IceGift);
    const IceGift& his = p.kept<IceGift>();
    // buyEnd and rewardBegin are the same time on purpose of the rule above; secondsLeft counts
    // down to it and stays at 0 afterwards instead of going negative.
    a.reply(STRUCT_NC_ACTIVITY_SUMMER_LCY{.buyBegin = run.begin,
                                          .buyEnd = meltingTime(run),
                                          .rewardBegin = meltingTime(run),
                                          .rewardEnd = run.end(),
                                          .secondsLeft = std::max(meltingTime(run) - now(), 0),
                                          .bought = his.bought,
                                          .giftClaimed = his.giftTaken,
                                          .dropId = giftDrop,
                                          .saleClaimed = his.saleTaken});
}

// ---- The purchase

static bool mayBuy(const Player& p, CHONGZHI_TYPE) {
    const Run run = runOf(p, EventType::IceGift);
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    // At the exact melting time this is false and the >= in isReady is true, so sale and second
    // gift never overlap.
    return event && p.level() >= event->level && now() < meltingTime(run) && !p.kept<IceGift>().bought;
}
// Asks only whether the run is still on, not whether the ice has melted: an order opened in time
// but paid after the third day still buys the gift.
static Rewards buy(Player& p, const Payment& payment, Answer& a) {
    if (!eventRuns(p, EventType::IceGift)) return giveIngotsFor(p, payment, a);    // it has ended since the order was opened
    p.kept<IceGift>().bought = true;
    return {};
}
static void tellPurchase(const Player&, Payment&, Answer& a) { a.push(STRUCT_ACTIVITY_SUMMERLCY_PAY_RESULT{1}); }

// ---- Its two gifts

enum Taken : int32_t { Nothing, Sale, Gift };

static void takeSale(Player& p, const STRUCT_ACTIVITY_SUMMERLCY_REWARD&, Answer& a) {
    IceGift& his = p.kept<IceGift>();
    // The exchange stands last, so saleTaken is set only once the other tests have passed. The
    // first claim gets false back and goes on, a second gets true and is refused.
    if (!eventRuns(p, EventType::IceGift) || !his.bought || std::exchange(his.saleTaken, true))
        return a.refuse(STRUCT_NC_ACTIVITY_SUMMERLCY_RECEIVE{Nothing});
    giveDrop(p, saleDrop, a);
    a.reply(STRUCT_NC_ACTIVITY_SUMMERLCY_RECEIVE{Sale, saleDrop});
}

static void takeGift(Player& p, const STRUCT_NS_ACTIVITY_SUMMERLCY_RECEIVE&, Answer& a) {
    if (!isReady(p, runOf(p, EventType::IceGift))) return a.refuse(STRUCT_NC_ACTIVITY_SUMMERLCY_RECEIVE{Nothing});
    p.kept<IceGift>().giftTaken = true;
    giveDrop(p, giftDrop, a);
    a.reply(STRUCT_NC_ACTIVITY_SUMMERLCY_RECEIVE{Gift, giftDrop});
}

static void end(Player& p, const Run& run, Answer& a) {
    // Takes the record out and leaves an empty one, so nothing can be claimed or delivered from it
    // again.
    const IceGift his = std::exchange(p.kept<IceGift>(), {});
    std::vector<int32_t> rest;
    // If he bought and took only the first gift, rest holds giftDrop alone; without a purchase it
    // stays empty.
    if (his.bought && !his.saleTaken) rest.push_back(saleDrop);
    if (his.bought && !his.giftTaken) rest.push_back(giftDrop);
    deliverRest(p, run, rest, a);
}

static const RechargeKinds sold{{.from = kind, .mayBuy = mayBuy, .give = buy, .tell = tellPurchase}};
ANSWERS(open, takeSale, takeGift)
HOOKS(onRunBegins(EventType::IceGift, begin), onRunEnds(EventType::IceGift, end), afterNotice(EventType::IceGift, tell),
      onRunPhase(EventType::IceGift, melts, tellAll))

}    // namespace server
