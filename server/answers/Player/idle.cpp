// What gathers while a player is away: its base by the second, and a find for each full hour.
#include "Classes/public/IdleRules.h"
#include "Classes/public/StaticData/BookTables.h"
#include "base/CountOn.h"
#include "base/Whole.h"
#include "protocol/exploration.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/goods.h"

namespace server {

namespace {

struct Idle {
    int32_t start{};    // in the sample of an account from its first login
    int32_t hoursSearched{};
    std::vector<int32_t> fullBase;       // of the whole time, at the gate and with the card that he has
    std::map<int32_t, int32_t> finds;    // items
    FIELDS(start, hoursSearched, fullBase, finds)

    int32_t seconds() const { return std::clamp(now() - start, 0, idle::fullAfter); }
    int32_t hours() const { return seconds() / 3600; }
};

}    // namespace

KEPT(Idle, "idle")

static void gather(Player& p) {
    const AsRole model = asRole(p);
    Idle& his = p.kept<Idle>();
    const std::array<int, 3> base = idle::baseRewards(idleGate(), idle::hasWeekCard());
    his.fullBase = {base.begin(), base.end()};
    const int32_t hours = his.hours(), unsearched = leftOf(hours, std::exchange(his.hoursSearched, hours));
    const GuaJiTableData* tier = idle::tierAt(idleGate());
    if (!tier || !tier->dropId || unsearched < 1) return;
    for (const Amount& find : roll(tier->dropId, unsearched)) his.finds[itemOf(find)] += toInt(double(find.count));
}

static Amounts gathered(const Player& p) {
    const Idle& his = p.kept<Idle>();
    Amounts all;
    for (size_t i = 0; i < his.fullBase.size(); ++i)
        if (const int64_t count = int64_t(his.fullBase[i]) * his.seconds() / idle::fullAfter)
            all.push_back(items(idle::baseItems[i], count));
    for (const auto& [item, count] : his.finds) all.push_back(items(item, count));
    return all;
}

// The game shows each as its item.
static void tell(const Player& p, Answer& a) {
    STRUCT_NS_ROLE_GUAJI_DATA_RTN state{p.kept<Idle>().start};
    for (const Amount& good : gathered(p)) {
        RewardItem item;
        item.kind = uint8_t(dropKindOf(good));
        item.id = itemOf(good);
        item.count = toInt(double(good.count));
        state.idleItems.push_back(item);
    }
    a.push(state);
}

static void collect(Player& p, const STRUCT_NCS_ROLE_GUAJI_GETGIFT&, Answer& a) {
    gather(p);
    const Rewards rewards = give(p, gathered(p), a);
    if (!rewards.empty()) {
        p.kept<Idle>() = {.start = now(), .fullBase = std::as_const(p).kept<Idle>().fullBase};
        did(p, Deed::CollectIdleReward, 1, a);
    }
    tell(p, a);
    a.reply(STRUCT_NCS_ROLE_GUAJI_GETGIFT_RTN{rewards});
}

static void begin(Player& p, Answer&) { p.kept<Idle>().start += now(); }
static void gatherAtLogin(Player& p, Answer&) {
    if (std::as_const(p).kept<Idle>().start == 0) p.kept<Idle>().start = now();    // of an account from before there was any
    gather(p);
}

// All need a model for it, and never at once: their hours end at different times.
static void goOn(Answer& a) {
    for (Player* p : a.world.online()) {
        Answer his = a.to(*p);
        if (const Idle& known = std::as_const(*p).kept<Idle>(); known.hours() > known.hoursSearched) gather(*p);
        tell(*p, his);
    }
}

ANSWERS(collect)
HOOKS(onFirstLogin(begin), onLogin(gatherAtLogin), afterRoleSync(tell), everyWhileOn(10min, goOn))

}    // namespace server
