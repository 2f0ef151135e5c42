// Packs of the holiday carnival: free once, or sold so often a day or in all.
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/missionpass.h"
#include "server/events.h"
#include "server/payments.h"

namespace server {

using Pack = ActivityKuangHuanTableData;
enum : int32_t { Free = 1, ByDay };

static JieRiKuangHuanData& carnivalOf(Player& p) { return p.role().activity.carnival; }
static bool isOffered(const Player& p, const Pack* pack) {
    const Run run = runOf(p, EventType::Carnival);
    return run && pack && pack->activity == run.event;
}

static void begin(Player& p, const Run&, Answer&) { carnivalOf(p) = {}; }

static void renewDailyOnes(Player& p, Answer& a) {
    const auto renewed = [](const auto& times) {
        const Pack* pack = Pack::getById(times.first);
        return pack && pack->kind == ByDay;
    };
    if (std::erase_if(carnivalOf(p).timesTaken, renewed)) pushActivityInfo(p, a);
}

static void takeFree(Player& p, const STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT_RTN;
    const Pack* pack = Pack::getById(ask.rowId);
    std::vector<int32_t>& taken = carnivalOf(p).onceTaken;
    if (!isOffered(p, pack) || pack->kind != Free || std::ranges::count(taken, pack->id)) return a.refuse(Reply{});
    taken.push_back(pack->id);
    const Rewards rewards = giveDrop(p, pack->drop, a);
    pushActivityInfo(p, a);
    a.reply(Reply{pack->id, rewards});
}

static bool maySell(const Player& p, CHONGZHI_TYPE kind) {
    const Pack* pack = RoleAssist::getKuangHuanDataByChongZhiType(kind);
    return isOffered(p, pack) && pack->kind != Free && valueIn(p.role().activity.carnival.timesTaken, pack->id) < pack->limit;
}
static Rewards sell(Player& p, const Payment& payment, Answer& a) {
    const Pack* pack = RoleAssist::getKuangHuanDataByChongZhiType(payment.kind);
    if (!pack) return giveIngotsFor(p, payment, a);    // the row has gone since the order was opened
    ++carnivalOf(p).timesTaken[pack->id];
    return giveDrop(p, pack->drop, a);
}
static void tellSold(const Player&, Payment& payment, Answer& a) {
    a.push(STRUCT_NCS_ACTIVITY_KUANGHUAN_RECHARGEGIFT_RTN{0, payment.shown});
}

static const RechargeKinds sold{{.from = 400, .to = 999, .mayBuy = maySell, .give = sell, .tell = tellSold}};
ANSWERS(takeFree)
HOOKS(onRunBegins(EventType::Carnival, begin), onNewDay(renewDailyOnes))

}    // namespace server
