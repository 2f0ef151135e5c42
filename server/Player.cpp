/*
 * Gives a player's values, things and role data their kept types, and changes them so that his
 * game can be told. Each change of a value or thing also leaves a note in Untold, which lasts only
 * for the answer. Changes therefore have to go through value(), change(), add() and remove(); what
 * is altered through role() leaves no note.
 */
#include "server/Player.h"

#include "base/Format.h"
#include "base/Lookup.h"
#include "server/World.h"
#include "server/wearers.h"

namespace server {

namespace {

// Three rows instead of one, so that a new uuid doesn't write account and name again.
struct Identity {
    std::string account, name;
    int64_t lastUuid = 1000;    // above the small numbers that some owners' fields hold instead of a uuid
    std::vector<KeptRow> rows() {
        return {{"account", wire::field(account)}, {"name", wire::field(name)}, {"lastUuid", wire::field(lastUuid)}};
    }
};

struct RoleValues : Player::Values {};
struct Bag : Player::Items {};

// Only the members listed in rows() are stored; others are back at their defaults after a restart.
struct RestOfRole : STRUCT_NS_ROLE_SELF_SYNC {
    std::vector<KeptRow> rows() {
// The member's name becomes the row's name in the store, so a renamed member no longer finds what
// was stored before.
#define ROW(member) {#member, wire::field(member)}
        return {{"created", wire::field(base.createTime)},
                ROW(campaigns),
                ROW(skillStars),
                ROW(achievements),
                ROW(boxAchievements),
                ROW(recruit),
                ROW(mall),
                ROW(pvpRank),
                ROW(towers),
                ROW(contestExchange),
                ROW(activity),
                ROW(pvpLog),
                ROW(guildPveTeams),
                ROW(texts),
                ROW(juniorWarBooks),
                ROW(seniorWarBooks),
                ROW(friendInvitations),
                ROW(shenBings),
                ROW(treasureMap),
                ROW(qianZhiExchange),
                ROW(records),
                ROW(contestList),
                ROW(contestValue),
                ROW(guildSciences)};
#undef ROW
    }
};

}    // namespace

// "values" and "items" are also the names of the rows. Identity and RestOfRole name their own
// rows, so "identity" and "role" never reach the store.
KEPT(Identity, "identity")
KEPT(RoleValues, "values")
KEPT(Bag, "items")
KEPT(RestOfRole, "role")

Player::Player(World& w, int32_t roleId)
    : Keeper(w.worlds(), format("zone %d player %d", w.zone, roleId)), id(roleId), world(w) {}

World& Player::worldToChange() { return worlds_.zone(world.zone); }

const std::string& Player::account() const { return kept<Identity>().account; }
void Player::setAccount(const std::string& account) { kept<Identity>().account = account; }
const std::string& Player::name() const { return kept<Identity>().name; }
void Player::rename(const std::string& name) { kept<Identity>().name = name; }

STRUCT_NS_ROLE_SELF_SYNC& Player::role() { return kept<RestOfRole>(); }
const STRUCT_NS_ROLE_SELF_SYNC& Player::role() const { return kept<RestOfRole>(); }

// ---- Values

const Player::Values& Player::values() const { return kept<RoleValues>(); }
int32_t Player::value(ROLE_ATTR_VALUES kind) const { return valueIn(values(), int(kind)); }

int32_t& Player::value(ROLE_ATTR_VALUES kind) {
    int32_t& value = kept<RoleValues>()[kind];
    // Noted before the caller can write through the reference. try_emplace keeps the first note: a
    // value going from 5 to 6 to 7 in one answer leaves 5.
    kept<Untold>().valuesBefore.try_emplace(kind, value);
    return value;
}

// ---- Things

const Player::Items& Player::items() const { return kept<Bag>(); }
const ROLE_ITEM_INFO* Player::item(int64_t uuid) const { return findIn(items(), uuid); }
// The counter is stored and doesn't go back when a thing is removed. The first uuid is 1001.
int64_t Player::newUuid() { return ++kept<Identity>().lastUuid; }

ROLE_ITEM_INFO* Player::change(int64_t uuid) {
    // Without this check the [] below would create an empty thing for an unknown uuid.
    if (!item(uuid)) return nullptr;
    Untold& untold = kept<Untold>();
    // What is new in this answer stays under added alone, however often it is changed afterwards.
    if (!untold.added.contains(uuid)) untold.changed.insert(uuid);
    return &kept<Bag>()[uuid];
}

ROLE_ITEM_INFO& Player::add(ROLE_ITEM_INFO thing) {
    const int64_t uuid = thing.uuid = newUuid();
    kept<Untold>().added.insert(uuid);
    return kept<Bag>()[uuid] = std::move(thing);
}

void Player::remove(int64_t uuid) {
    if (!item(uuid)) return;
    kept<Bag>().erase(uuid);
    Untold& untold = kept<Untold>();
    untold.changed.erase(uuid);
    // A thing that came and went within one answer is in neither set, as his game never heard of
    // it.
    if (!untold.added.erase(uuid)) untold.removed.insert(uuid);
    // Collected first, so that the bag isn't being walked while the listeners of onWearerGone run.
    std::vector<int64_t> freed;
    for (const auto& [other, thing] : items())
        if (thing.ownerUuid == uuid) freed.push_back(other);
    for (const int64_t other : freed) {
        // Through change(), so that each freed thing is noted for his game as well.
        change(other)->ownerUuid = 0;
        onWearerGone.run(*this, other);
    }
}

}    // namespace server
