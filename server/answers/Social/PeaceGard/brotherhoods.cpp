// The store of brotherhoods, and what members hear of theirs.
#include "server/brotherhoods.h"
#include "server/Deeds.h"

#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/LordTables.h"
#include "base/Lookup.h"
#include "base/Whole.h"
#include "server/Clock.h"
#include "server/Founded.h"
#include "server/goods.h"
#include "server/masters.h"
#include "server/whoIs.h"

namespace server {

namespace {

struct Brotherhoods : Founded<Brotherhood> {};

}    // namespace

KEPT(Brotherhoods, "brotherhoods")

// ---- One brotherhood

bool BrotherInvited::stands() const {
    constexpr int32_t day = 86400;
    // Nothing happens when the day is over: the entry stays in the list until somebody removes it,
    // so readers must ask stands() themselves.
    return time + day > now();
}

// The leader is whoever holds the first place; no other field says so. After founding, the front
// place must therefore stay filled, which release sees to.
bool Brotherhood::isLedBy(const Player& p) const { return brothers.front().roleId == p.id; }

int Brotherhood::place(int32_t roleId) const {
    const auto found = std::ranges::find(brothers, roleId, &Brother::roleId);
    // An empty place has roleId 0, so without the test of roleId a search for 0 would find the
    // first empty place.
    return roleId && found != brothers.end() ? int(found - brothers.begin()) : -1;
}

// Places are emptied and not removed: with the ids 7, 0 and 9 this gives 3 - 1 = 2.
int Brotherhood::count() const { return int(brothers.size() - size_t(std::ranges::count(brothers, 0, &Brother::roleId))); }

const Brother* Brotherhood::find(int32_t roleId) const {
    const int at = place(roleId);
    return at < 0 ? nullptr : &brothers[size_t(at)];
}
Brother* Brotherhood::find(int32_t roleId) { return const_cast<Brother*>(std::as_const(*this).find(roleId)); }

// ---- Finding and changing

const std::map<int64_t, Brotherhood>& brotherhoodsOf(const World& world) { return world.kept<Brotherhoods>().byId; }

// Searches the whole store and takes the first match, so it relies on nobody having places in two
// brotherhoods; found and accept refuse whoever has one.
const Brotherhood* brotherhoodOf(const Player& p) {
    for (const auto& [id, all] : brotherhoodsOf(p.world))
        if (all.place(p.id) >= 0) return &all;
    return nullptr;
}

const Brotherhood* brotherhoodWith(const World& world, int64_t id) { return findIn(brotherhoodsOf(world), id); }

// Looks the brotherhood up by its id, so even a copy leads to the stored one. Throws if that has
// been dissolved.
Brotherhood& toChange(const Brotherhood& one, Answer& a) { return a.world.kept<Brotherhoods>().byId.at(one.id); }

Brotherhood& newBrotherhood(World& world, const std::string& name) {
    Brotherhood& one = world.kept<Brotherhoods>().add(world);
    one.name = name;
    // All places exist from the start, though empty: isLedBy reads the front one and infoOf reads
    // the second and third without asking. The caller must then fill the first.
    one.brothers.resize(brotherhood::places);
    return one;
}

// Afterwards the reference that was passed is dead if it came from the store, so callers copy
// beforehand what they still need.
void dissolve(const Brotherhood& one, Answer& a) { a.world.kept<Brotherhoods>().byId.erase(one.id); }

// ---- Telling

// So long away that the others may remove him without a vote.
static bool isLost(const World& world, int32_t roleId) {
    constexpr int32_t week = 7 * 86400;
    // Lords have no account and so are never lost.
    const Player* p = isAccount(roleId) ? world.player(roleId) : nullptr;
    return p && !world.isOnline(*p) && now() - lastSeen(*p) >= week;
}

BrothersInfo infoOf(const Brotherhood& one, const World& world) {
    BrothersInfo info{.brothersId = one.id, .state = one.sworn ? 1 : 0, .name = one.name};
    for (size_t i = 0; i < one.brothers.size(); ++i) {
        const Brother& brother = one.brothers[i];
        const Player* p = brother.roleId ? world.player(brother.roleId) : nullptr;
        if (!p) continue;
        const bool voted = one.voteAgainst == p->id;
        // Written at the brother's own place: with the second place empty, the third brother still
        // stands third. A standing vote shows at least 1 second, even when voteEnds has passed.
        info.members[i] = {.roleId = p->id,
                           .title = brother.title,
                           .playerName = p->name(),
                           .level = p->level(),
                           .headId = p->value(RV_HEAD),
                           .masterId = masterOf(*p),
                           .leaveMark = brother.leavesAt ? 1 : 0,
                           .kickCountdown = voted ? std::max(one.voteEnds - now(), 1) : 0,
                           .reputation = p->value(RV_PRESTIGE)};
    }
    for (const BrotherInvited& invited : one.invited) {
        if (!invited.stands()) continue;
        // The first invitation that stands fills the first slot and a later one the second; a
        // third would overwrite the second.
        if (!info.invitee1RoleId) info.invitee1RoleId = invited.roleId, info.invitee1Time = invited.time;
        else info.invitee2RoleId = invited.roleId, info.invitee2Time = invited.time;
    }
    info.inviteCooldown = std::max(one.placeOfferedFrom - now(), 0);
    info.swornValue = one.swornValue;
    info.quickKick2 = isLost(world, one.brothers[1].roleId);
    info.quickKick3 = isLost(world, one.brothers[2].roleId);
    return info;
}

// All get the same picture, so it's made once. The one excepted is usually he who reads it in his
// reply.
void tellBrothers(const Brotherhood& one, Answer& a, int32_t except) {
    const BrothersInfo info = infoOf(one, a.world);
    for (const Brother& brother : one.brothers)
        if (const Player* p = brother.roleId && brother.roleId != except ? a.world.player(brother.roleId) : nullptr)
            a.to(*p).push(STRUCT_NS_BROTHERS_INFO_CHANGE{info});
}

// Unlike tell, this also sends an empty picture to somebody without brothers, which is how he
// hears that he has left.
void tellStrength(const Player& p, Answer& a) {
    const Brotherhood* own = brotherhoodOf(p);
    a.to(p).push(own ? infoOf(*own, a.world) : BrothersInfo{});
}

static void tell(const Player& p, Answer& a) {
    if (const Brotherhood* own = brotherhoodOf(p)) a.push(infoOf(*own, p.world));
}

// ---- What brothers have of it

int32_t withBrothersBonus(const Player& p, int32_t experience) {
    const Brotherhood* own = brotherhoodOf(p);
    const auto* level =
        own && own->sworn ? PeachGardenLvTableData::getById(RoleAssist::getPeachGardenJieYiLv(own->swornValue)) : nullptr;
    // A bonus of 5 turns 1000 into 1000 * 105 / 100 = 1050. The product is a double because large
    // amounts would overflow 32 bits.
    return level ? toInt(double(experience) * (100 + level->expBonus) / 100) : experience;
}

void giveReputation(Player& p, int32_t amount, Answer& a) {
    // The level is read before and after the gift; only a change of level is told and may earn
    // masters.
    const int before = RoleAssist::getPeachGardenMyJieYiLv(p.value(RV_PRESTIGE));
    give(p, {points(RV_PRESTIGE, amount)}, a);
    if (RoleAssist::getPeachGardenMyJieYiLv(p.value(RV_PRESTIGE)) == before) return;
    tellStrength(p, a);
    giveEarnedMasters(p, a);
}

// Victories count a little, too.
static void win(Player& p, const Done& done, Answer& a) {
    const bool counts = done.deed == Deed::ArenaWon || done.deed == Deed::DemonGodFight || done.deed == Deed::CityFightWon;
    const Brotherhood* own = counts ? brotherhoodOf(p) : nullptr;
    if (own && own->sworn) giveReputation(p, 1, a);
}

HOOKS(afterRoleSync(tell), onDeed(win))

}    // namespace server
