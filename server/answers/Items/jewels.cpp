// Jewels: set into equipment, taken out of it, and four made into a better one. Nothing answers but the changed things.
#include "Classes/public/JewelRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/gem.h"
#include "server/wearers.h"

namespace server {

static const JewelTableData* jewelRow(const ROLE_ITEM_INFO* thing) {
    // Null for a missing thing as well as for one that is no jewel.
    return thing ? JewelTableData::getById(thing->itemId) : nullptr;
}

static void putBack(Player& p, int64_t uuid) {
    if (const auto* row = jewelRow(p.item(uuid))) joinStack(p, uuid, row->id);
}

static int64_t jewelIn(const Player& p, int64_t equip, int32_t kind) {
    // Equipment keeps no list of its jewels, unlike gems: the link is only the jewel's owner, so
    // the whole bag is searched. 0 means that it has none of this kind.
    for (const auto& [uuid, thing] : p.items())
        if (thing.ownerUuid == equip && jewelRow(&thing) && jewelRow(&thing)->kind == kind) return uuid;
    return 0;
}

static void insert(Player& p, const STRUCT_NC_ROLE_JEWEL_INSERT& ask, Answer& a) {
    const ROLE_ITEM_INFO *equip = p.item(ask.equipUuid), *jewel = p.item(ask.jewelUuid);
    const auto* gear = equip ? EquipTableData::getById(equip->itemId) : nullptr;
    const auto* row = jewelRow(jewel);
    // A request that doesn't fit ends without a word and without a change. The jewel must be free,
    // so one that is set elsewhere has to be taken out first.
    if (!gear || gear->jewelKind != jewels::takesJewels || !row || !isFree(*jewel)) return;
    if (!pay(p, {piece(ask.jewelUuid)}, a)) return;
    // A piece holds one jewel of a kind, so the former one makes way. It must be looked for before
    // the new one is added, or the search could find the new one.
    if (const int64_t former = jewelIn(p, ask.equipUuid, row->kind)) putBack(p, former);
    // One jewel was paid, perhaps out of a stack, and a new thing stands for it. Its item comes
    // from the table row, since the old entry may be gone.
    ROLE_ITEM_INFO set = newItem(row->id);
    set.ownerUuid = ask.equipUuid;
    p.add(std::move(set));
    p.change(ask.equipUuid);    // the game works out its power anew
}

static void unset(Player& p, const STRUCT_NC_ROLE_JEWEL_CANCEL_INSERT& ask, Answer&) {
    const ROLE_ITEM_INFO* jewel = p.item(ask.jewelUuid);
    if (!jewelRow(jewel) || !jewel->ownerUuid) return;
    // Kept before putBack, which may merge the jewel into a stack and so end its entry. The
    // equipment is still needed for the change below.
    const int64_t equip = jewel->ownerUuid;
    putBack(p, ask.jewelUuid);
    p.change(equip);
}

static void combine(Player& p, const STRUCT_NC_ROLE_JEWEL_COM& ask, Answer& a) {
    const ROLE_ITEM_INFO* jewel = p.item(ask.jewelUuid);
    const auto* row = jewelRow(jewel);
    // The payment names this one uuid, not the item, so the jewels come from the thing he points
    // at. A jewel whose next has no row can't be improved, and this is tested before anything is
    // taken.
    if (!row || !JewelTableData::getById(row->next) || !pay(p, {piece(ask.jewelUuid, jewels::forABetterOne)}, a)) return;
    give(p, {inBag(row->next, 1)}, a);
}

ANSWERS(insert, unset, combine)
HOOKS(onWearerGone(putBack))

}    // namespace server
