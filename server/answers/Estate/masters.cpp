// The masters of the mansion: bought, earned or given as an item, and the one by which the player shows himself.
#include "server/masters.h"
#include "server/Deeds.h"

#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/names/ItemType.h"
#include "protocol/master.h"
#include "server/Clock.h"
#include "server/goods.h"

namespace server {

namespace {

struct Masters {
    int32_t chosen{};
    std::map<int32_t, int32_t> owned;    // since when
    FIELDS(chosen, owned)
};

// How a master is got, as the game marks it in the list.
enum Source { FromTheStart = 0, Bought = 1, ByVip = 2, InTheArena = 3, AmongBrothers = 14 };

}    // namespace

KEPT(Masters, "masters")

constexpr int32_t refused = 1;

static bool fits(const Player& p, const MasterTableData& row) { return !row.hidden && row.sex == p.value(RV_SEX); }

static std::vector<int32_t> mastersFor(const Player& p) {
    std::vector<int32_t> ids;
    for (const auto [id, row] : MasterTableData::dataMap)
        if (fits(p, *row)) ids.push_back(id);
    return ids;
}

// His own choice comes first. Otherwise a player with an account shows the first master that fits,
// and one without is spread by id: id 17 among 5 takes the one at index 2. 0 means that none fits.
int32_t masterOf(const Player& p) {
    if (const int32_t chosen = p.kept<Masters>().chosen) return chosen;
    const std::vector<int32_t> all = mastersFor(p);
    if (all.empty()) return 0;
    return p.account().empty() ? all[size_t(p.id) % all.size()] : all.front();
}

static STRUCT_NSC_ROLE_MASTER_PUSH_DATA stateOf(const Player& p) { return {masterOf(p), p.kept<Masters>().owned}; }
static void tell(const Player& p, Answer& a) { a.push(stateOf(p)); }

// ---- Getting them

static bool own(Player& p, int32_t id) { return p.kept<Masters>().owned.emplace(id, now()).second; }

// Sources not named here give false, so masters for sale come only through buy or as an item. A
// rank of 0 doesn't count as being among the first hundred.
static bool hasEarned(const Player& p, int32_t source) {
    constexpr int32_t vip = 4, arenaRank = 100, reputationLevel = 3;
    switch (source) {
        case FromTheStart: return true;
        case ByVip: return p.value(RV_VIP) >= vip;
        case InTheArena: return p.role().pvpRank > 0 && p.role().pvpRank <= arenaRank;
        case AmongBrothers: return RoleAssist::getPeachGardenMyJieYiLv(p.value(RV_PRESTIGE)) >= reputationLevel;
        default: return false;
    }
}

// Tells whether anything new was added, so that callers send the list only when it has changed.
static bool takeEarned(Player& p) {
    bool any = false;
    for (const int32_t id : mastersFor(p))
        if (!std::as_const(p).kept<Masters>().owned.contains(id) && hasEarned(p, MasterTableData::getById(id)->source))
            any |= own(p, id);
    return any;
}

// Addressed to p himself, because the answer passed in may belong to somebody else.
void giveEarnedMasters(Player& p, Answer& a) {
    Answer his = a.to(p);
    if (!p.account().empty() && takeEarned(p)) tell(p, his);
}

// Sends nothing: the list goes out after the role sync, through tell.
static void arrive(Player& p, Answer&) { takeEarned(p); }

// Only these deeds lead to a new check here. Reputation has none, so a master earned by it is
// found at the next check for whatever reason, such as a login.
static void earn(Player& p, const Done& done, Answer& a) {
    if (done.deed == Deed::ArenaWon || done.deed == Deed::Recharge) giveEarnedMasters(p, a);
}

static void take(Player& p, int32_t id, int32_t, Answer& a) {
    // A second item of the same master changes nothing and keeps the first date.
    if (own(p, id)) tell(p, a);
}

static void buy(Player& p, const STRUCT_NCS_ROLE_MASTER_BUY_REQUEST& ask, Answer& a) {
    const MasterTableData* row = MasterTableData::getById(ask.masterId);
    const bool sold = row && row->source == Bought && fits(p, *row);
    // own comes before pay: it fails for a master he already has, so no ingots are asked for
    // twice.
    if (!sold || !own(p, ask.masterId) || !pay(p, {ingots(row->price)}, a))
        return a.refuse(STRUCT_NCS_ROLE_MASTER_BUY_RESPONSE{refused});
    a.reply(STRUCT_NCS_ROLE_MASTER_BUY_RESPONSE{0, stateOf(p)});
}

// ---- Wearing one

static void choose(Player& p, const STRUCT_NCS_ROLE_MASTER_CHOOSE_REQUEST& ask, Answer& a) {
    Masters& masters = p.kept<Masters>();
    if (!masters.owned.contains(ask.masterId)) return a.refuse(STRUCT_NCS_ROLE_MASTER_CHOOSE_RESPONSE{refused});
    masters.chosen = ask.masterId;
    a.reply(STRUCT_NCS_ROLE_MASTER_CHOOSE_RESPONSE{0, stateOf(p)});
}

ANSWERS(buy, choose)
HOOKS(onLogin(arrive), afterRoleSync(tell), onDeed(earn), takesItems(ItemType::Master, take))

}    // namespace server
