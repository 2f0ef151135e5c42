// Mounts: who rides them, their levels and ranks, and the items that call one.
#include "Classes/public/BagItems.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/MountRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/ItemType.h"
#include "protocol/mount.h"
#include "server/Deeds.h"
#include "server/heroes.h"

namespace server {

using Materials = std::map<int64_t, int32_t>;    // counts by uuid

// A copy, for the rules.
static std::optional<Flag> mountOf(const Player& p, int64_t uuid) {
    // Empty for an unknown uuid and for a thing that is no mount. As the rules work on a copy,
    // what they change must be written back, which keepGrowth does.
    const ROLE_ITEM_INFO* thing = p.item(uuid);
    if (!thing || !FlagTableData::getById(thing->itemId)) return {};
    return Flag(*thing, nullptr);
}

// ---- Riding. A refusal names no mount.

static void ride(Player& p, const STRUCT_NCS_ROLE_FLAG_UP_REQUEST& ask, Answer& a) {
    // A mount goes to a position, not to a hero, so one of the line-up must stand there.
    const auto standsThere = [&](int64_t hero) { return p.item(hero)->fightPos == ask.position; };
    if (!mountOf(p, ask.mountUuid) || std::ranges::none_of(lineUpOf(p), standsThere))
        return a.refuse(STRUCT_NCS_ROLE_FLAG_UP_RESPONSE{});
    // Whatever mount had this position loses it first, so that no two share one. Heroes have a
    // fightPos as well, and without the test by mountOf the hero who stands there would be sent
    // away too.
    for (const auto& [uuid, thing] : p.items())
        if (thing.fightPos == ask.position && mountOf(p, uuid)) p.change(uuid)->fightPos = 0;
    p.change(ask.mountUuid)->fightPos = ask.position;
    a.reply(STRUCT_NCS_ROLE_FLAG_UP_RESPONSE{ask.mountUuid, ask.position});
}

static void dismount(Player& p, const STRUCT_NCS_ROLE_FLAG_DOWN_REQUEST& ask, Answer& a) {
    if (!mountOf(p, ask.mountUuid)) return a.refuse(STRUCT_NCS_ROLE_FLAG_DOWN_RESPONSE{});
    // Position 0 means that nobody rides it.
    p.change(ask.mountUuid)->fightPos = 0;
    a.reply(STRUCT_NCS_ROLE_FLAG_DOWN_RESPONSE{ask.mountUuid});
}

// ---- Feeding

// What they were worth. Empty when one of them is no feed for this mount.
static std::optional<FeedWorth> eaten(Player& p, const Flag& mount, const Materials& materials,
                                      bool (*isFodder)(const Flag&, const ROLE_ITEM_INFO&), Answer& a) {
    // Adds up worth and price of all materials first and pays once at the end, so a wrong one is
    // found before anything is taken. The worth must be read before the payment, as the things may
    // be gone after it.
    FeedWorth worth;
    Amounts costs;
    for (const auto& [uuid, count] : materials) {
        const ROLE_ITEM_INFO* thing = p.item(uuid);
        // Items in this range, both ends included, are feed for any mount. Everything else must
        // pass isFodder, by which feedLevel and feedRank each bring their own rule.
        const bool isFeed = thing && thing->itemId >= firstMountFeed && thing->itemId <= lastMountFeed;
        if (!isFeed && !(thing && isFodder(mount, *thing))) return {};
        worth.add(*thing, count);
        costs.push_back(piece(uuid, count));
    }
    // No materials at all count as a failure too, so an empty request never reaches the growth.
    if (costs.empty() || !pay(p, costs, a)) return {};
    did(p, Deed::MountFeed, 1, a, mount.info.itemId);
    return worth;
}

static void keepGrowth(Player& p, const Flag& grown) {
    // Writes back just what feeding can change. The item is among it, in case growth turns the
    // mount into another one. Other fields, such as its position, stay as they are in the live
    // thing.
    ROLE_ITEM_INFO& kept = *p.change(grown.info.uuid);
    kept.itemId = grown.info.itemId;
    kept.exp = grown.info.exp;
    kept.mountRankExp = grown.info.mountRankExp;
}

static void feedLevel(Player& p, const STRUCT_NCS_ROLE_FLAG_COM_REQUEST& ask, Answer& a) {
    auto mount = mountOf(p, ask.mountUuid);
    // eaten takes the materials, so it must run only once it is sure that the mount can still gain
    // a level.
    const auto worth = mount && mount->canUpLevel() ? eaten(p, *mount, ask.materials, isFodderForLevel, a) : std::nullopt;
    if (!worth) return a.refuse(STRUCT_NCS_ROLE_FLAG_COM_RESPONSE{ask.mountUuid, false});
    mount->addExp(worth->full);
    keepGrowth(p, *mount);
    a.reply(STRUCT_NCS_ROLE_FLAG_COM_RESPONSE{ask.mountUuid, true});
}

static void feedRank(Player& p, const STRUCT_ROLE_FLAGE_SHENGJIE_REQUEST& ask, Answer& a) {
    auto mount = mountOf(p, ask.mountUuid);
    // The table must have a row for the rank after the present one. A mount at the last rank eats
    // nothing.
    const bool canRise = mount && hasRanks(*mount) && ZhuanLingTableData::getById(rankOf(*mount) + 1);
    const auto worth = canRise ? eaten(p, *mount, ask.materials, isFodderForRank, a) : std::nullopt;
    // The grass depends on what the materials are worth for the rank, so it can be priced only
    // after eaten. It is worked out from the mount as it was before the growth.
    if (!worth || !pay(p, {items(spiritGrass, grassFor(*mount, worth->forRank))}, a))
        return a.refuse(STRUCT_ROLE_FLAGE_SHENGJIE_RESPONSE{ask.mountUuid, false});
    mount->addJieJIExp(worth->forRank);
    keepGrowth(p, *mount);
    a.reply(STRUCT_ROLE_FLAGE_SHENGJIE_RESPONSE{ask.mountUuid, true});
}

static void chooseAttribute(Player& p, const STRUCT_ROLE_FLAGE_SET_SHUXING& ask, Answer& a) {
    // Here 1 tells success, while callMount sends 1 for a refusal.
    constexpr int32_t failed = 0, done = 1;
    const auto mount = mountOf(p, ask.mountUuid);
    // The attribute must be one that this mount's row offers. Choosing the one it already has is
    // refused, so that no grass is spent for nothing.
    const bool offered = mount && mount->hasZhuanLing() && ask.attribute != mount->info.mountAttribute &&
                         std::ranges::count(mount->row->extraKinds, ask.attribute);
    if (!offered || !pay(p, {items(spiritGrass, grassToChangeAttribute(*mount))}, a))
        return a.refuse(STRUCT_ROLE_FLAGE_SET_SHUXING_RES{failed, ask.mountUuid});
    p.change(ask.mountUuid)->mountAttribute = ask.attribute;
    a.reply(STRUCT_ROLE_FLAGE_SET_SHUXING_RES{done, ask.mountUuid});
}

// ---- An item that calls a mount has a row among the gifts.

static void callMount(Player& p, const STRUCT_NC_ROLE_USE_ITEM_HORSE& ask, Answer& a) {
    constexpr int32_t refused = 1;
    const ROLE_ITEM_INFO* thing = p.item(ask.itemUuid);
    const ItemTableData* item = thing ? ItemTableData::getById(thing->itemId) : nullptr;
    // The item must both be of the mount type and have a gift row under its own id. Either alone
    // isn't enough.
    const GiftBagTableData* gift = item && item->type == ItemType::MountItem ? GiftBagTableData::getById(item->id) : nullptr;
    // The bag is counted with the item still in it, and a bag that holds exactly bagLimit entries
    // passes. After the payment only gift is read, since thing may be gone.
    if (!gift || p.items().size() > bagLimit || !pay(p, {piece(ask.itemUuid)}, a))
        return a.refuse(STRUCT_NS_ROLE_USE_ITEM_HORSE{refused});
    giveDrop(p, gift->dropId, a);
    a.reply(STRUCT_NS_ROLE_USE_ITEM_HORSE{});
}

ANSWERS(ride, dismount, feedLevel, feedRank, chooseAttribute, callMount)

}    // namespace server
