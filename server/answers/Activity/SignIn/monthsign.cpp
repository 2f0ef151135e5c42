// The monthly sign-in. Runs follow each other without a gap, and use the two periods of its table in turn.
#include "Classes/public/EventRules.h"
#include "Classes/public/SignInRules.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/names/EventType.h"
#include "server/AsRole.h"
#include "server/Deeds.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

namespace {

struct MonthSign {
    RoleSignInInfo info;    // without the period and the day, which follow from the run
    FIELDS(info)
};

}    // namespace

KEPT(MonthSign, "monthSign")

static RoleSignInInfo stateOf(const Player& p, const Run& run) {
    constexpr int32_t periods = 2;
    RoleSignInInfo info = p.kept<MonthSign>().info;
    info.period = dayOf(run.begin) / std::max(dayOf(run.end()) - dayOf(run.begin), 1) % periods + 1;
    info.currentDay = run.day() + 1;
    return info;
}

static void begin(Player& p, const Run&, Answer&) { p.kept<MonthSign>() = {}; }
static void tell(const Player& p, const Run& run, Answer& a) { a.push(STRUCT_NS_AVTIVITY_SIGNIN_ROLE_INFO{stateOf(p, run)}); }
static void tellNow(const Player& p, Answer& a) {
    if (const Run run = runOf(p, EventType::MonthSignIn)) tell(p, run, a);
}
static void beginDay(Player& p, Answer& a) { tellNow(p, a); }

// ---- Signing. Days that were missed can be made up.

static const SigninRewardTableData* dayToSign(const RoleSignInInfo& info, const STRUCT_NC_AVTIVITY_ROLE_SIGNIN& ask) {
    if (ask.kind < signIn::Normal || ask.kind > signIn::Extreme || ask.day > info.currentDay || !signIn::isOpen(info, ask.kind) ||
        std::ranges::count(signIn::signedDays(info, ask.kind), ask.day))
        return nullptr;
    return firstWhere<SigninRewardTableData>([&](const auto& row) { return row.period == info.period && row.day == ask.day; });
}

static void sign(Player& p, const STRUCT_NC_AVTIVITY_ROLE_SIGNIN& ask, Answer& a) {
    constexpr int32_t refused = 1;
    const Run run = runOf(p, EventType::MonthSignIn);
    const SigninRewardTableData* day = run ? dayToSign(stateOf(p, run), ask) : nullptr;
    if (!day) return a.refuse(STRUCT_NS_AVTIVITY_ROLE_SIGNIN_RESULT{refused, ask.kind, ask.day});
    signIn::signedDays(p.kept<MonthSign>().info, ask.kind).push_back(ask.day);
    did(p, Deed::SignIn, 1, a);
    a.reply(STRUCT_NS_AVTIVITY_ROLE_SIGNIN_RESULT{0, ask.kind, ask.day, giveDrop(p, day->drops[size_t(ask.kind - 1)], a)});
}

// ---- The two tracks that are bought, for the rest of the period. Each needs a month card.

static bool& trackOf(Player& p, CHONGZHI_TYPE kind) {
    RoleSignInInfo& info = p.kept<MonthSign>().info;
    return kind == signIn::advancedTrack ? info.advancedOpen : info.extremeOpen;
}

static bool mayOpen(const Player& p, CHONGZHI_TYPE kind) {
    const int track = kind == signIn::advancedTrack ? signIn::Advanced : signIn::Extreme;
    if (!eventRuns(p, EventType::MonthSignIn) || signIn::isOpen(p.kept<MonthSign>().info, track)) return false;
    const AsRole model = asRole(p);
    return hasMonthCard();
}
static Rewards openTrack(Player& p, const Payment& payment, Answer& a) {
    if (!eventRuns(p, EventType::MonthSignIn)) return giveIngotsFor(p, payment, a);    // it has ended since the order was opened
    trackOf(p, payment.kind) = true;
    return {};
}
static void tellTrack(const Player& p, Payment&, Answer& a) { tellNow(p, a); }

// Whoever has bought a track gets all of its days.
static void end(Player& p, const Run& run, Answer& a) {
    const RoleSignInInfo info = stateOf(p, run);
    p.kept<MonthSign>() = {};
    std::vector<int32_t> rest;
    for (const int track : {signIn::Advanced, signIn::Extreme})
        for (const auto& [id, day] : SigninRewardTableData::dataMap)
            if (signIn::isOpen(info, track) && day->period == info.period && day->day <= info.currentDay &&
                !std::ranges::count(signIn::signedDays(info, track), day->day))
                rest.push_back(day->drops[size_t(track - 1)]);
    deliverRest(p, run, rest, a);
}

static const RechargeKinds sold{
    {.from = signIn::advancedTrack, .to = signIn::extremeTrack, .mayBuy = mayOpen, .give = openTrack, .tell = tellTrack}};
ANSWERS(sign)
HOOKS(onRunBegins(EventType::MonthSignIn, begin), onRunEnds(EventType::MonthSignIn, end),
      afterNotice(EventType::MonthSignIn, tell), onNewDay(beginDay))

}    // namespace server
