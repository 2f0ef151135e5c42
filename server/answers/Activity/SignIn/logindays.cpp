// Gifts for the number of days with a login during the run: a free one for each step, and one for owners of the privilege.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "protocol/logingifts.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

namespace {

struct LoginDays {
    STRUCT_NCS_NCS_ROLE_ROLE_ACTIVITYLOGIN_DAYS state;
    int32_t lastDay{};    // that was counted
    FIELDS(state, lastDay)
};

}    // namespace

KEPT(LoginDays, "loginDays")

static void tell(const Player& p, Answer& a) { a.push(p.kept<LoginDays>().state); }
static void tellAtNotice(const Player& p, const Run&, Answer& a) { tell(p, a); }

static void count(Player& p, Answer& a) {
    LoginDays& his = p.kept<LoginDays>();
    if (!eventRuns(p, EventType::TotalLogin) || std::exchange(his.lastDay, today()) == today()) return;
    ++his.state.days;
    tell(p, a);
}

// It may begin while he plays. Whoever is away is counted when he comes.
static void begin(Player& p, const Run&, Answer& a) {
    p.kept<LoginDays>() = {};
    if (p.world.isOnline(p)) count(p, a);
}

// ---- Taking both packs of a step, as far as they are due

static std::vector<int32_t> takeDueDrops(LoginDays& his, const TotalCostRewards& step) {
    std::vector<int32_t> due;
    const auto take = [&](std::vector<int32_t>& taken, int32_t drop) {
        if (std::ranges::count(taken, step.days)) return;
        taken.push_back(step.days);
        due.push_back(drop);
    };
    if (his.state.days < step.days) return due;
    take(his.state.freeTaken, step.drop);
    if (his.state.privilege) take(his.state.privilegeTaken, step.cardDrop);
    return due;
}

static void take(Player& p, const STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT& ask, Answer& a) {
    const ActivityTableData* event = ActivityTableData::getById(runOf(p, EventType::TotalLogin).event);
    Rewards rewards;
    if (event)
        for (const TotalCostRewards& step : event->totals)
            if (step.days == ask.days)
                for (const int32_t drop : takeDueDrops(p.kept<LoginDays>(), step))
                    std::ranges::move(giveDrop(p, drop, a), std::back_inserter(rewards));
    a.reply(STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT_RTN{ask.days, rewards});
    tell(p, a);
}

// ---- The privilege

static bool lacksPrivilege(const Player& p, CHONGZHI_TYPE) {
    return eventRuns(p, EventType::TotalLogin) && !p.kept<LoginDays>().state.privilege;
}
static Rewards givePrivilege(Player& p, const Payment& payment, Answer& a) {
    if (!lacksPrivilege(p, payment.kind)) return giveIngotsFor(p, payment, a);    // the run has ended since the order was opened
    p.kept<LoginDays>().state.privilege = true;
    return {};
}
static void tellPrivilege(const Player& p, Payment&, Answer& a) { tell(p, a); }

// What he has paid for and earned isn't lost with the run.
static void end(Player& p, const Run& run, Answer& a) {
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    if (!event || !std::as_const(p).kept<LoginDays>().state.privilege) return;
    std::vector<int32_t> rest;
    for (const TotalCostRewards& step : event->totals)
        std::ranges::copy(takeDueDrops(p.kept<LoginDays>(), step), std::back_inserter(rest));
    deliverRest(p, run, rest, a);
}

static const RechargeKinds sold{{.from = 30, .mayBuy = lacksPrivilege, .give = givePrivilege, .tell = tellPrivilege}};
ANSWERS(take)
HOOKS(onRunBegins(EventType::TotalLogin, begin), onRunEnds(EventType::TotalLogin, end),
      afterNotice(EventType::TotalLogin, tellAtNotice), onNewDay(count), afterLogin(count))

}    // namespace server
