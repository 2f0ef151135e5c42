// Runes: putting on, taking off and composing. The replies have no result, so a refusal is the echo without a change.
#include "Classes/public/RuneRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/gem.h"
#include "server/Deeds.h"
#include "server/heroes.h"
#include "server/wearers.h"

namespace server {

static void putBack(Player& p, int64_t uuid) {
    // A worn rune has another item than one in the bag. rowOf finds the row for both, and joining
    // the stack of row->id makes it the bag's item again. Nothing happens when no rune has this
    // uuid, as with the 0 of an empty slot.
    if (const FuWenTableData* row = p.item(uuid) ? runes::rowOf(p.item(uuid)->itemId) : nullptr) joinStack(p, uuid, row->id);
}

// It gives the rune as a thing of its own that no hero has in a slot, or 0.
static int64_t pickUp(Player& p, const ROLE_ITEM_INFO& rune, Answer& a) {
    // A worn rune is already a thing of its own: it leaves the slot of its wearer and keeps its
    // uuid. Its owner stays the old one until fillSlot sets the new.
    if (rune.ownerUuid) {
        if (ROLE_ITEM_INFO* wearer = p.change(rune.ownerUuid)) std::ranges::replace(wearer->runes, rune.uuid, 0);
        return rune.uuid;
    }
    // Read before the payment, which may remove the entry that rune refers to.
    const int32_t wornItem = runes::rowOf(rune.itemId)->wornItem;
    return pay(p, {piece(rune.uuid)}, a) ? p.add(newItem(wornItem)).uuid : 0;
}

static void fillSlot(Player& p, int64_t heroUuid, int slot, int64_t rune) {
    std::vector<int64_t>& worn = p.change(heroUuid)->runes;
    // Gives the list its full length, so that a hero who never wore a rune has a 0 in each slot
    // and the index below exists.
    worn.resize(runes::slots);
    // The former rune goes back to the bag. Callers must first clear the slot the new rune came
    // from: if it were still in this one, it would be put back and worn at once. A rune of 0 just
    // empties the slot.
    putBack(p, std::exchange(worn[size_t(slot)], rune));
    if (rune) p.change(rune)->ownerUuid = heroUuid;
}

static bool mayWear(const Player& p, const STRUCT_NCS_ROLE_FUWEN_ADD& ask) {
    const ROLE_ITEM_INFO *hero = heroOf(p, ask.heroUuid), *rune = p.item(ask.runeUuid);
    // The range of the slot is tested here for all who then call fillSlot, which uses it as an
    // index without a test.
    if (!hero || !rune || !runes::rowOf(rune->itemId) || ask.slot < 0 || ask.slot >= runes::slots) return false;
    return hero->level >= runes::levelFor(ask.slot) &&
           runes::fits(*rune, *hero, ask.slot, [&](int64_t uuid) { return p.item(uuid); });
}

void passRunes(Player& p, int64_t from, int64_t to) {
    // Each rune goes to the same slot of the other hero, and what he wore there returns to the
    // bag. If he may not wear it, by level or by the rules of fits, it goes to the bag instead.
    for (int slot = 0; slot < runes::slots; ++slot) {
        const int64_t rune = runes::wornIn(*p.item(from), slot);
        if (!rune) continue;
        // Cleared first, so that the rune is never in the slots of two heroes.
        p.change(from)->runes[size_t(slot)] = 0;
        if (mayWear(p, {to, rune, slot})) fillSlot(p, to, slot, rune);
        else putBack(p, rune);
    }
}

static void putOn(Player& p, const STRUCT_NCS_ROLE_FUWEN_ADD& ask, Answer& a) {
    // mayWear must pass before pickUp, which already takes the rune from its stack or its wearer.
    // A 0 from either leaves the slot as it was.
    const int64_t rune = mayWear(p, ask) ? pickUp(p, *p.item(ask.runeUuid), a) : 0;
    if (rune) fillSlot(p, ask.heroUuid, ask.slot, rune);
    a.reply(ask);
}

static void takeOff(Player& p, const STRUCT_NCS_ROLE_FUWEN_DEL& ask, Answer& a) {
    const ROLE_ITEM_INFO* hero = heroOf(p, ask.heroUuid);
    // An empty slot is left alone, so the hero isn't marked as changed for nothing.
    if (hero && runes::wornIn(*hero, ask.slot)) fillSlot(p, ask.heroUuid, ask.slot, 0);
    a.reply(ask);
}

static void compose(Player& p, int32_t itemId, int32_t times, Answer& a) {
    const FuWenTableData* row = FuWenTableData::getById(itemId);
    // A rune without a next one can't be composed. The price is worked out in 64 bits, as times
    // comes from the size of a stack.
    if (!row || !row->next || !pay(p, {inBag(itemId, int64_t(times) * runes::perCompose)}, a)) return;
    give(p, {inBag(row->next, times)}, a);
    did(p, Deed::RuneCompose, times, a);
}

static void composeOne(Player& p, const STRUCT_NCS_ROLE_FUWEN_HECHENG& ask, Answer& a) {
    compose(p, ask.itemId, 1, a);
    a.reply(ask);
}

// One pass over the stacks as they were: what it makes isn't composed again.
static void composeAll(Player& p, const STRUCT_NCS_ROLE_FUWEN_HECHENG_ALL& ask, Answer& a) {
    if (ask.value1 != 0) return a.refuse(ask);
    // Noted first and composed afterwards, because compose adds and removes things in the very
    // collection that this loop walks through. The division drops the rest: if it took 3 for one,
    // a stack of 7 would give 2 and keep 1.
    std::vector<std::pair<int32_t, int32_t>> stacks;
    for (const auto& [uuid, thing] : p.items())
        if (runes::canCompose(thing)) stacks.emplace_back(thing.itemId, thing.count / runes::perCompose);
    for (const auto& [itemId, times] : stacks) compose(p, itemId, times, a);
    a.reply(ask);
}

ANSWERS(putOn, takeOff, composeOne, composeAll)
HOOKS(onWearerGone(putBack))

}    // namespace server
