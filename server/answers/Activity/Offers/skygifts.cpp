// Sky gifts: each is earned by what is recharged during the run, or bought, once.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "protocol/skygift.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

namespace {

struct SkyGifts {
    int32_t recharged{};
    // By gift id. What counts is that the id is there: the code below adds it with true and tests
    // only whether it was new.
    std::map<int32_t, bool> taken;
    FIELDS(recharged, taken)
};

}    // namespace

KEPT(SkyGifts, "skyGifts")

static void begin(Player& p, const Run&, Answer&) { p.kept<SkyGifts>() = {}; }

static void tell(const Player& p, const Run&, Answer& a) {
    a.push(ACTIVITY_SKYGIFT_LOGIN{p.kept<SkyGifts>().recharged, p.kept<SkyGifts>().taken});
}

static void count(Player& p, const Payment& payment, Answer& a) {
    const Run run = runOf(p, EventType::SkyGift);
    if (!run) return;
    p.kept<SkyGifts>().recharged += payment.money;
    tell(p, run, a);
}

static void take(Player& p, const ACTIVITY_RECEIVE_SKYGIFT& ask, Answer& a) {
    const ACTIVITY_RECEIVE_SKYGIFT_RESULT refusal{1};
    const ActivityTableData* event = ActivityTableData::getById(runOf(p, EventType::SkyGift).event);
    if (!event) return a.refuse(refusal);
    SkyGifts& his = p.kept<SkyGifts>();
    const auto gift = std::ranges::find(event->rebates, ask.giftId, &ChongZhiHuiKuiStruct::id);
    if (gift == event->rebates.end() || !his.taken.emplace(ask.giftId, true).second) return a.refuse(refusal);
    // A gift for ingots is paid for here. For the others the recharged sum is compared and not
    // used up, so a sum of 100 is enough for one at 50 and one at 100 together.
    if (gift->forIngots ? !pay(p, {ingots(gift->cost)}, a) : his.recharged < gift->cost) return a.refuse(refusal);
    giveDrop(p, gift->drop, a);
    a.reply(ACTIVITY_RECEIVE_SKYGIFT_RESULT{0, his.recharged, his.taken});
}

static void end(Player& p, const Run& run, Answer& a) {
    SkyGifts& his = p.kept<SkyGifts>();
    std::vector<int32_t> rest;
    // Gifts that he has earned by recharging and not taken are delivered after the run; those for
    // ingots are left out, since he hasn't paid for them. The emplace marks each as it is picked,
    // so one that was taken isn't sent again.
    for (const ChongZhiHuiKuiStruct& gift : ActivityTableData::getById(run.event)->rebates)
        if (!gift.forIngots && his.recharged >= gift.cost && his.taken.emplace(gift.id, true).second) rest.push_back(gift.drop);
    deliverRest(p, run, rest, a);
}

ANSWERS(take)
HOOKS(onRunBegins(EventType::SkyGift, begin), onRunEnds(EventType::SkyGift, end), afterNotice(EventType::SkyGift, tell),
      onPaid(count))

}    // namespace server
