// The welcome for players who come back: a gift a day, gifts for recharging and one for being active.
#include "protocol/returning.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/ReturnRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "server/Timetable.h"
#include "server/answers/Activity/Invites/absence.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"
#include "server/tasks.h"

namespace server {

using namespace returning;

namespace {

// One player's record of the current run. The states shown to him are worked out from it whenever
// they are needed and are not stored, so a claim only has to change this record.
struct Welcome {
    int32_t dailyTaken{};              // the day
    int32_t recharged{}, largest{};    // payments since the run began
    std::set<int32_t> rechargeTaken;
    bool activeTaken{};
    std::set<int32_t> tabsSeen;
    bool wasActive{};    // enough on one day: it doesn't go with that
    FIELDS(dailyTaken, recharged, largest, rechargeTaken, activeTaken, tabsSeen, wasActive)
};
enum Result : int32_t { Given, Over, Refused };

}    // namespace

KEPT(Welcome, "welcomeBack")

static int32_t dailyState(const Player& p) { return p.kept<Welcome>().dailyTaken == today() ? Claimed : Claimable; }

// The index goes straight into rechargeGifts, so callers must keep it from 0 to rechargeGiftCount
// - 1. The loops in push and end do so by their bounds, and takeRecharge tests the request first.
static int32_t rechargeState(const Player& p, int32_t index) {
    const Welcome& his = p.kept<Welcome>();
    if (his.rechargeTaken.contains(index)) return Claimed;
    const RechargeGift& gift = rechargeGifts[index];
    // A gift marked atOnce needs one payment of the full amount, the others need the sum. After
    // payments of 30 and 70, recharged is 100 and largest is 70, so a gift for 100 is Claimable
    // only if it isn't atOnce.
    return (gift.atOnce ? his.largest : his.recharged) >= gift.amount ? Claimable : NotReached;
}

static bool isActive(const Player& p) { return !isBehind(p, now()) && p.role().boxAchievements.liveness >= livenessNeeded; }

// Claimed outranks the rest. Otherwise the remembered wasActive is enough, so the gift stays
// Claimable after the liveness of that day is gone.
static int32_t activeState(const Player& p) {
    const Welcome& his = p.kept<Welcome>();
    return his.activeTaken ? Claimed : his.wasActive || isActive(p) ? Claimable : NotReached;
}

static void push(const Player& p, bool paid, Answer& a) {
    // The loop below runs over tabs 1 to 4, the same that seeTab accepts as lastTab; the two
    // constants have to change together. tabDots[0] is left at its default.
    constexpr int32_t tabs = 5;
    STRUCT_NS_ACTIVITY_QUNXIONGHUIGUI_DATA state{.dayNumSeconds = p.kept<Absence>().longest,
                                                 .dailyGiftState = dailyState(p),
                                                 .activeGiftState = activeState(p),
                                                 .rechargeRefresh = paid};
    for (int32_t i = 0; i < rechargeGiftCount; ++i) state.rechargeGiftStates[i] = rechargeState(p, i);
    for (int32_t tab = 1; tab < tabs; ++tab) state.tabDots[tab] = !p.kept<Welcome>().tabsSeen.contains(tab);
    a.push(state);
}

// The whole record is replaced, so nothing carries over from an earlier run. Liveness reached
// before the run began still counts if isActive holds at this moment.
static void begin(Player& p, const Run&, Answer&) { p.kept<Welcome>() = {.wasActive = isActive(p)}; }
static void tell(const Player& p, const Run&, Answer& a) { push(p, false, a); }
static void tellNow(const Player& p, Answer& a) {
    if (eventRuns(p, EventType::HeroesReturn)) push(p, false, a);
}
static void beginDay(Player& p, Answer& a) { tellNow(p, a); }
static void taskClaimed(Player& p, const AchievementTableData&, Answer& a) {
    if (!eventRuns(p, EventType::HeroesReturn)) return;
    // The flag is set here and not cleared again until begin, because isActive may turn false
    // later while the gift is still unclaimed.
    if (isActive(p)) p.kept<Welcome>().wasActive = true;
    push(p, false, a);
}

// Payments outside the run leave both totals alone. The push has paid set to true, which the game
// receives as rechargeRefresh; the other pushes send false.
static void count(Player& p, const Payment& payment, Answer& a) {
    if (!eventRuns(p, EventType::HeroesReturn)) return;
    Welcome& his = p.kept<Welcome>();
    his.recharged += payment.money;
    his.largest = std::max(his.largest, payment.money);
    push(p, true, a);
}

// ---- Claims. The new state comes before each reply.

static Amounts contentsOf(int32_t bagId) {
    const GiftBagTableData* bag = GiftBagTableData::getById(bagId);
    return bag ? roll(bag->dropId) : Amounts();
}

// The common path of the three claims. The caller works out the state before anything changes, and
// note marks the gift as taken. As note is a plain function pointer, its lambda can't capture
// anything, so the index of a recharge gift travels as an argument; the other two pass 0.
template<class Reply>
static void claim(Player& p, int32_t state, int32_t bagId, void (*note)(Welcome&, int32_t), int32_t index, Answer& a) {
    if (!eventRuns(p, EventType::HeroesReturn)) return a.refuse(Reply{Refused});
    // Over tells that the gift was had already, Refused that it isn't reached yet.
    if (state != Claimable) return a.refuse(Reply{state == Claimed ? Over : Refused});
    // This has to come before the push, which computes the states anew and would otherwise show
    // the gift as still Claimable.
    note(p.kept<Welcome>(), index);
    give(p, contentsOf(bagId), a);
    push(p, false, a);
    a.reply(Reply{Given});
}

static void takeDaily(Player& p, const STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETEVERYDAY&, Answer& a) {
    claim<STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETEVERYDAY_RESULT>(
        p, dailyState(p), dailyBag(), [](Welcome& his, int32_t) { his.dailyTaken = today(); }, 0, a);
}
static void takeActive(Player& p, const STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETHUOYUE&, Answer& a) {
    claim<STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETHUOYUE_RESULT>(
        p, activeState(p), activeBag(), [](Welcome& his, int32_t) { his.activeTaken = true; }, 0, a);
}
static void takeRecharge(Player& p, const STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETCHONGZHI& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETCHONGZHI_RESULT;
    // This test can't wait for claim: rechargeState and rechargeBag are evaluated with the index
    // as arguments, before claim runs.
    if (ask.index < 0 || ask.index >= rechargeGiftCount) return a.refuse(Reply{Refused});
    claim<Reply>(
        p, rechargeState(p, ask.index), rechargeBag(ask.index),
        [](Welcome& his, int32_t index) { his.rechargeTaken.insert(index); }, ask.index, a);
}

static void seeTab(Player& p, const STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_XIAOHONGDIAN& ask, Answer& a) {
    constexpr int32_t lastTab = 4;
    // Other tab numbers are ignored but still answered, which keeps the stored set to four entries
    // at most.
    if (ask.tab > 0 && ask.tab <= lastTab) p.kept<Welcome>().tabsSeen.insert(ask.tab);
    tellNow(p, a);
    a.empty();
}

// Delivers the gifts that were reached but not claimed. The daily gift isn't among them, so a day
// without a claim is lost.
static void end(Player& p, const Run& run, Answer& a) {
    Amounts left = activeState(p) == Claimable ? contentsOf(activeBag()) : Amounts();
    for (int32_t i = 0; i < rechargeGiftCount; ++i)
        if (rechargeState(p, i) == Claimable) std::ranges::move(contentsOf(rechargeBag(i)), std::back_inserter(left));
    deliverRest(p, run, left, a);
}

ANSWERS(takeDaily, takeActive, takeRecharge, seeTab)
HOOKS(onRunBegins(EventType::HeroesReturn, begin), onRunEnds(EventType::HeroesReturn, end),
      afterNotice(EventType::HeroesReturn, tell), onNewDay(beginDay), onPaid(count), onTaskClaimed(taskClaimed))

}    // namespace server
