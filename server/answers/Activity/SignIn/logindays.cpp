// Gifts for the number of days with a login during the run: a free one for each step, and one for owners of the privilege.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "protocol/logingifts.h"
#include "server/events.h"
#include "server/mail.h"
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

static std::vector<int32_t> dueDrops(const LoginDays& his, const TotalCostRewards& step) {
    const auto has = [&](const std::vector<int32_t>& taken) { return std::ranges::count(taken, step.days) > 0; };
    std::vector<int32_t> due;
    if (his.state.days < step.days) return due;
    if (!has(his.state.freeTaken)) due.push_back(step.drop);
    if (his.state.privilege && !has(his.state.privilegeTaken)) due.push_back(step.cardDrop);
    return due;
}

static Rewards takeStep(Player& p, const TotalCostRewards& step, Answer& a) {
    LoginDays& his = p.kept<LoginDays>();
    Rewards rewards;
    for (const int32_t drop : dueDrops(his, step)) {
        (drop == step.drop ? his.state.freeTaken : his.state.privilegeTaken).push_back(step.days);
        for (const RewardItem& reward : giveDrop(p, drop, a)) rewards.push_back(reward);
    }
    return rewards;
}

static void take(Player& p, const STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT& ask, Answer& a) {
    const ActivityTableData* event = ActivityTableData::getById(runOf(p, EventType::TotalLogin).event);
    Rewards rewards;
    if (event)
        for (const TotalCostRewards& step : event->totals)
            if (step.days == ask.days) rewards = takeStep(p, step, a);
    a.reply(STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT_RTN{ask.days, rewards});
    tell(p, a);
}

// ---- The privilege

static bool lacksPrivilege(const Player& p, CHONGZHI_TYPE) {
    return eventRuns(p, EventType::TotalLogin) && !p.kept<LoginDays>().state.privilege;
}
static Rewards givePrivilege(Player& p, const Payment&, Answer&) {
    p.kept<LoginDays>().state.privilege = true;
    return {};
}
static void tellPrivilege(const Player& p, Payment&, Answer& a) { tell(p, a); }

// What he has paid for and earned isn't lost with the run.
static void end(Player& p, const Run& run, Answer& a) {
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    const LoginDays& his = std::as_const(p).kept<LoginDays>();
    if (!event || !his.state.privilege) return;
    Amounts left;
    for (const TotalCostRewards& step : event->totals)
        for (const int32_t drop : dueDrops(his, step)) std::ranges::move(roll(drop), std::back_inserter(left));
    deliverGoods(p, "Faithful days", "You had not taken all of your gifts yet. Here they are.", left, a);
}

static const RechargeKinds sold{{.from = 30, .mayBuy = lacksPrivilege, .give = givePrivilege, .tell = tellPrivilege}};
ANSWERS(take)
HOOKS(onRunBegins(EventType::TotalLogin, begin), onRunEnds(EventType::TotalLogin, end),
      afterNotice(EventType::TotalLogin, tellAtNotice), onNewDay(count), afterLogin(count))

}    // namespace server
