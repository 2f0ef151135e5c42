// Packs of the holiday carnival.
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/missionpass.h"
#include "server/answers/Activity/Offers/eventpacks.h"

namespace server {

namespace {

// Tells EventPacks which rows are on sale and where the player's purchases are kept.
struct Carnival {
    using Pack = ActivityKuangHuanTableData;
    static constexpr ActivityType type = EventType::Carnival;
    // Both accessors take any kind of player reference: with a const Player they allow the reading
    // in maySell, with a plain one the changes in sell and renew.
    static auto& freeTaken(auto& p) { return p.role().activity.carnival.onceTaken; }
    static auto& bought(auto& p) { return p.role().activity.carnival.timesTaken; }
    static const Pack* soldAs(CHONGZHI_TYPE kind) { return RoleAssist::getKuangHuanDataByChongZhiType(kind); }
};
using Packs = EventPacks<Carnival>;

}    // namespace

static void begin(Player& p, const Run&, Answer&) { p.role().activity.carnival = {}; }
static void renew(Player& p, Answer& a) {
    // renew is false when no daily pack was erased, and then there is nothing new to send.
    if (Packs::renew(p)) pushActivityInfo(p, a);
}

static void takeFree(Player& p, const STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT_RTN;
    const Rewards rewards = Packs::takeFree(p, ask.rowId, a);
    // An empty list is how takeFree reports a pack that isn't free, isn't offered or was taken
    // before.
    if (rewards.empty()) return a.refuse(Reply{});
    pushActivityInfo(p, a);
    a.reply(Reply{ask.rowId, rewards});
}

static void tellSold(const Player&, Payment& payment, Answer& a) {
    a.push(STRUCT_NCS_ACTIVITY_KUANGHUAN_RECHARGEGIFT_RTN{0, payment.shown});
}

// Not every kind in this range needs a row: for a kind without one soldAs yields null, and maySell
// refuses it.
static const RechargeKinds sold{
    {.from = 400, .to = 999, .mayBuy = Packs::maySell, .give = Packs::sell, .tell = tellSold, .hasReturned = Packs::hasReturned}};
ANSWERS(takeFree)
HOOKS(onRunBegins(EventType::Carnival, begin), onNewDay(renew))

}    // namespace server
