// The love god's packs.
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/lovegod.h"
#include "server/answers/Activity/Offers/eventpacks.h"

namespace server {

namespace {

// Kept in the form in which it is sent: the free packs he took and the packs he bought.
struct LovePacks {
    STRUCT_NS_ACTIVITY_LOVEMIBAO_DATA had;
    FIELDS(had)
};

}    // namespace

KEPT(LovePacks, "lovePacks")

namespace {

// Tells EventPacks what is particular to this sale: its table, its event, where the player's
// counts lie and which pack a payment means. The rules of selling are not repeated here.
struct LoveSale {
    using Pack = ActivityLoveMiBaoTableData;
    static constexpr ActivityType type = EventType::LoveGod;
    // Taking any kind of p lets one function serve both a const player and one that may be
    // changed.
    static auto& freeTaken(auto& p) { return p.template kept<LovePacks>().had.freeTaken; }
    static auto& bought(auto& p) { return p.template kept<LovePacks>().had.purchases; }
    static const Pack* soldAs(CHONGZHI_TYPE kind) { return RoleAssist::getLoveMiBaoDataByChongZhiType(kind); }
};
using Packs = EventPacks<LoveSale>;

}    // namespace

// The game counts by itself, until the next login or midnight.
static void tell(const Player& p, const Run&, Answer& a) { a.push(p.kept<LovePacks>().had); }
static void begin(Player& p, const Run&, Answer&) { p.kept<LovePacks>() = {}; }
static void renew(Player& p, Answer& a) {
    // Told only when the renewal reports a change. The run is left empty because tell does not use
    // it.
    if (Packs::renew(p)) tell(p, {}, a);
}

static void takeFree(Player& p, const STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE_RTN;
    // No rewards means that the pack was not given, so an empty list becomes the refusal.
    const Rewards rewards = Packs::takeFree(p, ask.packId, a);
    if (rewards.empty()) a.refuse(Reply{ask.packId});
    else a.reply(Reply{ask.packId, rewards});
}

static void tellSold(const Player& p, Payment& payment, Answer& a) {
    if (const auto* pack = LoveSale::soldAs(payment.kind)) a.push(STRUCT_NCS_ACTIVITY_LOVEMIBAO_RECHARGE_RTN{pack->id});
    // For a payment of today the game counts the pack by itself. For one of another day its count
    // could be wrong, so all the counts are sent.
    if (!payment.isOfToday()) tell(p, {}, a);
}

// Payments of these kinds are checked, given and looked up by Packs. Only the message to the
// player is made here.
static const RechargeKinds sold{{.from = 10000,
                                 .to = 11000,
                                 .mayBuy = Packs::maySell,
                                 .give = Packs::sell,
                                 .tell = tellSold,
                                 .hasReturned = Packs::hasReturned}};
ANSWERS(takeFree)
HOOKS(onRunBegins(EventType::LoveGod, begin), afterNotice(EventType::LoveGod, tell), onNewDay(renew))

}    // namespace server
