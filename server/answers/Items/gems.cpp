// Gems: setting them into equipment, taking them out, and making one of the next level from two.
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/GemRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/gem.h"
#include "server/Deeds.h"
#include "server/wearers.h"

namespace server {

static constexpr int32_t refused = 1;

// Null for a missing thing as well as for one that is no gem.
static const GemTableData* gemRow(const ROLE_ITEM_INFO* thing) { return thing ? GemTableData::getById(thing->itemId) : nullptr; }

static void putBack(Player& p, int64_t uuid) {
    // Called with whatever a hole held, which is 0 for an empty one. Without a gem under that uuid
    // there is nothing to do.
    if (const GemTableData* row = gemRow(p.item(uuid))) joinStack(p, uuid, row->id);
}

static bool fitsInto(const Player& p, const STRUCT_NCS_ROLE_GEM_INSERT& ask) {
    const ROLE_ITEM_INFO *piece = p.item(ask.equipUuid), *gem = p.item(ask.gemUuid);
    if (!piece || !gemRow(gem) || !isFree(*gem) || !EquipTableData::getById(piece->itemId)) return false;
    const Equip equip(*piece, nullptr);
    // The slot must be in range before getEquipCanGemType is asked about it. This test is also
    // what keeps the index into the holes valid in insert.
    return ask.slot >= 0 && ask.slot < equip.getEquipHoleCountByQuality() &&
           gems::fits(*gemRow(gem), equip.getEquipCanGemType(ask.slot));
}

static void insert(Player& p, const STRUCT_NCS_ROLE_GEM_INSERT& ask, Answer& a) {
    if (!fitsInto(p, ask)) return a.refuse(STRUCT_NCS_ROLE_GEM_INSERT_RESPONSE{refused});
    // Read before the payment, which may remove the entry that the gem came from.
    const int32_t itemId = p.item(ask.gemUuid)->itemId;
    if (!pay(p, {piece(ask.gemUuid)}, a)) return a.refuse(STRUCT_NCS_ROLE_GEM_INSERT_RESPONSE{refused});

    // The gem may come from a stack, which can't belong to one piece as a whole. So one is paid,
    // and a new thing with its own uuid and owner goes into the hole.
    ROLE_ITEM_INFO set = newItem(itemId);
    set.ownerUuid = ask.equipUuid;
    const int64_t uuid = p.add(std::move(set)).uuid;
    std::vector<int64_t>& holes = p.change(ask.equipUuid)->gemHoles.gems;
    // Makes the list only longer, never shorter: new holes hold 0, and gems already set keep their
    // places.
    holes.resize(std::max<size_t>(holes.size(), gems::holes));
    // The new gem takes the hole and the former one goes back to the bag in the same step.
    putBack(p, std::exchange(holes[size_t(ask.slot)], uuid));
    a.reply(STRUCT_NCS_ROLE_GEM_INSERT_RESPONSE{});
}

static void unload(Player& p, const STRUCT_NCS_ROLE_GEM_UNLOAD& ask, Answer& a) {
    const ROLE_ITEM_INFO* gem = p.item(ask.gemUuid);
    // A free gem has owner 0, which would match a request that names equipment 0, so it is refused
    // by a test of its own.
    if (!gemRow(gem) || !gem->ownerUuid || gem->ownerUuid != ask.equipUuid)
        return a.refuse(STRUCT_NCS_ROLE_GEM_UNLOAD_RESPONSE{refused});
    // The hole is set to 0 and not erased, as the other gems would otherwise move to other slots.
    // It happens before putBack, after which the uuid may no longer exist.
    std::ranges::replace(p.change(ask.equipUuid)->gemHoles.gems, ask.gemUuid, 0);
    putBack(p, ask.gemUuid);
    a.reply(STRUCT_NCS_ROLE_GEM_UNLOAD_RESPONSE{});
}

// A set gem takes one of the bag. In the bag two make one, as often as he asks.
static void combine(Player& p, const STRUCT_NCS_ROLE_GEM_COM& ask, Answer& a) {
    const ROLE_ITEM_INFO* gem = p.item(ask.gemUuid);
    const GemTableData *row = gemRow(gem), *next = row ? gems::nextOf(*row) : nullptr;
    // A set gem is itself one of the two, so it takes just 1 more. In the bag a count of 3 takes 6
    // and gives 3. The product is worked out in 64 bits, so a huge count can't overflow.
    const int64_t owner = gem ? gem->ownerUuid : 0, taken = owner ? 1 : 2 * int64_t(ask.count);
    if (!next || ask.count < 1 || (owner && ask.count != 1) || !pay(p, {inBag(row->id, taken)}, a))
        return a.refuse(STRUCT_NCS_ROLE_GEM_COM_RESPONSE{refused});
    if (owner) {
        // The gem keeps its uuid and only changes its item, so the hole that names it needs no
        // change.
        p.change(ask.gemUuid)->itemId = next->id;
        p.change(owner);    // the game computes his power anew only for equipment
    } else {
        give(p, {inBag(next->id, ask.count)}, a);
    }
    did(p, Deed::GemCompose, ask.count, a, next->id);
    a.reply(STRUCT_NCS_ROLE_GEM_COM_RESPONSE{});
}

ANSWERS(insert, unload, combine)
HOOKS(onWearerGone(putBack))

}    // namespace server
